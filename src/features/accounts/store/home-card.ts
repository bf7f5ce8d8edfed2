// What the home card shows.
import { atom, useAtom, useAtomValue } from 'jotai';
import { useEffect, useEffectEvent } from 'react';
import { accountMessagesProvider } from '#core/live/account-messages.ts';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { docOf, numberOrNull, textListOf } from '#core/model/json.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { exchangeRatesProvider } from '#core/money/index.ts';
import { json, prefAtom } from '#core/state/preferences.ts';
import { todayProvider } from '#core/state/today.ts';
import { collections, queueProvider } from '#core/storage/index.ts';
import { accountsInOrder, asThisMorning } from '../logic/account-order.ts';
import { isTotalPartialProvider } from './balances.ts';
import { visibleAccountsProvider } from './lists.ts';

const sortedBankAccountsProvider = atom((get) =>
  accountsInOrder(get(visibleAccountsProvider), get(accountMessagesProvider).waiting),
);

interface OrderOfDay {
  /** As `dayNumber` counts. */
  readonly day: number;
  readonly ids: readonly string[];
}

const orderOfDay = prefAtom<OrderOfDay>(
  'accounts.orderOfDay',
  json((value) => {
    const { day, ids } = docOf(value);
    return { day: numberOrNull(day) ?? 0, ids: textListOf(ids) };
  }),
  { day: 0, ids: [] },
);

/** Each expense changes its account. Where they stand changes once a day, so that the finger finds them. */
export function useSortedAccounts(): readonly HesabBanki[] {
  const accounts = useAtomValue(sortedBankAccountsProvider);
  const areAllHere = useAtomValue(firstFetchProvider) === 'done';
  const today = dayNumber(useAtomValue(todayProvider));
  const [{ day, ids }, keep] = useAtom(orderOfDay);
  const isFromToday = day === today;
  const isMissing = !isFromToday && areAllHere && accounts.length > 0;
  const keepOrder = useEffectEvent(() => keep({ day: today, ids: accounts.map(({ id }) => id) }));
  useEffect(() => {
    if (isMissing) keepOrder();
  }, [isMissing]);
  return isFromToday ? asThisMorning(accounts, ids) : accounts;
}

/** The accounts are still being read, or the first ones are on their way here. */
export const accountsLoadingProvider = atom((get): boolean => {
  const accounts = get(collections['hesab-banki'].listProvider);
  if (!accounts || !get(queueProvider)) return true;
  return accounts.length === 0 && get(firstFetchProvider) === 'running';
});

/** So are they, or the first rates, without which the total would leave out an account. */
export const totalLoadingProvider = atom((get): boolean => {
  if (get(accountsLoadingProvider)) return true;
  const { value, error } = get(exchangeRatesProvider);
  return !value && !error && get(isTotalPartialProvider);
});
