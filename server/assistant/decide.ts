// Whether it was heard surely enough to answer: one form, some to choose from, or none.
import type { Heard } from './ear/hear.ts';
import { forms } from './forms.ts';

type Share = Heard['forms'][number];

/** From there on it is answered, since a wrong answer costs as much as five questions. */
const surely = 0.8;
const leastOffered = 0.05;
const mostOffered = 4;

/** Sisters count as one, since each tells what the others would. Of what is written down none stands for another. */
export const groupOf = (form: string): string => (/^[td]\./.test(form) ? form : (forms.get(form)?.group ?? form));

const sumOf = (all: readonly { readonly share: number }[]): number => all.reduce((sum, { share }) => sum + share, 0);

/** Where more speaks for all, what is owed to one tells nothing else: nobody was named. */
const ofOne: Readonly<Record<string, string>> = { 'owing.all': 'owing.one', 'owed.all': 'owed.one' };

function shareOf(sisters: Heard['forms'], heard: Heard['forms']): number {
  const share = sumOf(sisters);
  const one = heard.find(({ form }) => form === ofOne[sisters[0]!.form])?.share ?? 0;
  return one < share ? share + one : share;
}

/** @returns the likeliest first; only one where that is sure */
export function decide(heard: Heard['forms']): readonly Share[] {
  const all = sumOf(heard);
  const groups = [...Map.groupBy(heard, ({ form }) => groupOf(form)).values()]
    .map((sisters) => ({ form: sisters[0]!.form, share: shareOf(sisters, heard) / all }))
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
