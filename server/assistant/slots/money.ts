// A sum or a count as it was said: "دو و نیم میلیون", "۴۲۰", "مليونين ونص", "1.9m", "یه گرم و ۲۰۰ سوت". Only marked words
// come here, so whatever is no number, scale or money tells nothing.
import { toLatinDigits } from '#core/model/format.ts';
import { normalizePersianText } from '#core/model/search-text.ts';
import { isUnclear, numberAt } from '../words/numbers.ts';
import { ending } from './time-words.ts';

/** A sum as it was said. */
export interface Money {
  /** Null for foreign money. */
  readonly rials: number | null;
  /** All that it may mean, where that is not clear: "۴" and "۲ تومن". */
  readonly perhaps: readonly number[];
  /** "30k": whoever says thousands means no millions. */
  readonly isScaled?: true;
  /** How much of which foreign money. */
  readonly foreign?: { readonly count: number; readonly called: string };
}

const table = (rows: string): ReadonlyMap<string, number> =>
  new Map(
    rows
      .trim()
      .split('\n')
      .flatMap((row) => {
        const [value, ...said] = row.trim().split(/\s+/);
        return said.map((word) => [normalizePersianText(word), Number(value)] as const);
      }),
  );

const scales = table(`
  1e3 هزار هزارتا ألف ألفا آلاف تلاف تالاف لاف hezar thousand thousands k grand کا
  1e5 lakh lakhs لک
  1e7 crore crores
  1e6 میلیون ملیون میلیونه مليون مليونا ملايين ملاين milion milyon milyoon million millions mil m م میل چوب
  1e9 میلیارد ملیارد مليار billion b
`);
/** Arabic has a word for two of a kind. */
const pairs = table(`
  1e3 ألفين ألفان
  1e6 مليونين مليونان مليوني
`);
const foreign = 0;
/** In rials. */
const currencies = table(`
  10 تومان تومن تمن toman tomans tuman t ت توامين
  1 ریال rial rials irr
  ${foreign} دلار دولار dollar dollars usd bucks یورو euro euros درهم dirham dirhams dhs aed دينار دنانير dinar لیر لیره ليرة lira liras پوند pound pounds روپیه rupee rupees rs lari
`);
const parts = table(`
  0.5 نیم نیمی نصف نص half
  0.25 ربع quarter
`);

const tomanRials = 10;

interface Unit {
  readonly kind: 'scale' | 'pair' | 'currency' | 'part';
  readonly value: number;
  readonly word: string;
}

type Word =
  | { readonly kind: 'number'; readonly value: number }
  | Unit
  | { readonly kind: 'and' | 'less' | 'other'; readonly word: string };

const kinds = { scale: scales, pair: pairs, currency: currencies, part: parts } as const;

/** Behind figures only: "۲۰۰ کا". */
const short = 'کا';

/** With an ending, as in "تومنشو" and "میلیونی", or behind a small word of Arabic: "بمليون", "ونص". */
function known(word: string): readonly Word[] | undefined {
  for (const [kind, words] of Object.entries(kinds) as (readonly [keyof typeof kinds, ReadonlyMap<string, number>])[]) {
    const value = words.get(word);
    if (value !== undefined) return [{ kind, value, word }];
  }
  // "تمنمية" are 800, and no tomans.
  for (let length = single(word) ? 0 : word.length - 1; length > 2; length--)
    if (ending.test(word.slice(length))) {
      const found = known(word.slice(0, length));
      // "۲۰ میلیون، نصفشو" is no 20.5 million, and "بالكاش" no thousand.
      const isOther = found?.some((one) => 'word' in one && one.word === short);
      if (found && !isOther && !(found[0]!.kind === 'part' && word[length] === 'ش')) return found;
    }
  const [small = ''] = /^(?:هال|بال|ال|و|ب|ل)(?=..)/.exec(word) ?? [];
  return small ? known(word.slice(small.length)) : undefined;
}

const single = (word: string) => numberAt([{ word, from: 0, to: 0 }], 0);

function numberIn(words: Parameters<typeof numberAt>[0], at: number) {
  const { word } = words[at]!;
  // "۱۰ م" are millions, and no tenth.
  if (/^\d/.test(word)) return { value: Number(word), length: 1, isOrdinal: false };
  return numberAt(words, at) ?? (known(word) ? undefined : single(bare(word)));
}

/** "صدتومن" */
function joined(word: string): readonly Word[] | undefined {
  for (let at = 2; at < word.length - 1; at++) {
    const [first, rest] = [word.slice(0, at), known(word.slice(at))];
    const number = rest && single(first);
    if (number) return [{ kind: 'number', value: number.value }, ...rest];
    // "هزارتومان"
    const scale = scales.get(first);
    if (scale && rest?.[0]?.kind === 'currency') return [{ kind: 'scale', value: scale, word: first }, ...rest];
  }
  return undefined;
}

const ofIt = /(?:ش|شو|شم)$/u;
const ands = new Set(['و', 'and']);
const points = new Set(['point', 'ممیز', 'فاصله', 'فاصل']);
/** Also "مليونين إلا ربع". */
const links = new Set([...ands, ...points, 'فاصلة', 'إلا', 'الا']);
const signs: Readonly<Record<string, string>> = { $: 'dollars', '€': 'euros', '£': 'pounds' };

/** A phone or the number of a bank card: no sum has so many digits, or begins with a nought. */
const ofPhone =
  /(?<!\d)(?:(?:\+|00)98|0)[\s-]?\d{2,3}(?:[\s-]?\d{2,4}){2,4}(?!\d)|(?<!\d)\d{4}(?:[\s-]?\d{4}){3}(?!\d)/g;
export const isPhone = (said: string): boolean => toLatinDigits(said).search(ofPhone) >= 0;

function wordsOf(said: string): readonly Word[] {
  const typed = toLatinDigits(said)
    .replace(ofPhone, '?')
    // In Iraq it is medicine, and no two.
    .replace(/دوة/gu, '?')
    // "€1.950" is no part of two.
    .replace(/(?<=[$€£]\s?\d{1,3})\.(?=\d{3}(?!\d))|(?<=\d)\.(?=\d{3}\s?(?:€|euros?\b))/gi, '')
    .replace(/[$€£]/g, (sign) => ` ${signs[sign]} `)
    // "two and a half million", "900 thousand a month"
    .replace(/\b(?:an?\s+)?couple(?:\s+of)?(?=\s+(?:hundred|thousand|grand|million))/gi, 'two')
    .replace(/\ban?\s+(?=half|quarter|hundred|thousand|grand|million|billion)|(?<=\S)\s+an?\s*$/gi, '')
    // "1 200 000", "250'000"
    .replace(/(?<!\d)\d{1,3}(?: \d{3}){2,}(?!\d)|\d['’](?=\d{3}(?!\d))/g, (sum) => sum.replace(/\D/g, ''))
    // "۵۰ واحد" are no 51, and "١٥١ ألف الواحد" is the price of one.
    // "یک و دو دهم"
    .replace(/\sو\s+(\S+)\s+دهم(?!\p{L})/gu, ' ممیز $1')
    .replace(/^(?:ال)?واحدة?\s+(?=ب)|كل واحدة?(?!\p{L})|(?<=\S\s+)(?:ال)?واحدة?(?!\p{L})/gu, ' ')
    // "۸۰۰ش"
    .replace(/(?<=\d)\u200c?(?:ش|شو|شم)(?!\p{L})/gu, '')
    // "الفلوس" is money, and no thousand.
    .replace(/(?<!\p{L})(?:و|ب)?(?:ال)?فلوس/gu, 'فلوس')
    .replace(/٫/g, '.')
    // "1,50,000" is how India writes it.
    .replace(/(?<![\d,])\d{1,2}(?:,\d\d)+,\d{3}(?!\d)/g, (sum) => sum.replaceAll(',', ''))
    // "1,200,000", "۱۲۰/۰۰۰"; "۳/۹" and "۲٫۵" have a part.
    .replace(
      /(?<=\d)[,٬،](?=\d{3}(?!\d))|(?<=\d)[./](?=\d{3}[./]\d{3}|000(?!\d))|(?<=[./]\d{3})[./](?=\d{3}(?!\d))/g,
      '',
    )
    // "2,5 million" is written in other countries.
    .replace(/(?<=\d)(?:[./](?=\d)|,(?=\d{1,2}(?!\d)))/g, 'x')
    .replace(/(?<=\d)(?=[^\dx\s])|(?<=[^\dx\s])(?=\d)/g, ' ');
  const words = normalizePersianText(typed)
    // "نه نهصد هزار": not that.
    .replace(/(?<=^ ?)نه (?!(?:صد|و|تا|هزار|میلیون|میلیارد) )(?=\S+(?: و \S+)* (?:هزار|میلیون|میلیارد))/, '')
    // "یک و نیمش" is 1.5 of it.
    .replace(/(?<=(?:^|\s)و نیم)(?:ش|شو|شم)(?=\s|$)/g, '')
    // "دویستو بیست", "صدوپنجاه"
    .replace(/(?<=صد|دویست|هزار|میلیون)و(?= |[بپچشسه])/g, ' و ')
    .split(/\s+/)
    // "بیستو یک", "پونصتو"
    .flatMap((word) => (/..و$/.test(word) && single(word.slice(0, -1)) ? [word.slice(0, -1), 'و'] : [word]))
    // "صد و بیستش"
    .map((word) => (!single(word) && single(word.replace(ofIt, '')) ? word.replace(ofIt, '') : word))
    .map((word) => ({ word: word.replace(/^(\d+)x(\d+)$/, '$1.$2'), from: 0, to: 0 }));
  const found: Word[] = [];
  for (let at = 0; at < words.length; ) {
    const { word } = words[at]!;
    const number = numberIn(words, at);
    const last = found.at(-2);
    // "یه پنج میلیون" are some five, and "یه ربع میلیون" is a quarter.
    if ((number || word === 'ربع') && found.length > 0 && /^(?:یه|یک)$/.test(words[at - 1]!.word)) found.pop();
    // "two point four million", "یک ممیز پنج"
    if (number && last?.kind === 'number' && points.has(words[at - 1]!.word))
      found.splice(-2, 2, { kind: 'number', value: Number(`${last.value}.${number.value}`) });
    // "On the 20th 800,000" are no 820,000.
    else if (number) found.push(number.isOrdinal ? { kind: 'other', word } : { kind: 'number', value: number.value });
    else if (ands.has(word)) found.push({ kind: 'and', word });
    else if (word === 'الا') found.push({ kind: 'less', word });
    else found.push(...(known(word) ?? joined(word) ?? [{ kind: 'other', word } as const]));
    at += number?.length ?? 1;
  }
  return found;
}

/** "پونصدشو", "بعشره" */
const bare = (word: string) => word.replace(/^(?:و|ب|ل)(?=...)|(?<=..)(?:تا|تاش|تاشو|ی|و|ه|یه)$/g, '');

/** "۴۲۰", "یک و نیم", "۳ تومن": nothing but a sum. */
export function isSum(said: string): boolean {
  const words = wordsOf(said);
  return words.some(({ kind }) => /^(?:number|scale|pair)$/.test(kind)) && words.every(({ kind }) => kind !== 'other');
}

/** "دولاراً" */
export const isCurrency = (said: string): boolean => wordsOf(said).every(({ kind }) => kind === 'currency');

const shares: readonly (readonly [RegExp, number])[] = [
  [/^(?:(?:ال)?نصف|نیمی از|half|(?:ال)?نص(?:ه|ها|هم)?(?!\p{L}))/iu, 1 / 2],
  [/^(?:یک سوم|یه سوم|a third|one third|ثلث(?:ه|ها)?(?!\p{L}))/iu, 1 / 3],
  [/^(?:یک چهارم|یه چهارم|a quarter|ربع (?:ال|مبلغ))/iu, 1 / 4],
];
/** "نصفشو", "half of it": a part of what was named, and no sum. */
export function shareOf(said: string): number | undefined {
  const isOfSum =
    /\d/.test(toLatinDigits(said)) || wordsOf(said).some(({ kind }) => kind === 'scale' || kind === 'currency');
  return isOfSum ? undefined : shares.find(([share]) => share.test(said.trim()))?.[1];
}

/** "پونصدشو", "۱۵ تومنش": of a sum that was said before. */
export const isOfSum = (said: string): boolean => ofIt.test(said);

const percent = /([\d.]+|\p{L}+)\s*(?:%|٪|درصد|per\s?cent|بالم[ئا]ة|في الم[ئا]ة)/u;
/** "10%" of what was named: a tip, or a discount. */
export const percentOf = (said: string): number | undefined => {
  const [, count = ''] = percent.exec(toLatinDigits(said)) ?? [];
  const value = /\d/.test(count) ? Number(count) : single(count)?.value;
  return value && value < 100 ? value / 100 : undefined;
};

interface Sum {
  readonly value: number;
  /** The last scale that was said; 1 where none was. */
  readonly scale: number;
  /** "سه چهار میلیون" */
  readonly least: number | undefined;
}

/** What a number without a scale counts behind a larger one: "۲ میلیون و ۴۰۰" are thousands, "یک و ۸" is 1.8. */
const below = (scale: number, count: number) =>
  count < 1 ? scale : scale <= 1e3 ? 1 : count < 10 ? scale / 10 : scale / 1e3;

function sumOf(words: readonly Word[]): Sum | undefined {
  let [sum, scale] = [0, 1];
  let open: number | undefined;
  let least: number | undefined;
  let isAnd = false;
  /** "مليونين إلا مية" */
  let sign = 1;
  for (const one of words) {
    if (one.kind === 'number') {
      // "سی و پنج ششصد", as "سی و پنج و ششصد"
      isAnd ||= open !== undefined && open < 100 && one.value >= 100 && one.value % 50 === 0;
      // "هشتاد و پنجی"
      if (open && isAnd && open % 10 === 0 && one.value < 10) open += one.value;
      else if (open && isAnd) {
        // "۳ و ۲۰۰" are millions and thousands, "۱۵۵ و ۵۰۰" thousands and the rest, "۱۸۰ و ۲۲۰" two sums.
        const isTwo = open >= 100 && one.value >= 100 && one.value % 500 !== 0;
        scale = open < 100 ? 1e6 : 1e3;
        // "۱ و ۸۰۰ و ۱۲۰"
        if (sum > 0) [sum, open, scale] = [sum + open * 1e3, one.value, 1e6];
        else if (isTwo) [open, scale] = [open + one.value, 1];
        else [sum, open] = [open * scale, one.value];
      } else [least, open] = [open, one.value];
    } else if (one.kind === 'part') {
      [open, sign] = [(open ?? 0) + sign * one.value, 1];
    } else if (one.kind === 'scale' || one.kind === 'pair') {
      // Of "۱۲ ملیونی" twelve are counted.
      sum += (open ?? (one.kind === 'pair' ? 2 : 1)) * one.value * sign;
      [scale, open, sign] = [one.value, undefined, 1];
    } else if (one.kind === 'less') sign = -1;
    isAnd = one.kind === 'and';
  }
  if (open !== undefined) sum += sign * open * below(scale, open);
  return sum === 0 ? undefined : { value: sum, scale, least: least && least * scale };
}

/** Below that nothing is bought: "۳۰۰ تومن" are thousands, and "۱۰ ریال" those of another country. */
const leastToman = 1000;
const leastRials = 10_000;
/** "۲ تومن" are thousands at the baker's and millions at the shoemaker's. */
const mostUnclear = 200;
const leastBare = 10_000;
const mostThousands = 3000;

/** "یکی ۸۰۰، یکی یک و دویست": each has its own price. */
export const eachOne =
  /(?<!\p{L})(?:و\s?|and\s)?(?:اون\s|the\s)?(?:یکی(?:ش|شون|شو)?|one|other|واحدة?)\s+(?:for\s|at\s)?/iu;

/** @param homeRials how many rials one of the money is in which the person counts */
export function readMoney(said: string, homeRials: number): Money | undefined {
  if (shareOf(said)) return;
  const [, ...each] = said.split(eachOne);
  if (each.length > 1)
    return { rials: each.reduce((sum, one) => sum + (readMoney(one, homeRials)?.rials ?? 0), 0), perhaps: [] };
  const words = wordsOf(said);
  const sum = sumOf(words);
  const currency = words.find((one): one is Unit => one.kind === 'currency');
  const isSmall = currency?.value === 1 && sum !== undefined && sum.value < leastRials;
  if (currency?.value === foreign) {
    return { rials: null, perhaps: [], ...(sum && { foreign: { count: sum.value, called: currency.word } }) };
  }
  if (isSmall) return { rials: null, perhaps: [] };
  if (!sum) return;
  const { value, scale, least } = sum;
  const rialsEach = currency?.value ?? homeRials;
  const exactly = (worth: number): Money => ({ rials: Math.round(worth), perhaps: [] });
  if (scale > 1) {
    const worth = value * rialsEach;
    if (least) return { rials: worth, perhaps: [least * rialsEach, worth] };
    // "هزار و صد" are mostly as many thousands.
    return value < mostThousands
      ? { rials: worth, perhaps: [worth, worth * 1000] }
      : { ...exactly(worth), isScaled: true };
  }
  // "یک و نیم", "۱۵۵ و نیم"
  if (value % 1 !== 0) return exactly(value * (value < 100 ? 1e6 : 1e3) * tomanRials);
  const isLiteral = currency ? rialsEach === 1 || value >= leastToman : value >= leastBare;
  if (isLiteral) return exactly(value * rialsEach);
  const thousands = value * 1000 * tomanRials;
  return { rials: thousands, perhaps: !currency || value < mostUnclear ? [thousands, thousands * 1000] : [] };
}

/** In grams. */
const weights = table(`
  1 گرم گرمی غرام غراما غرامات جرام گرام gram grams g
  1000 کیلو کیلوگرم كيلو كيلوات kilo kilos kg
  4.608 مثقال مثاقيل
  0.001 سوت
`);
const weightOf = (word: string): number | undefined => {
  const own = [...weights].find(([known]) => word.startsWith(known) && ending.test(word.slice(known.length)));
  return own?.[1] ?? weights.get(word.replace(/^و/, '').replace(/ین$/, ''));
};

const packed = /^(?:packs?|packets?|pairs?|bottles?|box(?:es)?|bags?|pieces?|kgs?|بسته|عدد|جفت|علبة|علب|كيس)$/iu;
/** "kilo", "packs": how it is sold, and no thing. */
export const isMeasure = (said: string): boolean =>
  packed.test(said) || weightOf(normalizePersianText(said)) !== undefined;

interface Count {
  readonly value: number;
  /** What gold is weighed in, where a weight was said. */
  readonly grams?: number;
}

const glued = /(?<=^|\s)(یک|یه|دو|سه|چهار|چار|پنج|شش|شیش|هفت|هشت|نه|ده|بیست)(?!ازده|یست)(?=\p{L}{3})/gu;
const isPair = /(?<=...)ین$/;
const rounded = (value: number) => Number(value.toFixed(4));

/** "دوتا", "یه گرم و نیم", "دو کیلو و سیصد گرم", "كيلوين", "۱ و ۲ دهم" */
export function readCount(said: string): Count {
  const words = wordsOf(said.replace(glued, '$1 ').replace(/و(?=(?:یک|دو|سه|شش|نه) )/gu, 'و '));
  let [sum, unit, isAnd] = [0, 0, false];
  let open: number | undefined;
  const close = (weight: number) => {
    sum += (open ?? 0) * (unit ? weight / unit : 1);
    [unit, open] = [unit || weight, undefined];
  };
  for (const one of words) {
    if (one.kind === 'number') {
      // "دو بسته" has no six.
      if (open === undefined || isAnd) [sum, open] = [sum + (open ?? 0), one.value];
    } else if (one.kind === 'part') open = isAnd ? (open ?? 0) + one.value : one.value;
    else if (one.kind === 'scale') open = (open ?? 1) * one.value;
    else if (open !== undefined && one.word === 'دهم') open /= 10;
    else if (one.kind === 'other') {
      const weight = weightOf(one.word);
      if (weight && sum === 0) open ??= isPair.test(one.word) ? 2 : 1;
      if (weight) close(weight);
    }
    isAnd = one.kind === 'and';
  }
  // "یه گرم و ۲۰۰"
  if (open !== undefined) sum += sum > 0 && open >= 10 ? open / 1000 : open;
  // "قسطين", "یکی"
  const value = sum || (words.some((one) => one.kind === 'other' && isPair.test(one.word)) ? 2 : 1);
  return { value: rounded(value), ...(unit > 0 && { grams: rounded(value * unit) }) };
}

/** Of all that a short sum may mean what comes nearest to what such a thing is: "۸ تومن" of a month's rent are millions. */
export const nearestSum = ({ rials, perhaps }: Pick<Money, 'rials' | 'perhaps'>, near: number): number =>
  [...(rials === null ? [] : [rials]), ...perhaps].toSorted(
    (a, b) => Math.abs(Math.log(a / near)) - Math.abs(Math.log(b / near)),
  )[0]!;

/** "۲۰۰ تومن" for a car are millions, and "۲ و ۶۰۰" for a piece of land thousands of them. */
export const sumFor = (sum: Money, worth: number): number =>
  nearestSum({ ...sum, perhaps: [...sum.perhaps, (sum.rials ?? 0) * 1000] }, worth);

/** Where words stand in a sentence. */
export interface Part {
  readonly from: number;
  readonly to: number;
}

const pieces = /[\d۰-۹٠-٩]+(?:[.,٫٬/][\d۰-۹٠-٩]+)*|[\p{L}\p{M}]+(?:\u200c[\p{L}\p{M}]+)*|\S/gu;
const leastBehind = 10;

/** The "m" of "I'm" holds no million. */
export const isShortened = (text: string, at: number): boolean => /\p{L}['’]$/u.test(text.slice(0, at));

/** Where sums of money stand in a sentence, each whole: "بخمسة وتسعين ألف", "یک میلیون و ۸۰۰ تومن". */
export function sumsIn(text: string): readonly Part[] {
  const masked = toLatinDigits(text).replace(ofPhone, (phone) => '?'.repeat(phone.length));
  const typed = [...masked.matchAll(pieces)];
  const all = typed.map(({ 0: said, index }, at) => {
    // "متين ألف" are 200,000, and "متين" is somebody.
    const [beside] = isUnclear(normalizePersianText(said)) ? wordsOf(`${said} ${typed[at + 1]?.[0]}`) : [];
    const words = beside?.kind === 'number' ? [beside] : wordsOf(said).filter((one) => one.kind !== 'and');
    // "هزارتومان" is a scale and its currency.
    const isMoney = !isShortened(text, index) && words.every(({ kind }) => kind !== 'other' && kind !== 'less');
    const [first, word] = isMoney ? [words[0], words.at(-1)] : [];
    const isSpelled = !/\d/.test(said);
    return {
      from: index,
      to: index + said.length,
      said,
      ...{ first, word },
      isAnd: links.has(said),
      isJoined: /^و./u.test(said),
      isSpelled,
    };
  });
  const found: Part[] = [];
  for (let at = 0; at < all.length; at++) {
    const isOfSum = (index: number) => !['other', 'less', undefined].includes(all[index]?.word?.kind);
    // Of "كيلو ونص بمليون" the half is one of a kilo.
    const isRest = all[at]!.word?.kind === 'part' && all[at]!.isJoined;
    if (!isOfSum(at) || isRest || all[at]!.first!.kind === 'currency') continue;
    let end = at + 1;
    for (;;) {
      const last = all[end - 1]!.word!;
      // "A quarter of a million"
      const isBehindAnd = all[end]?.isAnd === true || (last.kind === 'part' && all[end]?.said === 'of');
      const next = all[isBehindAnd ? end + 1 : end];
      const { word } = next ?? {};
      if (!word || !isOfSum(isBehindAnd ? end + 1 : end)) break;
      const isNumber = word.kind === 'number' || word.kind === 'part';
      const isLinked = isBehindAnd || next!.isJoined || (next!.isSpelled && all[end - 1]!.isSpelled);
      // "۵۰۰ تومن و ۲ تا" and "۱۱ میلیون ۲ گرم" go on with another thing.
      const isSmall = word.kind === 'number' && word.value < leastBehind;
      const isOther = isSmall && (last.kind === 'currency' || !isLinked);
      // "٢٠٠ دولار بثلاثين مليون" are two: one for the other.
      const isPrice = last.kind === 'currency' && !isBehindAnd && !next!.isJoined;
      if (isNumber ? isOther || isPrice || !(isLinked || last.kind === 'scale') : last.kind === 'currency') break;
      end += isBehindAnd ? 2 : 1;
    }
    // "2.4 million a night"
    if (end > at + 1 && /^an?$/i.test(text.slice(all[end - 1]!.from, all[end - 1]!.to))) end--;
    const sum = all.slice(at, end).flatMap(({ word }) => word ?? []);
    const [one = 0, other = 0] = sum.map((word) => ('value' in word ? word.value : 0));
    // "دو و هشتصد" are millions and thousands, and "one point four" has a part.
    const isShort =
      end === at + 3 && sum.length === 2 && (points.has(all[at + 1]!.said) || (one < 100 && other >= 100));
    if (isShort || sum.some(({ kind }) => kind === 'scale' || kind === 'currency' || kind === 'pair'))
      found.push({ from: all[at]!.from, to: all[end - 1]!.to });
    at = end - 1;
  }
  return found;
}
