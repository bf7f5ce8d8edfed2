// How well the transactions of the last months are sorted, as a score of 100, and what lowers it.

import { ageOf, isSorted, type SuggestEngine } from '#core/model/filing/history.ts';
import type { DataAccuracy } from '#core/model/insights/report.ts';
import { roundAway } from '#core/model/round.ts';
import { scatteredTitles } from './tidy.ts';

const fewest = 10;
const oldest = 90;

/**
 * Undefined where there is too little to judge.
 * @param explained by a cheque, a debt or another record: they need no category that tells what they were for
 */
export function dataAccuracyOf(
  engine: SuggestEngine,
  explained: Pick<ReadonlySet<string>, 'has'>,
): DataAccuracy | undefined {
  const recent = engine.history.filter((item) => {
    const age = ageOf(engine, item);
    return age >= 0 && age <= oldest && item.transaction.transactionType !== 'enteghal';
  });
  if (recent.length < fewest) return;
  const unsorted = recent.filter((item) => !isSorted(engine, item) && !explained.has(item.transaction.id));
  const misc = unsorted.filter(({ transaction }) => transaction.categoryId).length;
  const titles = scatteredTitles(engine);
  recent.forEach(titles.add);
  const scattered = titles.proposals().reduce((sum, { toMove }) => sum + toMove.length, 0);
  const reasons = [
    { code: 'uncategorised', count: unsorted.length - misc },
    { code: 'misc', count: misc },
    { code: 'inconsistent', count: scattered },
  ];
  const faults = unsorted.length + scattered;
  return {
    score: Math.max(0, roundAway(100 - (faults * 100) / recent.length)),
    reasons: reasons.filter(({ count }) => count > 0).sort((a, b) => b.count - a.count),
  };
}
