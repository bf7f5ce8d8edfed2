// How the money is doing and what is worth doing today, as stories of home.
import { atom } from 'jotai';
import { mayCostADay, spendingAnswer } from '#core/model/advice/may-spend.ts';
import { dayNumber } from '#core/model/day-number.ts';
import { toJalali } from '#core/model/jalali.ts';
import type { HomeStory, StoryQuestion } from '#core/model/story.ts';
import { storyOfFigure } from '#core/model/story-of-figure.ts';
import type { StorySource } from '#core/navigation/index.ts';
import { textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { isFresh, periodFiguresOf, reportAction, wordingProvider } from '#features/reports/index.ts';
import { monthSpending } from '../logic/month-spending.ts';
import { explainPulse } from '../logic/pulse-texts.ts';
import { taskStory } from '../logic/task-stories.ts';
import { cardFactsProvider } from './card.ts';
import { monthFlowProvider } from './today.ts';

/**
 * Gives the task stories alone while the pulse is undefined or null, and an empty list while the
 * card facts are unknown, since the defaults stand in for them. With a pulse, the mood comes
 * first, then the daily amount if there is one, then the tasks.
 */
const pulseStoriesProvider = atom((get): readonly HomeStory[] => {
  const { pulse, tasks = [], isAllWell = true } = get(cardFactsProvider) ?? {};
  const [t, wording] = [get(textsProvider), get(wordingProvider)];
  // The day number marks the stories of one day with the same time, and tomorrow's with another.
  const time = String(dayNumber(get(todayProvider)));
  // A task for which taskStory gives nothing drops out here, because flatMap flattens the empty
  // list away.
  const taskStories = tasks.flatMap((task) => taskStory(t, task, time) ?? []);
  if (!pulse) return taskStories;

  const kicker = t('نبض', 'Pulse', 'النبض');
  const about = { topic: 'report', label: kicker };
  const flowQuestion: StoryQuestion = {
    ...about,
    text: t('جریان نقدی من چطوره؟', 'How is my cash flow?', 'كيف هو تدفقي النقدي؟'),
  };
  // Spread first into both figure stories, so that what follows can replace a part of it, as the
  // second one does with the question.
  const common = {
    ...({ groupId: 'today', kicker, time, isDaily: true, question: flowQuestion } as const),
    action: {
      label: t('ببین چطور حساب شده', 'See how it’s calculated', 'انظر كيف حُسب'),
      kind: 'explain:pulse',
    },
  } as const;
  // Only an "ok" tone is ever softened below; a tone that is already worse reaches the story
  // unchanged.
  const explanation = explainPulse(pulse, wording, []);
  const mood = storyOfFigure({
    ...common,
    topic: 'pulse.mood',
    priority: 55,
    // Nobody is told "good" while something is late or overspent.
    explanation: explanation.tone === 'ok' && !isAllWell ? { ...explanation, tone: 'neutral' } : explanation,
    says: [pulse.monthEnd],
  });
  // Both are needed: without a daily amount or a sentence for the day, the mood and the tasks
  // still appear.
  const [perDay, { day }] = [mayCostADay(pulse), spendingAnswer(pulse, wording)];
  if (perDay === null || !day) return [mood, ...taskStories];

  const { nextIncome } = pulse;
  // The question names the sum for the whole stretch, not for a day: 500,000 a day with 12 days to
  // go makes 6,000,000.
  const amount = wording.amount(perDay * nextIncome.days);
  const safe = storyOfFigure({
    ...common,
    topic: 'pulse.safe',
    priority: 50,
    heading: t('امروز می‌تونی خرج کنی', 'Safe to spend today', 'يمكنك إنفاقه اليوم'),
    figure: wording.amount(perDay),
    explanation: { ...day, rows: [] },
    says: [perDay],
    question: {
      ...about,
      text: t(
        `گفتی تا ${nextIncome.days} روز دیگه ${amount} می‌تونم خرج کنم؛ تا آخر ماه چقدر پول برام می‌مونه؟`,
        `You said I can spend ${amount} over the next ${nextIncome.days} days; how much money will I have left by the end of the month?`,
        `قلت إنني أستطيع إنفاق ${amount} خلال ${nextIncome.days} أيام؛ كم سيتبقى لي من المال حتى نهاية الشهر؟`,
      ),
    },
  });
  return [mood, safe, ...taskStories];
});

/** Where this month's money went. */
const spendingProvider = atom((get): readonly HomeStory[] => {
  const t = get(textsProvider);
  const flow = get(monthFlowProvider);
  const explanation = monthSpending(flow, get(wordingProvider));
  const { year, month } = toJalali(get(todayProvider));
  const figures = get(periodFiguresOf({ kind: 'month', offset: 0 }));
  // No story without an explanation or figures, nor while isFresh holds for the figures.
  if (!explanation || !figures || isFresh(figures)) return [];
  // Year 1404 and month 7 give "1404-7", without padding. It is also the ref, so the story stays
  // the same one all month, unlike the daily ones above.
  const time = `${year}-${month}`;
  // The first three in the order of the flow, or fewer if there are fewer. Shares and icons both
  // come from this list, so that each icon stands at the place of its share; an unknown category
  // keeps its place with an empty icon.
  const dearest = flow.categories.slice(0, 3);
  const shares = dearest.map(({ share }) => share);
  const categories = get(categoriesByIdProvider);
  return [
    storyOfFigure({
      topic: 'report.where',
      ref: time,
      time,
      groupId: 'month',
      priority: 25,
      explanation,
      says: shares,
      series: shares,
      seriesIcons: dearest.map(({ categoryId }) => categories.get(categoryId ?? '')?.icon ?? ''),
      // Lists and reports count the rent, too.
      kicker: t('خرج روزمره‌ی این ماه', 'Everyday spending this month', 'الإنفاق اليومي هذا الشهر'),
      action: reportAction(t, 'month'),
      question: {
        text: t('این ماه کجا بیشتر خرج کردم؟', 'Where did I spend the most this month?', 'أين أنفقت أكثر هذا الشهر؟'),
        topic: 'report',
      },
    }),
  ];
});

/**
 * Two sources, so that the month's story can be there while the pulse is still unknown.
 */
export const pulseStories: readonly StorySource[] = [
  { place: 'pulse', stories: pulseStoriesProvider },
  { place: 'months', stories: spendingProvider },
];
