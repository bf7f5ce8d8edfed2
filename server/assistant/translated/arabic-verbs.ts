// Arabic verbs in all their forms, with the Persian for them: "دفعناها" is "دادیم", "ندفع" "میدیم" and "رح ندفع" the same.
import { spelled } from '../words/spelling.ts';
import { type PersianVerb, persianVerb, type Tense, type Who } from './persian-verbs.ts';

/**
 * Each verb as "he did : I did, without its ending : he does, without its beginning"; where one is said, all are like it, but for
 * the "ا" with which it begins.
 */
const table = `
  خرج+کرد/کن | صرف أنفق:أنفق:نفق بذر
  خرج+شد/ش | كلف
  داد/د | دفع -:وفي:- >أعطى:أعطي:عطي >عطى:عطي:عطي >انطى:انطي:نطي سدد منح >نطى:نطي:نطي
  گذاشت/ذار | حط:حطي:حط وضع:وضع:ضع خلى:خلي:خلي
  رفت/ر | راح:رح:روح ذهب مشى:مشي:مشي
  سفر+رفت/ر | سافر
  بیرون+رفت/ر | خرج
  در+اومد/ا | طلع
  شد/ش | صار:صر:صير أصبح:أصبح:صبح
  پرداخت+کرد/کن | سد:سدي:سد -:-:وفي
  پرداخت+شد/ش | اندفع:اندفع:ندفع انسدد:انسدد:نسدد انسد:انسد:نسد
  وصول+شد/ش | انصرف:انصرف:نصرف تحصل
  ثبت+شد/ش | تسجل انسجل:انسجل:نسجل
  خرید/خر | اشترى:اشتري:شتري شرى:شري:شري شرا:شري:شري ابتاع -:قصي:- -:گصي:-
  گرفت/گیر | جاب:جب:جيب أخذ:أخذ:اخذ أخذ:أخذ:خذ استلم حصل استأجر خذى:خذي:اخذ -:خذ:-
  طلب+داشت/دار | طالب -:-:طلب
  سفارش+داد/د | طلب:طلب:-
  خورد/خور | أكل:أكل:اكل شرب تناول
  ناهار+داد/د | >غدى:غدي:غدي
  شام+داد/د | >عشى:عشي:عشي
  ناهار+خورد/خور | تغدى:تغدي:تغدى
  شام+خورد/خور | تعشى:تعشي:تعشى
  صبحونه+خورد/خور | فطر تريگ
  فروخت/فروش | باع:بع:بيع
  رسید/رس | وصل وصل:وصل:صل بلغ توصل
  به موقع+رسید/رس | لحق
  رسید/رس | كفى:كفي:كفي
  اومد/ا | إجا:اجي:جي أجا:اجي:جي أجى:اجي:جي اجه:اجي:جي جاء:جئ:جيء نزل دخل قبض
  در+اورد/ار | كسب ربح
  قرض+داد/د | >سلف >أقرض:أقرض:قرض >أعار:أعر:عير >داين
  بدهکار+بود/- | -:-:دين
  قرض+گرفت/گیر | استقرض استعار:استعر:ستعير استلف تسلف اقترض استدان:استدن:ستدين تداين
  پس+داد/د | رجع أرجع:أرجع:رجع رد:ردي:رد أعاد:أعد:عيد
  پس+گرفت/گیر | استرد:استردي:سترد استرجع
  پس‌انداز+کرد/کن | وفر ادخر:ادخر:دخر حوش
  کنار+گذاشت/ذار | ضم:ضمي:ضم عزل خبى:خبي:خبي
  جمع+کرد/کن | جمع لم:لمي:لم صمد
  واریز+کرد/کن | أودع:أودع:ودع
  انتقال+داد/د | حول نقل
  فرستاد/فرست | دز:دزي:دز أرسل:أرسل:رسل بعث ودى:ودي:ودي
  بر+داشت/دار | سحب
  تموم+شد/ش | خلص انتهى:انتهي:نتهي كمل نفد اكتمل
  پایین+اومد/ا | طاح:طح:طيح
  پیدا+کرد/کن | لگى:لگي:لگي لقى:لقي:لقي وجد:وجد:جد
  تحمل+کرد/کن | تحمل
  تموم+کرد/کن | أنهى:أنهي:نهي
  رد+شد/ش | تجاوز عبر تعدى:تعدي:تعدى عدى:عدي:عدي تخطى:تخطي:تخطى
  بالا+رفت/ر | زاد:زد:زيد ارتفع صعد غلى:غلي:غلى
  کم+شد/ش | انخفض قل:قلي:قل هبط انخصم:انخصم:نخصم انسحب:انسحب:نسحب
  کم+کرد/کن | قلل خفض نقص
  تونست/تون | قدر استطاع:استطع:ستطيع تمكن أمكن گدر
  خواست/خوا | أراد:أرد:ريد بغى:بغي:بغي ودّ نوى:نوي:نوي
  دونست/دون | عرف علم درى:دري:دري
  گفت/گ | قال:قل:قول حچى:حچي:حچي حكى:حكي:حكي
  خبر+داد/د | خبر أخبر
  ارزید/ارز | ساوى:ساوي:ساوي -:-:سوى
  ساخت/ساز | سوى:سوي:سوي أنشأ
  کرد/کن | عمل فعل
  نوشت/نویس | كتب
  ثبت+کرد/کن | سجل أضاف:أضف:ضيف أدخل:أدخل:دخل قيد
  پاک+کرد/کن | حذف مسح
  عوض+کرد/کن | غير بدل عدل صحح
  تعمیر+شد/ش | تصلح انصلح:انصلح:نصلح
  حذف+کرد/کن | شال:شل:شيل
  تعمیر+کرد/کن | صلح أصلح:أصلح:صلح
  شست/شور | غسل
  چاپ+کرد/کن | طبع
  پر+کرد/کن | عبى:عبي:عبي ملأ:ملأ:ملأ فول
  شارژ+کرد/کن | شحن
  رزرو+کرد/کن | حجز
  درس+داد/د | درس
  قطع+شد/ش | انقطع:انقطع:نقطع
  زندگی+کرد/کن | عاش:عش:عيش
  خسته+شد/ش | تعب زهق
  دید/بین | شاف:شف:شوف رأى:رأي:رى راجع
  بود/ش | كان:كن:كون چان:چن:كون جان:جن:كون
  موند/مون | بقى:بقي:بقى ظل:ظلي:ظل ضل:ضلي:ضل
  داشت/دار | ملك امتلك
  صبر+کرد/کن | انتظر صبر تأنى
  لازم+داشت/دار | احتاج:احتج:حتاج
  حساب+کرد/کن | حسب
  دیر+کرد/کن | تأخر
  عقب+انداخت/نداز | أجل:أجل:ؤجل
  عقب+افتاد/فت | تأجل
  فروش+رفت/ر | انباع:انباع:نباع انبيع:انبيع:نبيع
  ترک+کرد/کن | بطل ترك
  شریک+شد/ش | شارك
  شروع+کرد/کن | بدأ:بدأ:بدأ بدى:بدي:بدي
  قول+داد/د | >وعد
  تمدید+کرد/کن | جدد
  اجاره+داد/د | أجر:أجر:أجر
  باز+کرد/کن | فتح
  یاد+رفت/ر | نسى:نسي:نسى
  سررسید+شد/ش | استحق:استحق:ستحق
  زنگ+زد/زن | اتصل خابر
  زد/زن | ضغط كبس
  زیارت+کرد/کن | زار:زر:زور
  فکر+کرد/کن | ظن:ظني:ظن اعتقد توقع
  ترسید/ترس | خاف:خف:خاف
  نشون+داد/د | طالع ورى:وري:وري
  دعوت+کرد/کن | عزم
  قطع+کرد/کن | قطع
  کار+کرد/کن | اشتغل:اشتغل:شتغل
  تخفیف+داد/د | خصم
  تقسیم+کرد/کن | قسم
  خراب+شد/ش | خرب عطل
  شکست/شکن | انكسر:انكسر:نكسر كسر
  کمک+داد/د | تبرع تصدق
  عیدی+داد/د | >أهدى:أهدي:هدي >عيد
  گم+شد/ش | ضاع:ضع:ضيع
  اشتباه+کرد/کن | غلط أخطأ
`;

/**
 * One reading of a word, put together by inForm from a stem and the letters around it. A word may
 * have several, so what is said here holds for that reading alone.
 */
export interface ArabicVerb {
  readonly verb: PersianVerb;
  readonly tense: Tense;
  /**
   * The ending decides first, then the letter a present form begins with. "She" counts as 'he',
   * and so does the "you" of a present with "ت", unless the ending makes it 'they'.
   */
  readonly who: Who;
  /** "دفعت" is "I paid" and "she paid". */
  readonly isOpen: boolean;
  /** "أعطيت رضا": whom it was done to stands right behind it. */
  readonly isToWhom: boolean;
  /** "عطانا": to us. */
  readonly isToUs: boolean;
  /** "نطلبه", "دفعناها": of what or whom was spoken. */
  readonly hasObject: boolean;
}

/**
 * A run of letters found inside a word, with what may stand behind it. One verb of the table gives
 * several, as its letters change with the person and the tense.
 */
interface Stem {
  readonly verb: PersianVerb;
  readonly isToWhom: boolean;
  /**
   * Tried on the letters behind the stem; where it fails, the stem does not count. The same
   * pattern serves many words, so it must not get the g or y flag, with which exec would go on
   * from its last place.
   */
  readonly endings: RegExp;
  readonly tense: Tense;
  /** Who it is, where the ending does not tell. */
  readonly who?: Who;
}

/**
 * What hangs on behind the person, in this order: the thing, then "us" or "me", then others. The $
 * makes the whole rest of the word fit, or a longer word would pass for a verb by its first
 * letters.
 */
const whom = '(?<it>ه|ها|هم|هن|ک|کم)?(?<us>لی|لنا|نی|نا)?(?:له|لها|لهم|لک|لکم|لو|لون)?$';
/**
 * One of the three persons has to be there, so a bare stem is never read as ours. "تم" is first
 * tried as "ت", fails on the "م" left over, and then fits as "you".
 */
const ours = new RegExp(`^(?:(?<me>ت)|(?<we>نا|نه$)|(?<you>تم|توا|تو|تی))(?:${whom}|(?:و)?(?<him>ه|ها|هم|هن)$)`);
// "الفلوس صارن": in the south many things are spoken of as women are.
const theirs = new RegExp(`^(?:ت|(?<they>وا|و|ون|ن(?=$)))?${whom}`);
/**
 * "ن" is "they" only at the very end, so "نه" is not taken for "they" with an object.
 */
const does = new RegExp(`^(?<they>ون|وا|و|ن(?=$))?(?:ین|ی)?${whom}`);
/** "بندفع", "سندفع", "دندفع", "حندفع" say when. */
const beginning = /^(?:[بمدسه]|ح?ت|راح|رح)?(?<own>[انیت])$/;
/**
 * "ت" begins both "she" and "you", and is told as 'he'. A plural ending still wins: "يدفعون"
 * begins as 'he' and comes out as 'they'.
 */
const persons: Readonly<Record<string, Who>> = { ا: 'me', ن: 'we', ی: 'he', ت: 'he' };

type Stems = Map<string, Stem[]>;
/**
 * Stems of one letter are dropped, and with them the "-" that marks a form the table leaves out.
 * Others are appended, as verbs may share a stem, and readings come out in the order of the table.
 */
const add = (stems: Stems, stem: string, own: Stem) =>
  stem.length > 1 && stems.set(stem, [...(stems.get(stem) ?? []), own]);
/**
 * Past stems and present stems are kept apart, because only the present needs a beginning such as
 * "ن" before it.
 */
const [done, doing]: readonly [Stems, Stems] = [new Map(), new Map()];
for (const line of table.trim().split('\n')) {
  const [persian = '', verbs = ''] = line.split('|').map((part) => part.trim());
  const verb = persianVerb(persian);
  for (const one of verbs.split(' ')) {
    // "أعاد:أعد:عيد" gives all three forms. "استلم" alone gives itself twice and "ستلم" for the
    // present, so that "يستلم" is found once its "ي" is taken off.
    const [past = '', first = past, present = past.replace(/^ا/, '')] = one.replace('>', '').split(':').map(spelled);
    const stem = { verb, isToWhom: one.startsWith('>') };
    add(done, first, { ...stem, endings: ours, tense: 'then' });
    // "استدنا"
    if (/ن$/.test(first)) add(done, first.slice(0, -1), { ...stem, endings: /^(?<we>نا)$/, tense: 'then' });
    add(done, past, { ...stem, endings: theirs, tense: 'then', who: 'he' });
    // "اشترت", "عطوا" leave out the last letter, and "عطانا" has another.
    if (/[یا]$/.test(past)) {
      add(done, past.slice(0, -1), {
        ...stem,
        endings: /^(?:ت|(?<they>وا|و|ن))(?:نا|نی|لی|لنا|ه|ها)?$/,
        tense: 'then',
        who: 'he',
      });
      // "عطى" becomes "عطا", and the "نا" left of "عطانا" tells that it was to us. An ending is
      // required here, and behind "نا" or "ني" more letters may follow.
      add(done, `${past.slice(0, -1)}ا`, {
        ...stem,
        endings: /^(?:(?<us>نا|نی)|(?:ه|ها|هم)$)/,
        tense: 'then',
        who: 'he',
      });
    }
    add(doing, present, { ...stem, endings: does, tense: 'now' });
    if (/ی$/.test(present)) {
      // "يشترون" has lost the last letter of "شتري", so the shorter stem is held too, but for the
      // plural endings alone.
      add(doing, present.slice(0, -1), { ...stem, endings: /^(?<they>ون|وا|و)$/, tense: 'now' });
      // "يبقالنا"
      add(doing, `${present.slice(0, -1)}ا`, { ...stem, endings: does, tense: 'now' });
    }
  }
}

function inForm(
  { verb, isToWhom, endings, tense, who }: Stem,
  rest: string,
  before: Who | undefined,
): ArabicVerb | undefined {
  const match = endings.exec(rest);
  if (!match) return;
  // A pattern has only some of these groups, and those it lacks are undefined, just like those
  // that did not take part.
  const { me, we, you, they, it, us, him } = match.groups ?? {};
  const own: Who | undefined = me ? 'me' : we ? 'we' : you ? 'you' : they ? 'they' : undefined;
  return {
    ...{ verb, isToWhom, tense, who: own ?? before ?? who ?? 'he' },
    ...{ isOpen: me !== undefined, isToUs: us !== undefined, hasObject: (it ?? him) !== undefined },
  };
}

/**
 * Past readings come before present ones, and longer stems before shorter. Nothing is sifted:
 * "دفعنا" gives "we paid" and then "he paid us", and a stem listed twice, such as "وصل", gives
 * equal readings twice.
 */
function* readVerb(word: string): Iterable<ArabicVerb> {
  for (let to = word.length; to > 1; to--) {
    for (const stem of done.get(word.slice(0, to)) ?? []) {
      const found = inForm(stem, word.slice(to), undefined);
      if (found) yield found;
    }
  }
  // The first one to three letters are tried as the beginning: "ن" in "ندفع", "بن" in "بندفع". The
  // stem behind it keeps at least two letters, as shorter ones are never stored.
  for (let from = 1; from <= 3; from++) {
    const own = beginning.exec(word.slice(0, from))?.groups?.own;
    if (!own) continue;
    for (let to = word.length; to > from + 1; to--) {
      for (const stem of doing.get(word.slice(from, to)) ?? []) {
        // "انصرف": it was cashed, and nobody says "I am cashed".
        if (own === 'ا' && stem.verb.past === 'شد' && done.has(word)) continue;
        const found = inForm(stem, word.slice(to), persons[own]);
        if (found) yield found;
      }
    }
  }
}

/**
 * Words already read, with the empty lists of those that are no verbs, so these are not searched
 * again either. The lists are handed out as they are, hence readonly.
 */
const known = new Map<string, readonly ArabicVerb[]>();

/** All that it may be: "اشتري" is "he bought" and "I buy". Nothing for what is no verb of the table. */
export function arabicDeeds(word: string): readonly ArabicVerb[] {
  const held = known.get(word);
  if (held) return held;
  const all = /^[\da-z]/.test(word) ? [] : [...readVerb(word)];
  // Emptied as a whole when it has grown too large, which costs only reading the words anew.
  if (known.size > 20_000) known.clear();
  known.set(word, all);
  return all;
}

/** "أريد تغيير الميزانية": what somebody wants to do. */
const wanted = `
  عوض+کرد/کن | تغيير تعديل تبديل تصحيح
  ثبت+کرد/کن | تسجيل إضافة إدخال
  پاک+کرد/کن | حذف مسح إلغاء
  خرید/خر | شراء
  فروخت/فروش | بيع
  داد/د | دفع سداد تسديد إعطاء
  پس‌انداز+کرد/کن | توفير ادخار
  دونست/دون | معرفة
  دید/بین | رؤية مشاهدة
  ساخت/ساز | إنشاء وضع
  انتقال+داد/د | تحويل نقل
  بر+داشت/دار | سحب
  خرج+کرد/کن | إنفاق صرف
  تمدید+کرد/کن | تجديد
  چاپ+کرد/کن | طباعة
  زنگ+زد/زن | اتصال الاتصال
  پس+داد/د | إرجاع إعادة رد
  فرستاد/فرست | إرسال
  رزرو+کرد/کن | حجز
`;
/**
 * Verbal nouns, each under its spelled form; if two rows had the same noun, the later would win.
 */
const byNoun = new Map(
  wanted
    .trim()
    .split('\n')
    .flatMap((line) => {
      const [persian = '', nouns = ''] = line.split('|').map((part) => part.trim());
      return nouns.split(' ').map((noun) => [spelled(noun), persianVerb(persian)] as const);
    }),
);
/**
 * The word is looked up whole and must be spelled already. No article or ending is taken off here,
 * so "الاتصال" has its own entry beside "اتصال".
 */
export const wantedIn = (word: string): PersianVerb | undefined => byNoun.get(word);
