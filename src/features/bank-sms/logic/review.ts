// What a list of one account's messages says of its balance.
import { rialCurrencyId } from '#core/model/money.ts';
import { roundAway } from '#core/model/round.ts';
import type { BankMessage } from './message.ts';

export interface StatedBalance {
  readonly amount: number;
  /** Rials, or the foreign money in which the account is kept. */
  readonly currencyId: string;
  /** In epoch milliseconds. */
  readonly at: number;
}

/** What the bank wrote, in its own money. */
const toldBy = ({ amount, balance, foreign }: BankMessage) =>
  foreign ?? { amount, balance, currencyId: rialCurrencyId };

const oldestFirst = (messages: readonly BankMessage[]) => messages.toSorted((a, b) => a.receivedAt - b.receivedAt);

/**
 * The newest balance that the bank stated.
 * @param known what it stated last in messages that were recorded before
 */
export function latestBalanceOf(
  messages: readonly BankMessage[],
  known?: { readonly rials: number; readonly at: number },
): StatedBalance | undefined {
  const newest = messages
    .filter((message) => toldBy(message).balance !== null)
    .reduce<BankMessage | undefined>(
      (best, other) => (best && best.receivedAt >= other.receivedAt ? best : other),
      undefined,
    );
  if (!newest) return;
  if (known && known.at > newest.receivedAt) return { amount: known.rials, currencyId: rialCurrencyId, at: known.at };
  const { balance, currencyId } = toldBy(newest);
  return { amount: balance!, currencyId, at: newest.receivedAt };
}

/** What the account held before the first of the messages: the first stated balance without what happened until then. */
export function openingBalanceOf(messages: readonly BankMessage[]): StatedBalance | undefined {
  const sorted = oldestFirst(messages);
  const stating = sorted.find((message) => toldBy(message).balance !== null);
  if (!stating) return;
  const { balance, currencyId } = toldBy(stating);
  const until = [...sorted.filter(({ receivedAt }) => receivedAt < stating.receivedAt), stating];
  const amount = until.reduce((sum, message) => {
    const moved = toldBy(message).amount;
    return sum + (message.direction === 'hazine' ? moved : -moved);
  }, balance!);
  return { amount: roundAway(amount, 2), currencyId, at: until[0]!.receivedAt };
}
