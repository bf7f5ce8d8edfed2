// Which of the offered stories are shown today, and in which order: by what matters, by what was seen, and by what the
// person waved away.
import { dayMs, dayNumber } from '#core/model/day-number.ts';
import type { HelpfulClass, VarnuStoryGroupId, VarnuStoryKind, VarnuStoryTier } from '#core/model/enums.ts';
import type { HomeStory } from '#core/model/story.ts';
import type { CardInteraction } from '#core/state/seen-cards.ts';

export interface StoryGroup {
  readonly id: VarnuStoryGroupId;
  /** The best first, each with the slides that follow it. */
  readonly stories: readonly HomeStory[];
}

/**
 * All that the ranking knows besides the stories. The time is handed in too, so equal input gives
 * equal output.
 */
export interface RankingFacts {
  readonly now: number;
  readonly hasTransactions: boolean;
  /** By the key that `cardKeyOf` gives. */
  readonly interactions: ReadonlyMap<string, CardInteraction>;
  /**
   * Asked for the classes other than `critical`.
   */
  readonly isResting: (adviceClass: HelpfulClass) => boolean;
  readonly isSeen: (storyId: string) => boolean;
}

type Tier = Exclude<VarnuStoryTier, 'pishrafte'>;

/**
 * The steps are 100 wide and a priority ends at 99, so priority alone cannot carry a story into
 * the next tier: a useful one reaches 499, an important one begins at 500.
 */
const tierWeights: Readonly<Record<Tier, number>> = { important: 500, useful: 400, discovery: 300, article: 200 };
/**
 * Counts for the place of the group and not for the order of stories inside it.
 */
const groupBonus: Readonly<Partial<Record<VarnuStoryGroupId, number>>> = { today: 60, due: 30 };
const groupCaps: Readonly<Partial<Record<VarnuStoryGroupId, number>>> = { discovery: 2, article: 3 };
const mostInGroup = 5;
const mostGroups = 5;
/**
 * Comes on top of the capped priority, so a tagged article can pass a discovery: 200 + 60 + 50 =
 * 310 against 300.
 */
const bonusOfTag = 50;

const articleAge = 14 * dayMs;
const dismissedFor = 90 * dayMs;
/**
 * After a showing that was followed by a tap; without a tap the longer rest below applies.
 */
const restOfUsed = dayMs;
const restOfOthers = 3 * dayMs;

const classes: Readonly<Record<VarnuStoryKind, HelpfulClass>> = {
  alert: 'critical',
  insight: 'useful',
  discovery: 'discovery',
  article: 'discovery',
  pishrafte: 'promotional',
};
export const adviceClassOf = ({ kind }: Pick<HomeStory, 'kind'>): HelpfulClass => classes[kind];

export const cardKeyOf = ({ topic, ref = '' }: Pick<HomeStory, 'topic' | 'ref'>): string => `${topic}|${ref}`;

/**
 * The group of a story that names none itself.
 */
const groups: Readonly<Record<VarnuStoryKind, VarnuStoryGroupId>> = {
  alert: 'alert',
  insight: 'month',
  discovery: 'discovery',
  article: 'article',
  pishrafte: 'pishrafte',
};

/** Bad news is no achievement, whoever tells it. */
export function groupOf({ groupId, kind, tone }: Pick<HomeStory, 'groupId' | 'kind' | 'tone'>): VarnuStoryGroupId {
  const group = groupId ?? groups[kind];
  return group === 'karnameh' && (tone === 'danger' || tone === 'warning') ? 'alert' : group;
}

/**
 * Undefined for `pishrafte`, which then scores by its priority alone and stays below the tiers.
 */
function tierOf({ kind, important }: HomeStory): Tier | undefined {
  if (kind === 'pishrafte') return;
  if (kind === 'discovery' || kind === 'article') return kind;
  return important ? 'important' : 'useful';
}

/** A story keeps its place for the whole day on which it was first shown; then it rests. */
function isResting(story: HomeStory, card: CardInteraction, now: number): boolean {
  // With these defaults a card without a tap counts as not used since it was last shown, and one
  // without a first showing today falls back to the last showing.
  const { dismissed, ignoredUntil = 0, lastShown, firstShownToday = lastShown, lastTapped = 0 } = card;
  if (dismissed !== undefined && now - dismissed < dismissedFor) return true;
  if (now < ignoredUntil) return true;
  // Stands after the two checks above, so alerts and daily stories can still be dismissed or
  // ignored; they are merely spared the rest that follows a showing. Past this line `lastShown` is
  // known, which the assertion below relies on.
  if (adviceClassOf(story) === 'critical' || story.isDaily || lastShown === undefined) return false;
  if (dayNumber(firstShownToday!) === dayNumber(now)) return false;
  // Shown 30 hours ago and tapped afterwards, a story is back, as one day has passed; without the
  // tap it waits for three days.
  return now - lastShown < (lastTapped < lastShown ? restOfOthers : restOfUsed);
}

function isOutdated({ kind, publishedAt }: HomeStory, { lastTapped }: CardInteraction, now: number): boolean {
  if (kind !== 'article') return false;
  // One tap at any time retires an article for good, unlike other stories, which come back after a
  // rest.
  return lastTapped !== undefined || publishedAt === undefined || now - +new Date(publishedAt) > articleAge;
}

/** Written with other letters or without the half-space it is the same word. */
const plainTag = (tag: string): string =>
  tag
    .toLowerCase()
    .replace(/[\s\u200c]/g, '')
    .replaceAll('ي', 'ی')
    .replaceAll('ك', 'ک');

const isTagged = ({ tags = [] }: HomeStory, wanted: ReadonlySet<string>) =>
  tags.some((tag) => wanted.has(plainTag(tag)));

/**
 * Stands in for a story without a card: nothing was dismissed, shown or tapped, so it does not
 * rest.
 */
const never: CardInteraction = {};

/** The best first; among equals the one that was offered earlier. */
function scored(stories: readonly HomeStory[], facts: RankingFacts) {
  const { now, hasTransactions, interactions } = facts;
  // What the month tells of is worth reading about.
  const wanted = new Set(stories.flatMap(({ kind, tags = [] }) => (kind === 'article' ? [] : tags.map(plainTag))));
  return stories
    .filter((story) => {
      const card = interactions.get(cardKeyOf(story)) ?? never;
      const adviceClass = adviceClassOf(story);
      if (story.kind === 'insight' && !hasTransactions) return false;
      if (adviceClass !== 'critical' && facts.isResting(adviceClass)) return false;
      return !isResting(story, card, now) && !isOutdated(story, card, now);
    })
    .map((story) => {
      const tier = tierOf(story);
      const bonus = story.kind === 'article' && isTagged(story, wanted) ? bonusOfTag : 0;
      // Kept within 0 and 99, and a missing priority is 0. Without the upper limit a large value
      // would break through the tiers.
      const priority = Math.min(99, Math.max(0, story.priority ?? 0));
      return { story, score: (tier ? tierWeights[tier] : 0) + priority + bonus };
    })
    .sort((one, other) => other.score - one.score);
}

/** What two stories may not have in common. */
function marksOf({ id, topic, ref = '', dedupeKey, title, dueAt }: HomeStory): readonly string[] {
  // Titles that differ only in spacing count as one; an empty title gives no mark, or all stories
  // without one would be doubles.
  const words = title.trim().replace(/\s+/g, ' ');
  return [
    `id ${id}`,
    `card ${topic}|${ref}`,
    ...(dedupeKey ? [`key ${dedupeKey}`] : []),
    // Two cheques for one payee are two stories.
    ...(words && dueAt === undefined ? [`title ${words}`] : []),
  ];
}

/**
 * Takes the stories from the best score down, drops doubles, and fills the groups up to their
 * limits. Then the groups are ordered, those with something unseen first, and cut to five.
 */
export function rankStories(stories: readonly HomeStory[], facts: RankingFacts): readonly StoryGroup[] {
  const taken = new Set<string>();
  const byGroup = new Map<VarnuStoryGroupId, { readonly best: number; readonly stories: HomeStory[] }>();
  for (const { story, score } of scored(stories, facts)) {
    const marks = marksOf(story);
    const isDouble = marks.some((mark) => taken.has(mark));
    // The marks of a double are taken as well, so likeness is passed on: if B shares a key with A,
    // and C a title with B, then C goes too.
    for (const mark of marks) taken.add(mark);
    if (isDouble) continue;
    const id = groupOf(story);
    // The first story of a group has its highest score, because they arrive sorted; `best`
    // therefore needs no update later.
    const group = byGroup.get(id) ?? { best: score + (groupBonus[id] ?? 0), stories: [] };
    byGroup.set(id, group);
    if (group.stories.length < (groupCaps[id] ?? mostInGroup)) group.stories.push(story);
  }
  // Whether a group has something unseen is asked of its stories and not of their slides. Groups
  // that are equal in both respects keep the order in which they were first met.
  return [...byGroup]
    .map(([id, { best, stories: kept }]) => ({
      id,
      best,
      stories: kept.flatMap((story) => [story, ...(story.slides ?? [])]),
      hasUnseen: kept.some((story) => !facts.isSeen(story.id)),
    }))
    .sort((one, other) => Number(other.hasUnseen) - Number(one.hasUnseen) || other.best - one.best)
    .slice(0, mostGroups)
    .map(({ id, stories: kept }) => ({ id, stories: kept }));
}
