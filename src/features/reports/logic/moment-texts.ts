// What is worth telling, in words, with the figures behind it.
import type { ExplainRow, Explanation } from '#core/model/explanation.ts';
import { formatNumber, formatPercent, inSentence } from '#core/model/format.ts';
import { addMonths, formatJalaliDayMonth, jalaliMonthName, jalaliToDate } from '#core/model/jalali.ts';
import { textsIn } from '#core/model/language.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import type { Wording } from '#core/model/wording.ts';
import { type AmountOf, isOfMetric, transactionsOfDays } from '#features/transactions/index.ts';
import type { JudgedFigures } from './judged-figures.ts';
import { type Moment, momentTones } from './moments.ts';
import type { PeriodFigures } from './period-figures.ts';

/**
 * The headline is the figure or a few words, the body the sentence that explains it. An
 * explanation takes over the body alone.
 */
export interface MomentText {
  readonly headline: string;
  readonly body: string;
}

export const momentIcons = {
  savingsRate: 'savings',
  spendDown: 'trending_down',
  spendUp: 'trending_up',
  concentration: 'donut_large',
  bigDay: 'bolt',
  deficit: 'warning_amber',
  rhythm: 'receipt_long',
} as const;

/** The names of the last month and of the one before it: a finished month is nowhere called the running one. */
function comparedTimes(
  { period, months, isRunning }: PeriodFigures,
  { language }: Wording,
): readonly [now: string, before: string] {
  // Here and below, t takes the same text in Persian, English and Arabic, in that order, and picks
  // the one of the language.
  const t = textsIn[language];
  if (period.kind === 'week') {
    const week = isRunning ? t('این هفته', 'This week', 'هذا الأسبوع') : t('آن هفته', 'That week', 'ذلك الأسبوع');
    return [week, t('هفته‌ی قبلش', 'the week before', 'الأسبوع السابق')];
  }
  // Of a period of several months only the last is named, beside the one before it: a period of
  // months 7 to 9 speaks of 9 and 8. At least one month must be there.
  const last = months.at(-1)!;
  return [jalaliMonthName(last.month, language), jalaliMonthName(addMonths(last, -1).month, language)];
}

/**
 * All sums come from the moment itself; the figures only tell which times to name and whether the
 * period still runs. The switch has no default, so a new kind of moment without a case leaves a
 * path without a return, which the return type forbids.
 */
export function momentText(moment: Moment, figures: PeriodFigures, wording: Wording): MomentText {
  const { language, amount, categoryName } = wording;
  const t = textsIn[language];
  // Shares are kept as fractions: 0.27 is shown as 27 percent.
  const percent = (share: number) => formatPercent(share * 100, language);
  const count = inSentence;
  const [now, before] = comparedTimes(figures, wording);
  // The leading space belongs to the text, since it is joined straight to the word or sum before
  // it.
  const sameDay = figures.isRunning ? t(' تا همین روز', ' up to the same day', ' حتى اليوم نفسه') : t('', '', '');
  switch (moment.kind) {
    // With a share of 0.27 the headline says 27 percent and the body 27 of every 100 toman. Share
    // and sum must come from the same leftover, or the two halves of the sentence disagree.
    case 'savingsRate':
      return {
        headline: percent(moment.share),
        body: t(
          `از هر ۱۰۰ تومنِ درآمدت، ${count(moment.share * 100)} تومنش ماند؛ روی هم ${amount(moment.left)}.`,
          `Of every 100 toman you earned, ${count(moment.share * 100)} were left: ${amount(moment.left)} altogether.`,
          `من كل 100 تومان كسبتها بقي ${count(moment.share * 100)}؛ أي ${amount(moment.left)} إجمالًا.`,
        ),
      };
    // The change arrives without its sign, as momentsOf takes the absolute value; the word for
    // less or more carries the direction. The sum in the body is that of the time before, not of
    // the running one.
    case 'spendDown':
      return {
        headline: t(
          `${percent(moment.change)} کمتر`,
          `${percent(moment.change)} less`,
          `أقل بـ ${percent(moment.change)}`,
        ),
        body: t(
          `خرج روزمره‌ات در ${now} کمتر از ${before} شد؛ ${before}${sameDay} ${amount(moment.before)} بود. آفرین.`,
          `${now} took less everyday spending than ${before}, which came to ${amount(moment.before)}${sameDay}. Well done.`,
          `كان إنفاقك اليومي في ${now} أقل من ${before}، الذي بلغ ${amount(moment.before)}${sameDay}. أحسنت.`,
        ),
      };
    case 'spendUp':
      return {
        headline: t(
          `${percent(moment.change)} بیشتر`,
          `${percent(moment.change)} more`,
          `أكثر بـ ${percent(moment.change)}`,
        ),
        body: t(
          `خرج روزمره‌ات در ${now} از ${before} جلو زد؛ ${before}${sameDay} ${amount(moment.before)} بود.`,
          `${now} took more everyday spending than ${before}, which came to ${amount(moment.before)}${sameDay}.`,
          `كان إنفاقك اليومي في ${now} أكثر من ${before}، الذي بلغ ${amount(moment.before)}${sameDay}.`,
        ),
      };
    case 'concentration': {
      const name = categoryName(moment.categoryId);
      return {
        headline: percent(moment.share),
        body: t(
          `این سهم از خرج روزمره‌ات، بدون خرج‌های یک‌باره و سررسیدها، فقط رفت برای «${name}» (${amount(moment.amount)}).`,
          `This share of your everyday spending, without one-offs and dues, went to “${name}” alone (${amount(moment.amount)}).`,
          `هذه الحصة من إنفاقك اليومي، دون المصاريف الاستثنائية والاستحقاقات، ذهبت إلى «${name}» وحدها (${amount(moment.amount)}).`,
        ),
      };
    }
    case 'bigDay': {
      const { year, month, day } = moment.date;
      const date = formatJalaliDayMonth(jalaliToDate(year, month, day), language);
      // A day of 60 million where 15 million are usual cost 4 times as much. momentsOf lets a day
      // through only from 3 times on, so the sentence has something to tell.
      const times = count(moment.amount / moment.usualDay);
      return {
        headline: amount(moment.amount),
        body: t(
          `روزِ ${date} به‌تنهایی ${times} برابرِ یک روزِ معمولی خرج داشت.`,
          `${date} alone cost ${times} times as much as a usual day.`,
          `كلّف يوم ${date} وحده ما تنفقه عادةً في ${times} أيام.`,
        ),
      };
    }
    // The body names no sum: the gap is the headline, and how it comes about is left to the rows.
    case 'deficit':
      return {
        headline: amount(moment.gap),
        body: t(
          'در این دوره بیشتر از درآمدت خرج شد. نگران نباش؛ پایینِ همین تومار پیشنهاد دارم.',
          'More was spent than earned in this period. Don’t worry: there are suggestions further down.',
          'أُنفق في هذه الفترة أكثر من الدخل. لا تقلق، ستجد اقتراحات في الأسفل.',
        ),
      };
    case 'rhythm': {
      // A rate, not a count, so it may be a fraction: 50 transactions in 90 days are 50 / 3, about
      // 16.7 a month.
      const perMonth = count(moment.perMonth);
      return {
        headline: t(`${perMonth} در ماه`, `${perMonth} a month`, `${perMonth} في الشهر`),
        body: t(
          `ماهی حدود این تعداد تراکنش ثبت کردی؛ روی هم ${count(moment.count)} تا. همین نظم است که این تومار را ممکن می‌کند.`,
          `That is about how many transactions you logged; ${count(moment.count)} altogether. This habit is what makes the story possible.`,
          `هذا تقريبًا عدد المعاملات التي سجلتها؛ ${count(moment.count)} إجمالًا. هذا الانتظام هو ما يجعل الحكاية ممكنة.`,
        ),
      };
    }
  }
}

/** The figures behind a moment. */
export function momentRows(
  moment: Moment,
  figures: JudgedFigures,
  transactions: readonly Transaction[],
  amountOf: AmountOf,
  wording: Wording,
): readonly ExplainRow[] {
  // More is needed here than for the sentence: the judged income and expense, the change with its
  // categories, and for a dear day the transactions themselves.
  const { language, amount, categoryName } = wording;
  const t = textsIn[language];
  const row = (label: string, rials: number): ExplainRow => ({ label, value: amount(rials) });
  // Not the count of momentText, which words a number for a sentence; rows show it through
  // formatNumber.
  const count = (number: number) => formatNumber(number, { language });
  // Income comes first and expense second. The deficit takes the pair apart by position, so the
  // order must stay.
  const incomeAndExpense = [
    row(t('درآمد', 'Income', 'الدخل'), figures.income),
    row(t('هزینه', 'Expense', 'المصروف'), figures.expense),
  ];
  switch (moment.kind) {
    case 'savingsRate':
      return [...incomeAndExpense, row(t('خالص', 'Net', 'الصافي'), moment.left)];
    case 'deficit': {
      const [came, spent] = incomeAndExpense as [ExplainRow, ExplainRow];
      // The gap already allows for income that is still expected, so that part is won back from
      // it: 500 spent, 300 earned and a gap of 50 leave 500 - 50 - 300 = 150 to come. Without that
      // row the others would not add up; where nothing remains, it is left out.
      const expected = figures.expense - moment.gap - figures.income;
      return [
        came,
        ...(expected > 0 ? [row(t('درآمدی که هنوز می‌آید', 'Income still to come', 'دخل لم يصل بعد'), expected)] : []),
        spent,
        row(t('کسری', 'Gap', 'الفجوة'), moment.gap),
      ];
    }
    case 'spendUp':
    case 'spendDown': {
      const [now, before] = comparedTimes(figures, wording);
      // Looked up in the same order as in momentsOf, more before less, so that the rows belong to
      // the very change the moment was made of.
      const change = figures.says.more ?? figures.says.less;
      // The running day has hardly begun.
      const [yesterday, sameDay] = figures.isRunning
        ? [
            t(' (تا دیروز)', ' (up to yesterday)', ' (حتى أمس)'),
            t(' (تا همان روز)', ' (up to the same day)', ' (حتى اليوم نفسه)'),
          ]
        : ['', ''];
      // The moment knows only the sum before, so the present one comes from the change. Inside the
      // map, change is the signed difference of a single category: -200 is shown as less, with 200
      // behind it.
      return [
        row(now + yesterday, change?.now ?? 0),
        row(before + sameDay, moment.before),
        ...(change?.categories ?? []).map(({ categoryId, change }) => ({
          label: categoryName(categoryId),
          value: `${change > 0 ? t('بیشتر: ', 'more: ', 'أكثر: ') : t('کمتر: ', 'less: ', 'أقل: ')}${amount(Math.abs(change))}`,
        })),
      ];
    }
    case 'concentration':
      return [
        row(categoryName(moment.categoryId), moment.amount),
        {
          label: t('سهم از خرج روزمره', 'Share of everyday spending', 'الحصة من الإنفاق اليومي'),
          value: formatPercent(moment.share * 100, language),
        },
      ];
    case 'bigDay':
      // At most the five dearest expenses of that one day, so the rows need not add up to the
      // headline. Sorting works on a copy and leaves the order of the given list alone. A
      // description that is missing or only blanks gives way to the name of the category.
      return transactionsOfDays(transactions, { start: moment.date, end: moment.date })
        .filter((transaction) => isOfMetric(transaction, 'expense'))
        .toSorted((a, b) => amountOf(b) - amountOf(a))
        .slice(0, 5)
        .map((transaction) =>
          row(transaction.description?.trim() || categoryName(transaction.categoryId), amountOf(transaction)),
        );
    // Both are numbers of transactions; row would print them as money.
    case 'rhythm':
      return [
        { label: t('در ماه', 'Per month', 'شهريًا'), value: count(moment.perMonth) },
        { label: t('مجموع', 'Total', 'الإجمالي'), value: count(moment.count) },
      ];
  }
}

/**
 * Leads from the tone of a moment to that of an explanation: a deficit is negative and becomes a
 * risk, a concentration is a warning and becomes something to watch. Gold and positive fall
 * together.
 */
const biteTones = { gold: 'ok', positive: 'ok', negative: 'risk', warning: 'watch', info: 'neutral' } as const;

/** For "Why this number?". */
export const explainMoment = (
  ...[moment, figures, transactions, amountOf, wording]: Parameters<typeof momentRows>
): Explanation => ({
  text: momentText(moment, figures, wording).body,
  tone: biteTones[momentTones[moment.kind]],
  rows: momentRows(moment, figures, transactions, amountOf, wording),
});
