// Which messages tell of money that the household has written down already: typed at the till, recorded by a recurring
// payment, or moved between two accounts.
import { dayNumber } from '#core/model/day-number.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { type MoneySide, sidesOf, slackOf, unitsApart } from '#core/model/same-money.ts';
import type { BankMessage } from './message.ts';
import { repeatedKeys } from './repeated.ts';

export interface Written {
  /** Keys of messages that were recorded. */
  readonly recorded: ReadonlySet<string>;
  readonly transactions: readonly Transaction[];
  readonly rialsOf: (transaction: Transaction) => number;
  /** Ids of transactions that pay installments: what a person writes down for one is not to the toman what the bank took. */
  readonly installments: ReadonlySet<string>;
  /** Ids of the transactions of which it is known which message they tell of, by the keys of those. */
  readonly writtenAs?: ReadonlyMap<string, string>;
}

const mostDaysLate = 4;

/** By how much they differ; undefined when they speak of different money. What the bank took besides may be written or not. */
function differenceOf(side: MoneySide, { amount, fee, receivedAt, foreign }: BankMessage, { installments }: Written) {
  const { id, recurringTransactionId } = side.transaction;
  const isDue = recurringTransactionId !== null || installments.has(id);
  const slack = slackOf(side, isDue, foreign !== undefined);
  const difference =
    unitsApart(side.transaction, foreign) ??
    Math.min(...[amount, amount - fee, amount + fee].map((told) => Math.abs(side.rials - told)));
  // What is due on a holiday moves days later.
  const daysLate = dayNumber(receivedAt) - dayNumber(side.at);
  const isNear = daysLate >= -1 && daysLate <= (isDue ? mostDaysLate : 1);
  return isNear && difference <= slack ? difference : undefined;
}

/**
 * The transactions that turn out to cover messages, by the keys of those: each covers one message on each of its accounts.
 * @param messages also those that were recorded: they have a claim to their own transactions before all others
 */
export function coveringTransactions(
  messages: readonly BankMessage[],
  written: Written,
): ReadonlyMap<string, Transaction> {
  const { recorded, transactions, rialsOf, writtenAs = new Map<string, string>() } = written;
  const placeOf = ({ accountId, direction }: MoneySide | BankMessage) => `${accountId}|${direction}`;
  const taken = new Set(messages.map((message) => `${placeOf(message)}|${writtenAs.get(message.key)}`));
  const free = transactions
    .filter(({ tarikh }) => tarikh)
    .flatMap((transaction) => sidesOf(transaction, rialsOf(transaction)))
    .filter((side) => !taken.has(`${placeOf(side)}|${side.transaction.id}`));
  const sides = Map.groupBy(free, placeOf);
  const claims = messages
    .filter(({ key }) => !writtenAs.has(key))
    .map((message) => ({
      message,
      sides: (sides.get(placeOf(message)) ?? [])
        .flatMap((side) => {
          const difference = differenceOf(side, message, written);
          return difference === undefined ? [] : { side, difference, gap: Math.abs(side.at - message.receivedAt) };
        })
        .sort((a, b) => a.difference - b.difference || a.gap - b.gap),
    }))
    .filter((claim) => claim.sides.length > 0)
    .sort(
      (a, b) =>
        Number(recorded.has(b.message.key)) - Number(recorded.has(a.message.key)) || a.sides[0]!.gap - b.sides[0]!.gap,
    );

  const holders = new Map<MoneySide, (typeof claims)[number]>();
  /** Whoever holds what is wanted moves on to another one where that is possible. */
  const take = (claim: (typeof claims)[number], asked = new Set<MoneySide>()): boolean =>
    claim.sides.some(({ side }) => {
      if (asked.has(side)) return false;
      asked.add(side);
      const holder = holders.get(side);
      if (holder && !take(holder, asked)) return false;
      holders.set(side, claim);
      return true;
    });
  for (const claim of claims) take(claim);
  return new Map(Array.from(holders, ([{ transaction }, { message }]) => [message.key, transaction]));
}

export const coveredKeys = (messages: readonly BankMessage[], written: Written): ReadonlySet<string> =>
  new Set(coveringTransactions(messages, written).keys());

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
