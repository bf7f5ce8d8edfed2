// The statement of each account, and what its balances prove of the messages: that the money moved, how much and which way,
// whatever words the bank has for it.

import { movedFrom } from '#core/model/statement/follows.ts';
import type { Line, Message } from '#core/model/statement/line.ts';
import { type Statement, statementOf } from '#core/model/statement/statement.ts';
import type { BankMessage } from './message.ts';
import { repeatedKeys } from './repeated.ts';

export interface Statements {
  readonly messages: readonly BankMessage[];
  /** By account. */
  readonly statements: ReadonlyMap<string, Statement>;
}

/** In the smallest unit of the account: parts of a number are never exactly equal. */
export function movementOf(message: BankMessage): Message {
  const { key, amount, fee, balance, direction, receivedAt, mark, says, isSigned, foreign } = message;
  const cents = (units: number) => Math.round(units * 100);
  const sums = foreign
    ? { amount: cents(foreign.amount), fee: 0, balance: foreign.balance === null ? null : cents(foreign.balance) }
    : { amount, fee, balance };
  const signed = direction === 'hazine' ? -sums.amount : sums.amount;
  return { ...sums, id: key, amount: signed, at: receivedAt, mark, says, mayTurn: !isSigned };
}

export function readStatements(messages: readonly BankMessage[]): Statements {
  const repeated = repeatedKeys(messages);
  const statements = new Map<string, Statement>();
  const lines = new Map<string, { readonly line: Line; readonly isCertain: boolean }>();
  for (const [accountId, own] of Map.groupBy(messages, (message) => message.accountId)) {
    const told = own
      .filter(({ key, owner }) => !repeated.has(key) && owner !== 'unknown')
      .toSorted((a, b) => a.receivedAt - b.receivedAt);
    const moved = told.filter((message, place) => !message.isDoubtful || isBorneOut(message, told.slice(0, place)));
    const statement = statementOf(accountId, moved.map(movementOf));
    statements.set(accountId, statement);
    const clear = new Set(moved.flatMap(({ key, isClear }) => (isClear ? key : [])));
    for (const [place, line] of statement.lines.entries()) {
      if (!line.message) continue;
      // Of the first one nobody knows what the account held before it. That the next movement begins from its balance shows at
      // least that it speaks of this account, and then clear words are enough.
      const next = statement.lines[place + 1];
      const isOfAccount = line.message.balance !== null && next?.message?.balance != null && next.isProven;
      const isCertain = line.isProven || (isOfAccount && clear.has(line.message.id));
      lines.set(line.message.id, { line, isCertain });
    }
  }
  return { messages: messages.map((message) => withLine(message, lines.get(message.key))), statements };
}

function withLine(message: BankMessage, found: { readonly line: Line; readonly isCertain: boolean } | undefined) {
  if (!found) return message;
  const { line, isCertain } = found;
  const { foreign, amount } = message;
  return {
    ...message,
    lineId: line.id,
    amount: foreign ? amount : Math.abs(line.amount),
    direction: line.amount < 0 ? ('hazine' as const) : ('daramad' as const),
    says: line.says,
    isCertain: message.isCertain || isCertain,
    isDoubtful: message.isDoubtful && !isCertain,
  };
}

const reach = 3;

/**
 * What may be an advert or a notice has moved money after all if the account held that much less afterwards. Adverts that name
 * a "balance" name round sums.
 */
function isBorneOut(message: BankMessage, earlier: readonly BankMessage[]): boolean {
  const movement = movementOf(message);
  if (message.fromOtp || movement.balance === null || (message.says === null && movement.balance % 10_000 === 0))
    return false;
  return earlier.slice(-reach).some((other) => {
    const { balance } = movementOf(other);
    return !other.fromOtp && balance !== null && movedFrom(balance, movement) !== undefined;
  });
}
