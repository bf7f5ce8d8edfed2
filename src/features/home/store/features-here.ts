// Home comes before the other features. Their effects begin when all of them have arrived.
import { atom } from 'jotai';
import type { AppEffect } from '#core/navigation/index.ts';

export const areFeaturesHereProvider = atom(false);

export const noteFeatures: AppEffect = (store) => {
  store.set(areFeaturesHereProvider, true);
  return undefined;
};
