// What the banks told and what people wrote down, as one set of books. The balances make a statement of each account, to which
// nothing can be added: all money comes from it, and what is written down gives its lines their names.
import { dayMs } from '../day-number.ts';
import { isFee, usualFee } from '../transfer-fees.ts';
import { neitherSpentNorEarned } from './alike.ts';
import { type JoinBasis, join, type Teller, tellersOf } from './join.ts';
import type { Entry, Line } from './line.ts';
import { ownTransfers, type TransferRules } from './own-transfers.ts';
import type { ToldBalance } from './statement.ts';

/**
 * joined: the bank's lines stand for it. counts: the bank cannot have told of it yet, or tells no balances. waits: by its
 * balance it has not moved. twice: another entry tells of the same line.
 */
export type EntryState = 'joined' | 'counts' | 'waits' | 'twice';

export interface BookedLine extends Line {
  /** Which entries tell of it. Several: one payment that was written in parts. */
  readonly entryIds: readonly string[];
  /** The line on another own account where the money arrived, or came from. */
  readonly otherId: string | undefined;
  /** The line that this one takes back, or that was taken back. */
  readonly takesBackId: string | undefined;
}

export interface SettledBooks {
  readonly lines: readonly BookedLine[];
  /** By the key of a side. */
  readonly states: ReadonlyMap<string, EntryState>;
  /** By the key of a side. */
  readonly links: ReadonlyMap<string, readonly string[]>;
}

export interface Known extends Pick<TransferRules, 'minutes' | 'worthOn'> {
  readonly now: number;
  /** What each account holds; missing where nobody told a balance. */
  readonly told: ReadonlyMap<string, ToldBalance>;
  /** What stood last time, from side to line. */
  readonly before?: ReadonlyMap<string, string>;
  /** "entry|line", or "line|line" of a transfer, that a person took apart. */
  readonly apart?: ReadonlySet<string>;
  /** Lines that a person has given a name for good. */
  readonly taken?: ReadonlySet<string>;
}

/** So long a payment that recorded itself waits for a bank that tells no balance. */
const waitsFor = 3 * dayMs;

export function settle(
  lines: readonly Line[],
  entries: readonly Entry[],
  { now, told, minutes, worthOn, taken = new Set(), before = new Map(), apart = new Set() }: Known,
): SettledBooks {
  const own = tellersOf(entries);
  const isProven = ({ side, entry }: Teller) => (told.get(side.accountId)?.at ?? 0) > entry.at;
  const basis: JoinBasis = { before, apart, isProven };
  /** One payment is written down that is as large, or several are that explain most of it. */
  const isExpected = ({ accountId, amount, from, at }: Line) => {
    const written = own.filter(({ side }) => side.accountId === accountId);
    const meanwhile = written.filter(({ entry }) => !entry.isForeseen && entry.at >= from && entry.at <= at);
    const unexplained = meanwhile.reduce((rest, { side }) => rest - side.amount, amount);
    return (
      written.some(({ side }) => Math.abs(side.amount - amount) <= usualFee(amount)) ||
      Math.abs(unexplained) * 4 <= Math.abs(amount)
    );
  };
  const believed = lines.filter((line) => !line.isDoubted || isExpected(line));
  /** As long as nobody believes the newest balance, it proves nothing of what was written down since the one before. */
  const doubtedSince = new Map(
    lines.filter((line) => !believed.includes(line)).map(({ accountId, from }) => [accountId, from]),
  );
  const isSettled = (teller: Teller) =>
    isProven(teller) && teller.entry.at <= (doubtedSince.get(teller.side.accountId) ?? Number.POSITIVE_INFINITY);
  const {
    lines: free,
    tellers,
    links,
  } = join(
    believed.filter(({ id }) => !taken.has(id)),
    own,
    basis,
  );
  const all = [...free, ...believed.filter(({ id }) => taken.has(id))].sort((a, b) => a.at - b.at);

  const alike = Map.groupBy(
    own.filter(({ key }) => links.has(key)),
    ({ side }) => `${side.accountId}|${side.amount}`,
  );
  const isTwice = ({ entry, side }: Teller) =>
    (alike.get(`${side.accountId}|${side.amount}`) ?? []).some(
      (other) => other.entry !== entry && Math.abs(other.entry.at - entry.at) <= 2 * dayMs,
    );
  const stateOf = (teller: Teller): EntryState => {
    if (links.has(teller.key)) return 'joined';
    if (isSettled(teller)) return isTwice(teller) ? 'twice' : 'waits';
    return teller.entry.isForeseen && now - teller.entry.at < waitsFor ? 'waits' : 'counts';
  };
  const states = new Map(own.map((teller) => [teller.key, stateOf(teller)]));

  const others = ownTransfers(all, {
    ...{ minutes, worthOn },
    isFree: ({ id }) => !taken.has(id) && (tellers.get(id) ?? []).every(({ entry }) => entry.isTransfer),
    isApart: (out, into) => apart.has(`${out}|${into}`),
  });
  const returns = returnsIn(all);
  const booked = all.map(
    (line): BookedLine => ({
      ...line,
      entryIds: [...new Set((tellers.get(line.id) ?? []).map(({ entry }) => entry.id))],
      otherId: others.get(line.id),
      takesBackId: returns.get(line.id),
    }),
  );
  return { lines: booked, states, links };
}

const back = { refund: null, bounced: null, released: 'blocked' } as const;
/** So long after a purchase money may come back for it. */
const longestReturn = 45 * dayMs;

/**
 * What takes back what: the latest line of the same sum on the same account, the other way. Money that comes back without a
 * word is released where the very sum was blocked before.
 */
function returnsIn(lines: readonly Line[]): ReadonlyMap<string, string> {
  const found = new Map<string, string>();
  const taken = new Set<string>();
  const byAccount = Map.groupBy(lines, ({ accountId }) => accountId);
  for (const line of lines) {
    const { says, amount, accountId, at } = line;
    const isSaid = says === 'refund' || says === 'bounced' || says === 'released';
    if (!isSaid && !(says === null && amount > 0)) continue;
    const wanted = isSaid ? back[says] : 'blocked';
    const before = byAccount
      .get(accountId)!
      .filter(
        (one) =>
          !taken.has(one.id) &&
          one.at <= at &&
          at - one.at < longestReturn &&
          (wanted === null ? !neitherSpentNorEarned.has(one.says) : one.says === wanted),
      );
    // What the bank took for sending it does not come back.
    const former =
      before.findLast((one) => one.amount === -amount) ??
      (says === 'refund' ? before.findLast((one) => isFee(-one.amount - amount, amount)) : undefined);
    if (!former) continue;
    taken.add(former.id);
    found.set(line.id, former.id);
  }
  return found;
}
