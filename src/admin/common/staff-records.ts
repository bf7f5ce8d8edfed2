// What an area of the console says of the records that it looks after; the pages and forms of this folder do the rest.
import type { ReactNode } from 'react';
import { noteChange } from '#core/live/revisions.ts';
import { newId } from '#core/model/ids.ts';
import type { AppLanguage, Texts, TextTriple } from '#core/model/language.ts';
import type { RecordType } from '#core/model/record.ts';
import type { StaffRights } from '#core/model/staff-rights.ts';
import { type ApiResult, apiPath, changeThenRenew, resourceApi } from '#core/network/index.ts';
import { deletionOnServer } from '#core/storage/index.ts';
import type { StatusChipProps } from '#core/ui/cards/status-chip.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import type { DeletePolicy } from '#core/ui/lists/swipe-to-delete.tsx';
import { type RememberedDeletion, settleUndoMessage } from '#core/ui/messages/undo.tsx';
import type { FormField } from './form-fields.tsx';

export interface StaffRecords<T extends { readonly id: string }> {
  /** Of the list on the server, without the leading "/". */
  readonly path: string;
  /** What its rights begin with, "role" for "role_create"; or the one to read and the one to write. */
  readonly right: StaffRights;
  /** The name by which the server tells of changes. */
  readonly table: string;
  readonly record: RecordType<T>;
  /** How a record looks in the list. */
  readonly row: (record: T, t: Texts, language: AppLanguage) => RecordRow;
  readonly empty: { readonly icon: IconName; readonly title: TextTriple; readonly message: TextTriple };
  readonly deleting: {
    /** "Role deleted" */
    readonly done: TextTriple;
    /** What it means, where the usual question says too little. */
    readonly question?: TextTriple;
    /** For what is not deleted but, say, disabled; with what that means. */
    readonly instead?: { readonly label: TextTriple; readonly question: TextTriple };
    readonly policy?: DeletePolicy;
    readonly isOffered?: (record: T) => boolean;
  };
}

/** Records that are written down and changed in a form. */
export interface EditedRecords<T extends { readonly id: string }> extends StaffRecords<T> {
  /** The server takes an edit where it takes a new record, by its id. */
  readonly editsByPost?: true;
  readonly form: {
    readonly new: TextTriple;
    readonly edit: TextTriple;
    /** What a new one begins with. */
    readonly start?: () => Partial<T>;
    readonly fields: readonly FormField<T>[];
  };
}

export interface RecordRow {
  /** An icon, or the face of a person. */
  readonly face: IconName | { readonly view: ReactNode };
  readonly title: ReactNode;
  readonly detail?: ReactNode;
  readonly chips?: readonly StatusChipProps[];
  /** Takes the whole width under the line. */
  readonly below?: ReactNode;
  /** What is switched off stands back. */
  readonly isFaded?: boolean;
}

export const apiOf = <T extends { readonly id: string }>({ path, record }: Pick<StaffRecords<T>, 'path' | 'record'>) =>
  resourceApi(path, record.read);

export const afterChange = <R>(table: string, answer: ApiResult<R> | Promise<ApiResult<R>>): Promise<R> =>
  changeThenRenew(answer, () => noteChange(table));

/**
 * Is sent when the time for an undo has passed, or with the page when that is closed before. The phone remembers it until
 * the server has answered; under the same operation id it is not done again after a colleague has undone it.
 */
export function deletionOf<T extends { readonly id: string }>(
  records: Pick<StaffRecords<T>, 'path' | 'record' | 'table'>,
  id: string,
): RememberedDeletion {
  const path = `/${records.path}${apiPath`/delete/${id}`}`;
  const begin = () => {
    const opId = newId();
    const deletion = deletionOnServer({ collection: 'staff', entityId: id, path, opId }, () =>
      afterChange(records.table, apiOf(records).delete(id, { opId, keepalive: true })),
    );
    return { deletion, settled: new AbortController() };
  };
  // A row stays, and what was taken back or undone by others can be deleted once more: that is another deletion.
  let present = begin();
  const settle = () => {
    const { deletion, settled } = present;
    settled.abort();
    present = begin();
    return deletion;
  };
  return {
    hold(message) {
      present.deletion.hold(message);
      addEventListener('pagehide', settleUndoMessage, { signal: present.settled.signal });
    },
    takeBack: () => settle().takeBack(),
    carryOut: () => settle().carryOut(),
  };
}
