// The stories of home: short slides of what matters today, made by every feature from its own records. Their texts are
// finished, in the language in use, with amounts covered while the person hides them.
import type { VarnuStoryFrame, VarnuStoryGroupId, VarnuStoryKind, VarnuStoryTone, VarnuStoryTrend } from './enums.ts';
import type { ExplainRow } from './explanation.ts';
import type { When } from './jalali.ts';

/** What a button does: `runAction` takes it. */
export interface StoryAction {
  readonly label: string;
  /** An address outside the app. */
  readonly url?: string;
  /** A kind that some feature opens, such as "explain:pulse", or a location of the app. */
  readonly kind?: string;
  readonly payload?: unknown;
}

/** What the assistant can be asked about it. */
export interface StoryQuestion {
  readonly text: string;
  /** What it is about, such as "report", "hadaf" or the code of an insight. */
  readonly topic: string;
  readonly subjectId?: string;
  /** Names the subject; the kicker does without it. */
  readonly label?: string;
}

/** What a category costs this month beside what it usually does, as one reason for the story. */
export interface StoryReason {
  readonly label: string;
  readonly amount: number;
  readonly amountText: string;
  readonly usual?: number;
  readonly usualText?: string;
}

/** One thing to do about it. */
export interface StoryStep {
  readonly key: string;
  readonly title: string;
  /** What it is worth, as a written amount. */
  readonly value?: string;
  readonly note?: string;
  readonly action?: StoryAction;
}

/** Between which amounts an estimate lies. */
export interface InsightRange {
  readonly low: number;
  readonly mid: number;
  readonly high: number;
  readonly lowText: string;
  readonly midText: string;
  readonly highText: string;
}

export interface HomeStory {
  /** Known to the device as seen, so it stays the same from day to day: "month.close:1405-09". */
  readonly id: string;
  readonly kind: VarnuStoryKind;
  /** What it is about, such as "month.close"; together with `ref` it is what a person dismisses. */
  readonly topic: string;
  /** Which one of its topic: an article, a month, a goal. */
  readonly ref?: string;
  readonly tone: VarnuStoryTone;
  /** The few words above the title. */
  readonly kicker: string;
  /** The main sentence. */
  readonly title: string;
  readonly body?: string;
  /** The big number of the slide. */
  readonly figure?: string;
  readonly trend?: VarnuStoryTrend;
  /** An emoji. */
  readonly badge?: string;
  /** Chooses icon and picture; without it the kind does. */
  readonly iconKey?: string;
  readonly action?: StoryAction;
  readonly question?: StoryQuestion;
  readonly facts?: readonly ExplainRow[];
  /** From 0 to 99, among stories that matter as much. */
  readonly priority?: number;
  /** An insight or alert that comes before all others. */
  readonly important?: boolean;
  /** Topics about which this one says more: other stories about them are left out. */
  readonly replaces?: readonly string[];
  /** Of all stories with the same key only the best is shown. */
  readonly dedupeKey?: string;
  /** Told anew each day: it does not rest after it was shown, but stays away once it was waved away. */
  readonly isDaily?: boolean;
  /** The group in which it is shown; without it the kind decides. */
  readonly groupId?: VarnuStoryGroupId;

  /** Stands in for the kicker on slides with a painted scene. */
  readonly heading?: string;
  readonly caption?: string;
  /** A few words beside the figure. */
  readonly chip?: string;
  /** The bars of a small chart and what stands at each. */
  readonly series?: readonly number[];
  readonly seriesLabels?: readonly string[];
  /** What each part of the series is, by the icons of categories. */
  readonly seriesIcons?: readonly string[];
  /** From 0 to 1. */
  readonly progress?: number;
  readonly dueAt?: When;
  readonly domain?: string;
  /** The figure is a guess. */
  readonly approximate?: boolean;
  readonly lowConfidence?: boolean;
  readonly range?: InsightRange;

  readonly imageUrl?: string;
  readonly publishedAt?: When;
  readonly tags?: readonly string[];
  readonly readingMinutes?: number;

  /** "fact" without it. */
  readonly frame?: VarnuStoryFrame;
  /** Shown right after this one: why it is so, and what can be done. */
  readonly slides?: readonly HomeStory[];
  readonly reasons?: readonly StoryReason[];
  readonly steps?: readonly StoryStep[];
  /** When the plan of the steps is reached. */
  readonly horizon?: StoryStep;
}

/** Of stories that matter equally, those of the earlier place win. */
export const storyPlaces = [
  'pulse',
  'insights',
  'dues',
  'notices',
  'week',
  'checkin',
  'moments',
  'months',
  'goals and budgets',
  'plan',
  'installments',
  'suggestions',
  'discoveries',
  'articles',
] as const;
export type StoryPlace = (typeof storyPlaces)[number];
