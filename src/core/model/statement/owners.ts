// Of which account a message tells. Banks write of all accounts from one number: the card or the number that a message names
// tells them apart, else the balance that it goes on from.
import { movedFrom } from './follows.ts';
import type { Message } from './line.ts';
import { reach } from './statement.ts';

/** An account of which this number writes. */
export interface Owner {
  readonly accountId: string;
  /** The ends of its cards and numbers, as far as anybody knows them. */
  readonly marks: readonly string[];
  /** What the books held before the first of the messages. */
  readonly held: number;
}

export interface Owned {
  readonly byAccount: ReadonlyMap<string, readonly Message[]>;
  /** What belongs together, though nobody can be sure where. Without an account it is of none that the app knows. */
  readonly unsure: readonly { readonly part: readonly Message[]; readonly accountId: string | undefined }[];
}

/** So many times farther the balance of the next account has to be, or the person is asked. */
const farther = 4;

/**
 * @param messages those of one number
 * @param said what a person said of a message or of a mark: an account, or "" for none that the app knows
 */
export function ownersOf(
  messages: readonly Message[],
  owners: readonly Owner[],
  said: ReadonlyMap<string, string> = new Map(),
): Owned {
  const found = new Map<string, Message[]>(owners.map(({ accountId }) => [accountId, []]));
  const answerOf = ({ mark, id }: Message) => said.get(id) ?? (mark === null ? undefined : said.get(mark));
  const open: (readonly Message[])[] = [];
  for (const part of partsOf(messages)) {
    const answer = part.map(answerOf).find((one) => one !== undefined);
    const named = owners.find(({ marks }) => part.some(({ mark }) => mark !== null && marks.includes(mark)));
    const accountId = answer ?? named?.accountId;
    if (accountId === undefined) open.push(part);
    else found.get(accountId)?.push(...part);
  }

  const isNextOf = (part: readonly Message[]) =>
    owners.some(({ accountId, held }) => found.get(accountId)!.length === 0 && movedFrom(held, part[0]!));
  open.sort(
    (a, b) =>
      Number(Boolean(isNextOf(b))) - Number(Boolean(isNextOf(a))) ||
      (owners.length === 1 ? b.length - a.length : a[0]!.at - b[0]!.at),
  );
  const unsure: Owned['unsure'][number][] = [];
  for (const part of open) {
    const distance = ({ accountId, held }: Owner) => distanceFrom(part, found.get(accountId)!, held);
    const [best, next] = owners
      .filter(({ accountId }) => !isBetween(part, found.get(accountId)!))
      .sort((a, b) => distance(a) - distance(b));
    // Nothing is told of it yet, and the books may not know what it held.
    const isFirst = best && found.get(best.accountId)!.length === 0 && !movedFrom(best.held, part[0]!);
    const isNew = next && isFirst;
    // It names a card that nobody knows, and more is missing than it holds.
    const stated = part.find(({ balance }) => balance !== null)?.balance ?? Number.POSITIVE_INFINITY;
    const isStrange = best && !isFirst && part.some(({ mark }) => mark) && distance(best) > Math.abs(stated);
    // Without any it is another account of the same bank, which the app does not know.
    const accountId = isStrange ? undefined : best?.accountId;
    if (!accountId || isNew || (next && distance(best!) * farther > distance(next))) unsure.push({ part, accountId });
    if (accountId) found.get(accountId)!.push(...part);
  }
  return { byAccount: found, unsure };
}

/** What names the same card, or follows on one another, is of one account. */
function partsOf(messages: readonly Message[]): readonly (readonly Message[])[] {
  const before = new Map<Message, Message>();
  const rootOf = (message: Message): Message => {
    const next = before.get(message);
    return next ? rootOf(next) : message;
  };
  const join = (one: Message, other: Message) => {
    const [root, otherRoot] = [rootOf(one), rootOf(other)];
    if (root !== otherRoot) before.set(root, otherRoot);
  };
  const byMark = new Map<string, Message>();
  for (const [place, message] of messages.entries()) {
    const { mark } = message;
    if (mark && byMark.has(mark)) join(message, byMark.get(mark)!);
    else if (mark) byMark.set(mark, message);
    for (const other of messages.slice(Math.max(place - 3 * reach, 0), place + reach)) {
      if (other !== message && other.balance && movedFrom(other.balance, message)) join(message, other);
    }
  }
  return [...Map.groupBy(messages, rootOf).values()];
}

/** Nothing moves on an account between two messages of which the one begins where the other ends. */
function isBetween(part: readonly Message[], own: readonly Message[]): boolean {
  const inOrder = own.filter(({ balance }) => balance !== null).toSorted((a, b) => a.at - b.at);
  return inOrder.some((one, place) => {
    const next = inOrder[place + 1];
    const isWhole = next && movedFrom(one.balance!, next);
    return isWhole && part.some(({ at, balance }) => balance !== null && at > one.at && at < next.at);
  });
}

/** How far the balance is from what the account held just before. */
function distanceFrom(part: readonly Message[], own: readonly Message[], held: number): number {
  const first = part.find(({ balance }) => balance !== null);
  if (!first) return 1;
  const last = own
    .filter(({ balance, at }) => balance !== null && at < first.at)
    .reduce<Message | undefined>((a, b) => (a && a.at > b.at ? a : b), undefined);
  return Math.abs((last?.balance ?? held) + first.amount - first.fee - first.balance!);
}
