// Records that travel one request at a time: a list, and a create, an edit and a delete by POST.
import type { FastifyInstance } from 'fastify';
import { newId } from '#core/model/ids.ts';
import { docOf, textOrNull } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { type Person, requirePermission } from '../people/people.ts';
import { changeRecords } from '../store/changes.ts';
import type { Database } from '../store/database.ts';
import { type Kind, mergeFields } from '../store/kinds.ts';
import { pageOf } from '../store/lists.ts';
import { entityOf, findRecord } from '../store/records.ts';
import { notFound, unreadable } from './refusal.ts';

export interface Resource extends Pick<Kind, 'record' | 'own' | 'amounts' | 'complete'> {
  readonly path: string;
  /** The name under which the records are stored. */
  readonly kind: string;
  /** The permissions are this name with _create, _update and _delete. */
  readonly permission: string;
}

export function addResource(app: FastifyInstance, db: Database, resource: Resource) {
  const { kind, path, permission } = resource;

  function save({ id: owner }: Person, id: string, current: Doc, sent: unknown) {
    let doc: Doc;
    try {
      doc = mergeFields(resource, current, docOf(sent));
    } catch (error) {
      throw error instanceof TypeError ? unreadable(422) : error;
    }
    db.transaction(() => changeRecords(db, owner, [{ kind, id, doc }]));
    return { data: entityOf(findRecord(db, owner, kind, id)!) };
  }

  app.get(path, ({ person, query }) => ({ data: pageOf(db, person.id, kind, query) }));

  app.post(path, ({ person, headers, body }) => {
    requirePermission(person, `${permission}_create`);
    // The operation names the record: sent again after a crash between the two, it makes no second one.
    const id = textOrNull(docOf(body).id) ?? textOrNull(headers['x-op-id']) ?? newId();
    return save(person, id, {}, body);
  });

  app.post<{ Params: { id: string } }>(`${path}/edit/:id`, ({ person, params, body }) => {
    requirePermission(person, `${permission}_update`);
    const found = findRecord(db, person.id, kind, params.id);
    if (!found) throw notFound;
    return save(person, found.id, found.doc, body);
  });

  app.post<{ Params: { id: string } }>(`${path}/delete/:id`, ({ person, params }) => {
    requirePermission(person, `${permission}_delete`);
    if (!findRecord(db, person.id, kind, params.id)) throw notFound;
    db.transaction(() => changeRecords(db, person.id, [{ kind, id: params.id, doc: null }]));
    return { data: {} };
  });
}
