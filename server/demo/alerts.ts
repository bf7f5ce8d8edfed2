// What the family keeps an eye on: the dollar, and what the month costs at the grocer’s, which it was told of already.
import { jalaliMonthStart, yearMonthOf } from '#core/model/jalali.ts';
import { amountText } from '#core/model/money.ts';
import { assets } from '#server/features/market/assets.ts';
import { priceAt } from '#server/features/market/prices.ts';
import type { Change } from '#server/store/changes.ts';
import type { Household } from './belongings.ts';
import { earlierNews } from './earlier-news.ts';

/**
 * Makes two alerts out of the household's own figures, so that they fit whatever prices and
 * payments the demo has. The dollar's threshold is set above its present price and still waits to
 * be reached. The groceries' threshold is set below what this month has cost already, so a
 * purchase can be found that crossed it, and the alert comes with its rung state and a
 * notification. Without enough purchases, or without the category, the groceries give nothing.
 */
export const alerts = (household: Household): Change[] => [dearDollar(household), ...dearGroceries(household)];

const manyRials = 100_000;

function dearDollar({ id, until }: Household): Change {
  const dollar = assets.find(({ code }) => code === 'usd_market')!;
  // At least 6% above the present price, rounded up to a multiple of 100,000 rials: a price of
  // 1,000,000 gives 1,060,000 and so 1,100,000.
  const astane = Math.ceil((priceAt(dollar.code, +until)! * 1.06) / manyRials) * manyRials;
  const doc = { manba: 'daraei_gheymat', marjaId: dollar.id, shart: 'bishtar', astane: amountText(astane) };
  return {
    kind: 'hoshdar',
    id: id('alert dollar'),
    doc: { ...doc, onvan: 'دلار گران شد', tekrar: 'yek_bar', faal: true },
  };
}

const groceries = 'سوپرمارکت';

/** It rang with the purchase that took this month past a round sum. */
function dearGroceries({ id, category, payments, until }: Household): Change[] {
  const monthStart = jalaliMonthStart(yearMonthOf(until));
  const purchases = payments.filter((payment) => payment.category === groceries && payment.at >= monthStart);
  // The sum in rials up to and including the purchase at `index`, with ten rials to the toman. It
  // adds in list order, so finding the purchase that crossed the threshold relies on payments
  // standing oldest first.
  const spentUpTo = (index: number) => purchases.slice(0, index + 1).reduce((sum, { toman }) => sum + toman * 10, 0);
  const total = spentUpTo(purchases.length);
  // 70% of the total, rounded down to whole millions of rials: 9,000,000 gives 6,300,000 and so
  // 6,000,000. A small total, such as 1,000,000, comes to 0 and ends in the empty list below.
  const threshold = Math.floor((total * 0.7) / 1e6) * 1e6;
  const marjaId = category(groceries);
  if (threshold <= 0 || !marjaId) return [];
  // There is always one, since the threshold is below the total. Purchases of 3, 2 and 4 million
  // rials add up to 3, 5 and 9, so a threshold of 6 million is crossed by the third.
  const last = purchases.find((_purchase, index) => spentUpTo(index) >= threshold)!;
  const alert = {
    onvan: 'خرج سوپرمارکت زیاد شد',
    manba: 'kharj_daste',
    marjaId,
    shart: 'bishtar',
    astane: amountText(threshold),
    tekrar: 'har_bar',
    faal: true,
  };
  // The time is that of the crossing purchase, but the amount is the whole month's total up to
  // `until`, later purchases included.
  const rang = {
    ...alert,
    vaziat: 'shellik_shode',
    tedadShellik: 1,
    akharinShellikAt: last.at.toISOString(),
    akharinMeghdar: amountText(total),
    akharinMeghdarAt: until.toISOString(),
    meghdarPaye: '0',
    meghdarPayeAt: monthStart.toISOString(),
  };
  const news = earlierNews(last.at, (t) => ({
    event: 'hoshdar.triggered',
    title: alert.onvan,
    message: t(
      `با «${last.title}» از مبلغی که گفته بودی گذشت.`,
      `With “${last.title}” it passed the amount you had set.`,
      `مع «${last.title}» تجاوز المبلغ الذي حددته.`,
    ),
    payload: { manba: alert.manba, marjaId, hoshdarId: id('alert groceries') },
  }));
  return [
    // A new alert begins afresh, and only then it can have rung.
    { kind: 'hoshdar', id: id('alert groceries'), doc: alert },
    { kind: 'hoshdar', id: id('alert groceries'), doc: rang, derived: true },
    { kind: 'notification', id: id('news groceries'), doc: news },
  ];
}
