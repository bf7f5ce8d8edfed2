// The features that this run of the app has. The app names them once, before any of their pages or effects begins, so
// that core can ask what they add without importing one of them.
import type { Feature } from './feature.ts';

let features: readonly Feature[] = [];

export function registerFeatures(all: readonly Feature[]) {
  features = all;
}

export const registeredFeatures = () => features;

/** What some feature keeps under this name in one of its tables. */
export function findInFeatures<T>(
  tableOf: (feature: Feature) => Readonly<Record<string, T>> | undefined,
  name: string,
): T | undefined {
  const table = features.map(tableOf).find((entries) => entries && Object.hasOwn(entries, name));
  return table?.[name];
}
