// What was read on this device before the server's list says so.
import { atom } from 'jotai';
import type { NotificationRecord } from '#core/model/records/notification.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { markAllRead, markRead } from './changes.ts';

const readHere = atom<ReadonlySet<string>>(new Set<string>());
const allReadUntil = atom(0);

export const isReadProvider = atom((get) => {
  const ids = get(readHere);
  const until = get(allReadUntil);
  return ({ id, readAt, createdAt }: NotificationRecord): boolean =>
    readAt !== null || ids.has(id) || Date.parse(createdAt) <= until;
});

/** Once is enough, however often it is tapped. */
export function readNotification(notice: NotificationRecord) {
  const { get, set } = appStore();
  if (!notice.id || get(isReadProvider)(notice)) return;
  set(readHere, new Set([...get(readHere), notice.id]));
  void markRead(notice.id);
}

export function readAllNotifications() {
  appStore().set(allReadUntil, now());
  return markAllRead();
}
