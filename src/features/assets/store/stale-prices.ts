// Own assets whose price was written down so long ago that it may be another one by now.
import { atom } from 'jotai';
import { dayNumber } from '#core/model/day-number.ts';
import { todayProvider } from '#core/state/today.ts';
import { ownTypesProvider } from './types.ts';

const halfYear = 182;

export const stalePriceTypesProvider = atom((get): ReadonlySet<string> => {
  const today = dayNumber(get(todayProvider));
  const isStale = (fetchedAt: string | null) => fetchedAt !== null && today - dayNumber(fetchedAt) >= halfYear;
  return new Set(
    get(ownTypesProvider)
      .filter(({ currentPrice, lastFetchedAt }) => currentPrice !== null && isStale(lastFetchedAt))
      .map(({ id }) => id),
  );
});
