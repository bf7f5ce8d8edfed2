// Cards of the day that the person wants to see again tomorrow.
import { atom } from 'jotai';
import { now } from '#core/platform/phone.ts';
import { numbersByName, prefAtom } from './preferences.ts';

/** Until when each card stays hidden, in epoch milliseconds. */
const stored = prefAtom('today.snooze', numbersByName, new Map());

/** Setting it hides a card until the day is over. */
export const todaySnoozeProvider = atom(
  (get) => get(stored),
  (get, set, card: string) => {
    const ahead = [...get(stored)].filter(([, until]) => until > now());
    set(stored, new Map(ahead).set(card, new Date(now()).setHours(24, 0, 0, 0)));
  },
);
