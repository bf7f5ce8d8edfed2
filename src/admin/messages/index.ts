// Text messages: what was sent, and one text to many.
import type { Feature } from '#core/navigation/index.ts';

export const area: Feature = {
  pages: {
    'admin-sms-result': () => import('./views/results-screen.tsx').then((module) => module.ResultsScreen),
    'admin-sms-panel': () => import('./views/panel/panel-screen.tsx').then((module) => module.PanelScreen),
  },
};

/** Sends one notification to many people, from the page of the announcements. */
export const openBroadcast = async () => (await import('./views/broadcast-sheet.tsx')).openBroadcast();
