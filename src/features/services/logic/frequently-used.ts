// The sections that this device's person opens most.
import type { AppSection } from '#core/live/sections.ts';

const shownCount = 8;

/** What most households need, for who has opened nothing yet. */
const usual = [
  '/app/transactions',
  '/app/reports',
  '/app/budgets',
  '/app/calendar',
  '/app/chek',
  '/app/hadaf',
  '/app/talab',
  '/app/dong',
];
const usualRank = ({ route }: AppSection) => (usual.includes(route) ? usual.indexOf(route) : usual.length);

/** Filled up with the usual ones, then with the others in their order. */
export const frequentlyUsed = (
  sections: readonly AppSection[],
  uses: ReadonlyMap<string, number>,
): readonly AppSection[] =>
  sections
    .toSorted(
      (one, other) => (uses.get(other.route) ?? 0) - (uses.get(one.route) ?? 0) || usualRank(one) - usualRank(other),
    )
    .slice(0, shownCount);
