// What a person can do now that the story is told.
import { textsIn } from '#core/model/language.ts';
import type { Wording } from '#core/model/wording.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

export interface NextStep {
  readonly icon: IconName;
  readonly title: string;
  readonly body: string;
  readonly to: string;
  /**
   * A missed payment alone is danger, a lagging goal and coming payments are warning, and the
   * standing suggestions are primary.
   */
  readonly tone: 'danger' | 'warning' | 'primary';
}

export interface Outlook {
  /** How many payments were due and not made. */
  readonly missedCount: number;
  /**
   * Left out when no goal lags. With null for suggestedRials the step asks for the rest or a new
   * deadline instead of naming a deposit.
   */
  readonly goalBehind?: { readonly title: string; readonly suggestedRials: number | null } | undefined;
  /** What is still to be paid, today's too; what comes in is no part of it. */
  readonly ahead: { readonly count: number; readonly rials: number };
  /** The dearest of those that have no budget. */
  readonly categoryWithoutBudget?: string | null | undefined;
  /** There is a goal already. */
  readonly hasGoal?: boolean | undefined;
}

/**
 * Writes two lists, urgent and always, each in order of rank, and takes from the top of both.
 * Alert and recap have no condition, so the result has two to four steps and is never empty.
 */
export function nextSteps(
  { missedCount, goalBehind, ahead, categoryWithoutBudget, hasGoal = false }: Outlook,
  { language, amount, categoryName }: Wording,
): readonly NextStep[] {
  // Each call of t takes its texts in the order Persian, English, Arabic.
  const t = textsIn[language];
  // Position is rank: when all three apply, the cut to two below drops the coming payments. The
  // conditions are comparisons because a bare missedCount && … would yield 0, which isStep lets
  // through.
  const urgent: (NextStep | false)[] = [
    missedCount > 0 && {
      icon: 'event_busy',
      title:
        missedCount === 1
          ? t('1 قرار جا مانده؛ اول همین', '1 missed commitment; this first', 'التزام فائت واحد؛ هذا أولًا')
          : t(
              `${missedCount} قرار جا مانده؛ اول این‌ها`,
              `${missedCount} missed commitments; these first`,
              `التزامات فائتة: ${missedCount}؛ هذه أولًا`,
            ),
      body: t(
        'قسط، چک یا پرداختِ عقب‌افتاده را در تقویم ببین.',
        'See the overdue installment, cheque or payment on the calendar.',
        'راجع القسط أو الشيك أو الدفعة المتأخرة في التقويم.',
      ),
      to: '/app/calendar',
      tone: 'danger',
    },
    goalBehind !== undefined && {
      icon: 'flag',
      title: t(
        `مقصدِ «${goalBehind.title}» عقب است`,
        `Goal “${goalBehind.title}” is behind`,
        `الهدف «${goalBehind.title}» متأخر`,
      ),
      body:
        goalBehind.suggestedRials === null
          ? t(
              'بقیه‌اش را واریز کن یا مهلتِ تازه‌ای بگذار.',
              'Put in the rest, or set a new deadline.',
              'أودع الباقي أو حدد موعدًا جديدًا.',
            )
          : t(
              `واریزِ پیشنهادی: ${amount(goalBehind.suggestedRials)}`,
              `Suggested deposit: ${amount(goalBehind.suggestedRials)}`,
              `الإيداع المقترح: ${amount(goalBehind.suggestedRials)}`,
            ),
      to: '/app/hadaf',
      tone: 'warning',
    },
    ahead.count > 0 &&
      ahead.rials > 0 && {
        icon: 'upcoming',
        title: t(
          `پیشِ رو: ${ahead.count} سررسید به مبلغ ${amount(ahead.rials)}`,
          `Ahead: ${ahead.count} ${ahead.count === 1 ? 'due' : 'dues'} totalling ${amount(ahead.rials)}`,
          `قادم: ${ahead.count} استحقاقات بمبلغ ${amount(ahead.rials)}`,
        ),
        body: t('از الان پولش را کنار بگذار.', 'Set the money aside now.', 'خصّص المال من الآن.'),
        to: '/app/calendar',
        tone: 'warning',
      },
  ];
  // Fills the places that urgent steps leave. A categoryWithoutBudget of null still gets its step,
  // named by categoryName; only undefined leaves it out. The recap stands last and so is the first
  // to give way.
  const always: (NextStep | false)[] = [
    categoryWithoutBudget !== undefined && {
      icon: 'pie_chart_outline',
      title: t('برایش سقف بگذار', 'Set a budget for it', 'أنشئ ميزانية'),
      body: t(
        `برای «${categoryName(categoryWithoutBudget)}» یک سقفِ ماهانه بگذار.`,
        `Set a monthly limit for “${categoryName(categoryWithoutBudget)}”.`,
        `ضع سقفًا شهريًا لـ«${categoryName(categoryWithoutBudget)}».`,
      ),
      to: '/app/budgets',
      tone: 'primary',
    },
    {
      icon: 'notifications_active',
      title: t('هشدار بساز', 'Create an alert', 'أنشئ تنبيهًا'),
      body: t(
        'تا وقتی خرجت از حدی گذشت، خبردار شوی.',
        'Get told when you spend more than you want.',
        'لتعرف عندما يتجاوز إنفاقك حدًا معينًا.',
      ),
      to: '/app/hoshdar',
      tone: 'primary',
    },
    !hasGoal && {
      icon: 'flag',
      title: t('هدفِ پس‌انداز بساز', 'Create a savings goal', 'أنشئ هدف ادخار'),
      body: t(
        'پس‌اندازت را به یک هدفِ مشخص وصل کن.',
        'Give what you save something to aim for.',
        'اربط ادخارك بهدف محدد.',
      ),
      to: '/app/hadaf',
      tone: 'primary',
    },
    {
      icon: 'auto_awesome',
      title: t('جمع‌بندیِ این ماه', 'This month’s recap', 'ملخص هذا الشهر'),
      body: t(
        'خلاصه‌ی کاملِ ماهِ جاری در یک صفحه.',
        'The whole running month on one page.',
        'ملخص كامل للشهر الجاري في صفحة واحدة.',
      ),
      to: '/app/reports/recap',
      tone: 'primary',
    },
  ];
  // TypeScript infers a type predicate from this comparison, so that filter also takes false out
  // of the element type.
  const isStep = (step: NextStep | false) => step !== false;
  // Filtering comes before slicing, or a false would use up a place. With a missed payment, a
  // lagging goal and a coming payment, the first two stay; if categoryWithoutBudget is undefined
  // and hasGoal is true, alert and recap make it four.
  return [...urgent.filter(isStep).slice(0, 2), ...always.filter(isStep)].slice(0, 4);
}
