// The bank's own balance is the proof of the books: where an account holds something else, money is missing or stands twice.
import { dayNumber } from '../day-number.ts';
import { isoDateText } from '../jalali.ts';
import { balanceEffectOf, isHomeCurrency } from '../money.ts';
import type { Finder } from './facts.ts';
import { say, tell } from './insight.ts';

/** What the bank said last of an account. */
export interface ToldBalance {
  readonly accountId: string;
  readonly rials: number;
  /** In epoch milliseconds. */
  readonly at: number;
}

/** In rials. Rounding and small fees are nobody's worry. */
const leastTold = 100_000;
/** So long a payment may be under way, in days. */
const underWay = 3;

export const driftingBalances: Finder = ({ facts: { books }, toldBalances = [] }) =>
  toldBalances.flatMap(({ accountId, rials, at }) => {
    const account = books.accounts.find(({ id }) => id === accountId);
    const held = books.balances.get(accountId);
    const isCounted = account && (!account.currencyId || isHomeCurrency(account.currencyId));
    // Who has put the balance right since then knows it better.
    const isCorrected = Date.parse(account?.mojodiEslahTarikh ?? '') > at;
    if (!isCounted || held === undefined || isCorrected || !account.name.trim()) return [];

    const moved = books.transactions
      .map((transaction) => ({
        day: dayNumber(transaction.tarikh ?? at),
        isLater: Date.parse(transaction.tarikh ?? '') > at,
        rials: balanceEffectOf(transaction, accountId, books.rates),
      }))
      .filter((movement) => movement.rials !== 0);
    const heldThen = moved.reduce((sum, movement) => (movement.isLater ? sum - movement.rials : sum), held);
    const drift = rials - heldThen;
    if (Math.abs(drift) < leastTold) return [];
    // What is written down and would explain it: once it may still be under way, twice it stands there by mistake.
    const alike = moved.filter((movement) => Math.abs(movement.rials + drift) <= 10 && !movement.isLater);
    const isTwice = alike.some((one) => alike.some((other) => one !== other && Math.abs(one.day - other.day) <= 1));
    if (!isTwice && alike.some(({ day }) => dayNumber(at) - day < underWay)) return [];

    const figures = { accountName: account.name.trim(), driftRial: Math.round(Math.abs(drift)) };
    const says = drift < 0 ? say('ins.balance.drift.less', figures) : say('ins.balance.drift.more', figures);
    return tell({
      code: 'balance.drift',
      tone: 'alert',
      tier: 2,
      fact: { number: figures.driftRial, unit: 'rial', period: isoDateText(at) },
      says: isTwice ? say('ins.balance.drift.twice', figures) : says,
      step: isTwice ? say('ins.balance.drift.twice.action', {}) : say('ins.balance.drift.action', {}),
      evidence: [`account:${accountId}`],
      ref: accountId,
    });
  });
