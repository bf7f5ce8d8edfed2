// Edits of one thing that began on the same state of it: in a form that was open for long, or on two phones. What belongs
// together in it, and what needs no question, stands in the definition of its record.
import { equal, itemKey } from './equal.ts';
import { joinedText } from './joined-text.ts';
import { type Doc, isDoc, type Joining } from './record.ts';

const joinsOf = ({ fields }: Joining, name: string) => fields[name]?.joins;

/** The members of the second in which it differs from the first. */
export function changesBetween<T extends object>(type: Joining, before: Partial<T>, after: T): Partial<T> {
  const differs = (name: string) => !equal(after[name as keyof T], before[name as keyof T]);
  const changed = new Set(type.together.filter((names) => names.some(differs)).flat());
  return Object.fromEntries(Object.entries(after).filter(([name]) => changed.has(name) || differs(name))) as Partial<T>;
}

/** What the person edited, on top of the record as it is by now. A record that is new or gone is taken as edited. */
export const lateEdit = <T extends object>(type: Joining, edited: T, before: T | undefined, now: T | undefined): T =>
  before && now ? { ...now, ...changesBetween(type, before, edited) } : edited;

/** What somebody changed of their own will. */
export const meantChanges = <T extends object>(type: Joining, before: Partial<T>, after: T): Partial<T> =>
  Object.fromEntries(
    Object.entries(changesBetween(type, before, after)).filter(([name]) => joinsOf(type, name) !== 'advancing'),
  ) as Partial<T>;

interface Joined<T> {
  /** What is left to change in the others' state. */
  readonly left: Partial<T>;
  /** The fields of which both say different things, each with those that mean something only beside it. */
  readonly disputed: readonly string[];
}

export function joined<T extends object>(type: Joining, before: Partial<T>, mine: T, theirs: T): Joined<T> {
  const others: Partial<T> = changesBetween(type, before, theirs);
  const left: [string, unknown][] = [];
  const disputed: string[] = [];
  for (const [name, value] of Object.entries(changesBetween(type, before, mine))) {
    const other = others[name as keyof T];
    const joins = joinsOf(type, name);
    if (name in others && equal(value, other)) continue;
    if (!(name in others) || joins === 'arranged') left.push([name, value]);
    else if (joins === 'collected') left.push([name, joinedValue(before[name as keyof T], value, other)]);
    else if (joins === 'written') {
      const { text, isDoubled } = joinedText(textOf(before[name as keyof T]), textOf(value), textOf(other));
      if (isDoubled) disputed.push(name);
      else left.push([name, text]);
    } else if (joins !== 'advancing') disputed.push(name);
    else if (isLater(value, other)) left.push([name, value]);
  }
  const beside = type.together.filter((names) => names.some((name) => disputed.includes(name))).flat();
  return { left: Object.fromEntries(left) as Partial<T>, disputed: [...new Set([...disputed, ...beside])] };
}

/**
 * What is left to change in `theirs` when both edits began with `before`; undefined when they say different things about
 * the same.
 */
export function mergedChanges<T extends object>(
  ...edits: readonly [type: Joining, before: Partial<T>, mine: T, theirs: T]
): Partial<T> | undefined {
  const { left, disputed } = joined(...edits);
  return disputed.length > 0 ? undefined : left;
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');
const isLater = (a: unknown, b: unknown) => Date.parse(String(a)) > Date.parse(String(b));

/** Gives the one that holds where both wanted different things. */
type Settle = <T>(mine: T, theirs: T) => T;

/**
 * For what somebody arranged, such as the cards of a page: both did what they wanted to each single thing in it, and where
 * they wanted different things, `mine` holds unless `settle` says otherwise.
 */
export function joinedValue(
  before: unknown,
  mine: unknown,
  theirs: unknown,
  settle: Settle = (first) => first,
): unknown {
  if (equal(before, mine) || equal(mine, theirs)) return theirs;
  if (equal(before, theirs)) return mine;
  if (isDoc(mine) && isDoc(theirs)) return joinedDoc(isDoc(before) ? before : {}, mine, theirs, settle);
  if (Array.isArray(mine) && Array.isArray(theirs))
    return joinedList(Array.isArray(before) ? before : [], mine, theirs, settle);
  // What one of them left out, they may not know.
  return mine === undefined || theirs === undefined ? mine : settle(mine, theirs);
}

function joinedDoc(before: Doc, mine: Doc, theirs: Doc, settle: Settle): Doc {
  const names = new Set([...Object.keys(theirs), ...Object.keys(mine)]);
  const joined = [...names].map((name) => [name, joinedValue(before[name], mine[name], theirs[name], settle)] as const);
  return Object.fromEntries(joined.filter(([, value]) => value !== undefined));
}

const byName = (list: readonly unknown[]) => new Map(list.map((item) => [itemKey(item), item]));

/** In the order of whoever rearranged it; what the other one added comes behind what it followed. */
function joinedList(
  before: readonly unknown[],
  mine: readonly unknown[],
  theirs: readonly unknown[],
  settle: Settle,
): unknown[] {
  const [was, here, there] = [byName(before), byName(mine), byName(theirs)] as const;
  const isMoved = isRearranged(was, here);
  const isDisputed = isRearranged(there, here) && isMoved === isRearranged(was, there);
  const lead = isDisputed ? settle(mine, theirs) : isMoved ? mine : theirs;
  const other = lead === mine ? theirs : mine;
  const joined = lead.flatMap((item) => {
    const name = itemKey(item);
    if (here.has(name) && there.has(name)) return [joinedValue(was.get(name), here.get(name), there.get(name), settle)];
    return was.has(name) ? [] : [item];
  });
  const places = new Set(joined.map(itemKey));
  for (const [place, item] of other.entries()) {
    const name = itemKey(item);
    if (was.has(name) || places.has(name)) continue;
    places.add(name);
    const behind = place === 0 ? -1 : joined.findIndex((held) => itemKey(held) === itemKey(other[place - 1]));
    joined.splice(place > 0 && behind < 0 ? joined.length : behind + 1, 0, item);
  }
  return joined;
}

type ById = ReadonlyMap<string, unknown>;

function isRearranged(before: ById, after: ById): boolean {
  const common = [...after.keys()].filter((name) => before.has(name));
  return !equal(
    common,
    [...before.keys()].filter((name) => after.has(name)),
  );
}

/**
 * What an edit that was sent makes of something that only the server keeps. It says how everything stood when it began;
 * without that it means every field that it names. Who `insists` was told that others changed the same.
 */
export function withEdit<T extends object>(
  type: Joining,
  now: T,
  { before, insists, ...edited }: Doc,
  /** Reads fields on top of a state. */
  lay: (state: T, fields: Doc) => T,
): { readonly state: T; readonly disputed: readonly string[] } {
  if (!isDoc(before)) return { state: lay(now, edited), disputed: [] };
  const began = lay(now, before);
  const mine = lay(began, edited);
  const { left, disputed } = joined(type, began, mine, now);
  if (insists !== true) return { state: { ...now, ...left }, disputed };
  const insisted = Object.fromEntries(disputed.map((name) => [name, mine[name as keyof T]]));
  return { state: { ...now, ...left, ...insisted }, disputed: [] };
}
