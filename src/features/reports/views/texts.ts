// Words and colours that all reports share.
import type { CategoryReportPeriod, ReportMetric } from '#core/model/enums.ts';
import type { Texts } from '#core/model/language.ts';

/**
 * The texts are functions of `t`, so the language is settled at each call and not when the module
 * loads. Wordings come in the order Persian, English, Arabic.
 */
export const reportsTitle = (t: Texts) => t('گزارش‌ها', 'Reports', 'التقارير');
export const recapTitle = (t: Texts) => t('جمع‌بندی ماه', 'Monthly recap', 'ملخص الشهر');

/**
 * `as const` keeps the literal names, so they still fit where a colour token is expected.
 */
export const metricColors = { expense: 'danger', income: 'success' } as const;
/**
 * Anything but `expense` is worded as income, so a third metric would need its own branch.
 */
export const metricName = (t: Texts, metric: ReportMetric) =>
  metric === 'expense' ? t('هزینه', 'Expense', 'المصروفات') : t('درآمد', 'Income', 'الدخل');

export const needsText = (t: Texts) => t('نیازها', 'Needs', 'الاحتياجات');
export const wantsText = (t: Texts) => t('خواسته‌ها', 'Wants', 'الرغبات');

/** The longer ones end with the running month: no calendar year. */
export const reportPeriodName = (t: Texts, period: CategoryReportPeriod) =>
  ({
    month: t('این ماه', 'This month', 'هذا الشهر'),
    quarter: t('۳ ماه', '3 months', '3 أشهر'),
    year: t('۱۲ ماه', '12 months', '12 شهرًا'),
  })[period];

/**
 * Speaks of this month, so it suits only the running one.
 */
export const noTransactionsText = (t: Texts) =>
  t('در این ماه تراکنشی ثبت نشده است.', 'No transactions recorded this month.', 'لم تُسجَّل أي معاملات هذا الشهر.');

export const budgetText = (t: Texts) => t('برایش سقف بگذار', 'Set a budget for it', 'أنشئ ميزانية');
