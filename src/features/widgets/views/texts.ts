// Words that stand on several views of the widgets.
import type { HomeWidgetKind } from '#core/model/enums.ts';
import type { Texts } from '#core/model/language.ts';
import type { IconName } from '#core/ui/icons/icon.tsx';

export const widgetsTitle = (t: Texts) => t('ویجت صفحه‌ی اصلی', 'Home screen widget', 'أداة الشاشة الرئيسية');
export const pricesText = (t: Texts) => t('قیمت‌ها', 'Prices', 'الأسعار');
export const reportText = (t: Texts) => t('گزارش دسته‌بندی‌ها', 'Category report', 'تقرير الفئات');
/**
 * Not exported: other views reach it as kindLooks(t).glance.label.
 */
const glanceText = (t: Texts) => t('نگاه اجمالی', 'Glance', 'نظرة سريعة');
export const nothingYetText = (t: Texts) =>
  t('فعلاً داده‌ای برای نمایش ندارد', 'Nothing to show yet', 'لا توجد بيانات للعرض بعد');
export const firstScreenText = (t: Texts) => t('صفحه‌ی ویجت‌ها', 'Widget page', 'صفحة الأدوات');

interface KindLook {
  readonly label: string;
  readonly icon: IconName;
}

/**
 * The Record over HomeWidgetKind makes the type check fail for a new kind until it has a label and
 * an icon here. The looks are built anew on each call because the labels depend on the language
 * behind t, so call it while rendering and do not keep the result across a change of language.
 */
export const kindLooks = (t: Texts): Readonly<Record<HomeWidgetKind, KindLook>> => ({
  list: { label: t('فهرست قیمت‌ها', 'Price list', 'قائمة الأسعار'), icon: 'list' },
  hero: { label: t('تک‌قیمت', 'Single price', 'سعر واحد'), icon: 'crop_square' },
  report: { label: reportText(t), icon: 'donut_large' },
  glance: { label: glanceText(t), icon: 'widgets' },
});
