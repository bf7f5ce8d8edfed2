// What is still unread is news for home, too: only later notifications arrive by themselves.
import type { AppEffect } from '#core/navigation/index.ts';
import { showAtHome } from './incoming.ts';
import { fetchNotifications } from './notification-pages.ts';

/** Whatever the first screen needs is fetched first. */
const delayMs = 4000;
const mostNotices = 30;

export const showUnreadAtHome: AppEffect = (store) => {
  const timer = setTimeout(async () => {
    const answer = await fetchNotifications(1, mostNotices);
    if (!answer.ok) return;
    for (const notice of answer.value.items) if (!notice.readAt) showAtHome(store, notice);
  }, delayMs);
  return () => clearTimeout(timer);
};
