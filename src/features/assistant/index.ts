// The assistant: questions in one's own words, answered from one's own records.
import { docOf } from '#core/model/json.ts';
import { type Feature, openOfferedLink } from '#core/navigation/index.ts';
import { nudgeLink } from './logic/nudge.ts';

/**
 * Screens and the digest are loaded when they are first asked for; only the nudge has its logic
 * loaded along with this object. Its link is read from the payload within the notice.
 */
export const feature: Feature = {
  pages: {
    'assistant-chat': () => import('./views/chat-screen.tsx').then((module) => module.ChatScreen),
    'financial-facts': () => import('./views/facts-screen.tsx').then((module) => module.FactsScreen),
  },
  openers: {
    'assistant.digest': async (notice) => (await import('./views/digest.ts')).openDigest(notice),
    'advisor.nudge': (notice) => openOfferedLink(nudgeLink(docOf(docOf(notice).payload))),
  },
};
