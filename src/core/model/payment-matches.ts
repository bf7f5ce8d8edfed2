// Which recorded transaction may have been a payment that is due. Nothing may be given to two dues: whoever asks passes
// only transactions that belong to nothing yet.
import { paidBeforeEntered } from '#core/model/advice/came.ts';
import { isUnfiled, natures } from '#core/model/advice/meaning.ts';
import { dayNumber } from '#core/model/day-number.ts';
import type { When } from '#core/model/jalali.ts';
import { amountForCurrencyScale, isHomeCurrency, readAmount, rialCurrencyId } from '#core/model/money.ts';
import type { CategoriesById } from '#core/model/plan/spending.ts';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import type { Transaction } from '#core/model/records/transaction.ts';

export interface ExpectedPayment {
  readonly transactionType: string;
  readonly amount: number;
  /** Rials without it. */
  readonly currencyId: string | null | undefined;
  /** Any account without it. */
  readonly accountId: string | null | undefined;
  /** Under which it would be recorded, where that is known. */
  readonly categoryId?: string | null | undefined;
  readonly due: When;
  /** How many days around the due day count; a week without them. */
  readonly daysBefore?: number;
  readonly daysAfter?: number;
}

const mostMatches = 3;

/** The most likely first. */
export function matchingTransactions(
  { transactionType, amount, currencyId, accountId, categoryId, due, daysBefore = 7, daysAfter = 7 }: ExpectedPayment,
  unclaimed: readonly Transaction[],
  today: When,
  categories: CategoriesById,
): readonly Transaction[] {
  if (!(amount > 0)) return [];
  const money = moneyOf(currencyId);
  const dueDay = dayNumber(due);
  const last = Math.min(dueDay + daysAfter, dayNumber(today));
  const tolerance = toleranceOf(amount, currencyId);
  const found: { transaction: Transaction; days: number; difference: number }[] = [];
  for (const transaction of unclaimed) {
    if (transaction.transactionType !== transactionType || !transaction.tarikh) continue;
    if (accountId && transaction.hesabBankiId !== accountId) continue;
    if (moneyOf(transaction.currencyId) !== money) continue;
    const paid = amountForCurrencyScale(readAmount(transaction.mablagh), transaction.currencyId);
    const difference = Math.abs(paid - amountForCurrencyScale(amount, currencyId));
    if (difference > tolerance || !mayBeFor(transaction.categoryId, categoryId, categories)) continue;
    const day = dayNumber(transaction.tarikh);
    if (day >= dueDay - daysBefore && day <= last)
      found.push({ transaction, days: Math.abs(day - dueDay), difference });
  }
  return found
    .sort((a, b) => a.days - b.days || a.difference - b.difference)
    .slice(0, mostMatches)
    .map(({ transaction }) => transaction);
}

/** A pizza pays no debt: what was filed as something else was that. */
function mayBeFor(categoryId: string | null, awaited: string | null | undefined, categories: CategoriesById): boolean {
  if (isUnfiled(categoryId, categories) || categoryId === awaited) return true;
  const parentId = categories.get(categoryId!)?.parentId;
  if (awaited) return parentId === awaited || categories.get(awaited)?.parentId === categoryId;
  // Loans and debts have categories of their own, whoever gave them their names.
  return natures(categories)(categoryId) !== 'consumption';
}

/** Rials and tomans are one money, whose amounts meet in rials; every foreign money stands alone. */
const moneyOf = (currencyId: string | null | undefined) =>
  !currencyId || isHomeCurrency(currencyId) ? rialCurrencyId : currencyId;

/** Fees and rounding: 20,000 of the home currency in question, or 1 % of a larger amount. */
function toleranceOf(amount: number, currencyId: string | null | undefined) {
  const share = amount / 100;
  return moneyOf(currencyId) === rialCurrencyId ? amountForCurrencyScale(Math.max(20_000, share), currencyId) : share;
}

/** Records that say of one transaction that it is theirs. */
interface Claimant {
  readonly transactionId: string | null;
}

export function claimedTransactionIds(
  claimants: readonly Claimant[],
  plans: readonly Pick<Aghsat, 'items'>[],
  linked: Iterable<string>,
): ReadonlySet<string> {
  const shares = plans.flatMap(({ items }) => items).flatMap(({ transactions }) => transactions);
  const named = [...claimants, ...shares].flatMap(({ transactionId }) => transactionId ?? []);
  return new Set([...named, ...paidBeforeEntered(plans), ...linked]);
}
