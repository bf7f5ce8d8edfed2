// The features that this run of the app has. The app names them once, before any of their pages or effects begins, so
// that core can ask what they add without importing one of them.
import { atom } from 'jotai';
import type { AppEffect, Feature } from './feature.ts';

let features: readonly Feature[] = [];

export function registerFeatures(all: readonly Feature[]) {
  features = all;
}

export const registeredFeatures = () => features;

/** Home comes before the other features. Their effects begin when all of them have arrived. */
export const areFeaturesHereProvider = atom(false);

export const noteFeatures: AppEffect = (store) => {
  store.set(areFeaturesHereProvider, true);
  return undefined;
};

/** What some feature keeps under this name in one of its tables. */
export function findInFeatures<T>(
  tableOf: (feature: Feature) => Readonly<Record<string, T>> | undefined,
  name: string,
): T | undefined {
  const table = features.map(tableOf).find((entries) => entries && Object.hasOwn(entries, name));
  return table?.[name];
}
