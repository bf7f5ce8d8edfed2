// The balances prove the movements: where one message says what the account held before another one, the difference is
// what moved, to the rial, whatever words the bank has for it.
import type { BankMessage } from './message.ts';

/** So many neighbours are looked at on either side: phones deliver out of order, and an advert may stand in between. */
const reach = 3;

export function withProof(messages: readonly BankMessage[]): readonly BankMessage[] {
  const proven = new Map<string, Movement>();
  const stating = messages.map(inWholes).filter(({ balance, fromOtp }) => balance !== null && !fromOtp);
  for (const ofAccount of Map.groupBy(stating, ({ accountId }) => accountId).values()) {
    const inOrder = ofAccount.toSorted((a, b) => a.receivedAt - b.receivedAt);
    for (const [place, message] of inOrder.entries()) {
      const near = inOrder.slice(Math.max(place - reach, 0), place + reach + 1);
      const balances = new Set(near.map(({ balance }) => balance!));
      const [before, after] = [inOrder[place - 1], inOrder[place + 1]];
      const movement =
        movementProvenBy(message, balances) ??
        turnedRound(message, before) ??
        (isOfAccount(message, before, after) ? message : undefined);
      if (movement) proven.set(message.key, movement);
    }
  }
  if (proven.size === 0) return messages;
  return messages.map((message) => {
    const movement = proven.get(message.key);
    if (!movement) return message;
    const amount = message.foreign ? message.amount : movement.amount;
    return { ...message, amount, direction: movement.direction, isCertain: true, isDoubtful: false };
  });
}

/** Dollars as cents: parts of a number are never exactly equal. */
function inWholes(message: BankMessage): BankMessage {
  if (!message.foreign) return message;
  const { amount, balance } = message.foreign;
  const cents = (units: number) => Math.round(units * 100);
  return { ...message, amount: cents(amount), fee: 0, balance: balance === null ? null : cents(balance) };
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

/**
 * Of the first message nobody knows what the account held before it. That the next movement begins from its balance shows at
 * least that it speaks of this account, and then clear words are enough.
 */
const isOfAccount = (message: BankMessage, before: BankMessage | undefined, after: BankMessage | undefined) =>
  message.isClear &&
  before?.balance !== message.balance &&
  after !== undefined &&
  movementProvenBy(after, new Set([message.balance!])) !== undefined;

/** Words may mislead over the direction, the balance just before does not. */
const turnedRound = (message: BankMessage, before: BankMessage | undefined): Movement | undefined =>
  before &&
  movementProvenBy(
    { ...message, direction: message.direction === 'hazine' ? 'daramad' : 'hazine' },
    new Set([before.balance!]),
  );
