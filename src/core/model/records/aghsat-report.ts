// The rows of the two reports on installments. The server sends them; without it, the device makes them itself.
import { numberOrNull, wholeOrZero } from '../json.ts';
import { count, lenient, lenientTextOr, time } from '../lenient-fields.ts';
import { readAmount } from '../money.ts';
import { record } from '../record.ts';

const number = lenient(readAmount);
const countOrNull = lenient((value) => (numberOrNull(value) === null ? null : wholeOrZero(value)));

/** One debt. Amounts are in its own currency. */
export const AghsatSummary = record('AghsatSummary', {
  id: lenientTextOr(''),
  title: lenientTextOr(''),
  aghsatType: lenientTextOr(''),
  mablaghKol: number,
  mablaghPardakhtShode: number,
  mablaghMandeh: number,
  /** In percent. */
  darasadPishraft: number,
  currencyId: lenientTextOr(''),
  /** None for a purchase, which is paid in any amounts. */
  teadadKol: countOrNull,
  teadadPardakhtShode: count,
  teadadMandeh: countOrNull,
  tarikhNextAghsat: time,
});
export type AghsatSummary = ReturnType<typeof AghsatSummary.read>;

/** What was paid on all debts in one month. */
export const AghsatMonthTotal = record('AghsatMonthTotal', {
  shamsiYear: count,
  /** 1 to 12 */
  shamsiMonth: count,
  /** In rials. */
  totalAmount: number,
  itemCount: count,
});
export type AghsatMonthTotal = ReturnType<typeof AghsatMonthTotal.read>;
