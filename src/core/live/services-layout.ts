// How the person arranged the sections of the app, kept by the server for all their devices; and how often each section
// was opened on this one.
import { atom } from 'jotai';
import { isDoc } from '#core/model/record.ts';
import { accepted, apiClientProvider, guardApiCall } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { rankedMap, wholeNumber } from '#core/state/ranked-map.ts';
import type { ServicesLayout } from './sections.ts';
import { settingsSnapshot } from './server-snapshot.ts';

const routesIn = (value: unknown): readonly string[] =>
  Array.isArray(value) ? value.filter((route) => typeof route === 'string') : [];

const usualLayout: ServicesLayout = { order: [], nav: [] };

function readLayout(value: unknown): ServicesLayout {
  if (!isDoc(value) || !Array.isArray(value.order)) return usualLayout;
  return { order: routesIn(value.order), nav: routesIn(value.nav) };
}

const readAnswer = (value: unknown) =>
  isDoc(value) && value.hasPrefs === true ? readLayout(value.layout) : usualLayout;

/** What the server says of it; its value stays undefined until something is known. */
export const servicesLayoutSnapshot = settingsSnapshot('services.layout', readLayout, (client) =>
  guardApiCall(readAnswer, () => client.get('/services-layout')),
);

/** The layout in effect, also while none is known. */
export const servicesLayoutProvider = atom((get) => get(servicesLayoutSnapshot).value ?? usualLayout);

/** Shows the person's arrangement at once and gives it to the server; false when that did not take it. */
export async function saveServicesLayout(layout: ServicesLayout): Promise<boolean> {
  const store = appStore();
  void store.set(servicesLayoutSnapshot, { value: layout });
  const { order, nav } = layout;
  const body = { layout: nav.length > 0 ? { order, nav } : { order } };
  return (await guardApiCall(accepted, () => store.get(apiClientProvider).request('/services-layout', body))).ok;
}

/** Back to the usual arrangement; false when the server did not take it. */
export async function resetServicesLayout(): Promise<boolean> {
  const store = appStore();
  const reset = await guardApiCall(accepted, () => store.get(apiClientProvider).request('/services-layout/reset', {}));
  if (reset.ok) await store.set(servicesLayoutSnapshot, 'now');
  return reset.ok;
}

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
