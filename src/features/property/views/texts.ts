// The words of the properties' pages.
import { formatNumber } from '#core/model/format.ts';
import type { Texts } from '#core/model/language.ts';
import { readAmount } from '#core/model/money.ts';
import type { Property } from '#core/model/records/property.ts';
import { typeOf } from '../logic/property-types.ts';

/**
 * The name of a type is a list of texts, one per language, in the order in which t takes them, so
 * it can be spread straight into the call.
 */
export const typeName = (t: Texts, property: Pick<Property, 'propertyType'>) => t(...typeOf(property).name);
/**
 * An empty title falls back to the type as well, which is why this is || and not ??.
 */
export const nameOf = (t: Texts, property: Property) => property.title || typeName(t, property);

/**
 * These are functions of t and not constants, so the language is settled at the call. A component
 * passes the translator from its hook, code outside rendering passes tr.
 */
export const newPropertyText = (t: Texts) => t('ملک جدید', 'New property', 'عقار جديد');
export const noWorthText = (t: Texts) => t('هنوز تخمینی محاسبه نشده', 'No estimate yet', 'لا تقدير بعد');
export const estimatedWorthText = (t: Texts) => t('ارزش تخمینی', 'Estimated value', 'القيمة التقديرية');
export const costText = (t: Texts) => t('ارزش خرید', 'Purchase price', 'سعر الشراء');
export const perMeterText = (t: Texts) => t('قیمت هر متر', 'Price per m²', 'سعر المتر');
export const placeText = (t: Texts) => t('موقعیت جغرافیایی', 'Location', 'الموقع');
export const estimateText = (t: Texts) => t('تخمین قیمت', 'Price estimate', 'تقدير السعر');
export const estimateAnewText = (t: Texts) => t('برآورد مجدد', 'Estimate again', 'إعادة التقدير');
export const tooFewText = (t: Texts) =>
  t('داده‌ی کافی در این منطقه نیست', 'Not enough data in this area', 'لا بيانات كافية في هذه المنطقة');
export const basedOnText = (t: Texts, count: number) =>
  t(`بر پایه‌ی ${count} آگهی اطراف`, `Based on ${count} nearby listings`, `استنادًا إلى ${count} إعلانًا قريبًا`);

/**
 * Takes the stored number as well as the text of a form field; readAmount brings both to a number
 * before formatting.
 */
export function areaText(t: Texts, area: number | string): string {
  const size = formatNumber(readAmount(area), { decimals: 2 });
  return t(`${size} متر²`, `${size} m²`, `${size} م²`);
}

export const deletedText = (t: Texts) => t('ملک حذف شد', 'Property deleted', 'تم حذف العقار');
