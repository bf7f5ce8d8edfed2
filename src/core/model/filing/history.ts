// What a household's own past teaches about categories. Each transaction is taken apart once; the rest follows the day
// and the categories.

import { dayNumber } from '../day-number.ts';
import { expenseMiscCategoryId, incomeMiscCategoryId, isCopyOf } from '../misc-category.ts';
import { rialsOf } from '../money.ts';
import type { Transaction } from '../records/transaction.ts';
import type { TransactionCategory } from '../records/transaction-category.ts';
import { roundAway } from '../round.ts';
import { normalizedTitle, tokensOf } from './tokens.ts';

export interface HistoryItem {
  readonly transaction: Transaction;
  /** As it is compared with others. */
  readonly title: string;
  readonly tokens: readonly string[];
  /** Whole rials, so that all currencies compare; 0 for a foreign amount that the server has not booked yet. */
  readonly amount: number;
  /** Undefined without a date. */
  readonly day: number | undefined;
  /** 1 Monday to 7 Sunday; 0 without a date. */
  readonly weekday: number;
}

/** The person moved a transaction from one category to another. */
export interface Correction {
  readonly from: string;
  readonly to: string;
  readonly tokens: readonly string[];
  readonly day: number;
}

export interface SuggestEngine {
  readonly history: readonly HistoryItem[];
  readonly corrections: readonly Correction[];
  readonly categories: readonly TransactionCategory[];
  /** Categories that say nothing about what is in them. */
  readonly miscIds: ReadonlySet<string>;
  readonly today: number;
}

export const emptyEngine: SuggestEngine = {
  history: [],
  corrections: [],
  categories: [],
  miscIds: new Set(),
  today: 0,
};

export const miscIdsOf = (categories: readonly TransactionCategory[]): ReadonlySet<string> =>
  new Set(
    categories
      .filter((category) => isCopyOf(category, expenseMiscCategoryId) || isCopyOf(category, incomeMiscCategoryId))
      .map(({ id }) => id),
  );

/** 1 Monday to 7 Sunday. */
export const weekdayOf = (date: Date): number => date.getDay() || 7;

const items = new WeakMap<Transaction, HistoryItem>();

export function historyItemOf(transaction: Transaction): HistoryItem {
  let item = items.get(transaction);
  if (!item) {
    const date = transaction.tarikh ? new Date(transaction.tarikh) : undefined;
    item = {
      transaction,
      title: normalizedTitle(transaction.description),
      tokens: tokensOf(transaction.description, transaction.tags),
      amount: roundAway(rialsOf(transaction) ?? 0),
      day: date && dayNumber(date),
      weekday: date ? weekdayOf(date) : 0,
    };
    items.set(transaction, item);
  }
  return item;
}

/** In days; negative for what lies ahead, 0 without a date. */
export const ageOf = ({ today }: SuggestEngine, { day = today }: Pick<HistoryItem, 'day'>): number => today - day;

/** It lies in a category that says something. */
export const isSorted = ({ miscIds }: SuggestEngine, { transaction: { categoryId } }: HistoryItem): boolean =>
  Boolean(categoryId) && !miscIds.has(categoryId!);

/** What the tidy-up may ask about, the newest first. */
export function unsortedItems(engine: SuggestEngine): readonly HistoryItem[] {
  return engine.history
    .filter(
      (item) =>
        !isSorted(engine, item) && item.transaction.transactionType !== 'enteghal' && ageOf(engine, item) <= 365,
    )
    .sort((a, b) => ageOf(engine, a) - ageOf(engine, b));
}
