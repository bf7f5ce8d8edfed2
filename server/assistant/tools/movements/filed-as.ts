// What people ask about and never wrote down by that name: "کتونی" went where the household files its clothes.
import { everydayThings } from '#core/model/filing/everyday-things.ts';
import { matchNames } from '#core/model/filing/suggest-from-names.ts';
import type { Basis } from '#server/features/plan/basis.ts';
import type { Question } from '../../question.ts';
import type { Word } from '../../words/spelling.ts';
import { readingsOf } from '../title-runs.ts';
import { examplesFrom } from './examples.ts';
import { ofCategory, ofTitles, type Picked } from './pick.ts';
import { unwrittenIn } from './unwritten.ts';

/** A category that is called so, or that holds such things for sure. */
const sure = 3;

/** Words that stand side by side are one thing: "دندون پزشکی". */
function runsOf(reading: Question['reading']): readonly (readonly Word[])[] {
  const { words, unknown } = reading;
  const runs: Word[][] = [];
  // "کادوی عروسی" is a present.
  const behind = unwrittenIn(reading, []);
  for (const word of unknown) {
    if (behind.includes(word)) continue;
    const last = runs.at(-1)?.at(-1);
    if (last && words.indexOf(word) === words.indexOf(last) + 1) runs.at(-1)!.push(word);
    else runs.push([word]);
  }
  return runs;
}

/** "بلیط سینما" is filed as the cinema. */
const ofNext = /^(?:بلیط|بلیت|tickets?)$/;
/** "سینما چند بود بلیطش" */
const ofLast = /^(?:بلیط|بلیت)(?:ش|اش|شون|هاش)$/;
const isOfNext = ({ words, pieces }: Question['reading'], [word, ...others]: readonly Word[]): boolean =>
  others.length === 0 &&
  ((ofNext.test(word!.word) && pieces.some(({ from }) => from === words.indexOf(word!) + 1)) ||
    (ofLast.test(word!.word) && pieces.length > 0));

/** "جریمه رانندگی": all that it costs to get about tells nothing of a fine. */
export const holdsOthers = ({ categories }: Basis, id: string): boolean =>
  [...categories.values()].some(({ parentId }) => parentId === id);

const joins = new Set(['و', 'and']);
/** "نان و سیگار": one of several things. */
const isListed = ({ words, text }: Question['reading'], run: readonly Word[]): boolean => {
  const [first, last] = [words.indexOf(run[0]!), words.indexOf(run.at(-1)!)];
  const gap = text.slice(words[first - 1]?.to ?? 0, run[0]!.from);
  return joins.has(words[first - 1]?.word ?? '') || joins.has(words[last + 1]?.word ?? '') || /[،,]/.test(gap);
};

export function filedAs(question: Question, flow: 'hazine' | 'daramad'): readonly Picked[] {
  const { basis, reading } = question;
  const own = [...basis.categories.values()].filter(({ type }) => type === flow);
  const found = new Map<string, { readonly pick: Picked; readonly said: string[]; readonly isListed: boolean }>();
  const examples = examplesFrom(question);
  for (const run of runsOf(reading)) {
    if (reading.words.indexOf(run[0]!) >= examples || isOfNext(reading, run)) {
      for (const word of run) question.take(word);
      continue;
    }
    const tokens = run.map(({ word }) => word);
    if (everydayThings(flow, tokens, readingsOf).length === 0) continue;
    const said = reading.text.slice(run[0]!.from, run.at(-1)!.to);
    const [match] = matchNames(own, { kind: flow, title: said }, tokens, readingsOf);
    if (!match || match.score < sure) continue;
    for (const word of run) question.take(word);
    const held = found.get(match.id);
    if (held) held.said.push(said);
    else {
      const pick = holdsOthers(basis, match.id)
        ? { ...ofTitles(said, []), isNever: true as const }
        : ofCategory(basis, basis.categories.get(match.id)!);
      found.set(match.id, { pick, said: [said], isListed: isListed(reading, run) });
    }
  }
  return [...found.values()].map(({ pick, said, isListed }) => ({
    ...pick,
    isListed,
    unsaid: said.join(basis.t('» و «', '” and “', '» و«')),
  }));
}
