// Which areas grew: those of which no change is known stand last, the most used of them first.
import type { AreaUse } from './reports.ts';

export const byGrowth = (areas: readonly AreaUse[], leastFirst: boolean): readonly AreaUse[] =>
  areas.toSorted(({ users: a }, { users: b }) => {
    if (a.deltaPct === null || b.deltaPct === null) {
      return a.deltaPct === b.deltaPct ? b.value - a.value : a.deltaPct === null ? 1 : -1;
    }
    return leastFirst ? a.deltaPct - b.deltaPct : b.deltaPct - a.deltaPct;
  });
