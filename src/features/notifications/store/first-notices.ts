// What came while the app was closed. Nothing rang for it: it is said once, and home gets what is still unread.
import type { AppEffect } from '#core/navigation/index.ts';
import { showAtHome } from './incoming.ts';
import { tellMissed } from './missed.ts';
import { fetchNotifications } from './notification-pages.ts';

/** Whatever the first screen needs is fetched first. */
const delayMs = 4000;
const mostNotices = 30;

export const takeUnreadNotices: AppEffect = (store) => {
  const timer = setTimeout(async () => {
    const answer = await fetchNotifications(1, mostNotices);
    if (!answer.ok) return;
    const { items } = answer.value;
    for (const notice of items) if (!notice.readAt) showAtHome(store, notice);
    tellMissed(store, items);
  }, delayMs);
  return () => clearTimeout(timer);
};
