// Words that stand on several screens of recurring payments. Those without a translation are Persian in every language.
import { toPersianDigits } from '#core/model/format.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { Texts } from '#core/model/language.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { isRuleEnded } from '../logic/schedule.ts';

export const recurringTitle = 'تراکنش‌های تکرارشونده';

export const nextRunText = (rule: RecurringTransaction): string =>
  isRuleEnded(rule) ? 'پایان‌یافته' : `نوبتِ بعدی: ${toPersianDigits(formatJalaliDateLong(rule.nextRunAt))}`;

export const paidText = (t: Texts): string => t('پرداخت شد', 'Paid', 'تم الدفع');
export const overdueText = (t: Texts): string => t('سررسید گذشته', 'Overdue', 'تجاوز الاستحقاق');
export const dueTodayText = (t: Texts): string => t('سررسید امروز', 'Due today', 'يستحق اليوم');
