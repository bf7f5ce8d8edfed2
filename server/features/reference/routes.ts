// What the office keeps for all households. Phones get most of it by the synchronisation, the rest by asking.

import { textOf, wholeOrZero } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { isHomeCurrency, rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { OfficeCurrency } from '#core/model/records/currency.ts';
import { MapProvider, tileAddressProblem, zoomProblem } from '#core/model/records/map-provider.ts';
import { OfficialHoliday } from '#core/model/records/official-holiday.ts';
import { PaymentMethod } from '#core/model/records/payment-method.ts';
import { callProblem, TopUpContact } from '#core/model/records/top-up-contact.ts';
import { WagePolicy } from '#core/model/records/wage-policy.ts';
import { wageProblem } from '#core/model/wage-limits.ts';
import { addResource, missing } from '#server/api/resources.ts';
import type { Routes } from '#server/api/server.ts';
import { changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { entityOf, everybody, findRecord, listRecords } from '#server/store/records.ts';

/**
 * Both the stored kind and the end of the path. Under another value, the records already stored
 * wouldn't be found.
 */
const paymentMethodKind = 'ravesh_pardakht';
const topUpContactKind = 'kifpool-tamas';

/** Whom the office lets people call, the first one first. */
export const numbersToCall = (db: Database): readonly TopUpContact[] =>
  listRecords(db, everybody, topUpContactKind)
    .map((found) => TopUpContact.read(entityOf(found)))
    .filter(({ faal }) => faal)
    .sort((a, b) => a.tartib - b.tartib);

export const mapProviderKind = 'map-provider';

export const referenceRoutes: Routes = (app, { db }) => {
  // The owner is set after the spread and left out of the type, so a resource registered here
  // belongs to everybody and not to one household.
  const keep = (resource: Omit<Parameters<typeof addResource>[2], 'owner'>) =>
    addResource(app, db, { ...resource, owner: everybody });

  keep({
    path: '/wage-policy',
    kind: 'wage-policy',
    permission: 'wage_policy',
    record: WagePolicy,
    // The limits of the single values come first. Other policies are looked up only when those
    // hold.
    problem: (id, after) => wageProblem(WagePolicy.read({ id, ...after })) ?? secondOfYear(db, id, after),
  });
  keep({
    path: '/official-holiday',
    kind: 'official-holiday',
    permission: 'official_holiday',
    record: OfficialHoliday,
    problem: missing('title', 'holidayDate'),
  });
  keep({
    path: '/currency',
    kind: 'currency',
    permission: 'currency',
    record: OfficeCurrency,
    isNeeded: isCurrencyInUse,
    // The first problem found is the answer: a missing name, then decimals outside 0 to 8, and
    // only then what the change would do to amounts already written. So 9 decimals are refused
    // even for a currency nobody uses.
    problem: (id, after) =>
      missing('name')(id, after) ??
      (hasPlaces(wholeOrZero(after.decimalPlaces)) ? changedUnderAmounts(db, id, after) : unusablePlaces),
  });
  keep({
    path: `/select-list/${paymentMethodKind}`,
    kind: paymentMethodKind,
    permission: 'select_list_ravesh_pardakht',
    record: PaymentMethod,
    isPublic: true,
    // The owner is ignored: the method belongs to everybody, while the transactions that name it
    // belong to households.
    isNeeded: (_db, _owner, id) => isNamedIn(db, 'transaction', id),
    problem: missing('name', 'code'),
  });
  keep({
    path: '/map-provider',
    kind: mapProviderKind,
    permission: 'map_provider',
    record: MapProvider,
    // Name, address and zooms are checked in this order and the first problem is the answer. A
    // minZoom of 12 with a maxZoom of 3 is refused, because the upper one must lie from 12 to 22.
    problem(id, after) {
      const { tileUrlTemplate, minZoom, maxZoom } = MapProvider.read(after);
      return missing('name')(id, after) ?? tileAddressProblem(tileUrlTemplate) ?? zoomProblem(maxZoom, minZoom);
    },
    // switchOthersOff reads the record back from the store, so it relies on the change being
    // stored already.
    changed: (id) => switchOthersOff(db, id),
  });
  keep({
    path: '/admin/kifpool/tamas',
    kind: topUpContactKind,
    permission: 'kifpool_tamas',
    record: TopUpContact,
    editsByPost: true,
    problem: (id, after) => missing('nam', 'shomare')(id, after) ?? callProblem(textOf(after.shomare)),
  });
};

const hasPlaces = (places: number) => places >= 0 && places <= 8;
const unusablePlaces: TextTriple = [
  'یک ارز از ۰ تا ۸ رقم اعشار دارد.',
  'A currency has 0 to 8 decimal places.',
  'للعملة من 0 إلى 8 منازل عشرية.',
];

/** Every amount is shown by the name and the decimals of its currency. */
function changedUnderAmounts(db: Database, id: string, after: Doc): TextTriple | undefined {
  // A new currency has no earlier state, so no amount can depend on it yet.
  const before = findRecord(db, everybody, 'currency', id)?.doc;
  if (!before) return;
  const places = [before, after].map(({ decimalPlaces }) => wholeOrZero(decimalPlaces)) as [number, number];
  // For toman and rial any change of name or decimals is refused, more decimals as well as fewer.
  if (isHomeCurrency(id)) return after.name !== before.name || places[0] !== places[1] ? homeStays : undefined;
  // Only fewer decimals on a currency in use are refused. Going from 2 to 0 would show 1.25 as a
  // whole number, while going from 2 to 4 loses nothing.
  return places[1] < places[0] && isCurrencyInUse(db, everybody, id) ? wouldRound : undefined;
}
const homeStays: TextTriple = [
  'نام و رقم‌های اعشار تومان و ریال عوض نمی‌شود؛ همه‌ی مبلغ‌ها با آن‌ها نوشته شده‌اند.',
  'The name and decimals of toman and rial can’t be changed: all amounts are written in them.',
  'لا يتغير اسم التومان والريال ولا منازلهما العشرية: كل المبالغ مكتوبة بهما.',
];
const wouldRound: TextTriple = [
  'کسانی به این ارز پول دارند و با اعشار کمتر، مبلغشان گردشده دیده می‌شود.',
  'People hold money in this currency, and with fewer decimals their amounts would be shown rounded.',
  'لدى بعض الأشخاص أموال بهذه العملة، ومع منازل أقل ستظهر مبالغهم مقرّبة.',
];

/** Nobody could say by which of two the payslips of a year are worked out. */
function secondOfYear(db: Database, id: string, { year, isActive }: Doc): TextTriple | undefined {
  // Leaves out the policy being saved, which would otherwise collide with its own stored state on
  // an edit.
  const others = listRecords(db, everybody, 'wage-policy').filter((policy) => policy.id !== id);
  // An inactive policy passes whatever else the year has, so a year can hold many policies but one
  // active.
  if (!isActive || !others.some(({ doc }) => doc.isActive === true && doc.year === year)) return;
  return [
    `سال ${year} یک سیاست فعال دارد. اول آن را غیرفعال کن.`,
    `${year} already has an active policy. Switch that one off first.`,
    `لسنة ${year} سياسة نشطة. عطّلها أولًا.`,
  ];
}

/**
 * Looks for the id anywhere in the text of the documents, whichever field holds it and whoever
 * owns the record. Deleted records don't count.
 */
const isNamedIn = ({ sql }: Database, kind: string, id: string): boolean =>
  sql.get`SELECT 1 FROM record WHERE deletedAt IS NULL AND kind = ${kind} AND instr(doc, ${id}) > 0 LIMIT 1` !==
  undefined;

/** Without its currency an amount would be read as rials. */
function isCurrencyInUse({ sql }: Database, _owner: string, id: string): boolean {
  if (id === rialCurrencyId || id === tomanCurrencyId) return true;
  // The currency's own record is left out, or it could count as its own user. A rate that names
  // the currency does count, and so does a person who has it as currencyId, which is a column and
  // not part of a document.
  const named = sql.get`
    SELECT 1 FROM record WHERE deletedAt IS NULL AND NOT (kind = 'currency' AND id = ${id}) AND instr(doc, ${id}) > 0
    UNION ALL SELECT 1 FROM person WHERE currencyId = ${id} LIMIT 1`;
  return named !== undefined;
}

/** There is one map. */
function switchOthersOff(db: Database, id: string) {
  // Saving an inactive map leaves the others alone, so there may be no active map at all.
  if (findRecord(db, everybody, mapProviderKind, id)?.doc.isActive !== true) return;
  const others = listRecords(db, everybody, mapProviderKind).filter(
    ({ doc, id: other }) => other !== id && doc.isActive,
  );
  // The whole document is passed on with only isActive changed, and the others are switched off
  // together or not at all.
  db.transaction(() =>
    changeRecords(
      db,
      everybody,
      others.map((other) => ({ kind: mapProviderKind, id: other.id, doc: { ...other.doc, isActive: false } })),
    ),
  );
}
