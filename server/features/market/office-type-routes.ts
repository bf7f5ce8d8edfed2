// The types of assets, for the office: what each is, where its price comes from, and what it was worth.

import { dayMs } from '#core/model/day-number.ts';
import { formatPrice, toLatinDigits } from '#core/model/format.ts';
import { docOf, numberOrNull, textOf, wholeOrZero } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { isLive, OfficeAssetType } from '#core/model/records/office-asset-type.ts';
import { askFirst, isFarFrom } from '#server/api/questions.ts';
import { addResource, missing } from '#server/api/resources.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { notFound, Refusal, textsFor } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import { amountOrNull } from '#server/store/amounts.ts';
import type { Database } from '#server/store/database.ts';
import { pageIn } from '#server/store/lists.ts';
import { everybody, findRecord } from '#server/store/records.ts';
import {
  fetchPrice,
  followOffice,
  followSource,
  hasSameSource,
  isSilent,
  officeTypes,
  statePrice,
  toldBySource,
  typesWithPrices,
} from './office-types.ts';
import { sourcesIn } from './price-sources.ts';
import { historyOf, priceAt } from './prices.ts';
import { ratesAt } from './rates.ts';
import { ownTypeKind } from './types.ts';

const path = '/admin/daraei-type';
/**
 * The most decimal places an amount may have. The text of `tooFine` names the same number in three
 * languages, so they have to change together.
 */
const finest = 8;

/**
 * The id comes after the spread, so that of the record wins over one that may stand in its
 * document.
 */
const typeOf = (id: string, doc: Doc) => OfficeAssetType.read({ ...doc, id });

/**
 * Ordinary listing and editing goes through addResource, whose hooks are given here; the routes
 * after it serve the office's figures and single prices. What changes a type or a price is written
 * in a transaction first, and phones are told only after that, so a refused request tells them
 * nothing.
 */
export const officeTypeRoutes: Routes = (app, { db, realtime }) => {
  /** By the name under which phones wait for it. */
  const tellPhones = () => realtime.tellAll('notification.table', { tableName: 'daraei_type' });
  const find = (id: string) => {
    const found = findRecord(db, everybody, ownTypeKind, id);
    if (!found) throw notFound;
    return typeOf(id, found.doc);
  };

  addResource(app, db, {
    path,
    kind: ownTypeKind,
    permission: 'daraei_type',
    record: OfficeAssetType,
    owner: everybody,
    // Each row gets columns that exist for sorting. `waiting` is 2 if the last fetch failed, 1 if
    // there never was one and 0 otherwise; `worth` is the price from priceAt, with 0 where there
    // is none, so prices shown in different currencies can be compared.
    list(request) {
      const asked = docOf(request.query);
      const rows = typesWithPrices(db, noPrice.text(textsFor(request)));
      // What waits for somebody comes first. All others were fetched just now, and keep the order in which people know them.
      const placed = rows.map((row) => ({
        ...row,
        isOwned: !row.isSystem && isHeld(db, String(row.id)),
        waiting: row.lastFetchError ? 2 : Number(!row.lastFetchedAt),
        // Prices stand in several currencies.
        worth: priceAt(String(row.code), Date.now()) ?? 0,
      }));
      // Only the name of the column is swapped, so a minus in front stays: `-lastFetchedAt`
      // becomes `-waiting` and puts failed types first, then those never priced.
      const sort = textOf(asked.sort).replace('lastFetchedAt', 'waiting').replace('currentPrice', 'worth');
      return pageIn(placed, { ...asked, sort });
    },
    problem: (id, after) => missing('name', 'code', 'unit')(id, after) ?? problemOf(db, id, after),
    // Asks only when the source itself changes; correcting a name goes through without a question.
    // A source that is silent gets its own question, otherwise the price it would give is compared
    // with the present one.
    question(id, before, after) {
      const [known, coming] = [typeOf(id, before), typeOf(id, after)];
      if (hasSameSource(known, coming)) return;
      if (isSilent(coming)) return standsStill;
      const told = toldBySource(coming);
      return told === undefined ? undefined : farFromKnown(known, told);
    },
    // Without `after` the record is being deleted. That is refused for types that come with the
    // app and for those whose id stands in a record of some household that isn't deleted; once the
    // household deletes that record, it no longer holds the type back.
    check(_person, id, _before, after) {
      if (!after && (find(id).isSystem || isHeld(db, id))) throw stillOwned;
    },
    // Also runs after a deletion, when there is no record left. That is why it uses findRecord and
    // not `find`, which would throw; without a single type to follow, the whole office list is
    // followed anew.
    changed(id) {
      const found = findRecord(db, everybody, ownTypeKind, id);
      db.transaction(() => (found ? followSource(db, typeOf(id, found.doc)) : followOffice(db)));
      tellPhones();
    },
  });

  // Categories without a type are left out of `byCategory` instead of being counted as 0.
  app.get(`${path}/stats`, ({ person }) => {
    requirePermission(person, 'daraei_type_list');
    const types = officeTypes(db);
    const byCategory = Map.groupBy(types, ({ category }) => category);
    return {
      data: {
        active: types.filter(({ isActive }) => isActive).length,
        autoLive: types.filter(isLive).length,
        needsReview: types.filter((type) => isSilent(type)).length,
        byCategory: Object.fromEntries([...byCategory].map(([category, { length }]) => [category, length])),
      },
    };
  });

  app.get(`${path}/fetcher-providers`, (request) => {
    requirePermission(request.person, 'daraei_type_list');
    return { data: sourcesIn(textsFor(request)) };
  });

  app.get<ById>(`${path}/price-history-daily/:id`, ({ person, params, query }) => {
    requirePermission(person, 'daraei_type_price_history');
    const { code, currentPriceCurrencyId } = find(params.id);
    // Keeps the number of days between 1 and 366: 0 gives one point, 1000 gives 366.
    const days = Math.min(Math.max(wholeOrZero(docOf(query).days), 1), 366);
    const points = historyOf((at) => priceAt(code, at), days, dayMs);
    return {
      data: points.flatMap(({ fetchedAt, price }) => {
        // Each point is converted at the rate of its own day, not at today's. Days without a rate
        // are dropped, so there may be fewer points than days asked for.
        const worth = ratesAt(db, Date.parse(fetchedAt)).convert(price, rialCurrencyId, currentPriceCurrencyId);
        return worth === null ? [] : [{ fetchedAt, price: worth }];
      }),
    };
  });

  app.post<ById>(`${path}/fetch-price/:id`, ({ person, params }) => {
    requirePermission(person, 'daraei_type_fetch_price');
    const type = find(params.id);
    if (db.transaction(() => fetchPrice(db, type)) === undefined) throw noPrice;
    tellPhones();
    return { data: {} };
  });

  app.post<ById>(`${path}/set-price/:id`, (request) => {
    requirePermission(request.person, 'daraei_type_set_price');
    const type = find(request.params.id);
    const { currencyId, price: typed } = docOf(request.body);
    const price = amountOrNull(typed);
    const rates = ratesAt(db, Date.now());
    // Whatever currency was typed, the price goes on in rials. No number, zero, less than zero and
    // a currency without a rate all end as null, and so in the same refusal.
    const rials = price === null || price <= 0 ? null : rates.convert(price, textOf(currencyId), rialCurrencyId);
    if (rials === null) throw noAmount;
    // Has to stand before the transaction: if the question stops the request, no price has been
    // written yet.
    askFirst(request, farFromKnown(type, rials));
    db.transaction(() => statePrice(db, type, rials));
    tellPhones();
    return { data: {} };
  });
};

/**
 * The first rule that is broken gives the answer, and undefined means that all is well. For a new
 * type `before` is undefined, so the rule about fixed codes doesn't touch it.
 */
function problemOf(db: Database, id: string, after: Doc): TextTriple | undefined {
  const { code, meghdarPrecision, fetchIntervalMinutes, fetcherConfig, currentPriceCurrencyId } = typeOf(id, after);
  const before = officeTypes(db).find((type) => type.id === id);
  if (before?.isSystem && before.code !== code) return codeStays;
  if (officeTypes(db).some((type) => type.id !== id && type.code === code)) return codeInUse;
  if (fetchIntervalMinutes < 0) return noInterval;
  // An empty factor is allowed. One that is typed has to be a number above 0: `10` passes, while
  // `0`, `-2` and `much` don't.
  if (textOf(fetcherConfig.factor) && !((numberOrNull(fetcherConfig.factor) ?? 0) > 0)) return noFactor;
  const isPriceable = ratesAt(db, Date.now()).convert(1, rialCurrencyId, currentPriceCurrencyId) !== null;
  // A missing rate only matters when the currency is new to this type. A type whose currency has
  // lost its rate can still have its other fields edited.
  if (!isPriceable && before?.currentPriceCurrencyId !== currentPriceCurrencyId) return noRate;
  return meghdarPrecision >= 0 && meghdarPrecision <= finest ? undefined : tooFine;
}

/** Whether a household has something of it, or saves for it. */
const isHeld = ({ sql }: Database, id: string): boolean =>
  sql.get`
    SELECT 1 FROM record WHERE owner <> ${everybody} AND deletedAt IS NULL AND instr(doc, ${id}) > 0 LIMIT 1` !==
  undefined;

/**
 * Both prices are in rials. The figures are formatted once and put into Latin digits, because the
 * same two strings go into the Persian, the English and the Arabic sentence.
 */
function farFromKnown({ code }: OfficeAssetType, rials: number): TextTriple | undefined {
  const known = priceAt(code, Date.now()) ?? null;
  if (!isFarFrom(known, rials)) return;
  const [there, here] = [known, rials].map((price) => toLatinDigits(formatPrice(price, { language: 'fa' })));
  return [
    `قیمتی که می‌شناسیم ${there} ریال است و حالا ${here} ریال می‌شود. دارایی همه‌ی خانواده‌ها با این قیمت حساب می‌شود.`,
    `The price we know is ${there} rials, and it would become ${here}. What all households own is valued by it.`,
    `السعر الذي نعرفه هو ${there} ريالًا، وسيصبح ${here}. تُحسب به أصول كل الأسر.`,
  ];
}

/**
 * Used in two ways: thrown when a fetch brings nothing, and as plain text in the language of the
 * request for rows of the list whose source is silent.
 */
const noPrice = new Refusal(502, (t) =>
  t('منبع قیمت پاسخی نداد.', 'The price source gave no price.', 'لم يقدّم مصدر السعر أي سعر.'),
);
const stillOwned = new Refusal(409, (t) =>
  t(
    'کسانی این دارایی را دارند یا همراه برنامه آمده است، پس حذف نمی‌شود. به‌جایش آن را غیرفعال کن.',
    'People own this, or it comes with the app, so it can’t be deleted. Make it inactive instead.',
    'يملكه بعض الأشخاص أو يأتي مع التطبيق، فلا يمكن حذفه. عطّله بدلًا من ذلك.',
  ),
);
const noAmount = new Refusal(422, (t) =>
  t('قیمت باید عددی بیشتر از صفر باشد.', 'A price has to be a number above 0.', 'يجب أن يكون السعر رقمًا أكبر من 0.'),
);
/**
 * The texts from here on are returned and not thrown: problemOf gives them back as the reason why
 * an edit can't be saved.
 */
const codeStays: TextTriple = [
  'کد نوع‌هایی که با برنامه آمده‌اند عوض نمی‌شود.',
  'The code of a type that comes with the app can’t be changed.',
  'لا يتغير رمز الأنواع التي تأتي مع التطبيق.',
];
const codeInUse: TextTriple = ['نوع دیگری همین کد را دارد.', 'Another type has this code.', 'يحمل نوع آخر هذا الرمز.'];
const noInterval: TextTriple = [
  'فاصله‌ی دریافت قیمت کمتر از صفر نمی‌شود.',
  'The time between two prices can’t be less than 0.',
  'لا يمكن أن تكون المدة بين سعرين أقل من 0.',
];
/**
 * The exception among these texts: it belongs to a question, so the edit can still be saved by
 * someone who is sure.
 */
const standsStill: TextTriple = [
  'این منبع با این نام قیمتی نمی‌دهد. تا وقتی ندهد، قیمت همان می‌ماند که هست.',
  'This source gives no price under this name. Until it does, the price stands still.',
  'لا يقدّم هذا المصدر سعرًا بهذا الاسم. سيبقى السعر كما هو حتى يقدّمه.',
];
const noFactor: TextTriple = [
  'ضریب باید عددی بیشتر از صفر باشد.',
  'The factor has to be a number above 0.',
  'يجب أن يكون المعامل رقمًا أكبر من 0.',
];
const noRate: TextTriple = [
  'نرخ این ارز را نمی‌دانیم؛ ارز دیگری را برای قیمت انتخاب کن.',
  'We know no rate for this currency; choose another one for the price.',
  'لا نعرف سعر صرف هذه العملة؛ اختر عملة أخرى للسعر.',
];
const tooFine: TextTriple = [
  'مقدار از ۰ تا ۸ رقم اعشار دارد.',
  'An amount has 0 to 8 decimal places.',
  'للمقدار من 0 إلى 8 منازل عشرية.',
];
