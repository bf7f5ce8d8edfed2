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
