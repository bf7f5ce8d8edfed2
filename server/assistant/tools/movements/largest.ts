// "گرون‌ترین چیزی که خریدیم", "بیشترین خرج سه ماه گذشته": what one chose to buy, and where most went.
import { dayNumber } from '#core/model/day-number.ts';
import { recordedName } from '#core/model/given-names.ts';
import type { Question } from '../../question.ts';
import type { Heard } from '../../reading.ts';
import type { Period } from '../../words/spans.ts';
import type { Asked } from './naming.ts';
import { ofCategory } from './pick.ts';
import { type Entry, entriesOf } from './query.ts';

/** With all below them. */
const owed = new Set(['اجاره', 'شارژ ساختمان', 'قسط و وام', 'قبض‌ها', 'بیمه', 'آموزش']);
const [isBought, isSpent] = [['bought'], ['spending', 'paid']].map(
  (marks) =>
    ({ marks: own }: Heard) =>
      own.some((mark) => marks.includes(mark)),
);

/** Gold counts as bought, though no report calls it spending. */
function invested({ basis, query, period }: Asked): readonly Entry[] {
  const category = [...basis.categories.values()].find(
    ({ type, name }) => type === 'hazine' && recordedName('transaction-category', name) === 'سرمایه‌گذاری',
  );
  return category && query.picks.length === 0
    ? entriesOf({ ...query, picks: [ofCategory(basis, category)] }, period).filter(({ isOutside }) => isOutside)
    : [];
}

/** Nobody buys their rent. */
export function chosen(asked: Asked): readonly Entry[] {
  const { basis, question, entries } = asked;
  const { heard } = question.reading;
  if (!heard.some(isBought!) || heard.some(isSpent!)) return entries;
  const isOwed = (id: string | null | undefined): boolean => {
    const category = basis.categories.get(id ?? '');
    return (
      category !== undefined &&
      (owed.has(recordedName('transaction-category', category.name)) || isOwed(category.parentId))
    );
  };
  const own = [...entries.filter(({ transaction }) => !isOwed(transaction.categoryId)), ...invested(asked)];
  return own.length > 0 ? own : entries;
}

const month = 40;
const amount = /^(?:بیشترین|most)$/;
/** Of several months the most went where it went again and again; "بزرگ‌ترین پرداختی" is one payment. */
export const isWhereMost = ({ words, heard, counts }: Question['reading'], { from, to }: Period): boolean =>
  counts.length === 0 &&
  heard.some(isSpent!) &&
  !heard.some(isBought!) &&
  words.some(({ word }) => amount.test(word)) &&
  dayNumber(to) - dayNumber(from) > month;
