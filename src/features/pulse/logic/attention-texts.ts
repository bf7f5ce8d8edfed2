// What deserves a look, in words: a short title, the whole sentence, and the page that tells more.
import { formatPercent } from '#core/model/format.ts';
import { textsIn } from '#core/model/language.ts';
import type { Wording } from '#core/model/wording.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';
import type { Attention } from './attention.ts';

/**
 * Everything a place needs to show one item without knowing its kind. The link is a route inside
 * the app and may carry a query, as the one to the details tab of the reports does.
 */
export interface AttentionText {
  readonly icon: IconName;
  readonly title: string;
  readonly body: string;
  readonly link: string;
  /** What the assistant is told that it is about. */
  readonly scope: string;
}

/**
 * Turns one item into words by its kind. Language, amounts and category names come from the
 * Wording, so nothing here reads settings or stored records, and the same item with the same
 * Wording gives the same text. There is no default case: with strict checks, a new kind of
 * Attention without a case here fails to compile instead of yielding undefined.
 */
export function attentionText(item: Attention, { language, amount, categoryName }: Wording): AttentionText {
  const t = textsIn[language];
  // Shares arrive as fractions while formatPercent expects the percentage itself, so 0.9 is passed
  // on as 90.
  const percent = (share: number) => formatPercent(share * 100, language);
  switch (item.kind) {
    // The rise is the part above last month and not the ratio of the two: 400,000 after 300,000 is
    // a third more, about 33 percent.
    case 'categorySpike': {
      const [name, spent, rise] = [categoryName(item.categoryId), amount(item.rials), percent(item.rise)];
      return {
        icon: 'trending_up',
        title: t(`جهشِ خرجِ «${name}»`, `Spike in “${name}” spending`, `قفزة في إنفاق «${name}»`),
        body: t(
          `این ماه ${spent} در این دسته خرج کردی؛ ${rise} بیشتر از کلِ ماه قبل.`,
          `You spent ${spent} in this category this month, ${rise} more than in all of last month.`,
          `أنفقت ${spent} في هذه الفئة هذا الشهر، أكثر من الشهر الماضي كله بـ ${rise}.`,
        ),
        link: '/app/reports?tab=details',
        scope: 'report',
      };
    }
    // Only the title depends on the limit; the body states share and days in both cases. A share
    // of 1.2 gets the title for going over, with 120 percent in the body. A share of exactly 1
    // still counts as almost used up.
    case 'budgetNearLimit': {
      const [name, share, days] = [categoryName(item.categoryId), percent(item.share), item.daysLeft];
      return {
        icon: 'pie_chart_outline',
        title:
          item.share > 1
            ? t(`بودجه‌ی «${name}» تمام شد`, `“${name}” is over its budget`, `تجاوزت ميزانية «${name}»`)
            : t(
                `بودجه‌ی «${name}» رو به پایان است`,
                `“${name}” budget almost used up`,
                `ميزانية «${name}» على وشك النفاد`,
              ),
        body: t(
          `${share} این بودجه خرج شده و ${days} روز از ماه مانده.`,
          `${share} of this budget is used, with ${days} days left in the month.`,
          `استُهلك ${share} من هذه الميزانية وبقي ${days} أيام من الشهر.`,
        ),
        link: '/app/budgets',
        scope: 'budget',
      };
    }
    // Today and tomorrow have sentences of their own, since "within 0 days" or "within 1 days"
    // would read wrongly. From 2 on the number is written out.
    case 'dueSoon': {
      const [sum, days] = [amount(item.rials), item.daysLeft];
      return {
        icon: 'event',
        title: t(`سررسید نزدیک: ${item.title}`, `Upcoming due: ${item.title}`, `استحقاق قريب: ${item.title}`),
        body:
          days === 0
            ? t(`${sum} امروز سررسید است.`, `${sum} is due today.`, `${sum} يستحق اليوم.`)
            : days === 1
              ? t(`${sum} فردا سررسید می‌شود.`, `${sum} is due tomorrow.`, `${sum} يستحق غدًا.`)
              : t(
                  `${sum} تا ${days} روز دیگر سررسید می‌شود.`,
                  `${sum} is due within ${days} days.`,
                  `${sum} يستحق خلال ${days} أيام.`,
                ),
        link: '/app/calendar',
        scope: 'calendar',
      };
    }
    case 'noRecentLogging': {
      const { days } = item;
      return {
        icon: 'edit_note',
        title: t('مدتی است چیزی ثبت نکرده‌ای', 'You haven’t logged anything in a while', 'لم تسجّل شيئًا منذ فترة'),
        body: t(
          `${days} روز است تراکنشی ثبت نشده.`,
          `No transaction logged in ${days} days.`,
          `لم تُسجَّل أي معاملة منذ ${days} أيام.`,
        ),
        link: '/app/transactions',
        scope: 'transaction',
      };
    }
    // The fall has to arrive as a positive fraction, because the sentence itself says "lower": 0.2
    // gives 20 percent, while a negative value would put a minus sign before that word.
    case 'praise': {
      const fall = percent(item.fall);
      return {
        icon: 'celebration',
        title: t('این ماه کمتر خرج کردی', 'You spent less this month', 'أنفقت أقل هذا الشهر'),
        body: t(
          `خرج این ماه ${fall} کمتر از ماه قبل تا همین روز است. آفرین!`,
          `This month’s spending is ${fall} lower than last month’s up to the same day. Nice work!`,
          `إنفاق هذا الشهر أقل بـ ${fall} من الشهر الماضي حتى اليوم نفسه. أحسنت!`,
        ),
        link: '/app/reports',
        scope: 'report',
      };
    }
  }
}
