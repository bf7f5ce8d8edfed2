// What the person did with the stories and cards of home, so that they come at the right time or not again.
import { dayMs } from '#core/model/day-number.ts';
import { isDoc } from '#core/model/record.ts';
import { now } from '#core/platform/phone.ts';
import { rankedMap, wholeNumber } from './ranked-map.ts';

/** Times in epoch milliseconds and counts, with the short names under which they are stored. */
const members = {
  lastShown: 's',
  firstShownToday: 'f',
  lastTapped: 'a',
  dismissed: 'd',
  /** How many times in a row the card was left without using it. */
  ignoreStreak: 'i',
  ignoredUntil: 'iu',
  showCount: 'n',
} as const;
const names = Object.keys(members) as (keyof typeof members)[];

export type CardInteraction = { readonly [name in keyof typeof members]?: number };

/** By the key of the card, its code and what it is about: "advice.outcome|r1". */
export const cardInteractionStoreProvider = rankedMap<CardInteraction>({
  key: 'helpful.interaction',
  limit: 300,
  rank: ({ lastShown = 0 }) => lastShown,
  read: (value) =>
    isDoc(value) ? Object.fromEntries(names.map((name) => [name, wholeNumber(value[members[name]])])) : undefined,
  toJson: (card) => Object.fromEntries(names.map((name) => [members[name], card[name] || undefined])),
});

const storiesSeenFor = 30 * dayMs;

/** When each story was first seen, in epoch milliseconds. */
export const storySeenProvider = rankedMap<number>({
  key: 'varnuStories.seen',
  limit: 200,
  rank: (time) => time,
  read(value) {
    const time = wholeNumber(value);
    return time !== undefined && time > now() - storiesSeenFor ? time : undefined;
  },
});
