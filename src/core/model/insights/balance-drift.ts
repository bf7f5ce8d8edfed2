// The bank's own balance is the proof of the books: where an account holds something else, money is missing or stands twice.
import type { Books } from '../advice/books.ts';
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

/** How much more the bank knew of than the books held at that time. Null where they cannot be compared. */
function driftOf({ accounts, balances, transactions, rates }: Books, { accountId, rials, at }: ToldBalance) {
  const account = accounts.find(({ id }) => id === accountId);
  const held = balances.get(accountId);
  const isCounted = account && (!account.currencyId || isHomeCurrency(account.currencyId));
  // Who has put the balance right since then knows it better.
  if (!isCounted || held === undefined || Date.parse(account.mojodiEslahTarikh ?? '') > at) return null;
  const later = transactions.filter(({ tarikh }) => Date.parse(tarikh ?? '') > at);
  return rials - later.reduce((sum, transaction) => sum - balanceEffectOf(transaction, accountId, rates), held);
}

export function agreesWithBank(books: Books, told: ToldBalance): boolean {
  const drift = driftOf(books, told);
  return drift !== null && Math.abs(drift) < leastTold;
}

/** In rials. What was written down is not to the toman what the bank took. */
const mostRounded = 20_000;
/** So long a payment may be under way, in days. */
const underWay = 3;

export const driftingBalances: Finder = ({ facts: { books }, toldBalances = [] }) =>
  toldBalances.flatMap((told) => {
    const { accountId, at } = told;
    const name = books.accounts.find(({ id }) => id === accountId)?.name.trim();
    const drift = driftOf(books, told);
    if (!name || drift === null || Math.abs(drift) < leastTold) return [];

    const moved = books.transactions
      .map((transaction) => ({
        day: dayNumber(transaction.tarikh ?? at),
        isLater: Date.parse(transaction.tarikh ?? '') > at,
        isToldByBank: Boolean(transaction.bankLines?.length),
        rials: balanceEffectOf(transaction, accountId, books.rates),
      }))
      .filter((movement) => movement.rials !== 0);
    // What is written down and would explain it: once it may still be under way, twice it stands there by mistake.
    const alike = moved.filter((movement) => Math.abs(movement.rials + drift) <= 10 && !movement.isLater);
    const isTwice = alike.some((one) => alike.some((other) => one !== other && Math.abs(one.day - other.day) <= 1));
    if (!isTwice && alike.some(({ day, isToldByBank }) => !isToldByBank && dayNumber(at) - day < underWay)) return [];

    // Written down after the bank had told of it.
    const isOnlyLate = moved.some(
      ({ isLater, day, rials }) => isLater && day - dayNumber(at) <= 1 && Math.abs(rials - drift) <= mostRounded,
    );
    if (isOnlyLate) return [];

    const figures = { accountName: name, driftRial: Math.round(Math.abs(drift)) };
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
