// Which messages tell of money that the household has written down already: typed at the till, recorded by a recurring
// payment, or moved between two accounts.
import { dayNumber } from '#core/model/day-number.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { paymentSlack } from './installments.ts';
import type { BankMessage, Direction } from './message.ts';
import { repeatedKeys } from './repeated.ts';

/** What a transaction does to one account. A transfer has two sides, and the bank writes of both. */
interface Side {
  readonly accountId: string | null;
  readonly direction: Direction;
  readonly rials: number;
  /** By how much the message may differ. */
  readonly slack: number;
  readonly at: number;
}

export interface Written {
  /** Keys of messages that were recorded. */
  readonly recorded: ReadonlySet<string>;
  readonly transactions: readonly Transaction[];
  readonly rialsOf: (transaction: Transaction) => number;
  /** Ids of transactions that pay installments: what a person writes down for one is not to the toman what the bank took. */
  readonly installments: ReadonlySet<string>;
}

/** People who think in tomans round to ten rials. */
const usualSlack = 10;

function sidesOf(transaction: Transaction, { rialsOf, installments }: Written): readonly Side[] {
  const { id, transactionType, hesabBankiId, hesabBankiMaghsadId, tarikh } = transaction;
  const side = (accountId: string | null, direction: Direction) => ({
    accountId,
    direction,
    rials: rialsOf(transaction),
    slack: installments.has(id) ? paymentSlack : usualSlack,
    at: Date.parse(tarikh!),
  });
  if (transactionType !== 'enteghal') return [side(hesabBankiId, transactionType === 'hazine' ? 'hazine' : 'daramad')];
  return [side(hesabBankiId, 'hazine'), side(hesabBankiMaghsadId, 'daramad')];
}

/**
 * The keys of those that a transaction covers, each of another one.
 * @param messages also those that were recorded: they have a claim to their own transactions before all others
 */
export function coveredKeys(messages: readonly BankMessage[], written: Written): ReadonlySet<string> {
  const { recorded, transactions } = written;
  const sides = Map.groupBy(
    transactions.filter(({ tarikh }) => tarikh).flatMap((transaction) => sidesOf(transaction, written)),
    ({ accountId, direction }) => `${accountId}|${direction}`,
  );
  const distance = (side: Side, { receivedAt }: BankMessage) => Math.abs(side.at - receivedAt);
  const claims = messages
    .map((message) => ({
      message,
      sides: (sides.get(`${message.accountId}|${message.direction}`) ?? [])
        .filter(
          ({ rials, slack, at }) =>
            Math.abs(rials - message.amount) <= slack && Math.abs(dayNumber(at) - dayNumber(message.receivedAt)) <= 1,
        )
        .sort((a, b) => distance(a, message) - distance(b, message)),
    }))
    .filter((claim) => claim.sides.length > 0)
    .sort(
      (a, b) =>
        Number(recorded.has(b.message.key)) - Number(recorded.has(a.message.key)) ||
        distance(a.sides[0]!, a.message) - distance(b.sides[0]!, b.message),
    );

  const holders = new Map<Side, (typeof claims)[number]>();
  /** Whoever holds what is wanted moves on to another one where that is possible. */
  const take = (claim: (typeof claims)[number], asked = new Set<Side>()): boolean =>
    claim.sides.some((side) => {
      if (asked.has(side)) return false;
      asked.add(side);
      const holder = holders.get(side);
      if (holder && !take(holder, asked)) return false;
      holders.set(side, claim);
      return true;
    });
  return new Set(claims.filter((claim) => take(claim)).map(({ message }) => message.key));
}

/** What the household has not written down yet, the newest first; without adverts and promises of money. */
export function unrecordedMessages(messages: readonly BankMessage[], written: Written): readonly BankMessage[] {
  const { recorded } = written;
  const repeated = repeatedKeys(messages, recorded);
  const told = messages.filter(({ key, isDoubtful }) => recorded.has(key) || !(isDoubtful || repeated.has(key)));
  const covered = coveredKeys(told, written);
  return told
    .filter(({ key }) => !recorded.has(key) && !covered.has(key))
    .toSorted((a, b) => b.receivedAt - a.receivedAt);
}
