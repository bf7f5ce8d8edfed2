// One number that writes for an account.
import { useAtomValue } from 'jotai';
import { useId } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { SmsSender } from '#core/model/records/sms-sender.ts';
import { useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { senderDeletion } from '../../store/senders.ts';
import { openSenderSheet } from './open.tsx';

/**
 * Shows a recorded sender as a row that can be swiped away or pressed to edit. Pressing opens the
 * sender sheet with the record and, if given, the accountId, which makes the sheet leave out its
 * account picker.
 */
export function SenderRow({ sender, accountId }: { sender: SmsSender; accountId?: string }) {
  const t = useTexts();
  const nameId = useId();
  // Governs the swipe only. Pressing stays possible without this right, and the sheet checks the
  // right to update by itself.
  const mayDelete = useAtomValue(permissionSetProvider).allows('sms_sender_delete');
  // The record's field is also called sender, like the prop, so it is renamed here. The address
  // becomes the main line when there is no name; otherwise it moves below the name in smaller
  // text.
  const { id, name, sender: address, isActive } = sender;
  return (
    <SwipeToDelete
      canDelete={mayDelete}
      deletedMessage={t('سرشماره حذف شد', 'Sender deleted', 'حُذف المرسل')}
      deletePolicy="undoOnly"
      itemId={id}
      labelledBy={nameId}
      onDelete={senderDeletion(id)}
      onPress={() => void openSenderSheet({ sender, accountId })}
    >
      <div className="capped-growth flex min-h-56 items-center gap-12 rounded-16 border border-border px-14 py-10">
        <Icon
          className={isActive ? 'text-success' : 'text-icon-muted'}
          name={isActive ? 'sms' : 'comments_disabled'}
          size={20}
        />
        <div className="whole-words" id={nameId}>
          {name && <p className="text-body font-semibold">{name}</p>}
          <p className={name ? 'text-caption text-text-secondary' : 'text-body font-semibold'}>
            <bdi dir="ltr">{address}</bdi>
          </p>
        </div>
        {!isActive && <StatusChip label={t('غیرفعال', 'Inactive', 'غير نشط')} />}
      </div>
    </SwipeToDelete>
  );
}
