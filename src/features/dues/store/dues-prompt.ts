// Once a day home tells what is late or falls due soon.
import { atom } from 'jotai';
import { reminderPrefs } from '#core/live/reminder-preferences.ts';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import type { DueEntry } from '#core/model/due.ts';
import type { AppEffect } from '#core/navigation/index.ts';
import { currentPageProvider } from '#core/navigation/navigator.ts';
import { plainText, prefAtom } from '#core/state/preferences.ts';
import { todayProvider } from '#core/state/today.ts';
import { promptInTurn } from '#core/ui/messages/prompt-queue.ts';
import { duesWithin } from '../logic/coming-dues.ts';
import { dayText } from '../logic/day-text.ts';

const shownOnProvider = prefAtom('reminder.dialogShownOn', plainText, '');

/** Undefined when there is nothing to tell now. A list that is not complete yet would be told without the overdue rent. */
const duesToTellProvider = atom((get): readonly DueEntry[] | undefined => {
  const today = get(todayProvider);
  if (get(shownOnProvider) === dayText(today) || get(currentPageProvider)?.route.name !== 'home') return;
  const preferences = get(reminderPrefs.provider).value;
  if (!preferences?.dialogActive) return;
  const { dues, state } = get(upcomingDuesProvider);
  const near = duesWithin(dues, preferences.dialogDays, today);
  return state !== 'loading' && near.length > 0 ? near : undefined;
});

export const tellDues: AppEffect = (store) => {
  const tell = () => {
    const dues = store.get(duesToTellProvider);
    if (!dues) return;
    store.set(shownOnProvider, dayText(store.get(todayProvider)));
    void promptInTurn(async () => {
      const { showUpcomingDues } = await import('../views/upcoming-dues-sheet.tsx');
      return showUpcomingDues(dues);
    });
  };
  const stop = store.sub(duesToTellProvider, tell);
  tell();
  return stop;
};
