// What the last week and month came to, and what repeats, as stories of home.
import { atom, type Getter } from 'jotai';
import { formatJalaliMonthYear, isoDateText, jalaliMonthName, jalaliToDate, toJalali } from '#core/model/jalali.ts';
import type { HomeStory } from '#core/model/story.ts';
import { storyOfFigure } from '#core/model/story-of-figure.ts';
import type { StorySource } from '#core/navigation/index.ts';
import { textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { isFresh } from '../logic/chapters.ts';
import { spentSentence } from '../logic/spent-sentence.ts';
import { reportAction } from '../logic/story-link.ts';
import { periodFiguresOf, wordingProvider } from './figures.ts';
import { momentStoriesProvider } from './moment-stories.ts';
import { habitsProvider, moneyMixIn } from './story.ts';

/**
 * Tells of the week before this one from two sets of figures. The booked ones decide whether there
 * is a story and fill the title and the series; the period's own income and expense fill the
 * figure and the labels.
 */
const lastWeekProvider = atom((get): readonly HomeStory[] => {
  const figures = get(periodFiguresOf({ kind: 'week', offset: -1 }));
  // Without figures both sums are 0, and the check below ends with an empty list.
  const { income = 0, expense = 0 } = figures?.booked ?? {};
  // Of a time before the household came, the books may hold installments that were paid then.
  if (!figures?.says.wroteOn || income + expense === 0) return [];
  const t = get(textsProvider);
  const { amount } = get(wordingProvider);
  const { year, month, day } = figures.period.start;
  // The first day of that week, as an ISO date, is part of the id, so the story stays the same one
  // for as long as that week is the last.
  const ref = isoDateText(jalaliToDate(year, month, day));
  // Salaries come once a month: what a single week left over would say nothing.
  const [came, went] = [amount(income), amount(expense)];
  // What was saved or lent went out, too, and was not spent.
  const [earned, spent] = [amount(figures.income), amount(figures.expense)];
  // If 900 was booked as going out and 200 of it was saved, the title says 900 went out while the
  // figure and the second label say 700. The label for income is left empty when the period's
  // income is 0, even if something was booked as coming in.
  return [
    {
      id: `week.story:${ref}`,
      kind: 'insight',
      topic: 'week.story',
      ref,
      dedupeKey: 'digest.week',
      tone: figures.says.less ? 'success' : 'neutral',
      priority: 35,
      groupId: 'week',
      kicker: t('هفته‌ی قبل', 'Last week', 'الأسبوع الماضي'),
      heading: t('خلاصه‌ی هفته‌ی قبل', 'Last week’s summary', 'ملخص الأسبوع الماضي'),
      title: t(
        `📥 ${came} اومد · 📤 ${went} رفت`,
        `📥 ${came} came in · 📤 ${went} went out`,
        `📥 دخل ${came} · 📤 خرج ${went}`,
      ),
      figure: spent,
      series: [income, expense],
      // Beside what came in, no income reads like a contradiction.
      seriesLabels: [figures.income > 0 ? earned : '', spent],
      action: reportAction(t, 'week', -1),
      question: {
        text: t('هفته قبل چطور بودم؟', 'How did I do last week?', 'كيف كان أدائي الأسبوع الماضي؟'),
        topic: 'report',
      },
    },
  ];
});

/** So many days a finished month is still worth a look back; on the first of them it comes before others. */
const lookBackDays = 10;
/**
 * A story of last month is important on days 1 to 3 and stays without that mark from day 4 to day
 * 10.
 */
const newsDays = 3;

function lastMonth(get: Getter): readonly HomeStory[] {
  const { day } = toJalali(get(todayProvider));
  // Day 10 still shows the story, day 11 does not. Past that day the figures are not even read, so
  // the provider does not depend on them for the rest of the month.
  const figures = day <= lookBackDays ? get(periodFiguresOf({ kind: 'month', offset: -1 })) : undefined;
  // Nothing is told of a month in which the person wrote nothing or which has no entries.
  if (!figures?.says.wroteOn || figures.count === 0) return [];
  const wording = get(wordingProvider);
  const t = get(textsProvider);
  const { months } = figures;
  // The period is a single month, so its first entry names it. The assertion relies on `months`
  // not being empty.
  const { year, month } = months[0]!;
  const ref = `${year}-${month}`;
  // One call gives both parts, so the title and the advice in the body rest on the same figures.
  const { headline, advice } = spentSentence(figures, wording);
  return [
    {
      id: `month.close:${ref}`,
      kind: 'insight',
      topic: 'month.close',
      ref,
      dedupeKey: `month.close:${ref}`,
      tone: figures.says.praisedLeft ? 'success' : 'neutral',
      priority: 45,
      important: day <= newsDays,
      kicker: t('ماهی که گذشت', 'Last month', 'الشهر الماضي'),
      heading: formatJalaliMonthYear({ year, month }, wording.language),
      figure: jalaliMonthName(month, wording.language),
      title: headline,
      body: advice,
      action: reportAction(t, 'month', -1),
      question: {
        text: t(
          'خلاصه مالی ماه قبل رو بگو',
          'Give me last month’s financial summary',
          'أعطني الملخص المالي للشهر الماضي',
        ),
        topic: 'report',
      },
    },
  ];
}

/**
 * Puts last month's look back first, then the mix of this month's spending, then the habits. Each
 * part is an empty list when it has nothing to say, so the others do not move or fail because of
 * it.
 */
const monthsProvider = atom((get): readonly HomeStory[] => {
  const t = get(textsProvider);
  const { year, month } = toJalali(get(todayProvider));
  const time = `${year}-${month}`;
  // Shared by the mix and the habit story. Both carry the year and month as `time` and `ref`,
  // which ties them to this month, while last month's story builds its own.
  const common = {
    ...({ time, ref: time, groupId: 'month', priority: 15 } as const),
    kicker: t('این ماه', 'This month', 'هذا الشهر'),
    action: reportAction(t, 'month'),
  } as const;
  // The first days show no more than what was bought on them.
  const figures = get(periodFiguresOf({ kind: 'month', offset: 0 }));
  // The chain stops early for missing figures or a month that has just begun, and the mix is then
  // not worked out at all. What is left is a falsy value, which the check below handles.
  const mix = figures && !isFresh(figures) && get(moneyMixIn({ kind: 'month', offset: 0 }));
  const habits = get(habitsProvider);
  // `says` and `series` take the values of the same object in the same order, so the two lists
  // match entry by entry. The habit story has no series and rests on the amounts per month alone.
  return [
    ...lastMonth(get),
    // All of it on one thing is no mix.
    ...(mix && mix.explanation.rows.length > 1
      ? [
          storyOfFigure({
            ...common,
            topic: 'report.nature',
            explanation: mix.explanation,
            says: Object.values(mix.mix),
            series: Object.values(mix.mix),
            question: {
              text: t(
                'کدوم هزینه‌ها قابل کاهش هستن؟',
                'Which expenses can be reduced?',
                'ما النفقات التي يمكن تقليلها؟',
              ),
              topic: 'report',
            },
          }),
        ]
      : []),
    ...(habits
      ? [
          storyOfFigure({
            ...common,
            topic: 'report.habit',
            explanation: habits.explanation,
            says: habits.habits.map(({ amountPerMonth }) => amountPerMonth),
            question: {
              text: t(
                'چه الگوهایی در خرج‌هام می‌بینی؟',
                'What patterns do you see in my spending?',
                'ما الأنماط التي تراها في إنفاقي؟',
              ),
              topic: 'report',
            },
          }),
        ]
      : []),
  ];
});

/**
 * Each place has a provider of its own, so a change in last week's figures does not by itself
 * rebuild the stories of the month.
 */
export const reportStories: readonly StorySource[] = [
  { place: 'week', stories: lastWeekProvider },
  { place: 'moments', stories: momentStoriesProvider },
  { place: 'months', stories: monthsProvider },
];
