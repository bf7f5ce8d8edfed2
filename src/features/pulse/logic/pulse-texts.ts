// The pulse in words, with the figures behind it.

import { mayCostADay, spendingAnswer } from '#core/model/advice/may-spend.ts';
import type { DayLimit, PerDay } from '#core/model/advice/per-day.ts';
import type { NatureBucket, NextIncomeSource, SpendNature } from '#core/model/enums.ts';
import type { ExplainRow, Explanation } from '#core/model/explanation.ts';
import { formatNumber, formatPercent, inSentence } from '#core/model/format.ts';
import { type Texts, type TextTriple, textsIn } from '#core/model/language.ts';
import type { Wording } from '#core/model/wording.ts';
import { categoryGroupTexts } from '#features/transactions/index.ts';
import type { Pulse } from './pulse.ts';

/**
 * Each triple holds Persian, English and Arabic in the order that t takes them, as they are spread
 * into its arguments.
 */
const sources: Readonly<Record<NextIncomeSource, TextTriple>> = {
  recurring: ['(حقوقِ ثبت‌شده)', '(recurring salary)', '(راتب متكرر)'],
  history: ['(از روی واریزی‌های قبل)', '(from deposit history)', '(من سجل الإيداعات)'],
  payday: ['(روزِ حقوقی که گفته‌ای)', '(the payday you named)', '(يوم الراتب الذي ذكرته)'],
  monthEnd: ['(تا آخر ماه)', '(till month end)', '(حتى نهاية الشهر)'],
};

/** Beside the figure for a day: what sets it. */
const limits: Readonly<Record<DayLimit, TextTriple>> = {
  free: ['(از موجودی)', '(from your balance)', '(من رصيدك)'],
  ahead: ['(با سررسیدهای ماه بعد)', '(with next month’s payments)', '(مع استحقاقات الشهر القادم)'],
  budgets: ['(از بودجه‌ها)', '(from your budgets)', '(من ميزانياتك)'],
  plan: ['(از درآمدِ این دوره)', '(from this cycle’s income)', '(من دخل هذه الدورة)'],
  usual: ['(مثل همیشه)', '(as usual)', '(كالمعتاد)'],
};

/**
 * The record must cover each SpendNature, yet "consumption" does not reach it from pulseOf, which
 * builds leftOut from the other five only.
 */
const leftOutTexts: Readonly<Record<SpendNature, TextTriple>> = {
  consumption: ['خرج زندگی', 'Daily life', 'مصاريف الحياة'],
  assetMove: ['تبدیل به دارایی (حساب نشده)', 'Asset move (excluded)', 'تحويل إلى أصول (مستبعد)'],
  debtMove: ['بدهی و تسویه (حساب نشده)', 'Debt/settlement (excluded)', 'دين وتسوية (مستبعد)'],
  dueStream: [
    'قسط و اشتراکِ تأییدشده (حساب نشده)',
    'Confirmed installment/subscription (excluded)',
    'قسط أو اشتراك مؤكد (مستبعد)',
  ],
  passThrough: ['پولِ گذری (حساب نشده)', 'Pass-through money (excluded)', 'مال عابر (مستبعد)'],
  spike: ['خرجِ غیرعادیِ یک‌باره (حساب نشده)', 'One-off unusual spend (excluded)', 'إنفاق استثنائي لمرة واحدة (مستبعد)'],
};

/**
 * Parts below five percent are not named in the mix, though they still count in its total.
 */
const smallestShare = 0.05;

/**
 * Gives an empty string when no part is worth naming, and explainPulse then drops the whole row.
 */
function mixText({ mix }: Pulse, { language, amount }: Wording): string {
  const { labels } = categoryGroupTexts(language, amount);
  const total = Object.values(mix).reduce((sum, part) => sum + part, 0);
  // The check for a positive sum comes first, so a mix of zeros never divides by zero. Parts of
  // 60, 37 and 3 read as 60% and 37%; the percentages shown need not add up to 100.
  return (Object.entries(mix) as [NatureBucket, number][])
    .filter(([, sum]) => sum > 0 && sum / total >= smallestShare)
    .map(([bucket, sum]) => `${labels[bucket]} ${formatPercent((sum / total) * 100, language)}`)
    .join(' · ');
}

/** How the figure for a day comes about: for how many days the money has to do, what comes in them and what they ask for. */
function dayRows(
  { rials, limit, sum, days, income = 0, dues = 0, goals = 0 }: PerDay,
  t: Texts,
  amount: Wording['amount'],
) {
  // Income, dues and goals default to 0 when PerDay leaves them out, and a part of 0 gets no row.
  // The labels speak of the days the money has to last, which need not be those until the next
  // income.
  const parts = [
    [t(`درآمد ${days} روز آینده`, `Income in the next ${days} days`, `الدخل خلال ${days} أيام`), income],
    [t(`سررسیدهای ${days} روز آینده`, `Due in the next ${days} days`, `الاستحقاقات خلال ${days} أيام`), dues],
    [t('سهم هدف‌ها', 'For goals', 'للأهداف'), goals],
  ] as const;
  // The sum and the daily figure are shown even if no part is. In the test with a payday, 11,700k
  // for 30 days comes to 390k a day, followed by the note on what limits it.
  return [
    ...parts.filter(([, part]) => part > 0).map(([label, part]) => [label, amount(part)] as const),
    [t(`برای خرج ${days} روز`, `To spend in ${days} days`, `للإنفاق خلال ${days} يومًا`), amount(sum)],
    [t('هر روز', 'Per day', 'يوميًا'), `${amount(rials)} ${t(...limits[limit])}`],
  ] as const;
}

/** @param spending what this month's money was spent on, told below the rest */
export function explainPulse(pulse: Pulse, wording: Wording, spending: readonly ExplainRow[]): Explanation {
  // The mood and the main sentence come from spendingAnswer; this function only gathers the
  // figures behind them. Nothing is computed anew except the mix, so the explanation agrees with
  // the pulse it was given.
  const { language, amount } = wording;
  const t = textsIn[language];
  const { usual, nextIncome, perDay, atHand, setAside, leftOut } = pulse;
  const days = formatNumber(nextIncome.days, { language });
  // Usual may be missing for a new household. The 0 then only fills the text, because the row with
  // the median is left out in that case.
  const months = inSentence(usual?.months ?? 0);
  const mix = mixText(pulse, wording);
  // Pairs are kept in reading order: the balance, what is taken from it, what is left, then the
  // days and the daily figure. Optional rows are spread in as a list of one or none, so a figure
  // of zero leaves no empty line. The daily rows depend on mayCostADay: when it gives null, as it
  // does while the dues are unknown, no figure for a day may appear.
  const rows: readonly (readonly [label: string, value: string])[] = [
    [t('موجودی حساب‌ها', 'Account balance', 'رصيد الحسابات'), amount(atHand)],
    ...(setAside > 0
      ? [[t('کنار گذاشته برای هدف‌ها', 'Set aside for goals', 'مدخر للأهداف'), amount(setAside)] as const]
      : []),
    [t('سررسیدهای این ماه', 'Dues', 'استحقاقات هذا الشهر'), amount(pulse.toPayThisMonth)],
    // In the first weeks nobody knows what is usual.
    ...(pulse.usualThisMonth > 0
      ? [
          [
            t('خرج همیشگی تا آخر ماه', 'Usual spend till month end', 'الإنفاق المعتاد حتى نهاية الشهر'),
            amount(pulse.usualThisMonth),
          ] as const,
        ]
      : []),
    [t('باقی‌مانده', 'Left over', 'المتبقي'), amount(pulse.monthEnd)],
    ...(pulse.comingThisMonth > 0
      ? [
          [
            t('درآمدی که تا آخر ماه می‌رسد', 'Income until month end', 'الدخل حتى نهاية الشهر'),
            amount(pulse.comingThisMonth),
          ] as const,
        ]
      : []),
    [
      t('روز تا درآمد بعدی', 'Days to next income', 'الأيام حتى الدخل القادم'),
      `${days} ${t(...sources[nextIncome.source])}`,
    ],
    ...(mayCostADay(pulse) !== null ? dayRows(perDay, t, amount) : []),
    ...(mix ? [[t('ترکیب پول این ماه', 'This month’s money mix', 'تركيبة مال هذا الشهر'), mix] as const] : []),
    // What is left out of it says nothing without it.
    ...(usual && usual.months > 0
      ? [
          [
            t(`میانه‌ی ${months} ماه`, `Median of ${months} months`, `وسيط ${months} أشهر`),
            amount(usual.rials),
          ] as const,
          ...leftOut.map(({ nature, total }) => [t(...leftOutTexts[nature]), amount(total)] as const),
        ]
      : []),
  ];
  // The rows stand after the spread, so they win over any rows the answer brings. The spending
  // rows come last and get "(this month)" in their label, since the median and the left-out sums
  // above them cover earlier months.
  return {
    ...spendingAnswer(pulse, wording).month,
    rows: [
      ...rows.map(([label, value]) => ({ label, value })),
      ...spending.map(({ label, value }) => ({
        label: t(`${label} (این ماه)`, `${label} (this month)`, `${label} (هذا الشهر)`),
        value,
      })),
    ],
  };
}
