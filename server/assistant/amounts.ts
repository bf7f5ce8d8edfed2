// Amounts of money as people say them: "۲۵۰ هزار تومن", "دو و نیم میلیون", "300 toman".
import { toLatinDigits } from '#core/model/format.ts';

const small = [
  'یک یه one واحد',
  'دو two اثنان',
  'سه three',
  'چهار چار four',
  'پنج five',
  'شش شیش six',
  'هفت seven',
  'هشت eight',
  'نه nine',
  'ده ten',
  'یازده',
  'دوازده',
  'سیزده',
  'چهارده',
  'پانزده پونزده',
  'شانزده شونزده',
  'هفده هیفده',
  'هجده هیجده',
  'نوزده',
];
const tens = ['بیست twenty', 'سی thirty', 'چهل forty', 'پنجاه fifty', 'شصت sixty', 'هفتاد', 'هشتاد', 'نود'];
const hundreds = ['صد hundred', 'دویست', 'سیصد', 'چهارصد', 'پانصد پونصد', 'ششصد شیشصد', 'هفتصد', 'هشتصد', 'نهصد'];

const spelled = new Map<string, number>([
  ...small.flatMap((words, index) => words.split(' ').map((word) => [word, index + 1] as const)),
  ...tens.flatMap((words, index) => words.split(' ').map((word) => [word, 10 * (index + 2)] as const)),
  ...hundreds.flatMap((words, index) => words.split(' ').map((word) => [word, 100 * (index + 1)] as const)),
  ['نیم', 0.5],
]);

const scales: readonly (readonly [words: string, size: number])[] = [
  ['هزار|thousand|k|ألف|الف', 1e3],
  ['میلیون|ملیون|مليون|million|m', 1e6],
  ['میلیارد|ملیارد|مليار|billion|b', 1e9],
];
const currencies: readonly (readonly [words: string, rials: number | null])[] = [
  ['تومان|تومن|تومنی|تومان|tomans?|t', 10],
  ['ریال|ريال|rials?|irr', 1],
  ['دلار|dollars?|\\$|usd|دولار|یورو|euros?|€', null],
];
const anyOf = (rows: readonly (readonly [string, unknown])[]) => rows.map(([words]) => words).join('|');
const sizeOf = <T>(rows: readonly (readonly [string, T])[], word: string) =>
  rows.find(([words]) => new RegExp(`^(?:${words})$`).test(word))?.[1];

const end = '(?![\\p{L}\\d])';
/** "۵۰۰ هزارتومان" is also typed as one word. */
const scaleEnd = `(?:${end}|(?=(?:${anyOf(currencies)})${end}))`;
const spelledWord = `(?<![\\p{L}])(?:${[...spelled.keys()].sort((a, b) => b.length - a.length).join('|')})${end}`;
/** Numbers in words count before a scale or a currency, and hundreds also behind one: "یک میلیون و دویست". */
const spelledNumber = new RegExp(
  `${spelledWord}(?:\\s+و\\s+${spelledWord})*(?=\\s+(?:${anyOf(scales)}|${anyOf(currencies)})${end})` +
    `|(?<=(?:${anyOf(scales)})\\s+و\\s+)(?:${hundreds.join('|').replaceAll(' ', '|')})${end}(?:\\s+و\\s+${spelledWord})*`,
  'gu',
);
const part = `\\d+(?:\\.\\d+)?\\s*(?:(?:${anyOf(scales)})${scaleEnd})?`;
const amount = new RegExp(`(?<![\\d.])(${part}(?:\\s*و\\s*${part})*)\\s*((?:${anyOf(currencies)})${end})?`, 'gu');
const scaled = new RegExp(`(\\d+(?:\\.\\d+)?)\\s*((?:${anyOf(scales)})${scaleEnd})?`, 'gu');

/** "هزار تومن" is one of them. */
const lonelyScale = new RegExp(
  `(?<![\\p{L}\\d.]|\\d\\s)(?:${anyOf(scales)})(?=\\s+(?:و\\s+\\d|(?:${anyOf(currencies)})${end}))`,
  'gu',
);

const halves = new RegExp(
  `(?<![\\p{L}\\d.])(\\d+|${[...spelled.keys()].join('|')})\\s+(${anyOf(scales)})\\s+(?:و\\s+نیم|and a half|ونصف|و نصف)${end}`,
  'gu',
);

/** With plain digits, and without what stands between their groups. */
const plain = (text: string) =>
  toLatinDigits(text.toLowerCase())
    .replace(/(?<=\d)[,٬،](?=\d{3}(?!\d))/g, '')
    .replace(/(?<=\d)٫(?=\d)/g, '.')
    .replace(/\u200c/g, ' ')
    .replace(/[يى]/g, 'ی')
    .replace(/ك/g, 'ک')
    // Arabic has a word for two of a kind.
    .replace(/ب?ملیونین/g, '2 میلیون')
    .replace(/ب?[أا]لفین/g, '2 هزار')
    // "A million and a half".
    .replace(halves, (_, number: string, scale: string) => `${(spelled.get(number) ?? Number(number)) + 0.5} ${scale}`)
    .replace(spelledNumber, (words) => {
      const sum = words.split(/\s+و\s+|\s+/).reduce((total, word) => total + (spelled.get(word) ?? 0), 0);
      return String(sum);
    })
    .replace(lonelyScale, '1 $&');

const counted = new RegExp(`(?<![\\p{L}\\d.])(\\d+(?:\\.\\d+)?|${[...spelled.keys()].join('|')})\\s+(\\p{L}+)`, 'gu');

/** "۲ گرم", "یه عدد": a count that is no money, with the word behind it. */
export function spokenCount(text: string): { readonly count: number; readonly what: string } | undefined {
  for (const [, number, what] of plain(text).matchAll(counted)) {
    const isMoney = sizeOf(scales, what!) !== undefined || sizeOf(currencies, what!) !== undefined;
    if (!isMoney) return { count: spelled.get(number!) ?? Number(number), what: what! };
  }
}

export interface SpokenAmounts {
  /** In rials; null for foreign money. */
  readonly amounts: readonly (number | null)[];
  /** What an amount can mean of which that is not clear, in rials. */
  readonly unclear: readonly number[];
  /** The text without them. */
  readonly rest: string;
}

/** Below that nothing is bought: "۳۰۰ تومن" are thousands. */
const leastToman = 1000;
const tomanRials = 10;
/** "۲ تومن" are thousands at the baker's and millions at the shoemaker's. */
const mostUnclear = 20;
/** "۴۲ تومن حقوق" are hardly thousands. */
const mostUnclearWage = 200;
const unclearBelow = (text: string) =>
  /حقوق|دستمزد|اجاره|رهن|salary|wage|rent|راتب|إيجار/iu.test(text) ? mostUnclearWage : mostUnclear;

/** "۱ میلیون و ۲۰۰" leaves out the thousand. */
function sumOf(number: string): readonly [sum: number, isScaled: boolean] {
  let [sum, size] = [0, 0];
  for (const [, digits, scale] of number.matchAll(scaled)) {
    size = scale ? sizeOf(scales, scale)! : size >= 1e6 && Number(digits) < 1000 ? size / 1000 : 1;
    sum += Number(digits) * size;
  }
  return [sum, number.match(scaled)!.some((part) => /\p{L}/u.test(part))];
}

/** A bare number may be a day, a year or a count, or that of a phone or a card. */
const isBareAmount = (digits: string) => /^[1-9]\d{4,11}$/.test(digits.trim());

/** Without a scale "۳۰۰ تومن" are thousands; of "۲ تومن" nobody knows. */
const isShort = (sum: number, isScaled: boolean, rials: number | null) =>
  rials === tomanRials && !isScaled && sum < leastToman;

/** @param homeRials how many rials one of the money is in which the person counts */
export function spokenAmounts(text: string, homeRials: number): SpokenAmounts {
  const amounts: (number | null)[] = [];
  const unclear: number[] = [];
  const most = unclearBelow(text);
  const rest = plain(text).replace(amount, (whole, number: string, currency: string | undefined) => {
    const [sum, isScaled] = sumOf(number);
    if (!currency && !isScaled && !isBareAmount(number)) return whole;
    const rials = currency ? sizeOf(currencies, currency)! : homeRials;
    const short = isShort(sum, isScaled, rials);
    const worth = rials === null ? null : Math.round(sum * rials * (short ? 1000 : 1));
    if (short && sum < most) unclear.push(worth!, worth! * 1000);
    amounts.push(worth);
    return ' ';
  });
  return { amounts, unclear, rest };
}

/** The same sentence, once the person said which of the unclear amounts was meant. */
export const saidClearly = (text: string, rials: number): string =>
  plain(text).replace(amount, (whole, number: string, currency: string | undefined) => {
    const [sum, isScaled] = sumOf(number);
    const isMeant = currency && sum < unclearBelow(text) && isShort(sum, isScaled, sizeOf(currencies, currency)!);
    return isMeant ? `${rials} ریال` : whole;
  });
