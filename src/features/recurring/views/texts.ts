// Words that stand on several screens of recurring payments.

import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { AppLanguage, Texts } from '#core/model/language.ts';
import type { RecurringTransaction } from '#core/model/records/recurring-transaction.ts';
import { isRuleEnded } from '#core/model/recurring.ts';

/**
 * The texts are given in the order Persian, English, Arabic; swapping them would show the wrong
 * language.
 */
export const recurringTitle = (t: Texts): string =>
  t('تراکنش‌های تکرارشونده', 'Recurring transactions', 'المعاملات المتكررة');

export const recurringOne = (t: Texts): string => t('تراکنشِ تکرارشونده', 'Recurring transaction', 'معاملة متكررة');

/**
 * The end is tested before the date is formatted, so an ended rule shows "Ended" even if nextRunAt
 * still holds a day.
 */
export function nextRunText(t: Texts, language: AppLanguage, rule: RecurringTransaction): string {
  if (isRuleEnded(rule)) return t('پایان‌یافته', 'Ended', 'منتهية');
  const day = formatJalaliDateLong(rule.nextRunAt, language);
  return t(`نوبتِ بعدی: ${day}`, `Next: ${day}`, `الموعد القادم: ${day}`);
}

/**
 * The type 'daramad' reads as money received; whatever else the type holds reads as paid.
 */
export const paidText = (t: Texts, { transactionType }: RecurringTransaction): string =>
  transactionType === 'daramad' ? t('واریز شد', 'Received', 'تم الاستلام') : t('پرداخت شد', 'Paid', 'تم الدفع');

/**
 * Splits by type just as paidText does; keep both in step, or a button and its result would
 * disagree.
 */
export const recordText = (t: Texts, { transactionType }: RecurringTransaction): string =>
  transactionType === 'daramad'
    ? t('ثبت دریافت', 'Record receipt', 'تسجيل استلام')
    : t('ثبت پرداخت', 'Record payment', 'تسجيل الدفع');
