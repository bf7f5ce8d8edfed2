// What kind of account one is: as the person said, or as its name suggests.
import type { HesabBanki } from './records/hesab-banki.ts';

const types = ['card', 'cash', 'deposit', 'credit'] as const;
export type AccountType = (typeof types)[number];

const clues: readonly (readonly [RegExp, AccountType])[] = [
  [/نقد|کیف\s*پول|وارنو|صندوق|cash|wallet/, 'cash'],
  [/اعتبار|کردیت|credit|بن\s*کارت|اقساطی/, 'credit'],
  [/سپرده|پس\s*\u200c?انداز|بلند\s*\u200c?مدت|کوتاه\s*\u200c?مدت|deposit|saving/, 'deposit'],
];

/** The order of the clues decides: a cash box for the card's change is cash. */
export function guessAccountType(name: string, hasCard: boolean): AccountType | undefined {
  const text = name.replaceAll('ي', 'ی').replaceAll('ك', 'ک').toLowerCase();
  const clue = clues.find(([pattern]) => pattern.test(text));
  if (clue) return clue[1];
  return hasCard || /کارت|card|جاری/.test(text) ? 'card' : undefined;
}

/** What the name of a stored account suggests. */
export const guessedTypeOfAccount = ({ name, shomareCard }: HesabBanki): AccountType | undefined =>
  guessAccountType(name, Boolean(shomareCard));

/** Most are cards. */
export const typeOfAccount = (account: HesabBanki): AccountType =>
  types.find((type) => type === account.noe) ?? guessedTypeOfAccount(account) ?? 'card';
