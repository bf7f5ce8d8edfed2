// What a chart says to those who cannot see it.
import type { Texts } from '#core/model/language.ts';

/** Names the first, the last, the largest and the smallest of a series; of an empty one there is nothing to say. */
export function seriesSentence(t: Texts, values: readonly number[], describe: (index: number) => string): string {
  if (values.length === 0) return '';
  const largest = values.indexOf(values.reduce((most, value) => Math.max(most, value), Number.NEGATIVE_INFINITY));
  const smallest = values.indexOf(values.reduce((least, value) => Math.min(least, value), Number.POSITIVE_INFINITY));
  if (values[largest] === values[smallest]) {
    return t(
      `نمودار ${values.length} مقدار یکسان، ${describe(0)}`,
      `Chart of ${values.length} equal values, ${describe(0)}`,
      `مخطط من ${values.length} قيمة متساوية، ${describe(0)}`,
    );
  }
  const [first, last, most, least] = [0, values.length - 1, largest, smallest].map(describe);
  return t(
    `نمودار ${values.length} مقدار، از ${first} تا ${last}؛ بیشترین ${most}، کمترین ${least}`,
    `Chart of ${values.length} values, from ${first} to ${last}; highest ${most}, lowest ${least}`,
    `مخطط من ${values.length} قيمة، من ${first} إلى ${last}؛ الأعلى ${most}، والأدنى ${least}`,
  );
}

/** For a small chart without names and numbers. */
export function trendSentence(t: Texts, values: readonly number[]): string {
  const change = (values.at(-1) ?? 0) - (values[0] ?? 0);
  if (change > 0) return t('روند رو به بالا', 'Rising trend', 'اتجاه صاعد');
  if (change < 0) return t('روند رو به پایین', 'Falling trend', 'اتجاه هابط');
  return t('روند بی‌تغییر', 'Steady trend', 'اتجاه ثابت');
}
