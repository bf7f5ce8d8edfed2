// Stories that say in one sentence what a figure means, with the numbers behind it.
import type { BiteTone, VarnuStoryTone } from './enums.ts';
import type { Explanation } from './explanation.ts';
import type { HomeStory } from './story.ts';

export const storyTones: Readonly<Record<BiteTone, VarnuStoryTone>> = {
  ok: 'success',
  watch: 'warning',
  risk: 'danger',
  neutral: 'neutral',
};

type Given = 'title' | 'tone' | 'facts' | 'badge' | 'id' | 'kind';

export interface FigureStory extends Omit<HomeStory, Given> {
  /** When or of what it is told: part of its name. */
  readonly time: string;
  readonly explanation: Explanation;
  /** What the sentence says, in raw figures: neither another language nor covered amounts make it a new story. */
  readonly says: readonly number[];
}

/** Changes that no one reads make no new story either. */
const roughly = (figure: number) => Number(figure.toPrecision(2));

export function storyOfFigure({ explanation, says, time, ...story }: FigureStory): HomeStory {
  const { text, tone, rows, emoji } = explanation;
  return {
    ...story,
    id: [story.topic, time, tone, ...says.map(roughly)].join(':'),
    kind: 'insight',
    tone: storyTones[tone],
    title: text,
    facts: rows,
    ...(emoji && { badge: emoji }),
  };
}
