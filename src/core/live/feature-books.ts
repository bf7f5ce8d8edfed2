// What the features know of how the household stands, beyond its records: balances, budgets, shares in groups.
import { atom } from 'jotai';
import type { Books } from '#core/model/advice/books.ts';
import { areFeaturesHereProvider, registeredFeatures } from '#core/navigation/registered-features.ts';

export const featureBooksProvider = atom((get): Partial<Books> => {
  // They may arrive after the first page has begun.
  get(areFeaturesHereProvider);
  const known = registeredFeatures().flatMap(({ books }) => (books ? get(books) : []));
  return Object.assign({}, ...known);
});
