// Stories that say in one sentence what a figure means, with the numbers behind it.
import type { BiteTone, VarnuStoryTone } from './enums.ts';
import type { Explanation } from './explanation.ts';
import type { HomeStory } from './story.ts';

const tones: Readonly<Record<BiteTone, VarnuStoryTone>> = {
  ok: 'success',
  watch: 'warning',
  risk: 'danger',
  neutral: 'neutral',
};

type Given = 'title' | 'tone' | 'facts' | 'badge' | 'id' | 'kind' | 'ref';

export interface FigureStory extends Omit<HomeStory, Given> {
  /** Which one of its topic. */
  readonly ref: string;
  readonly explanation: Explanation;
  /** What the sentence says, in raw figures: neither another language nor covered amounts make it a new story. */
  readonly says: readonly number[];
}

/** Changes that no one reads make no new story either. */
const roughly = (figure: number) => Number(figure.toPrecision(2));

export function storyOfFigure({ explanation, says, ...story }: FigureStory): HomeStory {
  const { text, tone, rows, emoji } = explanation;
  return {
    ...story,
    id: [story.topic, story.ref, tone, ...says.map(roughly)].join(':'),
    kind: 'insight',
    tone: tones[tone],
    title: text,
    facts: rows,
    ...(emoji && { badge: emoji }),
  };
}
