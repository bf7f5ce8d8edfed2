// Announces the stories of the last week, month and year. A new phone first fetches the past, or it would sum up a part.
import { atom } from 'jotai';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import { planFrom } from '#core/live/phone-notifications.ts';
import { monthStoryReminderEnabledProvider, weeklySummaryEnabledProvider } from '#core/state/choices.ts';
import { textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { dueTimeProvider } from '#features/reminders/index.ts';
import { transactionsProvider } from '#features/transactions/index.ts';
import { spentSentence } from '../logic/spent-sentence.ts';
import { monthStory, weekStory, yearStory } from '../logic/story-news.ts';
import { periodFiguresOf, wordingProvider } from './figures.ts';

const fewestMonths = 6;

const plannedProvider = atom((get) => {
  const time = get(dueTimeProvider);
  if (get(firstFetchProvider) !== 'done' || time === undefined) return;
  const today = get(todayProvider);
  const sentenceOf = (kind: 'week' | 'month') => () => {
    const figures = get(periodFiguresOf({ kind, offset: -1 }));
    return figures && figures.income + figures.expense > 0 ? spentSentence(figures, get(wordingProvider)) : undefined;
  };
  const hasYear = () => {
    const months = get(periodFiguresOf({ kind: 'last12', offset: 0 }))?.months ?? [];
    return months.filter(({ income, expense }) => income + expense > 0).length >= fewestMonths;
  };
  const wantsMonth = get(monthStoryReminderEnabledProvider);
  const first = get(transactionsProvider)?.findLast(({ tarikh }) => tarikh)?.tarikh;
  return [
    ...(get(weeklySummaryEnabledProvider) ? weekStory(today, time, sentenceOf('week')) : []),
    ...(wantsMonth ? monthStory(today, time, sentenceOf('month')) : []),
    ...(wantsMonth && first ? yearStory(first, today, time, get(textsProvider), hasYear) : []),
  ];
});

export const announceStories = planFrom('story', plannedProvider);
