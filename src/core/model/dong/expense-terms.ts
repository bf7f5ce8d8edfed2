// What a member enters of an expense, as it travels between a phone and the server.
import { amountText } from '../money.ts';
import { amount, many, record, textOr } from '../record.ts';
import type { DongExpense } from '../records/dong.ts';
import type { OwedShare } from './shares.ts';

const ShareTerms = record('ShareTerms', {
  fromDongMemberId: textOr(''),
  toDongMemberId: textOr(''),
  mablagh: amount,
});

export const ExpenseTerms = record(
  'ExpenseTerms',
  {
    title: textOr(''),
    /** The whole is more than the shares: it holds what the payer bears himself. */
    mablagh: amount,
    items: many(() => ShareTerms),
  },
  { together: [['mablagh', 'items']] },
);
export type ExpenseTerms = ReturnType<typeof ExpenseTerms.read>;

interface Expense extends Pick<DongExpense, 'title' | 'mablagh'> {
  readonly items: readonly OwedShare[];
}

/** Equal expenses have equal terms, in whatever order somebody named who bears them. */
export const termsOfExpense = ({ title, mablagh, items }: Expense): ExpenseTerms => ({
  title,
  mablagh: amountText(mablagh),
  items: items
    .map(({ fromDongMemberId, toDongMemberId, mablagh: share }) => ({
      fromDongMemberId,
      toDongMemberId,
      mablagh: amountText(share),
    }))
    .sort((a, b) => (a.toDongMemberId < b.toDongMemberId ? -1 : 1)),
});
