// One alert of a list: a tap opens its form, its actions switch it off or delete it.
import { useAtomValue } from 'jotai';
import { useId } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Hoshdar } from '#core/model/records/hoshdar.ts';
import { useTexts } from '#core/state/language.ts';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { alertDeletion, switchAlert } from '../store/changes.ts';
import { AlertFacts } from './alert-facts.tsx';

/**
 * The row is labelled by the title inside AlertFacts: titleId is handed to both, so the name that
 * is read out and the one that is seen are the same.
 */
export function AlertRow({ alert, onPress }: { alert: Hoshdar; onPress: () => void }) {
  const t = useTexts();
  const titleId = useId();
  const permissions = useAtomValue(permissionSetProvider);
  // One permission covers both the tap that opens the form and the switch; deleting asks for its
  // own. A person without either still sees the alert.
  const mayEdit = permissions.allows('hoshdar_update');
  const { id, faal } = alert;
  // The label names what a press will do, not how the alert stands now: an active one offers "Turn
  // off". onAction doesn't look at the key, since there is one action at most; a second would need
  // telling apart there.
  return (
    <SwipeToDelete
      actions={
        mayEdit
          ? [
              faal
                ? { key: 'switch', label: t('خاموش', 'Turn off', 'إيقاف'), icon: 'notifications_off', color: 'neutral' }
                : {
                    key: 'switch',
                    label: t('روشن', 'Turn on', 'تشغيل'),
                    icon: 'notifications_active',
                    color: 'success',
                  },
            ]
          : []
      }
      bottomGap={10}
      canDelete={permissions.allows('hoshdar_delete')}
      deletedMessage={t('هشدار حذف شد', 'Alert deleted', 'تم حذف التنبيه')}
      deletePolicy="undoOnly"
      itemId={id}
      labelledBy={titleId}
      onAction={() => void switchAlert(alert)}
      onDelete={alertDeletion(alert)}
      onPress={mayEdit ? onPress : undefined}
    >
      <AlertFacts alert={alert} titleId={titleId} />
    </SwipeToDelete>
  );
}
