// The present day. What is shown by it (days left, what is late, this month) follows when midnight passes.
import { atom, useAtomValue } from 'jotai';
import type { When } from '#core/model/jalali.ts';
import { dayText, relativeTimeText } from '#core/model/relative-time.ts';
import { clockMoved, now, resumed } from '#core/platform/phone.ts';
import { useLanguage } from './language.ts';

const startOfDay = (moment: number) => new Date(moment).setHours(0, 0, 0, 0);

/** Each minute as it begins, and so at midnight. A device that slept holds its timers back, so nobody waits for one alone. */
const minute = 60_000;

/** Follows the clock while a screen shows what is read from it. */
function byClock(read: () => number) {
  const latest = atom<number | undefined>(undefined);
  latest.onMount = (set) => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const look = () => {
      set(read());
      clearTimeout(timer);
      timer = setTimeout(look, minute - (now() % minute));
    };
    look();
    const stops = [resumed.listen(look), clockMoved.listen(look)];
    return () => {
      clearTimeout(timer);
      for (const stop of stops) stop();
    };
  };
  return atom((get) => get(latest) ?? read());
}

/** Midnight at which today began here, in epoch milliseconds. */
export const todayProvider = byClock(() => startOfDay(now()));

/** From 0 to 23. */
export const hourProvider = byClock(() => new Date(now()).getHours());

const minuteProvider = byClock(now);

/** How long ago something was. On a page that stays open nothing is "just now" for good. */
export function useAgo(): (time: When) => string {
  const language = useLanguage();
  const minute = useAtomValue(minuteProvider);
  return (time) => relativeTimeText(time, language, minute);
}

/** Days as lists name them: today, yesterday, then the date. */
export function useDayText(): (day: When) => string {
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  return (day) => dayText(day, language, today);
}
