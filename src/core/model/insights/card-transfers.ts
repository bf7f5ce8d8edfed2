// Card transfers say only where the money went. Once somebody has said what a card is for, all transfers to it mean that.
import { toLatinDigits } from '../format.ts';
import { textOf } from '../json.ts';
import { rialsOf } from '../money.ts';
import type { Doc } from '../record.ts';
import type { Transaction } from '../records/transaction.ts';
import type { Finder } from './facts.ts';
import { say, tell } from './insight.ts';

/** Whole, or with its middle covered. */
const card = /کارت[ \u200c]به[ \u200c]کارت[^\d]*(\d{4}[- ]?\d{2}[\d*xX-]{2,9}\d{4}|\d{4}…\d{4})/;

/** The card to which an expense was transferred; undefined for all others. */
export const cardPaidTo = ({ transactionType, description }: Transaction | Doc): string | undefined =>
  transactionType === 'hazine' ? card.exec(toLatinDigits(textOf(description)))?.[1] : undefined;

export interface UnlabelledTransfers {
  readonly destination: string;
  readonly count: number;
  readonly txIds: readonly string[];
}

export const unlabelledCards: Finder = ({ transfers, facts: { books } }) =>
  transfers.map(({ destination, count, txIds }) => {
    const own = new Set(txIds);
    const totalRial = books.transactions.reduce(
      (sum, transaction) => (own.has(transaction.id) ? sum + (rialsOf(transaction, books.rates) ?? 0) : sum),
      0,
    );
    return tell({
      code: 'c2c.unlabelled',
      tone: 'info',
      tier: 4,
      fact: { number: count, unit: 'count', period: 'card' },
      says: say('ins.c2c.unlabelled', { count, destination, totalRial }),
      evidence: txIds.map((id) => `transaction:${id}`),
      ref: destination,
    });
  });
