// Whether it was heard surely enough to answer: one form, some to choose from, or none.
import type { Heard } from './ear/hear.ts';
import { forms } from './forms.ts';

type Share = Heard['forms'][number];

/** From there on it is answered, since a wrong answer costs as much as five questions. */
const surely = 0.8;
const leastOffered = 0.05;
const mostOffered = 4;

/** Without a name these tell all of that side, and with one all of that person. */
const sides: Readonly<Record<string, string>> = { 'owing.one': 'owing.all', 'owed.one': 'owed.all' };

/** Sisters count as one, since each tells what the others would. Of what is written down none stands for another. */
export const groupOf = (form: string): string =>
  /^[td]\./.test(form) ? form : (sides[form] ?? forms.get(form)?.group ?? form);

const sumOf = (all: readonly { readonly share: number }[]): number => all.reduce((sum, { share }) => sum + share, 0);

/** @returns the likeliest first; only one where that is sure */
export function decide(heard: Heard['forms']): readonly Share[] {
  const all = sumOf(heard);
  const groups = [...Map.groupBy(heard, ({ form }) => groupOf(form)).values()]
    .map((sisters) => ({ form: sisters[0]!.form, share: sumOf(sisters) / all }))
    .sort((a, b) => b.share - a.share);
  const [first] = groups;
  if (!first || first.share >= surely) return groups.slice(0, 1);
  return groups.slice(0, mostOffered).filter(({ share }) => share >= leastOffered);
}

/**
 * What is still open when the books answer only some of what was offered.
 * @returns whether the first is less likely meant than not, too
 */
export function stillOpen<One extends { readonly share: number }>(
  answered: readonly One[],
  offered: readonly One[],
): readonly [open: readonly One[], isDoubtful: boolean] {
  const [first] = answered;
  if (!first) return [answered, false];
  const likelihood = first.share / (1 - sumOf(offered) + sumOf(answered));
  return [likelihood >= surely ? [first] : answered, likelihood < 0.5];
}
