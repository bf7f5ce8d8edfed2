// Takes one change out of a record while later ones stay: of two payments that wait for the server, either may go first.
import { equal, itemKey } from '#core/model/equal.ts';
import { listIn, numberOrNull } from '#core/model/json.ts';
import { amountText } from '#core/model/money.ts';
import { type Doc, type Field, isDoc } from '#core/model/record.ts';

type Fields = Readonly<Record<string, Field<unknown>>>;

const isTotal = (fields: Fields, name: string) => fields[name]?.joins === 'total';
const fieldsWithin = (fields: Fields, name: string): Fields => fields[name]?.of?.().fields ?? {};

/** The record as it is now, without the change that led from `before` to `after`. */
export function withoutChange(fields: Fields, now: Doc, before: Doc, after: Doc): Doc {
  const left: Doc = { ...now };
  for (const name of new Set([...Object.keys(before), ...Object.keys(after)])) {
    const [held, old, made] = [now[name], before[name], after[name]];
    if (equal(old, made)) continue;
    if (equal(held, made)) left[name] = old;
    else if (isTotal(fields, name)) left[name] = lessBy(held, old, made);
    else if (Array.isArray(held) && Array.isArray(made)) {
      left[name] = withoutItems(fieldsWithin(fields, name), held, listIn(old), made);
    }
    if (left[name] === undefined) delete left[name];
  }
  return left;
}

function lessBy(held: unknown, old: unknown, made: unknown) {
  const rest = (numberOrNull(held) ?? 0) - (numberOrNull(made) ?? 0) + (numberOrNull(old) ?? 0);
  return typeof held === 'number' ? rest : amountText(rest);
}

function withoutItems(
  fields: Fields,
  held: readonly unknown[],
  old: readonly unknown[],
  made: readonly unknown[],
): unknown[] {
  const byName = (list: readonly unknown[]) => new Map(list.map((item) => [itemKey(item), item]));
  const [heldItems, oldItems, madeItems] = [byName(held), byName(old), byName(made)];
  const kept = held.flatMap((item) => {
    const [was, became] = [oldItems.get(itemKey(item)), madeItems.get(itemKey(item))];
    if (became === undefined || equal(was, became)) return [item];
    if (equal(item, became)) return was === undefined ? [] : [was];
    // What the change began and a later one went on with keeps the later part.
    return isDoc(item) && isDoc(became)
      ? [withoutChange(fields, item, isDoc(was) ? was : begun(fields, became), became)]
      : [item];
  });
  const restored = old.filter((item) => !madeItems.has(itemKey(item)) && !heldItems.has(itemKey(item)));
  return [...restored, ...kept];
}

/** An item before anything went into it. */
const begun = (fields: Fields, item: Doc): Doc =>
  Object.fromEntries(
    Object.entries(item).map(([name, value]) => {
      if (Array.isArray(value)) return [name, []];
      return [name, isTotal(fields, name) ? '0' : value];
    }),
  );
