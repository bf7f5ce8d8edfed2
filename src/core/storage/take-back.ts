// Takes one change out of a record while later ones stay: of two payments that wait for the server, either may go first.
import { equal, keyOf } from '#core/model/equal.ts';
import { numberOrNull } from '#core/model/json.ts';
import { amountText } from '#core/model/money.ts';
import { type Doc, isDoc } from '#core/model/record.ts';

/** Running totals: a later change added to them and did not replace them. */
const totals: ReadonlySet<string> = new Set(['mablaghPardakhtShode', 'tedadAghsatPardakhtShode']);
/** The same in what a record lists, such as a payment that two parts made. */
const totalsOfItems: ReadonlySet<string> = new Set(['mablagh']);

/** The record as it is now, without the change that led from `before` to `after`. */
export function withoutChange(now: Doc, before: Doc, after: Doc, sums = totals): Doc {
  const left: Doc = { ...now };
  for (const name of new Set([...Object.keys(before), ...Object.keys(after)])) {
    const [held, old, made] = [now[name], before[name], after[name]];
    if (equal(old, made)) continue;
    if (equal(held, made)) left[name] = old;
    else if (sums.has(name)) left[name] = lessBy(held, old, made);
    else if (Array.isArray(held) && Array.isArray(made)) left[name] = withoutItems(held, listOf(old), made);
    if (left[name] === undefined) delete left[name];
  }
  return left;
}

const listOf = (value: unknown): readonly unknown[] => (Array.isArray(value) ? value : []);

function lessBy(held: unknown, old: unknown, made: unknown) {
  const rest = (numberOrNull(held) ?? 0) - (numberOrNull(made) ?? 0) + (numberOrNull(old) ?? 0);
  return typeof held === 'number' ? rest : amountText(rest);
}

const nameOf = (item: unknown) => (isDoc(item) && item.id != null ? String(item.id) : keyOf(item));

function withoutItems(held: readonly unknown[], old: readonly unknown[], made: readonly unknown[]): unknown[] {
  const byName = (list: readonly unknown[]) => new Map(list.map((item) => [nameOf(item), item]));
  const [heldItems, oldItems, madeItems] = [byName(held), byName(old), byName(made)];
  const kept = held.flatMap((item) => {
    const [was, became] = [oldItems.get(nameOf(item)), madeItems.get(nameOf(item))];
    if (became === undefined || equal(was, became)) return [item];
    if (equal(item, became)) return was === undefined ? [] : [was];
    // What the change began and a later one went on with keeps the later part.
    return isDoc(item) && isDoc(became)
      ? [withoutChange(item, isDoc(was) ? was : begun(became), became, totalsOfItems)]
      : [item];
  });
  const restored = old.filter((item) => !madeItems.has(nameOf(item)) && !heldItems.has(nameOf(item)));
  return [...restored, ...kept];
}

/** An item before anything went into it. */
const begun = (item: Doc): Doc =>
  Object.fromEntries(
    Object.entries(item).map(([name, value]) => {
      if (Array.isArray(value)) return [name, []];
      return [name, totalsOfItems.has(name) ? '0' : value];
    }),
  );
