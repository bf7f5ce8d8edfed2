// A number can write for one account only.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { bankAccountsByIdProvider } from '#features/accounts/index.ts';
import { areSameSender } from '../../logic/senders.ts';
import { smsSendersProvider } from '../../store/senders.ts';
import { takenText } from '../texts.ts';

/** What speaks against the number; null when it is free. */
export function useTakenNumber(number: string, ownId?: string): string | null {
  const t = useTexts();
  const accounts = useAtomValue(bankAccountsByIdProvider);
  const other = useAtomValue(smsSendersProvider)?.find(
    ({ id, sender }) => id !== ownId && areSameSender(sender, number),
  );
  return other ? takenText(t, accounts.get(other.hesabBankiId)?.name ?? '') : null;
}
