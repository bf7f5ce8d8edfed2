// Many bank SMS end with the balance of the account. The server hears of the newest one of each account, once.
import { textListOf } from '#core/model/json.ts';
import { roundAway } from '#core/model/round.ts';
import { appStore } from '#core/state/app-store.ts';
import { json, prefAtom } from '#core/state/preferences.ts';
import { toldBalancesProvider } from '#core/state/told-balances.ts';
import { queueAction } from '#core/storage/index.ts';
import type { BankMessage } from '../logic/message.ts';

export type ToldBalance = Pick<BankMessage, 'key' | 'accountId' | 'messageId' | 'balance' | 'receivedAt'>;

const mostKept = 500;
/** Each by its account and its message, the oldest first. */
const reportedProvider = prefAtom<readonly string[]>('sms.reported_balance.sent', json(textListOf), []);

const isUsable = ({ accountId, messageId, balance }: ToldBalance) =>
  accountId !== '' && messageId !== '' && balance !== null && Number.isFinite(balance) && balance >= 0;

export function reportBalances(told: readonly ToldBalance[]) {
  const store = appStore();
  for (const [accountId, ofAccount] of Map.groupBy(told.filter(isUsable), (one) => one.accountId)) {
    const newest = ofAccount.reduce((best, other) => (other.receivedAt > best.receivedAt ? other : best));
    const known = store.get(toldBalancesProvider);
    if (newest.receivedAt >= (known[accountId]?.at ?? 0)) {
      const told = { rials: roundAway(newest.balance!), at: newest.receivedAt };
      store.set(toldBalancesProvider, { ...known, [accountId]: told });
    }
    const reported = store.get(reportedProvider);
    if (reported.includes(newest.key)) continue;
    // Marked before anything is awaited: several reports may be under way.
    store.set(reportedProvider, [...reported, newest.key].slice(-mostKept));
    // A report that is lost costs nothing: the next message brings a newer balance.
    queueAction('hesab_banki_reported_balance', newest.key, '/hesab-banki/reported-balance', {
      accountId,
      balanceRial: roundAway(newest.balance!),
      at: new Date(newest.receivedAt).toISOString(),
      source: 'sms',
    }).catch(() => {});
  }
}
