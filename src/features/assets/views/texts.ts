// Names that several views of assets share.
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';

export const assetsTitle = (t: Texts) => t('دارایی', 'Assets', 'الأصول');
export const newTypeText = (t: Texts) => t('نوع دارایی جدید', 'New asset type', 'نوع أصل جديد');
export const buyText = (t: Texts) => t('خرید', 'Buy', 'شراء');
export const sellText = (t: Texts) => t('فروش', 'Sell', 'بيع');
export const currentValueText = (t: Texts) => t('ارزش فعلی', 'Current value', 'القيمة الحالية');
export const totalValueText = (t: Texts) => t('ارزش کل سبد', 'Total portfolio value', 'إجمالي قيمة المحفظة');
export const profitText = (t: Texts) => t('سود و زیان', 'Profit and loss', 'الربح والخسارة');
export const historyText = (t: Texts) => t('تاریخچه', 'History', 'السجل');
export const trendText = (t: Texts) => t('روند دارایی‌ها', 'Assets trend', 'اتجاه الأصول');
export const purchasesText = (t: Texts, count: number) =>
  t(`${count} خرید`, count === 1 ? '1 purchase' : `${count} purchases`, `${count} عملية شراء`);
export const editText = (t: Texts) => t(...words.edit);
export const deleteText = (t: Texts) => t(...words.delete);
export const mergeText = (t: Texts) => t('یکی کردن خریدها', 'Merge purchases', 'دمج المشتريات');
export const priceChartText = (t: Texts) => t('نمودار قیمت', 'Price chart', 'مخطط السعر');
export const salesGoText = (t: Texts) =>
  t(
    'فروش‌های ثبت‌شده‌ی آن هم حذف می‌شوند. تا چند ثانیه بعد از حذف می‌توانی برش گردانی.',
    'Its recorded sales are deleted too. You can undo for a few seconds after deleting.',
    'ستُحذف مبيعاته المسجلة أيضًا. يمكنك التراجع خلال ثوانٍ بعد الحذف.',
  );
