// Notifications: what the server tells the person, how they keep it quiet, and what a tap on one opens.
import { ringOnTime } from '#core/live/phone-notifications.ts';
import type { Feature } from '#core/navigation/index.ts';
import { takeUnreadNotices } from './store/first-notices.ts';
import { followNotices } from './store/incoming.ts';
import { noticeStories, openSpotlightNotice } from './store/stories.ts';
import { openHelpfulAction } from './views/helpful-action.ts';

/**
 * Tells the app what this feature brings: its pages by name, the effects and stories it takes part
 * in, and what opens when certain notifications are tapped. The two screens are fetched when their
 * page is asked for, whereas the effects, stories and openers are imported along with this module.
 */
export const feature: Feature = {
  pages: {
    // Resolves to the component itself, not to the module around it.
    notifications: () => import('./views/notifications-screen.tsx').then((module) => module.NotificationsScreen),
    'notification-settings': () =>
      import('./views/settings/settings-screen.tsx').then((module) => module.NotificationSettingsScreen),
  },
  effects: [followNotices, takeUnreadNotices, ringOnTime],
  stories: [noticeStories],
  openers: {
    'spot:': openSpotlightNotice,
    'helpful.action': openHelpfulAction,
  },
};

export { readNotice } from './store/read.ts';
export { PageNudgeSlot } from './views/page-nudge.tsx';
export { NotificationPermissionNotice } from './views/permission-notice.tsx';
