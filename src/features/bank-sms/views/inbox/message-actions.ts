// What a person can do with one bank message: make a transaction of it, or wave it away.
import { tr } from '#core/state/language.ts';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { openTransactionForm } from '#features/transactions/index.ts';
import type { BankMessage } from '../../logic/message.ts';
import { dismissMessages, restoreMessages } from '../../store/marks.ts';
import { messagesRecorded, prefillOf } from '../../store/record.ts';

/** What the person has said of the same payment elsewhere. */
export interface ToldOfMessage {
  readonly categoryId: string | null;
  readonly title: string;
  readonly onSaved: (transactionId: string) => void;
}

/** Opens the form with what the message says, and what is known from elsewhere. */
export const recordMessage = (message: BankMessage, { categoryId, title, onSaved }: Partial<ToldOfMessage> = {}) =>
  openTransactionForm({
    prefill: {
      ...prefillOf(message),
      ...(categoryId && { categoryId, categoryGuessed: false }),
      ...(title && { title }),
    },
    onSaved: ({ id }) => {
      messagesRecorded([message]);
      onSaved?.(id);
    },
  });

export function waveAway(messages: readonly BankMessage[]) {
  if (messages.length === 0) return;
  tick();
  dismissMessages(messages);
  showUndoMessage({
    icon: 'visibility_off',
    tone: 'neutral',
    text:
      messages.length === 1
        ? tr('این پیامک نادیده گرفته شد', 'This message was dismissed', 'تم تجاهل هذه الرسالة')
        : tr('همه نادیده گرفته شدند', 'All dismissed', 'تم تجاهل الكل'),
    onAction: () => restoreMessages(messages.map(({ key }) => key)),
  });
}
