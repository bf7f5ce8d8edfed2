// Categories: guesses about them, and changes that take their transactions along.
import { asStringObjectMap, textListOf, textOf, textOrNull } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';
import { type Change, changeRecords } from '../changes.ts';
import type { Database } from '../database.ts';
import { filingOf, suggestionsFor } from '../filing.ts';
import { requirePermission } from '../people.ts';
import { findRecord, listRecords, type StoredRecord } from '../records.ts';
import { notFound, Refusal } from '../refusal.ts';
import type { Routes } from '../server.ts';

const kind = 'transaction-category';
/** The records that name a category beside the transactions. */
const filedKinds = ['recurring-transaction', 'chek', 'talab', 'talab-pardakht'];

/**
 * Matches anywhere in the name, also inside longer words, so a short entry reaches far. Neither
 * pattern may get the g flag: test would then remember its position from one request to the next.
 */
const needs =
  /نان|خوراک|سوپر|میوه|سبزی|گوشت|مرغ|لبنیات|برنج|اجاره|خانه|شارژ|قبض|برق|آب|گاز|تلفن|اینترنت|موبایل|بنزین|سوخت|تاکسی|مترو|اتوبوس|پزشک|دکتر|دارو|درمان|دندان|بیمه|مدرسه|دانشگاه|آموزش|قسط|وام|مالیات|تعمیر|پوشک|بهداشت/;
const wants =
  /رستوران|کافه|فست|بیرون|تفریح|سفر|سینما|کنسرت|بازی|سرگرمی|هدیه|کادو|مهمانی|آرایش|طلا|جواهر|اشتراک|دخانیات|سیگار|قلیان|دکور|گل|عطر/;

export const categoryRoutes: Routes = (app, { db }) => {
  app.get('/transaction-category/need-guess', ({ query }) => {
    const name = normalizeForSearch(textOf(asStringObjectMap(query).name));
    // Wants are tried first and win when both match: 'بیمه سفر' holds a need (بیمه) and a want
    // (سفر) and gives false. Without a match isNeed is undefined and is left out of the JSON,
    // which differs from false.
    const isNeed = wants.test(name) ? false : needs.test(name) ? true : undefined;
    return { data: { isNeed } };
  });

  app.post('/transaction/suggest-category', ({ person, body }) => {
    const { description, type } = asStringObjectMap(body);
    const filing = filingOf(db, person.id, 365);
    // The null keeps the key in the reply when no category fits; undefined would drop it.
    return { data: { categoryId: filing.homeOf(textOf(type), textOf(description)) ?? null } };
  });

  app.post('/transaction-category/watch', ({ person }) => ({
    data: { suggestions: suggestionsFor(filingOf(db, person.id, 180)) },
  }));

  app.post('/transaction/bulk-categorize', ({ person, body }) => {
    requirePermission(person, 'transaction_update');
    const { ids, categoryId } = asStringObjectMap(body);
    const category = categoryOf(db, person.id, categoryId);
    // Ids without a record and transactions of another type are skipped silently, and the rest are
    // still filed. A missing record yields undefined here, which the filter drops because a
    // category has a type; the found! below relies on that.
    const chosen = textListOf(ids)
      .map((id) => findRecord(db, person.id, 'transaction', id))
      .filter((found) => found?.doc.transactionType === category.doc.type);
    // One transaction around the batch, so a failure leaves no part of it filed.
    db.transaction(() =>
      changeRecords(
        db,
        person.id,
        chosen.map((found) => refiled('transaction', found!, category.id)),
      ),
    );
    return { data: {} };
  });

  app.post('/transaction-category/move', ({ person, body }) => {
    requirePermission(person, 'transaction_update');
    const { fromCategoryId, toCategoryId } = asStringObjectMap(body);
    const from = categoryOf(db, person.id, fromCategoryId);
    const to = replacementFor(db, person.id, from, toCategoryId);
    // Moves transactions only. The old category stays, and so do the recurring transactions and
    // other records filed under it.
    const changes = inCategory(db, person.id, 'transaction', from.id).map((found) =>
      refiled('transaction', found, to.id),
    );
    db.transaction(() => changeRecords(db, person.id, changes));
    return { data: {} };
  });

  app.post('/transaction-category/reorder', ({ person, body }) => {
    requirePermission(person, 'transaction_category_update');
    // The place in the list becomes the sortOrder. An unknown id is skipped but uses up its
    // number: with [a, unknown, b], a gets 0 and b gets 2. Categories already in place are not
    // written again.
    const changes = textListOf(asStringObjectMap(body).ids).flatMap((id, sortOrder): Change[] => {
      const found = findRecord(db, person.id, kind, id);
      return found && found.doc.sortOrder !== sortOrder ? [{ kind, id, doc: { ...found.doc, sortOrder } }] : [];
    });
    db.transaction(() => changeRecords(db, person.id, changes));
    return { data: {} };
  });

  app.post<{ Params: { id: string } }>('/transaction-category/delete-with-replace/:id', ({ person, params, body }) => {
    requirePermission(person, 'transaction_category_delete');
    const category = categoryOf(db, person.id, params.id);
    const replacement = textOrNull(asStringObjectMap(body).replacementCategoryId);
    // A replacement that does not fit is refused here, before anything is changed.
    const target = replacement ? replacementFor(db, person.id, category, replacement) : undefined;
    const children = listRecords(db, person.id, kind).filter(({ doc }) => doc.parentId === category.id);
    // Without a replacement the category's transactions are deleted with it (doc: null), whereas
    // records of the other kinds stay and merely lose their category. Child categories move to the
    // top level, which also keeps a child alive that was chosen as the replacement. All of it is
    // written in one transaction, so nothing is left pointing at a category that is gone.
    const changes: Change[] = [
      ...inCategory(db, person.id, 'transaction', category.id).map((found) =>
        target ? refiled('transaction', found, target.id) : { kind: 'transaction', id: found.id, doc: null },
      ),
      ...filedKinds.flatMap((filed) =>
        inCategory(db, person.id, filed, category.id).map((found) => refiled(filed, found, target?.id)),
      ),
      ...children.map(({ id, doc }) => ({ kind, id, doc: without(doc, 'parentId') })),
      { kind, id: category.id, doc: null },
    ];
    db.transaction(() => changeRecords(db, person.id, changes));
    return { data: {} };
  });
};

/**
 * Searches among the owner's records, so another person's category is answered like one that does
 * not exist.
 */
function categoryOf(db: Database, owner: string, id: unknown): StoredRecord {
  const category = findRecord(db, owner, kind, textOf(id));
  if (!category) throw notFound;
  return category;
}

function replacementFor(db: Database, owner: string, category: StoredRecord, id: unknown): StoredRecord {
  const replacement = categoryOf(db, owner, id);
  // The type has to match because transactions carry a type of their own, which refiling leaves as
  // it is.
  if (replacement.id !== category.id && replacement.doc.type === category.doc.type) return replacement;
  throw new Refusal(422, (t) =>
    t(
      'دسته‌ی جایگزین باید یک دسته‌ی دیگر از همان نوع باشد.',
      'Choose another category of the same type instead.',
      'اختر فئة أخرى من النوع نفسه.',
    ),
  );
}

/**
 * Reads all the owner's records of that kind and filters them in memory.
 */
const inCategory = (db: Database, owner: string, filed: string, categoryId: string) =>
  listRecords(db, owner, filed).filter(({ doc }) => doc.categoryId === categoryId);

/**
 * Builds a new doc and leaves the one that was read untouched. Without a category the key is
 * removed altogether, not set to undefined.
 */
const refiled = (filed: string, { id, doc }: StoredRecord, categoryId: string | undefined): Change => ({
  kind: filed,
  id,
  doc: categoryId ? { ...doc, categoryId } : without(doc, 'categoryId'),
});

const without = (doc: Doc, name: string): Doc =>
  Object.fromEntries(Object.entries(doc).filter(([key]) => key !== name));
