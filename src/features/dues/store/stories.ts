// What falls due within a week, or is late, as stories of home.
import { atom } from 'jotai';
import { openDue, upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { isNearDue } from '#core/model/due.ts';
import { moneyProvider } from '#core/money/index.ts';
import type { Opener, StorySource } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { dueKey, dueStory } from '../logic/due-stories.ts';

/** Opens exactly the due that a story told of; what was settled meanwhile opens no more. */
export const openToldDue: Opener = (_payload, kind) => {
  const due = appStore()
    .get(upcomingDuesProvider)
    .dues.find((entry) => `due:${dueKey(entry)}` === kind);
  return due ? openDue(due) : false;
};

export const dueStories: StorySource = {
  place: 'dues',
  stories: atom((get) => {
    const today = get(todayProvider);
    const [t, money] = [get(textsProvider), get(moneyProvider)];
    return get(upcomingDuesProvider)
      .dues.filter((due) => isNearDue(due, today))
      .map((due) => dueStory(due, { t, money, daysLeft: dayNumber(due.date) - dayNumber(today) }));
  }),
};
