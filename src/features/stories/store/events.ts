// What the person does with a story decides when it comes again.
import { dismissSpotlightNoticeProvider, spotlightNoticesProvider } from '#core/live/notices.ts';
import { dayMs, dayNumber } from '#core/model/day-number.ts';
import type { HomeStory } from '#core/model/story.ts';
import { now } from '#core/platform/phone.ts';
import { appStore } from '#core/state/app-store.ts';
import { restingAdvice } from '#core/state/resting-advice.ts';
import { type CardInteraction, cardInteractionStoreProvider, storySeenProvider } from '#core/state/seen-cards.ts';
import { trackDailyEvent } from '#core/telemetry/index.ts';
import { readNotice } from '#features/notifications/index.ts';
import { adviceClassOf, cardKeyOf } from '../logic/ranking.ts';

/** So often in a row a story is passed by before it rests. */
const passedByLimit = 3;
const restOfPassedBy = 30 * dayMs;

const note = (story: HomeStory, change: (card: CardInteraction) => CardInteraction) =>
  appStore().set(cardInteractionStoreProvider, cardKeyOf(story), (card = {}) => change(card));

const tell = (event: string, story: HomeStory) =>
  trackDailyEvent(event, {
    id: story.topic,
    ref: story.ref ?? '',
    klass: adviceClassOf(story),
    surface: 'varnu_stories',
  });

/** The notification that the story tells of, if it is one. */
const noticeOf = ({ id }: HomeStory) =>
  appStore()
    .get(spotlightNoticesProvider)
    .find((notice) => `spot:${notice.id}` === id);

export function noteShown(story: HomeStory) {
  const time = now();
  appStore().set(storySeenProvider, story.id, (seen = time) => seen);
  note(story, (card) => {
    const { firstShownToday: first } = card;
    const isSameDay = first !== undefined && dayNumber(first) === dayNumber(time);
    const showCount = (card.showCount ?? 0) + 1;
    return { ...card, lastShown: time, firstShownToday: isSameDay ? first : time, showCount };
  });
  tell('action_shown', story);
  if (story.topic === 'advice.outcome') {
    trackDailyEvent('outcome', { code: story.topic, ref: story.ref ?? '', surface: 'varnu_stories' });
  }
  const notice = noticeOf(story);
  if (notice) readNotice(notice);
}

export function noteUsed(story: HomeStory) {
  note(story, (card) => ({ ...card, lastTapped: now(), ignoreStreak: 0 }));
  tell('action_tapped', story);
}

/** Only what offers something to do can be passed by; what matters is told again all the same. */
export function notePassedBy(story: HomeStory) {
  if (!story.action || story.kind === 'insight' || story.kind === 'alert') return;
  note(story, (card) => {
    const ignoreStreak = (card.ignoreStreak ?? 0) + 1;
    return ignoreStreak < passedByLimit
      ? { ...card, ignoreStreak }
      : { ...card, ignoreStreak: 0, ignoredUntil: now() + restOfPassedBy };
  });
  tell('action_ignored', story);
}

export function noteDismissed(story: HomeStory) {
  const { set } = appStore();
  note(story, (card) => ({ ...card, dismissed: now() }));
  set(restingAdvice(adviceClassOf(story)));
  tell('action_dismissed', story);
  const notice = noticeOf(story);
  if (notice) set(dismissSpotlightNoticeProvider, notice.id);
}

/** Somebody wanted to know on what it rests. */
export const noteOpened = (story: HomeStory) => tell('action_opened', story);
export const noteAsked = (story: HomeStory) => tell('insight_asked', story);
