// A small collection that this device keeps under one preference, by name. Only what ranks highest stays.
import { atom } from 'jotai';
import { docOf } from '#core/model/json.ts';
import { json, prefAtom } from './preferences.ts';

export interface RankedMap<T> {
  readonly key: string;
  readonly limit: number;
  rank(value: T): number;
  /** Gives undefined for what it cannot read or what is out of date. */
  read(value: unknown): T | undefined;
  /** As it is when absent. */
  toJson?(value: T): unknown;
}

export const wholeNumber = (value: unknown): number | undefined =>
  Number.isInteger(value) ? (value as number) : undefined;

/** An atom; set it to a name and what becomes of the value held under it. */
export function rankedMap<T>({ key, limit, rank, read, toJson = (value) => value }: RankedMap<T>) {
  const stored = prefAtom<ReadonlyMap<string, T>>(
    key,
    json(
      (value) =>
        new Map(
          Object.entries(docOf(value)).flatMap(([name, member]): [string, T][] => {
            const held = read(member);
            return held === undefined ? [] : [[name, held]];
          }),
        ),
      (values) => Object.fromEntries([...values].map(([name, value]) => [name, toJson(value)])),
    ),
    new Map(),
  );
  return atom(
    (get) => get(stored),
    (get, set, name: string, change: (held: T | undefined) => T) => {
      const values = get(stored);
      const changed = change(values.get(name));
      if (changed === values.get(name)) return;
      const ranked = [...new Map(values).set(name, changed)].sort(([, one], [, other]) => rank(other) - rank(one));
      set(stored, new Map(ranked.slice(0, limit)));
    },
  );
}
