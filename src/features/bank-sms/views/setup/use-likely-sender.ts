// Where one bank writes and one account waits for its number, there is nothing to choose.
import { useAtomValue } from 'jotai';
import { areSameSender } from '../../logic/senders.ts';
import { unlinkedAccountsProvider } from '../../store/accounts.ts';
import { declinedSendersProvider } from '../../store/marks.ts';
import type { RecentSender } from '../../store/sender-check.ts';
import { smsSendersProvider } from '../../store/senders.ts';

export function useLikelySender(accountId: string, senders: readonly RecentSender[]): string | undefined {
  // Also true when no account is waiting, as every holds for an empty list.
  const isOnlyOne = useAtomValue(unlinkedAccountsProvider).every(({ id }) => id === accountId);
  const known = useAtomValue(smsSendersProvider);
  const declined = useAtomValue(declinedSendersProvider);
  // Until the known senders are read, nobody can tell which addresses are already in use, so
  // nothing is suggested.
  if (!isOnlyOne || !known) return;
  const others = [...known.map(({ sender }) => sender), ...declined];
  const banks = senders.filter(
    ({ address, isBankLike }) => isBankLike && !others.some((other) => areSameSender(other, address)),
  );
  // Exactly one candidate counts. With two banks left the choice stays with the person.
  return banks.length === 1 ? banks[0]!.address : undefined;
}
