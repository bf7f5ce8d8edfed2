// Many bank SMS end with the balance of the account. The server hears of the newest one of each account, once.
import { textListOf } from '#core/model/json.ts';
import { roundAway } from '#core/model/round.ts';
import { appStore } from '#core/state/app-store.ts';
import { json, prefAtom } from '#core/state/preferences.ts';
import { queueAction } from '#core/storage/index.ts';

export interface ToldBalance {
  readonly accountId: string;
  readonly messageId: string;
  /** In rials; null when the message tells none. */
  readonly balance: number | null;
  /** When the message came. */
  readonly date: Date;
}

const mostKept = 500;
/** Each by its account and its message, the oldest first. */
const reportedProvider = prefAtom<readonly string[]>('sms.reported_balance.sent', json(textListOf), []);

const isUsable = ({ accountId, messageId, balance }: ToldBalance) =>
  accountId !== '' && messageId !== '' && balance !== null && Number.isFinite(balance) && balance >= 0;

export async function reportBalances(told: readonly ToldBalance[]) {
  const store = appStore();
  for (const [accountId, ofAccount] of Map.groupBy(told.filter(isUsable), (one) => one.accountId)) {
    const newest = ofAccount.reduce((best, other) => (other.date > best.date ? other : best));
    const key = `${accountId}|${newest.messageId}`;
    const reported = store.get(reportedProvider);
    if (reported.includes(key)) continue;
    await queueAction('hesab_banki_reported_balance', key, '/hesab-banki/reported-balance', {
      accountId,
      balanceRial: roundAway(newest.balance!),
      at: newest.date.toISOString(),
      source: 'sms',
    });
    store.set(reportedProvider, [...reported, key].slice(-mostKept));
  }
}
