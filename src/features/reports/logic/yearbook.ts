// Twelve months in a few sentences, for households that have lived at least half of them with the app.
import { formatPercent } from '#core/model/format.ts';
import { jalaliMonthName } from '#core/model/jalali.ts';
import { textsIn } from '#core/model/language.ts';
import type { Wording } from '#core/model/wording.ts';
import type { MonthTotals } from '#features/transactions/index.ts';
import { dearestMonthOf, largestOf, leadingCategory } from './chapters.ts';
import type { JudgedFigures } from './judged-figures.ts';

export interface Yearbook {
  readonly title: string;
  readonly lines: readonly string[];
}

/** What was finished in these months. */
export interface YearAchievements {
  readonly reachedGoal: string | undefined;
  readonly paidOffLoan: string | undefined;
}

const leastMonths = 6;
/**
 * Seven sentences are possible, so when all of them apply the last one, on the everyday category,
 * is cut.
 */
const mostLines = 6;

export const yearbookText = ({ title, lines }: Yearbook): string => [title, ...lines].join('\n');

/**
 * Picks the months with money in or out, derives the best month, the dearest month and the sum
 * left from them, and writes each finding as one sentence. Returns undefined when fewer than
 * leastMonths were active, so callers must be ready to show nothing.
 */
export function yearbookOf(
  year: JudgedFigures,
  { reachedGoal, paidOffLoan }: YearAchievements,
  { language, amount, categoryName }: Wording,
): Yearbook | undefined {
  const t = textsIn[language];
  const active = year.months.filter(({ income, expense }) => income > 0 || expense > 0);
  if (active.length < leastMonths) return;
  // Of a month that may still cost more nobody says what was left; and of a year only where most months tell.
  const known = active.filter((month) => month.left !== null);
  // More than half is strict: with 8 active months, 5 known ones are enough but 4 are not. An
  // empty list here also drops the sentence about the sum left, which checks the length.
  const finished = known.length > active.length / 2 ? known : [];
  const best = largestOf(finished, ({ left }) => left ?? 0);
  // Looks at the whole year rather than the finished months, so it can be named even when too few
  // months tell what was left.
  const dearest = dearestMonthOf(year);
  // Months that overspent count against the others: 5M and -2M give 3M left. The sign then picks
  // the sentence, and a negative sum is negated so that the text shows a positive amount.
  const left = finished.reduce((sum, month) => sum + (month.left ?? 0), 0);
  const top = leadingCategory(year);
  const name = (month: MonthTotals) => jalaliMonthName(month.month, language);
  // The order is a ranking, since the list is cut from its end. A finding that does not apply
  // leaves false or undefined in its place, to be filtered out below.
  const lines = [
    t(
      `در ${active.length} ماه، ${year.count} تراکنش ثبت کردی.`,
      `You logged ${year.count} transactions over ${active.length} months.`,
      `سجلت ${year.count} معاملة خلال ${active.length} أشهر.`,
    ),
    best &&
      t(
        `بهترین ماهِ پس‌اندازت ${name(best)} بود (${amount(best.left!)}).`,
        `Your best saving month was ${name(best)} (${amount(best.left!)}).`,
        `أفضل شهر ادخار لك كان ${name(best)} (${amount(best.left!)}).`,
      ),
    dearest &&
      t(
        `پرخرج‌ترین ماهت ${name(dearest)} بود (${amount(dearest.expense)}).`,
        `Your biggest spending month was ${name(dearest)} (${amount(dearest.expense)}).`,
        `أكثر شهر إنفاقًا كان ${name(dearest)} (${amount(dearest.expense)}).`,
      ),
    finished.length > 0 &&
      (left > 0
        ? t(
            `روی هم ${amount(left)} از درآمدت ماند.`,
            `Altogether ${amount(left)} of your income was left.`,
            `بقي من دخلك إجمالًا ${amount(left)}.`,
          )
        : left < 0
          ? t(
              `${amount(-left)} بیشتر از درآمدت خرج کردی.`,
              `You spent ${amount(-left)} more than you earned.`,
              `أنفقت ${amount(-left)} أكثر من دخلك.`,
            )
          : t('درآمد و خرجت سربه‌سر شد.', 'Income and spending broke even.', 'تعادل دخلك مع إنفاقك.')),
    reachedGoal &&
      t(`به هدفِ «${reachedGoal}» رسیدی.`, `You reached the goal “${reachedGoal}”.`, `بلغت الهدف «${reachedGoal}».`),
    paidOffLoan &&
      t(`وامِ «${paidOffLoan}» تسویه شد.`, `The loan “${paidOffLoan}” is paid off.`, `سُدّد القرض «${paidOffLoan}».`),
    top &&
      t(
        `بیشترین خرج روزمره‌ات «${categoryName(top.categoryId)}» بود (${formatPercent(top.share * 100, language)}).`,
        `Your largest everyday expense was “${categoryName(top.categoryId)}” (${formatPercent(top.share * 100, language)}).`,
        `أكبر إنفاقك اليومي كان على «${categoryName(top.categoryId)}» (${formatPercent(top.share * 100, language)}).`,
      ),
  ];
  // Filtering has to come before slicing; otherwise the gaps would use up places and push out
  // sentences that do apply.
  return {
    title: t('سال تو در یک نگاه', 'Your year at a glance', 'سنتك في لمحة'),
    lines: lines.filter((line) => typeof line === 'string').slice(0, mostLines),
  };
}
