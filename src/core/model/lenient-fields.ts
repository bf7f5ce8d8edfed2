// Fields of records that must be read whatever the server sends: a missing or mistyped member gets its default.
import { numberOrNull, roundedOrNull, roundedOrZero, textListOf, textOf, textOrNull, wholeOrZero } from './json.ts';
import { type Doc, describeValue, type Field, isDoc, isoText } from './record.ts';

/**
 * Wraps a plain reader as a Field; a reader given here has to answer for every value, since
 * nothing in the wrapper catches an error.
 */
export const lenient = <T>(read: (value: unknown) => T): Field<T> => ({ read });
/**
 * Only null and undefined give the fallback, and nothing is trimmed at this step, as it is in
 * anyText.
 */
export const lenientTextOr = (fallback: string) =>
  lenient((value) => (value == null ? fallback : describeValue(value)));
export const lenientText = lenient((value) => (typeof value === 'string' ? value : null));
/**
 * An empty text gives null here, where lenientText keeps it; a text of blanks passes in both.
 */
export const filledText = lenient((value) => (typeof value === 'string' && value) || null);
/**
 * A number in a text gives the fallback: 2.9 becomes 2, but "2" does not count.
 */
export const whole = (fallback = 0) => lenient((value) => (typeof value === 'number' ? Math.trunc(value) : fallback));
export const wholeOrNull = lenient((value) => (typeof value === 'number' ? Math.trunc(value) : null));
export const yes = lenient((value) => value === true);
/** Numbers that may come as texts, and texts that may come as numbers. */
export const count = lenient(wholeOrZero);
/**
 * 2.7 and "2.7" both become 3, where count gives 2 and 0.
 */
export const rounded = lenient(roundedOrZero);
export const roundedOrNone = lenient(roundedOrNull);
export const anyNumber = lenient(numberOrNull);
export const anyText = lenient(textOf);
export const anyTextOrNull = lenient(textOrNull);
export const anyTexts = lenient((value): readonly string[] => textListOf(value));
/**
 * The match is exact, so a name in another case gives the fallback.
 */
export const among = <T extends string>(names: readonly T[], fallback: T) =>
  lenient((value) => names.find((name) => name === value) ?? fallback);
export const time = lenient((value) => (typeof value === 'string' && isoText(value)) || null);
export const lenientOne = <T>(read: (value: Doc) => T) => lenient((value) => (isDoc(value) ? read(value) : null));
export const lenientMany = <T>(read: (value: Doc) => T) => lenient((value) => listOf(value, read));
/**
 * Entries that are not objects are dropped, not read as empty ones, so positions may shift against
 * the list that came.
 */
export const listOf = <T>(value: unknown, read: (value: Doc) => T): readonly T[] =>
  Array.isArray(value) ? value.filter(isDoc).map(read) : [];
