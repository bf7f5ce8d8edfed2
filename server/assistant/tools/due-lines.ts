// Several things that are due, line by line.
import { dayNumber, startOfDay } from '#core/model/day-number.ts';
import type { OpenDue } from '#core/model/dues.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import { duesUntil } from '../once.ts';
import { listed } from '../tool.ts';
import { lineOfDue, sumOfDues } from './due-query.ts';

/**
 * Longer lists are cut to this many lines, and the rest is told as a number.
 */
const mostLines = 8;

export function linesOf(basis: Basis, dues: readonly OpenDue[]): string {
  // With 11 dues this is 3: eight lines and "And 3 more". With eight or fewer it is zero or below,
  // and no such line is added.
  const rest = dues.length - mostLines;
  const { t } = basis;
  return listed([
    ...dues.slice(0, mostLines).map((due) => lineOfDue(basis, due)),
    ...(rest > 0 ? [t(`و ${rest} مورد دیگر`, `And ${rest} more`, `و${rest} غيرها`)] : []),
  ]);
}

/**
 * How many days past the asked one nextAfter looks.
 */
const soon = 10;

/** "اول ماه بعد چی باید بدیم": nothing on the very day, but much right after it. */
export function nextAfter(basis: Basis, day: Date): string {
  const { t } = basis;
  const next = duesUntil(basis, startOfDay(day, soon)).filter(
    ({ flow, date }) => flow === 'out' && dayNumber(date) > dayNumber(day),
  );
  // Empty rather than undefined, so that the caller can drop it from the paragraphs it joins.
  if (next.length === 0) return '';
  return [t('بعد از آن:', 'After that:', 'بعد ذلك:'), linesOf(basis, next)].join('\n\n');
}

/** Beside what is still to come. */
export function lateOf(basis: Basis, late: readonly OpenDue[]): string {
  const { t, money } = basis;
  if (late.length === 0) return '';
  const sum = money.ofRials(sumOfDues(basis, late));
  // A single one fits into a sentence. From two on, the sum comes first and the lines follow.
  if (late.length === 1) {
    const line = lineOfDue(basis, late[0]!);
    return t(`این هم عقب افتاده است: ${line}.`, `This is overdue: ${line}.`, `وهذا متأخر: ${line}.`);
  }
  const head = t(
    `جدا از این، ${sum} هم عقب افتاده است:`,
    `Apart from that, ${sum} is overdue:`,
    `عدا ذلك، هناك ${sum} متأخرة:`,
  );
  return [head, linesOf(basis, late)].join('\n\n');
}
