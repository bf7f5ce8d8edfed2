// How things stand now, against which older notices are held.
import { atom } from 'jotai';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { dueOfDebt } from '#core/model/dues.ts';
import { recentFactsProvider } from '#core/money/advice.ts';
import { todayProvider } from '#core/state/today.ts';
import { collections } from '#core/storage/index.ts';

/** Calendars do not show them, so nobody else tells of them. */
export const openDebtsProvider = atom((get) => {
  const paid = Map.groupBy(get(collections['talab-pardakht'].listProvider) ?? [], ({ talabId }) => talabId);
  return (get(collections.talab.listProvider) ?? []).flatMap((debt) => dueOfDebt(debt, paid.get(debt.id) ?? []) ?? []);
});

export const presentProvider = atom((get) => ({
  today: get(todayProvider),
  facts: get(recentFactsProvider),
  dues: [...get(upcomingDuesProvider).dues, ...get(openDebtsProvider)],
}));
