// Shows a notification by itself, when nothing in the app belongs to it.
import { useAtomValue } from 'jotai';
import { notificationKindIcon } from '#core/live/notification-icons.ts';
import type { NotificationRecord } from '#core/model/records/notification.ts';
import { useAgo } from '#core/state/today.ts';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { wordingProvider } from '../store/wording.ts';
import { KindDisc } from './kind-disc.tsx';

/**
 * Opens a sheet with the icon, age and full text of one notification, worded by the same provider
 * as the list.
 */
export const showNotificationDetails = (notice: NotificationRecord) =>
  showAppSheet<void>(() => <NotificationDetails notice={notice} />);

function NotificationDetails({ notice }: { notice: NotificationRecord }) {
  const ago = useAgo();
  // The provider holds a function, which is applied to the notice on each render. Being
  // subscribed, an open sheet is worded anew when the language or the hiding of amounts changes.
  const { title, body } = useAtomValue(wordingProvider)(notice);
  return (
    <AppSheetFrame title={title}>
      <div className="flex items-center gap-10 text-caption text-text-muted">
        <KindDisc icon={notificationKindIcon(notice.event)} type={notice.type} />
        {ago(notice.createdAt)}
      </div>
      <p className="pt-14 text-body whitespace-pre-line">{body}</p>
    </AppSheetFrame>
  );
}
