// The months of a period as a story tells them: what each was among the others, and quiet ones in a row as one entry.
import type { ChapterRole } from '#core/model/enums.ts';
import { textsIn } from '#core/model/language.ts';
import type { Wording } from '#core/model/wording.ts';
import { fewestComparedDays, type MonthTotals, type Totals } from '#features/transactions/index.ts';
import type { JudgedFigures, JudgedMonth } from './judged-figures.ts';
import type { DearDay, PeriodFigures } from './period-figures.ts';

export interface MonthChapter {
  readonly kind: 'month';
  readonly month: JudgedMonth;
  readonly role: ChapterRole;
  readonly dearestDay: DearDay | undefined;
  /** Told with all its figures, not in one line. */
  readonly isTold: boolean;
}

export interface QuietMonths {
  readonly kind: 'quiet';
  readonly months: readonly MonthTotals[];
}

export type Chapter = MonthChapter | QuietMonths;

/** 0 where nobody can say what was left. */
const leftIn = ({ left }: JudgedMonth): number => left ?? 0;
/** What most went to; undefined where that has no name. */
export const leadingCategory = ({ categoryShares: [first] }: Totals): Totals['categoryShares'][number] | undefined =>
  first?.categoryId ? first : undefined;

export const hasMoney = ({ income, expense }: MonthTotals) => income > 0 || expense > 0;

const fewestDaysOfWeek = 3;

/** So early a single loaf is most of what was spent, and no other month stands beside this one yet. */
export const isFresh = ({ period, isRunning, begunDays }: PeriodFigures): boolean =>
  isRunning && begunDays < (period.kind === 'week' ? fewestDaysOfWeek : fewestComparedDays);

/** Up to so many months each is told with all its figures. */
const fewMonths = 3;

export function chaptersOf(figures: JudgedFigures): readonly Chapter[] {
  const { months, dearestDays, booked } = figures;
  const roleOf = rolesIn(figures);
  // One that only paid back a loan or bought gold has its transactions, too.
  const isQuietAt = (index: number) => !hasMoney(booked.months[index]!);
  const latest = months.findLastIndex(hasMoney);
  const hasSpecialMonth = months.some((month) => hasMoney(month) && roleOf(month) !== 'ordinary');
  const chapters: Chapter[] = [];
  for (const [index, month] of months.entries()) {
    const before = months[index - 1];
    const last = chapters.at(-1);
    const isQuiet = isQuietAt(index);
    if (isQuiet && before && isQuietAt(index - 1) && last) {
      const quiet = last.kind === 'quiet' ? last.months : [before];
      chapters[chapters.length - 1] = { kind: 'quiet', months: [...quiet, month] };
      continue;
    }
    const isSpecial = months.length <= fewMonths || roleOf(month) !== 'ordinary';
    chapters.push({
      kind: 'month',
      month,
      role: roleOf(month),
      dearestDay: dearestDays[index],
      isTold: !isQuiet && (isSpecial || (!hasSpecialMonth && index === latest)),
    });
  }
  return chapters;
}

/** Only today's month is the current one, and one can be the best or the dearest only beside another. */
function rolesIn(figures: JudgedFigures): (month: JudgedMonth) => ChapterRole {
  const { months, period, isRunning } = figures;
  if (period.kind === 'week') return () => 'ordinary';
  const current = isRunning ? months.at(-1) : undefined;
  const isComparable = months.slice(0, isFresh(figures) ? -1 : undefined).filter(hasMoney).length > 1;
  const best = isComparable ? largestOf(months, leftIn) : undefined;
  const peak = isComparable ? dearestMonthOf(figures) : undefined;
  return (month) => {
    if (month === current) return 'current';
    if (month === best) return 'best';
    return month === peak ? 'peak' : 'ordinary';
  };
}

/** The first with the largest size; none where no size is above 0. */
export function largestOf<T>(months: readonly T[], sizeOf: (month: T) => number): T | undefined {
  const first = months.toSorted((a, b) => sizeOf(b) - sizeOf(a))[0];
  return first && sizeOf(first) > 0 ? first : undefined;
}

/** None where gold or a loan makes the sums of another month larger: every page names the same one. */
export function dearestMonthOf({ months, booked }: JudgedFigures): JudgedMonth | undefined {
  const dearest = largestOf(months, ({ expense }) => expense);
  const inBooks = largestOf(booked.months, ({ expense }) => expense);
  return dearest && inBooks && months.indexOf(dearest) === booked.months.indexOf(inBooks) ? dearest : undefined;
}

/** A word about the month, and what most of it went to. */
export function chapterText(
  { month, role }: MonthChapter,
  { period }: Pick<PeriodFigures, 'period'>,
  { language, categoryName }: Wording,
): string {
  const t = textsIn[language];
  const top = month.expense > 0 ? leadingCategory(month) : undefined;
  const verdict = () => {
    if (period.kind === 'week') return '';
    if (role === 'current') {
      return month.beyond === null
        ? t('ماهِ جاری؛ هنوز ادامه دارد.', 'Current month; still going on.', 'الشهر الحالي؛ ما زال مستمرًا.')
        : t(
            'ماهِ جاری؛ تا اینجا بیشتر از درآمدت خرج شده.',
            'Current month; so far you have spent more than you earned.',
            'الشهر الحالي؛ أنفقت حتى الآن أكثر من دخلك.',
          );
    }
    if (role === 'peak') {
      return t(
        'پرخرج‌ترین ماهِ این دوره بود.',
        'The costliest month of this period.',
        'كان أكثر أشهر هذه الفترة إنفاقًا.',
      );
    }
    if (role === 'best') {
      return t('بهترین ماهِ پس‌اندازت بود.', 'Your best month for saving.', 'كان أفضل شهر ادخار لك.');
    }
    if (month.beyond === null && !(leftIn(month) > 0 && month.mayPraise)) return '';
    return month.beyond !== null
      ? t('بیشتر از درآمدت خرج کردی.', 'You spent more than you earned.', 'أنفقت أكثر من دخلك.')
      : t('ماهِ خوبی برای پس‌اندازت بود.', 'A good month for your savings.', 'كان شهرًا جيدًا لادخارك.');
  };
  const name = top && categoryName(top.categoryId);
  const mostSpent =
    name &&
    t(
      `بیشترین خرج روزمره‌ات «${name}» بود.`,
      `Your largest everyday expense was “${name}”.`,
      `أكبر إنفاقك اليومي كان على «${name}».`,
    );
  return [verdict(), mostSpent].filter(Boolean).join(' ');
}
