// Says that a number writes for an account.
import { useAtomValue } from 'jotai';
import { tick } from '#core/ui/theme/motion.ts';
import { areSameSender } from '../../logic/senders.ts';
import { saveSender, smsSendersProvider } from '../../store/senders.ts';

/** A number that was linked to this account before is used again. */
export function useLink(accountId: string, number: string) {
  const known = useAtomValue(smsSendersProvider)?.find(
    ({ sender, hesabBankiId }) => hesabBankiId === accountId && areSameSender(sender, number),
  );
  const link = async () => {
    await saveSender({ id: known?.id, sender: number, accountId, isActive: true });
    tick();
  };
  return { known, link };
}
