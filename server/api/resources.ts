// Records that travel one request at a time: a list, and a create, an edit and a delete by POST.
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { newId } from '#core/model/ids.ts';
import { docOf, textOf, textOrNull } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import { rightTo, type StaffRights } from '#core/model/staff-rights.ts';
import { edited } from '#server/http/edits.ts';
import { notFound, Refusal, unreadable } from '#server/http/refusal.ts';
import { type Person, requirePermission } from '#server/people/people.ts';
import { amountOrNull } from '#server/store/amounts.ts';
import { changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { type Kind, mergeFields } from '#server/store/kinds.ts';
import { type Page, pageOf } from '#server/store/lists.ts';
import { entityOf, everybody, findRecord, type StoredRecord } from '#server/store/records.ts';
import { askFirst } from './questions.ts';
import type { ById } from './server.ts';

export interface Resource extends Pick<Kind, 'record' | 'amounts' | 'complete' | 'isNeeded'> {
  readonly path: string;
  /** The name under which the records are stored. */
  readonly kind: string;
  /** This name with _create, _update and _delete, and _list for what belongs to everybody; or one to read and one to write. */
  readonly permission: StaffRights;
  /** One list for all, which the office keeps. Left out, everybody has a list of their own. */
  readonly owner?: typeof everybody;
  /** Everybody may read that one list. */
  readonly isPublic?: true;
  /** A create that names a known record edits it. */
  readonly editsByPost?: true;
  /** Gives the list where it is sorted by what is worked out anew, such as a price. */
  readonly list?: (request: FastifyRequest) => Page;
  /** The record as it is sent, with what is known beside it. */
  readonly shown?: (entity: Doc) => Doc;
  /** Why the record must not become so. */
  readonly problem?: (id: string, after: Doc) => TextTriple | undefined;
  /** What somebody has to be sure of before the record becomes so. */
  readonly question?: (id: string, before: Doc, after: Doc) => TextTriple | undefined;
  /** Refuses what this person must not make of a record; without `after` it is to be deleted. `sent` is the edit as it came. */
  readonly check?: (person: Person, id: string, before: Doc, after: Doc | undefined, sent?: Doc) => void;
  /** Runs after a record was made, edited or deleted. */
  readonly changed?: (id: string) => void;
}

const goneMeanwhile = new Refusal(404, (t) =>
  t(
    'این مورد در این فاصله حذف شده است. اگر هنوز لازم است، آن را از نو اضافه کن.',
    'This was deleted in the meantime. If it’s still needed, add it again.',
    'حُذف هذا في هذه الأثناء. إن كان لا يزال لازمًا، فأضفه من جديد.',
  ),
);

const stillNeeded = new Refusal(409, (t) =>
  t(
    'هنوز از این مورد استفاده می‌شود و نمی‌توان آن را حذف کرد.',
    'This is still in use and can’t be deleted.',
    'لا يزال هذا مستخدمًا ولا يمكن حذفه.',
  ),
);

const incomplete: TextTriple = [
  'بخشی از اطلاعات هنوز خالی است.',
  'Some of the details are still missing.',
  'بعض البيانات ما زالت ناقصة.',
];

/** A `problem`: these fields have to say something. */
export const missing =
  (...names: readonly string[]) =>
  (_id: string, after: Doc) =>
    names.some((name) => textOf(after[name]) === '') ? incomplete : undefined;

/**
 * Whether something was sent as a number that is none, or larger than sums can be, also deep within: it would be kept as 0,
 * and nobody would know.
 */
function isMisread(sent: unknown, kept: unknown): boolean {
  if (typeof kept === 'number') return Boolean(sent) && amountOrNull(sent) === null;
  if (Array.isArray(kept)) return Array.isArray(sent) && kept.some((one, place) => isMisread(sent[place], one));
  return isDoc(kept) && isDoc(sent) && Object.entries(kept).some(([name, value]) => isMisread(sent[name], value));
}

export function addResource(app: FastifyInstance, db: Database, resource: Resource) {
  const { changed, check, isNeeded, kind, path, permission, problem, question, record } = resource;
  const { shown = (entity: Doc) => entity } = resource;
  const ownerFor = ({ id }: Person) => resource.owner ?? id;
  const sent = (found: StoredRecord) => shown(entityOf(found));
  /** With the fields on top of it. */
  const lay = (state: object, fields: Doc) =>
    record.read({ id: '', ...mergeFields(resource, record.toJson(state), fields) });

  function save(request: FastifyRequest, id: string, current: object) {
    const { person, body } = request;
    const owner = ownerFor(person);
    const { id: _, ...doc } = record.toJson(edited(record, current, docOf(body), lay));
    const before = record.toJson(current);
    check?.(person, id, before, doc, docOf(body));
    const wrong = problem?.(id, doc);
    if (wrong) throw new Refusal(422, (t) => t(...wrong));
    if (isMisread(docOf(body), doc)) throw unreadable(422);
    askFirst(request, question?.(id, before, doc));
    db.transaction(() => changeRecords(db, owner, [{ kind, id, doc }]));
    changed?.(id);
    return { data: sent(findRecord(db, owner, kind, id)!) };
  }

  function edit(request: FastifyRequest, id: string) {
    const { person } = request;
    requirePermission(person, rightTo(permission, 'update'));
    const found = findRecord(db, ownerFor(person), kind, id);
    if (!found) throw goneMeanwhile;
    return save(request, found.id, record.read(sent(found)));
  }

  app.get(path, (request) => {
    const { person, query } = request;
    if (resource.owner === everybody && !resource.isPublic) requirePermission(person, rightTo(permission, 'list'));
    if (resource.list) return { data: resource.list(request) };
    const page = pageOf(db, ownerFor(person), kind, query);
    return { data: { ...page, data: page.data.map(shown) } };
  });

  app.post(path, (request) => {
    const { person, headers, body } = request;
    const named = textOrNull(docOf(body).id);
    if (resource.editsByPost && named) return edit(request, named);
    requirePermission(person, rightTo(permission, 'create'));
    // The operation names the record: sent again after a crash between the two, it makes no second one.
    const id = named ?? textOrNull(headers['x-op-id']) ?? newId();
    const known = findRecord(db, ownerFor(person), kind, id);
    return known ? { data: sent(known) } : save(request, id, {});
  });

  app.post<ById>(`${path}/edit/:id`, (request) => edit(request, request.params.id));

  app.post<ById>(`${path}/delete/:id`, ({ person, params }) => {
    requirePermission(person, rightTo(permission, 'delete'));
    const owner = ownerFor(person);
    const found = findRecord(db, owner, kind, params.id);
    if (!found) throw notFound;
    check?.(person, params.id, found.doc, undefined);
    if (isNeeded?.(db, owner, params.id)) throw stillNeeded;
    db.transaction(() => changeRecords(db, owner, [{ kind, id: params.id, doc: null }]));
    changed?.(params.id);
    return { data: {} };
  });
}
