// "تا اردیبهشت به نود میلیون می‌رسیم؟", "ماهی ۶ جای ۹ تومن": which figures of a sentence only name a goal or what was planned before.
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { goalsFor } from '#server/features/advice/goals.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Piece } from '../household.ts';
import type { Reading } from '../reading.ts';
import { costOf } from '../tools/cost.ts';
import { wordSet } from '../words/spelling.ts';
import { signsIn } from './signs.ts';

/**
 * Figures that don't state a new sum are taken out of a reading in two passes, each giving a copy.
 * First go those that a word for "instead" precedes, then the first whose cost equals the target
 * of exactly one open goal. Where the sentence names that goal the figure is just dropped;
 * otherwise the figure's own words become a piece that names the goal.
 */
type Figure = Reading['amounts'][number] | Reading['counts'][number];

const instead = wordSet('جای بجای به‌جای عوض instead بدل');

/**
 * Figures are matched by identity, so they have to be the very objects of this reading.
 */
const without = (reading: Reading, figures: readonly Figure[]): Reading => ({
  ...reading,
  amounts: reading.amounts.filter((one) => !figures.includes(one)),
  counts: reading.counts.filter((one) => !figures.includes(one)),
});

/** "به جای ماهی ۹ میلیون ۱۲ میلیون" */
function replacedIn({ words, amounts, counts }: Reading): readonly Figure[] {
  const figures: readonly Figure[] = [...amounts, ...counts];
  // A lone figure stays even after "instead", as nothing else would be left to take its place.
  if (figures.length < 2) return [];
  // With one word to each token, "به جای ماهی ۹ میلیون ۱۲ میلیون" has 9 at word 3, and words 0 to
  // 2 hold "جای": dropped. 12 at word 5 looks back on words 2 to 4 and stays.
  return figures.filter(({ from }) =>
    words.slice(Math.max(from - mostBetween, 0), from).some(({ word }) => instead.has(word)),
  );
}
/** "به جای ماهی حدود ۹ میلیون" */
const mostBetween = 3;

const saving = ['inTime', 'aside'];

/** What a goal costs names it, where nothing else does. */
export function withGoalSums(given: Reading, basis: Basis): Reading {
  const reading = without(given, replacedIn(given));
  const figures: readonly Figure[] = [...reading.amounts, ...reading.counts];
  if (figures.length === 0) return reading;
  const signs = signsIn(reading);
  const named = new Set(
    reading.pieces.flatMap(({ named: full, parts }) =>
      [...full, ...parts].flatMap(({ kind, id }) => (kind === 'goal' ? id : [])),
    ),
  );
  if (named.size === 0 && !saving.some((sign) => signs.has(sign))) return reading;
  const goals = goalsFor(basis, basis.now).filter(({ goal }) => isOpenGoal(goal));
  for (const figure of figures) {
    // Priced alone, so that no other figure of the sentence enters its sum.
    const rials = costOf({
      ...reading,
      amounts: reading.amounts.filter((one) => one === figure),
      counts: reading.counts.filter((one) => one === figure),
    });
    // Two goals with the same target leave the figure as it is, even where one of them is named.
    const [meant, ...others] = goals.filter(({ value }) => value.target === rials);
    if (!meant || others.length > 0 || (named.size > 0 && !named.has(meant.goal.id))) continue;
    const rest = without(reading, [figure]);
    if (named.size > 0) return rest;
    const { id, onvan: name } = meant.goal;
    const { from, to } = figure;
    // Beside the name of anything else it is what that costs.
    if (reading.pieces.some((one) => from - one.to < mostBetween && one.from - to < mostBetween)) continue;
    const said = reading.text.slice(reading.words[from]!.from, reading.words[to - 1]!.to);
    const piece: Piece = { from, to, said, named: [{ kind: 'goal', id, name }], parts: [], titles: [] };
    return { ...rest, pieces: [...reading.pieces, piece] };
  }
  // Not the given reading: replaced figures stay out though no goal fitted.
  return reading;
}
