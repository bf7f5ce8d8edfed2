// The first profit that was really paid out is celebrated, once, and on its day.
import { atom } from 'jotai';
import { dayNumber } from '#core/model/day-number.ts';
import { dealsProvider } from '#core/money/assets.ts';
import { booleans, prefAtom } from '#core/state/preferences.ts';
import { todayProvider } from '#core/state/today.ts';

export const profitCelebratedProvider = prefAtom('daraei.realizedProfitCelebrated', booleans, false);

/** A new phone reads of sales that are long past. */
export const isSoldTodayProvider = atom((get) => {
  const today = dayNumber(get(todayProvider));
  return !!get(dealsProvider)?.sales.some(({ tarikhForoush }) => tarikhForoush && dayNumber(tarikhForoush) === today);
});
