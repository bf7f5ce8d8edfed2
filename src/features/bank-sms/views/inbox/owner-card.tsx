// One number writes of several accounts, and nothing in a message says which one it means.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { bankAccountsByIdProvider } from '#features/accounts/index.ts';
import type { BankMessage } from '../../logic/message.ts';
import { answerOwner, sendersOfNumberProvider } from '../../store/owners.ts';
import { MessageBody, MessageLine } from './message-line.tsx';

/**
 * Asks which account a message belongs to and passes the answer on to answerOwner. The choices are
 * the accounts that sendersOfNumberProvider gives for the message's number. The inbox makes one
 * such card per mark, or per message where there is no mark, so three messages with the same mark
 * ask only once.
 */
export function OwnerCard({ message }: { message: BankMessage }) {
  const t = useTexts();
  const accounts = useAtomValue(bankAccountsByIdProvider);
  // The provider's value is a function, called here with the number.
  const accountIds = useAtomValue(sendersOfNumberProvider)(message.address);
  const { mark } = message;
  // MessageLine gets a copy without the message's own accountId, so the line does not name an
  // account as if the question were already settled.
  return (
    <AppCard padding="flex flex-col gap-10 p-14">
      <p className="text-body font-bold">
        {mark
          ? t(`«${mark}» کدام حساب توست؟`, `Which of your accounts is “${mark}”?`, `أيّ حساباتك هو «${mark}»؟`)
          : t('این پیامک از کدام حساب می‌گوید؟', 'Which account is this message about?', 'عن أي حساب هذه الرسالة؟')}
      </p>
      <MessageLine message={{ ...message, accountId: '' }} />
      <MessageBody message={message} />
      <div className="flex flex-wrap gap-8">
        {accountIds.map((id) => (
          <AppButton
            key={id}
            label={accounts.get(id)?.name ?? ''}
            onPress={() => void answerOwner(message, id)}
            size="sm"
            variant="light"
          />
        ))}
        <AppButton
          label={t('هیچ‌کدام', 'None of them', 'لا شيء منها')}
          onPress={() => void answerOwner(message, '')}
          size="sm"
          variant="ghost"
        />
      </div>
    </AppCard>
  );
}
