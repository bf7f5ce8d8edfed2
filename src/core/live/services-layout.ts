// How the person arranged the sections of the app, kept by the server for all their devices; and how often each section
// was opened on this one.
import { atom } from 'jotai';
import { isDoc } from '#core/model/record.ts';
import { rankedMap, wholeNumber } from '#core/state/ranked-map.ts';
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

const usage = rankedMap<number>({
  key: 'services.usage',
  limit: 30,
  rank: (uses) => uses,
  read: wholeNumber,
});

/** Uses by route, the most used first; set it to a route to count one more. */
export const servicesUsageProvider = atom(
  (get) => get(usage),
  (_get, set, route: string) => set(usage, route, (uses = 0) => uses + 1),
);
