// "۲ گرم طلا خریدم برای سرویس نرگس": the goal for which something was bought is no part of the deal, and is told all the same.
import type { Named, Piece } from '../household.ts';
import type { Reading } from '../reading.ts';
import { isGivenName } from '../words/people.ts';

const reasons = /^(?:برای|واسه|برا|بابت|for)$/;

export function goalBehind({ pieces, words }: Reading): Named | undefined {
  // "برای هستی" is no laptop for her.
  const isName = ({ from, to }: Piece) => words.slice(from, to).every(({ word }) => isGivenName(word));
  const goals = pieces.flatMap((piece) =>
    [1, 2].some((back) => reasons.test(words[piece.from - back]?.word ?? '')) && !isName(piece)
      ? [...piece.named, ...piece.parts].filter(({ kind }) => kind === 'goal')
      : [],
  );
  const [goal, ...others] = new Map(goals.map((one) => [one.id, one])).values();
  return others.length === 0 ? goal : undefined;
}

const price = /(?:چق[دذ]ر?|چند?)\s?(?:ه|پول|تومن|می[\s\u200c]?ش|در[\s\u200c]?می)|(?<!\p{L})قیمت/u;
const ofGoal = /(?<!\p{L})(?:ماهی|هر ماه|کم دار|کم[هو]?|م[او]ند\S*|باقی\S*|جمع|کنار)(?!\p{L})/u;
/** "۲ گرم طلا بگیرم برای سرویس نرگس چقدر می‌شود" */
export const isPricedForGoal = (reading: Reading): boolean =>
  reading.counts.some(({ unit }) => unit === 'گرم') &&
  price.test(reading.text) &&
  !ofGoal.test(reading.text) &&
  goalBehind(reading) !== undefined;
