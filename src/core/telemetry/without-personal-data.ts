// Takes out of a report whatever may be a secret or belong to a person: what is left tells where the app failed.

const anyDigit = '[\\d۰-۹٠-٩]';

const rules: readonly (readonly [RegExp, string])[] = [
  // Quoted data, as in the complaints of a JSON reader; names of properties stay.
  [/"(?![\w.$/-]{1,40}").*"/gs, '"…"'],
  [/\?[^\s:)]*/g, '?…'],
  [/[\w.+-]+@[\w-]+(?:\.[\w-]+)+/g, '…'],
  // Tokens, keys and identifiers.
  [/(?=[\w-]*\d)[\w-]{24,}/g, '…'],
  // Phone numbers, cards and amounts; not the places in a file, which follow a colon.
  [new RegExp(`(?<![:\\d])${anyDigit}(?:[ ,٬-]?${anyDigit}){4,}`, 'g'), '…'],
  // Our own errors are written in English: other letters come from a person or a bank.
  [/[^\p{Script=Latin}\p{Script=Common}]+/gu, '…'],
];

export const withoutPersonalData = (text: string): string =>
  rules.reduce((cleaned, [pattern, replacement]) => cleaned.replace(pattern, replacement), text);
