// Texts that stand in more than one place of the market.
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';

/**
 * Each function gets the translator from its caller, so the language is settled at the call and
 * not when the module loads. Components pass the one from useTexts; code outside a component, such
 * as the sheet for the unit, passes tr.
 */
export const marketText = (t: Texts) => t('نمای بازار', 'Market view', 'أسعار السوق');
export const searchText = (t: Texts) => t('جست‌وجوی دارایی…', 'Search assets…', 'البحث عن أصل…');
export const nothingFoundText = (t: Texts) => t('موردی یافت نشد', 'Nothing found', 'لا توجد نتائج');
/**
 * Takes its wording from the shared words, so a change there shows here too.
 */
export const allText = (t: Texts) => t(...words.all);
export const favouritesText = (t: Texts) => t('علاقه‌مندی‌ها', 'Favourites', 'المفضلة');
export const arrangeText = (t: Texts) => t('ترتیب علاقه‌مندی‌ها', 'Arrange favourites', 'ترتيب المفضلة');
export const unitText = (t: Texts) => t('واحد نمایش قیمت', 'Price display unit', 'وحدة عرض السعر');
export const volumeText = (t: Texts) => t('حجم معاملات ۲۴ ساعت', '24h trading volume', 'حجم التداول خلال ٢٤ ساعة');
export const lastUpdateText = (t: Texts) => t('آخرین به‌روزرسانی', 'Last updated', 'آخر تحديث');
