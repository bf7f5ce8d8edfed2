// The messages of one account in the order of its balances, and what moved between them untold.
import { dayMs, dayNumber } from '../day-number.ts';
import { usualFee } from '../transfer-fees.ts';
import { movedFrom } from './follows.ts';
import type { Line, Message, Says } from './line.ts';

export interface ToldBalance {
  readonly amount: number;
  readonly at: number;
}

export interface Statement {
  /** The oldest first. */
  readonly lines: readonly Line[];
  /** What the account held before the first of them. Undefined where the bank tells no balance. */
  readonly opening: number | undefined;
  readonly told: ToldBalance | undefined;
}

/** So many messages are looked at for the one that comes next, and so long one may be late: phones deliver out of order. */
export const reach = 12;
const mostLate = dayMs;

/** From so much on, in rials, what no message tells of is doubted until the next one goes on from there. */
const leastDoubted = 100_000_000;

type Draft = Omit<Line, 'id'> & { readonly balance: number | null };

export function statementOf(accountId: string, messages: readonly Message[]): Statement {
  const rest = messages.toSorted((a, b) => a.at - b.at);
  const drafts: Draft[] = [];
  let held: number | undefined;
  /** Since then messages told of money, and of no balance. */
  let loose: readonly number[] = [];
  while (rest.length > 0) {
    const besides = loose.reduce((sum, place) => sum + drafts[place]!.amount, 0);
    const [message] = rest.splice(placeOfNext(rest, held, besides), 1) as [Message];
    const { amount, balance, at, says } = message;
    const next = held === undefined ? undefined : movedFrom(held, message);
    const moved = next ?? (held === undefined || besides === 0 ? undefined : movedFrom(held + besides, message));
    if (moved && !next) for (const place of loose) drafts[place] = { ...drafts[place]!, isProven: true };
    // Without a balance, a round sum that was sent on is without its fee.
    const isBare = balance === null && says === 'transfer' && amount < 0 && amount % 10_000 === 0;
    const fee = message.fee || (isBare ? usualFee(amount) : 0);
    const sum = moved ?? { amount: amount - fee, fee };
    const line = {
      accountId,
      ...sum,
      from: at,
      at,
      says: meant(says, sum.amount),
      message,
      isProven: !!moved,
      balance,
    };
    const missing = held === undefined || balance === null || moved ? 0 : balance - line.amount - held;
    const untold = Math.abs(missing - besides) < Math.abs(missing) ? missing - besides : missing;
    if (untold !== 0) {
      const gap = {
        accountId,
        amount: untold,
        fee: 0,
        says: null,
        message: null,
        isProven: true,
        balance: held! + untold,
      };
      drafts.push({ ...gap, from: drafts.at(-1)!.at, at });
    }
    drafts.push(line);
    loose = balance === null ? [...loose, drafts.length - 1] : [];
    held = balance ?? held;
  }
  const whole = withoutMisread(inTime(drafts));
  const last = whole.findLastIndex(({ message, balance }) => message && balance !== null);
  if (last < 0) return { lines: named(whole), opening: undefined, told: undefined };
  const first = whole.findIndex(({ balance }) => balance !== null);
  const opening = whole.slice(0, first + 1).reduce((sum, { amount }) => sum - amount, whole[first]!.balance!);
  const gap = whole[last - 1];
  if (gap && !gap.message && Math.abs(gap.amount) >= leastDoubted) whole[last - 1] = { ...gap, isDoubted: true };
  return { lines: named(whole), opening, told: { amount: whole[last]!.balance!, at: whole[last]!.at } };
}

/** What is taken back of an income is called a return, too. */
function meant(says: Says, amount: number): Says {
  if (says === 'refund' && amount < 0) return 'bounced';
  return says === 'bounced' && amount > 0 ? 'refund' : says;
}

/** The message that goes on from what the account held; else the first that goes on from no other one. */
function placeOfNext(rest: readonly Message[], held: number | undefined, besides: number): number {
  const near = rest.slice(0, reach).filter(({ at }) => at - rest[0]!.at <= mostLate);
  if (held !== undefined) {
    // Back to where it was: what came untold was taken back.
    if (near[0]!.balance === held) return 0;
    const next = near.findIndex((message) => movedFrom(held, message) ?? movedFrom(held + besides, message));
    if (next >= 0) return next;
  }
  const isFirst = (one: Message) =>
    !near.some((other) => other !== one && other.balance !== null && movedFrom(other.balance, one));
  return Math.max(near.findIndex(isFirst), 0);
}

/** What came late happened before the next one. */
function inTime(drafts: readonly Draft[]): Draft[] {
  const lines = [...drafts];
  for (let place = lines.length - 2; place >= 0; place--) {
    const [line, next] = [lines[place]!, lines[place + 1]!];
    if (line.at > next.at) lines[place] = { ...line, at: next.at, from: Math.min(line.from, next.at) };
  }
  return lines.map((line, place) => (line.message ? line : { ...line, from: lines[place - 1]!.at }));
}

/**
 * Two gaps that nearly cancel each other are one, or none: a balance was read wrongly, or two messages of one moment both state
 * what was left after both.
 */
function withoutMisread(lines: readonly Draft[]): Draft[] {
  const kept = [...lines];
  for (let place = 0; place < kept.length; place++) {
    const gap = kept[place]!;
    const next = kept.findIndex(({ message }, at) => at > place && !message);
    if (gap.message || next < 0 || next - place > 3) continue;
    const both = gap.amount + kept[next]!.amount;
    if (Math.abs(both) * 4 > Math.min(Math.abs(gap.amount), Math.abs(kept[next]!.amount))) continue;
    kept.splice(next, 1, ...(both === 0 ? [] : [{ ...kept[next]!, amount: both, from: gap.from }]));
    kept.splice(place--, 1);
  }
  return kept;
}

/** The message that comes late gets the name of the gap that it fills. */
function named(drafts: readonly Draft[]): readonly Line[] {
  const counts = new Map<string, number>();
  return drafts.map(({ balance, ...line }) => {
    const name = [line.accountId, dayNumber(line.at), line.amount, balance ?? ''].join('|');
    const count = counts.get(name) ?? 0;
    counts.set(name, count + 1);
    return { ...line, id: count === 0 ? name : `${name}|${count}` };
  });
}
