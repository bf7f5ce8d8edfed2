// Names that several views of assets share.
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';

/**
 * These take t as an argument instead of calling a hook, so they serve components, which pass what
 * useTexts gives, as well as plain functions such as showTypeActions, which pass tr.
 */
export const assetsTitle = (t: Texts) => t('دارایی', 'Assets', 'الأصول');
export const newTypeText = (t: Texts) => t('نوع دارایی جدید', 'New asset type', 'نوع أصل جديد');
export const buyText = (t: Texts) => t('خرید', 'Buy', 'شراء');
export const sellText = (t: Texts) => t('فروش', 'Sell', 'بيع');
export const currentValueText = (t: Texts) => t('ارزش فعلی', 'Current value', 'القيمة الحالية');
export const totalValueText = (t: Texts) => t('ارزش کل سبد', 'Total portfolio value', 'إجمالي قيمة المحفظة');
export const profitText = (t: Texts) => t('سود و زیان', 'Profit and loss', 'الربح والخسارة');
export const historyText = (t: Texts) => t('تاریخچه', 'History', 'السجل');
export const trendText = (t: Texts) => t('روند دارایی‌ها', 'Assets trend', 'اتجاه الأصول');
/**
 * Only English has a form of its own for one: a count of 1 gives “1 purchase” and 3 gives “3
 * purchases”. Persian and Arabic use one form for every number.
 */
export const purchasesText = (t: Texts, count: number) =>
  t(`${count} خرید`, count === 1 ? '1 purchase' : `${count} purchases`, `${count} عملية شراء`);
export const editText = (t: Texts) => t(...words.edit);
export const deleteText = (t: Texts) => t(...words.delete);
export const mergeText = (t: Texts) => t('یکی کردن خریدها', 'Merge purchases', 'دمج المشتريات');
export const priceChartText = (t: Texts) => t('نمودار قیمت', 'Price chart', 'مخطط السعر');

/** What else goes with a purchase or a sale; undefined when nothing does. */
export function goesAlongText(t: Texts, { sales = 0, money }: { sales?: number; money: number }): string | undefined {
  // A caller without sales can leave them out, as they default to 0; then money alone decides.
  if (sales === 0 && money === 0) return;
  const undo = t(
    'تا چند ثانیه بعد از حذف می‌توانی برش گردانی.',
    'You can undo for a few seconds after deleting.',
    'يمكنك التراجع خلال ثوانٍ بعد الحذف.',
  );
  // Both zero has already returned, so three cases are left. No sales but money speaks of the one
  // transaction, sales with money 0 of the sales alone, and sales 2 with money 1 of both.
  const what =
    sales === 0
      ? t(
          'تراکنشی که با آن ثبت شده هم حذف می‌شود.',
          'The transaction that was recorded with it goes, too.',
          'ستُحذف أيضًا المعاملة المسجلة معه.',
        )
      : money === 0
        ? t('فروش‌های ثبت‌شده‌ی آن هم حذف می‌شوند.', 'Its recorded sales are deleted too.', 'ستُحذف مبيعاته المسجلة أيضًا.')
        : t(
            'فروش‌های آن و تراکنش‌هایی که با آن‌ها ثبت شده هم حذف می‌شوند.',
            'Its sales and the transactions that were recorded with them go, too.',
            'ستُحذف أيضًا مبيعاته والمعاملات المسجلة معها.',
          );
  // The sentence about undoing ends the text in each case.
  return `${what} ${undo}`;
}
