// The pulse in words, with the figures behind it.
import type { DayLimit } from '#core/model/advice/figures.ts';
import type { NatureBucket, NextIncomeSource, SpendNature } from '#core/model/enums.ts';
import type { ExplainRow, Explanation } from '#core/model/explanation.ts';
import { formatNumber, formatPercent } from '#core/model/format.ts';
import { type TextTriple, textsIn } from '#core/model/language.ts';
import type { Wording } from '#features/reports/index.ts';
import { categoryGroupTexts } from '#features/transactions/index.ts';
import { hasAllowance, isBelowZero, type Pulse } from './pulse.ts';

type Sentence = Pick<Explanation, 'text' | 'tone'>;

/** Whether the money lasts until the month's end. The first that holds is said. */
export function monthSentence(pulse: Pulse, { language, amount }: Wording): Sentence {
  const t = textsIn[language];
  const { atHand, toPayThisMonth, usual, usualThisMonth, comingThisMonth, monthEnd } = pulse;
  const cash = amount(atHand);
  if (!pulse.areDuesKnown) {
    return {
      tone: 'neutral',
      text: t(
        `${cash} در حساب‌هایت است؛ همه‌ی سررسیدها هنوز نرسیده‌اند.`,
        `${cash} is in your accounts; not all dues have been fetched yet.`,
        `لديك ${cash} في حساباتك؛ لم تصل كل الاستحقاقات بعد.`,
      ),
    };
  }
  if (isBelowZero(pulse)) {
    const below = amount(-atHand);
    return {
      tone: 'watch',
      text: t(
        `حساب‌هایت ${below} زیر صفرند؛ شاید موجودیِ اولشان ثبت نشده.`,
        `Your accounts are ${below} below zero; perhaps their first balance is missing.`,
        `حساباتك تحت الصفر بمقدار ${below}؛ ربما لم يُسجَّل رصيدها الأول.`,
      ),
    };
  }
  if (toPayThisMonth <= 0 && !pulse.hasHistory) {
    return {
      tone: 'neutral',
      text: t(
        `هنوز سررسید یا سابقه‌ی خرجی نیست؛ ${cash} در حساب‌هایت است.`,
        `No dues or spending history yet; ${cash} is in your accounts.`,
        `لا استحقاقات ولا سجل إنفاق بعد؛ لديك ${cash} في حساباتك.`,
      ),
    };
  }
  // Without a habit only the dues are known.
  const costs = usual
    ? t('سررسیدها و خرج همیشگی', 'dues and usual spending', 'الاستحقاقات والإنفاق المعتاد')
    : t('سررسیدها', 'dues', 'الاستحقاقات');
  const left = monthEnd < 0 ? monthEnd + comingThisMonth : monthEnd;
  const rest = amount(Math.abs(left));
  if (left < 0) {
    return {
      tone: 'risk',
      text: t(
        `تا آخر ماه ${rest} کم می‌آوری؛ ${costs} از موجودی‌ات بیشترند.`,
        `You are ${rest} short by month end; ${costs} exceed your balance.`,
        `ينقصك ${rest} حتى نهاية الشهر؛ ${costs} أكبر من رصيدك.`,
      ),
    };
  }
  if (left < 0.15 * (toPayThisMonth + usualThisMonth)) {
    return {
      tone: 'watch',
      text: t(
        `بعد از ${costs} فقط ${rest} می‌ماند؛ حواست باشد.`,
        `After ${costs} only ${rest} is left; keep an eye on it.`,
        `بعد ${costs} يبقى ${rest} فقط؛ انتبه.`,
      ),
    };
  }
  if (monthEnd < 0) {
    return {
      tone: 'watch',
      text: t(
        `با درآمدی که تا آخر ماه می‌رسد، بعد از ${costs} ${rest} می‌ماند.`,
        `With the income that comes by month end, ${rest} is left after ${costs}.`,
        `مع الدخل الذي يصل قبل نهاية الشهر يبقى ${rest} بعد ${costs}.`,
      ),
    };
  }
  return {
    tone: 'ok',
    text: usual
      ? t(
          `بعد از سررسیدها و خرج همیشگیِ این ماه، ${rest} می‌ماند.`,
          `After this month's dues and usual spending, ${rest} is left over.`,
          `بعد استحقاقات هذا الشهر وإنفاقه المعتاد يبقى ${rest}.`,
        )
      : t(
          `بعد از سررسیدهای این ماه، ${rest} می‌ماند.`,
          `After this month's dues, ${rest} is left over.`,
          `بعد استحقاقات هذا الشهر يبقى ${rest}.`,
        ),
  };
}

/** How much a day may cost until the next income. */
export function allowanceSentence(pulse: Pulse, { language, amount }: Wording): Sentence {
  const t = textsIn[language];
  const { free, lacking, atHand, nextIncome } = pulse;
  const { days } = nextIncome;
  const perDay = amount(pulse.perDay.rials);
  if (lacking > 0) {
    const gap = amount(lacking);
    return {
      tone: 'risk',
      text: t(
        `تا درآمد بعدی ${gap} کم داری؛ امروز خرج نکنی بهتر است.`,
        `You are ${gap} short until the next income; better not to spend today.`,
        `ينقصك ${gap} حتى الدخل القادم؛ الأفضل ألا تنفق اليوم.`,
      ),
    };
  }
  if (pulse.perDay.rials <= 0 && pulse.perDay.limit !== 'free') {
    return {
      tone: 'watch',
      text: t(
        'سهم خرج این دوره تمام شده؛ هر خرج تازه از موجودی‌ات کم می‌شود.',
        'This period’s share for spending is used up; whatever you spend now comes out of your balance.',
        'انتهت حصة الإنفاق لهذه الفترة؛ كل إنفاق جديد يُخصم من رصيدك.',
      ),
    };
  }
  if (free < 0.2 * atHand || pulse.perDay.rials <= 0) {
    return {
      tone: 'watch',
      text: t(
        `برای ${days} روز آینده فقط روزی ${perDay} داری؛ آرام‌تر خرج کن.`,
        `Only ${perDay} a day for the next ${days} days; go easy.`,
        `لديك ${perDay} فقط في اليوم خلال ${days} يومًا القادمة؛ تمهّل.`,
      ),
    };
  }
  return {
    tone: 'ok',
    text: t(
      `تا ${days} روز آینده می‌توانی روزی ${perDay} خرج کنی.`,
      `For the next ${days} days you can spend ${perDay} a day.`,
      `خلال ${days} يومًا القادمة يمكنك إنفاق ${perDay} يوميًا.`,
    ),
  };
}

const sources: Readonly<Record<NextIncomeSource, TextTriple>> = {
  recurring: ['(حقوقِ ثبت‌شده)', '(recurring salary)', '(راتب متكرر)'],
  history: ['(از روی واریزی‌های قبل)', '(from deposit history)', '(من سجل الإيداعات)'],
  payday: ['(روزِ حقوقی که گفته‌ای)', '(the payday you named)', '(يوم الراتب الذي ذكرته)'],
  monthEnd: ['(تا آخر ماه)', '(till month end)', '(حتى نهاية الشهر)'],
};

/** Beside the figure for a day: what sets it. */
const limits: Readonly<Record<DayLimit, TextTriple>> = {
  free: ['(از موجودی)', '(from your balance)', '(من رصيدك)'],
  budgets: ['(از بودجه‌ها)', '(from your budgets)', '(من ميزانياتك)'],
  plan: ['(از درآمدِ این دوره)', '(from this period’s income)', '(من دخل هذه الفترة)'],
};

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

const smallestShare = 0.05;

function mixText({ mix }: Pulse, { language, amount }: Wording): string {
  const { labels } = categoryGroupTexts(language, amount);
  const total = Object.values(mix).reduce((sum, part) => sum + part, 0);
  return (Object.entries(mix) as [NatureBucket, number][])
    .filter(([, sum]) => sum > 0 && sum / total >= smallestShare)
    .map(([bucket, sum]) => `${labels[bucket]} ${formatPercent((sum / total) * 100, language)}`)
    .join(' · ');
}

/** @param spending what this month's money was spent on, told below the rest */
export function explainPulse(pulse: Pulse, wording: Wording, spending: readonly ExplainRow[]): Explanation {
  const { language, amount } = wording;
  const t = textsIn[language];
  const { usual, nextIncome, perDay, atHand, setAside, leftOut } = pulse;
  const days = formatNumber(nextIncome.days, { language });
  const months = formatNumber(usual?.months ?? 0, { language });
  const mix = mixText(pulse, wording);
  const rows: readonly (readonly [label: string, value: string])[] = [
    [t('موجودی حساب‌ها', 'Account balance', 'رصيد الحسابات'), amount(atHand)],
    ...(setAside > 0
      ? [[t('کنار گذاشته برای هدف‌ها', 'Set aside for goals', 'مدخر للأهداف'), amount(setAside)] as const]
      : []),
    [t('سررسیدهای این ماه', 'Dues', 'استحقاقات هذا الشهر'), amount(pulse.toPayThisMonth)],
    [
      t('خرج همیشگی تا آخر ماه', 'Usual spend till month end', 'الإنفاق المعتاد حتى نهاية الشهر'),
      amount(pulse.usualThisMonth),
    ],
    [t('باقی‌مانده', 'Left over', 'المتبقي'), amount(pulse.monthEnd)],
    [
      t('روز تا درآمد بعدی', 'Days to next income', 'الأيام حتى الدخل القادم'),
      `${days} ${t(...sources[nextIncome.source])}`,
    ],
    ...(hasAllowance(pulse)
      ? [[t('هر روز', 'Per day', 'يوميًا'), `${amount(perDay.rials)} ${t(...limits[perDay.limit])}`] as const]
      : []),
    ...(mix ? [[t('ترکیب پول این ماه', "This month's money mix", 'تركيبة مال هذا الشهر'), mix] as const] : []),
    ...(usual && usual.months > 0
      ? [[t(`میانه‌ی ${months} ماه`, `Median of ${months} months`, `وسيط ${months} أشهر`), amount(usual.rials)] as const]
      : []),
    ...leftOut.map(({ nature, total }) => [t(...leftOutTexts[nature]), amount(total)] as const),
  ];
  return {
    ...monthSentence(pulse, wording),
    rows: [
      ...rows.map(([label, value]) => ({ label, value })),
      ...spending.map(({ label, value }) => ({
        label: t(`${label} (این ماه)`, `${label} (this month)`, `${label} (هذا الشهر)`),
        value,
      })),
    ],
  };
}
