// Which lines of the bank each entry tells of: the likeliest pair first, and each only once.
import { dayMs } from '../day-number.ts';
import { usualFee } from '../transfer-fees.ts';
import { mostDaysApart, unlike } from './alike.ts';
import { type Entry, type Line, type Side, sideKey } from './line.ts';

export interface Teller {
  readonly key: string;
  readonly entry: Entry;
  readonly side: Side;
}

export interface Joined {
  /** With those that a gap was parted into. */
  readonly lines: readonly Line[];
  /** By the id of the line. */
  readonly tellers: ReadonlyMap<string, readonly Teller[]>;
  /** By the key of the side. Several: one payment that was made in parts. */
  readonly links: ReadonlyMap<string, readonly string[]>;
}

export interface JoinBasis {
  /** What stood last time, from side to line: a tie goes to it. */
  readonly before: ReadonlyMap<string, string>;
  /** "entry|line" that a person took apart. */
  readonly apart: ReadonlySet<string>;
  /** The bank has told a balance since then. */
  readonly isProven: (teller: Teller) => boolean;
}

/** One payment that is written in two parts, or was made in two, is likelier a chance than one that is written as it was. */
const severalCost = 1.5;
/** So much better another line has to be than the one of the last time. */
const loyalty = 0.3;
const hour = 3_600_000;

export const tellersOf = (entries: readonly Entry[]): readonly Teller[] =>
  entries.flatMap((entry) => entry.sides.map((side) => ({ key: sideKey(entry.id, side.accountId), entry, side })));

export function join(lines: readonly Line[], own: readonly Teller[], { before, apart, isProven }: JoinBasis): Joined {
  const inOrder = lines.toSorted((a, b) => a.at - b.at);
  const near = ({ entry }: Teller) => linesAround(inOrder, entry.at);
  const claims: { readonly of: readonly Teller[]; readonly told: readonly Line[]; readonly cost: number }[] = [];
  const claim = (of: readonly Teller[], told: readonly Line[], cost: number | undefined, more: number) => {
    const isApart = of.some(({ entry }) => told.some(({ id }) => apart.has(`${entry.id}|${id}`)));
    if (cost !== undefined && !isApart) claims.push({ of, told, cost: cost + more });
  };

  for (const teller of own) {
    const { key, entry, side } = teller;
    for (const line of near(teller)) {
      const cost = unlike(entry, side, line, isProven(teller));
      claim([teller], [line], cost, before.get(key) === line.id ? -loyalty : 0);
    }
  }
  for (const [first, second] of pairsOf(
    own.toSorted((a, b) => a.entry.at - b.entry.at),
    isOneBill,
  )) {
    const whole = { ...first.side, amount: first.side.amount + second.side.amount };
    for (const line of near(first)) {
      const cost = line.accountId === whole.accountId ? unlike(first.entry, whole, line, isProven(first)) : undefined;
      claim([first, second], [line], cost, severalCost);
    }
  }
  for (const told of pairsOf(inOrder, isPaidInTwo)) {
    const [{ accountId }, second] = told;
    const amount = told[0].amount + second.amount;
    for (const teller of own) {
      const { side, entry } = teller;
      if (side.accountId !== accountId || !isPaidBy(told, side.amount, amount)) continue;
      const cost = unlike(entry, side, { ...second, amount: side.amount }, true);
      claim([teller], told, cost, severalCost);
    }
  }

  const links = new Map<string, readonly string[]>();
  const tellers = new Map<string, readonly Teller[]>();
  claims.sort((a, b) => a.cost - b.cost);
  for (const { of, told } of claims) {
    if (of.some(({ key }) => links.has(key)) || told.some(({ id }) => tellers.has(id))) continue;
    const ids = told.map(({ id }) => id);
    for (const { key } of of) links.set(key, ids);
    for (const id of ids) tellers.set(id, of);
  }
  return { lines: partGaps(lines, own, tellers, links), tellers, links };
}

/**
 * Several messages were lost at once: what was written down meanwhile is part of what moved, the largest first, as long as it
 * explains it.
 */
function partGaps(
  lines: readonly Line[],
  own: readonly Teller[],
  tellers: Map<string, readonly Teller[]>,
  links: Map<string, readonly string[]>,
): readonly Line[] {
  return lines.flatMap((gap) => {
    if (gap.message || tellers.has(gap.id)) return gap;
    const meanwhile = own
      .filter(
        ({ key, side, entry: { at, isForeseen } }) =>
          !links.has(key) &&
          !isForeseen &&
          side.accountId === gap.accountId &&
          at >= gap.from - hour &&
          at <= gap.at + hour,
      )
      .sort((a, b) => Math.abs(b.side.amount) - Math.abs(a.side.amount));
    let left = gap.amount;
    const parts: Line[] = [];
    for (const teller of meanwhile) {
      const { amount } = teller.side;
      if (Math.abs(left - amount) >= Math.abs(left)) continue;
      left -= amount;
      const part = { ...gap, id: `${gap.id}|${teller.entry.id}`, amount };
      parts.push(part);
      links.set(teller.key, [part.id]);
      tellers.set(part.id, [teller]);
    }
    return left === 0 ? parts : [...parts, { ...gap, amount: left }];
  });
}

/** Two parts of one bill are written down together. */
const isOneBill = (a: Teller, b: Teller): boolean | undefined => {
  if (Math.abs(a.entry.at - b.entry.at) > 3 * hour) return;
  return a.side.accountId === b.side.accountId && a.side.amount * b.side.amount > 0;
};
const isPaidInTwo = (a: Line, b: Line): boolean | undefined => {
  if (Math.abs(a.at - b.at) > 1.5 * dayMs) return;
  return a.accountId === b.accountId && a.amount * b.amount > 0;
};

/** To the rial, but for what the bank took for sending each of them. */
function isPaidBy(told: readonly Line[], written: number, amount: number): boolean {
  const fees = told.reduce((sum, line) => sum + (line.amount < 0 ? usualFee(line.amount) : 0), 0);
  const besides = written - amount;
  return besides >= -10 && besides <= Math.max(fees, 10);
}

/** @param isPair undefined when they are too far apart in time, as all later ones are */
function pairsOf<T>(inOrder: readonly T[], isPair: (one: T, other: T) => boolean | undefined) {
  const pairs: (readonly [T, T])[] = [];
  for (const [place, one] of inOrder.entries()) {
    for (let next = place + 1; next < inOrder.length; next++) {
      const is = isPair(one, inOrder[next]!);
      if (is === undefined) break;
      if (is) pairs.push([one, inOrder[next]!]);
    }
  }
  return pairs;
}

function linesAround(inOrder: readonly Line[], at: number): readonly Line[] {
  const [from, to] = [at - mostDaysApart * dayMs, at + mostDaysApart * dayMs];
  return inOrder.filter((line) => line.at >= from && line.from <= to);
}
