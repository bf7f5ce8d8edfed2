// What an Arabic word says only beside the others: "لو" is "if" or "or", "من" "from" or "who", and "صرف" cashes a cheque.
import { isMoneyWord } from '../words/amounts.ts';
import { isGivenName } from '../words/people.ts';
import { spelled, wordSet } from '../words/spelling.ts';
import type { ArabicVerb } from './arabic-verbs.ts';
import { isFigure, isMonth, isPerson, isPurse, isTime, isUnit } from './kinds.ts';
import { type PersianVerb, persianVerb } from './persian-verbs.ts';

/** The place of a word: what was said before it, and what follows. */
export interface Beside {
  readonly isFirst: boolean;
  /** In Persian. */
  readonly before: string;
  readonly isBehindDeed: boolean;
  readonly wordBefore: string;
  /** The whole word, with what is written together with it. */
  readonly typed: string;
  readonly next: string;
  /** What the next words say in Persian. */
  readonly nextSays: string;
  readonly afterNextSays: string;
  /** What the next word tells. */
  readonly deed: ArabicVerb | undefined;
  readonly words: readonly string[];
}

const isPeriod = (said: string) => isTime(said) || /^(?:پارسال|ماه|هفته)/.test(said);
const hasPrice = /^(?:قیمت|طلا|دلار|یورو|سکه|نیم.?سکه|ربع.?سکه)(?!\p{L})/u;
const isToHalf = (word: string) => /^للنصف?$/.test(word);
type When = (beside: Beside) => boolean;

const measure = /(?:گرم|کیلو|مثقال)$/;
const paidWork =
  /^(?:کلاس|ترجمه|ویرایش|تدریس|درس|مقاله|خیاط|کار|لوله|نقاش|تعمیر|برقکار|نجار|مکانیک|نظافت|معلم|آرایشگاه)/;
const [falling, rising] = [/^[یت]?(?:نزل|هبط|انخفض|نخفض|قل|طاح|طیح)/, /^[یت]?(?:زاد|زید|ارتفع|رتفع|صعد|طلع)/];
/** "عطاني", "دزولنا" */
const toMe = /^و?(?:عط|اعط|انط|نط|اهد|دز|جاب|حول).*(?:نی|نا|لی)$/;
const isPriced: When = ({ isFirst, next }) => !isFirst && /^ب/.test(next) && next !== 'بکم';
const thatTime = /^(?:این|فردا|پس‌فردا|ماه|هفته|تا) |(?:شنبه|جمعه|فردا|بعدی?)$/;
const toPay = /^ن(?:دفع|سدد|نط|عط)/;
const asksHowMuch = /^(?:ش[کگ]د|[کچ]م|ش[کگ]ثر|اکثر|اقل|ازید)$/;
const ofLoans = /^(?:ال|لل)?(?:قرض|سلف|ثلاج)/;
const theApp = /^(?:ال)?(?:برنامج|تطبیق)$/;
const fee = spelled('أجرة');
const pays = ({ deed }: Beside) => deed?.verb.past === 'داد' && deed.verb.before === '';
const all = spelled('كل');
const atWork = wordSet('بالدفتر بالمكتب بالدوام بالشغل بالمطعم بالمدرسة');
const daysOf = wordSet('يوم يوما أيام أسبوع أسابيع');
const [himOrHer, onHim] = [wordSet('هو هي'), wordSet('عليه عليها')];
export const denying = wordSet('ما لم لن لا مو مش ليس');
export const excepting = wordSet('غير إلا سوى');

/** The words, when they say it, and what that is; "" says nothing by itself. The first that fits counts. */
const rules: readonly (readonly [words: string, when: When, persian: string])[] = [
  ['أن', () => true, ''],
  // "عطاني مليونين للعيد"
  ['للعيد', ({ words }) => words.some((word) => toMe.test(word)), 'عیدی'],
  ['بدي', ({ deed }) => deed?.tense === 'now', 'میخوام'],
  ['بدنا', ({ deed }) => deed?.tense === 'now', 'میخوایم'],
  // "كم يوم بقي على القسط"
  ['لأجل', ({ before, words }) => /مونده$/.test(before) && words.some((word) => daysOf.has(word)), 'تا'],
  // "شگد ياكلن من الفلوس بالشهر"
  ['بالشهر شهريا', ({ before }) => /^پول/.test(before), 'هر ماه'],
  // "من 1 آذر إلى 15 آذر"
  ['لغاية', ({ nextSays, afterNextSays }) => isTime(nextSays) || (isFigure(nextSays) && isMonth(afterNextSays)), 'تا'],
  // "كم دفعة سددنا من قرض السيارة"
  ['دفعة دفعات', ({ words }) => words.some((word) => ofLoans.test(word)), 'قسط'],
  // "السبت الجاي علينا شي؟"
  [
    'علينا',
    ({ before, nextSays, afterNextSays }) =>
      nextSays === 'چیزی' && (afterNextSays ? thatTime.test(afterNextSays) : thatTime.test(before)),
    'باید بدیم',
  ],
  // "شنو عدنا شيكات لازم تنصرف"
  ['شيكات صكوك', ({ words }) => words.includes('لازم'), 'چک‌ها'],
  // "باچر شي علينا؟"
  ['شي شيء', ({ before, next }) => next === 'علینا' && thatTime.test(before), 'چیزی باید بدیم'],
  ['علينا', ({ before }) => before === 'چیزی باید بدیم', ''],
  // "باچر عدنا شي ندفعه"
  ['عدنا عندنا أكو هناك', ({ nextSays, words }) => nextSays === 'چیزی' && words.some((word) => toPay.test(word)), ''],
  ['شي شيء شيئا', ({ next, wordBefore }) => toPay.test(next) && wordBefore !== '', 'چیزی باید'],
  // "أعلى فاتورة كهرباء", "أغلى وجبة"
  ['أعلى أكبر', ({ nextSays }) => /^(?:قبض|قسط|مبلغ)/.test(nextSays), 'بیشترین'],
  ['أقل أدنى أصغر', ({ nextSays }) => /^(?:قبض|قسط|مبلغ)/.test(nextSays), 'کمترین'],
  [
    'أغلى',
    ({ next, nextSays }) => nextSays !== '' && !/^(?:من|عن|لو|أم|اللی|شی|ما)$/.test(next) && !isTime(nextSays),
    'گرون‌ترین',
  ],
  ['وجبة', ({ nextSays }) => nextSays === 'رستوران', ''],
  // "خرجنه هالشهر أكثر من آبان": what we spent, and nobody went out.
  ['خرجنه خرجنا', ({ words }) => words.some((word) => asksHowMuch.test(word)), 'خرجمون'],
  // "آخر زيارة لطبيب الأطفال"
  ['زيارة', ({ next }) => toDoctor.test(next), ''],
  // "عند الحلاق"
  ['عند', ({ nextSays }) => nextSays !== '' && !isPerson(nextSays), 'برای'],
  // "خالتي أم علي"
  ['أم', ({ nextSays }) => isPerson(nextSays) || isGivenName(nextSays), 'ام'],
  ['ما لم لن لا مو مش ليس', ({ deed, wordBefore }) => deed !== undefined && wordBefore !== all, ''],
  ['رح راح', ({ deed }) => deed?.tense === 'now', ''],
  // "أمير صرف مليون"
  ['صرف', ({ before, nextSays }) => isPerson(before) && isFigure(nextSays), 'خرج کرد'],
  // "منو صرف أكثر"
  ['صرف', ({ before }) => before === 'کی', 'خرج کرده'],
  // "أكو شي انسجل مرتين"
  ['أكو', ({ nextSays, afterNextSays, words }) => nextSays === 'چیزی' && afterNextSays === '' && words.length > 3, ''],
  // "دخلنا أكثر لو صرفنا"
  ['لو', ({ before }) => /(?:بیشتر|کمتر)$/.test(before), 'یا'],
  ['صرفنا', ({ before, words }) => before === 'یا' && words.some((word) => /^دخل/.test(word)), 'خرجمون'],
  // "صعدت لو نزلت"
  ['لو', ({ before, deed }) => /بالا رفت/.test(before) && deed?.verb.past === 'اومد', 'یا'],
  ['لو', ({ isFirst, deed }) => isFirst || deed?.tense === 'then', 'اگه'],
  ['لو', () => true, 'یا'],
  ['من', ({ isFirst, deed }) => isFirst && deed !== undefined, 'کی'],
  // "غدا أمير بالدوام" is his lunch.
  ['غدا', ({ nextSays, words }) => isPerson(nextSays) && words.some((word) => atWork.has(word)), 'ناهار'],
  // "غدا ٤٥٠ ألف", "غدا برا"
  [
    'غدا',
    ({ nextSays, afterNextSays }) =>
      /^(?:بیرون|دیروز|دیشب)/.test(nextSays) || (isFigure(nextSays) && /^(?:$|هزار|میلیون|تومن)/.test(afterNextSays)),
    'ناهار',
  ],
  // "شرينا ماي وكيك" pays no bill.
  ['ماي مي ماء', ({ before }) => /^خرید/.test(before), 'آب معدنی'],
  // "رجعت الحذاء للمحل"
  ['للمحل للمتجر للدكان', ({ words }) => words.some((word) => word.startsWith('رجع')), ''],
  // "على الهدايا والضيوف"
  ['ضيوف الضيوف خطار الخطار', ({ before }) => /^(?:برای|و)$/.test(before), 'مهمونی'],
  // "٤ ملايين آخر دي مال الخياطة"
  ['مال مالت', ({ before }) => isFigure(before) || isMonth(before), 'بابت'],
  // "كيلو من التفاح"
  ['من', ({ before }) => measure.test(before), ''],
  ['منين', pays, 'از کدوم حساب'],
  // "شكد نحتاج بعد لسفرة كيش", "ما رجع بعد"
  ['بعد', ({ next, isBehindDeed }) => next === '' || denying.has(next) || (isBehindDeed && /^ل../.test(next)), 'هنوز'],
  // "بعد شگد نگدر نصرف"
  ['بعد', ({ nextSays }) => /^(?:چقدر|چند)/.test(nextSays), 'دیگه'],
  // "شگد بعد أگدر أصرف"
  ['بعد', ({ deed }) => deed?.verb.past === 'تونست', 'دیگه'],
  // "أصرف مليونين بعد لآخر الشهر"
  ['بعد', ({ nextSays }) => /^تا /.test(nextSays), 'دیگه'],
  // "زادت في الخريف عن الصيف"
  [
    'عن',
    ({ before, nextSays }) => /^(?:پارسال|ماه|هفته)/.test(nextSays) || (isTime(before) && isTime(nextSays)),
    'نسبت به',
  ],
  // "مصروفنا هالشهر زايد عن آذر"
  ['زايد زايدة زائد زائدة', ({ next, afterNextSays }) => next === 'عن' && isPeriod(afterNextSays), 'بیشتر'],
  // "أعطيت مينا قرض مليونين"
  ['قرض دين سلفة', ({ before, nextSays }) => isPerson(before) && isFigure(nextSays), 'قرض'],
  // "عطاني رضا مليون دين"
  ['دين سلف سلفة', ({ before }) => /(?:هزار|میلیون|تومن|نیم)$/.test(before), 'قرض'],
  // "وياه رز ٣٠٠ ألف" after chicken
  ['وياه وياها معه معها', ({ isFirst, deed }) => isFirst && !deed, 'هم'],
  // "شگد صار علينا"
  ['علينا', ({ isBehindDeed, before }) => isBehindDeed && /^(?:شد|خرج شد)/.test(before), 'برامون'],
  ['علينا', ({ deed }) => deed !== undefined, 'باید'],
  ['علينا', ({ nextSays }) => /^پرداخت/.test(nextSays), 'باید بدیم'],
  // "عدنا شي لازم ندفعه"
  ['عدنا عندنا اكو عندي', ({ afterNextSays }) => afterNextSays === 'باید', ''],
  // "وهي شگد عليها"
  ['هو هي', ({ nextSays, words }) => nextSays === 'چقدر' && words.some((word) => onHim.has(word)), 'خودش'],
  ['عليه عليها', ({ before, words }) => before === 'چقدر' && words.some((word) => himOrHer.has(word)), 'بدهکاره'],
  // "جارتنا عليها ٢٥٠ ألف"
  ['عليه عليها', ({ before, nextSays }) => isFigure(nextSays) && before !== '', 'بدهکاره'],
  // "١٢ مليون بدل ٩"
  ['بدل', ({ isFirst, nextSays }) => !isFirst && isFigure(nextSays), 'به جای'],
  // "شنو سجلت اني"
  ['أنا آني', ({ isBehindDeed }) => isBehindDeed, ''],
  ['لنا إلنا النا', ({ isBehindDeed }) => isBehindDeed, 'برامون'],
  ['لي إلي', ({ isBehindDeed }) => isBehindDeed, 'برام'],
  // "احسب لي"
  ['لي لنا', ({ before }) => /(?:کن|بگو|بده|بذار|بساز)$/.test(before), ''],
  // "إذا بعت وحدة"
  ['وحده', ({ before }) => /(?:فروش|خر)\S*$/.test(before), 'یکی'],
  ['وحده', ({ before }) => before === 'بساز', 'یکی'],
  ['وحده', ({ isBehindDeed, words }) => isBehindDeed || words.some((word) => theApp.test(word)), 'خودش'],
  ['عني عنا بدالي بدالنا مكاني', ({ isBehindDeed }) => isBehindDeed, 'جای ما'],
  // "الذهب مالنا" is ours, and "مالنا" alone our money.
  ['مالنا مالنه', ({ wordBefore }) => /^ال/.test(wordBefore), 'خودمون'],
  ['مالنا مالنه', () => true, 'پولمون'],
  ['مالي', ({ wordBefore }) => /^(?:ب|ل)?ال/.test(wordBefore), 'خودم'],
  // In Iraq "يا حساب" is "which account".
  ['يا', ({ nextSays }) => isUnit(nextSays) || isPurse(nextSays) || /^(?:بدهی|وام|قبض)$/.test(nextSays), 'کدوم'],
  // "ضيف مصروف"
  ['ضيف', ({ isFirst }) => isFirst, 'ثبت کن'],
  ['شهر الشهر', ({ nextSays }) => isMonth(nextSays), ''],
  // "يا شهر كان أعلى شهر"
  ['شهر يوم أسبوع', ({ before, words }) => before === 'بیشتر' && new Set(words).size < words.length, ''],
  ['للنص للنصف', () => true, ''],
  // "لنص بهمن"
  ['نص نصف منتصف وسط', ({ nextSays }) => isMonth(nextSays), '15'],
  ['نص نصف', ({ next, before }) => !isMoneyWord(next) && before !== 'و', 'نصف'],
  ['آخر نهاية أواخر', ({ nextSays }) => isMonth(nextSays), 'آخر'],
  ['بداية أوائل مطلع', ({ nextSays }) => isMonth(nextSays), 'اول'],
  // "الخامس من بهمن"
  ['من', ({ before, nextSays }) => /^(?:\d+م?|اول|آخر)$/.test(before) && isMonth(nextSays), ''],
  // "في الخامس من بهمن"
  // "أجل هدف كيش لشهر خرداد"
  ['أجل', ({ isFirst, nextSays }) => isFirst && /^(?:هدف|قسط|چک|موعد|سررسید|سفر)/.test(nextSays), 'عقب بنداز'],
  // "لي عند سجاد مليونان", "علي خمسمية لأبو كاظم"
  ['لي إلي لنا', ({ isFirst, next }) => isFirst && /^(?:عند|بذم[هت]|لاجل)$/.test(next), 'طلب دارم'],
  ['علي علينا', ({ isFirst, nextSays }) => isFirst && /^(?:\d|یک میل|هزار|میلیون)/.test(nextSays), 'بدهکارم'],
  ['عند على', ({ before }) => before === 'طلب دارم', 'از'],
  // "اللي بذمتي لمينا دفعته"
  ['اللي الي', ({ isFirst, nextSays }) => isFirst && /^بدهکار/.test(nextSays), 'اونی که'],
  // "لستة ملايين" is no list.
  ['لستة', ({ next }) => isMoneyWord(next), 'به 6'],
  // "مليونين إلا مية"
  ['إلا', ({ before, nextSays }) => /(?:هزار|میلیون)$/.test(before) && /^(?:\d|ربع)/.test(nextSays), 'الا'],
  // "الساعة ستة إلا ربع", "في التاسعة والربع"
  ['إلا', ({ before, nextSays }) => /\d$/.test(before) && nextSays === 'ربع', 'الا'],
  ['والربع', ({ before }) => /^ساعت \d/.test(before), 'و ربع'],
  // "كل خميس"
  ['كل', ({ nextSays }) => /شنبه$|^جمعه$/.test(nextSays), 'هر'],
  // "ثلاث كيلوات برتقال الكيلو بمية ألف"
  ['الكيلو', isPriced, 'کیلویی'],
  ['الغرام', isPriced, 'گرمی'],
  ['المتر', isPriced, 'متری'],
  ['الوحدة الواحدة الواحد القطعة الحبة', isPriced, 'دونه‌ای'],
  // "سجل إن شيك رضا انصرف"
  ['إن', ({ before }) => before === 'ثبت کن', 'که'],
  [
    'في',
    ({ next, nextSays }) =>
      /م$/.test(nextSays) || /^\d+$/.test(nextSays) || /^(?:منتصف|نهایه|بدایه|اواخر|اوایل|اوائل|مطلع)$/.test(next),
    '',
  ],
  ['أجرة', ({ nextSays }) => /^(?:دکتر|پزشک|دندون)/.test(nextSays), 'ویزیت'],
  // "أجرة السباك" is no fare.
  ['أجرة', ({ nextSays }) => paidWork.test(nextSays), 'دستمزد'],
  ['أجرة', ({ nextSays }) => /^(?:خونه|آپارتمان|مغازه)/.test(nextSays), 'اجاره'],
  ['خل', ({ isFirst, nextSays }) => isFirst && /^(?:بودجه|هدف|سقف)/.test(nextSays), 'بذار'],
  // "إذا نزل الذهب عن ١٥ مليون"
  ['عن', ({ nextSays, words }) => isFigure(nextSays) && words.some((word) => falling.test(word)), 'زیر'],
  ['عن', ({ nextSays, words }) => isFigure(nextSays) && words.some((word) => rising.test(word)), 'بالای'],
  // "خلي مبلغ البيتزا مليون"
  ['خلي سوي حط', ({ nextSays }) => /^مبلغ/.test(nextSays), 'عوض کن'],
  // "دز تقرير هالشهر"
  ['دز أرسل ابعث', ({ nextSays }) => nextSays === 'گزارش', 'نشون بده'],
  // "زيد ميزانية السوبرماركت"
  ['زيد زود ارفع ارفعي', ({ isFirst, nextSays }) => isFirst && /^(?:بودجه|هدف|سقف|مبلغ)/.test(nextSays), 'زیاد کن'],
  [
    'قلل قللي نزل نزلي خفض نقص',
    ({ isFirst, nextSays }) => isFirst && /^(?:بودجه|هدف|سقف|مبلغ)/.test(nextSays),
    'کم کن',
  ],
  // "غير مبلغ الخبز", but "مصروفنا غير الإيجار"
  ['غير', ({ isFirst }) => isFirst, 'عوض کن'],
  // "قبل دفع الإيجار"
  ['دفع سداد', ({ before }) => /^(?:بعد از|قبل از|سررسید|روز|وقت)$/.test(before), 'دادن'],
  // "كيلو ونص بمليون"
  ['كاش كاشا نقد نقدا', ({ before }) => /(?:\d|هزار|میلیون|تومن)$/.test(before), 'نقدی'],
  ['مليون مليونا', ({ before, typed }) => /^ب/.test(typed) || !/(?:\d|نیم|ربع|چند)$/.test(before), 'یک میلیون'],
  // "كنا نشتري"
  ['كنا جنا چنا كنت چنت', ({ deed }) => deed?.tense === 'now', ''],
  ['عندي عندك', ({ before }) => before === 'ثبت کن', ''],
  // "قبل موعد الشيك بيوم"
  // "أين ذهب مالنا"
  ['ذهب', ({ before }) => before === 'کجا', 'رفت'],
];
const byWord = Map.groupBy(
  rules.flatMap(([words, when, persian]) => [...wordSet(words)].map((word) => ({ word, when, persian }))),
  ({ word }) => word,
);

/** Undefined where the tables say it. */
export const saidBeside = (word: string, beside: Beside): string | undefined =>
  byWord.get(word)?.find(({ when }) => when(beside))?.persian;

const isSomebody = (said: string, word: string) => isPerson(said) || isGivenName(word) || isGivenName(said);
const toDoctor = /^لل?(?:دکتور|طبیب|مستشف|عیاده|میکانیک|مصلح|تصلیح|صیانه|غسیل|ورشه)/;
const asking = wordSet('كل شنو شو شكد شگد شقد قديش كم چم وين');
/** A verb, when it means another, and which. */
const verbs: readonly (readonly [verb: RegExp, when: When, persian: string])[] = [
  // "صرف الشيك"
  [/^خرج کرد/, ({ words }) => words.some((word) => /^(?:ال)?(?:شیک|صک|چک)/.test(word)), 'وصول+شد/ش'],
  // "انسحب شيك المدرسة", "تم سحب الشيك"
  [
    /^(?:کم شد|بر داشت)/,
    ({ words }) =>
      words.some((word) => /^(?:ال)?(?:شیک|صک|چک)/.test(word)) && !words.some((word) => /^(?:من|ان)$/.test(word)),
    'وصول+شد/ش',
  ],
  // "شنو عدنا شيكات لازم تنصرف": those we gave.
  [
    /^وصول شد/,
    ({ words }) => words.includes('لازم') && words.some((word) => /^(?:ال)?(?:شیکات|صکوک)/.test(word)),
    'پاس+شد/ش',
  ],
  // "شنو انصرف هالأسبوع", and no cheque
  [
    /^وصول شد/,
    ({ words }) => words.some((word) => asking.has(word)) && !words.some((word) => /^(?:ال)?(?:شیک|صک|چک)/.test(word)),
    'خرج+شد/ش',
  ],
  // "قبضت مليون من الدروس"
  [/^ اومد/, ({ typed, words }) => typed.startsWith('قبض') && words.includes('من'), 'در+اورد/ار'],
  // "بدلت 100 دولار"
  [
    /^(?:عوض|خرج|انتقال) /,
    ({ nextSays, afterNextSays }) => isFigure(nextSays) && /^(?:دلار|یورو|دینار)/.test(afterNextSays),
    'فروخت/فروش',
  ],
  // "طلع من الحساب"
  [/^در اومد/, ({ next, afterNextSays }) => next === 'من' && isPurse(afterNextSays), 'خرج+شد/ش'],
  // "طلع الغدا بمليون", but "طلعت من الترجمة"
  [/^در اومد/, ({ next }) => next !== 'من', 'شد/ش'],
  // "دزيت لحساب نرجس"
  [/^ فرستاد/, ({ words }) => words.some((word) => /^ل(?:ل|ال)?(?:حساب|بطاق|کارت)/.test(word)), 'انتقال+داد/د'],
  // "وديت أمي للدكتور"
  [
    /^ فرستاد/,
    ({ nextSays, next, words }) =>
      words.some((word) => toDoctor.test(word)) ||
      (isSomebody(nextSays, next) && words.some((word) => /^لل/.test(word))),
    'برد/بر',
  ],
  // "أخذت هستي للدكتور"
  [
    /^ گرفت/,
    ({ nextSays, next, words }) => isSomebody(nextSays, next) && words.some((word) => toDoctor.test(word)),
    'برد/بر',
  ],
  // "شلون أضيف زوجي"
  [/^ثبت کرد/, ({ nextSays, next }) => isSomebody(nextSays, next), 'اضافه+کرد/کن'],
  [/^پس‌انداز/, ({ words }) => words.some((word) => /^(?:وین|این|منین)$/.test(word)), 'صرفه‌جویی+کرد/کن'],
  // "عبيت بنزين"
  [/^پر کرد/, ({ words }) => words.some((word) => /بنزین|بانزین|وقود/.test(word)), 'زد/زن'],
  // "أكلنا برة"
  [/^ خورد/, ({ nextSays }) => nextSays === 'بیرون', 'غذا+خورد/خور'],
  // "لو نزلنا المطاعم للنص شگد نوفر"
  [/^ اومد/, ({ typed, words }) => typed.startsWith('نزل') && words.some(isToHalf), 'نصف+کرد/کن'],
  [/^پس‌انداز/, ({ words }) => words.some(isToHalf), 'صرفه‌جویی+کرد/کن'],
  // "كم مرة غسلنا السيارة"
  [/^ شست/, ({ words }) => words.some((word) => /^(?:ال)?سیار/.test(word)), 'کارواش+برد/بر'],
  // "كم مرة نطلب الطعام"
  [/^طلب داشت/, ({ nextSays }) => /^(?:غذا|پیتزا|ناهار|شام|کباب|بیرون)/.test(nextSays), 'سفارش+داد/د'],
  // "المدرسة شگد تريد منا"
  [/^ خواست/, ({ next }) => /^من(?:ا|نا|ی|ه)$/.test(next), 'طلب+داشت/دار'],
  // "صعدت لو نزلت"
  [/^ اومد/, ({ typed, before }) => typed.startsWith('نزل') && before === 'یا', 'پایین+اومد/ا'],
  // "نزل الشيك بالحساب"
  [
    /^ اومد/,
    ({ typed, words }) => typed.startsWith('نزل') && words.some((word) => /^(?:ال)?(?:شیک|صک|چک)/.test(word)),
    'وصول+شد/ش',
  ],
  // "إذا نزل الذهب"
  [/^ اومد/, ({ typed, nextSays }) => typed.startsWith('نزل') && hasPrice.test(nextSays), 'پایین+اومد/ا'],
  // "أول شيك يوصل موعده"
  [/^ رسید/, ({ next }) => /^(?:موعد|استحقاق)/.test(next), 'سررسید+شد/ش'],
  // "مصروفنا اليوم شگد وصل"
  [/^ رسید/, ({ words }) => words.some((word) => /^(?:ال)?(?:مصروف|مصاریف|صرف|انفاق|نفقات)/.test(word)), 'شد/ش'],
  // "شگد خلصنا من الراتب"
  [
    /^تموم شد/,
    ({ next, afterNextSays, words }) => next === 'من' && /^(?:حقوق|پول)/.test(afterNextSays) && words.length > 2,
    'خرج+کرد/کن',
  ],
  // "مينا جابت قسطها"
  [/^ گرفت/, ({ typed, nextSays }) => typed.startsWith('جاب') && /^(?:قسط|پول|قرض|بدهی)/.test(nextSays), 'اورد/ار'],
  // "شيك رضا رجع"
  [
    /^پس داد/,
    ({ typed, nextSays, words }) =>
      /^رجع$/.test(typed) && !/^پول/.test(nextSays) && words.some((word) => /^(?:ال)?(?:شیک|صک|چک)/.test(word)),
    'برگشت+خورد/خور',
  ],
  // "استلمت أجرة الدروس"
  [
    /^ گرفت/,
    ({ next, nextSays, afterNextSays }) =>
      /^(?:دستمزد|پاداش|عیدی)/.test(nextSays) || (next === fee && paidWork.test(afterNextSays)),
    'در+اورد/ار',
  ],
  // "جانا الايجار": it came to us.
  [/^ بود/, ({ typed }) => /^(?:جانا|جانی|جتنا|جتنی)$/.test(typed), 'اومد/ا'],
  // "جابت لي أمي مليون"
  [/^ گرفت/, ({ next }) => /^(?:لی|لنا)$/.test(next), 'داد/د'],
];

export function verbBeside({ verb, isToUs }: ArabicVerb, beside: Beside): PersianVerb {
  // "جابولي معاشي"
  if (isToUs && verb.past === 'گرفت') return persianVerb('داد/د');
  const other = verbs.find(([form, when]) => form.test(`${verb.before} ${verb.past}`) && when(beside));
  return other ? persianVerb(other[2]) : verb;
}
