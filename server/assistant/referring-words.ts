// The words that go back to what was just told, "half", "the second", "whose", and what a sentence says beside them.
import { timeWords } from './slots/time-words.ts';
import { formsOf } from './words/endings.ts';
import { numberAt } from './words/numbers.ts';
import { isGivenName } from './words/people.ts';
import { wordSet, wordsOf } from './words/spelling.ts';

/** They stand in every question, and point to what was said. */
const small = wordSet(
  [
    'تومن تومان toman و هم یا که بهش بهشون بودم بودیم سر مدت اونم اینم رو را این اون آن همین همون اینو اونو اینا اونا اینها اونها آنها ازش ازشون از به در تو توی توش داخلش برای برا واسه پس یعنی نسبت خب خوب حالا الان راستی لطفا لطفاً همینو همونو همینطور چطور چطوره اونوقت دیگه اگه اگر بر اصلا اصن',
    'طور می میشه میشن میشند میشد میشود شد شده شدن شود شه بشه بود بودن بوده است هست هستش ه باشه میگیره میکنه میاد داره دارن داریم دارم نداریم ندارم نداره داشتیم داشتم باید بده بدن بدهند ایشان ایشون حدودا حدودی تقریبا برام برامون بهمون واسمون دستمون کنیم کن کنید می‌ارزه میارزه ارزه ارزد ارزن ارزند ارزش ارزشش ارزششون گرفته میگیرن مون تا تاش بینمون بینشون',
    'دقیقا دقیقاً اومده دراومده اتفاقا اتفاقاً مثلا مثلاً افتاده میفته میوفته می‌افته چی چی‌چی چیه چیست چه کسی مقدار میزان رقمش عدد یکی یکیش پای هارو هامو هاشو همشون همه‌شون کردیم کردم کرده بگو بگید بگین بگویید بفرمایید بین بفروشیم بفروشم بفروشیمش',
    'only فقط تهش gets money same else but anyone anybody any not counting came get sold and so then ok okay now i than the a an is are was were be been thats that’s that this these those it its they them their of what whats how about do does one ones on for us in to into tell me please come comes make makes just by worth between will would if up using roughly about sell bring net gross',
    'may might must shall can could should they he she him her his hers as well also too still yet already again ever never even really actually maybe perhaps probably quite very like lol btw pls kindly exactly currently till until under over off onto within towards here there any at',
    'بيه بيها يجي و لحالو لحاله لحالها بس هيك كمان شو شنو وش ايش إيش اللي يلي هو هي هذا هذه ذلك منها منه منهم عليها عليه عليهم فيها فيهم فيهن بيناتهم بيناتهن بينهم بينهن بینشون بینشان واحد واحدة وحدة بين بيننا بينهم بينهما ما ماذا هل كان كانت يساوي يسوى يصبح يكون تكون يبلغ صار يصير تصير يصيرن طيب في من على عن والذي الذي لو إذا يعني الشي الشيء تقريبا كانوا كنا كنت صاروا طلعوا طلعت هاد هاي بالضبط بالظبط بعنا بعت نبيع أبيع سحبنا سحبت نسحب أسحب بيطلعلي بيطلع بتطلع يطلعلي يطلع يطلعن',
  ].join(' '),
);

const roles = {
  half: 'نصف نیم نیمی half نص نصها نصه',
  third: 'ثلث',
  quarter: 'ربع quarter',
  percent: 'درصد percent percentage share بالمئة بالمية بالمائة نسبة نسبته نسبتها سهم حصة',
  together:
    'جمع جمعا کلا کلاً جمعا درمجموع مجموع مجموعا سرجمع باهم رویهم together altogether combined total sum معا سوا المجموع مجموعهم مجموعها إجمالا الإجمالي بالمجموع',
  pair: 'جفتش جفتشون جفتمون هردومون هردوشون دوتا دوتاش هردو هردوتا both كلاهما كليهما',
  mean: 'میانگین متوسط معدل average avg mean المعدل المتوسط',
  difference: 'فرق اختلاف تفاوت difference gap الفرق هالفرق الفارق',
  person: 'نفری نفر سرانه تقسیم person people head us split divide divided للفرد فرد شخص للشخص أشخاص اقسم مقسوم',
  times: 'بار دفعه time times مرة',
  each: 'هر دونه‌ای دانه‌ای each every per لكل',
  others: 'بقیه مابقی باقی دیگری others other rest الباقي الباقية البقية الآخر الأخرى',
  newest: 'آخری آخرین last الأخير الأخيرة',
  before: 'قبل قبلی پیش before previous السابق قبله قبلها قبلو',
  after: 'بعد بعدی after next following التالي بعده بعدو بعدها يليه يليها القادم القادمة الجاي الجاية',
  more: 'بیشتر رشد more growth أكثر أكتر',
  fewer: 'کمتر less أقل',
  most: 'بیشترین بزرگتر بزرگترین گرونتر گرونترین گرانتر گرانترین سنگینتر dearest dearer priciest pricier costliest costlier most biggest bigger largest larger highest higher أكبر الأكبر الأكثر أعلى الأعلى أغلى الأغلى اغلى معظم أغلب اغلب',
  least:
    'کمترین کوچکتر کوچکترین کوچیکتر کوچیکترین ارزونتر ارزونترین ارزانترین least smallest smaller lowest lower cheaper cheapest أصغر الأصغر الأقل أرخص الأرخص ارخص',
  best: 'بهترین بهتر best better أفضل احسن أحسن',
  worst: 'بدترین بدتر worst worse أسوأ اسوأ',
  soonest: 'زودتر نزدیکتر نزدیکترین soonest sooner closest closer nearest nearer earliest earlier أقرب الأقرب أولا',
  latest: 'دیرتر دیرترین latest later',
  wages: 'حقوق درآمد دخل wage wages salary salaries income راتب رواتب الراتب الدخل دخلنا',
  all: 'کل همه خرج مخارج spending expenses everything all المصروف مصروف المصاريف مصاريف مصاريفنا كل الكل كلها كله كلهن كلهم كلشي كلو',
  list: 'لیست فهرست ریز جزئیات تفکیک جداگانه list details breakdown itemised itemized separately قائمة تفاصيل بالتفصيل اعرض',
  bill: 'قبض فاتورة الفاتورة bill installment payment',
  plus: 'با جزو جزوش شامل شاملش يشمل تشمل ضمن ضمنها بعلاوه باضافه اضافه with plus including include includes included add مع',
  minus: 'منهای منها‌ی بدون minus without excluding دون ناقص',
  own: 'ما من our my mine we لنا لي',
  left: 'باقیمانده باقیمونده باقی‌مانده باقی‌مونده مانده مونده میمونه می‌مونه میماند می‌ماند مونه ماند موند left stays missing remaining remained remains باقي متبقي المتبقي بقي يبقى بيبقى كيبقى يضل بيضل بضل',
  which: 'کدوم کدام which who whom ياهو أي أيهم أيهما أيها مين',
  unit: 'روز هفته ماه فصل سال day week month season year يوم أسبوع شهر سنة اليوم الأسبوع الشهر السنة',
  rate: 'روزی روزانه هفته‌ای هفتگی ماهی ماهانه سالی سالانه daily weekly monthly yearly يوميا أسبوعيا شهريا سنويا بالشهر بالأسبوع باليوم بالسنة',
  amount:
    'چقدر چقد چقدره چقده چند چنده چندتا مبلغ مبلغش مبالغ much many cost costs بيش كم چم جم شحال قديش بقديش قداش شكد شگد قديش كام بكام بكم قيمة قيمته قيمتها قيمتهم',
  when: 'کی موعد سررسید تاریخ when date due since وينتا إمتى ايمتى شوكت متى موعد تاريخ منذ',
  account: 'حساب کارت account card حساب بطاقة',
  why: 'مال بابت چرا کیه صادرکننده whose issuer why for لمن لماذا',
  paid: 'داد دادم دادیم بدیم بدم بدهم بدهیم دیم پاس داده رفت رفته پرداخت برداشته برداشت میره کم کسر paid given did from out went pay use used spent spend صرف صرفت ينصرف تنصرف دفع دفعنا دفعت أدفع ادفع ندفع دفعنالو دفعتلو دفعناله دفعتله عطيناه عطيتو عطيته انطي ننطي تم',
} as const;
export type Role = keyof typeof roles;

const rolesByWord = new Map<string, Role>(
  (Object.keys(roles) as Role[]).flatMap((role) => [...wordSet(roles[role])].map((word) => [word, role] as const)),
);
/** "بذار روش", "add … on top", "زيد عليها" */
const more =
  /(?<!\p{L})(?:(?:بذار|بزار|بگذار|بریز)\p{L}*\s+(?:روش|سرش|روی آن)|(?:روش|سرش|روی آن)\s+(?:بذار|بزار|بگذار|بریز)\p{L}*|اضافه(?:\s?اش|ش)?\s+(?:کن|بشه|شود)\p{L}*|هم\s+حساب\s+کن\p{L}*|جمع\s+(?:کن|بزن)\p{L}*|add(?:ing)?|(?:put|throw) in|on top|count(?:ing)? in|[ضزأا]\p{L}?يف\p{L}*|زيد\p{L}*|[إا]حسب\p{L}* مع\p{L}*)(?!\p{L})/giu;
/** "حسابش نکن", "take off", "اطرح" */
const less =
  /(?<!\p{L})(?:(?:کم|کسر)(?:ش|شون)?\s+کن\p{L}*|(?:حساب|جمع)(?:ش|شون)?\s+نکن\p{L}*|نشما?ر\p{L}*|(?:رو|را)\s+(?:نگیر|نمی\u200c?گ)\p{L}*|کنار\s+ب?گ?ذار\p{L}*|skip(?:ping)?|(?:take|taking|leave|leaving) (?:off|out|away)|(?:don['’]?t|do not|not) count(?:ing)?|deduct(?:ing)?|subtract(?:ing)?|[إا]طرح\p{L}*|[إا]خصم\p{L}*|(?:لا|ما)\s+ت?حسب\p{L}*|شيل\p{L}*)(?!\p{L})/giu;
/** It is asked whether something is part of the sum. */
export const includes =
  /(?<!\p{L})(?:(?:توش|داخلش|توشون|جزو(?:ش| این| اون)?)(?:ه|ن| هست\p{L}*)|هست\p{L}* (?:توش|داخلش|جزوش)|حساب (?:کرد(?:ی|ین|ید|ه)|شده)|شامل\p{L}*|(?:does|did|do|is|are) (?:that|this|it|you|those|these) (?:also |already )?(?:count(?:ing)?|includ\p{L}+)|includ(?:es?|ed|ing)|[يت]شمل\p{L}*|ضمن\p{L}*|محسوب\p{L}*|داخل[ةه]? (?:في|ضمن)\p{L}*|(?<=^(?:and |so |but )?(?:is|are|was|were) .+ )in (?:that|there|it|this))(?!\p{L})/iu;
/** "وهاد غير الكهربا؟", "is that without the rent?" */
export const apartFrom =
  /^(?:(?:and|و|یعنی|يعني)\s)?(?:و?(?:هاد|هادا|هذا|هيدا|هاي|این|اینا)|is (?:this|that|it))\s+(?:غیر|غير|بدون|بلا|جدا|without|apart from|besides|not counting)(?:\s+از)?(?!\p{L})/iu;
/** Two words that say one thing. */
const phrases = [
  // Before "رو" that is fish, and no "a month".
  [/(?<!\p{L})ماهی(?=\s+(?:رو|را)(?!\p{L}))/gu, 'قزل‌آلا'],
  // "طلا هم توشه؟", "does that count the car?"
  [includes, 'شامل'],
  [apartFrom, 'شامل'],
  [/(?<=[؟?.]\s)(?:if not|اگه نه|اگر نه|[إا]ذا لا)(?!\p{L}).*$/iu, ''],
  [/(?<!\p{L})آب\s+(?:می\u200c?)?خور\p{L}*/gu, 'چقدر'],
  // "کم‌خرج‌ترین ماه"
  [/(?<!\p{L})کم[ \u200c]?(?:خرج|هزینه)[ \u200c]?تر(?:ین)?(?!\p{L}{2})/gu, 'کمترین'],
  [/(?<!\p{L})پر[ \u200c]?(?:خرج|هزینه)[ \u200c]?تر(?:ین)?(?!\p{L}{2})/gu, 'بیشترین'],
  // Overtime adds nothing up.
  [/(?<!\p{L})اضافه[ \u200c]?کار(?=\p{L}|$|[\s؟?])/gu, 'اضافهکار'],
  [more, 'بعلاوه'],
  [less, 'منهای'],
  [/(?<!\p{L})(?:نشو?ا?ن|نمایش) (?:بد|ده)\p{L}*|(?<!\p{L})show (?:me|us)(?!\p{L})/giu, 'بگو'],
  [
    /(?<!\p{L})(?:(تک|یکی|دونه|جدا)[ \u200c]\1|one by one|break(?:ing)? (?:it|that|this|them|those) down|(?:(?:by|per|به تفکیک|ب?حسب|لكل) (?:each |every |هر |كل )?(?:ال)?(?:accounts?|cards?|حساب|کارت|بطاقة))|(?:واحد|وحد)[ةه]? (?:واحد|وحد)[ةه]?)(?!\p{L})/giu,
    'list',
  ],
  [/(?<!\p{L})(?:(?:بار|دفعه) آخر|آخر (?:مر|دفع)[ةه])(?!\p{L})/gu, 'آخرین بار'],
  [/روی?\s+هم(?!\p{L})|مع\s+بعض\p{L}*/gu, 'رویهم'],
  [
    /(?<!\p{L})(?:هر\s+دو(?:تا)?(?:ش|شون)?(?!\p{L}|\s(?:روز|هفته|ماه|سال)(?!\p{L}))|both of us|the two(?= of them|[\s?]*$))/giu,
    'both',
  ],
  [
    /(?<!\p{L})(?:(?:all|the) (three|four|five)(?= of them|[\s?]*$)|هر\s+(سه|چهار|پنج)(?!\p{L}|\s(?:روز|هفته|ماه|سال)))/giu,
    '$1$2 باهم',
  ],
  // "این چک را به چه کسی داده‌ایم؟"
  [/(?<!\p{L})به\s+(?:چه\s+)?(?:کسی|کی)(?!\p{L})/gu, 'کیه'],
  [/با\s+هم(?!\p{L})/gu, 'باهم'],
  [
    /(?<!\p{L})(?:واسه|برای?|سر)\s+چ(?:ه(?! کس)|ی(?:ه|\sبوده?)?)(?!\p{L})|what (?:was|is|were|are) (?:it|that|this|they)(?: loan| debt| cheque)? for(?!\p{L})/giu,
    'بابت',
  ],
  // "بیشترش چی بود"
  [/(?<!\p{L})بیشترش(?= (?:چی|کجا))/gu, 'بیشترین'],
  // "What may I spend a day?" is asked of the budget just told.
  [/(?<!\p{L})خرج(?= کن)/gu, ''],
  [/(?<!\p{L})از همه(?= (?:بیش|کم)تر(?!\p{L}))/gu, ''],
  [/من\s+أي(?!\p{L})/gu, 'أي'],
  [/(?<!\p{L})في\s+ال(?:مية|ميه|مئة|مائة)(?!\p{L})/gu, 'بالمية'],
  [/(?:اون|آن|اونیکی)\s+یکی(?!\p{L})/gu, 'دیگری'],
  [/(?<!\p{L})an?(?= (?:day|week|month|year)(?!\p{L}))/giu, 'per'],
  [/(?<!\p{L})در(?=\s+(?:روز|هفته|ماه|سال)(?!\p{L}))/gu, 'هر'],
  [/(?<!\p{L})(?:في(?=\s+(?:ال)?(?:يوم|أسبوع|شهر|سنة)(?!\p{L}))|كل(?=\s+مرة(?!\p{L})))/gu, 'لكل'],
  [/(?<!\p{L})اون\s?وقت(?=\s.*مونه)/gu, 'بعدش'],
  [/(?<=(?<!\p{L})و?ال)ت(?=اني[ةه]?(?!\p{L}))/gu, 'ث'],
  [/(?<!\p{L})a third(?!\p{L})/giu, 'ثلث'],
  [/(?<!\p{L})runner-?\s?up(?!\p{L})/giu, 'second'],
  [/(?<=(?<!\p{L})(?:most|least))\s+(?:expensive|costly)(?!\p{L})/giu, ''],
  [/(?<!\p{L})to whom(?!\p{L})/giu, 'whose'],
  [/^(?:and )?by how much(?=\s*\?*$)|^و?ب(?:قد(?:يش|ر كم|ي[هة])|ش[كگ]د)(?=\s*[؟?]*$)/iu, 'difference'],
  [/(?<!\p{L})(?:all up|all told|in all|all in all)(?!\p{L})/giu, 'altogether'],
  // Written like this it is no Persian "کم".
  [/(?<!\p{L})و?كم(?!\p{L})/gu, 'شكد'],
  [/(?<=\p{L}\s)then(?=[\s?]*$)/giu, 'after'],
] as const;

/** They ask something, and name nothing. */
const asks = wordSet(
  'ارزان ارزون گران گرون cheap expensive کجا کجاها where أين وين منين فين جاء جت fixed miss stay keep equivalent meet cover manage enough کافی کافیه کافیست کافي كافي كافية',
);

/** "وفي" is "and in". */
const isSmall = (word: string): boolean => small.has(word) || (/^و../.test(word) && small.has(word.slice(1)));

/** "Till", "cover": the ear takes them for a name sometimes. */
export const saysNothing = (said: string): boolean =>
  wordsOf(said).every(({ word }) => isSmall(word) || asks.has(word));

/** "جمعش" is "جمع", but "جمعه" is Friday, "فردا" no "فرد", "کلاه" no "کلا" and "مينا" no "مين"; what is small has no endings. */
const roleOf = (word: string): Role | undefined =>
  rolesByWord.get(word) ??
  (/^و.{2}/.test(word) && word !== 'وما' ? rolesByWord.get(word.slice(1)) : undefined) ??
  (isSmall(word) || isGivenName(word) || [word, ...formsOf(word)].some((one) => /^[WD?]/.test(timeWords.get(one) ?? ''))
    ? undefined
    : formsOf(word)
        .map((form) => (form.length > 2 && form !== 'کلا' ? rolesByWord.get(form) : undefined))
        .find(Boolean));

/** "Dearest" names nothing that is paid for. */
export const isOfQuestion = (typed: string): boolean =>
  wordsOf(typed).every(({ word }) => isSmall(word) || asks.has(word) || roleOf(word) !== undefined);

/** "دومیش", "the second" */
function placeOf(word: string): number | undefined {
  if (/^(?:(?:ال)?اول(?!ا)|first)/.test(word)) return 1;
  const found = [...formsOf(word), word.replace(/^و/, '')].map((form) => numberAt([{ word: form, from: 0, to: 0 }], 0));
  return found.find((number) => number?.isOrdinal)?.value;
}

export interface Said {
  readonly roles: readonly Role[];
  readonly has: (...wanted: readonly Role[]) => boolean;
  readonly place: number | undefined;
  readonly number: number | undefined;
  /** "ماهی", "week" */
  readonly unit: string | undefined;
  /** What none of these words says, with the word before it. */
  readonly names: readonly { readonly said: string; readonly behind: string }[];
}

const asksWhich = 'which|what|[کك]دوم|[کك]دام|کدامین|چه|[بف]?أي|[بف]?اي|مين|أنو|انو|يا';
const asksMost = '(?:most|least) expensive|cheapest|dearest|priciest|بیشترین|کمترین|أك[ثت]ر|أقل|أعلى|أغلى';
const unitOf = (words: string) =>
  new RegExp(String.raw`(?<!\p{L})و?(?:${asksWhich}|${asksMost})\s(?:${words})(?!\p{L})`, 'iu');
const [ofMonths, ofDays] = [
  unitOf('months?|ماه|ماهی|ماه‌ها|ماه‌?ش(?:ون)?|شهر'),
  unitOf('days?|روز|روزی|روز‌?ها(?:ی|یی)?|روز‌?ش(?:ون)?|يوم'),
];

/** "Which month was it?" is told month by month. */
export const unitAsked = (text: string): 'months' | 'day' | undefined =>
  ofMonths.test(text) ? 'months' : ofDays.test(text) ? 'day' : undefined;

/** "Which month this year": only the year is a time. */
export const withoutUnitAsked = (text: string): string => text.replace(ofMonths, ' , ').replace(ofDays, ' , ');

/** "این ماه چقدر خرج شد؟" is asked of all. */
export const speaksOfAll = (text: string): boolean => read(text).has('all', 'wages');

/** They are also what something is called: "حقوق", "the rest". */
const ofThings: readonly Role[] = ['wages', 'all', 'account', 'person', 'unit', 'rate', 'others', 'third', 'quarter'];

export function read(typed: string): Said {
  const text = phrases.reduce((said, [phrase, word]) => said.replace(phrase, word), typed);
  const words = wordsOf(text);
  const found = new Set<Role>();
  const names: { said: string; behind: string; end: number }[] = [];
  let [place, number]: [number?, number?] = [];
  let unit: string | undefined;
  for (let at = 0; at < words.length; at++) {
    const { word, from, to } = words[at]!;
    const role = roleOf(word);
    const own = role ? undefined : placeOf(word);
    const count = role || isSmall(word) ? undefined : numberAt(words, at);
    // "با حساب حقوق نرگس": there "حساب" begins a name.
    if (role === 'pair') number = 2;
    const isNamed = (found.has('plus') || found.has('minus')) && !found.has('which') && role && ofThings.includes(role);
    if (role && !isNamed) {
      found.add(role === 'pair' ? 'together' : role);
      if (role === 'unit' || role === 'rate') unit = text.slice(from, to);
      continue;
    }
    if (own) place = own;
    else if (count) {
      number = count.value;
      at += count.length - 1;
    } else if (!isSmall(word)) {
      const last = names.at(-1);
      if (last?.end === at) [last.said, last.end] = [text.slice(text.lastIndexOf(last.said), to), at + 1];
      else names.push({ said: text.slice(from, to), behind: words[at - 1]?.word ?? '', end: at + 1 });
    }
  }
  return { roles: [...found], has: (...wanted) => wanted.some((one) => found.has(one)), place, number, unit, names };
}

const partly =
  /(?<!\p{L})(?:of (?:it|that|this|them|those|these)|ازش|ازشون|از (?:این|اون|آن|همین)|آن|(?:چقدر|چقد|درصد|چند)شو?|منها|منه|منهم|من (?:هذا|ذلك)|(?:break|split) (?:it|that|this|them))(?!\p{L})/iu;

const back =
  /(?<!\p{L})(?:(?:of|on|for|from|to|in|after|about) (?:it|that|them|those|him|her)|(?:pa(?:y|id)|gi?ven?|gave|le(?:nd|nt)|sent) (?:him|her|them)|(?:[أا]?عطي|دفع|رج+ّ?ع|سدد)\p{L}*(?:ه|لو|له|لها|لهم)|(?:از|به|برای|واسه|با|روی) (?:اون|آن|او|ایشان|اینا|اونا|اینها|اونها|آنها)|(?:از|به|برا|واس|رو|تو|با|پول|چک|وام|قسط|طلب|بدهی|حقوق|کارت|حساب)ش(?:ون?)?|(?:من|علي|إل|ل|في)(?:ه|ها|هم)|(?:اون|آن|همون|همان|that|same|هذا|هذه|ذلك) (?:ال)?(?:کارت|حساب|وام|چک|card|account|loan|cheque|بطاقة|قرض|شيك))(?!\p{L})/iu;
/** "When is it over?", "what he still owes", but not "is it better to wait" */
const asPronoun =
  /(?<!\p{L})(?:is|was|are|were|does|do|did|has|have|had|will|would|can|could|what|when|how much|how many) (?:it|he|she|they)(?!\p{L})(?! (?:an?|better|worse|possible|ok|okay|worth|time|wise|safe|\S+ to)(?!\p{L}))/iu;
/** It speaks of what was said before, whatever else it sounds like: "how many are left on that?" */
export const refersBack = (text: string): boolean => [back, asPronoun, partly].some((one) => one.test(text));

/** "How much of that is gold?", "چقدرش طلاست؟" */
export const asksForPart = (text: string): boolean => partly.test(text);

/** What a sentence names beside its question words: "و بنزین چقدر شد؟" only petrol. */
export const namesIn = (text: string): readonly string[] =>
  read(text).names.flatMap(({ said }) => (saysNothing(said) ? [] : said));

/** "How much is missing" speaks of nothing that is called so. */
export function isName(said: string): boolean {
  if (saysNothing(said)) return false;
  const { roles: found, names: others, place, number } = read(said);
  return others.length > 0 || found.some((role) => ofThings.includes(role)) || Boolean(place ?? number);
}

/** "چقدر بود؟": it asks for the sum, or only goes on. */
export function asksOnly(text: string): 'sum' | 'same' | undefined {
  const { roles: found, names, place, number } = read(text);
  if (names.length > 0 || place || number || found.some((role) => role !== 'amount')) return;
  return found.length > 0 ? 'sum' : 'same';
}

/** "و شیر ۶۰", "والدوا ٣٥٠", "وغسلت السيارة", "وتمن بمليون ومية", "also 80 for cheese": told in one go with the one before. */
const furthermore =
  /^(?:(?:oh|راستی|آها|اها|آه)[،,]?\s+)?(?:و\s|و(?=ال|\p{N}|مليون|[أا]لف\s|مي[ةت])|و\p{L}{2,}ت\s|و(?!كان|صار|طلع|وصل)\p{L}{2,}\s+بـ?\s*(?:\p{N}|مليون|[أا]لف|مي[ةت])|(?:and|also|plus|then|و?كمان)\s|(?:(?:پری|دی|ام)روز|(?:یه|یک)\s\p{L}{3,})م\s)|\s(?:هم|also|too|as well|on top|كمان|أيض[ًا]+)(?=\s|[.!]*$)/iu;
/** "یکی دیگه ۱۴۰", "again today, 80", "وحدة ثانية": it was paid once more, and nothing is put right. */
const onceMore =
  /(?<!\p{L})و?(?:(?:یکی|یه|یک|دو|سه|[\d۰-۹]+)(?:\s?(?:تا|دونه|دانه|بار|دفعه))?\s(?:دیگه|دیگر|دگه)|دوباره|another|one more|again|a second (?:one|time)|(?:واحد|وحد|حب|مر)[ةه]?\s(?:[ثت]اني[ةه]?|[أا]خرى|كمان)|كمان (?:واحد|وحد|مر)[ةه]?)(?!\p{L})/iu;
export const isAdded = (text: string): boolean => [furthermore, onceMore].some((one) => one.test(text));
