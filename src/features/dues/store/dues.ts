// What the screens of dues know beside the list itself.
import { atom } from 'jotai';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { todayProvider } from '#core/state/today.ts';
import { overdueDebtsProvider } from '#features/debts/index.ts';
import { isCaughtUp } from '../logic/caught-up.ts';

export const isCaughtUpProvider = atom((get) =>
  isCaughtUp(get(upcomingDuesProvider), get(overdueDebtsProvider), get(todayProvider)),
);
