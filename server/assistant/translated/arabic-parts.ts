// What Arabic writes together with a word: small words before it, and whose it is behind.

export type Start = 'and' | 'in' | 'for' | 'on' | 'this' | 'the' | 'like';
/** Written together with the next word. */
export const starts: readonly (readonly [letters: string, says: Start])[] = [
  ['هال', 'this'],
  ['عال', 'on'],
  ['بال', 'in'],
  ['لل', 'for'],
  ['ال', 'the'],
  ['و', 'and'],
  ['ف', 'and'],
  ['ب', 'in'],
  ['ل', 'for'],
  ['ع', 'on'],
  ['ک', 'like'],
];
export const owners: readonly (readonly [RegExp, string])[] = [
  [/نا$/, 'مون'],
  [/(?:ها|هن|ه)$/, 'ش'],
  [/هم$/, 'شون'],
  [/(?:کم|ک)$/, 'ت'],
  [/ی$/, 'م'],
];
