// Whether it was heard surely enough to answer: one form, some to choose from, or none.
import type { Heard } from './ear/hear.ts';
import { forms } from './forms.ts';

/** So many times as sure as the next one. */
const surely = 4;
const leastOffered = 0.1;
const mostOffered = 3;

/** Sisters count as one, since each tells what the others would. */
export function decide(heard: Heard['forms']): readonly string[] {
  const groups = [...Map.groupBy(heard, ({ form }) => forms.get(form)?.group ?? form).values()]
    .map((sisters) => ({ form: sisters[0]!.form, share: sisters.reduce((sum, { share }) => sum + share, 0) }))
    .sort((a, b) => b.share - a.share);
  const [first, second] = groups;
  if (first && first.share >= surely * (second?.share ?? 0)) return [first.form];
  return groups.slice(0, mostOffered).flatMap(({ form, share }) => (share >= leastOffered ? form : []));
}
