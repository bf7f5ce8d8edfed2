// Money: the two home currencies, exchange rates and what a transaction does to a balance. Amounts are held as decimal
// texts in the currency of their record; whole rials stay exact in a number up to nine thousand million million.
import { numberOrNull } from './json.ts';
import type { Currency } from './records/currency.ts';
import type { Transaction } from './records/transaction.ts';
import { roundAway } from './round.ts';

/** All rates meet in the rial. */
export const rialCurrencyId = '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6e6e';
/** Ten rials. */
export const tomanCurrencyId = '01923e4f-5e6d-7a8b-9c1d-2e3f4a5b6e5d';

export const isHomeCurrency = (currencyId: string | null | undefined): boolean =>
  currencyId === rialCurrencyId || currencyId === tomanCurrencyId;

/** An amount as it is held; 0 for what is no number. */
export const readAmount = (value: unknown): number => numberOrNull(value) ?? 0;

/** A computed amount as records hold it: plain decimal digits, without the dust of binary fractions. */
export function amountText(value: number): string {
  if (Number.isInteger(value)) return BigInt(value).toString();
  const wholeDigits = String(Math.trunc(Math.abs(value))).length;
  return value.toFixed(Math.max(15 - wholeDigits, 0)).replace(/\.0*$|(?<=\.\d*)0+$/, '');
}

/** The same amount text in another currency; one without small change takes it away, since its fields show none. */
export const inCurrency = (amount: string, { id, decimalPlaces }: Currency) => ({
  currencyId: id,
  amountText: decimalPlaces > 0 ? amount : amount.replace(/\..*$/, ''),
});

/** An amount in tomans or rials as rials. */
export const amountForCurrencyScale = (amount: number, currencyId: string | null | undefined): number =>
  currencyId === tomanCurrencyId ? amount * 10 : amount;

/** An amount in tomans or rials as it is held or typed, in whole rials. */
export const wholeRials = (amount: unknown, currencyId: string | null | undefined): number =>
  roundAway(amountForCurrencyScale(readAmount(amount), currencyId));

export interface ExchangeRate {
  readonly fromCurrencyId: string;
  readonly toCurrencyId: string;
  /** What one unit of the first is worth in the second. */
  readonly rate: number;
}

const product = (one: number | null, other: number | null) => (one !== null && other !== null ? one * other : null);

/** The known rates and the currency in which the person sees totals. */
export class CurrencyRates {
  readonly displayCurrencyId: string | null;
  readonly #table = new Map<string, number>();

  constructor(displayCurrencyId: string | null = null, rates: readonly ExchangeRate[] = []) {
    this.displayCurrencyId = displayCurrencyId;
    for (const { fromCurrencyId, toCurrencyId, rate } of rates) {
      if (fromCurrencyId && toCurrencyId && rate > 0) this.#table.set(`${fromCurrencyId}>${toCurrencyId}`, rate);
    }
  }

  /** What one unit of `from` is worth in `to`; null when nobody says. */
  rate(from: string, to: string): number | null {
    if (from === to) return 1;
    const direct = this.#leg(from, to);
    if (direct !== null) return direct;
    // The office may name what a dollar is worth in tomans alone.
    if (from === rialCurrencyId || to === rialCurrencyId) {
      return product(this.#leg(from, tomanCurrencyId), this.#leg(tomanCurrencyId, to));
    }
    return product(this.rate(from, rialCurrencyId), this.rate(rialCurrencyId, to));
  }

  #leg(from: string, to: string): number | null {
    if (from === tomanCurrencyId && to === rialCurrencyId) return 10;
    if (from === rialCurrencyId && to === tomanCurrencyId) return 0.1;
    const direct = this.#table.get(`${from}>${to}`);
    if (direct) return direct;
    const inverse = this.#table.get(`${to}>${from}`);
    return inverse ? 1 / inverse : null;
  }

  /** The amount in another currency; null without a rate. */
  convert(amount: number, from: string, to: string): number | null {
    // Dividing keeps whole tomans whole, where a tenth as a factor would not.
    if (from === rialCurrencyId && to === tomanCurrencyId) return amount / 10;
    const rate = this.rate(from, to);
    return rate === null ? null : amount * rate;
  }

  /** In rials; null for a foreign amount without a rate. */
  inRials(amount: number, currencyId: string | null | undefined): number | null {
    if (!currencyId || isHomeCurrency(currencyId)) return amountForCurrencyScale(amount, currencyId);
    const rials = this.convert(amount, currencyId, rialCurrencyId);
    return rials === null ? null : roundAway(rials);
  }

  canConvert(currencyId: string | null | undefined): boolean {
    if (!this.displayCurrencyId) return false;
    return !currencyId || this.rate(currencyId, this.displayCurrencyId) !== null;
  }

  /** In the display currency; unchanged when that cannot be told. */
  toDisplayAmount(amount: number, currencyId: string | null | undefined): number {
    if (!this.displayCurrencyId || !currencyId) return amount;
    return this.convert(amount, currencyId, this.displayCurrencyId) ?? amount;
  }
}

/** An amount in another currency, as far as no rate is needed: tomans in rials, and back. */
export const amountWithoutRates = (amount: string, from: string | null, to: string | null): number | null =>
  new CurrencyRates().convert(readAmount(amount), from || rialCurrencyId, to || rialCurrencyId);

type Amount = Pick<Transaction, 'mablagh' | 'currencyId' | 'rialMablagh'> & Partial<Pick<Transaction, 'bankState'>>;

const noRates = new CurrencyRates();

/** Money that has not moved by the bank's balance, or stands there twice, is part of no balance and no sum. */
export const hasMoved = ({ bankState }: Partial<Pick<Transaction, 'bankState'>>): boolean => !bankState;

/**
 * What a transaction is worth in rials: as the server booked it, before that at the rates given; null for a foreign
 * amount whose worth nobody knows.
 */
export function rialsOf({ mablagh, currencyId, rialMablagh, bankState }: Amount, rates = noRates): number | null {
  if (!hasMoved({ bankState })) return 0;
  const isBooked = rialMablagh !== null && !isHomeCurrency(currencyId);
  return isBooked ? readAmount(rialMablagh) : rates.inRials(readAmount(mablagh), currencyId);
}

/** A foreign amount for which that many rials moved, whatever the rate of its day. */
export const withToldRials = (transaction: Transaction, rials: number): Transaction => {
  const told = amountText(roundAway(rials));
  return { ...transaction, rialMablagh: told, mablaghBanki: told };
};

/** The same money as an amount in another currency. The fee is of the same currency, and stays the same part of it. */
export const withAmountIn = (transaction: Transaction, mablagh: string, currencyId: string): Transaction => ({
  ...transaction,
  mablagh,
  currencyId,
  karmozd: amountText(readAmount(transaction.karmozd) * (readAmount(mablagh) / readAmount(transaction.mablagh) || 0)),
});

/** Whether the worth that the server fixed for the one holds for the other, too. */
export const isWorthAlike = (one: Partial<Transaction>, other: Partial<Transaction>): boolean =>
  isSameAmount(one, other) && one.tarikh === other.tarikh;

const isSameAmount = (one: Partial<Transaction>, other: Partial<Transaction>): boolean =>
  one.mablagh === other.mablagh && one.currencyId === other.currencyId;

/** What stays known of an amount's worth once it was edited: what the bank told holds on another day, too. */
export function worthAfterEdit(before: Transaction, edited: Partial<Transaction>) {
  const mablaghBanki = isSameAmount(before, edited) ? before.mablaghBanki : null;
  return { mablaghBanki, rialMablagh: mablaghBanki ?? (isWorthAlike(before, edited) ? before.rialMablagh : null) };
}

type Moving = Pick<Transaction, 'transactionType' | 'hesabBankiId' | 'hesabBankiMaghsadId'>;

/** How often the transaction adds its amount to one account, or to the total of all when none is given: 1, 0 or -1. */
export function directionOn(transaction: Moving, accountId?: string): number {
  const counts = (id: string | null) => Number(Boolean(id) && (accountId === undefined || accountId === id));
  const source = counts(transaction.hesabBankiId);
  if (transaction.transactionType === 'hazine') return -source;
  if (transaction.transactionType !== 'enteghal') return source;
  return counts(transaction.hesabBankiMaghsadId) - source;
}

type Told = Partial<Pick<Transaction, 'karmozd' | 'bankLines'>>;

/** What the bank took for a transfer, as it told, left the account that sent it, too; in the currency of the transaction. */
export function toldFeeOn(transaction: Moving & Told, accountId?: string): number {
  const { transactionType, hesabBankiId, bankLines, karmozd } = transaction;
  const isSender = Boolean(hesabBankiId) && (accountId === undefined || accountId === hesabBankiId);
  return transactionType === 'enteghal' && bankLines?.length && isSender ? readAmount(karmozd) : 0;
}

/** What the transaction changes there, in rials. A foreign amount whose worth nobody knows changes nothing. */
export function balanceEffectOf(
  transaction: Amount & Moving & Told,
  accountId?: string,
  rates: CurrencyRates = noRates,
): number {
  if (!hasMoved(transaction)) return 0;
  const fee = rates.inRials(toldFeeOn(transaction, accountId), transaction.currencyId) ?? 0;
  return (rialsOf(transaction, rates) ?? 0) * directionOn(transaction, accountId) - fee;
}
