// Which recorded expense or income is meant by who wants it changed: "پیتزای دیشب", "اون خرید دیروز که زدی پوشاک".
import { startOfDay } from '#core/model/day-number.ts';
import { rialsOf } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Stretch } from '../../books/recorded.ts';
import { isFiller } from '../../lexicon/read.ts';
import { sameWord } from '../../lexicon/same-words.ts';
import type { Question } from '../../question.ts';
import { wordsOf } from '../../words/spelling.ts';
import { isOfTime } from '../../words/times.ts';
import type { Figure } from './figures.ts';
import { formsSaid } from './held.ts';

/** Most people speak of what is new. */
const spans = [60, 400];
const near = 0.01;
/** So much less does the category tell than the title. */
const ofCategory = 0.8;
/** "خرید دیروز", "اون تراکنش": whatever was recorded. */
const anything = /^(?:خرید|خرج|تراکنش|هزینه|پرداخت|مورد)/;

const formsIn = (text: string) => new Set(wordsOf(text).map(({ word }) => sameWord(word)));

/**
 * The newest first; several where the words fit them alike.
 * @param isWhole all of the words have to fit
 */
export function recordedAs(
  { basis }: Question,
  words: readonly string[],
  period: Stretch | undefined,
  figures: readonly Figure[],
  isWhole = false,
): readonly Transaction[] {
  const { db, owner, now, categories, rates } = basis;
  const own = words.filter((word) => !isFiller(word) && !anything.test(word));
  const timeless = own.filter((word) => !isOfTime(word));
  // "غدا" is tomorrow, and as a name lunch.
  const said = (isWhole && timeless.length === 0 ? own : timeless).map(formsSaid);
  const isAny = words.some((word) => anything.test(word));
  const weigh = (transaction: Transaction) => {
    const { description, categoryId } = transaction;
    const [title, category] = [description ?? '', categories.get(categoryId ?? '')?.name ?? ''].map(formsIn);
    const rials = rialsOf(transaction, rates) ?? 0;
    const isSum = figures.some(({ meant }) => meant.some((one) => Math.abs(one - rials) <= rials * near));
    const called = said.reduce((sum, forms) => {
      if (forms.some((form) => title!.has(form))) return sum + 1;
      return forms.some((form) => category!.has(form)) ? sum + ofCategory : sum;
    }, 0);
    if (isWhole && called < said.length * ofCategory) return 0;
    // "اسباب‌بازی ۷۲۰" is no bill that was as high.
    return called > 0 || (said.length === 0 && period) ? called + (isSum ? 0.5 : 0) : 0;
  };
  const stretches = period ? [period] : spans.map((days) => ({ from: startOfDay(now, -days), to: startOfDay(now, 1) }));
  for (const { from, to } of stretches) {
    const all = transactionsBetween(db, owner, from, to).map((transaction) => ({
      transaction,
      weight: weigh(transaction),
    }));
    const most = Math.max(0, ...all.map(({ weight }) => weight));
    if (most > 0 || (isAny && period && said.length === 0))
      return all.filter(({ weight }) => weight === most).map(({ transaction }) => transaction);
  }
  return [];
}
