// What the features know of how the household stands, beyond its records: balances, budgets, shares in groups.
import { atom } from 'jotai';
import type { Books } from '#core/model/advice/books.ts';
import { registeredFeatures } from '#core/navigation/index.ts';

export const featureBooksProvider = atom((get): Partial<Books> => {
  const known = registeredFeatures().flatMap(({ books }) => (books ? get(books) : []));
  return Object.assign({}, ...known);
});
