// Somebody writes like a bank and belongs to no account yet.
import { useServerText } from '#core/money/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { PromptCard } from '#core/ui/cards/prompt-card.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import type { UnknownSender } from '../../logic/message.ts';
import { declineSender, undoDeclineSender } from '../../store/marks.ts';
import { openSenderSheet } from '../senders/open.tsx';

/** The number is not proposed again. */
export function declineWithUndo(address: string) {
  // The decline takes effect right away, without a question beforehand, and the message that
  // follows offers to take it back.
  declineSender(address);
  showUndoMessage({
    icon: 'visibility_off',
    tone: 'neutral',
    text: tr(
      'این سرشماره دیگر پیشنهاد نمی‌شود',
      'This sender will no longer be suggested',
      'لن يُقترح هذا المرسل مرة أخرى',
    ),
    // It keeps the address it was called with, so the undo concerns this sender even when its card
    // is gone by then.
    onAction: () => undoDeclineSender(address),
  });
}

/**
 * Both buttons work by the address alone: one opens the sender sheet with it, the other declines
 * it through declineWithUndo. The title wraps the address in the Unicode marks U+2066 and U+2069,
 * which keep a number in left to right order inside Persian or Arabic text.
 */
export function UnknownSenderCard({ sender: { address, body, count } }: { sender: UnknownSender }) {
  const t = useTexts();
  const ownText = useServerText();
  return (
    <PromptCard
      extra={
        <p className="line-clamp-2 text-caption text-text-secondary" dir="auto">
          {ownText(body)}
        </p>
      }
      icon="sms"
      message={t(
        `${count} پیامکِ بانکی از شماره‌ای که هنوز به وارنو معرفی نکردی`,
        `${count} bank SMS from a number you haven’t added to Varnu yet`,
        `${count} رسالة بنكية من رقم لم تُضِفه إلى وارنو بعد`,
      )}
      onPrimary={() => void openSenderSheet({ address })}
      onSecondary={() => declineWithUndo(address)}
      primaryIcon="add"
      primaryLabel={t('اضافه‌ش کن', 'Add it', 'أضِفه')}
      secondaryLabel={t('رد کن', 'Dismiss', 'تجاهل')}
      title={`\u2066${address}\u2069`}
    />
  );
}
