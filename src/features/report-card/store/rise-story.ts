// A rank that has risen is told on home for a week.
import { atom } from 'jotai';
import { freshRiseProvider } from '#core/live/rank.ts';
import { VarnuRank } from '#core/model/enums.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { rankNames } from '#core/model/rank.ts';
import type { HomeStory } from '#core/model/story.ts';
import { words } from '#core/model/words.ts';
import type { StorySource } from '#core/navigation/index.ts';
import { textsProvider } from '#core/state/language.ts';

/**
 * Gives either no story or exactly one. Pressing its action carries the rank to the "share:rank"
 * opener of this feature, which accepts only a payload that is a known rank.
 */
const riseStoryProvider = atom((get): readonly HomeStory[] => {
  const rise = get(freshRiseProvider);
  // With no fresh rise the list is empty; how long a rise counts as fresh is decided by
  // freshRiseProvider.
  if (!rise) return [];
  const t = get(textsProvider);
  // Both names are translated once here, then put into the sentences of all three languages; only
  // the one in the chosen language is shown.
  const [reached, before] = [t(...rankNames[rise.rank]), t(...rankNames[rise.from])];
  // Rank and date together tell rises apart, so reaching the same rank again on another day makes
  // a story with a new id, while recomputing the same rise keeps the old one.
  const ref = `${rise.rank}:${isoDateText(rise.at)}`;
  return [
    {
      id: `rank.up:${ref}`,
      kind: 'insight',
      topic: 'rank.up',
      ref,
      tone: 'success',
      groupId: 'karnameh',
      kicker: t('درجه‌ی تازه', 'New rank', 'درجة جديدة'),
      title: t(`رسیدی به درجه‌ی ${reached}!`, `You reached ${reached}!`, `وصلت إلى درجة ${reached}!`),
      body: t(
        `یک پله بالاتر از ${before}؛ نظمِ این روزهات جواب داد.`,
        `One step above ${before} — your steady habits paid off.`,
        `خطوة أعلى من ${before} — عاداتك المنتظمة أثمرت.`,
      ),
      action: { label: t(...words.share), kind: 'share:rank', payload: rise.rank },
      priority: 60,
      series: [VarnuRank.indexOf(rise.rank)],
    },
  ];
});

/**
 * Handed to the app through the stories list of the feature.
 */
export const riseStory: StorySource = { place: 'installments', stories: riseStoryProvider };
