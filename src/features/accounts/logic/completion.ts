// What is missing of an account for reports to be right: its type, and the day of its opening balance.
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';

export type CompletionStep = 'type' | 'balance' | 'done';

export const isAccountComplete = ({ noe, mojodiAvaliyeTarikh }: HesabBanki): boolean =>
  Boolean(noe && mojodiAvaliyeTarikh);

/** The questions that are left, and the closing word. */
export function completionSteps(account: HesabBanki, skipped: readonly CompletionStep[]): readonly CompletionStep[] {
  const missing = { type: !account.noe, balance: !account.mojodiAvaliyeTarikh, done: true };
  return (['type', 'balance', 'done'] as const).filter((step) => missing[step] && !skipped.includes(step));
}
