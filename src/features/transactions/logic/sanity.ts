// Looks at a transaction before it is stored and says what seems odd about it. It only advises; nothing is refused.

import { ageOf, type HistoryItem, type SuggestEngine } from '#core/model/filing/history.ts';
import { lastCategoryFor, sameTitle } from '#core/model/filing/last-choices.ts';
import { type SuggestionQuery, suggestCategory } from '#core/model/filing/suggest-category.ts';
import { tokensOf, wordsOf } from '#core/model/filing/tokens.ts';
import type { Texts } from '#core/model/language.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';
import { isToldByBank } from '#core/model/told-by-bank.ts';
import { speaksOfRefund } from './refund.ts';

export interface SanityInput extends SuggestionQuery {
  readonly categoryId: string | null;
  /** Where the transaction comes from; "sms" and "import" are the bank's own word. */
  readonly source: string;
  /** Negative for a day ahead. */
  readonly daysAgo: number;
}

export type SanityKind =
  | 'mismatch'
  | 'extra_zero'
  | 'amount_outlier'
  | 'type_mismatch'
  | 'own_transfer'
  | 'duplicate'
  | 'date_future'
  | 'date_far_past';

export interface SanityFlag {
  readonly kind: SanityKind;
  /** The category that would be usual; only for a mismatch. */
  readonly categoryId?: string;
}

const incomeWords = new Set('حقوق یارانه سود عیدی پاداش دریافت دریافتی فروش دستمزد مزد'.split(' '));
const expenseWords = new Set('خرید قبض قسط کرایه جریمه هزینه شارژ'.split(' '));
const wordsOfOtherType: Readonly<Record<string, ReadonlySet<string>>> = { hazine: incomeWords, daramad: expenseWords };

const fewestAmounts = 3;

/** What this title usually costs; undefined where the past says too little, or that it may cost anything. */
export function typicalAmountOf(engine: SuggestEngine, title: string, kind: string): number | undefined {
  const amounts = sameTitle(engine, title, kind)
    .map(({ amount }) => amount)
    .filter((amount) => amount >= 1)
    .sort((a, b) => a - b);
  if (amounts.length < fewestAmounts || amounts.at(-1)! >= amounts[0]! * 10) return;
  return amounts[(amounts.length - 1) >> 1];
}

function amountFlag(engine: SuggestEngine, { amount, kind, title }: SanityInput) {
  const typical = typicalAmountOf(engine, title, kind);
  if (!typical || amount <= 0) return;
  if (amount >= typical * 10 && amount <= typical * 20) return 'extra_zero';
  return amount > typical * 20 || typical >= amount * 10 ? 'amount_outlier' : undefined;
}

/** The names that are numbers stand among the words of a transaction. */
const namesOwnAccount = (words: readonly string[], ownNames: readonly string[]) =>
  ownNames.map((name) => normalizeForSearch(name).trim()).some((name) => /^\d{4,}$/.test(name) && words.includes(name));

function isDuplicateOf(item: HistoryItem, age: number, input: SanityInput, tokens: readonly string[]): boolean {
  const { transactionType, source, hesabBankiId, bankLines } = item.transaction;
  if (transactionType !== input.kind || item.amount !== input.amount) return false;
  if (Math.abs(age - input.daysAgo) > 1) return false;
  // Whoever writes down what only the bank told so far gives it its name; a second one makes it two.
  const isTold = Boolean(bankLines?.length) && hesabBankiId === input.accountId;
  if (isTold && input.source === 'manual') return !isToldByBank(item.transaction);
  const oneIsTheBanks = source !== input.source && (source === 'sms' || input.source === 'sms');
  return oneIsTheBanks || tokens.some((token) => item.tokens.includes(token));
}

/**
 * @param ownNames what the household's own accounts are called: names, card numbers and their last digits
 * @param ownId an edited transaction is not compared with itself
 */
export function checkTransactionSanity(
  engine: SuggestEngine,
  input: SanityInput,
  ownNames: readonly string[],
  ownId?: string,
): readonly SanityFlag[] {
  const past = ownId
    ? { ...engine, history: engine.history.filter(({ transaction }) => transaction.id !== ownId) }
    : engine;
  // Only what was done before is usual; what a category is called says nothing about that.
  const { confidence, rankedCategoryIds } = suggestCategory({ ...past, categories: [] }, input);
  const usual = confidence === 'high' ? rankedCategoryIds[0] : undefined;
  const words = wordsOf([input.title, ...input.tags].join(' '));
  const tokens = tokensOf(input.title, input.tags);
  // What comes back is named after what was bought.
  const isRefund = input.kind === 'daramad' && speaksOfRefund(input.title);
  const otherType = isRefund ? undefined : wordsOfOtherType[input.kind];

  const flags: SanityFlag[] = [];
  // Who filed it there the last time, too, means it.
  const isMeant = [usual, lastCategoryFor(past, input.title, input.kind)].includes(input.categoryId ?? undefined);
  if (usual && input.categoryId && !isMeant) flags.push({ kind: 'mismatch', categoryId: usual });
  const amount = amountFlag(past, input);
  if (amount) flags.push({ kind: amount });
  if (otherType && words.some((word) => otherType.has(word))) flags.push({ kind: 'type_mismatch' });
  if (input.kind === 'hazine' && namesOwnAccount(words, ownNames)) flags.push({ kind: 'own_transfer' });
  if (input.amount > 0 && past.history.some((item) => isDuplicateOf(item, ageOf(engine, item), input, tokens))) {
    flags.push({ kind: 'duplicate' });
  }
  if (input.daysAgo < 0) flags.push({ kind: 'date_future' });
  else if (input.daysAgo > 365) flags.push({ kind: 'date_far_past' });
  return flags;
}

/** @param usualName the name of the category that would be usual */
export function sanityText(t: Texts, kind: SanityKind, type: string, usualName = ''): string {
  switch (kind) {
    case 'mismatch':
      return t(
        `معمولاً اینو توی «${usualName}» ثبت می‌کنی`,
        `You usually file this under “${usualName}”`,
        `عادةً تسجّل هذا في «${usualName}»`,
      );
    case 'extra_zero':
      return t('انگار یه صفر اضافه داره', 'Looks like an extra zero', 'يبدو أن فيه صفرًا زائدًا');
    case 'amount_outlier':
      return t(
        'این مبلغ با همیشه‌ی این دسته خیلی فرق داره',
        'This amount is far from your usual for this category',
        'هذا المبلغ بعيد جدًا عن المعتاد لهذه الفئة',
      );
    case 'type_mismatch':
      return type === 'hazine'
        ? t('به نظر درآمده، نه هزینه', 'Looks like income, not an expense', 'يبدو دخلًا وليس مصروفًا')
        : t('به نظر هزینه‌ست، نه درآمد', 'Looks like an expense, not income', 'يبدو مصروفًا وليس دخلًا');
    case 'own_transfer':
      return t(
        'انتقال به حسابِ خودته؟ هزینه حساب نمی‌شه',
        'Transfer to your own account? It isn’t spending',
        'تحويل إلى حسابك؟ لا يُحسب مصروفًا',
      );
    case 'duplicate':
      return t(
        'شبیهش رو همین روزها ثبت کردی؛ تکراری نیست؟',
        'You logged something similar recently — a duplicate?',
        'سجّلت شيئًا مشابهًا مؤخرًا؛ أليس مكررًا؟',
      );
    case 'date_future':
      return t('تاریخ توی آینده‌ست', 'The date is in the future', 'التاريخ في المستقبل');
    case 'date_far_past':
      return t('تاریخ بیش از یک سال پیشه', 'The date is over a year ago', 'التاريخ قبل أكثر من سنة');
  }
}
