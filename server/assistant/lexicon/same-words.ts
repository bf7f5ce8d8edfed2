// Words that mean one thing: whoever compares words compares these.
import { isSlipOf } from '../likeness.ts';
import { formsOf } from '../words/endings.ts';
import { spelled } from '../words/spelling.ts';
import { synonyms } from './rows.ts';

const listed = synonyms
  .trim()
  .split('\n')
  .map((line) => line.trim().split(/\s+/).map(spelled));
const first = new Map(listed.flatMap(([own, ...others]) => others.map((other) => [other, own!] as const)));

export const sameWord = (word: string): string => first.get(word) ?? word;

const longEnough = 5;
/** "ماشنو" is no word, and was to be "ماشینو". */
export function mistyped(word: string): string | undefined {
  const slips = formsOf(word).flatMap((form) =>
    form.length >= longEnough - 1
      ? [...first].flatMap(([other, own]) => (other.length >= longEnough && isSlipOf(form, other) ? own : []))
      : [],
  );
  return new Set(slips).size === 1 ? slips[0] : undefined;
}

const keys = ['ضصثقفغعهخحجچ', 'شسیبلاتنمکگ', 'ظطزرذدپو'];
const isBeside = (one: string, other: string): boolean =>
  keys.some((row) => row.includes(one) && row.includes(other) && Math.abs(row.indexOf(one) - row.indexOf(other)) === 1);

const byLength = Map.groupBy(first, ([word]) => word.length);

/** "ماشبن" is no word: one letter lies beside that of "ماشین" on the keys. */
export function besideKeyOf(word: string): string | undefined {
  if (word.length < longEnough || first.has(word)) return;
  const meant = (byLength.get(word.length) ?? []).filter(([other]) => {
    let at = 0;
    while (word[at] === other[at]) at++;
    return word.endsWith(other.slice(at + 1)) && isBeside(word[at]!, other[at]!);
  });
  return new Set(meant.map(([, own]) => own)).size === 1 ? meant[0]![1] : undefined;
}

const longestEnding = 3;
const known = new Map<string, readonly string[]>();

/** The word and its shorter forms, each as all of them are compared; the word itself first. */
export function meaningsOf(word: string): readonly string[] {
  const held = known.get(word);
  if (held) return held;
  // "میهمانی" is no form of "ميه", water.
  const forms = formsOf(word).filter(({ length }) => !first.has(word) || word.length - length <= longestEnding);
  const found = [...new Set(forms.map(sameWord))];
  if (known.size > 20_000) known.clear();
  known.set(word, found);
  return found;
}
