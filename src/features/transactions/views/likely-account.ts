// The account that a form proposes, as long as the person chose none. It follows what they type, and what arrives meanwhile.
import { useAtomValue } from 'jotai';
import type { Booking } from '../logic/booking.ts';
import type { TransactionPrefill } from '../logic/form.ts';
import { likelyAccountProvider } from '../store/likely-account.ts';

/** @param money what is recorded */
export const useLikelyAccount = (money: TransactionPrefill): string | null =>
  useAtomValue(likelyAccountProvider)(money);

export function useBooking(chosen: Booking | null, money: TransactionPrefill): Booking | null {
  const likelyId = useLikelyAccount(money);
  return chosen && { ...chosen, accountId: chosen.accountId ?? likelyId };
}
