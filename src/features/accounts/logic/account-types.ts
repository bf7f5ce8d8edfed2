// What kinds of accounts there are, and the guess that an account's name allows.
import type { Texts } from '#core/model/language.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';

export const accountTypes = [
  { type: 'card', icon: 'credit_card', text: (t: Texts) => t('کارت بانکی', 'Bank card', 'بطاقة بنكية') },
  { type: 'cash', icon: 'payments', text: (t: Texts) => t('نقدی / کیف پول', 'Cash / wallet', 'نقدي / محفظة') },
  { type: 'deposit', icon: 'savings', text: (t: Texts) => t('سپرده / پس‌انداز', 'Deposit / savings', 'وديعة / ادخار') },
  { type: 'credit', icon: 'credit_score', text: (t: Texts) => t('کارت اعتباری', 'Credit card', 'بطاقة ائتمان') },
] as const;

export type AccountType = (typeof accountTypes)[number]['type'];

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
