// Says once what came since the person last heard of something, outside of the quiet hours.
import { notificationKindIcon } from '#core/live/notification-icons.ts';
import {
  decideNotification,
  notificationPreferences,
  usualNotificationPreferences,
} from '#core/live/notification-preferences.ts';
import type { NotificationRecord } from '#core/model/records/notification.ts';
import { pushRoute } from '#core/navigation/index.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { json, prefAtom } from '#core/state/preferences.ts';
import { showToastInTurn } from '#core/ui/messages/toast.tsx';
import { missedNotices } from '../logic/missed.ts';
import { openNotification } from '../views/open-notification.ts';
import { wordingProvider } from './wording.ts';

/** When the newest notice of which the person was told came, by the server's clock; null until the first look. */
const heardUntilProvider = prefAtom<number | null>(
  'notifications.heardUntil',
  json((value) => (typeof value === 'number' ? value : null)),
  null,
);

export function noteHeard(store: AppStore, createdAt: string) {
  store.set(heardUntilProvider, Math.max(store.get(heardUntilProvider) ?? 0, Date.parse(createdAt) || 0));
}

/** @param notices the newest ones, newest first */
export function tellMissed(store: AppStore, notices: readonly NotificationRecord[]) {
  const preferences = store.get(notificationPreferences.provider).value ?? usualNotificationPreferences;
  const decide = (kind: string) => decideNotification(preferences, kind);
  // They wait for the first start after the quiet hours.
  if (notices.some(({ event }) => decide(event).reason === 'quiet_hours')) return;
  const missed = missedNotices(notices, store.get(heardUntilProvider), (kind) => decide(kind).alert);
  noteHeard(store, notices[0]?.createdAt ?? '');
  const [first] = missed;
  if (!first) return;
  const wording = store.get(wordingProvider);
  const { title, body } = wording(first);
  const count = missed.length;
  if (count === 1) {
    const icon = notificationKindIcon(first.event);
    return showToastInTurn({ kind: 'info', icon, title, subtitle: body, onPress: () => openNotification(first) });
  }
  showToastInTurn({
    kind: 'info',
    icon: 'notifications_active',
    title: tr(`${count} اعلان تازه داری`, `You have ${count} new notifications`, `إشعارات جديدة: ${count}`),
    subtitle: title,
    onPress: () => void pushRoute('/app/notifications'),
  });
}
