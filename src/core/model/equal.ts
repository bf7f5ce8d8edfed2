// Equality by value for records and everything made of them, and text keys that agree with it.
import { type Doc, isDoc } from './record.ts';

const isPlain = (value: unknown): value is Doc => isDoc(value) && Object.getPrototypeOf(value) === Object.prototype;

/** Lists in order; the members of objects, sets and maps in any order. Instances of classes equal only themselves. */
export function equal(a: unknown, b: unknown): boolean {
  if (a === b || Object.is(a, b)) return true;
  if (Array.isArray(a)) {
    return Array.isArray(b) && a.length === b.length && a.every((item, index) => equal(item, b[index]));
  }
  if (a instanceof Date) return b instanceof Date && +a === +b;
  if (a instanceof Set) return b instanceof Set && a.size === b.size && [...a].every((item) => b.has(item));
  if (a instanceof Map) {
    return (
      b instanceof Map && a.size === b.size && [...a].every(([key, held]) => b.has(key) && equal(held, b.get(key)))
    );
  }
  if (!isPlain(a) || !isPlain(b)) return false;
  const names = Object.keys(a);
  return (
    names.length === Object.keys(b).length && names.every((name) => Object.hasOwn(b, name) && equal(a[name], b[name]))
  );
}

/** One text for all equal plain values: the key under which a family of providers keeps one instance. */
export const keyOf = (value: unknown): string =>
  JSON.stringify(value, (_name, held) =>
    isPlain(held) ? Object.fromEntries(Object.entries(held).sort(([a], [b]) => (a < b ? -1 : 1))) : held,
  ) ?? '';

/** By what an item is found again in another version of its list: its id, or all of it. */
export const itemKey = (item: unknown): string => (isDoc(item) && item.id != null ? String(item.id) : keyOf(item));
