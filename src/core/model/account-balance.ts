// What an account holds: the last word of a person on it, and everything that moved it since. App and server count alike.
import { readAmount } from './money.ts';
import type { HesabBanki } from './records/hesab-banki.ts';

type BalanceStart = Pick<HesabBanki, 'mojodiAvaliye' | 'mojodiAvaliyeTarikh' | 'mojodiEslahTarikh'>;

/** The texts of all later moments come after it, that of the moment itself before. */
export const justAfter = (moment: string) => `${moment} `;

/**
 * The date from which on movements count, as a text that compares with theirs; empty when all do. A balance that was
 * stated later holds what moved up to its moment, that moment included; an opening balance what moved before it.
 */
export function countedFrom({ mojodiAvaliye, mojodiAvaliyeTarikh, mojodiEslahTarikh }: BalanceStart): string {
  if (mojodiEslahTarikh) return justAfter(mojodiEslahTarikh);
  return readAmount(mojodiAvaliye) === 0 ? '' : (mojodiAvaliyeTarikh ?? '');
}

/**
 * @param stated the rials that the person stated last, when the balance was ever corrected
 * @param movedFrom what moved the account from a date on
 */
export const balanceOf = (
  account: BalanceStart,
  stated: number | undefined,
  movedFrom: (date: string) => number,
): number => (stated ?? readAmount(account.mojodiAvaliye)) + movedFrom(countedFrom(account));
