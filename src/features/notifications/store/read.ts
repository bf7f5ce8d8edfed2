// What was read on this device before the server's list says so.
import { atom } from 'jotai';
import type { SpotlightNotice } from '#core/live/notices.ts';
import { NotificationRecord } from '#core/model/records/notification.ts';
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

/** What home shows of a notification, as the list has it. */
export const recordOf = ({ serverId, kind, title, body, payload, createdAt }: SpotlightNotice): NotificationRecord =>
  NotificationRecord.read({
    id: serverId ?? '',
    event: kind,
    title,
    message: body,
    payload,
    createdAt: createdAt.toISOString(),
  });

export const readNotice = (notice: SpotlightNotice) => readNotification(recordOf(notice));

/** @param newest of those in the list: by the server's clock, since the phone's may be an hour off */
export async function readAllNotifications(newest: NotificationRecord | undefined) {
  const { get, set } = appStore();
  const before = get(allReadUntil);
  if (newest) set(allReadUntil, Date.parse(newest.createdAt));
  const answer = await markAllRead();
  if (!answer.ok) set(allReadUntil, before);
  return answer;
}
