// Words that stand on several views of dues.
import type { Texts } from '#core/model/language.ts';

/**
 * The wordings go to t in the order Persian, English, Arabic, and all three are built before one
 * is picked. The caller passes t in, since this is no hook and may be called inside a condition.
 */
export const dueCountText = (t: Texts, count: number): string =>
  t(`${count} سررسید`, `${count} due`, `${count} استحقاق`);

export const overdueCountText = (t: Texts, count: number): string =>
  t(`${count} عقب‌افتاده`, `${count} overdue`, `المتأخرة: ${count}`);

export const nothingDueText = (t: Texts): string =>
  t('در این بازه سررسیدی نیست', 'Nothing due in this window', 'لا استحقاقات في هذه الفترة');

export const unknownText = (t: Texts): string =>
  t('همه‌ی سررسیدها دریافت نشده‌اند', 'Not all payments due could be fetched', 'تعذر جلب كل الاستحقاقات');

export const lateDebtsText = (t: Texts, count: number): string =>
  t(`${count} طلب یا بدهی عقب افتاده است`, `${count} debts are overdue`, `${count} ديون متأخرة`);
