// Words that every screen of debts shares.
import { isDebtOwed } from '#core/model/debts.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { AppLanguage, Texts } from '#core/model/language.ts';
import type { Talab } from '#core/model/records/talab.ts';
import { words } from '#core/model/words.ts';

/**
 * Holds no state and never looks up the current language: callers pass `t`, which picks among
 * wordings given as Persian, English, Arabic. Wordings that depend on the side of a debt branch on
 * `isDebtOwed`, where true means that the household has to pay. Only `dueText` also needs the
 * language itself, because its date is formatted before `t` chooses the sentence.
 */
export const debtsTitle = (t: Texts): string => t('طلب و بدهی', 'Debts & credits', 'الديون والمستحقات');
export const newDebtText = (t: Texts): string => t('ثبت طلب و بدهی', 'New debt or credit', 'دين أو مستحق جديد');
export const owedToMeText = (t: Texts): string => t('طلبِ من', 'They owe me', 'لي عنده');
export const iOweText = (t: Texts): string => t('بدهیِ من', 'I owe them', 'عليّ له');
export const directionText = (t: Texts, debt: Talab): string => (isDebtOwed(debt) ? iOweText(t) : owedToMeText(t));
export const contactText = (t: Texts): string => t('مخاطب', 'Contact', 'جهة الاتصال');
export const accountText = (t: Texts): string => t(...words.bankAccount);
/** What pays the debt off: the household pays, or is paid. */
export const payText = (t: Texts, debt: Talab): string =>
  isDebtOwed(debt) ? t('پرداخت', 'Pay', 'دفع') : t('دریافت', 'Receive', 'استلام');
export const recordText = (t: Texts, debt: Talab): string =>
  isDebtOwed(debt)
    ? t('ثبت پرداخت', 'Record payment', 'تسجيل الدفع')
    : t('ثبت دریافت', 'Record receipt', 'تسجيل الاستلام');
export const noDueDateText = (t: Texts): string => t('بدون سررسید', 'No due date', 'بدون تاريخ استحقاق');

/**
 * `language` has to be the one `t` speaks, or the sentence and the date inside it would differ.
 */
export function dueText(t: Texts, language: AppLanguage, { sarResid }: Talab): string {
  // A missing or empty date ends here, so the formatter gets only dates with some text.
  if (!sarResid) return noDueDateText(t);
  const day = formatJalaliDateLong(sarResid, language);
  return t(`سررسید: ${day}`, `Due: ${day}`, `الاستحقاق: ${day}`);
}
