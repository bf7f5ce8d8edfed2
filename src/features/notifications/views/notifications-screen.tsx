// Everything that the server told the person, newest first, under the days on which it came.
import { useAtomValue } from 'jotai';
import { Fragment, useEffect, useState } from 'react';
import { notificationFeedRevisionProvider } from '#core/live/notices.ts';
import { askForNotifications } from '#core/live/phone-notifications.ts';
import { dayNumber } from '#core/model/day-number.ts';
import type { NotificationRecord } from '#core/model/records/notification.ts';
import { pushRoute, useOrder } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { useDayText } from '#core/state/today.ts';
import { recordSyncStatesProvider } from '#core/storage/index.ts';
import { PagedListView, usePagedList } from '#core/ui/lists/paged-list-view.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { promptInTurn } from '#core/ui/messages/prompt-queue.ts';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { deleteWithUndo } from '#core/ui/messages/undo.tsx';
import { GroupHeading } from '#core/ui/pages/headings.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { deletionOfNotification, stopCampaigns } from '../store/changes.ts';
import { noteActionDismissed } from '../store/helpful-actions.ts';
import { readUnreadCount } from '../store/incoming.ts';
import { fetchNotifications } from '../store/notification-pages.ts';
import { isReadProvider, readAllNotifications } from '../store/read.ts';
import { offerMute } from './mute.ts';
import { NotificationRow } from './notification-row.tsx';
import { openNotification } from './open-notification.ts';
import { notificationsTitle, settingsTitle, stopCampaignsText } from './texts.ts';

/**
 * Lists the notifications page by page under day headings, and lets the person open, delete, mute
 * or mark them read. Rows come from the paged list, less the ids held as deleted on this screen;
 * whether a row is read comes from shared state, so marking all read changes the rows without a
 * new fetch. Deleting by swipe and by button runs through one deletion object, which hides the row
 * once it is carried out. Failed requests for reading all or stopping campaigns end in an error
 * toast.
 */
export function NotificationsScreen() {
  const t = useTexts();
  const dayText = useDayText();
  const list = usePagedList(fetchNotifications);
  const revision = useAtomValue(notificationFeedRevisionProvider);
  // The revision at mounting, kept by `useState` for the life of the screen. The list loads by
  // itself at first, so only a revision other than this one calls for a refresh.
  const [opened] = useState(revision);
  useEffect(() => {
    if (revision !== opened) void list.refresh();
  }, [revision, opened, list]);
  // The empty list of dependencies asks on mounting and not on later renders. It goes through the
  // prompt queue, so it waits for its turn among other prompts.
  useEffect(() => void promptInTurn(() => askForNotifications({ again: false })), []);
  useOrder(['open'], true, (order) => openById(order.get('open')));

  // Ids are only ever added. The loaded pages still contain a deleted record until they are
  // fetched again, so taking an id out would bring its row back.
  const [deleted, setDeleted] = useState<ReadonlySet<string>>(new Set());
  // Also what was deleted just before the app was closed, and is on its way to the server only now.
  const leaving = useAtomValue(recordSyncStatesProvider('notification'));
  // Copies the ids instead of filtering by `leaving` directly: an id drops out of there once it is
  // synced, while the loaded pages may still hold the record.
  useEffect(() => {
    if (leaving.size > 0) setDeleted((before) => new Set([...before, ...leaving.keys()]));
  }, [leaving]);
  const stands = ({ id }: NotificationRecord) => !deleted.has(id);
  // `index` counts the rows that are shown, so the row before must be sought among the filtered
  // items too. If the first of three is deleted, the second gets index 0, finds nothing before it
  // and takes over the day heading. The filter here and the one given to the list must stay the
  // same.
  const isFirstOfDay = ({ createdAt }: NotificationRecord, index: number) => {
    const before = list.state.items.filter(stands)[index - 1];
    return !before || dayNumber(before.createdAt) !== dayNumber(createdAt);
  };
  return (
    <div className="flex min-h-full flex-col pb-safe-24">
      <PageTopBar
        actions={[
          {
            icon: 'done_all',
            label: t('خواندن همه', 'Mark all read', 'قراءة الكل'),
            // Takes the first loaded item even if it is hidden as deleted: it serves only as the
            // time up to which everything counts as read.
            onPress: () => void readAll(list.state.items[0]),
          },
          { icon: 'tune', label: settingsTitle(t), onPress: () => void pushRoute('/app/notification-settings') },
        ]}
        maxVisibleActions={2}
        padded
        title={notificationsTitle(t)}
      />
      <PagedListView
        controller={list}
        emptyView={<NoNotifications />}
        filter={stands}
        itemBuilder={(notice, index) => (
          <Fragment>
            {isFirstOfDay(notice, index) && (
              <div className="pt-8 pb-10">
                <GroupHeading level={2}>{dayText(notice.createdAt)}</GroupHeading>
              </div>
            )}
            <ListedNotification
              notice={notice}
              onDeleted={() => setDeleted((before) => new Set([...before, notice.id]))}
            />
          </Fragment>
        )}
        onRefresh={async () => {
          // Not awaited, so the pull to refresh ends with the list and does not wait for the
          // count.
          void readUnreadCount(appStore());
          return list.refresh();
        }}
      />
    </div>
  );
}

/** For taps that bring only the id along, as from the phone's own notifications. */
async function openById(id: string | null) {
  // Looks only among the items of this one answer. A null id, an id that is not among them or a
  // failed fetch opens nothing and shows no message.
  const answer = await fetchNotifications(1, 50);
  const notice = answer.ok && answer.value.items.find((item) => item.id === id);
  if (notice) await openNotification(notice);
}

/**
 * The rows turn read at once, since `readAllNotifications` sets its mark before it asks the
 * server. On failure it has put the old mark back by the time the error shows.
 */
async function readAll(newest: NotificationRecord | undefined) {
  tick();
  const answer = await readAllNotifications(newest);
  if (!answer.ok) return showErrorToast(answer.error);
  showToast({
    kind: 'success',
    icon: 'done_all',
    title: tr('همه‌ی اعلان‌ها خوانده شد', 'All notifications marked read', 'تمت قراءة جميع الإشعارات'),
  });
}

/**
 * One row with its swipe actions. Any action key other than `mute` leads to the campaign question,
 * so a further action needs a branch of its own in `onAction`.
 */
function ListedNotification({ notice, onDeleted }: { notice: NotificationRecord; onDeleted: () => void }) {
  const t = useTexts();
  const isRead = useAtomValue(isReadProvider)(notice);
  const { id, event } = notice;
  const message = t('اعلان حذف شد', 'Notification deleted', 'تم حذف الإشعار');
  const remembered = deletionOfNotification(id);
  // Shared by the swipe and the "no thanks" button, so both delete in the same way. It keeps what
  // `deletionOfNotification` gives and replaces only the carrying out.
  const deletion = {
    ...remembered,
    // The dismissal of a helpful action is noted first. The row is hidden last, so if the deletion
    // throws, `onDeleted` is not reached and the row stays in the list.
    async carryOut() {
      if (event === 'helpful.action') noteActionDismissed(notice);
      await remembered.carryOut();
      onDeleted();
    },
  };
  const open = () => void openNotification(notice);
  return (
    <SwipeToDelete
      actions={[
        { key: 'mute', label: t('خاموش', 'Off', 'مُعطّل'), icon: 'notifications_off', color: 'warning' },
        ...(event === 'campaign.message'
          ? [{ key: 'stop', label: stopCampaignsText(t), icon: 'do_not_disturb', color: 'neutral' } as const]
          : []),
      ]}
      deletedMessage={message}
      deletePolicy="undoOnly"
      itemId={id}
      onAction={(key) => void (key === 'mute' ? offerMute(event) : confirmNoCampaigns())}
      onDelete={deletion}
      onPress={open}
    >
      <NotificationRow
        isRead={isRead}
        notice={notice}
        onDismiss={() => deleteWithUndo({ ids: [id], message, commit: deletion })}
        onOpen={open}
      />
    </SwipeToDelete>
  );
}

/**
 * Asks first, since this stops all such messages and not just the one swiped. The row itself stays
 * where it is, whatever the answer.
 */
async function confirmNoCampaigns() {
  const isSure = await showConfirmSheet({
    title: stopCampaignsText(tr),
    message: tr(
      'دیگه از این پیام‌های تشویقی نمی‌گیری. اعلان‌های مهم (قسط، امنیت و…) سرِ جاشون می‌مونن.',
      'You won’t get nudges like this one any more. Important notifications (installments, security…) stay.',
      'لن تتلقى رسائل تحفيزية كهذه بعد الآن. تبقى الإشعارات المهمة (الأقساط، الأمان…).',
    ),
    confirmLabel: stopCampaignsText(tr),
    icon: 'notifications_off',
  });
  if (!isSure) return;
  const answer = await stopCampaigns();
  if (!answer.ok) return showErrorToast(answer.error);
  showToast({
    kind: 'success',
    icon: 'notifications_off',
    title: tr(
      'باشه، دیگه از این پیام‌ها نمی‌فرستیم.',
      'Done — we won’t send these again.',
      'حسنًا، لن نرسل هذه الرسائل مجددًا.',
    ),
  });
}

function NoNotifications() {
  const t = useTexts();
  return (
    <EmptyStateView
      icon="notifications_off"
      message={t(
        'خبرهای مهم؛ سررسید قسط، هزینه‌ی دنگ، عبور از بودجه؛ همین‌جا می‌رسند.',
        'Important updates; installment due dates, split expenses, budget alerts; land here.',
        'الأخبار المهمة؛ استحقاق الأقساط، مصاريف المجموعة، تجاوز الميزانية؛ تصل هنا.',
      )}
      title={t('اعلانی نداری', 'No notifications', 'لا إشعارات')}
    />
  );
}
