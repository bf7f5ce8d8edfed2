// Tolerant readers for loosely typed JSON: server answers whose members may be numbers or texts, missing or null.
// None of them throws.
import { type Doc, describeValue, isDoc, isoText } from './record.ts';
import { roundAway } from './round.ts';

/** The object itself, or an empty one. */
export const docOf = (value: unknown): Doc => (isDoc(value) ? value : {});

/** The object, or the one in its member "data" when the outer lacks `key`. */
export function jsonMapOf(value: unknown, key?: string): Doc {
  const doc = docOf(value);
  return key !== undefined && !(key in doc) && isDoc(doc.data) ? doc.data : doc;
}

/** The list itself, or an empty one. */
export const listIn = (value: unknown): readonly unknown[] => (Array.isArray(value) ? value : []);
export const docsIn = (value: unknown): readonly Doc[] => listIn(value).map(docOf);

/** A yes may also come as a text. */
export const isTrue = (value: unknown): boolean => value === true || value === 'true';

/** What a table holds under a name that came from outside: "constructor" is in every object. */
export const memberOf = <T>(table: Readonly<Record<string, T>>, name: string): T | undefined =>
  Object.hasOwn(table, name) ? table[name] : undefined;

export const textOf = (value: unknown): string => (value == null ? '' : describeValue(value).trim());

export const textOrNull = (value: unknown): string | null => {
  const text = textOf(value);
  return text === '' || text === 'null' ? null : text;
};

export const textListOf = (value: unknown): string[] =>
  Array.isArray(value) ? value.map(textOrNull).filter((text) => text !== null) : [];

const decimalText = /^[+-]?(\d+(\.\d*)?|\.\d+)(e[+-]?\d+)?$/i;
const wholeText = /^[+-]?\d+$/;

/** A number, or a text that holds one. */
export function numberOrNull(value: unknown): number | null {
  const number = typeof value === 'string' && decimalText.test(value.trim()) ? Number(value) : value;
  return typeof number === 'number' && Number.isFinite(number) ? number : null;
}

/** To the nearest whole number. */
export const roundedOrNull = (value: unknown): number | null => {
  const number = numberOrNull(value);
  return number === null ? null : roundAway(number);
};
export const roundedOrZero = (value: unknown): number => roundedOrNull(value) ?? 0;

/** Cut towards zero. */
export const cutOr = (value: unknown, fallback = 0): number => Math.trunc(numberOrNull(value) ?? fallback);

/** As cutOr, but a text counts only when it is a whole number. */
export const wholeOrZero = (value: unknown): number =>
  typeof value === 'number' || wholeText.test(textOf(value)) ? cutOr(value) : 0;

/** The local day of a date text, at its start. */
export function parseDateOnly(value: unknown): Date | null {
  const held = isoText(textOf(value));
  if (!held) return null;
  const date = new Date(held);
  return new Date(date.getFullYear(), date.getMonth(), date.getDate());
}
