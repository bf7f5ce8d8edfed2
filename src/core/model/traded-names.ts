// What is traded, in the languages of the app. The price board knows only the Persian names.
import { memberOf } from './json.ts';
import type { AppLanguage } from './language.ts';

const names: Readonly<Record<string, readonly [english: string, arabic: string]>> = {
  'طلای ۱۸ عیار': ['18k gold', 'ذهب عيار ١٨'],
  'طلای ۲۴ عیار': ['24k gold', 'ذهب عيار ٢٤'],
  'سکه امامی': ['Emami coin', 'مسكوكة إمامي'],
  نیم‌سکه: ['Half coin', 'نصف مسكوكة'],
  ربع‌سکه: ['Quarter coin', 'ربع مسكوكة'],
  نقره: ['Silver', 'فضة'],
  'دلار آمریکا': ['US dollar', 'الدولار الأمريكي'],
  یورو: ['Euro', 'اليورو'],
  'درهم امارات': ['UAE dirham', 'الدرهم الإماراتي'],
  'لیر ترکیه': ['Turkish lira', 'الليرة التركية'],
  'پوند انگلیس': ['British pound', 'الجنيه الإسترليني'],
  'یوان چین': ['Chinese yuan', 'اليوان الصيني'],
  'دینار کویت': ['Kuwaiti dinar', 'الدينار الكويتي'],
  'دینار عراق': ['Iraqi dinar', 'الدينار العراقي'],
  تتر: ['Tether', 'تيذر'],
  بیت‌کوین: ['Bitcoin', 'بيتكوين'],
  اتریوم: ['Ethereum', 'إيثريوم'],
  بی‌ان‌بی: ['BNB', 'بي إن بي'],
  سولانا: ['Solana', 'سولانا'],
  ریپل: ['Ripple', 'ريبل'],
  ترون: ['Tron', 'ترون'],
  دوج‌کوین: ['Dogecoin', 'دوجكوين'],
  کاردانو: ['Cardano', 'كاردانو'],
  'صندوق طلا': ['Gold fund', 'صندوق الذهب'],
  'صندوق درآمد ثابت': ['Fixed income fund', 'صندوق الدخل الثابت'],
  'صندوق شاخصی': ['Index fund', 'صندوق المؤشر'],
  'صندوق اهرمی': ['Leveraged fund', 'صندوق الرافعة المالية'],
  'صندوق املاک': ['Real estate fund', 'صندوق العقارات'],
  'سهام فولاد': ['Steel share', 'سهم الفولاذ'],
  'سهام بانک': ['Bank share', 'سهم البنك'],
  'سهام پتروشیمی': ['Petrochemical share', 'سهم البتروكيماويات'],
  'نفت برنت': ['Brent oil', 'نفط برنت'],
};

/** What is not listed here, such as a single company, keeps the name under which it is traded. */
export function tradedName(name: string, language: AppLanguage): string {
  const [english, arabic] = memberOf(names, name) ?? [name, name];
  // Persian needs no entry, as the name that came in is already the answer: نقره stays as it is
  // for fa, and becomes Silver for en.
  return { fa: name, en: english, ar: arabic }[language];
}
