// Invites whoever saves for something to look back on the week, on the evening of its last day.
import { startOfDay } from '#core/model/day-number.ts';
import { isOpenGoal } from '#core/model/goals/goal.ts';
import { isoDateText } from '#core/model/jalali.ts';
import { weekStart } from '#core/model/plan/week.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import type { Source } from '#server/api/telling.ts';
import { dayLookedBackOn, doneWeeks } from './checkin.ts';

const hour = 18;
const friday = 6;

export const weeklyCheckin: Source = (household, { after, until }) => {
  const { recordsOf, t } = household;
  // Asked a day late, it is still about the week that the page looks back on then.
  const start = weekStart(dayLookedBackOn(until));
  const moment = startOfDay(start, friday).setHours(hour);
  const week = isoDateText(start);
  if (moment <= after || moment > until || doneWeeks(household).weeks.includes(week)) return [];
  if (!recordsOf('hadaf', Hadaf).some(isOpenGoal)) return [];
  return [
    {
      key: `checkin ${week}`,
      news: {
        event: 'checkin.weekly',
        title: t('چکاپ هفتگی', 'Weekly check-in', 'الفحص الأسبوعي'),
        message: t(
          'این هفته چطور گذشت؟ دو دقیقه وقت می‌برد.',
          'How did this week go? It takes two minutes.',
          'كيف مر هذا الأسبوع؟ يستغرق دقيقتين.',
        ),
        payload: { route: '/app/checkin' },
      },
    },
  ];
};
