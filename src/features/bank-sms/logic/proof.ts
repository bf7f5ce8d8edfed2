// The balances prove the movements: where one message says what the account held before another one, the difference is
// what moved, to the rial, whatever words the bank has for it.
import type { BankMessage } from './message.ts';

/** So many neighbours are looked at on either side: phones deliver out of order, and an advert may stand in between. */
const reach = 3;

export function withProof(messages: readonly BankMessage[]): readonly BankMessage[] {
  const proven = new Map<string, BankMessage>();
  const stating = messages.filter(({ balance, fromOtp }) => balance !== null && !fromOtp);
  for (const ofAccount of Map.groupBy(stating, ({ accountId }) => accountId).values()) {
    const inOrder = ofAccount.toSorted((a, b) => a.receivedAt - b.receivedAt);
    for (const [place, message] of inOrder.entries()) {
      const near = inOrder.slice(Math.max(place - reach, 0), place + reach + 1);
      const balances = new Set(near.map(({ balance }) => balance!));
      const movement = movementProvenBy(message, balances) ?? turnedRound(message, inOrder[place - 1]);
      if (movement) proven.set(message.key, { ...message, ...movement, isCertain: true, isDoubtful: false });
    }
  }
  return proven.size === 0 ? messages : messages.map((message) => proven.get(message.key) ?? message);
}

type Movement = Pick<BankMessage, 'amount' | 'direction'>;

/** What the bank takes for a transfer leaves the account with it. */
function movementProvenBy(message: BankMessage, balances: ReadonlySet<number>): Movement | undefined {
  const { amount, fee, balance, direction, isDoubtful } = message;
  // An advert that names an account and its "balance" names round sums.
  if (isDoubtful && balance! % 10_000 === 0) return;
  const sign = direction === 'hazine' ? 1 : -1;
  const moved = [amount, amount + fee * sign].find((one) => one > 0 && balances.has(balance! + sign * one));
  return moved === undefined ? undefined : { amount: moved, direction };
}

/** Words may mislead over the direction, the balance just before does not. */
const turnedRound = (message: BankMessage, before: BankMessage | undefined): Movement | undefined =>
  before &&
  movementProvenBy(
    { ...message, direction: message.direction === 'hazine' ? 'daramad' : 'hazine' },
    new Set([before.balance!]),
  );
