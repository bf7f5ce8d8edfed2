// The plan for the month's money and the look back on the week, as stories of home.
import { atom, type Getter } from 'jotai';
import { planSupportedProvider } from '#core/live/plan-supported.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { parseDateOnly } from '#core/model/json.ts';
import type { HomeStory } from '#core/model/story.ts';
import { moneyProvider, serverTextProvider } from '#core/money/index.ts';
import type { StorySource } from '#core/navigation/index.ts';
import { notOffered } from '#core/network/index.ts';
import { textsProvider } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { isWeekOver, keptOf } from '../logic/checkin.ts';
import { amountOfLine, restOf } from '../logic/division.ts';
import { checkinTitle, incomeBasisText } from '../views/texts.ts';
import { weeklyCheckinProvider } from './checkin.ts';
import { monthPlanProvider, planProgressProvider } from './month-plan.ts';

/**
 * Reads the money provider through the getter of the calling atom, so a story is worked out again
 * when the way amounts are shown changes.
 */
const amountIn = (get: Getter) => (rials: number) => get(moneyProvider).ofRials(rials, { compact: true });

/**
 * Gives one story or none. Before the person agrees it invites them to divide the money;
 * afterwards it shows up only with praise from the progress answer.
 */
const planProvider = atom((get): readonly HomeStory[] => {
  // Support has to be exactly true. While it is unknown or false the month plan is not read here,
  // so this atom does not depend on it.
  const plan = get(planSupportedProvider).value === true ? get(monthPlanProvider).value : undefined;
  if (!plan || plan === notOffered || plan.lines.length === 0 || plan.incomeRial <= 0) return [];
  const { saved, isConfirmed, cycle, incomeRial, incomeBasis, lines } = plan;
  // A saved division alone is not enough: without the confirmation the story stays an invitation,
  // with the neutral tone and priority 34 instead of 26.
  const isAgreed = saved !== null && isConfirmed;
  // Progress is read only for an agreed plan. While it has no value, or is not offered, praise is
  // null and an agreed plan gives no story.
  const progress = isAgreed ? get(planProgressProvider).value : undefined;
  const praise = progress && progress !== notOffered ? progress.positive : null;
  // Who has agreed on the plan hears of it only what is good to hear.
  if (isAgreed && !praise) return [];
  const [t, amount] = [get(textsProvider), amountIn(get)];
  // The empty edits mean that a saved amount goes before the proposed one. The order of the kinds
  // must match the names on the left and the series below, and a kind without lines sums to 0.
  // With an income of 600 million and sums of 200, 150 and 100 million, restOf adds 150 million as
  // the free part; it adds 0 when the lines exceed the income.
  const [obligations, essentials, goals] = (['obligation', 'essential', 'goal'] as const).map((wanted) =>
    lines.filter(({ kind }) => kind === wanted).reduce((sum, line) => sum + amountOfLine(plan, {}, line), 0),
  ) as [number, number, number];
  // The first day of the cycle tells one cycle's story from the next; a fixed word stands in when
  // that date cannot be read. The id also carries isAgreed, so the invitation and the praise of
  // one cycle have different ids.
  const ref = cycle.from ? isoDateText(cycle.from) : 'cycle';
  return [
    {
      id: `plan.month:${ref}:${isAgreed}`,
      kind: 'insight',
      topic: 'plan.month',
      ref,
      dedupeKey: 'plan.month',
      tone: praise ? 'success' : 'neutral',
      priority: isAgreed ? 26 : 34,
      groupId: 'goal',
      kicker: t('برنامه', 'Plan', 'الخطة'),
      title: praise
        ? get(serverTextProvider)(praise)
        : t(
            'پولِ این دوره رو با هم تقسیم کنیم؟',
            'Shall we split this cycle’s money together?',
            'هل نقسم مال هذه الدورة معًا؟',
          ),
      body:
        goals < 1
          ? t(
              'تعهدها، ضروری‌ها، هدف‌ها و آزاد؛ همه روی یک نوار',
              'Payments due, needs, goals and money left to spend on one bar',
              'الاستحقاقات والضروريات والأهداف والمتبقي للإنفاق على شريط واحد',
            )
          : t(
              `سهمِ هدف‌ها در این دوره: ${amount(goals)}`,
              `Goals’ share this cycle: ${amount(goals)}`,
              `حصة الأهداف في هذه الدورة: ${amount(goals)}`,
            ),
      figure: amount(incomeRial),
      series: [obligations, essentials, goals, restOf(plan, {}).free],
      caption: incomeBasisText(t, incomeBasis),
      action: { label: t('ببین برنامه', 'See the plan', 'اعرض الخطة'), kind: '/app/plan' },
    },
  ];
});

/**
 * Gives no story while the week has not arrived, is not offered or is already done. markWeek puts
 * the server's answer into the same provider, so a week marked as done there takes its story away
 * at once.
 */
const checkinProvider = atom((get): readonly HomeStory[] => {
  const week = get(weeklyCheckinProvider).value;
  if (!week || week === notOffered || week.done) return [];
  const t = get(textsProvider);
  const { number, goals } = week;
  const from = parseDateOnly(week.week.from);
  const ref = from ? isoDateText(from) : 'week';
  // Goals without a plan count in neither number. With one goal on track, one with no plan and one
  // of some other status this is 1 of 2, a progress of 0.5. With nothing planned, the progress is
  // left out, which also avoids dividing by zero.
  const { kept, planned } = keptOf(goals);
  // The figure needs at least one rial of spending. Below that, the caption speaks of the goals if
  // some are planned, and otherwise there is neither figure nor caption; spreading false adds no
  // field.
  return [
    {
      id: `checkin.weekly:${ref}`,
      kind: 'insight',
      topic: 'checkin.weekly',
      ref,
      dedupeKey: 'checkin.weekly',
      tone: 'neutral',
      priority: 36,
      groupId: 'week',
      kicker: checkinTitle(t),
      title:
        get(serverTextProvider)(number.text) ||
        t('دو دقیقه برای این هفته‌ت', 'Two minutes for your week', 'دقيقتان لأسبوعك'),
      body:
        planned > 0
          ? t(
              `${kept} از ${planned} هدف در مسیرن`,
              `${kept} of ${planned} goals on track`,
              `${kept} من ${planned} أهداف على المسار`,
            )
          : t(
              'یه نگاه به خرج هفته و یه کار کوچیک',
              'A look at this week and one small step',
              'نظرة على الأسبوع وخطوة صغيرة',
            ),
      ...(number.valueRial >= 1
        ? {
            figure: amountIn(get)(number.valueRial),
            caption: isWeekOver(week.week, get(todayProvider))
              ? t('خرج روزمره‌ی هفته‌ی قبل', 'Everyday spending last week', 'الإنفاق اليومي للأسبوع الماضي')
              : t('خرج روزمره‌ی این هفته', 'Everyday spending this week', 'الإنفاق اليومي هذا الأسبوع'),
          }
        : planned > 0 && { caption: t('هدف‌ها در مسیر', 'Goals on track', 'أهداف على المسار') }),
      // Its share is the big number of a week without spending, and says of what.
      ...(planned > 0 && { progress: kept / planned }),
      action: { label: t('شروع چکاپ', 'Start check-in', 'ابدأ الفحص'), kind: '/app/checkin' },
    },
  ];
});

export const planStories: readonly StorySource[] = [
  { place: 'checkin', stories: checkinProvider },
  { place: 'plan', stories: planProvider },
];
