// Whether two tell of the same money: the bank in its message and a person in the app, whoever comes first.
import {
  amountText,
  isHomeCurrency,
  readAmount,
  tomanCurrencyId,
  wholeRials,
  withAmountIn,
  withToldRials,
} from './money.ts';
import type { Transaction } from './records/transaction.ts';
import { roundAway } from './round.ts';

/** Money out, money in. */
export type Direction = 'hazine' | 'daramad';

/** What a transaction does to one account. A transfer has two sides, and the bank writes of both. */
export interface MoneySide {
  readonly transaction: Transaction;
  readonly accountId: string | null;
  readonly direction: Direction;
  readonly rials: number;
  /** In epoch milliseconds. */
  readonly at: number;
}

export function sidesOf(transaction: Transaction, rials: number): readonly MoneySide[] {
  const { transactionType, hesabBankiId, hesabBankiMaghsadId, tarikh } = transaction;
  const side = (accountId: string | null, direction: Direction) => ({
    transaction,
    accountId,
    direction,
    rials,
    at: Date.parse(tarikh ?? ''),
  });
  if (transactionType !== 'enteghal') return [side(hesabBankiId, transactionType === 'hazine' ? 'hazine' : 'daramad')];
  return [side(hesabBankiId, 'hazine'), side(hesabBankiMaghsadId, 'daramad')];
}

/** People who think in tomans round to ten rials. */
const rounding = 10;
/** The app's rate is never the one at which the bank or the exchange office changed. */
const ofForeign = 0.06;
const ofUsual = 0.03;

/** What pays a due is not to the toman what the bank took: it rounds, and adds small fees. */
export const dueSlack = 20_000;

/**
 * By how many rials the bank may differ from what was written down.
 * @param isToldForeign the bank did not write of rials
 */
export function slackOf({ transaction, rials }: MoneySide, isDue: boolean, isToldForeign = false): number {
  const { currencyId, recurringTransactionId } = transaction;
  // A salary that records itself is only as high as usual.
  const own = Math.max(isDue ? dueSlack : rounding, recurringTransactionId ? rials * ofUsual : 0);
  return !isToldForeign && (!currencyId || isHomeCurrency(currencyId)) ? own : Math.max(rials * ofForeign, own);
}

/** An amount that a bank told of an account in foreign money. */
export interface ForeignAmount {
  readonly currencyId: string;
  readonly amount: number;
}

export const foreignOf = ({ currencyId, mablagh }: Transaction): ForeignAmount | undefined =>
  currencyId && !isHomeCurrency(currencyId) ? { currencyId, amount: readAmount(mablagh) } : undefined;

/** People who think in dollars leave out the cents. */
const roundedUnits = 0.5;

/**
 * By how much they differ, where both are in the same foreign money and no rate has a part in it; Infinity when they speak of
 * different money, and undefined where only their worth can be compared.
 */
export function unitsApart(written: Transaction, told: ForeignAmount | undefined): number | undefined {
  if (!told || written.currencyId !== told.currencyId) return;
  const units = Math.abs(readAmount(written.mablagh) - told.amount);
  return units <= roundedUnits ? units : Number.POSITIVE_INFINITY;
}

/** Made from the message of a bank, and the person has not said yet what it was. */
export const isToldByBank = ({ source }: Transaction): boolean => source === 'sms' || source === 'import';

/**
 * The transactions of the bank's messages that tell of the money which somebody is about to write down: one, or one on each
 * account of a transfer.
 * @param told those of messages that belong to nothing yet, from the days in question
 */
export function toldAlready(
  written: Transaction,
  told: readonly Transaction[],
  rialsOf: (transaction: Transaction) => number,
  isDue: boolean,
): readonly Transaction[] {
  const at = Date.parse(written.tarikh ?? '');
  const sides = told
    .filter(({ transactionType }) => transactionType !== 'enteghal')
    .flatMap((transaction) => sidesOf(transaction, rialsOf(transaction)));
  const found: MoneySide[] = [];
  for (const side of sidesOf(written, rialsOf(written))) {
    const distance = ({ transaction, rials }: MoneySide) =>
      // What the bank took besides is in its figure, and in nobody's head.
      Math.min(...[0, rialsOfFee(transaction)].map((fee) => Math.abs(rials - fee - side.rials)));
    const isSame = (other: MoneySide) => {
      const foreign = foreignOf(other.transaction);
      return (unitsApart(written, foreign) ?? distance(other)) <= slackOf(side, isDue, foreign !== undefined);
    };
    const [withdrawal] = found;
    const [best] = sides
      .filter(({ accountId, direction }) => accountId === side.accountId && direction === side.direction)
      // Money arrives after it has left.
      .filter((other) => isSame(other) && (!withdrawal || other.at > withdrawal.at - clockSlack))
      .sort((a, b) => distance(a) - distance(b) || Math.abs(a.at - at) - Math.abs(b.at - at));
    if (best) found.push(best);
  }
  return found.map(({ transaction }) => transaction);
}

const clockSlack = 10 * 60_000;

const rialsOfFee = ({ karmozd, currencyId }: Transaction) => wholeRials(karmozd, currencyId);

/**
 * What a person wrote down, with the amount of which the bank is sure. What is the same but for rounding stays.
 * @param foreign what the bank told, where it did not write of rials
 */
export function withBankFigure(
  written: Transaction,
  bankRials: number,
  writtenRials: number,
  foreign?: ForeignAmount,
): Transaction {
  if (foreign) {
    const exact = withAmountIn(written, amountText(foreign.amount), foreign.currencyId);
    // The account lost dollars; what those were worth the person knows better than any rate.
    if (written.currencyId !== foreign.currencyId) return withToldRials(exact, writtenRials);
    if (readAmount(written.mablagh) === foreign.amount) return written;
    // Of a transfer, the rials are what moved at its other end.
    const isToldApart = written.transactionType === 'enteghal' && readAmount(written.mablaghBanki) > 0;
    return isToldApart ? exact : { ...exact, mablaghBanki: '', rialMablagh: null };
  }
  if (written.currencyId && !isHomeCurrency(written.currencyId)) {
    return bankRials === writtenRials ? written : withToldRials(written, bankRials);
  }
  if (Math.abs(bankRials - writtenRials) <= rounding) return written;
  const inTomans = written.currencyId === tomanCurrencyId;
  return { ...written, mablagh: amountText(roundAway(inTomans ? bankRials / 10 : bankRials)) };
}
