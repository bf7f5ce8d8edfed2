// One tap switches a record of the office on or off.

import type { FastifyInstance } from 'fastify';
import { docOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { RecordType } from '#core/model/record.ts';
import type { ById } from '#server/api/server.ts';
import { notFound, Refusal } from '#server/http/refusal.ts';
import { changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { entityOf, everybody, findRecord } from '#server/store/records.ts';
import { mayWrite, path } from './rights.ts';

interface Switched<T> {
  /**
   * Forms the route, while kind says where the record is stored.
   */
  readonly name: string;
  readonly kind: string;
  readonly record: RecordType<T>;
  /** Why it must not be switched on. */
  readonly problem?: (one: T) => TextTriple | undefined;
  /**
   * Called with the id once the transaction is done, so it finds the new state.
   */
  readonly changed?: (id: string) => void;
}

export function addEnabling<T extends object>(app: FastifyInstance, db: Database, switched: Switched<T>) {
  const { name, kind, record, problem, changed } = switched;
  // Used before and after the change, so the reply shows what was stored. An unknown id ends in
  // notFound before anything is written.
  const find = (id: string) => {
    const found = findRecord(db, everybody, kind, id);
    if (!found) throw notFound;
    return record.read(entityOf(found));
  };
  app.post<ById>(`${path}/${name}/enable/:id`, (request) => {
    mayWrite(request);
    const { id } = request.params;
    // Only a literal true switches on. A missing value or the text "true" switches off.
    const enabled = docOf(request.body).enabled === true;
    const present = find(id);
    // Judged as if it were already on. Switching off is never held up.
    const wrong = enabled ? problem?.({ ...present, enabled }) : undefined;
    if (wrong) throw new Refusal(422, (t) => t(...wrong));
    // The id is stored beside the document, so it is taken out of it.
    const { id: _, ...doc } = record.toJson({ ...present, enabled });
    db.transaction(() => changeRecords(db, everybody, [{ kind, id, doc }]));
    changed?.(id);
    return { data: find(id) };
  });
}
