// What somebody thinks of spending or of putting aside.
import type { Reading, SpokenCount } from '../reading.ts';
import { numberAt } from '../words/numbers.ts';
import { isCounted } from '../words/units.ts';

/** "۵۰۰ قرض بدم" are thousands, "با ۳۰ بریم" millions. */
const leastThousands = 100;
const tomanRials = 10;

/** "چهارتاییم", "۴ نفریم", "سه نفره": for how many it has to be paid. */
export function peopleIn({ words }: Pick<Reading, 'words'>): number {
  const ofPeople = /^(.*?)(?:نفر|تای)(?:ی|یم|ه|ه‌ایم|ن)*$/;
  for (const [at, one] of words.entries()) {
    const joined = ofPeople.exec(one.word)?.[1];
    const said = joined ? [{ ...one, word: joined }] : joined === '' ? words.slice(Math.max(at - 1, 0), at) : [];
    const number = said.length > 0 ? numberAt(said, 0) : undefined;
    if (number) return number.value;
  }
  return 1;
}
/** "نفری ۵۰۰", "کیلویی یه میلیون", "شبی ۲ تومن" */
const forEach = /^(?:نفری|کیلویی|دونه.?ای|دانه.?ای|عددی|متری|شبی|جلسه.?ای|یکی|هرکدوم|پرسی|نفر)$/;
/** How many of them: "دو کیلو بخرم", "هفت تا نوه دارم". */
function times(reading: Reading, at: number): number {
  if (!forEach.test(reading.words[at - 1]?.word ?? '')) return 1;
  const counted = reading.counts.find(({ unit }) => unit !== '')?.value;
  const people = peopleIn(reading);
  return people > 1 ? people : (counted ?? 1);
}

type Figure = Reading['amounts'][number] | SpokenCount;
const ofRates = ['aDay', 'aWeek', 'aMonth'] as const;

/** "ماهی ۴ بذارم، ۴۸ تومنه": the figure behind "ماهی", and the other one; undefined where there are not two. */
export function ratedIn(reading: Reading) {
  const figures: readonly Figure[] = [...reading.amounts, ...reading.counts].sort((a, b) => a.from - b.from);
  const heard = reading.heard.find(({ marks }) => marks.some((mark) => ofRates.includes(mark as 'aDay')));
  const given = heard && figures.find(({ from }) => from >= heard.to && from <= heard.to + 1);
  const other = figures.find((one) => one !== given);
  if (figures.length !== 2 || !given || !other) return;
  const [each, sum] = [given, other].map((figure) =>
    costOf({
      ...reading,
      amounts: reading.amounts.filter((one) => one === figure),
      counts: reading.counts.filter((one) => one === figure),
    }),
  );
  return each && sum ? { each, sum, figures, rate: ofRates.find((mark) => heard.marks.includes(mark))! } : undefined;
}

const inParts = /^(?:قسط|قسطه|قسطی|نوبت|نوبته|قسمت|مرحله)$/;
/** "۱۲ نفری میان", "۴ قسطه" and "ps5" are no money. */
export const isOfMoney = ({ words }: Pick<Reading, 'words'>, { unit, value, from, to }: SpokenCount): boolean => {
  const next = words[to]?.word ?? '';
  const isPart = from > 0 && words[from - 1]!.to === words[from]!.from;
  // "هر دو پاس شود"
  const isAll = words[from - 1]?.word === 'هر';
  return (
    unit === '' &&
    value > 0 &&
    !isPart &&
    !isAll &&
    !isCounted(next) &&
    !inParts.test(next) &&
    !/^چک/.test(next) &&
    !/^(?:نفر|تای)/.test(next)
  );
};

/** "دویست تومن بذارم رو ماشین" are millions. */
const large = /^(?:ماشین|خودرو|خونه|خانه|آپارتمان|اپارتمان|زمین|رهن|ودیعه|پیش)/;

/** What somebody thinks of spending, in rials. */
export function costOf(reading: Reading): number | undefined {
  const { amounts, counts, words } = reading;
  const [amount, ...more] = amounts;
  const [count] = counts.filter((one) => isOfMoney(reading, one));
  if (more.length > 0 || amount?.rials === null) return;
  const many = times(reading, (amount ?? count)?.from ?? 0);
  if (amount) {
    // Nobody asks whether eight thousand can be spent, and "یه مبل ۳۰ تومنی" costs millions.
    const isLarge = amount.rials === amount.figure * 1000 * tomanRials && words.some(({ word }) => large.test(word));
    const isOfThing =
      isLarge ||
      (/[یه]$/.test(words[amount.to - 1]?.word ?? '') &&
        amount.figure < leastThousands &&
        amount.rials === amount.figure * 1000 * tomanRials);
    return many * (amount.unclear.at(-1) ?? (isOfThing ? amount.rials * 1000 : amount.rials));
  }
  return count && many * count.value * tomanRials * (count.value >= leastThousands ? 1e3 : 1e6);
}

/** "۴ قسطه", "در سه نوبت". */
export function partsOf({ words }: Pick<Reading, 'words'>): number | undefined {
  const at = words.findIndex(({ word }) => inParts.test(word));
  const number = at > 0 ? numberAt(words.slice(at - 1, at), 0) : undefined;
  return number && number.value > 1 ? number.value : undefined;
}
