// Where people are stuck, as the office calls it, and what could help them on.
import type { TextTriple } from '#core/model/language.ts';

export interface AboutSegment {
  readonly title: TextTriple;
  readonly suggestion?: TextTriple;
}

const segments: Readonly<Record<string, AboutSegment>> = {
  never_used: {
    title: [
      'ثبت‌نام کردند ولی هیچ چیزی ثبت نکردند',
      'Signed up but never recorded anything',
      'سجّلوا لكنهم لم يسجّلوا أي شيء',
    ],
    suggestion: [
      'یک قدم کوچک اول، مثلاً «طلایت را با قیمت امروز اضافه کن»، با جایزه‌ی وارنوکوین.',
      'A tiny first step: e.g. “add your gold at today’s price” with a VarnuCoin reward.',
      'خطوة أولى صغيرة، مثل «أضف ذهبك بسعر اليوم»، مع مكافأة فارنوكوين.',
    ],
  },
  no_aha: {
    title: [
      'داده دارند ولی هنوز به ارزش نرسیده‌اند',
      'Have data but haven’t seen the value yet',
      'لديهم بيانات لكنهم لم يصلوا إلى القيمة بعد',
    ],
    suggestion: [
      'ثبت خودکار از پیامک بانک را نشانشان بده تا بی‌زحمت به اولین بینش برسند.',
      'Show them bank-SMS auto-capture so they reach a first insight effortlessly.',
      'اعرض عليهم الالتقاط التلقائي من رسائل البنك ليصلوا إلى أول رؤية بلا عناء.',
    ],
  },
  churned: {
    title: ['بیش از یک ماه است نیامده‌اند', 'Haven’t come back in over a month', 'لم يعودوا منذ أكثر من شهر'],
    suggestion: [
      'حداکثر دو بار تلاش، بعد سکوت؛ مزاحم کسی که رفته نشو.',
      'At most two tries, then silence — don’t pester someone who left.',
      'محاولتان على الأكثر، ثم صمت؛ لا تزعج من غادر.',
    ],
  },
  dormant: {
    title: ['۷ تا ۳۰ روز است نیامده‌اند', 'Away for 7 to 30 days', 'غائبون منذ ٧ إلى ٣٠ يومًا'],
    suggestion: [
      'یک چیز واقعی از داده‌ی خودشان نشان بده، مثلاً قسط نزدیک یا خلاصه‌ی خرج ماه.',
      'Show one real item from their own data, such as an upcoming installment or the month’s spending.',
      'اعرض شيئًا حقيقيًا من بياناتهم، مثل قسط قريب أو ملخص إنفاق الشهر.',
    ],
  },
  light: {
    title: ['ماهی چند روز بیشتر سر نمی‌زنند', 'Drop by only a few days a month', 'يزورون بضعة أيام فقط في الشهر'],
    suggestion: [
      'گزارش ارزش ماهانه بفرست تا دلیلی برای سر زدن بیشتر داشته باشند.',
      'Send a monthly value report so they have a reason to come back more often.',
      'أرسل تقرير قيمة شهريًا ليكون لديهم سبب للعودة أكثر.',
    ],
  },
  healthy: { title: ['فعال و سالم', 'Active and healthy', 'نشطون وبخير'] },
};

/** One that nobody described yet is called by its key. */
export const aboutSegment = (key: string): AboutSegment =>
  Object.hasOwn(segments, key) ? segments[key]! : { title: [key, key, key] };
