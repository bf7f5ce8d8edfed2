/*
 * Keeps the wording that the plan's pages share, so that a title or button reads the same wherever
 * it appears. The functions take the text function as a parameter, which lets them serve
 * components with the hook as well as code outside of rendering, as the recovery screen does with
 * tr.
 */
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';

export const planTitle = (t: Texts) => t('برنامه‌ی این ماه', 'This month’s plan', 'خطة هذا الشهر');
export const checkinTitle = (t: Texts) => t('چکاپ هفتگی', 'Weekly check-in', 'الفحص الأسبوعي');
export const noPlansText = (t: Texts) =>
  t(
    'برنامه‌ی ماه هنوز روی سرور فعال نیست',
    'The monthly plan isn’t available on the server yet',
    'خطة الشهر غير متاحة على الخادم بعد',
  );
export const notNowText = (t: Texts) => t(...words.notNow);

/** Where the income of a plan comes from: it is not what the month has brought so far. */
export function incomeBasisText(t: Texts, basis: string): string {
  if (basis === 'confirmed') return t('درآمدِ تأییدشده‌ی خودت', 'Your confirmed income', 'دخلك المؤكد');
  if (basis === 'awaited') {
    return t('درآمدِ بعدی‌ات هنوز در راه است', 'Your next income is still to come', 'دخلك القادم لم يصل بعد');
  }
  if (basis === 'recorded') {
    return t('از درآمدهایی که ثبت کرده‌ای', 'From the income that you recorded', 'من الدخل الذي سجلته');
  }
  // The last case also catches a basis that is not known here, so an unfamiliar value reads as no
  // regular income.
  return basis === 'median_regular'
    ? t('بر پایه‌ی میانه‌ی درآمدِ منظمت', 'Based on your median regular income', 'بناءً على وسيط دخلك المنتظم')
    : t('هنوز درآمدِ منظمی ثبت نشده', 'No regular income recorded yet', 'لا يوجد دخل منتظم مسجل بعد');
}
