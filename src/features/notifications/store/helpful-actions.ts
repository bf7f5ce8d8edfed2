// Steps that the server suggests to the person: what is noted about them, and the one that a page shows now.
import { atom } from 'jotai';
import { notificationFeedRevisionProvider } from '#core/live/notices.ts';
import { serverSnapshot } from '#core/live/server-snapshot.ts';
import { startOfDay } from '#core/model/day-number.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { textListOf, textOf } from '#core/model/json.ts';
import { NotificationRecord } from '#core/model/records/notification.ts';
import { resourceApi } from '#core/network/index.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { perKey } from '#core/state/per-key.ts';
import { json, kvStoreProvider, prefAtom } from '#core/state/preferences.ts';
import { restingAdvice } from '#core/state/resting-advice.ts';
import { trackEvent } from '#core/telemetry/index.ts';
import { stillHolds } from '../logic/still-holds.ts';
import { presentProvider } from './present.ts';
import { isReadProvider, readNotification } from './read.ts';

/**
 * The id here is the one inside the payload. The lists and keys that remember an action below use
 * the id of the record instead.
 */
const factsOf = ({ payload }: NotificationRecord) => ({
  id: textOf(payload.id),
  ref: textOf(payload.ref),
  klass: textOf(payload.class),
});

const mostRemembered = 300;
const listedProvider = prefAtom<readonly string[]>('product_events.action_shown_ids', json(textListOf), []);

/** Once for each, however often the list is opened. */
export function noteActionListed(action: NotificationRecord) {
  const { get, set } = appStore();
  const listed = get(listedProvider);
  // Without an id one action could not be told from another, so it is not noted at all.
  if (!action.id || listed.includes(action.id)) return;
  // Cuts from the front, so the oldest ids go first. With 300 held, the next one pushes out the
  // first, which would be noted again if it were listed once more.
  set(listedProvider, [...listed, action.id].slice(-mostRemembered));
  trackEvent('action_shown', factsOf(action));
}

export const noteActionDismissed = (action: NotificationRecord) => trackEvent('action_dismissed', factsOf(action));

/** Once a day for each action on a page. */
export function noteActionOnPage(action: NotificationRecord, surface: string, event: 'action_shown' | 'action_tapped') {
  const preferences = appStore().get(kvStoreProvider);
  // The event is part of the key, so shown and tapped are noted apart. The surface is not: an
  // action that stands on two pages is noted for the first of them that day.
  const key = `helpfulAction.evt.${event}.${action.id}`;
  const today = isoDateText(now());
  if (preferences.getString(key) === today) return;
  void preferences.setString(key, today);
  trackEvent(event, { ...factsOf(action), surface });
}

/**
 * An action further down the list than this is not offered on any page.
 */
const lookedThrough = 20;

/** One request serves all pages. */
const latestProvider = serverSnapshot({
  load: () => resourceApi('notification', NotificationRecord.read).fetchPage(1, lookedThrough),
  freshFor: 60_000,
  basis: notificationFeedRevisionProvider,
});

const muteKey = (id: string) => `pageBite.mute.${id}`;
/**
 * Its value means nothing. Reading a mute from the preferences does not make an atom depend on it,
 * so actionForPage reads this counter and dismissOnPage raises it to have the choice made anew.
 */
const mutes = atom(0);
const muteDays = 30;

/** The first action for a page, such as "story.month", that still helps and is neither read nor waved away. */
export const actionForPage = perKey((surface) =>
  atom((get) => {
    get(mutes);
    const isRead = get(isReadProvider);
    const preferences = get(kvStoreProvider);
    const present = get(presentProvider);
    // Gives undefined until the list has been loaded. The cheap tests on the notice come before
    // stillHolds, which wants the event under the name kind. A mute that was never set counts as 0
    // and is long over.
    return get(latestProvider).value?.items.find(
      (notice) =>
        notice.event === 'helpful.action' &&
        textOf(notice.payload.surface) === surface &&
        !get(restingAdvice(factsOf(notice).klass)) &&
        !isRead(notice) &&
        stillHolds({ ...notice, kind: notice.event }, present) &&
        (preferences.getInt(muteKey(notice.id)) ?? 0) <= now(),
    );
  }),
);

export function dismissOnPage(action: NotificationRecord, surface: string) {
  const { get, set } = appStore();
  readNotification(action);
  trackEvent('action_dismissed', { ...factsOf(action), surface });
  // Kept as milliseconds, to be compared with now(). Waved away on the 1st at 18:00, it stays
  // muted until the 31st begins.
  void get(kvStoreProvider).setInt(muteKey(action.id), +startOfDay(now(), muteDays));
  // Comes after the mute is written, because this is what makes actionForPage look at the mutes
  // again.
  set(mutes, get(mutes) + 1);
  // Rests the whole class, not just this notice: actionForPage passes over other actions of a
  // resting class, too.
  set(restingAdvice(factsOf(action).klass));
}
