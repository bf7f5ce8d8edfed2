// What a payment cost, where the ear marked the words apart or passed over them: "۴ حلقه لاستیک ۲۲ تومن", "دو تا شال ۳۴۰ دونه‌ای".
import { toLatinDigits } from '#core/model/format.ts';
import type { SlotName } from '../form.ts';
import { isSum, readMoney, shareOf } from '../slots/money.ts';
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
  'each|apiece|a piece|per person|للواحدة?|الواحدة?|الوحدة|كل واحدة?|كل وحدة',
].join('|');
const [oneBefore, oneBehind] = [
  new RegExp(`(?:${ofOne}|کیلویی|گرمی|ال(?:كيلو|حبة|غرام|متر))\\s+$`, 'iu'),
  new RegExp(`^(?:\\s*(?:تومن|تومان))?\\s+(?:${ofOne})(?!\\p{L})`, 'iu'),
];
const pieces =
  /^\d{1,2}\s*(?:تا(?!\s*\d)|حلقه|عدد|دونه|دانه|جفت|بسته|کیلو|گرم|متر|لیتر|شاخه|دست|جلد|نفر|جا|بار|pairs?|pieces?|kilos?|كيلو|حبات)(?!\p{L})/iu;
const weekday = /^[1-5]\s?شنبه/u;
const mostPieces = 100;

/** What one costs, how many they were, and what was no sum at all. */
function asSaid(text: string, words: readonly HeardWord[], spans: readonly Span[]): readonly Span[] {
  const isOfOne = ({ from, to }: Part) => oneBefore.test(text.slice(0, from)) || oneBehind.test(text.slice(to));
  const behind = ({ from }: Part) => toLatinDigits(text.slice(from));
  const sums = spans.filter(({ slot }) => slot === 'amount');
  const own = spans.filter(({ from }) => !weekday.test(toLatinDigits(text.slice(from - 1))));
  const priced = own.map((span): Span => {
    if (span.slot !== 'amount') return span;
    // "۳شنبه میوه خریدم ۴۰۰"
    const [day] = weekday.exec(behind(span)) ?? [];
    if (day) return { slot: 'when', from: span.from, to: span.from + day.length };
    if (isOfOne(span)) return { ...span, slot: 'each' };
    return sums.length > 1 && pieces.test(behind(span)) ? { ...span, slot: 'count' } : span;
  });
  if (!priced.some(({ slot }) => slot === 'each') || priced.some(({ slot }) => slot === 'count')) return priced;
  // "4 plates at 120k each"
  const isFew = ({ slot, from, to }: Span) =>
    slot === 'amount' && /^\d{1,2}$/.test(toLatinDigits(text.slice(from, to)));
  if (priced.some(isFew)) return priced.map((span) => (isFew(span) ? { ...span, slot: 'count' } : span));
  const isFree = isFreeIn(priced);
  const count = words.find((word, at) => {
    const number = numberAt(words, at);
    return isFree(word) && number && !number.isOrdinal && number.value <= mostPieces;
  });
  return count ? [{ slot: 'count', from: count.from, to: count.to }, ...priced] : priced;
}

const half =
  /^(?:نصف(?:ش|شو|شم|شون|شونو|ه|ها)?(?!\s*(?:شب|روز|قیمت|کیلو|میلیون|تومن))(?!\p{L})|half(?=\s+of|[,.]|$)|نصف?(?:ها|هم|ه|هن)(?!\p{L})|نصف?(?=\s(?:ال(?:فلوس|مبلغ|دين)|دين)))/iu;

/** "نصفشو مامانم داد" is no remark made in passing: what was paid may be less. */
function withShare(text: string, words: readonly Part[], spans: readonly Span[]): readonly Span[] {
  const isFree = isFreeIn(spans);
  const share = words.find((word) => isFree(word) && half.test(text.slice(word.from)));
  return share ? [...spans, { slot: 'amount', from: share.from, to: share.to }] : spans;
}

const longestSum = 6;
/** In rials: less is hardly a price. */
const leastSum = 200_000;

/** "مانتو هستی رو گرفتم دو وسیصد": the only sum that is there. */
function passedOver(text: string, words: readonly Part[], spans: readonly Span[]): readonly Span[] {
  if (spans.some(({ slot, from, to }) => (slot === 'amount' || slot === 'each') && !shareOf(text.slice(from, to))))
    return spans;
  const isFree = isFreeIn(spans);
  for (let length = longestSum; length > 0; length--)
    for (let at = 0; at + length <= words.length; at++) {
      const run = words.slice(at, at + length);
      const [from, to] = [run[0]!.from, run.at(-1)!.to];
      const said = text.slice(from, to);
      const isPrice =
        run.every(isFree) && isSum(said) && !isTime(said) && !pieces.test(toLatinDigits(text.slice(from)));
      if (isPrice && (readMoney(said, 10)?.rials ?? 0) >= leastSum) return [...spans, { slot: 'amount', from, to }];
    }
  return spans;
}

const isPayment = /^t\.(?:expense|income|refund)$/;
const isOfWhole = /^t\.(?:expense|income|refund|got_back|paid_back)$/;

export function withPrices(
  text: string,
  words: readonly HeardWord[],
  form: string,
  spans: readonly Span[],
): readonly Span[] {
  const priced = isPayment.test(form) ? passedOver(text, words, asSaid(text, words, spans)) : spans;
  return isOfWhole.test(form) ? withShare(text, words, priced) : priced;
}
