// The present day. What is shown by it (days left, what is late, this month) follows when midnight passes.
import { atom } from 'jotai';
import { clockMoved, now, resumed } from '#core/platform/phone.ts';

const startOfDay = (moment: number) => new Date(moment).setHours(0, 0, 0, 0);

/** A device that slept holds its timers back, so nobody relies on one that rings at midnight. */
const lookEvery = 60_000;

const passed = atom<number | undefined>(undefined);
passed.onMount = (set) => {
  const look = () => set(startOfDay(now()));
  look();
  const timer = setInterval(look, lookEvery);
  const stops = [resumed.listen(look), clockMoved.listen(look)];
  return () => {
    clearInterval(timer);
    for (const stop of stops) stop();
  };
};

/** Midnight at which today began here, in epoch milliseconds. */
export const todayProvider = atom((get) => get(passed) ?? startOfDay(now()));
