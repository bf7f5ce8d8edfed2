// A bank's message that waits to become a transaction, or has become one.
import { useId } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SwipeActionRow } from '#core/ui/lists/swipe-action-row.tsx';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import type { InboxMessage } from '../../logic/message.ts';
import { doubtfulText } from '../texts.ts';
import { recordMessage, waveAway } from './message-actions.ts';
import { MessageBody, MessageLine } from './message-line.tsx';

/**
 * Draws one bank message as a row that can be recorded or dismissed. Pressing, swiping, the
 * long-press menu and the buttons all end in the same two handlers, which pass the message to
 * recordMessage or waveAway. The card keeps no state of its own: whether it looks new, doubtful or
 * recorded comes from the message alone. The compact form drops the body and the buttons, but the
 * gestures still work.
 */
export interface MessageCardProps {
  message: InboxMessage;
  /** A single line, for cards that hold several. */
  compact?: boolean;
}

/**
 * A recorded message can still be pressed, which opens the form again; the line about recording
 * again stands where the buttons were. Recorded wins over doubtful in the chip, so a message that
 * is both shows as recorded.
 */
export function MessageCard({ message, compact = false }: MessageCardProps) {
  const t = useTexts();
  // Joins row and text: MessageLine puts this id on the element with amount and details, and the
  // row is labelled by it.
  const nameId = useId();
  const { isRecorded, isDoubtful } = message;
  const record = () => void recordMessage(message);
  const dismiss = () => void waveAway([message]);
  const dismissText = t('رد کن', 'Dismiss', 'تجاهل');
  const recordText = t('ثبت تراکنش', 'Record transaction', 'تسجيل المعاملة');
  // The option keys must match the names of the two handlers, because the chosen key looks up the
  // function to call. Closing the menu without a choice does nothing.
  const showMenu = async () => {
    const chosen = await showActionSheet({
      options: [
        { key: 'record', label: recordText, icon: 'add_circle_outline' },
        { key: 'dismiss', label: dismissText, icon: 'visibility_off' },
      ],
    });
    if (chosen) ({ record, dismiss })[chosen]();
  };
  return (
    <SwipeActionRow
      actions={[{ key: 'dismiss', label: dismissText, icon: 'visibility_off' }]}
      labelledBy={nameId}
      onAction={dismiss}
      onLongPress={() => void showMenu()}
      onPress={record}
      rowId={message.key}
    >
      <div
        className={`flex flex-col gap-10 rounded-16 border border-border p-14 ${isRecorded ? 'bg-surface-muted' : ''}`}
      >
        <MessageLine
          id={nameId}
          isQuiet={isRecorded}
          message={message}
          trailing={
            isRecorded ? (
              <StatusChip label={t('ثبت‌شده', 'Recorded', 'مسجّلة')} variant="success" />
            ) : isDoubtful ? (
              <StatusChip label={doubtfulText(t)} variant="warning" />
            ) : (
              <StatusChip label={t('جدید', 'New', 'جديدة')} variant="primary" />
            )
          }
        />
        {!compact && <MessageBody message={message} />}
        {!compact && isRecorded && (
          <p className="flex items-center gap-6 text-caption font-bold text-text-secondary">
            <Icon name="replay" size={16} />
            {t('ثبت دوباره', 'Record again', 'التسجيل من جديد')}
          </p>
        )}
        {!compact && !isRecorded && (
          <ButtonPair
            first={<AppButton fullWidth icon="add_circle_outline" label={recordText} onPress={record} size="sm" />}
            second={<AppButton fullWidth label={dismissText} onPress={dismiss} size="sm" variant="light" />}
          />
        )}
      </div>
    </SwipeActionRow>
  );
}
