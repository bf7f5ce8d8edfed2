// Help from people: tickets and feedback for households, and the desk of those who answer them.
import { lazy } from 'react';
import type { Feature } from '#core/navigation/index.ts';
import { followSupport, unreadBadgeProvider } from './store/conversations.ts';
import { sendLeftOver } from './store/sending.ts';

/**
 * React's lazy wants a module with a default export, so the named component is wrapped into one.
 */
const SupportTools = lazy(async () => ({ default: (await import('./views/home/support-tools.tsx')).SupportTools }));

/**
 * The badge of '/app/support' relies on followSupport among the effects: that one moves the
 * revision on which the unread counts are based, so a support event reaches the badge through it.
 */
export const feature: Feature = {
  pages: {
    // Each page is a function around its import, so the code of a screen is fetched only once it
    // is called for.
    support: () => import('./views/lists/support-screen.tsx').then((module) => module.SupportScreen),
    feedback: () => import('./views/lists/feedback-screen.tsx').then((module) => module.FeedbackScreen),
    'support-inbox': () => import('./views/lists/inbox-screen.tsx').then((module) => module.InboxScreen),
    'support-saved-replies': () => import('./views/replies/replies-screen.tsx').then((module) => module.RepliesScreen),
    'support-new-ticket': () =>
      import('./views/compose/new-ticket-screen.tsx').then((module) => module.NewTicketScreen),
    conversation: () => import('./views/thread/conversation-screen.tsx').then((module) => module.ConversationScreen),
    'conversation-compose': () => import('./views/compose/reply-screen.tsx').then((module) => module.ReplyScreen),
  },
  effects: [sendLeftOver, followSupport],
  dueBadges: { '/app/support': unreadBadgeProvider },
  slots: { homeFoot: SupportTools },
};
