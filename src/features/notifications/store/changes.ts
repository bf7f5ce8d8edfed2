// What a person does with their notifications. The server counts the unread ones and tells the new count by itself.
import { unreadNotificationCountProvider } from '#core/live/notices.ts';
import { NotificationRecord } from '#core/model/records/notification.ts';
import { accepted, apiClientProvider, guardApiCall } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { requestedCollection } from '#core/storage/index.ts';

const send = (path: string) => guardApiCall(accepted, () => appStore().get(apiClientProvider).request(path, {}));

export const markRead = (id: string) => send(`/notification/read/${encodeURIComponent(id)}`);

export function markAllRead() {
  appStore().set(unreadNotificationCountProvider, 0);
  return send('/notification/read-all');
}

export const stopCampaigns = () => send('/campaign/optout');

/** The server's list is read page by page; only deletions pass through the device's own store. */
export const { deletion: deletionOfNotification } = requestedCollection(
  'notification',
  'notification',
  NotificationRecord,
);
