// Announces the stories of the last week, month and year. A new phone first fetches the past, or it would sum up a part.
import { type Atom, atom } from 'jotai';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { planFrom } from '#core/live/phone-notifications.ts';
import { monthStoryReminderEnabledProvider, weeklySummaryEnabledProvider } from '#core/state/choices.ts';
import { textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { dueTimeProvider } from '#features/reminders/index.ts';
import { transactionsProvider } from '#features/transactions/index.ts';
import type { PeriodChoice } from '../logic/period.ts';
import { spentSentence } from '../logic/spent-sentence.ts';
import { monthStory, weekStory, yearStory } from '../logic/story-news.ts';
import { bookedFiguresOf, periodFiguresOf, wordingProvider } from './figures.ts';

/**
 * Of the last twelve months, so many need some income or expense before there is a year to tell
 * of.
 */
const fewestMonths = 6;

/**
 * Undefined means that the plan is not known yet; an empty list means that nothing is to be
 * announced.
 */
const plannedProvider = atom((get) => {
  const time = get(dueTimeProvider);
  if (get(firstFetchProvider) !== 'done' || time === undefined) return;
  const today = get(todayProvider);
  // A plan without what is still being read would let the story that has rung ring again.
  let isRead = true;
  // Reads figures and remembers whether any were missing. With `&&=` one miss keeps `isRead`
  // false, whatever is read after it.
  const read = <T>(figuresOf: (choice: PeriodChoice) => Atom<T | undefined>, choice: PeriodChoice) => {
    const figures = get(figuresOf(choice));
    isRead &&= figures !== undefined;
    return figures;
  };
  // Returns a function, so the figures are read only if a story asks for its sentence. That has to
  // happen while `planned` is being built, or a miss would come too late for the check at the end.
  const sentenceOf = (kind: 'week' | 'month') => () => {
    const figures = read(periodFiguresOf, { kind, offset: -1 });
    return figures && figures.income + figures.expense > 0 ? spentSentence(figures, get(wordingProvider)) : undefined;
  };
  const hasYear = () => {
    // Missing figures count as no months here, but they also clear `isRead`, so the whole plan is
    // held back.
    const months = read(bookedFiguresOf, { kind: 'last12', offset: 0 })?.months ?? [];
    return months.filter(({ income, expense }) => income + expense > 0).length >= fewestMonths;
  };
  const wantsMonth = get(monthStoryReminderEnabledProvider);
  const transactions = get(transactionsProvider);
  // Searches from the end for an entry with a date, which is the earliest one as long as the list
  // runs from newest to oldest.
  const first = transactions?.findLast(({ tarikh }) => tarikh)?.tarikh;
  const planned = [
    ...(get(weeklySummaryEnabledProvider) ? weekStory(today, time, sentenceOf('week')) : []),
    ...(wantsMonth ? monthStory(today, time, sentenceOf('month')) : []),
    ...(wantsMonth && first ? yearStory(first, today, time, get(textsProvider), hasYear) : []),
  ];
  // Checked last, because building `planned` is what sets `isRead`.
  return transactions && isRead ? planned : undefined;
});

export const announceStories = planFrom('story', plannedProvider);
