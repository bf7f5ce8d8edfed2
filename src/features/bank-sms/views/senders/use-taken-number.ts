// A bank writes of several accounts from one number, but each of them needs it only once.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { bankAccountsByIdProvider } from '#features/accounts/index.ts';
import { areSameSender } from '../../logic/senders.ts';
import { smsSendersProvider } from '../../store/senders.ts';
import { takenText } from '../texts.ts';

interface OtherUse {
  /** What speaks against the number. */
  readonly taken: string | null;
  /** What becomes of its messages where others have it, too. */
  readonly shared: string | null;
}

export function useTakenNumber(number: string, accountId: string, ownId?: string): OtherUse {
  const t = useTexts();
  const accounts = useAtomValue(bankAccountsByIdProvider);
  const others = (useAtomValue(smsSendersProvider) ?? []).filter(
    ({ id, sender }) => id !== ownId && areSameSender(sender, number),
  );
  const nameOf = (id: string) => accounts.get(id)?.name ?? '';
  const isTaken = others.some(({ hesabBankiId }) => hesabBankiId === accountId);
  const [other] = others;
  return {
    taken: isTaken ? takenText(t, nameOf(accountId)) : null,
    shared: other
      ? t(
          `پیامک‌های «${nameOf(other.hesabBankiId)}» هم از این شماره می‌آید؛ هر پیامک به حسابِ خودش می‌رود.`,
          `“${nameOf(other.hesabBankiId)}” gets its messages from this number, too; each message goes to its own account.`,
          `رسائل «${nameOf(other.hesabBankiId)}» تأتي من هذا الرقم أيضًا؛ تذهب كل رسالة إلى حسابها.`,
        )
      : null,
  };
}
