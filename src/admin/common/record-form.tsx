// The sheet in which a record of the office is written down or changed.
import { useState } from 'react';
import type { Doc } from '#core/model/record.ts';
import { sendEdit } from '#core/network/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { notYet } from '#core/ui/messages/use-saving.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { type FormField, missingIn, RecordField } from './form-fields.tsx';
import { afterChange, apiOf, type EditedRecords } from './staff-records.ts';
import { beingSure } from './sure.ts';

/** For a new record without one. Gives the id of what was saved. */
export const openRecordForm = <T extends { readonly id: string }>(records: EditedRecords<T>, opened?: T) =>
  showAppSheet<string>(() => <RecordForm opened={opened} records={records} />);

export function saySaved() {
  tick('light');
  showToast({ kind: 'success', title: tr('ذخیره شد', 'Saved', 'تم الحفظ') });
}

/** Blanks around a line are a slip, and a line of nothing else says nothing; what a field of its own holds is sent to the letter. */
const trimmed = <T,>(fields: readonly FormField<T>[], body: Doc): Doc => {
  const lines = new Set(fields.flatMap((field) => (field.kind === 'text' ? [field.name as string] : [])));
  return Object.fromEntries(
    Object.entries(body).map(([name, value]) => [
      name,
      lines.has(name) && typeof value === 'string' ? value.trim() || null : value,
    ]),
  );
};

interface RecordFormProps<T extends { readonly id: string }> {
  records: EditedRecords<T>;
  opened: T | undefined;
}

function RecordForm<T extends { readonly id: string }>({ records, opened }: RecordFormProps<T>) {
  const { record, table, form, editsByPost } = records;
  const t = useTexts();
  const [start] = useState(() => opened ?? { ...record.read({ id: '' }), ...form.start?.() });
  const [edited, setEdited] = useFormState(start);
  const opId = useAttempt(edited);
  const api = apiOf(records);
  const missing = form.fields.map((field) => missingIn(field, edited)).filter((name) => name !== undefined);
  const save = async (signal: AbortSignal) => {
    const body = trimmed(form.fields, record.body(edited));
    const answer = await beingSure((options) => {
      const attempt = { ...options, opId, signal };
      if (!opened) return api.create(body, attempt);
      return editsByPost
        ? sendEdit(opened, record.body(opened), body, (sent) => api.create({ ...sent, id: opened.id }, attempt))
        : api.update(opened, record.body(opened), body, attempt);
    });
    if (answer === notYet) return notYet;
    await afterChange(table, answer);
    // The operation names a new record.
    return opened?.id ?? opId;
  };
  return (
    <FormSheet
      missing={missing.map((name) => t(...name))}
      onSaved={saySaved}
      save={save}
      title={t(...(opened ? form.edit : form.new))}
    >
      {form.fields.map((field, place) => (
        <RecordField
          change={(part) => setEdited((held) => ({ ...held, ...part }))}
          field={field}
          // biome-ignore lint/suspicious/noArrayIndexKey: the fields of a form keep their places
          key={place}
          record={edited}
        />
      ))}
    </FormSheet>
  );
}
