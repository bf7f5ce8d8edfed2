// Photos of receipts and documents, and of the people themselves. Whoever may see the thing may see its photos; nobody
// learns from the answer whether somebody else has such a thing.
import { imageTypeOf } from '#core/model/image-type.ts';
import { memberOf, textOf } from '#core/model/json.ts';
import { photoSubjects } from '#core/model/photo-subjects.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { articlePictures } from '#server/features/articles/pictures/subject.ts';
import { mayShowReceipt } from '#server/features/buildings/shares.ts';
import { isClaimOf } from '#server/features/wallet/claims.ts';
import { harmless, largestFile, longestFileName, readForms } from '#server/http/files.ts';
import { notFound, Refusal, unreadable } from '#server/http/refusal.ts';
import { type Person, requirePermission } from '#server/people/people.ts';
import {
  addAttachment,
  attachmentsOf,
  bytesOfAttachment,
  findAttachment,
  type Place,
  removeAttachment,
} from '#server/store/attachments.ts';
import { refresh } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import type { Reference } from '#server/store/kinds.ts';
import { findRecord, listRecords } from '#server/store/records.ts';

interface Subject {
  /** Some things have photos of several kinds. */
  readonly column: string | readonly string[];
  /** Whose photos they are, where the person only sends them. */
  readonly owner?: string;
  /** What its owner needs to change the photos. */
  readonly permission?: string;
  /** The photos can be seen by everybody who is signed in. */
  readonly isPublic?: true;
  /** Whether the person has such a thing. */
  has(db: Database, owner: string, id: string): boolean;
  /** The id under which its photos are kept, where that can be another one. */
  keptUnder?(db: Database, owner: string, id: string): string;
  /** Refuses who must not change these. */
  check?(db: Database, person: Person, place: Place): void;
  /** Where one may have to stay all the same. */
  remove?(db: Database, id: string): void;
  /** Runs after a photo came or went. */
  changed?(db: Database, place: Place): void;
  /** The record that counts its photos. */
  counter?(db: Database, owner: string, id: string): Reference | undefined;
}

const recordOf = (kind: string, permission: string, column: string): Subject => ({
  column,
  permission,
  has: (db, owner, id) => findRecord(db, owner, kind, id) !== undefined,
  counter: (_db, _owner, id) => ({ kind, id }),
});

/** A payment of installments is a part of its plan; it may have gone into an installment that another one had begun. */
function findPayment(db: Database, owner: string, id: string) {
  for (const plan of listRecords(db, owner, 'aghsat')) {
    const { items } = Aghsat.read({ ...plan.doc, id: plan.id });
    const item =
      items.find((one) => one.id === id) ?? items.findLast((one) => one.transactions.some((part) => part.id === id));
    if (item) return { plan: { kind: 'aghsat', id: plan.id }, itemId: item.id };
  }
}

const { transaction, talab, aghsat, talabPardakht, aghsatPardakht } = photoSubjects;

/** What photos can belong to, by the name that the app gives it. */
const subjects: Readonly<Record<string, Subject>> = {
  [transaction.code]: recordOf('transaction', 'transaction_update', transaction.file),
  [talab.code]: recordOf('talab', 'talab_update', talab.file),
  [aghsat.code]: recordOf('aghsat', 'aghsat_update', aghsat.file),
  [talabPardakht.code]: recordOf('talab-pardakht', 'talab_pardakht_update', talabPardakht.file),
  [aghsatPardakht.code]: {
    column: aghsatPardakht.file,
    permission: 'aghsat_pardakht',
    has: (db, owner, id) => findPayment(db, owner, id) !== undefined,
    keptUnder: (db, owner, id) => findPayment(db, owner, id)!.itemId,
    counter: (db, owner, id) => findPayment(db, owner, id)?.plan,
  },
  user: { column: 'profile', isPublic: true, has: (_db, owner, id) => owner === id },
  building_transaction_unit: {
    column: 'receipt',
    permission: 'building_transaction_unit_pay',
    has: mayShowReceipt,
  },
  article: articlePictures,
  padash_daryaft: { column: 'madrak_tasvir', permission: 'padash_vaziat', has: isClaimOf },
};

const ownerOf = (person: Person, objectType: string) => memberOf(subjects, objectType)?.owner ?? person.id;

function ownSubject(db: Database, { owner, objectType, objectColumn, objectId }: Place) {
  const subject = memberOf(subjects, objectType);
  if (!subject || ![subject.column].flat().includes(objectColumn) || !subject.has(db, owner, objectId)) throw notFound;
  return subject;
}

/** The subject of the photo when the person may change it. */
function changeableSubject(db: Database, person: Person, place: Place) {
  const subject = ownSubject(db, place);
  if (subject.permission) requirePermission(person, subject.permission);
  subject.check?.(db, person, place);
  return subject;
}

function countAnew(db: Database, owner: string, subject: Subject, objectId: string) {
  const record = subject.counter?.(db, owner, objectId);
  if (record) refresh(db, owner, record);
}

export const attachmentRoutes: Routes = (app, { db }) => {
  app.register(async (uploads) => {
    readForms(uploads);
    uploads.post('/attachment', { bodyLimit: largestFile }, async ({ person, body }) => {
      if (!(body instanceof FormData)) throw unreadable(422);
      const file = body.get('file');
      const bytes = file instanceof File ? new Uint8Array(await file.arrayBuffer()) : new Uint8Array();
      if (!imageTypeOf(bytes)) throw noPicture;
      const field = (name: string) => textOf(body.get(name));
      const sent = {
        owner: ownerOf(person, field('objectType')),
        objectType: field('objectType'),
        objectColumn: field('objectColumn'),
        objectId: field('objectId'),
      };
      const name = (file as File).name.slice(0, longestFileName);
      return db.transaction(() => {
        const subject = changeableSubject(db, person, sent);
        const place = { ...sent, objectId: subject.keptUnder?.(db, sent.owner, sent.objectId) ?? sent.objectId };
        const earlier = field('main') === 'true' ? attachmentsOf(db, place) : [];
        const id = addAttachment(db, place, idOrNull(field('id')), name, bytes);
        for (const old of earlier) if (old.id !== id) (subject.remove ?? removeAttachment)(db, old.id);
        countAnew(db, place.owner, subject, place.objectId);
        subject.changed?.(db, place);
        return { data: { id } };
      });
    });
  });

  app.get<{ Params: { type: string; column: string; id: string } }>(
    '/attachment/:type/:column/:id',
    ({ person, params }) => {
      const owner = ownerOf(person, params.type);
      const place = { owner, objectType: params.type, objectColumn: params.column, objectId: params.id };
      const subject = ownSubject(db, place);
      // What the office keeps is no list for households.
      if (subject.owner !== undefined && subject.permission) requirePermission(person, subject.permission);
      return { data: attachmentsOf(db, place) };
    },
  );

  app.get<ById>('/attachment/download/:id', ({ person, params }, reply) => {
    const found = findAttachment(db, params.id);
    if (!found) throw notFound;
    const { isPublic, has } = subjects[found.objectType]!;
    if (!isPublic && !(found.owner === person.id && has(db, person.id, found.objectId))) throw notFound;
    const bytes = bytesOfAttachment(db, found.id);
    const type = imageTypeOf(bytes);
    // A drawing of the server itself has an address of its own.
    if (!type) throw notFound;
    return reply.type(type.mime).headers(harmless).send(Buffer.from(bytes));
  });

  app.post<ById>('/attachment/delete/:id', ({ person, params }) => {
    const found = findAttachment(db, params.id);
    if (!found || found.owner !== ownerOf(person, found.objectType)) throw notFound;
    db.transaction(() => {
      const subject = changeableSubject(db, person, found);
      (subject.remove ?? removeAttachment)(db, found.id);
      countAnew(db, found.owner, subject, found.objectId);
      subject.changed?.(db, found);
    });
    return { data: {} };
  });
};

const idOrNull = (text: string) => (/^[\da-f]{8}(?:-[\da-f]{4}){3}-[\da-f]{12}$/i.test(text) ? text : null);

const noPicture = new Refusal(422, (t) =>
  t(
    'این فایل عکس نیست. عکسی با قالب JPEG، PNG یا WebP بفرست.',
    'This file isn’t a picture. Send a JPEG, PNG or WebP.',
    'هذا الملف ليس صورة. أرسل صورة بتنسيق JPEG أو PNG أو WebP.',
  ),
);
