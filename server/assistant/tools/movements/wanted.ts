// What a question about money wants besides a sum: one payment after the other, each month, the last time.
import { recordedName } from '#core/model/given-names.ts';
import { rialsOf } from '#core/model/money.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import type { Heard } from '../../reading.ts';
import type { Period } from '../../words/spans.ts';
import type { Word } from '../../words/spelling.ts';
import { periodBeside } from '../../words/times.ts';
import { verbOf } from '../../words/verbs.ts';
import { onlyBills } from './matters.ts';
import { isOfPurchases } from './purchases.ts';
import { type Entry, entriesOf, type Query } from './query.ts';
import { lastMonths } from './stretches.ts';
import { householdCosts } from './sums.ts';

/** "بنزین چقدر میدیم تو ماه" is asked of any month, "تو ماه چقدر دادیم" of the running one. */
const isAnyMonth = ({ text, words }: Question['reading']) =>
  /(?<!\p{L})توی? ماه(?!\p{L})/u.test(text) &&
  words.some(({ word }) => verbOf(word)?.tense === 'now' || /^دار(?:م|یم|ه|ن|ند)$/.test(word));

export const perOf = (question: Question): 'day' | 'week' | 'month' | 'year' | undefined =>
  question.has('aDay')
    ? 'day'
    : question.has('aWeek')
      ? 'week'
      : question.has('aMonth')
        ? 'month'
        : question.has('aYear')
          ? 'year'
          : question.reading.times.length === 1 && isAnyMonth(question.reading)
            ? 'month'
            : undefined;

/** "چقدر درمیاریم", "درآمدمون چقدره": wages come at the end of a month, and all of one tells nothing before that. */
export const isOfHabit =
  /در[\s\u200c]?می[\s\u200c]?[اآ]?و?ر|در[آا]مد(?:م|مون|مان|شون|شان)? (?:چقد|چند|چن(?!\p{L}))|(?:چقد|چقدر|چند) در[آا]مد دار/u;

/** "کادو و مهمونی چقدر رفته", "ترجمه چقدر درآمد داشته": all of it, and not the last time. */
export const inAll = /(?<!\p{L})(?:رفته|در[اآ]ورده|(?:درآمد|درامد) داشته)(?!\p{L})/u;

/** "امسال زیاد خریده‌اند، جمعش را می‌گویید؟" */
export const asksForSum = /زیاد .*[،,.] ?(?:\S+ )?جمع(?:ش|شون|شان)(?!\p{L})/u;

export const ofFigures = new Set(['sum', 'count', 'list', 'spending', 'income', 'share', 'most', 'least']);

export const isOfCost = /(?:برام|برامون|برایمان|واسمون|واسم)\s?تم[وا]م/u;
/** "عیدی نوه‌ها" is given to them. */
export const givenTo = /عیدی\s(?:به\s)?(?:نوه|بچه|فامیل|خواهرزاده|برادرزاده)/u;
export const comesIn = /گرفت|اومد|آمد|رسید|جمع/u;

export const isInterest = ({ name }: Query['picks'][number]) => /سود|فوائد|فائدة|interest/i.test(name);
export const judging = new Set(['بدترین', 'بهترین', 'worst', 'best']);
export const isShare = ({ marks }: Heard) => marks.includes('share');
export const isOut = ({ marks }: Heard) =>
  marks.includes('spending') || (marks.includes('gave') && !marks.includes('got'));
export const isIncome = ({ marks }: Heard) => marks.includes('income');
export const isCame = ({ marks }: Heard) => marks.includes('came');
export const isAccount = ({ marks }: Heard) => marks.includes('account');
export const isHeld = ({ marks }: Heard) => marks.some((mark) => ['or', 'compare', 'more', 'less'].includes(mark));
export const isWhen = ({ marks }: Heard) => marks.includes('when') || marks.includes('since');
/** "واریزی‌های این ماه" are wanted one by one. */
export const isPlural = ({ reading: { heard, words } }: Question) =>
  heard.some(
    ({ marks, from }) =>
      marks.some((mark) => mark === 'came' || mark === 'income') && /ها(?:ی|م|مون)?$/.test(words[from]!.word),
  );
export const [mostDays, mostOfLast] = [8, 6];
export const isWithin = ({ from, to }: Period) => +to - +from < mostDays * 86_400_000;
export const tells = ({ word }: Word) => /^(?:بگ|بگو|بنویس|بفرما|نشون|نشان|بده|بدید|بیار)/.test(word);
export const isManySpent =
  ({ reading: { words } }: Question) =>
  ({ marks, from }: Heard) =>
    marks.includes('spending') && /(?:ا|ها)(?:ی|م|مون)?$/.test(words[from]!.word);
/** "گنده‌ترین پولی که یه جا دادیم" */
export const isOnePayment = ({ word }: Word) => /^(?:پولی|مبلغی|رقمی|پرداختی|تراکنشی|یجا|یکجا|یهو)$/.test(word);
export const isFirst = ({ word }: Word) => /^(?:اولین|نخستین|first|اول)$/.test(word);
export const isMonthly =
  ({ reading: { words } }: Question) =>
  ({ marks, from }: Heard) =>
    marks.includes('byMonth') && ['ماه', 'به', 'month', 'by', 'حسب'].includes(words[from]!.word);
export const isEach =
  ({ reading: { words } }: Question) =>
  ({ marks, from }: Heard) =>
    marks.includes('aMonth') && ['هر', 'every', 'each', 'کل'].includes(words[from]!.word);
/** "از کدوم کارت رفته؟" after the largest ones is about the first of them. */
export function justNamed(basis: Basis, { lastAbout: [first] }: Question): Entry | undefined {
  const transaction = booksFor(basis, basis.now).transactions.find(({ id }) => id === first);
  const rials = transaction && rialsOf(transaction, basis.rates);
  return rials ? { transaction, rials, isOutside: false } : undefined;
}
export const halfYear = (basis: Basis) => lastMonths(basis, 6);
export const monthBefore = ({ now, language }: Basis) =>
  periodBeside({ from: new Date(now) }, { unit: 'month', steps: -1 }, now, language);

const summing = new Set('spending total aDay aWeek aMonth aYear share mean count compare more most least'.split(' '));
/** "کتونی امسال چقدر شد" asks for a sum, "کتونی چند بود" for one payment. */
export const isOfSum = ({ reading: { heard, times, pieces } }: Question) =>
  heard.some(({ marks }) => marks.some((mark) => summing.has(mark))) ||
  (pieces.length === 0 && times.some(({ period }) => period.kind !== 'day'));

const seldom = 10;
export const isSeldom = (query: Query) => {
  const { length } = entriesOf(query, lastMonths(query.basis, 12));
  return length > 0 && length < seldom;
};
/** "ماهی چقدر بود و امسال چقدر" asks for two means. */
export const heardTwice = ({ reading: { heard } }: Question) =>
  heard.filter(({ marks }) => marks.includes('sum') && !marks.includes('total')).length > 1 &&
  !heard.some(({ marks }) => marks.some((mark) => ['aMonth', 'aWeek', 'aDay', 'mean'].includes(mark)));

export const thisOne = /این (?:دفعه|بار|دوره|ترم|نوبت|قبض)|(?:^|\s)(?:الان|حالا)/u;

/** "چندتا آخرین خرید سوپر" */
export const aFew = /چند ?تا(?:ی)? (?:از )?آخر|آخرین چند/u;
export const oneBefore = /(?:دفعه|بار|دوره|ترم|نوبت|قبض)[\u200c ]?ی? ?(?:قبل|پیش|گذشته)/u;

/** "تو پاییز چند روز رستوران رفتیم" */
export const daysCounted = /چند روز(?!\p{L}|\s(?:پیش|دیگه|مونده|مانده|یه|یک|طول|وقت))/u;
export const isGone = /(?:پای|سر|صرف|خرج) چی|(?:کجا|چی) (?:رفت|رفته|میره)/u;
export const singly = /^(?:یکی|دونه|دانه|تک|یک|لیست|فهرست|ریز|جزئیات|جزییات|چیا)$/;
/** "چیا خریدیم و چند", "یکی یکی بگو": the sum stands above them anyway. */
export const isOneByOne = ({ reading: { heard, words } }: Question) =>
  heard.some(({ marks, from }) => marks.includes('list') && singly.test(words[from]!.word));

/** "از خرج خونه", "حساب خرج خونه": the account that is called so. */
const ofPlace = /(?<!\p{L})(?:از|حساب|کارت|تو|توی|به|موجودی)\s(?:حساب\s|کارت\s)?(?:خرج|هزینه)/u;

/** "خرج خانه از پارسال بیشتر شده؟" is asked of all that they spend, and not of the rent and the repairs alone. */
export const isOfHousehold = ({ reading: { heard, text } }: Question, { picks }: Query): boolean =>
  picks.length === 1 &&
  (picks[0]!.kind === 'category' || (picks[0]!.kind === 'account' && !ofPlace.test(text))) &&
  householdCosts.test(text) &&
  heard.some(({ marks }) =>
    marks.some((mark) => ['compare', 'more', 'less', 'aMonth', 'aWeek', 'mean'].includes(mark)),
  );

/** "این ماه چیا خریدیم برای خونه" */
export const isForHome = (question: Question, { basis, picks: [pick, ...others] }: Query): boolean =>
  others.length === 0 &&
  isOfPurchases(question) &&
  recordedName('transaction-category', basis.categories.get(pick?.id ?? '')?.name ?? '') === 'خانه';

/** "درآمد این خونه", "چقدر پول اومده تو خونه" */
export const isIntoHome = ({ flow, picks: [pick, ...others] }: Query): boolean =>
  flow === 'daramad' && others.length === 0 && /^(?:خانه|خونه|خونشون|خونمون|منزل)$/u.test(pick?.name ?? '');

export const [mostSame, quarter] = [4, 90];
/** "۷۹۷ هزار برای چی رفته": the very sum tells more than what is near it. */
export function exactly(query: Query, period: Period): readonly Entry[] {
  const { least, most } = query;
  if (least === 0 || most === Number.POSITIVE_INFINITY) return [];
  const said = Math.round((least + most) / 2);
  // "۲ تومن" was rounded.
  if (String(said).replace(/0+$/, '').length < 2) return [];
  return entriesOf(query, period)
    .filter(({ rials }) => rials === said)
    .slice(0, mostSame);
}

/** "خرج پاییز به تابستون": one is held against the other. */
export const isOneToOther = ({ reading: { times, words } }: Question): boolean => {
  const [one, other, ...more] = times;
  return other !== undefined && more.length === 0 && other.from === one!.to + 1 && words[one!.to]!.word === 'به';
};

export const isOfOne = ({ marks }: Heard) =>
  marks.some((mark) => mark === 'last' || mark === 'most' || mark === 'least');
export const ofBills = (query: Query): Query =>
  query.picks.length === 1 ? { ...query, picks: query.picks.map((pick) => onlyBills(query.basis, pick)) } : query;

export const whichChild = /(?:کد[وا]م (?:یک |یکی )?(?:از )?|ترین )بچه/u;
