// What kind of record somebody names: "چک", "هشدار", "سقف".
export type HeldKind = 'goal' | 'cheque' | 'plan' | 'debt' | 'rule' | 'reminder' | 'alert' | 'budget' | 'lease';

/** What is said of some kinds alone. */
const kindWords: readonly (readonly [RegExp, readonly HeldKind[]])[] = [
  [/^(?:چک|شیک$|cheque)/, ['cheque']],
  [/^(?:هدف|قلک)/, ['goal']],
  [/^(?:بودجه|سقف)/, ['budget']],
  [/^(?:قسط|اقساط|وام)/, ['plan']],
  [/^(?:بدهی|طلب|قرض|بدهکار|مهلت)/, ['debt', 'plan']],
  [/^(?:یاداور|یادم)/, ['reminder']],
  [/^هشدار/, ['alert']],
  [/^(?:قرارداد|اجارهنامه|نامه$|مستاجر)/, ['lease']],
  [/^(?:اشتراک|تکرار|خودکار|ثابت)/, ['rule']],
];

/**
 * Kinds come in the order of the table, not of the words, and may repeat: "قسط" with "بدهی" gives
 * plan, debt, plan. No match gives an empty list.
 */
export const kindsSaid = (words: readonly string[]): readonly HeldKind[] =>
  kindWords.flatMap(([said, kinds]) => (words.some((word) => said.test(word)) ? kinds : []));

/**
 * Reads the same table as kindsSaid, so a pattern added there changes both.
 */
export const isKindWord = (word: string): boolean => kindWords.some(([said]) => said.test(word));
