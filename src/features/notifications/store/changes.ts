// What a person does with their notifications. The server counts the unread ones and tells the new count by itself.
import { unreadNotificationCountProvider } from '#core/live/notices.ts';
import { NotificationRecord } from '#core/model/records/notification.ts';
import { accepted, apiPath, post } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { requestedCollection } from '#core/storage/index.ts';

export const markRead = (id: string) => post(accepted, apiPath`/notification/read/${id}`);

export async function markAllRead() {
  const { get, set } = appStore();
  const unread = get(unreadNotificationCountProvider);
  set(unreadNotificationCountProvider, 0);
  const answer = await post(accepted, '/notification/read-all');
  if (!answer.ok) set(unreadNotificationCountProvider, unread);
  return answer;
}

export const stopCampaigns = () => post(accepted, '/campaign/optout');

/** The server's list is read page by page; only deletions pass through the device's own store. */
export const { deletion: deletionOfNotification } = requestedCollection(
  'notification',
  'notification',
  NotificationRecord,
);
