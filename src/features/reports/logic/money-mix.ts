// Into what the money of a period went, told of every ten tomans.
import type { NatureBucket } from '#core/model/enums.ts';
import type { Explanation } from '#core/model/explanation.ts';
import { formatPercent } from '#core/model/format.ts';
import { type AppLanguage, joinedList, textsIn } from '#core/model/language.ts';
import type { CategoryGroupTexts } from '#features/transactions/index.ts';

/** Ten parts for these sums: each gets one, and then whoever is furthest below its share. */
export function tenthsOf(sums: readonly number[]): readonly number[] {
  const total = sums.reduce((sum, part) => sum + part, 0);
  const tenths = sums.map(() => 1);
  for (let left = 10 - sums.length; left > 0; left--) {
    const missing = sums.map((sum, index) => (sum / total) * 10 - tenths[index]!);
    tenths[missing.indexOf(Math.max(...missing))]!++;
  }
  return tenths;
}

const smallestShare = 0.05;

/** Undefined where nothing was spent. */
export function moneyMixSentence(
  mix: Readonly<Record<NatureBucket, number>>,
  texts: CategoryGroupTexts,
  language: AppLanguage,
): Explanation | undefined {
  const total = Object.values(mix).reduce((sum, part) => sum + part, 0);
  if (total <= 0) return;
  const parts = (Object.entries(mix) as [NatureBucket, number][]).filter(([, sum]) => sum / total >= smallestShare);
  const tenths = tenthsOf(parts.map(([, sum]) => sum));
  return {
    text: texts.sentence(
      joinedList(
        textsIn[language],
        parts.map(([bucket], index) => `${texts.formatCount(tenths[index]!)} ${texts.labels[bucket]}`),
      ),
    ),
    tone: mix.debtStream / total > 0.4 ? 'watch' : 'neutral',
    rows: parts.map(([bucket, sum]) => ({
      label: texts.labels[bucket],
      value: `${texts.formatAmount(sum)} · ${formatPercent((sum / total) * 100, language)}`,
    })),
    emoji: texts.icon,
  };
}
