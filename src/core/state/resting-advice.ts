// A kind of advice that the person keeps waving away rests for a week.
import { atom } from 'jotai';
import { dayMs } from '#core/model/day-number.ts';
import { now } from '#core/platform/phone.ts';
import { perKey } from './per-key.ts';
import { numbersByName, plainText, prefAtom } from './preferences.ts';
import { todayProvider } from './today.ts';

const countsProvider = prefAtom('helpful.restRule', numbersByName, new Map());

const enough = 3;
const restMs = 7 * dayMs;

/** Whether a class of advice, such as "useful", rests now; setting it counts one more that was waved away. */
export const restingAdvice = perKey((adviceClass) => {
  const until = prefAtom(`helpful.restRule.until.${adviceClass}`, plainText, '');
  return atom(
    (get) => {
      // What rests is back with a new day, also where the app stays open.
      get(todayProvider);
      return Number(get(until)) > now();
    },
    (get, set) => {
      const count = (get(countsProvider).get(adviceClass) ?? 0) + 1;
      if (count >= enough) set(until, String(now() + restMs));
      set(countsProvider, new Map(get(countsProvider)).set(adviceClass, count % enough));
    },
  );
});
