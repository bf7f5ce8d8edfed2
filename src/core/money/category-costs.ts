// What each category costs this month, worked out once for all stories that look for a way to spend less.
import { atom } from 'jotai';
import { type CategoryCost, categoryCosts } from '#core/model/advice/category-costs.ts';
import { recentFactsProvider } from './advice.ts';

const none: readonly never[] = [];

/** The dearest first; empty while it is not known. */
export const categoryCostsProvider = atom((get): readonly CategoryCost[] => {
  const facts = get(recentFactsProvider);
  return facts ? categoryCosts(facts) : none;
});
