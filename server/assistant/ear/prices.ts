// What a payment cost, where the ear marked the words apart or passed over them: "۴ حلقه لاستیک ۲۲ تومن", "دو تا شال ۳۴۰ دونه‌ای".
import { toLatinDigits } from '#core/model/format.ts';
import type { SlotName } from '../form.ts';
import { isShortened, isSum, percentOf, readMoney, shareOf, sumsIn } from '../slots/money.ts';
import { isThing } from '../slots/same-things.ts';
import { isTime } from '../slots/when.ts';
import { numberAt } from '../words/numbers.ts';
import type { HeardWord } from './words.ts';

export interface Span {
  readonly slot: SlotName;
  readonly from: number;
  readonly to: number;
}

type Part = Omit<Span, 'slot'>;

const isFreeIn =
  (spans: readonly Span[]) =>
  ({ from, to }: Part): boolean =>
    !spans.some((span) => span.from < to && span.to > from);

const ofOne = [
  '(?:دونه|دانه)[\\s\\u200c]?(?:ای|ایی|یی)|هر[\\s\\u200c]?(?:کدوم|کدام|یکی)|عددی|جفتی|متری|شبی|نفری',
  '(?:an?|per) (?:kilo|kg|gram|lit(?:re|er)|met(?:re|er)|night|piece|person)|each|apiece|للواحدة?|الواحدة?|الوحدة|كل واحدة?|كل وحدة',
].join('|');
const [oneBefore, oneBehind] = [
  new RegExp(`(?:${ofOne}|کیلویی|گرمی|ال(?:كيلو|حبة|غرام|متر|ليلة|جلسة|تذكرة|نفر|قطعة|علبة))\\s+(?:بـ?\\s*)?$`, 'iu'),
  new RegExp(`^(?:\\s*(?:تومن|تومان))?\\s+(?:${ofOne})(?!\\p{L})`, 'iu'),
];
const units = [
  'تا(?!\\s*\\d)|حلقه|عدد|دونه|دانه|جفت|بسته|کیلو|گرم|متر|لیتر|شاخه|دست|جلد|نفر|جا|بار|سیخ|پرس|ظرف|کاسه|کیسه|قوطی|بطری|شب|روز',
  'pairs?|pieces?|kilos?|kgs?|grams?|packs?|bottles?|cans?|boxes|bags?|lit(?:re|er)s?|loaves|people|persons?|nights?|days?|plates?|cups?',
  'كيلو|حبات|علب|قناني|أكياس|أشخاص|ليال[يٍ]?|أيام|صحون|قطع',
].join('|');
const pieces = new RegExp(`^\\d{1,2}\\s*(?:${units})(?!\\p{L})`, 'iu');
const few = /^\d{1,2}$/;
const weekday = /^[1-5]\s?شنبه/u;
const mostPieces = 100;

/** What one costs, how many they were, and what was no sum at all. */
function asSaid(text: string, words: readonly HeardWord[], spans: readonly Span[]): readonly Span[] {
  const isOfOne = ({ from, to }: Part) => oneBefore.test(text.slice(0, from)) || oneBehind.test(text.slice(to));
  const behind = ({ from }: Part) => toLatinDigits(text.slice(from));
  const own = spans.filter(({ from }) => !weekday.test(toLatinDigits(text.slice(from - 1))));
  const priced = own.map((span): Span => {
    if (span.slot !== 'amount') return span;
    // "۳شنبه میوه خریدم ۴۰۰"
    const [day] = weekday.exec(behind(span)) ?? [];
    if (day) return { slot: 'when', from: span.from, to: span.from + day.length };
    return isOfOne(span) ? { ...span, slot: 'each' } : span;
  });
  if (!priced.some(({ slot }) => slot === 'each') || priced.some(({ slot }) => slot === 'count')) return priced;
  // "4 plates at 120k each"
  const isFew = ({ slot, from, to }: Span) => slot === 'amount' && few.test(toLatinDigits(text.slice(from, to)));
  if (priced.some(isFew)) return priced.map((span) => (isFew(span) ? { ...span, slot: 'count' } : span));
  const isFree = isFreeIn(priced);
  const count = words.find((word, at) => {
    const number = numberAt(words, at);
    return isFree(word) && number && !number.isOrdinal && number.value <= mostPieces;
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

/** "وصلني مليونان": a sum is no thing. */
const asSums = (text: string, spans: readonly Span[]): readonly Span[] =>
  spans.some(({ slot }) => slot === 'amount' || slot === 'each')
    ? spans
    : spans.map((span) => {
        if (span.slot !== 'what' || !isSum(text.slice(span.from, span.to))) return span;
        const whole = sumsIn(text).find(({ from, to }) => from < span.to && to > span.from);
        return { ...span, ...whole, slot: 'amount' };
      });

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
        !isTime(said) &&
        !pieces.test(toLatinDigits(text.slice(from)));
      if (isPrice && (readMoney(said, 10)?.rials ?? 0) >= leastSum) return [...spans, { slot: 'amount', from, to }];
    }
  return spans;
}

/** "مانتو هستی رو گرفتم دو وسیصد": the only sum that is there. */
function withOnlySum(text: string, words: readonly Part[], spans: readonly Span[]): readonly Span[] {
  const hasSum = (all: readonly Span[]) =>
    all.some(({ slot, from, to }) => (slot === 'amount' || slot === 'each') && !shareOf(text.slice(from, to)));
  const other = withFreeSum(text, words, spans).find((span) => !spans.includes(span));
  const isPriced = other !== undefined && oneBehind.test(text.slice(other.to));
  // "Dinner for 4 people at 350 each" and "3 sessions, 400 each", but "نون ۳ تا"
  const isCount = ({ slot, from, to }: Span) =>
    slot === 'amount' &&
    (pieces.test(toLatinDigits(text.slice(from))) || (isPriced && few.test(toLatinDigits(text.slice(from, to)))));
  const counted = spans.map((span): Span => (isCount(span) ? { ...span, slot: 'count' } : span));
  const priced = hasSum(counted) ? counted : withFreeSum(text, words, counted);
  return hasSum(priced) ? priced : spans;
}

const parts = /^(?:\d{1,2}|\p{L}+)\s*(?:تا\s+)?(?:قسط|أقساط|instal?lments?)(?!\p{L})/iu;
/** "5 instalments of the fridge" are no five millions, and "۵ تا قسط یخچالو دادم" not one of them. */
function withParts(text: string, words: readonly HeardWord[], spans: readonly Span[]): readonly Span[] {
  const isParts = ({ from }: Part) => parts.test(toLatinDigits(text.slice(from)));
  const counted = spans.map(
    (span): Span => (span.slot === 'amount' && isParts(span) ? { ...span, slot: 'count' } : span),
  );
  const isFree = isFreeIn(counted);
  const count = words.find((word, at) => isFree(word) && isParts(word) && numberAt(words, at)?.isOrdinal === false);
  return count ? [{ slot: 'count', from: count.from, to: count.to }, ...counted] : counted;
}

const place = /^\d{1,2}(?:st|nd|rd|th)(?!\p{L})/iu;
/** "On the 2nd" is a day, and no sum; and what "school" costs was paid at another time than that of its begin. */
const asDays = (text: string, spans: readonly Span[]): readonly Span[] =>
  spans.map((span): Span => {
    const [day] = span.slot === 'amount' ? (place.exec(toLatinDigits(text.slice(span.from))) ?? []) : [];
    if (day) return { slot: 'when', from: span.from, to: span.from + day.length };
    return span.slot === 'when' && isThing(text.slice(span.from, span.to)) ? { ...span, slot: 'what' } : span;
  });

const towards = /(?:^|\s)(?:to|into|به|إلى|الى)\s+(?:the\s+|my\s+)?$/iu;
/** "Moved 2m cash into the savings account" */
const asTargets = (text: string, spans: readonly Span[]): readonly Span[] =>
  spans.some(({ slot }) => slot === 'to')
    ? spans
    : spans.map((span) =>
        span.slot === 'account' && towards.test(text.slice(0, span.from)) ? { ...span, slot: 'to' } : span,
      );

const isPayment = /^t\.(?:expense|income|refund)$/;
const isOfWhole = /^t\.(?:expense|income|refund|got_back|paid_back|lent|borrowed)$/;

export function withPrices(
  text: string,
  words: readonly HeardWord[],
  form: string,
  marked: readonly Span[],
): readonly Span[] {
  const spans = form.startsWith('t.') ? asDays(text, marked) : marked;
  // "مرغه ۶۴۰ نبود ۴۶۰ بود": one of them is the wrong one.
  if (form === 'd.edit' && spans.some(({ slot }) => slot === 'amount'))
    return withFreeSum(text, words, spans).toSorted((one, other) => one.from - other.from);
  if (form === 't.transfer') return asTargets(text, spans);
  if (form === 't.instalment') return withParts(text, words, spans);
  const priced = isPayment.test(form) ? asSaid(text, words, withOnlySum(text, words, asSums(text, spans))) : spans;
  const reduced = form === 't.expense' ? withPercent(text, priced) : priced;
  return isOfWhole.test(form)
    ? withShare(text, words, reduced).toSorted((one, other) => one.from - other.from)
    : reduced;
}
