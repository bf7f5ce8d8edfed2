// Whether it was heard surely enough to answer: one form, some to choose from, or none.
import type { Heard } from './ear/hear.ts';
import { forms } from './forms.ts';

type Share = Heard['forms'][number];

/** So many times as sure as the next one. */
const surely = 4;
const leastOffered = 0.1;
const mostOffered = 3;

/** @param all the likeliest first; only the first of them where nothing else comes near it */
export const sureOf = <T extends { readonly share: number }>(all: readonly T[]): readonly T[] =>
  all.length > 1 && all[0]!.share >= surely * all[1]!.share ? all.slice(0, 1) : all;

/** Sisters count as one, since each tells what the others would. Of what is written down none stands for another. */
const groupOf = (form: string): string => (/^[td]\./.test(form) ? form : (forms.get(form)?.group ?? form));

export function decide(heard: Heard['forms']): readonly Share[] {
  const groups = [...Map.groupBy(heard, ({ form }) => groupOf(form)).values()]
    .map((sisters) => ({ form: sisters[0]!.form, share: sisters.reduce((sum, { share }) => sum + share, 0) }))
    .sort((a, b) => b.share - a.share);
  const sure = sureOf(groups);
  return sure.length === 1 ? sure : sure.slice(0, mostOffered).filter(({ share }) => share >= leastOffered);
}
