// The exchange rates as the office looks after them.
import { textOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import { CurrencyRates, isHomeCurrency, rialCurrencyId } from '#core/model/money.ts';
import { CurrencyRate, isFetched, pairProblem, rateProblem } from '#core/model/records/currency-rate.ts';
import { addResource } from '#server/api/resources.ts';
import type { ById, Routes } from '#server/api/server.ts';
import { asExchangeRates, currencyRateKind, marketRateAt, rateAt, ratesAt } from '#server/features/market/rates.ts';
import { notFound, Refusal, textsFor } from '#server/http/refusal.ts';
import { requirePermission } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { entityOf, everybody, findRecord, listRecords, writeRecord } from '#server/store/records.ts';

export const currencyRateRoutes: Routes = (app, { db }) => {
  const nameOf = (currencyId: unknown) => ({
    name: textOf(findRecord(db, everybody, 'currency', textOf(currencyId))?.doc.name),
  });

  addResource(app, db, {
    path: '/admin/currency-rate',
    kind: currencyRateKind,
    permission: 'currency_rate',
    record: CurrencyRate,
    owner: everybody,
    shown: (entity) => ({
      ...entity,
      rate: rateAt(findRecord(db, everybody, currencyRateKind, textOf(entity.id))!, Date.now()).rate,
      fromCurrency: nameOf(entity.fromCurrencyId),
      toCurrency: nameOf(entity.toCurrencyId),
    }),
    problem(id, doc) {
      const after = CurrencyRate.read({ id, ...doc });
      const wrong = pairProblem(after) ?? rateProblem(after) ?? (isOtherPair(db, after) ? pairIsFixed : undefined);
      return wrong ?? (leavesAmountsWithoutWorth(db, id, after) ? worthIsNeeded : undefined);
    },
    isNeeded: (_db, _owner, id) => leavesAmountsWithoutWorth(db, id),
  });

  app.post<ById>('/admin/currency-rate/fetch/:id', (request) => {
    requirePermission(request.person, 'currency_rate_fetch');
    const found = findRecord(db, everybody, currencyRateKind, request.params.id);
    if (!found) throw notFound;
    const kept = CurrencyRate.read(entityOf(found));
    if (!isFetched(kept)) throw noPrice;
    const rate = marketRateAt(kept, Date.now());
    const lastFetchError = rate === null ? noPrice.text(textsFor(request)) : null;
    const doc = { ...found.doc, rate: rate ?? kept.rate, lastFetchError };
    writeRecord(db, everybody, currencyRateKind, found.id, { doc });
    if (rate === null) throw noPrice;
    return { data: {} };
  });
};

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
  const before = findRecord(db, everybody, currencyRateKind, after.id)?.doc;
  if (!before || !isFetched(after)) return false;
  return before.fromCurrencyId !== after.fromCurrencyId || before.toCurrencyId !== after.toCurrencyId;
}

const worthIsNeeded: TextTriple = [
  'کسانی به این ارز پول دارند و نرخ دیگری برایش نیست. اول نرخ دیگری بساز.',
  'People hold money in this currency, and there is no other rate for it. Add another rate first.',
  'لدى بعض الأشخاص أموال بهذه العملة ولا يوجد لها سعر آخر. أضف سعرًا آخر أولًا.',
];

/** Whether households hold money that nobody could value any more. */
function leavesAmountsWithoutWorth(db: Database, id: string, after?: CurrencyRate): boolean {
  const before = findRecord(db, everybody, currencyRateKind, id);
  if (!before) return false;
  const now = Date.now();
  const others = listRecords(db, everybody, currencyRateKind).filter((other) => other.id !== id);
  const left = [...others.map((other) => rateAt(other, now)), ...(after ? [after] : [])];
  const [present, coming] = [ratesAt(db, now), new CurrencyRates(null, asExchangeRates(left))];
  const hasWorth = (rates: CurrencyRates, currencyId: string) => rates.rate(currencyId, rialCurrencyId) !== null;
  return [before.doc.fromCurrencyId, before.doc.toCurrencyId]
    .map(textOf)
    .filter((currencyId) => !isHomeCurrency(currencyId))
    .some((currency) => hasWorth(present, currency) && !hasWorth(coming, currency) && isHeld(db, currency));
}

const isHeld = ({ sql }: Database, currencyId: string): boolean =>
  sql.get`
    SELECT 1 FROM record WHERE owner <> ${everybody} AND deletedAt IS NULL AND instr(doc, ${currencyId}) > 0 LIMIT 1` !==
  undefined;
