// Arabic has a form of a noun for one, for two, for a few and for many, and what describes it follows. Texts write any of
// them after a number; this puts the right one.

interface Noun {
  readonly one: string;
  readonly two: string;
  readonly few: string;
  /**
   * For 11 to 99, also as the end of a larger number, such as 111: the singular with its
   * accusative ending.
   */
  readonly many: string;
}

const noun = (one: string, two: string, few: string, many: string): Noun => ({ one, two, few, many });

/**
 * Any of the four forms is recognised in a text and traded for the right one. A noun added here
 * reaches byForm and the counted pattern by itself; one that is not listed stays as it was
 * written.
 */
const nouns: readonly Noun[] = [
  noun('يوم', 'يومان', 'أيام', 'يومًا'),
  noun('أسبوع', 'أسبوعان', 'أسابيع', 'أسبوعًا'),
  noun('شهر', 'شهران', 'أشهر', 'شهرًا'),
  noun('سنة', 'سنتان', 'سنوات', 'سنة'),
  // It tells how often, and is never the subject.
  noun('مرة', 'مرتين', 'مرات', 'مرة'),
  noun('قسط', 'قسطان', 'أقساط', 'قسطًا'),
  noun('قرض', 'قرضان', 'قروض', 'قرضًا'),
  noun('دين', 'دينان', 'ديون', 'دينًا'),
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
  noun('دولار', 'دولاران', 'دولارات', 'دولارًا'),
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
  noun('مستلم', 'مستلمان', 'مستلمين', 'مستلمًا'),
  noun('مرسل', 'مرسلان', 'مرسلين', 'مرسلًا'),
  noun('ثانية', 'ثانيتان', 'ثوانٍ', 'ثانية'),
  noun('قيمة', 'قيمتان', 'قيم', 'قيمة'),
  noun('حرف', 'حرفان', 'أحرف', 'حرفًا'),
  noun('مستخدم', 'مستخدمان', 'مستخدمين', 'مستخدمًا'),
  noun('تذكرة', 'تذكرتان', 'تذاكر', 'تذكرة'),
  noun('اشتراك', 'اشتراكان', 'اشتراكات', 'اشتراكًا'),
  noun('قسم', 'قسمان', 'أقسام', 'قسمًا'),
  noun('سجل', 'سجلان', 'سجلات', 'سجلًا'),
  noun('طلب', 'طلبان', 'طلبات', 'طلبًا'),
  noun('خطأ', 'خطآن', 'أخطاء', 'خطأ'),
  noun('مشكلة', 'مشكلتان', 'مشكلات', 'مشكلة'),
  noun('خدمة', 'خدمتان', 'خدمات', 'خدمة'),
  noun('مهمة', 'مهمتان', 'مهام', 'مهمة'),
  noun('جلسة', 'جلستان', 'جلسات', 'جلسة'),
  noun('رمز', 'رمزان', 'رموز', 'رمزًا'),
  noun('محاولة', 'محاولتان', 'محاولات', 'محاولة'),
  noun('صف', 'صفان', 'صفوف', 'صفًا'),
  noun('جدول', 'جدولان', 'جداول', 'جدولًا'),
  noun('تنبيه', 'تنبيهان', 'تنبيهات', 'تنبيهًا'),
  noun('استدعاء', 'استدعاءان', 'استدعاءات', 'استدعاءً'),
  noun('اقتراح', 'اقتراحان', 'اقتراحات', 'اقتراحًا'),
  noun('سؤال', 'سؤالان', 'أسئلة', 'سؤالًا'),
  noun('إعلان', 'إعلانان', 'إعلانات', 'إعلانًا'),
];

/** What describes a thing, for one and for two of it, and for many where it is masculine. */
interface Adjective {
  readonly masculine: string;
  readonly feminine: string;
  readonly two: readonly [masculine: string, feminine: string];
  /**
   * Read for masculine nouns alone; agreeing answers with the feminine form before it gets here.
   */
  readonly many: string;
}

/**
 * The endings go on the stem, so a word whose bare masculine loses its last letter needs both:
 * "متبقي" with "متبقٍ" gives "متبقية" and "متبقيان".
 */
const adjective = (stem: string, masculine = stem): Adjective => ({
  masculine,
  feminine: `${stem}ة`,
  two: [`${stem}ان`, `${stem}تان`],
  many: `${stem}ًا`,
});

const adjectives: readonly Adjective[] = [
  { masculine: 'آخر', feminine: 'أخرى', two: ['آخران', 'أخريان'], many: 'آخر' },
  adjective('متبقي', 'متبقٍ'),
  adjective('متتالي', 'متتالٍ'),
  adjective('متساوي', 'متساوٍ'),
  ...[
    'مفتوح',
    'نشط',
    'متأخر',
    'سابق',
    'قادم',
    'مدفوع',
    'مسدّد',
    'فرعي',
    'بنكي',
    'جاهز',
    'هادئ',
    'متفرق',
    'معطّل',
    'أمريكي',
    'كامل',
    'وارد',
    'مكرر',
    'متكرر',
    'جديد',
    'إضافي',
    'حقيقي',
    'منفصل',
    'مناسب',
    'فاشل',
    'حرج',
    'خارجي',
    'مجهول',
    'مستخدم',
    'ثقيل',
    'مئوي',
  ].map((stem) => adjective(stem)),
  ...['مسجّل', 'معروف', 'مرتبط', 'مصنّف'].map((stem) => adjective(stem)),
];
/**
 * Finds an adjective by its masculine or feminine singular. Texts have to use one of these two; a
 * dual or accusative form is not recognised after a noun.
 */
const described = new Map(
  adjectives.flatMap((forms) => [forms.masculine, forms.feminine].map((form) => [form, forms] as const)),
);

/**
 * Leads from each form of a noun to all its forms. The keys also become alternatives in counted,
 * where the look-ahead for a further letter makes "يوم" give way to "يومان" and keeps it from
 * matching inside "يومية".
 */
const byForm = new Map(nouns.flatMap((forms) => Object.values(forms).map((form) => [form, forms] as const)));

/** After them the form for two ends in "ين". */
const governing = [
  'خلال|بعد|منذ|قبل|آخر|أول|كل|من|في|عن|على|إلى|عند|لمدة|نحو|حوالي|بمقدار|أصل|رصيد|وسيط|إجمالي|فرق|سبب|مرحلة|مكافأة|متأخر',
  'قراءة|إضافة|دمج|احتساب|عرض|حذف|تسجيل|تصدير|ترتيب|تطبيق|تأكيد|نقل|اكتشاف|إرسال|مزامنة',
  'سجّ?لت|أجريت|أعطيت|وجدت|وجدنا|اجمع|ننقل',
].join('|');
/** Neither a part of an amount or a date, nor the first of two numbers. What people named themselves is passed over. */
const counted = new RegExp(
  `«[^»]*»|(?<before>(?:${governing}) |[بل]ـ ?)?(?<![\\d.,/٫٬])(?<count>\\d+(?:[,٬]\\d{3})*) (?<form>${[...byForm.keys()].join('|')})` +
    `(?<adjectives>(?: (?:غير )?(?:${[...described.keys()].join('|')})(?![ء-ْ]))*)(?![ء-ْ])`,
  'g',
);
/**
 * Sorts by the last two digits: 3 and 103 are "few", 11 is "many", 100 and 12,001 are "other".
 */
const rules = new Intl.PluralRules('ar');

type Kind = 'one' | 'two' | 'few' | 'many' | 'other';

/** How a word that describes the counted thing is written beside it. */
function agreeing(word: string, kind: Kind, isFeminine: boolean, isNegated: boolean): string {
  const forms = described.get(word);
  // Leaves "غير" as it is, and also the empty string that splitting on the leading blank yields,
  // which brings that blank back on joining.
  if (!forms) return word;
  if (kind === 'two') {
    const both = forms.two[isFeminine ? 1 : 0];
    // "غير" puts the word after it in the genitive, so its dual ends in "ين" whatever the noun
    // does.
    return isNegated ? both.replace(/ان$/, 'ين') : both;
  }
  // After 3 to 10 the noun is a plural, and its adjective takes the feminine singular even if one
  // of the things is masculine.
  if (kind === 'few' || isFeminine) return forms.feminine;
  // Just masculine nouns get this far. After "غير" the accusative ending would be wrong, so the
  // plain masculine stays.
  return kind === 'many' && !isNegated ? forms.many : forms.masculine;
}

/** @param text with Latin digits */
export const withArabicCounts = (text: string): string =>
  text.replace(
    counted,
    (found, before: string | undefined, count: string, form: string | undefined, adjectives: string) => {
      // The match was a name in «», taken whole so that the numbers inside it are skipped; it goes
      // back unchanged.
      if (!form) return found;
      const { one, two, few, many } = byForm.get(form)!;
      // The grouping marks must go first: Number("12,001") would be NaN.
      const kind = rules.select(Number(count.replace(/[,٬]/g, ''))) as Kind;
      // Looks at the end of each word, not just of the whole, so that "عملية شراء" counts as
      // feminine by its first word.
      const isFeminine = /ة(?: |$)/.test(one);
      const rest = adjectives
        .split(' ')
        .map((word, index, words) => agreeing(word, kind, isFeminine, words[index - 1] === 'غير'))
        .join(' ');
      // A preposition of one letter keeps its long stroke only before a number.
      const joined = before?.replace(/ـ ?/, '') ?? '';
      // The number becomes a word behind the noun and agrees with it: "1 دفعات" turns into "دفعة
      // واحدة".
      if (kind === 'one') return `${joined}${one} ${isFeminine ? 'واحدة' : 'واحد'}${rest}`;
      // The dual stands for the number itself. After a governing word its "ا" becomes "ي", in noun
      // and adjectives alike: "خلال 2 أيام" gives "خلال يومين", and "عمليتا شراء" gives "عمليتي
      // شراء". With nothing before it, "2 قسط" stays "قسطان".
      if (kind === 'two') return joined ? joined + (two + rest).replace(/ا(?=ن?(?: |$))/g, 'ي') : two + rest;
      // The digits stay, so the text before them is kept with its stroke. 0 and 100 match neither
      // "few" nor "many" and take the singular.
      return `${before ?? ''}${count} ${kind === 'few' ? few : kind === 'many' ? many : one}${rest}`;
    },
  );

/** A preposition of one letter joins the word that was put after it: "بـالذهب" becomes "بالذهب". */
export const withJoinedPrepositions = (text: string): string =>
  text.replace(/(?<![ء-ي])لـ ?ال/g, 'لل').replace(/(?<![ء-ي])([بل])ـ ?(?=[ء-ي])/g, '$1');
