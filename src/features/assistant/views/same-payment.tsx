// Below a proposal: the bank's own message of it, which knows the account and the minute.
import { useAtomValue } from 'jotai';
import { timeOfDay } from '#core/model/jalali.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { bankAccountsProvider } from '#features/accounts/index.ts';
import { inboxMessagesProvider, recordMessage } from '#features/bank-sms/index.ts';
import { messagesOfSame, type Proposed } from '../logic/same-payment.ts';

/**
 * Offers one button for each inbox message that `messagesOfSame` matches to a proposed
 * transaction. A press records that message through `recordMessage`, so the transaction is made
 * from the message and not from the proposal. An inbox without a value yet counts as empty, and
 * without a match nothing is drawn.
 */
export interface SamePaymentProps {
  proposed: Proposed;
  categoryId: string | null;
  title: string;
  /** The message became this transaction, and the proposal is no longer needed. */
  onSaved: (transactionId: string) => void;
}

/**
 * `proposed` serves the matching only. The rest goes to `recordMessage` as it came, so a prop
 * added to the interface would be handed on too.
 */
export function SamePayment({ proposed, ...told }: SamePaymentProps) {
  const t = useTexts();
  const accounts = useAtomValue(bankAccountsProvider);
  const messages = useAtomValue(inboxMessagesProvider) ?? [];
  return messagesOfSame(messages, proposed).map((message) => {
    // A message whose account is not among the accounts is still offered, under the label of its
    // sender.
    const name = accounts.find(({ id }) => id === message.accountId)?.name ?? message.senderLabel;
    const clock = timeOfDay(message.receivedAt);
    return (
      <div key={message.key}>
        <AppButton
          icon="sms"
          label={t(
            `همون پیامکِ ${name} ساعتِ ${clock}ه؟ از پیامک ثبت کن`,
            `Same as the ${name} SMS at ${clock}? Record from SMS`,
            `نفس رسالة ${name} الساعة ${clock}؟ سجّل من الرسالة`,
          )}
          onPress={() => void recordMessage(message, told)}
          size="sm"
          variant="outline"
        />
      </div>
    );
  });
}
