// The sections that this device's person opens most.
import type { AppSection } from '#core/live/sections.ts';

const shownCount = 8;

/** Filled up with the others in their order. */
export const frequentlyUsed = (
  sections: readonly AppSection[],
  uses: ReadonlyMap<string, number>,
): readonly AppSection[] =>
  sections.toSorted((one, other) => (uses.get(other.route) ?? 0) - (uses.get(one.route) ?? 0)).slice(0, shownCount);
