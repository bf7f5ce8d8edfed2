// What a payment cost, where the ear marked the words apart or passed over them: "۴ حلقه لاستیک ۲۲ تومن", "دو تا شال ۳۴۰ دونه‌ای".
import { toLatinDigits } from '#core/model/format.ts';
import type { SlotName } from '../form.ts';
import type { Part } from '../slots/money.ts';
import { eachOne, isCurrency, isShortened, isSum, percentOf, readMoney, shareOf, sumsIn } from '../slots/money.ts';
import { isThing } from '../slots/same-things.ts';
import { isTime } from '../slots/when.ts';
import { numberAt } from '../words/numbers.ts';
import type { HeardWord } from './words.ts';

export interface Span extends Part {
  readonly slot: SlotName;
}

const inOrder = (spans: readonly Span[]): readonly Span[] => spans.toSorted((one, other) => one.from - other.from);

const isFreeIn =
  (spans: readonly Span[]) =>
  ({ from, to }: Part): boolean =>
    !spans.some((span) => span.from < to && span.to > from);

/** "پرسی", "لیوانی" */
const measures =
  'حلقه|عدد|دونه|دانه|جفت|بسته|کیلو|گرم|متر|لیتر|شاخه|جلد|نفر|بار|سیخ|پرس|ظرف|کاسه|کیسه|قوطی|بطری|شب|روز|لیوان|فنجان|فنجون|استکان|تیکه|تکه|برش|ساعت|جلسه|ترم';
const ofOne = [
  `(?:${measures})[\\s\\u200c]?(?:ای|ایی|یی|ی)|یکی|هر(?:کدوم|کدام|یکی)`,
  // "هر حلقه سه میلیون", but "هر هفته ۳۰۰"
  'هر\\s(?!روز|هفته|ماه|سال|چی)\\p{L}+|ل?كل\\s(?!يوم|[أا]سبوع|شهر|سنة)\\p{L}+|each(?: \\p{L}+)?|apiece',
  '(?:an?|per) (?:kilo|kg|gram|lit(?:re|er)|met(?:re|er)|night|piece|person)|لل(?:شخص|نفر|حبة|كيلو)|للواحدة?|الواحدة?|الوحدة',
].join('|');
const [oneBefore, oneBehind] = [
  new RegExp(
    `(?:(?:${ofOne}|ال(?:كيلو|حبة|غرام|متر|ليلة|جلسة|تذكرة|نفر|قطعة|علبة))\\s+(?:بـ?\\s*)?|[\\d۰-۹٠-٩]{1,2}\\s*[x×*]\\s*)$`,
    'iu',
  ),
  new RegExp(`^(?:\\s*(?:تومن|تومان))?\\s+(?:${ofOne})(?!\\p{L})`, 'iu'),
];
const oneFirst = new RegExp(`^(?:${ofOne})\\s`, 'iu');
const units = [
  `تا(?!\\s*\\d)|دست|جا|${measures}`,
  'pairs?|pieces?|kilos?|kgs?|grams?|packs?|bottles?|cans?|boxes|bags?|lit(?:re|er)s?|loaves|people|persons?|nights?|days?|plates?|cups?',
  'كيلو|حبات|علب|قناني|أكياس|أشخاص|ليال[يٍ]?|أيام|صحون|قطع',
].join('|');
const pieces = new RegExp(`^\\d{1,2}\\s*(?:${units})(?!\\p{L})`, 'iu');
const weekday = /^(?:[1-5]|یک|دو|سه|چهار|پنج)\s?شنبه/u;
const mostPieces = 100;

/** "تاکسی صبح ۴۵ عصر ۵۰", "الباركنج و٣٤٠", "benzin 60 dishab": what stands between sums is none, and ends what stood before. */
const withSumsApart = (text: string, words: readonly Part[], spans: readonly Span[]): readonly Span[] =>
  spans.flatMap((span): readonly Span[] => {
    const within = words.filter(({ from, to }) => from >= span.from && to <= span.to);
    if ((span.slot !== 'amount' && span.slot !== 'what') || within.length < 2) return [span];
    const saidIn = ({ from, to }: Part) => text.slice(from, to);
    // "بيتزا بتمنمية وخمسين ألف" holds its price.
    const sums = spans.some(({ slot }) => slot === 'amount') ? [] : sumsIn(text);
    const slotOf = (word: Part, at: number): SlotName => {
      const said = saidIn(word);
      const isPrice =
        sums.some(({ from, to }) => word.from >= from && word.to <= to) ||
        (isAnd.test(saidIn(within[at - 1] ?? word)) && price.test(said));
      if (span.slot === 'what') return at > 0 && isPrice ? 'amount' : 'what';
      // "تومن" and "نیم" belong to a sum, too.
      if (isSum(`1 ${said}`)) return 'amount';
      return isThing(said.replace(/^و(?=\S{3})/u, '')) ? 'what' : isTime(said) ? 'when' : 'amount';
    };
    const found: Span[] = [];
    for (const [at, { from, to }] of within.entries()) {
      const [slot, last] = [slotOf(within[at]!, at), found.at(-1)];
      if (last?.slot === slot) found[found.length - 1] = { ...last, to };
      else found.push({ slot, from, to });
    }
    return found.length > 1 ? found : [span];
  });
const isAnd = /^(?:و|and)$/iu;
const price = /^[\d۰-۹٠-٩]{2,}$/u;

/** Of "كتاب ب٣٠٠ وقلم ب٤٠ ودفتر ب٧٠" each thing counts, and each price. */
function withWholeList(text: string, words: readonly Part[], spans: readonly Span[]): readonly Span[] {
  const thingBehind = (from: number, to: number) =>
    words.findLast(
      (word) =>
        word.from >= from && word.to <= to && isThing(text.slice(word.from, word.to).replace(/^و(?=\S{3})/u, '')),
    );
  const sums = spans.filter(({ slot }) => slot === 'amount');
  const more = sums.length > 0 ? withFreeSum(text, words, spans).find((span) => !spans.includes(span)) : undefined;
  const before = more && spans.findLast(({ to }) => to <= more.from);
  if (more && before && (before.slot === 'what' || (before.slot === 'amount' && thingBehind(before.to, more.from))))
    return withWholeList(text, words, inOrder([...spans, more]));
  return spans.flatMap((span, at) => {
    const last = spans[at - 1];
    const thing = span.slot === 'amount' && last?.slot === 'amount' ? thingBehind(last.to, span.from) : undefined;
    return thing ? [{ slot: 'what', from: thing.from, to: thing.to } as const, span] : [span];
  });
}

const isOfOneIn =
  (text: string) =>
  ({ from, to }: Part): boolean =>
    oneFirst.test(text.slice(from, to)) || oneBefore.test(text.slice(0, from)) || oneBehind.test(text.slice(to));

/** "Sold two hundred dollars at 148 thousand each": the dollars are what was sold. */
const asGoods = (text: string, spans: readonly Span[]): readonly Span[] =>
  spans.flatMap((span): readonly Span[] => {
    const isPriced = span.slot === 'amount' && spans.some(({ slot }) => slot === 'each');
    const [, count = '', thing = ''] = /^(.+)\s(\p{L}+)$/u.exec(text.slice(span.from, span.to)) ?? [];
    if (!isPriced || !isCurrency(thing) || !isThing(thing))
      return [span.slot === 'amount' && isOfOneIn(text)(span) ? { ...span, slot: 'each' } : span];
    return [
      { slot: 'count', from: span.from, to: span.from + count.length },
      { slot: 'what', from: span.to - thing.length, to: span.to },
    ];
  });

/** What one costs, how many they were, and what was no sum at all. */
function asSaid(text: string, words: readonly HeardWord[], spans: readonly Span[]): readonly Span[] {
  const isOfOne = isOfOneIn(text);
  const behind = ({ from }: Part) => toLatinDigits(text.slice(from));
  const priced = spans.map((span): Span => {
    // "۳شنبه میوه خریدم ۴۰۰", "هفته پیش سه شنبه"
    const [day] = /^(?:amount|count)$/.test(span.slot) ? (weekday.exec(behind(span)) ?? []) : [];
    if (day) return { slot: 'when', from: span.from, to: span.from + day.length };
    // "نون دو تا ۳۰ تومن" may be the price of both.
    if (span.slot === 'each' && !isOfOne(span)) return { ...span, slot: 'amount' };
    if (span.slot !== 'amount') return span;
    return isOfOne(span) ? { ...span, slot: 'each' } : span;
  });
  if (!priced.some(({ slot }) => slot === 'each') || priced.some(({ slot }) => slot === 'count')) return priced;
  const isFree = isFreeIn(priced);
  const count = words.find((word, at) => {
    const number = numberAt(words, at);
    // "A taxi there and back, 120 each way" is not one.
    // Nor is the "نه" with which somebody begins nine.
    const isNo = at === 0 && /^نه\s/u.test(text);
    return isFree(word) && !isNo && number && !number.isOrdinal && number.value > 1 && number.value <= mostPieces;
  });
  return count ? [{ slot: 'count', from: count.from, to: count.to }, ...priced] : priced;
}

const half =
  /^(?:نصف(?:ش|شو|شم|شون|شونو|ه|ها)?(?!\s*(?:شب|روز|قیمت|کیلو|میلیون|تومن))(?!\p{L})|half(?=\s+(?:of|in|covered|paid|from)(?!\p{L})|[,.]|$)|نصف?(?:ها|هم|ه|هن)(?!\p{L})|نصف?(?=\s(?:ال(?:فلوس|مبلغ|دين)|دين)))/iu;

/** "نصفشو مامانم داد" is no remark made in passing: what was paid may be less. */
function withShare(text: string, words: readonly Part[], spans: readonly Span[]): readonly Span[] {
  const isFree = isFreeIn(spans);
  const share = words.find((word) => isFree(word) && half.test(text.slice(word.from)));
  return share ? [...spans, { slot: 'amount', from: share.from, to: share.to }] : spans;
}

const percent = /(?:[\d.]+|\p{L}+)\s*(?:%|درصد|per\s?cent|بالم[ئا]ة|في الم[ئا]ة)/u;

/** Nor is a discount, or a tip: "۳ میلیون با ۲۰ درصد تخفیف". */
function withPercent(text: string, spans: readonly Span[]): readonly Span[] {
  const said = percent.exec(toLatinDigits(text).replace('٪', '%'));
  const found = said && ({ slot: 'amount', from: said.index, to: said.index + said[0].length } as const);
  return found && percentOf(said[0]) && isFreeIn(spans)(found) ? [...spans, found] : spans;
}

const longestSum = 6;
/** In rials: less is hardly a price. */
const leastSum = 200_000;

/** No day, and rather a price than a year of the last century: "خبز بخمسين". */
const noDay = /^(?:3[2-9]|[4-9]\d)$|^ب\p{L}{2,}ين$/u;

/** A sum that the ear passed over. */
function withFreeSum(text: string, words: readonly Part[], spans: readonly Span[]): readonly Span[] {
  const isFree = isFreeIn(spans);
  for (let length = longestSum; length > 0; length--)
    for (let at = 0; at + length <= words.length; at++) {
      const run = words.slice(at, at + length);
      const [from, to] = [run[0]!.from, run.at(-1)!.to];
      const said = text.slice(from, to);
      const isPrice =
        run.every(isFree) &&
        isSum(said) &&
        !isShortened(text, from) &&
        (!isTime(said) || noDay.test(toLatinDigits(said))) &&
        !pieces.test(toLatinDigits(text.slice(from)));
      const isMoney = run.length > 1 && isCurrency(text.slice(run.at(-1)!.from, to));
      if (isPrice && (isMoney || (readMoney(said, 10)?.rials ?? 0) >= leastSum))
        return [...spans, { slot: 'amount', from, to }];
    }
  return spans;
}

/** "مانتو هستی رو گرفتم دو وسیصد": the only sum that is there. */
function withOnlySum(text: string, words: readonly Part[], spans: readonly Span[]): readonly Span[] {
  const hasSum = (all: readonly Span[]) =>
    all.some(({ slot, from, to }) => (slot === 'amount' || slot === 'each') && !shareOf(text.slice(from, to)));
  const priced = hasSum(spans) ? spans : withFreeSum(text, words, spans);
  return hasSum(priced) ? priced : spans;
}

const parts = /^(?:\d{1,2}|\p{L}+)\s*(?:(?:تا\s+)?(?:قسط|أقساط|instal?lments?)|تاش\p{L}*|of them)(?!\p{L})/iu;
/** "5 instalments of the fridge" are no five millions, and "۵ تا قسط یخچالو دادم" not one of them. */
function withParts(text: string, words: readonly HeardWord[], spans: readonly Span[]): readonly Span[] {
  const isParts = ({ from }: Part) => parts.test(toLatinDigits(text.slice(from)));
  const isFree = isFreeIn(spans);
  const count = words.find((word, at) => isFree(word) && isParts(word) && numberAt(words, at)?.isOrdinal === false);
  return count ? [{ slot: 'count', from: count.from, to: count.to }, ...spans] : spans;
}

/** "۲۰ میلیون، ماهی یک تومن": what is paid a month is said last. */
function asMonthly(spans: readonly Span[]): readonly Span[] {
  const last = spans.some(({ slot }) => slot === 'per') ? spans.findLast(({ slot }) => slot === 'amount') : undefined;
  return last && !spans.some(({ slot }) => slot === 'each')
    ? spans.map((span) => (span === last ? { ...span, slot: 'each' } : span))
    : spans;
}

const ofMoney = /^t\.(?:transfer|put_aside)$/;
const isPayment = /^t\.(?:expense|income|refund)$/;
const isOfWhole = /^t\.(?:expense|income|refund|got_back|paid_back|lent|borrowed)$/;

const fineness = /(?<!\d)(?:14|18|21|22|24)\s?k(?:t|arats?)?\s+$/iu;

/** "18k gold" costs no eighteen thousand. */
function withFineness(text: string, spans: readonly Span[]): readonly Span[] {
  const whole = spans.map((span) => {
    const [before = ''] = span.slot === 'what' ? (fineness.exec(text.slice(0, span.from)) ?? []) : [];
    return { ...span, from: span.from - before.length };
  });
  return whole.filter((span) => !whole.some((one) => one !== span && one.from <= span.from && one.to >= span.to));
}

/** "دو تا لباس، یکی ۸۰۰ یکی یک و دویست": all of that was paid. */
function asEachOne(text: string, words: readonly Part[], spans: readonly Span[]): readonly Span[] {
  const [{ length: from } = '', ...each] = text.split(eachOne);
  const last = text.length - (each.at(-1) ?? '').length;
  const to = words.findLast((word) => word.to > last && isSum(text.slice(last, word.to)))?.to;
  if (!to || each.length < 2 || !each.slice(0, -1).every(isSum)) return spans;
  const others = spans.filter((span) => !/^(?:amount|each)$/.test(span.slot) && (span.to <= from || span.from >= to));
  return inOrder([...others, { slot: 'amount' as const, from, to }]);
}

export function withPrices(
  text: string,
  words: readonly HeardWord[],
  form: string,
  spans: readonly Span[],
): readonly Span[] {
  // "مرغه ۶۴۰ نبود ۴۶۰ بود": one of them is the wrong one.
  if (form === 'd.edit') return inOrder(withFreeSum(text, words, spans));
  if (ofMoney.test(form)) return inOrder(withOnlySum(text, words, spans));
  if (form === 't.bought' || form === 't.sold') return withFineness(text, asGoods(text, spans));
  if (form === 't.new_loan') return asMonthly(spans);
  if (form === 't.instalment') return withParts(text, words, spans);
  const owned = isPayment.test(form) ? asEachOne(text, words, spans) : spans;
  if (owned !== spans) return owned;
  const apart = isPayment.test(form) ? withSumsApart(text, words, spans) : spans;
  const whole = isOfWhole.test(form) ? withOnlySum(text, words, apart) : spans;
  const priced = isPayment.test(form) ? asSaid(text, words, whole) : whole;
  const reduced = form === 't.expense' ? withPercent(text, withWholeList(text, words, priced)) : priced;
  return isOfWhole.test(form) ? inOrder(withShare(text, words, reduced)) : reduced;
}
