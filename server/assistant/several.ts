// "نون ۳۰، میوه ۴۰۰": several things told at once. A conversation has room for one proposal at a time: the first is prepared, and
// the rest offered as the next thing to say.

import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { type Heard, isAccount, type Reading } from './reading.ts';
import { readingsOf } from './tools/title-runs.ts';
import { isAskedIn } from './words/asking.ts';
import { numberAt } from './words/numbers.ts';
import { isCounted } from './words/units.ts';
import { verbOf } from './words/verbs.ts';

interface Placed {
  readonly from: number;
  readonly to: number;
}

export interface Several {
  readonly first: string;
  readonly rest: string;
}

const between = new Set(['و', 'بعد', 'بعدش', 'بعدشم', 'همچنین', 'and', 'then', 'also', 'ثم']);

const deeds = new Set(['paid', 'bought', 'got', 'came', 'took', 'sold', 'gave', 'saved']);

/** "حقوقمو ریختن ۳۵ میلیون و قسط یخچالو دادم": two deeds, of which one names no amount. */
function afterwards(
  { text, words, heard, pieces, unknown }: Pick<Reading, 'text' | 'words' | 'heard' | 'pieces' | 'unknown'>,
  figure: Placed,
): Several | undefined {
  const isDeed = ({ marks }: Heard) => marks.some((mark) => deeds.has(mark));
  const holds = (from: number, to: number) =>
    heard.some((one) => isDeed(one) && one.from >= from && one.to <= to) &&
    (pieces.some((piece) => piece.from >= from && piece.to <= to) ||
      words.slice(from, to).some((word) => unknown.includes(word)));
  const cut = words.findIndex(
    ({ word }, at) => word === 'و' && at >= figure.to && holds(0, at) && holds(at + 1, words.length),
  );
  return cut < 0 ? undefined : { first: text.slice(0, words[cut - 1]!.to), rest: text.slice(words[cut + 1]!.from) };
}

const also = /(?<!با)\s(?:هم|همچنین)(?=\s|$)/gu;
/** "داروهاشم ۳۸۰": their medicine, too. */
const alsoTheirs = /(?<=^\S{3,}ش)م(?=\s)/u;
const ended = new Set([
  'شد',
  'بود',
  'دادم',
  'دادیم',
  'خریدم',
  'خریدیم',
  'گرفتم',
  'گرفتیم',
  'زدم',
  'زدیم',
  'داده',
  'شده',
]);
const placing = new Set(['از', 'با', 'کارت', 'حساب', 'تو', 'توی']);

/** "با کارت ملی"; undefined where each was paid from another account. */
function placeIn({ text, words, heard, pieces }: Pick<Reading, 'text' | 'words' | 'heard' | 'pieces'>) {
  const [account, ...others] = pieces.filter((piece) => isAccount({ heard }, piece));
  if (!account || others.length > 0) return;
  let { from } = account;
  while (from > 0 && placing.has(words[from - 1]!.word)) from--;
  return { from, to: account.to, said: text.slice(words[from]!.from, words[account.to - 1]!.to) };
}

/** Whether what was bought stands right behind its price: "۴۵۰ ویزیت", "۲۵۰ هم عکس". */
function isPriceOf(words: Reading['words'], to: number, isAccountAt: (at: number) => boolean): boolean {
  const isToo = words[to]?.word === 'هم';
  const at = isToo ? to + 1 : to;
  const word = words[at]?.word;
  if (!word || isAccountAt(at) || ended.has(word) || placing.has(word)) return false;
  return everydayThings('hazine', [word], readingsOf).length > 0 || (isToo && verbOf(word) === undefined);
}

/** Undefined for one thing. Whether both parts tell something by themselves is up to whoever understands them. */
export function apart({ text, words, amounts, counts, times, pieces, unknown, heard }: Reading): Several | undefined {
  // "پنج روز دیر داد" tells no price.
  // "نون ۶۰، بسته نت ۱۶۵"
  const isCutAt = (to: number) => /[،,]/.test(text.slice(words[to - 1]!.to, words[to]?.from));
  // "شهریه‌ی ترم دوم دادم، ۲۴ میلیون"
  const isPrice = ({ unit, from, to }: Reading['counts'][number]) =>
    unit === '' && !numberAt(words, from)?.isOrdinal && (isCutAt(to) || !isCounted(words[to]?.word ?? ''));
  const figures: readonly Placed[] = [...amounts, ...counts.filter(isPrice)].sort((a, b) => a.from - b.from);
  const [one, two] = figures;
  if (!one || isAskedIn(text)) return;
  if (!two) return afterwards({ text, words, heard, pieces, unknown }, one);
  const accounts = pieces.filter((piece) => isAccount({ heard }, piece));
  const isAccountAt = (at: number) => accounts.some(({ from, to }) => at >= from && at < to);
  const things: readonly Placed[] = [
    ...pieces.filter((piece) => !accounts.includes(piece)),
    ...heard.filter(({ marks, from }) => !marks.includes('account') && !accounts.some((piece) => piece.from === from)),
    ...words.flatMap((word, at) => (unknown.includes(word) ? [{ from: at, to: at + 1 }] : [])),
  ];
  // "۴۰ تومن نون و ۲۰۰ تومن پنیر" names the price first, and so does "بردمش دکتر، ۴۵۰ ویزیت ۳۸۰ هم دارو".
  const isEachBehind = figures.every(({ to }) => isPriceOf(words, to, isAccountAt));
  const isPriceFirst = !things.some(({ from }) => from < one.from) || isEachBehind;
  const inner = Array.from({ length: two.from - one.to }, (_, index) => one.to + index);
  const isCut = (at: number) =>
    between.has(words[at]!.word) || /[،,.\n]/.test(text.slice(words[at - 1]!.to, words[at]!.from));
  const places = inner.filter((at) => isCut(at) && !pieces.some(({ from, to }) => at > from && at < to));
  // "۴۱۰ سبزی و پیاز، ۹۰ تخم مرغ"
  const strokes = places.filter((at) => !between.has(words[at]!.word));
  const cuts = strokes.length > 0 ? strokes : places;
  // "سینما ۴۸۰ چیپس و پفک ۱۶۰": the "و" joins what has one price.
  const isJoining =
    strokes.length === 0 &&
    inner.length > 2 &&
    (unknown.includes(words[one.to]!) || isPriceOf(words, one.to, isAccountAt)) &&
    cuts[0]! < two.from - 1;
  const cut = isPriceFirst ? (cuts.at(-1) ?? two.from) : isJoining ? one.to : (cuts[0] ?? one.to);
  const isLink = (at: number) => between.has(words[at]?.word ?? '');
  const after = isLink(cut) ? (isLink(cut + 1) ? cut + 2 : cut + 1) : cut;
  // "ویزیتش ۴۵۰ شد داروهاش ۳۸۰": the verb belongs to what stands before it.
  const start = after === one.to && ended.has(words[after]?.word ?? '') ? after + 1 : after;
  if (!words[start] || cut <= 0) return;
  // "بردمش دکتر" has said what it was, and "۴۵۰ ویزیت" only how much.
  const before = words.slice(0, one.from).map(({ word }) => word);
  const isNamed = isEachBehind && everydayThings('hazine', before, readingsOf).length > 0;
  const first = text.slice(0, isNamed ? words[one.to - 1]!.to : words[start === after ? cut - 1 : start - 1]!.to);
  const rest = text.slice(words[start]!.from).replace(also, '').replace(alsoTheirs, '');
  // The day or the card that ends the sentence belongs to all of it, and so does the one that begins it.
  const end = figures.at(-1)!.to;
  const [day] = times;
  const isOfBoth = day !== undefined && times.length === 1;
  // "میوه ۴۷۰ نان ۶۰ همه نقد"
  const all = words.findIndex(({ word }, at) => at >= end && /^(?:همه|همش|همشون|هردو|هرسه|جفتش)$/.test(word));
  const place = all > 0 ? undefined : placeIn({ text, words, heard, pieces });
  const saidOn = isOfBoth ? text.slice(words[day.from]!.from, words[day.to - 1]!.to) : '';
  const joined = (...parts: readonly (string | undefined | false)[]) => parts.filter(Boolean).join(' ');
  return {
    first: joined(
      isOfBoth && day.from >= end && saidOn,
      first,
      all > 0 ? text.slice(words[all]!.from) : place && place.from >= end && place.said,
    ),
    rest: joined(
      isOfBoth && day.to <= one.from && day.from === 0 && saidOn,
      rest,
      place && place.to <= one.from && place.said,
    ),
  };
}
