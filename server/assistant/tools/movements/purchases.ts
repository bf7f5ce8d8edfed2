// "این هفته چیا خریدیم": what was bought, and neither the rent nor what else is paid each month.
import type { Question } from '../../question.ts';
import type { Asked } from './naming.ts';
import { paidForLoans } from './pick.ts';
import type { Entry } from './query.ts';

const boughtWhat =
  /(?<!\p{L})(?:چی|چیا|چه چیز\S*|چه خرید\S*)(?!\p{L}).*خرید|(?:خریدها|خریدا|خریدهای|خریدای|لیست خرید)(?!\p{L})|what (?:did|have) .*(?:buy|bought)/iu;
const bills = /^قبض/u;

export const isOfPurchases = ({ reading: { text, amounts } }: Question): boolean =>
  boughtWhat.test(text) && amounts.length === 0;

/** All of them where nothing but dues was paid. */
export function purchasesOf({ question, basis, query, entries }: Asked): readonly Entry[] {
  if (query.picks.length > 0 || query.flow !== 'hazine' || !isOfPurchases(question)) return entries;
  const loans = paidForLoans(basis);
  const bought = entries.filter(
    ({ transaction }) =>
      !transaction.recurringTransactionId && !loans.fits(transaction) && !bills.test(transaction.description ?? ''),
  );
  return bought.length > 0 ? bought : entries;
}
