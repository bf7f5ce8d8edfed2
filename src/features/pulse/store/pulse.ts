// The pulse of the household, from what is on this device.
import { atom } from 'jotai';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { monthPeriod } from '#core/model/advice/facts.ts';
import { adviceProvider, recentFactsProvider } from '#core/money/advice.ts';
import { todayProvider } from '#core/state/today.ts';
import { type Pulse, pulseOf } from '../logic/pulse.ts';

/** Undefined while something of it is being read; null for a household of which nothing can be told yet. */
export const pulseProvider = atom((get): Pulse | null | undefined => {
  const advice = get(adviceProvider);
  const { state } = get(upcomingDuesProvider);
  if (!advice) return advice;
  if (state === 'loading') return;
  const today = get(todayProvider);
  const paidEarlier = get(recentFactsProvider)?.paidEarlier(monthPeriod(today));
  return pulseOf(advice, state === 'known', today, paidEarlier);
});
