// Feeds things.txt to the table by which titles are filed, and finds what was mistyped in it. The phone has no room for so many
// words.
import { readFileSync } from 'node:fs';
import { addThings, everydayWords } from '#core/model/filing/everyday-things.ts';
import { isSlipOf } from '../likeness.ts';
import { formsOf } from '../words/endings.ts';
import { keeping } from '../words/keeping.ts';
import type { Flow } from './entries.ts';

/** What brings money stands behind "= daramad". */
const [, ...kinds] = readFileSync(new URL('things.txt', import.meta.url), 'utf8').split(/^= /m);

for (const of of kinds) {
  const [kind = '', ...blocks] = of.split(/\n(?=\S)/);
  const rows = blocks.map((block) => {
    const [names, ...things] = block.trim().split('\n');
    const said = things.join(',').split(',');
    return `${names} | ${said.map((thing) => thing.trim().replaceAll(' ', '_')).join(' ')}`;
  });
  addThings(kind, rows.join('\n'));
}

/** Of shorter words a slip is mostly another word. */
const leastSlipped = 6;

const slipsIn = (flow: Flow) =>
  keeping((word): readonly string[] => {
    const forms = formsOf(word);
    const things = word.length < leastSlipped ? [] : [...everydayWords(flow)];
    return forms.some((form) => things.includes(form))
      ? forms
      : [...forms, ...things.filter((thing) => thing[0] === word[0] && isSlipOf(word, thing))];
  });
const slips = { hazine: slipsIn('hazine'), daramad: slipsIn('daramad') };

/** A word without its endings, and what it was to be: "cappucino". */
export const meantBy = (flow: Flow): ((word: string) => readonly string[]) => slips[flow];
