// The present day. What is shown by it (days left, what is late, this month) follows when midnight passes.
import { atom, useAtomValue } from 'jotai';
import type { When } from '#core/model/jalali.ts';
import { dayText } from '#core/model/relative-time.ts';
import { clockMoved, now, resumed } from '#core/platform/phone.ts';
import { useLanguage } from './language.ts';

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

/** Days as lists name them: today, yesterday, then the date. */
export function useDayText(): (day: When) => string {
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  return (day) => dayText(day, language, today);
}
