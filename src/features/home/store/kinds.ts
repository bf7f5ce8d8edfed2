// Every kind of card that there is. Those of the first features are at hand with home itself, the others a moment later.
import { atom } from 'jotai';
import { type Feature, type HomeCard, registeredFeatures } from '#core/navigation/index.ts';
import { areFeaturesHereProvider } from '#core/navigation/registered-features.ts';
import { feature as accounts } from '#features/accounts/index.ts';
import { feature as transactions } from '#features/transactions/index.ts';
import { feature as home } from '../index.ts';
import { inCatalogueOrder } from '../logic/arrangement.ts';

const kindsIn = (features: readonly Feature[]) =>
  inCatalogueOrder(features.flatMap(({ homeCards }) => homeCards ?? []));

export const firstKinds: readonly HomeCard[] = kindsIn([home, accounts, transactions]);

/** Undefined until every feature has told its own. */
export const allKindsProvider = atom((get) =>
  get(areFeaturesHereProvider) ? kindsIn(registeredFeatures()) : undefined,
);

/** By their keys, as far as they are known. */
export const kindsProvider = atom(
  (get): ReadonlyMap<string, HomeCard> =>
    new Map((get(allKindsProvider) ?? firstKinds).map((kind) => [kind.key, kind])),
);
