// How the person arranged the sections of the app, kept by the server for all their devices; and how often each section
// was opened on this one.
import { atom } from 'jotai';
import { dayNumber } from '#core/model/day-number.ts';
import { isDoc } from '#core/model/record.ts';
import { now } from '#core/platform/phone.ts';
import { rankedMap, wholeNumber } from '#core/state/ranked-map.ts';
import { todayProvider } from '#core/state/today.ts';
import type { ServicesLayout } from './sections.ts';
import { serverDocument } from './server-document.ts';

const routesIn = (value: unknown): readonly string[] =>
  Array.isArray(value) ? value.filter((route) => typeof route === 'string') : [];

const usualLayout: ServicesLayout = { order: [], nav: [] };

function readLayout(value: unknown): ServicesLayout {
  if (!isDoc(value) || !Array.isArray(value.order)) return usualLayout;
  return { order: routesIn(value.order), nav: routesIn(value.nav) };
}

export const servicesLayout = serverDocument<ServicesLayout>({
  key: 'services.layout',
  path: '/services-layout',
  table: 'services_layout_pref',
  read: readLayout,
  readAnswer: (value) => (isDoc(value) && value.hasPrefs === true ? readLayout(value.layout) : usualLayout),
  toBody: ({ order, nav }) => ({ layout: nav.length > 0 ? { order, nav } : { order } }),
});

/** The layout in effect, also while none is known. */
export const servicesLayoutProvider = atom((get) => get(servicesLayout.provider).value ?? usualLayout);

export const resetServicesLayout = () => servicesLayout.reset(usualLayout);

interface Uses {
  readonly count: number;
  /** Until the day of the last one. */
  readonly before: number;
  /** As `dayNumber` counts. */
  readonly day: number;
}

function readUses(value: unknown): Uses | undefined {
  const [count, before = count, day = 0] = (Array.isArray(value) ? value : [value]).map(wholeNumber);
  return count === undefined ? undefined : { count, before: before ?? count, day };
}

const usage = rankedMap<Uses>({
  key: 'services.usage',
  limit: 30,
  rank: ({ count }) => count,
  read: readUses,
  toJson: ({ count, before, day }) => [count, before, day],
});

/**
 * Uses by route until this morning: what is arranged by them stands still for a day, where the finger expects it. Set it to
 * a route to count one more.
 */
export const servicesUsageProvider = atom(
  (get): ReadonlyMap<string, number> => {
    const today = dayNumber(get(todayProvider));
    return new Map([...get(usage)].map(([route, { count, before, day }]) => [route, day === today ? before : count]));
  },
  (_get, set, route: string) => {
    const today = dayNumber(now());
    set(usage, route, (held = { count: 0, before: 0, day: today }) => ({
      count: held.count + 1,
      before: held.day === today ? held.before : held.count,
      day: today,
    }));
  },
);
