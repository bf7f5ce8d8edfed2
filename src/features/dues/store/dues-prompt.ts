// Once a day home tells what is late or falls due soon.
import { atom } from 'jotai';
import { reminderPrefs } from '#core/live/reminder-preferences.ts';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import type { DueEntry } from '#core/model/due.ts';
import type { AppEffect } from '#core/navigation/index.ts';
import { currentPageProvider } from '#core/navigation/navigator.ts';
import { plainText, prefAtom } from '#core/state/preferences.ts';
import { todayProvider } from '#core/state/today.ts';
import { isToBeLeftInPeace, promptInTurn } from '#core/ui/messages/prompt-queue.ts';
import { duesWithin } from '../logic/coming-dues.ts';
import { dayText } from '../logic/day-text.ts';

const shownOnProvider = prefAtom('reminder.dialogShownOn', plainText, '');

const none: readonly DueEntry[] = [];

/** What is late or near, as it stands now: what was paid or booked meanwhile is no news any more. */
export const nearDuesProvider = atom((get): readonly DueEntry[] => {
  const preferences = get(reminderPrefs.provider).value;
  const { dues, state } = get(upcomingDuesProvider);
  // A list that is not complete yet would be told without the overdue rent.
  if (!preferences?.dialogActive || state === 'loading') return none;
  return duesWithin(dues, preferences.dialogDays, get(todayProvider));
});

const isAtHomeProvider = atom((get) => get(currentPageProvider)?.route.name === 'home');

const isToTellProvider = atom(
  (get) =>
    get(shownOnProvider) !== dayText(get(todayProvider)) && get(isAtHomeProvider) && get(nearDuesProvider).length > 0,
);

export const tellDues: AppEffect = (store) => {
  // One that nobody closed since yesterday tells of today by itself.
  let isOpen = false;
  const tell = () => {
    // Otherwise it comes with the next visit to home.
    if (!store.get(isToTellProvider) || isToBeLeftInPeace()) return;
    store.set(shownOnProvider, dayText(store.get(todayProvider)));
    if (isOpen) return;
    isOpen = true;
    void promptInTurn(async () => {
      const { showUpcomingDues } = await import('../views/upcoming-dues-sheet.tsx');
      // Whoever has gone on to another page meanwhile is told on coming back.
      if (!store.get(isAtHomeProvider)) store.set(shownOnProvider, '');
      else if (store.get(nearDuesProvider).length > 0) await showUpcomingDues();
    }).finally(() => {
      isOpen = false;
    });
  };
  const stop = store.sub(isToTellProvider, tell);
  tell();
  return stop;
};
