// The exchange rates as the office looks after them.
import { formatPrice, toLatinDigits } from '#core/model/format.ts';
import { textOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { CurrencyRates, isHomeCurrency, rialCurrencyId } from '#core/model/money.ts';
import { CurrencyRate, isFetched, pairProblem, rateProblem } from '#core/model/records/currency-rate.ts';
import { isFarFrom } from '#server/api/questions.ts';
import { addResource } from '#server/api/resources.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { asExchangeRates, currencyRateKind, marketRateAt, rateAt, ratesAt } from '#server/features/market/rates.ts';
import { notFound, Refusal, textsFor } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { entityOf, everybody, findRecord, listRecords, writeRecord } from '#server/store/records.ts';

export const currencyRateRoutes: Routes = (app, { db }) => {
  // Gives just the name, for showing beside the currency's id. A currency that can't be found
  // still yields an object, so the shape of the answer stays the same.
  const nameOf = (currencyId: unknown) => ({
    name: textOf(findRecord(db, everybody, 'currency', textOf(currencyId))?.doc.name),
  });

  addResource(app, db, {
    path: '/admin/currency-rate',
    kind: currencyRateKind,
    permission: 'currency_rate',
    record: CurrencyRate,
    owner: everybody,
    // Replaces the stored rate with the one that holds at this moment, so the office sees the rate
    // that amounts are reckoned by. The record is looked up again because rateAt takes the stored
    // form.
    shown: (entity) => ({
      ...entity,
      rate: rateAt(findRecord(db, everybody, currencyRateKind, textOf(entity.id))!, Date.now()).rate,
      fromCurrency: nameOf(entity.fromCurrencyId),
      toCurrency: nameOf(entity.toCurrencyId),
    }),
    // Goes from the record alone to its effect on others, and the first problem found is the one
    // reported. The check for lost worth comes last because it reads all rates and may search the
    // households' records.
    problem(id, doc) {
      const after = CurrencyRate.read({ id, ...doc });
      const wrong = pairProblem(after) ?? rateProblem(after) ?? (isOtherPair(db, after) ? pairIsFixed : undefined);
      if (wrong) return wrong;
      // Refuses a rate with a home currency on both sides, as between toman and rial, whose ratio
      // is fixed.
      if (isHomeCurrency(after.fromCurrencyId) && isHomeCurrency(after.toCurrencyId)) return alwaysTen;
      if (isSecondOfPair(db, after)) return pairHasRate;
      return leavesAmountsWithoutWorth(db, id, after) ? worthIsNeeded : undefined;
    },
    // Takes the record as it would be after the edit, since the comparison needs the new rate
    // together with its pair.
    question: (id, _before, after) => farFromKnown(db, CurrencyRate.read({ id, ...after })),
    // Passes no successor, so the check runs as if this rate were gone.
    isNeeded: (_db, _owner, id) => leavesAmountsWithoutWorth(db, id),
  });

  app.post<ById>('/admin/currency-rate/fetch/:id', (request) => {
    requirePermission(request.person, 'currency_rate_fetch');
    const found = findRecord(db, everybody, currencyRateKind, request.params.id);
    if (!found) throw notFound;
    const kept = CurrencyRate.read(entityOf(found));
    // A rate entered by hand has no source to ask, so it gets the same refusal as a source that
    // stays silent.
    if (!isFetched(kept)) throw noPrice;
    const rate = marketRateAt(kept, Date.now());
    const lastFetchError = rate === null ? noPrice.text(textsFor(request)) : null;
    // If the market gives nothing, the last known rate is kept and the reason stored beside it. A
    // successful fetch clears the earlier error.
    const doc = { ...found.doc, rate: rate ?? kept.rate, lastFetchError };
    writeRecord(db, everybody, currencyRateKind, found.id, { doc });
    // Thrown after the write, so that the failure is on record when the office next opens the
    // list.
    if (rate === null) throw noPrice;
    return { data: {} };
  });
};

/**
 * Used in two ways: thrown as the answer to a fetch, and read for its text, which is stored as
 * lastFetchError in the language of the request.
 */
const noPrice = new Refusal(502, (t) =>
  t('منبع قیمت پاسخی نداد.', 'The price source gave no price.', 'لم يقدّم مصدر السعر أي سعر.'),
);

const pairIsFixed: TextTriple = [
  'این نرخ خودکار می‌آید و ارزهایش عوض نمی‌شود. برای ارزهای دیگر نرخ تازه‌ای بساز.',
  'This rate is fetched for its two currencies, which can’t be changed. Add a new rate for others.',
  'يُجلب هذا السعر لعملتيه ولا يمكن تغييرهما. أضف سعرًا جديدًا لغيرهما.',
];

/** The price of the dollar must not become that of the euro. */
function isOtherPair(db: Database, after: CurrencyRate): boolean {
  // A record not stored yet may name any pair, and so may one that is not fetched. The two sides
  // are compared in their places, so swapping them counts as another pair too.
  const before = findRecord(db, everybody, currencyRateKind, after.id)?.doc;
  if (!before || !isFetched(after)) return false;
  return before.fromCurrencyId !== after.fromCurrencyId || before.toCurrencyId !== after.toCurrencyId;
}

const alwaysTen: TextTriple = [
  'یک تومان همیشه ۱۰ ریال است و نرخ لازم ندارد.',
  'A toman is always 10 rials and needs no rate.',
  'التومان يساوي دائمًا 10 ريالات ولا يحتاج إلى سعر.',
];

const pairHasRate: TextTriple = [
  'این دو ارز یک نرخ فعال دارند. همان را ویرایش کن یا اول غیرفعالش کن.',
  'These two currencies have an active rate. Edit that one, or switch it off first.',
  'لهاتين العملتين سعر نشط. عدّله أو عطّله أولًا.',
];

/**
 * Sorted, so that a rate from dollar to rial and one from rial to dollar give the same text and
 * count as one pair.
 */
const pairOf = ({ fromCurrencyId, toCurrencyId }: CurrencyRate) => [fromCurrencyId, toCurrencyId].sort().join();

/** Phones could not tell which of two counts. */
const isSecondOfPair = (db: Database, after: CurrencyRate): boolean =>
  after.isActive &&
  listRecords(db, everybody, currencyRateKind)
    .map((stored) => CurrencyRate.read(entityOf(stored)))
    .some((other) => other.id !== after.id && other.isActive && pairOf(other) === pairOf(after));

/** What the market says, or by which everybody has reckoned so far. */
function farFromKnown(db: Database, after: CurrencyRate): TextTriple | undefined {
  const { fromCurrencyId, toCurrencyId, isActive } = after;
  const now = Date.now();
  // The market comes first; failing that, the rate in force between the two currencies, which may
  // come from this very record as it was before the edit.
  const known = marketRateAt(after, now) ?? ratesAt(db, now).rate(fromCurrencyId, toCurrencyId);
  const rate = after.rate ?? 0;
  // A rate that is switched off values nothing, so a strange number in it raises no question.
  if (!isActive || !isFarFrom(known, rate)) return;
  // Both prices are formatted once, with Latin digits, and go into all three languages.
  const [there, here] = [known, rate].map((price) => toLatinDigits(formatPrice(price, { language: 'fa' })));
  return [
    `نرخی که می‌شناسیم ${there} است و تو ${here} نوشته‌ای. پول همه‌ی خانواده‌ها با این نرخ حساب می‌شود.`,
    `The rate we know is ${there}, and you wrote ${here}. The money of all households is valued by it.`,
    `السعر الذي نعرفه هو ${there}، وكتبت ${here}. تُحسب به أموال كل الأسر.`,
  ];
}

const worthIsNeeded: TextTriple = [
  'کسانی به این ارز پول دارند و نرخ دیگری برایش نیست. اول نرخ دیگری بساز.',
  'People hold money in this currency, and there is no other rate for it. Add another rate first.',
  'لدى بعض الأشخاص أموال بهذه العملة ولا يوجد لها سعر آخر. أضف سعرًا آخر أولًا.',
];

/** Whether households hold money that nobody could value any more. */
function leavesAmountsWithoutWorth(db: Database, id: string, after?: CurrencyRate): boolean {
  const before = findRecord(db, everybody, currencyRateKind, id);
  // A rate that isn't stored yet gives no worth today, so adding one can't take any away.
  if (!before) return false;
  const now = Date.now();
  const others = listRecords(db, everybody, currencyRateKind).filter((other) => other.id !== id);
  // Builds the rates as they would stand after the step: the others, plus the edited record if
  // there is one. On removal nothing takes its place.
  const left = [...others.map((other) => rateAt(other, now)), ...(after ? [after] : [])];
  // Two sets to compare, the one in force now and the one to come. The second gets its list
  // directly, because it does not exist in the store yet.
  const [present, coming] = [ratesAt(db, now), new CurrencyRates(null, asExchangeRates(left))];
  const hasWorth = (rates: CurrencyRates, currencyId: string) => rates.rate(currencyId, rialCurrencyId) !== null;
  // Looks at both sides of the pair as stored, since an edit may drop either. Suppose a currency's
  // single rate is removed: it has worth now, none afterwards, and if a household holds it the
  // answer is true. A currency that had no worth before does not block the step.
  return [before.doc.fromCurrencyId, before.doc.toCurrencyId]
    .map(textOf)
    .filter((currencyId) => !isHomeCurrency(currencyId))
    .some((currency) => hasWorth(present, currency) && !hasWorth(coming, currency) && isHeld(db, currency));
}

/**
 * Searches the text of whole documents, so a currency counts as held wherever a household's record
 * mentions its id, not just beside an amount. Shared records are left out, or the rate itself
 * would count as a holder, and so are deleted ones. One match is enough, hence the limit.
 */
const isHeld = ({ sql }: Database, currencyId: string): boolean =>
  sql.get`
    SELECT 1 FROM record WHERE owner <> ${everybody} AND deletedAt IS NULL AND instr(doc, ${currencyId}) > 0 LIMIT 1` !==
  undefined;
