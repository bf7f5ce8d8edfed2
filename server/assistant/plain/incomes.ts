/*
 * Words a question about income as one short Persian sentence. The table at the end ties a form
 * such as "earned.sum" to the function that words it. These functions read the raw text as well as
 * the marks, since a word like "بدون" or "مونده" may stand in the text alone. The name of the
 * income comes from a chain of helpers that gives an empty string when neither an income nor a
 * person was marked, so callers test it or put a default in its place.
 */
import { flow } from './accounts.ts';
import { joined, type Marks, type Meant, type Way } from './ways.ts';

/**
 * In source and sum these words decide what a second income means: with one of them in the text it
 * is taken away, otherwise it is added.
 */
const apart = /بدون|جدا|منهای|غیر|جز|حساب نکن/u;
/** "درآمد خودم", and not "من و امیر". */
const mine = /(?<!\p{L}|و )(?:من|خودم)(?!\p{L}| و )/u;
const rent = /اجاره|کرایه/u;

/** "حقوق امیر", and not "حقوق امیر امیر"; "کارانه" where "کارانه‌ی آخرم" was said. */
function source({ marks: { what = '', what2, who = '' }, text }: Meant): string {
  // The order of the steps counts: "دستمزد ویرایش" has to lose its first word before the last
  // step, which would make "حقوق ویرایش" of it. A bare "دستمزد" passes through and becomes "حقوق".
  const plain = what
    .replace(/\u200cی$/u, '')
    .replace(/^(حقوق|درآمد)شو?$/u, '$1')
    // "دستمزد ویرایش" is paid for that work.
    .replace(/^(?:دست)?مزد (?=ویرایش|ترجمه|تدریس|نقاشی|طراحی|پروژه)/u, '')
    .replace(/^(?:دست)?مزد/u, 'حقوق');
  const both = what2 && !apart.test(text) ? `${plain} و ${what2}` : plain;
  // Without a person who is the empty string, which every string includes, so nothing is appended.
  return both.includes(who) ? both : joined(both, who);
}
const called = (meant: Meant) => source(meant) && `«${source(meant)}»`;
const from = (meant: Meant) => source(meant) && `از ${called(meant)}`;

/** "عید" is a feast, and a time. */
const time = ({ when }: Marks) => when?.replace(/^عید$/u, 'نوروز');

const without = ({ marks: { what2, when = 'امسال' }, text }: Meant) =>
  joined('درآمد', mine.test(text) && 'خودم', when, 'بدون', what2, 'چقدر بود؟');

function sum(meant: Meant): string {
  const { marks, text } = meant;
  if (marks.account && !marks.what) return flow(meant);
  // "عیدی پارسال بچه‌ها" is no bonus of a wage.
  if (marks.what === 'عیدی' && /(?<!\p{L})بچه/u.test(text)) return joined(time(marks), 'چقدر عیدی گرفتیم بدون پاداش؟');
  // Has to come before the wordings below: source leaves out an excluded second income, so the
  // exclusion would be lost there.
  if (marks.what2 && apart.test(text)) return without(meant);
  if (marks.per) return joined(marks.per, 'چقدر', from(meant), 'درآمد داریم؟');
  if (!source(meant) && mine.test(text)) return joined('درآمد خودم', time(marks), 'چقدر بود؟');
  // "چقدر از حقوقم" asks what became of it.
  return /^حقوق/u.test(marks.what ?? '')
    ? joined('درآمد', called(meant), time(marks), 'چقدر بود؟')
    : joined(time(marks), 'چقدر', from(meant), 'درآمد داشتیم؟');
}

/**
 * "حقوق هامون" is a plural and matches, while "حقوقمون" has no "ه" and stays the wage of one.
 */
const both = /حقوق\u200c?\s?ها?م(?:ون|ان)|(?:من|خودم) و |و (?:من|خودم)|رو\s?هم|روی هم|سرجمع|جفت|دوتا|هر دو/u;

const left = /مو?نده|مانده|باقي|بق[يى]|(?<!\p{L})[ضظ]ل|\bleft\b/iu;

function wage({ marks: { who, who2, when }, text }: Meant): string | undefined {
  // "چقدر از حقوق امیر مونده" asks for what lies there.
  if (left.test(text)) return;
  if (who2 || both.test(text)) return 'حقوق‌ها روی هم چقدر است؟';
  const whose = who ? `حقوق ${who}` : 'حقوقم';
  // A marked time turns the question to the past tense; without one it asks for the wage as it
  // stands.
  return when ? `${when} ${whose} چقدر بود؟` : `${whose} چقدر است؟`;
}

function came(meant: Meant): string {
  const { what, who, when, amount } = meant.marks;
  // "امیر گفت ۵ تومن ریخته به حسابم، اومده؟"
  if (amount && /تومن|تومان|میلیون|هزار/u.test(amount)) return joined('واریز', amount, when, 'ثبت شده؟');
  // A person alone is asked for by the money that came from them; with nothing marked at all the
  // wage is meant.
  return !what && who ? `پول ${who} واریز شده؟` : joined('درآمد', called(meant) || 'حقوق', when, 'واریز شده؟');
}

/** A fund and shares pay no interest. */
const interest = /^سود(?!.*(?:صندوق|سهام|مغازه|فروش|شرکت))/u;
const over = /قبل|پارسال|پیش|آخرین|(?:آمد|اومد|دادن|ریختن)(?!\p{L})/u;

function day(meant: Meant): string {
  const { what = 'حقوق', when } = meant.marks;
  // "قبضا کی میاد", "طلب هامون کی میاد"
  if (/(?<!\p{L})قبض[\s\u200c]?ه?ا/u.test(meant.text)) return 'قبض‌ها رو کی باید بدیم؟';
  if (/(?<!\p{L})طلب/u.test(meant.text)) return 'چه کسانی به ما بدهکارند، چقدر و تا کی؟';
  if (rent.test(what)) return `درآمد ${called(meant)} واریز شده؟`;
  // A marked time counts as over unless it begins with "امسال" or "این": "ماه پیش" asks for the
  // day it came, "این ماه" for the usual day. Without a mark the words of the text decide.
  const isOver = when ? !/^(?:امسال|این)/u.test(when) : over.test(meant.text) && !/معمولا/u.test(meant.text);
  if (!/حقوق|مزد|سود/u.test(what))
    return isOver ? `آخرین بار کی ${from(meant)} درآمد داشتیم؟` : `درآمد ${called(meant)} معمولاً چه روزی واریز می‌شود؟`;
  // source reads the marks and does not see the default set above, so "حقوق" has to be put in
  // again when nothing was marked.
  const name = interest.test(what) ? 'سود سپرده' : source(meant) || what;
  if (when && isOver) return `${when} ${name} کی واریز شد؟`;
  // "کی حقوق می‌گیرم"
  if (name === 'حقوق' && !isOver && /می[\s\u200c]?گیرم/u.test(meant.text)) return 'حقوقم معمولاً چه روزی واریز می‌شود؟';
  return isOver ? `آخرین بار ${name} کی واریز شد؟` : `${name} معمولاً چه روزی واریز می‌شود؟`;
}

const last = (meant: Meant) =>
  /^حقوق/u.test(meant.marks.what ?? '')
    ? `آخرین درآمد ${called(meant)} چقدر بود؟`
    : joined('آخرین بار چقدر', from(meant), 'درآمد داشتیم؟');

function list(meant: Meant): string {
  const { what, what2, who, when, account } = meant.marks;
  if (account) return flow(meant);
  // Unlike in sum, a second income is taken as left out here even when no word of exclusion was
  // said.
  if (what2) return without(meant);
  if (!what && !who && !when) return 'درآمد امسال از کجا بود؟';
  return joined(time(meant.marks) ?? 'امسال', what && `از «${what}»`, who && `به حساب ${who}`, 'چه پول‌هایی آمد؟');
}

/**
 * The space in front is required, so that a bare "پارسال" is not cut down to an empty time.
 */
const ofLastYear = /\s(?:پارسال|سال (?:پیش|قبل|گذشته))$/u;

function compared(meant: Meant): string {
  const { what, what2, who, who2, when, when2 } = meant.marks;
  if (who && who2) return joined(when, 'درآمد', who, 'بیشتر است یا', `${who2}؟`);
  if (what2) return joined(when, 'درآمد', what, 'بیشتر است یا', `${what2}؟`);
  const isOfMe = mine.test(meant.text);
  if (who && !what && !when2 && isOfMe) return joined(when, 'من بیشتر درآوردم یا', `${who}؟`);
  // The other side of the comparison is guessed from the first: "امسال" stands against "پارسال",
  // "این ماه" or no time at all against "ماه پیش".
  const before = when2 ?? (/سال/u.test(when ?? '') ? 'پارسال' : 'ماه پیش');
  // Beside "پاییز پارسال" stands this autumn.
  const now = when ?? (ofLastYear.test(before) ? before.replace(ofLastYear, '') : undefined);
  return joined('درآمد', called(meant) || (isOfMe && 'خودم'), now, 'نسبت به', before, 'بیشتر شده؟');
}

const oneMonth = /^(?:فروردین|اردیبهشت|خرداد|تیر|مرداد|شهریور|مهر|آبان|آذر|دی|بهمن|اسفند)$/u;
const manyOf = /^(?:[\d۰-۹]+|دو|سه|چهار|پنج|شش|شیش|هشت|نه|ده) (?:ماه|سال)$/u;

/** "از مهر" lasts until today, and so does "شش ماه". */
function span({ when = '' }: Marks): string {
  // "مهر" becomes "از مهر تا امروز" and "شش ماه" becomes "شش ماه گذشته", while "از مهر تا آذر" has
  // its end already and stays as it is.
  if (oneMonth.test(when)) return `از ${when} تا امروز`;
  if (manyOf.test(when)) return `${when} گذشته`;
  return /^از/u.test(when) && !/تا/u.test(when) ? `${when} تا امروز` : when;
}

function months(meant: Meant): string {
  const { what, who } = meant.marks;
  if (what === 'حقوقم') return joined('حقوق خودم', span(meant.marks), 'ماه به ماه');
  return joined('درآمد', !what && who ? `حساب ${who}` : called(meant), span(meant.marks), 'ماه به ماه');
}

/**
 * With one function for a form, an undefined result, as wage gives for what is left of the money,
 * has no second wording to fall back on.
 */
export const incomes: readonly (readonly [form: string, ways: readonly Way[]])[] = [
  ['earned.sum', [sum]],
  ['earned.wage', [wage]],
  ['earned.came', [came]],
  ['earned.when', [day]],
  ['earned.last', [last]],
  ['earned.list', [list]],
  ['earned.compare', [compared]],
  ['earned.months', [months]],
];
