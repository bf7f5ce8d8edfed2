// What the server tells the person while the app is open: the count of unread notifications follows, and a notice that
// may interrupt shows as a message in the app, or on the phone when nobody looks at the app.
import {
  notificationFeedRevisionProvider,
  spotlightNoticesProvider,
  unreadNotificationCountProvider,
} from '#core/live/notices.ts';
import { notificationKindIcon } from '#core/live/notification-icons.ts';
import {
  decideNotification,
  notificationPreferences,
  usualNotificationPreferences,
} from '#core/live/notification-preferences.ts';
import { timeOfDay } from '#core/model/jalali.ts';
import { cutOr, docOf } from '#core/model/json.ts';
import { factsOfKind } from '#core/model/notification-kinds.ts';
import type { Doc } from '#core/model/record.ts';
import { NotificationRecord } from '#core/model/records/notification.ts';
import { type AppEffect, hasOpener } from '#core/navigation/index.ts';
import { currentPageProvider } from '#core/navigation/navigator.ts';
import { ask, realtimeClientProvider } from '#core/network/index.ts';
import { showNotification } from '#core/platform/notifications.ts';
import { type AppStore, appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { whenNothingIsOpen } from '#core/ui/messages/sheets.ts';
import { showToastInTurn } from '#core/ui/messages/toast.tsx';
import { answersToDue, dueRefOf } from '../logic/due-answers.ts';
import { placesOf } from '../logic/places.ts';
import { openNotification } from '../views/open-notification.ts';
import { noteHeard } from './missed.ts';
import { wordingProvider } from './wording.ts';

export const followNotices: AppEffect = (store) => {
  const client = store.get(realtimeClientProvider);
  const keepPreferences = store.sub(notificationPreferences.provider, () => {});
  const unsubscribe = client.subscribe({ subscribe: { type: 'notification.subscribe' } });
  const unlisten = client.events.listen((event) => {
    if (event.kind === 'userNotification') receive(store, event.payload);
    if (event.kind === 'unknown' && event.type === 'notification.unread') countUnread(store, event.payload);
  });
  void readUnreadCount(store);
  return () => {
    unlisten();
    unsubscribe();
    keepPreferences();
  };
};

export async function readUnreadCount(store: AppStore) {
  const count = await ask((answer) => cutOr(docOf(answer).count), '/notification/unread-count');
  if (count.ok) store.set(unreadNotificationCountProvider, count.value);
}

function countUnread(store: AppStore, payload: Doc | null) {
  const count = payload?.unreadCount;
  if (typeof count === 'number') store.set(unreadNotificationCountProvider, Math.trunc(count));
}

function receive(store: AppStore, told: Doc) {
  countUnread(store, told);
  store.set(notificationFeedRevisionProvider, store.get(notificationFeedRevisionProvider) + 1);
  const notice = NotificationRecord.read(told);
  const { event, payload } = notice;
  const { title, body } = store.get(wordingProvider)(notice);
  if (!title || !mayInterrupt(store, told, event) || (event === 'helpful.action' && payload.quiet === true)) return;

  showAtHome(store, notice);
  noteHeard(store, notice.createdAt);
  if (document.visibilityState !== 'visible' && showNotification(onPhone(notice, title, body))) return;
  if (placesOf(event, payload).some((place) => isOnePage(place) && place === store.get(currentPageProvider)?.path))
    return;
  void whenNothingIsOpen().then(() => {
    // Meanwhile somebody else may have signed in.
    if (appStore() !== store) return;
    showToastInTurn({
      kind: toneOf(notice.type),
      icon: notificationKindIcon(event),
      title,
      subtitle: body,
      onPress: () => openNotification(notice),
    });
  });
}

/** Whoever has the conversation itself in front of them sees the news there; in the list of a section it may be missed. */
const isOnePage = (place: string) => place.split('/').length > 3;

/** Home shows the kinds that ask for something. */
export function showAtHome(store: AppStore, notice: NotificationRecord) {
  const { id, event, payload, title, message: body } = notice;
  if (!factsOfKind(event)?.atHome) return;
  const createdAt = new Date(notice.createdAt);
  const name = id ? `srv:${id}` : `${event}:${title}:${createdAt.toISOString().slice(0, 16)}`;
  store.set(spotlightNoticesProvider, { id: name, title, body, kind: event, payload, serverId: id || null, createdAt });
}

/** The server's own word counts before the person's preferences. */
function mayInterrupt(store: AppStore, { interrupt }: Doc, kind: string): boolean {
  if (typeof interrupt === 'boolean') return interrupt;
  const preferences = store.get(notificationPreferences.provider).value ?? usualNotificationPreferences;
  return decideNotification(preferences, kind).alert;
}

/** News of the same due takes the place of what was said of it before. */
function onPhone({ id, event, payload, createdAt }: NotificationRecord, title: string, body: string) {
  const due = dueRefOf(event, payload);
  const buttons = answersToDue(event, payload).map(({ label, route }) => ({ label: tr(...label), link: route }));
  // What a feature opens in its own way is opened from the list.
  const inList = `/app/notifications?open=${encodeURIComponent(id)}`;
  const [place = inList] = hasOpener(event) ? [] : placesOf(event, payload);
  // Dues are told at the hour that the person chose: what is put off in the evening comes back in the morning.
  const backAt = due && timeOfDay(createdAt);
  return { id: due ? `due ${due.kind} ${due.id}` : id, kind: event, title, body, link: place, buttons, backAt };
}

function toneOf(type: string) {
  if (type === 'success') return 'success';
  return type === 'warning' || type === 'error' ? 'danger' : 'info';
}
