// The painted scene of a story, and what it may show: only what the story knows, and nothing against its sentence.
import { elapsedShare, placeInMonth } from '#core/model/budgets/month-place.ts';
import { toJalali, type When } from '#core/model/jalali.ts';
import type { HomeStory } from '#core/model/story.ts';
import { iconFromKey } from '#core/ui/fields/icon-keys.ts';
import type { SceneFacts } from '#core/ui/scenes/scene.ts';
import type { SceneName } from '#core/ui/scenes/scenes.ts';
import { sceneNameOf } from './story-looks.ts';

export interface StoryScene {
  readonly name: SceneName;
  readonly facts: SceneFacts;
}

/** Piles that rise, a sun over a full purse. */
const cheerful: ReadonlySet<SceneName> = new Set(['netWorth', 'safeWallet']);

/** Undefined where the icon has to do. */
export function storyScene(story: HomeStory, today: When): StoryScene | undefined {
  const name = sceneNameOf(story, today);
  const { tone, progress, series = [], seriesIcons, dueAt } = story;
  // A dial without its value would point somewhere all the same.
  if (name === 'budgetPace' && progress === undefined) return;
  const isBadNews = tone === 'warning' || tone === 'danger';
  if (!name || (isBadNews && cheerful.has(name))) return;
  return {
    name,
    facts: {
      tone,
      series: series.filter(Number.isFinite),
      ...(seriesIcons && { icons: seriesIcons.map(iconFromKey) }),
      elapsed: elapsedShare(placeInMonth(toJalali(today), today)),
      ...(progress !== undefined && { share: progress }),
      ...(dueAt !== undefined && { date: toJalali(dueAt) }),
    },
  };
}
