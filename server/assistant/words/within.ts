// "امسال از فروردین تا حالا" is one time, said twice: the wider one only says where the other lies.
import { type Word, wordSet } from './spelling.ts';
import type { SpokenTime } from './times.ts';

const joins = wordSet('و یا تا با نسبت به and or to than with او ام مع من');
const untilWords = wordSet('تا until till حتی');
const farApart = 3;

const holds = ({ period: wide }: SpokenTime, { period: own }: SpokenTime): boolean =>
  +wide.from <= +own.from && +wide.to >= +own.to && +wide.to - +wide.from > +own.to - +own.from && +wide.from > 0;

function areJoined(one: SpokenTime, other: SpokenTime, words: readonly Word[]): boolean {
  const [first, second] = one.from < other.from ? [one, other] : [other, one];
  const between = words.slice(first.to, second.from);
  return between.length > farApart || between.some(({ word }) => joins.has(word));
}

export function narrowest(times: readonly SpokenTime[], words: readonly Word[]): readonly SpokenTime[] {
  // "تا امروز تو دی" speaks of the month.
  const isEnd = ({ from }: SpokenTime) => untilWords.has(words[from - 1]?.word ?? '');
  const isWithin = (wide: SpokenTime, own: SpokenTime) => holds(wide, own) && !areJoined(wide, own, words);
  return times.filter(
    (time) =>
      !times.some((other) => (isWithin(time, other) && !isEnd(other)) || (isEnd(time) && isWithin(other, time))),
  );
}
