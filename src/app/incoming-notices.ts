// What the server tells the person while the app is open: the count of unread notifications follows, and a notice that
// may interrupt shows as a message on the screen.
import {
  notificationFeedRevisionProvider,
  spotlightNoticeKinds,
  spotlightNoticesProvider,
  unreadNotificationCountProvider,
} from '#core/live/notices.ts';
import { notificationKindIcon } from '#core/live/notification-icons.ts';
import {
  decideNotification,
  notificationPreferencesProvider,
  usualNotificationPreferences,
} from '#core/live/notification-preferences.ts';
import { asStringObjectMap, intOrDefault, textOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { type AppEffect, openRouteWhenReady } from '#core/navigation/index.ts';
import { apiClientProvider, guardApiCall, realtimeClientProvider } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import type { AppStore } from '#core/state/app-store.ts';
import { trackEvent } from '#core/telemetry/index.ts';
import { showToast } from '#core/ui/toast.tsx';

/**
 * Runs for one store and returns the cleanup that ends all it began. Pushed events and the one
 * request for the count write to the same unread atom.
 */
export const followNotices: AppEffect = (store) => {
  const client = store.get(realtimeClientProvider);
  // The empty listener keeps the preferences atom mounted, so that mayInterrupt, which reads it
  // without subscribing, finds what has been loaded by then.
  const keepPreferences = store.sub(notificationPreferencesProvider, () => {});
  const unsubscribe = client.subscribe({ subscribe: { type: 'notification.subscribe' } });
  const unlisten = client.events.listen((event) => {
    if (event.kind === 'userNotification') receive(store, event.payload);
    // The bare count has no kind of its own in the client, so it arrives as 'unknown' and is told
    // apart by its type.
    if (event.kind === 'unknown' && event.type === 'notification.unread') countUnread(store, event.payload);
  });
  // Events tell of later changes; the number to begin with has to be asked for. Nothing waits for
  // it, so the cleanup is returned at once.
  void readUnreadCount(store);
  return () => {
    unlisten();
    unsubscribe();
    keepPreferences();
  };
};

/**
 * A failed request leaves the count as it was instead of setting it to zero.
 */
async function readUnreadCount(store: AppStore) {
  const count = await guardApiCall(
    (value) => intOrDefault(asStringObjectMap(value).count),
    () => store.get(apiClientProvider).get('/notification/unread-count'),
  );
  if (count.ok) store.set(unreadNotificationCountProvider, count.value);
}

/**
 * Payloads without a numeric unreadCount change nothing; 3.7 would be stored as 3.
 */
function countUnread(store: AppStore, payload: Doc | null) {
  const count = payload?.unreadCount;
  if (typeof count === 'number') store.set(unreadNotificationCountProvider, Math.trunc(count));
}

/**
 * The count and the feed revision come before the checks, so a notice that may not interrupt still
 * reaches both.
 */
function receive(store: AppStore, payload: Doc) {
  countUnread(store, payload);
  // The number itself means nothing; that it differs from the last one notifies whoever depends on
  // it.
  store.set(notificationFeedRevisionProvider, store.get(notificationFeedRevisionProvider) + 1);
  const title = textOf(payload.title);
  const body = textOf(payload.message);
  const kind = textOf(payload.event);
  const data = asStringObjectMap(payload.payload);
  // Without a title there is nothing to show. A quiet 'helpful.action' stays silent even when the
  // server sent interrupt as true.
  if (!title || !mayInterrupt(store, payload, kind) || (kind === 'helpful.action' && data.quiet === true)) return;

  if (spotlightNoticeKinds.has(kind)) {
    const serverId = textOf(payload.id) || null;
    const minute = new Date(now()).toISOString().slice(0, 16);
    // Without a server id, kind, title and minute make up the id: the same notice at 10:32:05 and
    // at 10:32:50 gets one id, at 10:33 another.
    const id = serverId ? `srv:${serverId}` : `${kind}:${title}:${minute}`;
    store.set(spotlightNoticesProvider, { id, title, body, kind, payload: data, serverId, createdAt: new Date(now()) });
  }
  // The notice's own route goes before the one in its data. If both are empty, a press opens
  // nothing.
  const route = [payload.route, data.route].map(routeText).find(Boolean);
  showToast({
    kind: toneOf(payload.type),
    icon: notificationKindIcon(kind),
    title,
    subtitle: body,
    onPress() {
      if (kind === 'campaign.message') {
        trackEvent('campaign_opened', { campaignId: textOf(data.campaignId), step: intOrDefault(data.step) });
      }
      if (route) openRouteWhenReady(route);
    },
  });
}

/** The server's own word counts before the person's preferences. */
function mayInterrupt(store: AppStore, { interrupt }: Doc, kind: string): boolean {
  if (typeof interrupt === 'boolean') return interrupt;
  // Until the person's preferences are there, the usual ones decide.
  const preferences = store.get(notificationPreferencesProvider).value ?? usualNotificationPreferences;
  return decideNotification(preferences, kind).alert;
}

/**
 * Text that begins with a brace is an object written out, not a path; as an empty string it lets
 * the other route have its turn.
 */
const routeText = (value: unknown) => {
  const text = typeof value === 'string' ? value.trim() : '';
  return text.startsWith('{') ? '' : text;
};

/**
 * Warnings and errors share one tone; an unknown or absent type becomes 'info'.
 */
function toneOf(type: unknown) {
  if (type === 'success') return 'success';
  return type === 'warning' || type === 'error' ? 'danger' : 'info';
}
