/*
 * Turns a question on spending, already sorted into a form with marks, into one plainly worded
 * Persian question. `ways` holds the wordings under each form, and `finer` may add a suffix to the
 * form to reach a narrower row. `said` ties these together: it takes the marks from `spentMarks`,
 * words questions on loans and debts itself, gives undefined for some others, and passes the rest
 * to `saidBy`. The exported map leads each form in the table to that same function, so the choice
 * between forms happens inside it.
 */
import { spentMarks } from './spent-marks.ts';
import { type Marks, type Meant, saidBy, type Way, waysIn } from './ways.ts';

/** Some forms are said in one of several ways, which only the whole sentence tells apart. */
const ways = waysIn(`
  spent.sum | {when?} چقدر (برای {what}) (بدون {without}) (از {account}) خرج کردیم؟ | {who} {when?} چقدر (برای {what}) (بدون {without}) (از {account}) خرج کرد؟
  spent.rate | {when?} {per:ماهی} چقدر (برای {what}) (بدون {without}) (از {account}) خرج می‌کنیم؟ | {who} {when?} {per:ماهی} چقدر (برای {what}) (بدون {without}) خرج می‌کند؟
  spent.rate.usual | معمولا {when?} چقدر برای {what} (بدون {without}) خرج می‌کنیم؟
  spent.count | {when:امسال} چند بار {what} (از {account}) خریدیم؟ | {who} {when:امسال} چند بار {what} خرید؟ | {when?} {per} چند بار {what} می‌خریم؟
  spent.count.all | {when?} چند بار (از {account}) خرید کردیم؟ | {who} {when?} چند بار خرید کرد؟
  spent.list | لیست خرج‌های {what?} {who?} (بدون {without}) (از {account}) {when?}
  spent.list.above | لیست خرج‌های بالای {amount} {what?} {who?} (بدون {without}) (از {account}) {when?}
  spent.list.below | لیست خرج‌های زیر {amount} {what?} {who?} (بدون {without}) (از {account}) {when?}
  spent.top | (بدون {without}) {when?} بیشتر خرج {who?} کجا رفت؟ | (بدون {without}) {when?} بیشتر خرج از {account} کجا رفت؟ | بزرگ‌ترین خرج‌های {what} {who?} (بدون {without}) {when?} چه بود؟
  spent.largest | بزرگ‌ترین خرج {what?} {who?} (بدون {without}) (از {account}) {when?} چه بود؟ | {count} خرج بزرگ {what?} {who?} (بدون {without}) {when?} چه بود؟
  spent.largest.bought | گران‌ترین خرید {what?} {who?} (بدون {without}) (از {account}) {when:امسال} چه بود؟ | {count} خرج بزرگ {what?} {who?} (بدون {without}) {when?} چه بود؟
  spent.compare | روی هم {when} (برای {what}) (بدون {without}) بیشتر خرج کردیم یا {when2}؟ | {who} {when} (برای {what}) بیشتر خرج کرد یا {when2}؟
  spent.compare.more | {when:این ماه} خرج {what?} (بدون {without}) از {when2} بیشتر شد؟ | {when?} خرج {what?} {who?} زیاد شد؟
  spent.compare.fewer | {when:این ماه} خرج {what?} (بدون {without}) از {when2} کمتر شد؟ | {when?} خرج {what?} {who?} کمتر شد؟
  spent.versus | {when?} از {account} بیشتر خرج کردیم یا {to}؟ | {when?} برای {what} بیشتر خرج کردیم یا {what2}؟ | {when?} {who} بیشتر خرج کرد یا {who2}؟ | {who} {when?} چقدر (برای {what}) خرج کرد؟
  spent.months | ماه به ماه خرج {what?} {who?} (بدون {without}) (از {account}) {when?}
  spent.months.most | کدام ماه {when:امسال} بیشتر از همه (برای {what}) خرج کردیم؟
  spent.months.least | کدام ماه {when:امسال} کمتر از همه (برای {what}) خرج کردیم؟
  spent.share | خرج {what} چند درصد کل خرج {when:ماه پیش} است؟
  spent.share.income | {when?} چند درصد درآمد خرج {what} شد؟
  spent.share.loans | قسط‌ها چند درصد درآمد است؟
  spent.share.wages | {when?} چند درصد حقوق {who?} خرج {what} شد؟
  spent.why.gone | چرا انقدر زود پولمون تموم میشه؟
  spent.why | چرا خرج {what?} {who?} {when?} زیاد شد؟
  spent.find | خرج {amount} (از {account}) {when:از ماه پیش} برای چه بود؟
  spent.find.day | لیست خرج‌های {what?} {who?} (از {account}) {when?}
  spent.find.came | درآمد {amount} {when?} برای چه بود؟
  spent.twice | {what?} {who?} {amount?} {when?} دو بار ثبت شده؟
  spent.twice.once | {what?} {who?} {amount?} {when?} ثبت شده؟
  spent.unfiled | {when?} چند خرج بدون دسته داریم؟
  spent.rise | خرج کدام دسته {when?} (نسبت به {when2}) بیشتر از همه زیاد شده؟
`);

/**
 * Read only after another test has found a comparison or a question for a month, so no match means
 * "more" or "most".
 */
const isOfLess = /کمتر|ارز[وا]ن|سبک|پایین/u;
/**
 * Stems without word borders, so they also match inside longer forms. Questions for the last entry
 * use it too, to tell a deposit from an expense.
 */
export const cameIn = /[اآ]ومد|واریز|نشست|ریخت|نزل|دخل|وصل|[اإ]ج[تا]|came in|deposit/iu;
/**
 * Without one of these words, a comparison that has `when2` keeps the either-or wording.
 */
const isHeld =
  /بیشتر|زیاد|کم|بالا|پایین|گر[وا]ن|ارز[وا]ن|افزایش|کاهش|جلو|رشد|أكثر|اكثر|[أا]قل|more|less|higher|lower/iu;
/** "آذر از آبان بیشتر بود؟" is answered by yes or no, "آذر بیشتر بود یا آبان" is not. */
const isEither = /(?<!\p{L})(?:یا|کد[وا]م\S*|با|چقد\S*|چند\S*|مقایسه|فرق\S*|لو|[أا]و|[أا]م|or|which)(?!\p{L})/iu;
/**
 * Overrules `cameIn`: a sentence with both "واریز" and "خرید" is still looked up among the
 * expenses.
 */
const wentOut = /کم شد|کسر|رفت|برداشت|خرج|خرید|سحب|خصم|صرف|debit|withdr|went out/iu;

/**
 * Each result is the suffix of a row in `ways`, and a falsy one keeps the form as it is. "آذر از
 * آبان بیشتر بود؟" with both months marked has a word of `isHeld` and none of `isEither`, so it
 * becomes `spent.compare.more`. In `spent.share` wages are tested before income, so a sentence
 * naming both is about wages.
 */
const finer: Readonly<Record<string, (text: string, marks: Marks) => string | undefined>> = {
  'spent.rate': (text, { per, what, who }) =>
    what && !who && !per && /معمول|همیشه|عموما|اغلب/u.test(text) ? 'usual' : undefined,
  'spent.count': (_, { what }) => (what ? undefined : 'all'),
  'spent.list': (text, { amount }) => amount && (/زیر|کمتر|پایین/u.test(text) ? 'below' : 'above'),
  'spent.largest': (text) => (/خرید|چیز/u.test(text) ? 'bought' : undefined),
  'spent.compare': (text, { when, when2, who }) =>
    when2 && (who || !when || isEither.test(text) || !isHeld.test(text))
      ? undefined
      : isOfLess.test(text)
        ? 'fewer'
        : 'more',
  'spent.months': (text) =>
    /(?<!\p{L})(?:کدوم|کدام|چه) (?:ماه|برج)/u.test(text) ? (isOfLess.test(text) ? 'least' : 'most') : undefined,
  'spent.share': (text, { what = '' }) =>
    /حقوق|راتب|رواتب|معاش/u.test(text)
      ? 'wages'
      : !/در[اآ]?مد|دخل|دستمزد|در ?می[اآ]|فروش|پول(?:م|ش)/u.test(text)
        ? undefined
        : /^(?:قسط|اقساط)\S*$/u.test(what)
          ? 'loans'
          : 'income',
  'spent.why': (text, { what, when }) =>
    !what &&
    (!when || /^(?:تا )?(?:آخر|ته|سر)/u.test(when)) &&
    /زود.*(?:تم[وا]م|ته)|تم[وا]م.*زود|نمی[\s\u200c]?(?:م[وا]ن|رس)/u.test(text)
      ? 'gone'
      : undefined,
  'spent.find': (text, { amount }) =>
    amount ? (cameIn.test(text) && !wentOut.test(text) ? 'came' : undefined) : 'day',
  'spent.twice': (text) =>
    /دو|تکرار|چند بار|مرت[يی]ن|م[كک]رر|twice|double|duplicate/iu.test(text) ? undefined : 'once',
};

/** "امسال چقدر قسط دادیم" asks for no other spending. */
const ofLoans = /(?<!\p{L})(?:قسط|اقساط)|\binstallments?\b|(?<!\p{L})(?:ال)?[أا]قساط/iu;

/**
 * "خرج داریم" matches and "خرج داشتیم" does not, so the past tense stays a question on spending.
 */
const toCome = /(?:خرج|هزینه|مخارج)\S* (?:دار(?:یم|م|ن|ند)|خواهیم داشت)(?!\p{L})/u;
/**
 * Tested on the marked time, not on the sentence. The running period counts as well: "این ماه چقدر
 * خرج داریم" is still answered.
 */
const isOver = /این|امروز|امسال|پیش|قبل|گذشته|پارسال|دیروز|تا/u;
const untilNow = /(?<!\p{L})(?:تا (?:حالا|الان|امروز|کنون)|تاکنون|تابحال|تا به حال)(?!\p{L})/u;

/**
 * Undefined means that no wording is given here. The special cases return early, so their order
 * matters.
 */
function said(meant: Meant): string | undefined {
  const spoken = spentMarks(meant);
  // "تا حالا چقدر دادیم پاش" asks for more than the last time.
  const isOfAll = meant.form === 'spent.sum' && spoken.what && !spoken.when && untilNow.test(meant.text);
  // Has to come before the loans, which fall back to "این ماه": "تا حالا چقدر قسط دادیم" with
  // "قسط" marked becomes "تا امروز چقدر قسط دادیم؟".
  const marks = isOfAll ? { ...spoken, when: 'تا امروز' } : spoken;
  // A marked thing must be that one word, so "قسط ماشین" keeps its own name. The sentence is
  // searched only when no thing is marked.
  const isOfLoans = marks.what ? /^(?:قسط|اقساط)\S*$/u.test(marks.what) : ofLoans.test(meant.text);
  if (isOfLoans && meant.form === 'spent.sum' && !marks.who) return `${marks.when ?? 'این ماه'} چقدر قسط دادیم؟`;
  // "سرجمع ماهی چند میره برای بدهی‌ها", and "امسال چقدر از بدهیمون کم شد"
  const isOfDebts = !marks.what && /(?<!\p{L})بدهی/u.test(meant.text);
  if ((isOfLoans || isOfDebts) && meant.form === 'spent.rate' && !marks.who) return 'ماهی چقدر قسط می‌دهیم؟';
  // Must precede the next check, which would drop this question when its form is `spent.sum`.
  if (isOfDebts && marks.when === 'امسال' && /کم شد/u.test(meant.text)) return 'بدهیمون نسبت به پارسال کمتر شده؟';
  if (isOfDebts && meant.form === 'spent.sum') return;
  // "از حساب امیر این ماه چقدر انتقال دادیم"
  if (marks.account && /انتقال|منتقل|جا\s?به\s?جا|کارت به کارت/u.test(meant.text)) return;
  // "بهمن چقدر خرج داریم" looks ahead.
  if (meant.form === 'spent.sum' && marks.when && toCome.test(meant.text) && !isOver.test(marks.when)) return;
  // A form without an entry in `finer`, such as one that already carries its suffix, is looked up
  // unchanged.
  const part = finer[meant.form]?.(meant.text, marks);
  // A key without a row gives `saidBy` an empty list. "زیر" beside an amount leads from
  // `spent.list` to `spent.list.below`.
  return saidBy(ways.get(part ? `${meant.form}.${part}` : meant.form) ?? [], { ...meant, marks });
}

/**
 * Built from the keys of the table, so a new row there is registered without a change here.
 */
export const spending: ReadonlyMap<string, readonly Way[]> = new Map(
  [...ways.keys()].map((form) => [form, [said]] as const),
);
