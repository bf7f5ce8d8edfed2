// Arabic has a form of a noun for one, for two, for a few and for many. Texts write any of them after a number; this puts
// the right one.

interface Noun {
  readonly one: string;
  readonly two: string;
  readonly few: string;
  readonly many: string;
}

const noun = (one: string, two: string, few: string, many: string): Noun => ({ one, two, few, many });

const nouns: readonly Noun[] = [
  noun('يوم', 'يومان', 'أيام', 'يومًا'),
  noun('أسبوع', 'أسبوعان', 'أسابيع', 'أسبوعًا'),
  noun('شهر', 'شهران', 'أشهر', 'شهرًا'),
  noun('سنة', 'سنتان', 'سنوات', 'سنة'),
  noun('مرة', 'مرتان', 'مرات', 'مرة'),
  noun('قسط', 'قسطان', 'أقساط', 'قسطًا'),
  noun('قرض', 'قرضان', 'قروض', 'قرضًا'),
  noun('دين متأخر', 'دينان متأخران', 'ديون متأخرة', 'دينًا متأخرًا'),
  noun('شيك', 'شيكان', 'شيكات', 'شيكًا'),
  noun('دفعة', 'دفعتان', 'دفعات', 'دفعة'),
  noun('معاملة', 'معاملتان', 'معاملات', 'معاملة'),
  noun('استحقاق', 'استحقاقان', 'استحقاقات', 'استحقاقًا'),
  noun('عنصر', 'عنصران', 'عناصر', 'عنصرًا'),
  noun('عضو', 'عضوان', 'أعضاء', 'عضوًا'),
  noun('هدف', 'هدفان', 'أهداف', 'هدفًا'),
  noun('فئة', 'فئتان', 'فئات', 'فئة'),
  noun('حساب', 'حسابان', 'حسابات', 'حسابًا'),
  noun('تغيير', 'تغييران', 'تغييرات', 'تغييرًا'),
  noun('رسالة', 'رسالتان', 'رسائل', 'رسالة'),
  noun('أصل', 'أصلان', 'أصول', 'أصلًا'),
  noun('صورة', 'صورتان', 'صور', 'صورة'),
  noun('وحدة', 'وحدتان', 'وحدات', 'وحدة'),
  noun('قطعة', 'قطعتان', 'قطع', 'قطعة'),
  noun('سهم', 'سهمان', 'أسهم', 'سهمًا'),
  noun('غرام', 'غرامان', 'غرامات', 'غرامًا'),
  noun('نقطة', 'نقطتان', 'نقاط', 'نقطة'),
  noun('ساعة', 'ساعتان', 'ساعات', 'ساعة'),
  noun('دقيقة', 'دقيقتان', 'دقائق', 'دقيقة'),
  noun('خطوة', 'خطوتان', 'خطوات', 'خطوة'),
  noun('حدث', 'حدثان', 'أحداث', 'حدثًا'),
  noun('دعوة', 'دعوتان', 'دعوات', 'دعوة'),
  noun('مصروف', 'مصروفان', 'مصروفات', 'مصروفًا'),
  noun('إيداع', 'إيداعان', 'إيداعات', 'إيداعًا'),
  noun('عملية شراء', 'عمليتا شراء', 'عمليات شراء', 'عملية شراء'),
  noun('تحويل', 'تحويلان', 'تحويلات', 'تحويلًا'),
  noun('ميزانية', 'ميزانيتان', 'ميزانيات', 'ميزانية'),
  noun('عملة', 'عملتان', 'عملات', 'عملة'),
  noun('حصة', 'حصتان', 'حصص', 'حصة'),
  noun('طابق', 'طابقان', 'طوابق', 'طابقًا'),
  noun('شخص', 'شخصان', 'أشخاص', 'شخصًا'),
  noun('كلمة', 'كلمتان', 'كلمات', 'كلمة'),
  noun('ملف', 'ملفان', 'ملفات', 'ملفًا'),
  noun('أداة', 'أداتان', 'أدوات', 'أداة'),
  noun('صلاحية', 'صلاحيتان', 'صلاحيات', 'صلاحية'),
  noun('رقم', 'رقمان', 'أرقام', 'رقمًا'),
  noun('مرسل', 'مرسلان', 'مرسلين', 'مرسلًا'),
  noun('ثانية', 'ثانيتان', 'ثوانٍ', 'ثانية'),
  noun('قيمة', 'قيمتان', 'قيم', 'قيمة'),
  noun('حرف', 'حرفان', 'أحرف', 'حرفًا'),
];

const byForm = new Map(nouns.flatMap((forms) => Object.values(forms).map((form) => [form, forms] as const)));

/** After them the form for two ends in "ين". */
const prepositions = 'خلال|بعد|منذ|قبل|آخر|كل|من|في|عن|على|إلى|لمدة|نحو|قراءة|إضافة|مكافأة|دمج|احتساب|عرض';
/** Neither a part of an amount or a date, nor the first of two numbers. */
const counted = new RegExp(
  `(?<before>(?:${prepositions}) |[بل]ـ)?(?<![\\d.,/٫٬])(?<count>\\d+) (?<form>${[...byForm.keys()].join('|')})(?<other> أخرى)?(?![ء-ْ])`,
  'g',
);
const rules = new Intl.PluralRules('ar');

/** @param text with Latin digits */
export const withArabicCounts = (text: string): string =>
  text.replace(counted, (_, before: string | undefined, count: string, form: string, other = '') => {
    const { one, two, few, many } = byForm.get(form)!;
    const kind = rules.select(Number(count));
    const isFeminine = /ة(?: |$)/.test(one);
    const rest = other && !isFeminine && kind !== 'few' ? ' آخر' : other;
    // A preposition of one letter keeps its long stroke only before a number.
    const joined = before?.replace('ـ', '') ?? '';
    if (kind === 'one') return `${joined}${one} ${isFeminine ? 'واحدة' : 'واحد'}${rest}`;
    if (kind === 'two') {
      const both = two + (rest && `${rest.replace('ى', 'ي')}ان`);
      return joined ? joined + both.replace(/ا(?=ن?(?: |$))/g, 'ي') : both;
    }
    return `${before ?? ''}${count} ${kind === 'few' ? few : kind === 'many' ? many : one}${rest}`;
  });

/** A preposition of one letter joins the word that was put after it: "بـالذهب" becomes "بالذهب". */
export const withJoinedPrepositions = (text: string): string =>
  text.replace(/(?<![ء-ي])لـ ?ال/g, 'لل').replace(/(?<![ء-ي])([بل])ـ ?(?=[ء-ي])/g, '$1');
