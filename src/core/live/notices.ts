// News for the person: how many notifications are unread, and the few that home shows as cards.
import { atom } from 'jotai';
import { textListOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { json, prefAtom, wholeNumber } from '#core/state/preferences.ts';

/** Without a network, as it was when the server was last heard. */
export const unreadNotificationCountProvider = prefAtom('notifications.unread', wholeNumber, 0);
/** Grows with every notification that comes in; lists of them read again. */
export const notificationFeedRevisionProvider = atom(0);

export interface SpotlightNotice {
  /** "srv:" and the server's id, or a name made here. */
  readonly id: string;
  /** As they came: whoever shows them writes them in the digits of the language, and covers amounts. */
  readonly title: string;
  readonly body: string;
  /** As "budget.exceeded". */
  readonly kind: string;
  readonly payload: Doc;
  readonly serverId: string | null;
  readonly createdAt: Date;
}

const dismissedLimit = 300;
const dismissedProvider = prefAtom<readonly string[]>('spotlight.dismissed', json(textListOf), []);
const notices = atom<readonly SpotlightNotice[]>([]);

/** The cards of home; set it to a notice to add that one. */
export const spotlightNoticesProvider = atom(
  (get) => get(notices),
  (get, set, notice: SpotlightNotice) => {
    const known = get(notices).some(({ id }) => id === notice.id) || get(dismissedProvider).includes(notice.id);
    if (!known) set(notices, [...get(notices), notice]);
  },
);

/** Takes a card away that has nothing to say any more; it may come again. */
export const withdrawSpotlightNoticeProvider = atom(null, (get, set, id: string) =>
  set(
    notices,
    get(notices).filter((notice) => notice.id !== id),
  ),
);

/** Takes a card away for good. */
export const dismissSpotlightNoticeProvider = atom(null, (get, set, id: string) => {
  set(withdrawSpotlightNoticeProvider, id);
  set(dismissedProvider, [...new Set([...get(dismissedProvider), id])].slice(-dismissedLimit));
});
