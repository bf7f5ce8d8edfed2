// What could help people on, by where they are stuck.
import { memberOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';

/**
 * Maps the key of a segment to one piece of advice in Persian, English and Arabic, in that order.
 * The lookup at the end is the one reader of the table here; it hands out the whole triple, so the
 * choice of language is left to whoever shows it.
 */
const suggestions: Readonly<Record<string, TextTriple>> = {
  never_used: [
    'یک قدم کوچک اول، مثلاً «طلایت را با قیمت امروز اضافه کن»، با جایزه‌ی وارنوکوین.',
    'A tiny first step: e.g. “add your gold at today’s price” with a VarnuCoin reward.',
    'خطوة أولى صغيرة، مثل «أضف ذهبك بسعر اليوم»، مع مكافأة وارنوكوين.',
  ],
  no_aha: [
    'ثبت خودکار از پیامک بانک را نشانشان بده تا بی‌زحمت به اولین بینش برسند.',
    'Show them bank-SMS auto-capture so they reach a first insight effortlessly.',
    'اعرض عليهم الالتقاط التلقائي من رسائل البنك ليصلوا إلى أول رؤية بلا عناء.',
  ],
  churned: [
    'حداکثر دو بار تلاش، بعد سکوت؛ مزاحم کسی که رفته نشو.',
    'At most two tries, then silence — don’t pester someone who left.',
    'محاولتان على الأكثر، ثم صمت؛ لا تزعج من غادر.',
  ],
  dormant: [
    'یک چیز واقعی از داده‌ی خودشان نشان بده، مثلاً قسط نزدیک یا خلاصه‌ی خرج ماه.',
    'Show one real item from their own data, such as an upcoming installment or the month’s spending.',
    'اعرض شيئًا حقيقيًا من بياناتهم، مثل قسط قريب أو ملخص إنفاق الشهر.',
  ],
  light: [
    'گزارش ارزش ماهانه بفرست تا دلیلی برای سر زدن بیشتر داشته باشند.',
    'Send a monthly value report so they have a reason to come back more often.',
    'أرسل تقرير قيمة شهريًا ليكون لديهم سبب للعودة أكثر.',
  ],
};

/**
 * The key is a plain string, so a segment without advice has to be expected: the result may be
 * undefined, and the caller must cope with that. A new segment needs an entry above under its
 * exact key.
 */
export const suggestionFor = (segment: string): TextTriple | undefined => memberOf(suggestions, segment);
