// Amounts of money as people say them: "۲۵۰ هزار تومن", "دو و نیم میلیون", "ثلاثمئة ألف تومان".
import { isAnd, numberAt } from './numbers.ts';
import { spelled, type Word } from './spelling.ts';
import { isCounted } from './units.ts';

const listed = (words: string) => words.split(' ').map(spelled);
const table = <T>(...rows: readonly (readonly [value: T, words: string])[]): ReadonlyMap<string, T> =>
  new Map(rows.flatMap(([value, words]) => listed(words).map((word) => [word, value] as const)));

const scales = table(
  [1e3, 'هزار هزارتا هزاری هزارش hezar thousand k ألف ألفا آلاف هزارتومن هزارتومان هزارتومنی'],
  [
    1e6,
    'میلیون ملیون میلیونه ملیونه میلیونی ملیونی میلیونم میلیونش مليونا milion milyon milyoon melyoon million millions m مليون ملايين میلیونتومن میلیونتومان',
  ],
  [1e9, 'میلیارد ملیارد میلیاردی billion b مليار'],
);
/** As the street says it; elsewhere these are other words. */
const behindDigits = table([1e3, 'کا'], [1e6, 'چوب میل']);
/** Arabic has a word for two of a kind. */
const doubled = table(
  [2e3, 'ألفين ألفان بألفين'],
  [2e6, 'مليونين بمليونين مليونان مليوني بمليوني'],
  [1e6, 'بمليون'],
  [1e3, 'بألف'],
);
/** In rials; null for foreign money. */
const currencies = table<number | null>(
  [10, 'تومان تومن تومنم تومانم تومنی تومانی تومنه تومانه تومنش تومانش تومنشو تومانشو toman tomans tuman t توامين'],
  [1, 'ریال ریالی rial rials irr'],
  [
    null,
    'دلار دلاری dollar dollars usd دولار یورو euro euros درهم درهمی dirham dirhams aed لیر لیره lira liras پوند پوندی',
  ],
);
/** "سه تومنشو", "۱۵ تومنیه", "۸۵۰ دلارمون": whose it is changes nothing. */
const owned =
  /^(هزار|میلیون|میلیارد|تومن|تومان|دلار|یورو)(?:ی|یی|ه|و|م|ش|ا|یه|یا|یو|یش|یشو|مو|شو|شم|شون|شونو|مون|مونو|تا|تاش)$/;
const plain = (word: string) => word.replace(owned, '$1');
const scaleOf = (word: string) => scales.get(word) ?? scales.get(plain(word));
const currencyOf = (word: string) => currencies.get(word) ?? currencies.get(plain(word));
const isCurrency = (word: string) => currencies.has(word) || currencies.has(plain(word));
/** What stands behind the number of an amount. */
export const isMoneyWord = (word: string): boolean => word !== '' && (scaleOf(word) !== undefined || isCurrency(word));
const ownsCurrency = /توم[اـ]?ن$/;

export interface SpokenAmount {
  /** In rials; null for foreign money. */
  readonly rials: number | null;
  /** Of the money that was named. */
  readonly figure: number;
  /** What it can mean where that is not clear, in rials. */
  readonly unclear: readonly number[];
  /** The word before a lone "thousand", which may have been a number that nobody reads. */
  readonly behind: number | undefined;
  readonly from: number;
  readonly to: number;
}

/** Below that nothing is bought: "۳۰۰ تومن" are thousands. */
const leastToman = 1000;
const tomanRials = 10;
/** "۲ تومن" are thousands at the baker's and millions at the shoemaker's, "۴۰ تومن" for a phone are millions, too. */
const mostUnclear = 200;
/** "۴۲ تومن حقوق" are hardly thousands. */
const mostUnclearWage = 200;
const wages = new Set(listed('حقوق حقوقم دستمزد اجاره اجارمو رهن salary wage rent راتب راتبي إيجار'));

const halves = ['نیم', 'نیمی', 'نصف', 'بنصف', 'half'];

/** "و نیم", "and a half", "ونصف": how many words it takes. */
function halfAt(wordAt: (index: number) => string, index: number): number {
  const said = [0, 1, 2].map((ahead) => wordAt(index + ahead));
  if (['ونیم', 'ونصف'].includes(said[0]!)) return 1;
  if (!isAnd(said[0])) return 0;
  if (halves.includes(said[1]!)) return 2;
  return said[1] === 'a' && said[2] === 'half' ? 3 : 0;
}

const quarters = ['ربع', 'quarter'];

/** "وربع", "and a quarter", "إلا ربع", in parts of what was counted. */
function quarterAt(
  wordAt: (index: number) => string,
  index: number,
): { readonly part: number; readonly length: number } | undefined {
  const [first = '', second = '', third = ''] = [0, 1, 2].map((ahead) => wordAt(index + ahead));
  // "یک میلیون و ربع‌سکه" is another thing.
  const isCoin = (word: string) => word.startsWith('سکه');
  if (first === 'وربع') return { part: 0.25, length: 1 };
  if (first === 'الا' && quarters.includes(second)) return { part: -0.25, length: 2 };
  if (!isAnd(first)) return;
  if (quarters.includes(second) && !isCoin(third)) return { part: 0.25, length: 2 };
  return second === 'a' && third === 'quarter' ? { part: 0.25, length: 3 } : undefined;
}

/** "مليونين إلا مية": a hundred thousand less. */
function lessAt(words: readonly Word[], index: number, isFree: (index: number) => boolean) {
  const number = words[index]?.word === 'الا' ? numberAt(words, index + 1, isFree) : undefined;
  if (!number || number.isOrdinal || number.value < 10 || number.value >= 1000) return;
  const isThousands = scaleOf(words[index + 1 + number.length]?.word ?? '') === 1e3;
  return { part: -number.value / 1000, length: number.length + (isThousands ? 2 : 1) };
}

const howMany = new Set(listed('چند چن many كم'));

interface Read {
  readonly sum: number;
  readonly isScaled: boolean;
  readonly hasNumber: boolean;
  readonly isDigits: boolean;
  readonly to: number;
}

function readAt(words: readonly Word[], from: number, isFree: (index: number) => boolean): Read | undefined {
  const wordAt = (index: number) => (isFree(index) ? (words[index]?.word ?? '') : '');
  /** "Half a million", "a quarter of a million". */
  const ofA = (index: number) =>
    wordAt(index) === 'a' ? 1 : wordAt(index) === 'of' && wordAt(index + 1) === 'a' ? 2 : 0;
  const two = doubled.get(wordAt(from));
  let [sum, last, at] = two ? [two, two >= 1e6 ? 1e6 : 1e3, from + 1] : [0, Number.POSITIVE_INFINITY, from];
  let [isScaled, hasNumber, isDigits] = [two !== undefined, two !== undefined, false];
  // "مليونين ونصف"
  const rest = two ? halfAt(wordAt, at) : 0;
  if (rest > 0) [sum, at] = [sum + last / 2, at + rest];
  const less = two ? (quarterAt(wordAt, at) ?? lessAt(words, at, isFree)) : undefined;
  if (less) [sum, at] = [sum + last * less.part, at + less.length];
  for (;;) {
    const start = isScaled && isAnd(wordAt(at)) ? at + 1 : at;
    const number = numberAt(words, start, isFree);
    if (number?.isOrdinal) break;
    // "180k and a subscription" goes on with another thing.
    if (isScaled && wordAt(start) === 'a') break;
    const isQuarter = !number && !isScaled && quarters.includes(wordAt(start));
    const isHalf = isQuarter || (!number && !isScaled && halves.includes(wordAt(start)));
    let value = number?.value ?? (isQuarter ? 0.25 : isHalf ? 0.5 : 1);
    // "Half a million"
    let next = start + (number?.length ?? (isHalf ? ofA(start + 1) + 1 : 0));
    // "Two and a half million".
    const half = number ? halfAt(wordAt, next) : 0;
    if (half > 0 && isMoneyWord(wordAt(next + half))) [value, next] = [value + 0.5, next + half];
    // "۸ چوب" are eight millions, "یه چوب لباسی" is a hanger.
    const scale = (number?.isDigits ? behindDigits.get(wordAt(next)) : undefined) ?? scaleOf(wordAt(next));
    if (!scale) {
      if (!number && !(isHalf && isCurrency(wordAt(next)))) break;
      // "۱ میلیون و ۲۰۰" leaves out the thousand; "گرمی ۱۱ میلیون ۲ گرم" goes on with how much it was.
      const isCount = value < 100 && isCounted(words[next]?.word ?? '');
      if (isScaled && last >= 1e6 && value >= 10 && value < 1000 && !isCurrency(wordAt(start)) && !isCount)
        [sum, at] = [sum + (value * last) / 1000, next];
      // "هزار و پونصد تومن"
      else if (isScaled && last === 1e3 && value < 1000 && !isCount && isAnd(wordAt(at)))
        [sum, at] = [sum + value, next];
      else if (!isScaled) [sum, at, hasNumber, isDigits] = [value, next, true, number?.isDigits ?? false];
      break;
    }
    if (scale >= last) break;
    if (!isScaled) [hasNumber, isDigits] = [number !== undefined || isHalf, number?.isDigits ?? false];
    [sum, last, at, isScaled] = [sum + value * scale, scale, next + 1, true];
    const more = halfAt(wordAt, at);
    // "A million and a half".
    if (more > 0) [sum, at] = [sum + scale / 2, at + more];
    const quarter = quarterAt(wordAt, at) ?? lessAt(words, at, isFree);
    if (quarter) [sum, at] = [sum + scale * quarter.part, at + quarter.length];
  }
  return at > from ? { sum, isScaled, hasNumber, isDigits, to: at } : undefined;
}

/** Nobody leaves out "million" behind more. */
export const mostMillions = 200;

interface Rest {
  /** Of a million. */
  readonly part: number;
  readonly length: number;
}

/** "۲ تومن و نیم", "دو تومن و دویست": what stands behind the money, in parts of a million. */
function restAt(words: readonly Word[], at: number, isFree: (index: number) => boolean): Rest | undefined {
  const wordAt = (index: number) => (isFree(index) ? (words[index]?.word ?? '') : '');
  const half = halfAt(wordAt, at);
  if (half > 0) return { part: 0.5, length: half };
  const number = isAnd(wordAt(at)) ? numberAt(words, at + 1, isFree) : undefined;
  if (!number || number.isOrdinal || number.value < 100 || number.value >= 1000) return;
  return isMoneyWord(wordAt(at + 1 + number.length))
    ? undefined
    : { part: number.value / 1000, length: number.length + 1 };
}

const beforeHours = new Set(listed('ساعت شماره at الساعة'));

/** "۳ و ۵۰۰", "یک و هشتاد", "۴ و نیم": who leaves out "million" says what comes behind it. */
function millionsAt(
  words: readonly Word[],
  { from, to, sum }: { readonly from: number; readonly to: number; readonly sum: number },
  isFree: (index: number) => boolean,
): Rest | undefined {
  const wordAt = (index: number) => (isFree(index) ? (words[index]?.word ?? '') : '');
  // "۱.۲", "1.850", "۲۱/۸۰۰"
  const isPart = sum > 1 && (/^\d\.\d+$/.test(wordAt(from)) || /^(?:\d+\/\d{3}|\d\/\d)$/.test(wordAt(from)));
  if (isPart && !isCounted(wordAt(to)) && !isMoneyWord(wordAt(to))) return { part: 0, length: 0 };
  if (sum < 1 || sum >= mostMillions || beforeHours.has(words[from - 1]?.word ?? '')) return;
  const half = halfAt(wordAt, to);
  const number = half === 0 && isAnd(wordAt(to)) ? numberAt(words, to + 1, isFree) : undefined;
  // "۳۰ و ۵۰" are two prices, and "یک و هشتاد" is one.
  const isTens = number !== undefined && number.value % 10 === 0 && number.value >= 10 && sum < 10;
  const isHundreds = number !== undefined && number.value >= 100 && number.value < 1000 && sum < 100;
  if (half === 0 && (number?.isOrdinal || !(isTens || isHundreds))) return;
  const length = half || number!.length + 1;
  const isThousands = scaleOf(wordAt(to + length)) === 1e3;
  const end = to + length + (isThousands ? 1 : 0);
  // "دو و نیم کیلو", "۲ و ۳۰۰ میلیون"; "۴ و ۵۰۰ قسط یخچال" are no installments.
  const next = words[end]?.word ?? '';
  if ((isCounted(next) && !(isHundreds && next === 'قسط')) || scaleOf(wordAt(end)) !== undefined) return;
  return { part: half > 0 ? 0.5 : number!.value / 1000, length: end - to };
}

/** A bare number may be a day, a year or a count, or that of a phone or a card. */
const isBareAmount = (sum: number) => sum >= 10_000 && sum < 1e12;

/**
 * @param homeRials how many rials one of the money is in which the person counts
 * @param isFree whether a word still says nothing else, such as a time
 */
export function amountsIn(
  words: readonly Word[],
  homeRials: number,
  isFree: (index: number) => boolean = () => true,
): readonly SpokenAmount[] {
  const most = words.some(({ word }) => wages.has(word)) ? mostUnclearWage : mostUnclear;
  const found: SpokenAmount[] = [];
  for (let from = 0; from < words.length; ) {
    // "چند میلیون" asks for one.
    const isAsked = howMany.has(words[from - 1]?.word ?? '');
    const read = isAsked ? undefined : readAt(words, from, isFree);
    if (!read) {
      from++;
      continue;
    }
    const parted = read.isScaled ? undefined : millionsAt(words, { from, to: read.to, sum: read.sum }, isFree);
    const {
      sum,
      isScaled,
      isDigits,
      hasNumber,
      to: behind,
    } = parted ? { ...read, sum: (read.sum + parted.part) * 1e6, isScaled: true, to: read.to + parted.length } : read;
    const currency = isFree(behind) ? words[behind]?.word : undefined;
    const isNamed = currency !== undefined && isCurrency(currency);
    const isJoined = !isNamed && ownsCurrency.test(words[behind - 1]!.word);
    const rials = isNamed ? currencyOf(currency)! : isJoined || parted ? tomanRials : homeRials;
    const end = behind + (isNamed ? 1 : 0);
    if (!isNamed && !isScaled && !(isDigits && isBareAmount(sum))) {
      from = behind;
      continue;
    }
    const isShort = rials === tomanRials && isNamed && !isScaled && sum < leastToman;
    const rest = isShort && sum < mostUnclearWage ? restAt(words, end, isFree) : undefined;
    const to = end + (rest?.length ?? 0);
    const whole = sum + (rest?.part ?? 0);
    // Nobody parts a thousand: "۲ تومن و نیم" are millions.
    const isParted = isShort && whole % 1 !== 0;
    const worth = rials === null ? null : Math.round(whole * rials * (isParted ? 1e6 : isShort ? 1000 : 1));
    found.push({
      rials: worth,
      figure: whole,
      unclear: isShort && !isParted && sum < most ? [worth!, worth! * 1000] : [],
      behind: hasNumber || from === 0 ? undefined : from - 1,
      from,
      to,
    });
    from = to;
  }
  return found;
}
