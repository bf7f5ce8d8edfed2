import { persianOfArabic } from '../translated/arabic.ts';
import { remindedOf } from '../translated/arabic-parts.ts';
import { wordsOfArabic } from '../words/spelling.ts';
import { timesIn } from '../words/times.ts';
import { chequeName } from './dues.ts';
import { filled, type Marks, type Meant, type Way } from './ways.ts';

const calling = [
  /[،,]?\s(?:(?:بنده|من)\s)?قول داد(?:م|یم|ه[\u200c ]?(?:ام|ایم))(?=\s*(?:[،,.]|$))/gu,
  /(?:خواهش می[\s\u200c]?کن(?:م|یم)\s)?(?<!\p{L})یادداشت (?:کن|بفرما|فرما)(?:ید|ین|یید|یین)?(?!\p{L})/gu,
  /فراموش\sن(?:شود|شه|کن\S*)|یادتان\sباش[هد]/gu,
  /نذار یاد\S+ بره|به یاد\S* آور\S*/gu,
  /یاد(?:م|ت|مون|تون|شون|شان)\s(?:بنداز|بینداز|بیار|بیاور|باش|نره|نرود|بمون)\S*/gu,
  /یاد\s?\u200c?آور(?:ی)?(?:\s(?:بذار|بزار|بگذار|کن|بفرما|شود|بشه|بساز)\S*)?/gu,
  /(?<!\p{L})(?:ذ[كک][ّ]?ر[يی]?ن[يی]|ذ[كک]رنا|نبهن[يی]|فطنن[يی]|ص[يی]حن[يی]|ص[يی]حل[يی]|لا\s(?:تخل[يی]ن[يی]\s[أا]نسى?[يی]?|تنس(?:[ىيی]|[يی]ن|[يی]ن[يی])|[أا]نس[ىيی]))(?!\p{L})/gu,
  /(?:خبر|خبرم|آگاهم)\s(?:کن|بده|بدید|ساز)\S*/gu,
  /(?<!\p{L})بنداز(?:\s(?:واسه|برای))?(?!\p{L})/gu,
  /(?:یه|یک)\s(?:بوق|زنگ|ندا|تلنگر|پیام)\s(?:بزن|بده)(?=\s|$)/gu,
  /(?<!\p{L})(?<!به \S{2,12} )(?:بگو|بگید|بگین|بفرمایید)(?!\p{L})/gu,
  /(?<!\p{L})(?:به (?:من|بنده)|بهم|بم|لطفاً?|لطف کنید|خواهشمندم|بی\s?\u200c?زحمت|وقت داره|مهلت داره)(?!\p{L})/gu,
];
const links = /^(?:(?:که|تا|و|هم|پس|خب|فقط|یه|باید|روز|برای|واسه|نه)\s+)+|(?:\s+(?:که|تا|و|هم|روز|برای|از|نه))+$/gu;
const mostWords = 14;

/** "زنگ بزنم بهش": to whom that is, was said before. */
const named = (note: string, who: string | undefined): string =>
  who && !note.includes(who) ? note.replace(/(?<!\p{L})(به|از|برا|با)(?:ها)?ش(?:ون)?(?!\p{L})/u, `$1 ${who}`) : note;

const before = /(?:قبل|پیش|جلوتر|زودتر|مونده|مانده)/u;

/** Without the words of a mark, which may stand twice, and the "تا" before them. */
const cut = (text: string, said = ''): string =>
  (text.includes(said) ? [said] : said.split(' '))
    .filter(Boolean)
    .reduce((left, part) => left.replace(part, '|'), text)
    .replace(/(?:(?:تا|روز|برای|واسه|لحد|حتى|يوم|یوم)\s+)?\|(?:ه(?!\p{L}))?/gu, ' ');

const ownDeed = /(?<!\p{L})(?:ن|ب)?\p{L}+[^ا]م(?!\p{L})/u;

/** "باچر" was marked, and is called "فردا" by now. */
const withoutDue = (text: string, due: string): string => {
  const said = persianOfArabic(text, {
    isWritten: () => false,
    knows: () => false,
    longNameAt: () => undefined,
    personCalled: () => undefined,
  }).said;
  const time = said.find(({ persian }) => persian === due);
  return time ? `${text.slice(0, time.from)}|${text.slice(time.to)}` : text;
};

/** "بداية الشهر الجاي" was marked, and is called "اول ماه بعد" by now. */
const withoutTimes = (text: string): string => {
  const words = wordsOfArabic(text);
  return timesIn(words, Date.now(), 'ar')
    .reduceRight((left, { from, to }) => `${left.slice(0, words[from]!.from)}|${left.slice(words[to - 1]!.to)}`, text)
    .replace(/(?:(?:بداية|بدايه|نهاية|نهايه|[أا]ول|[آا]خر|يوم|في|من)\s)*\|/gu, ' ');
};

/** What is to be remembered, as it was said: without its time, and without the words that only ask for it. */
function noteIn({ text, marks: { what, who, when, due } }: Meant): string {
  const told = due && !text.includes(due) ? withoutTimes(withoutDue(text, due)) : text;
  const timeless = before.test(due ?? '') ? cut(cut(told, due), when) : cut(told, due);
  const left = calling
    .reduce((rest, said) => rest.replace(said, ' '), timeless)
    .replace(/[،,.؛!؟?«»]+/gu, ' ')
    .replace(/\s+/g, ' ')
    .trim()
    .replace(links, '');
  const note = remindedOf(left, text);
  const count = note.split(' ').length;
  // "نه دو روز قبلش، که به تعطیلی نخوره" speaks of what was to be remembered already.
  const isFurther = what !== undefined && !text.includes(what) && !ownDeed.test(note);
  if (count > 1 && count <= mostWords && !isFurther) return named(note, who);
  // "رضا کی پولمونو میده؟ یه روز قبلش بگو"
  if (!what && who && !text.includes(who)) return `بدهی ${who}`;
  return [what, who].filter(Boolean).join(' ') || note;
}

/** "۲۱ بهمنه ده روز جلوتر", "دو روز مونده به اجاره" say of themselves before what. */
const dated =
  /\s(?:از|به)\s|فروردین|اردیبهشت|خرداد|تیر|مرداد|شهریور|مهر|آبان|آذر|(?<!\p{L})دی(?!\p{L})|بهمن|اسفند|عید/u;
const recorded = /چک|قسط|وام|قرارداد|بیمه|اجاره/u;

/** "۲۱ بهمنه ده روز جلوتر" */
const dayFirst =
  /^(.+?)\s+((?:(?:ی[هک]|دو|سه|چهار|پنج|شش|هفت|ده|[\d۰-۹]+)\s+)?(?:روز|هفته|ماه))\s+(?:جلوتر|زودتر|قبل)\S*$/u;

/** "دو روز قبلش" is counted from what was spoken of: a cheque, a contract, or else a day. */
function origin({ what = '', who, when, amount }: Marks): string | undefined {
  const isCheque = /^چک\S{0,3}$/u.test(what);
  if (isCheque) return when ?? (amount && `چک ${amount}`) ?? what;
  return when && !recorded.test(what) ? when : what || when || (who && `بدهی ${who}`);
}

/** Days as nobody else reads them. */
const days: readonly (readonly [RegExp, string])[] = [
  [/^نیمه\S*\s/u, '۱۵ '],
  [/شب عید/u, '۲۹ اسفند'],
  [/^[آا]خر هر\s/u, 'آخر '],
  [/^[آا]خر هفته(?=\s\S*(?:دیگ|بعد|آیند))/u, 'پنجشنبه هفته'],
  [/^[آا]خر هفته/u, 'پنجشنبه'],
  [/^سال (?:دیگه|دیگر|بعد|آینده) همین \S+|^همین \S+ سال (?:دیگه|دیگر|بعد|آینده)/u, 'یک سال دیگه'],
  [/(?<!\p{L})(?:باچر|باجر|بكرة|بكره|غدا|غدًا)(?!\p{L})/u, 'فردا'],
  [/^يوم\s([\d٠-٩]+)$/u, '$1ام'],
];

/** "قبل از ۱۵ بهمن" is the day before at the latest. */
const sometimeBefore = /^(?:قبل|پیش)(?:\sاز)?\s(?=[\d۰-۹]+\s\p{L}|عید|چک|قسط|بیمه|اجاره|قرارداد)/u;

/** When to remind of it. */
function dayIn(marks: Marks): string {
  const due = (marks.due ?? '').replace(/\s(?:از|به)\s(?:آن|اون)$/u, '');
  if (!before.test(due)) return days.reduce((left, [said, plain]) => left.replace(said, plain), due);
  if (sometimeBefore.test(due)) return due.replace(sometimeBefore, 'یک روز جلوتر از ');
  if (dated.test(due))
    return due
      .replace(dayFirst, '$2 جلوتر از $1')
      .replace(/\s(?:قبل|پیش|مونده|مانده)(?:\s(?:از|به))?\s/u, ' جلوتر از ');
  const from = origin(marks);
  return from ? `${due.replace(/(?:قبل|پیش|جلوتر|زودتر|مونده|مانده)\S*.*$/u, 'جلوتر')} از ${from}` : 'قبلش';
}

/** "۱۸ دی ساعت ۵ ارتودنسی", "فردا صبح ...": the hour belongs to the day. */
const hour =
  /(?<!\p{L})ساعت\s(?:[\d۰-۹:]+|یک|دو|سه|چهار|پنج|ش[یش]ش?|هفت|هشت|نه|ده|یازده|دوازده)(?:\sو\s(?:نیم|ربع))?(?:\s(?:صبح|ظهر|عصر|شب))?(?!\p{L})|^(?:صبح زود|صبح|عصر)(?=\s)|(?<=\s)(?:صبح زود|صبح|عصر)$/u;

/** In Arabic all of it is understood as it was typed, and of "عقب باچر" half may have been marked. */
const isWhole = ({ text, marks: { what, who, when } }: Meant) =>
  /[ةيكىأإ]/.test(text) && [what, who, when].every((one) => one === undefined || text.includes(one));

const remind: Way = (meant) => {
  const { marks, text } = meant;
  if (isWhole(meant)) return;
  // "دیگه یادم ننداز بیمه رو"
  if (/(?:یادم|یادمون) ن(?:نداز|یار)/u.test(text) && marks.what) return `یادآور ${marks.what} رو پاک کن`;
  const note = noteIn(meant);
  // "دفترچه‌ی حساب در کشوی دوم است، یادت باشه" is for no day.
  const isFact = !marks.due && /یادت|یادتون|به خاطر/u.test(text);
  if (!note || isFact) return;
  const [at = ''] = marks.due && !/ساعت|صبح|عصر|شب/u.test(marks.due) ? (hour.exec(note) ?? []) : [];
  const rest = note.replace(at, '').replace(/\s+/g, ' ').trim();
  return [dayIn(marks), rest && at, `یادم بنداز «${rest || note}»`].filter(Boolean).join(' ');
};

const falling =
  /زیر|پایین|کمتر|ارز[وا]ن|ریخت|افتاد|افت|نزول|کم (?:شد|شه|بشه|بیاد|اومد)|نزل|نازل|تحت|جوه|[أا]قل|under|below|drop|fall/u;

const alert: Way = ({ text, marks }) => {
  const { what, who, account, amount = marks.each ?? marks.count } = marks;
  const isFalling = falling.test(text);
  const whole = /خرج|خرید/u.test(text) ? 'خرج' : 'موجودی';
  const thing = account ? `موجودی ${account}` : (what ?? (who ? `خرج ${who}` : whole));
  if (/حقوق|پول/u.test(what ?? '') && !amount)
    return `وقتی ${[what, who].filter(Boolean).join(' ')} واریز شد هشدار بده`;
  if (!amount) return `وقتی ${thing} ${isFalling ? 'ارزان' : 'گران'} شد هشدار بده`;
  return `وقتی ${thing} ${isFalling ? 'زیر' : 'بالای'} ${amount} رفت هشدار بده`;
};

const stepping =
  /^\s*(?:تومن\s+)?(?:دیگه\s+)?(?:بره\s+|ببر\s+|بیار\s+)?(زیاد|اضافه|بیشتر|بالا|کم|پایین)(?!.*(?<!\p{L})ن(?:می|ش|کن|ر|خ|ذار|گذار|زن|د))/u;

/** "زيد الميزانية مليون", and not "لعشرة ملايين" or "إلى ١٠ مليون". */
const notUpTo = '(?!.*\\s(?:ل(?!ل)(?:\\s?\\p{N}|\\p{L}+\\s(?:مل|مل[يی]ون|[أا]لف))|[إا]ل[ىيی]\\s))';
const begun = '(?:^|[،,]\\s*)';
const raisedBy = new RegExp(`${begun}(?:ز[يی]د|زود|[اإ]رفع)(?:[يی]|ها|ه)?\\s${notUpTo}`, 'u');
const loweredBy = new RegExp(`${begun}(?:قلل|نزل|خفض|نقص)(?:[يی]|ها|ه)?\\s${notUpTo}`, 'u');

/** "یه تومن بره بالاتر", and not "از ۴ تومن بیشتر نشه". */
function stepIn({ text, marks: { amount } }: Meant): string | undefined {
  if (raisedBy.test(text)) return 'زیاد';
  if (loweredBy.test(text)) return 'کم';
  const [front = '', behind = ''] = amount ? text.split(amount) : [];
  const [, way] = /(?:(?<!\p{L})(?:از|به|تا|روی)|(?:ببر|بیار|بذار|بزار|بگذار|ببند|بزن|کن)\S*\s+رو)\s*$/u.test(front)
    ? []
    : (stepping.exec(behind) ?? []);
  return way && (/کم|پایین/u.test(way) ? 'کم' : 'زیاد');
}

/** "با ۹ تومن نمیچرخه بکنش ۱۲": of two sums the one said last. */
function lastSum({ text, marks: { amount } }: Meant): string | undefined {
  const parts = amount?.split(' ') ?? [];
  const from = parts.findIndex((_, at) => text.includes(parts.slice(at).join(' ')));
  return from > 0 ? parts.slice(from).join(' ') : amount;
}

const naming = /(?<!\p{L})(?:بودجه|سقف|و?(?:ال)?ميزانية)/gu;

const budget: Way = (meant) => {
  const { text } = meant;
  // "بودجه بنزین یک میلیون، بودجه قهوه ۵۰۰" sets two.
  if ((text.match(naming)?.length ?? 0) > 1) return;
  const marks = { ...meant.marks, amount: lastSum(meant) };
  const step = stepIn({ ...meant, marks });
  if (step) return filled(`{when?} بودجه‌ی {what} را {amount} ${step} کن`, marks);
  if (!marks.amount && /نصف/u.test(text)) return filled('{when?} بودجه‌ی {what} را نصف کن', marks);
  const per = /هفت[هگ]/u.test(marks.per ?? text) ? 'هفته‌ای' : 'ماهی';
  return (
    filled(`{when?} برای {what} بودجه‌ی ${per} {amount} بگذار`, marks) ??
    filled('برای {what} بودجه بگذار', marks) ??
    filled(`بودجه‌ی ${per} {amount} بگذار`, marks)
  );
};

const goal: Way = (meant) => {
  const { marks } = meant;
  if (raisedBy.test(meant.text)) return filled('هدف {what} را {amount} زیاد کن', marks);
  const { amount = '', count = '', per = '' } = marks;
  const due = marks.due?.replace(/^تا\s+/u, '');
  const [sum, day] = [`${per} ${amount || count}`.trim(), due && `تا ${due}`];
  // "۴۰ تا تابستون" would be forty pieces.
  const said = /[\d۰-۹]$/u.test(sum) ? [day, sum] : [sum, day];
  return filled(`هدف «{what}» ${said.filter(Boolean).join(' ')} بساز`, marks);
};

const paces: readonly (readonly [RegExp, string])[] = [
  [/هر روز|روزی|روزانه/u, 'هر روز'],
  [/هفته|شنبه|جمعه/u, 'هر هفته'],
  [/سال/u, 'هر سال'],
];

/** The wages of one are not those of another. */
const ofWhom = ({ what, who }: Marks): string | undefined =>
  what && who && !what.includes(who) && /^(?:حقوق|دستمزد|مستمری|(?:پول )?تو[\s\u200c]?جیبی)$/u.test(what)
    ? `${what} ${who}`
    : what;

const repeat: Way = ({ marks }) => {
  const { per = '', due = '', who, to } = marks;
  const pace = paces.find(([said]) => said.test(per || due))?.[1] ?? 'هر ماه';
  const day = due
    .replace(/هر\s?(?:ماه|برج|هفته|روز|سال)|هر(?=\s)/gu, '')
    .replace(/روز\s+([\d۰-۹]+)/u, '$1ام')
    .trim()
    .replace(/^(?:اول|یکم)$/u, 'اول ماه')
    .replace(/^[آا]خر$/u, 'آخر ماه')
    .replace(/^([\d۰-۹]+)$/u, '$1ام');
  const name = ofWhom(marks) ?? who ?? to;
  return name && filled(`پرداخت تکراری «{what}» ${pace} {amount?} {due?} بساز`, { ...marks, what: name, due: day });
};

/** What of the records is spoken of: the first that fits. */
const kinds: readonly (readonly [RegExp, string])[] = [
  [/یاد\s?\u200c?آور|یادم بن|تذكير/u, 'یادآور'],
  [/هشدار|آلارم|تنبيه/u, 'هشدار'],
  [/(?<!\p{L})(?:چک|صك|شيك)/u, 'چک'],
  [/(?<!\p{L})(?:قسط|وام|اقساط)/u, 'قسط'],
  [/هدف/u, 'هدف'],
  [/بودجه|سقف|ميزانية/u, 'بودجه'],
  [/قرض|بدهی|طلب|بدهکار/u, 'بدهی'],
  [
    /از (?:(?:ماه|برج) (?:بعد|دیگه|دیگر|آینده)|فروردین|اردیبهشت|خرداد|تیر|مرداد|شهریور|مهر|آبان|آذر|دی|بهمن|اسفند)(?!\p{L})/u,
    'پرداخت تکراری',
  ],
  [/تکرار(?!ی)|خودکار|ثابت|اشتراک|هر (?:ماه|برج)|از این به بعد|دیگه .*ننویس/u, 'پرداخت تکراری'],
];

function recordIn({ text, marks }: Meant): { readonly kind: string; readonly name: string } {
  const { what, who } = marks;
  const kind =
    kinds.find(([said]) => said.test(`${text} ${what ?? ''}`))?.[1] ??
    (who && !what && !/خرج|خرید/u.test(text) ? 'بدهی' : 'خرج');
  const name = kind === 'چک' ? chequeName(marks) : kind === 'بدهی' ? (who ?? what) : (ofWhom(marks) ?? who);
  return { kind, name: name?.replace(new RegExp(`^${kind}[یِ]?\\s`, 'u'), '') ?? '' };
}

/** Else it is about what was spoken of before. */
const last = /(?<!\p{L})[آا]خر(?!\s(?:ماه|هفته|سال))|همین (?:الان|حالا)|قبلی/u;

const remove: Way = (meant) => {
  const { marks, text } = meant;
  const { kind, name } = recordIn(meant);
  if (name) return filled(`${kind} «${name}» ${kind === 'خرج' ? '{when?} {amount?}' : ''} را حذف کن`, marks);
  if (kind !== 'خرج') return;
  if (marks.amount) return filled('خرج «{amount}» {when?} را حذف کن', marks);
  if (last.test(text)) return 'آخرین تراکنش را حذف کن';
  return /هم[هش]|هر\s?چی|کل /u.test(text) ? filled('همه خرج‌های {when?} را حذف کن', marks) : undefined;
};

const owned = /(?<!\p{L})(?:خانه|خونه|زمین|باغ|ملک|آپارتمان|ویلا)|^(?:ماشین|خودرو|پراید|پژو|سمند)/u;

const figure = /[\d۰-۹][\d۰-۹٬,./]*(?:\s(?:هزار|میلیون|تومن|تومان)(?!\p{L}))*/gu;

/** "نوشته بودم ۴۸۰ ولی ۴۵۰ است": the sum that stands there tells which one it is. */
function mistakenIn({ text, marks }: Meant): string | undefined {
  const rest = [marks.amount, marks.when, marks.due, marks.what].reduce<string>((left, mark) => cut(left, mark), text);
  const others = rest.match(figure) ?? [];
  return marks.amount && others.length === 1 ? others[0] : undefined;
}

const edit: Way = (meant) => {
  const { marks, text } = meant;
  const { what, what2, account, due, when } = marks;
  const { kind, name } = recordIn(meant);
  const amount = marks.amount ?? marks.each;
  const isOfBalance =
    account && (!text.includes(account) || /موجودی|کیف|جیب|دار(?:م|یم)|مونده|نمی\s?\u200c?خون/u.test(text));
  if (!what && isOfBalance && amount)
    return `موجودی ${/کیف|جیب|نقد/u.test(account) ? 'نقدی' : account} را به ${amount} عوض کن`;
  if (!name) return amount && last.test(text) ? `مبلغ آخرین تراکنش را به ${amount} عوض کن` : undefined;
  if (amount && owned.test(name)) return `دارایی «${name}» را به ${amount} تغییر بده`;
  // "خب بانک میگه اومده، بنویس وصول شد"
  if (kind === 'چک' && /(?:پاس|وصول|نقد)\s?شد/u.test(text)) return `چک ${name} امروز وصول شد`;
  const payer = account ?? (kind === 'خرج' ? marks.who : undefined);
  const place = what2 ? `دسته‌ی ${what2}` : payer && `حساب ${payer.replace(/^(?:حساب|کارت)\s/u, '')}`;
  const value = amount ?? due ?? place ?? when;
  const at = kind === 'خرج' && value !== when && when ? ` ${when}` : '';
  const mistaken = kind === 'خرج' && mistakenIn(meant);
  return value && `${kind} «${name}»${at}${mistaken ? ` ${mistaken}` : ''} را به ${value} تغییر بده`;
};

/** What is to be done: reminders, alerts, budgets, goals, and changes of what stands. */
export const toDo: ReadonlyMap<string, readonly Way[]> = new Map<string, readonly Way[]>([
  ['d.remind', [remind]],
  ['d.alert', [alert]],
  ['d.budget', [budget]],
  ['d.goal', [goal]],
  ['d.repeat', [repeat]],
  ['d.delete', [remove]],
  ['d.edit', [edit]],
]);
