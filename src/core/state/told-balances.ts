// What the banks said last of the accounts, as this phone read it.
import type { ToldBalance } from '../model/insights/balance-drift.ts';
import { docOf, numberOrNull } from '../model/json.ts';
import { json, prefAtom } from './preferences.ts';

type Balances = Readonly<Record<string, Pick<ToldBalance, 'rials' | 'at'>>>;

/** By the id of the account. */
export const toldBalancesProvider = prefAtom<Balances>(
  'sms.told_balances',
  json((value) =>
    Object.fromEntries(
      Object.entries(docOf(value)).map(([accountId, told]) => {
        const { rials, at } = docOf(told);
        return [accountId, { rials: numberOrNull(rials) ?? 0, at: numberOrNull(at) ?? 0 }];
      }),
    ),
  ),
  {},
);
