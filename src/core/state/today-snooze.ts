// Cards of the day that the person wants to see again tomorrow.
import { atom } from 'jotai';
import { now } from '#core/platform/phone.ts';
import { type Codec, prefAtom } from './preferences.ts';

/** Until when each card stays hidden, in epoch milliseconds. */
type Snoozes = ReadonlyMap<string, number>;

const readSnooze = (entry: string): readonly [string, number][] => {
  const [, card, time] = /^([^=]+)=(-?\d+)$/.exec(entry) ?? [];
  return card ? [[card, Number(time)]] : [];
};

/** As "card=time;card=time". */
const snoozes: Codec<Snoozes> = {
  read: (store, key) => new Map(store.getString(key)?.split(';').flatMap(readSnooze)),
  write: (store, key, held) => store.setString(key, [...held].map((entry) => entry.join('=')).join(';')),
};

const stored = prefAtom('today.snooze', snoozes, new Map());

/** Setting it hides a card until the day is over. */
export const todaySnoozeProvider = atom(
  (get) => get(stored),
  (get, set, card: string) => {
    const ahead = [...get(stored)].filter(([, until]) => until > now());
    set(stored, new Map(ahead).set(card, new Date(now()).setHours(24, 0, 0, 0)));
  },
);
