// What lies ahead of the household in the next years, and what saving more or less would change.
import { useAtom } from 'jotai';
import { useState } from 'react';
import { AnswerView } from '#core/live/answer-view.tsx';
import { localizedDigits } from '#core/model/format.ts';
import { toJalali } from '#core/model/jalali.ts';
import { mostYears } from '#core/model/plan/timeline.ts';
import { useServerText } from '#core/money/index.ts';
import { usePage } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { NotesBox } from '#core/ui/cards/notes-box.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { StaggeredEntrance } from '#core/ui/motion/staggered-entrance.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { savingSteps } from '../logic/steps.ts';
import type { MovedEvent, Timeline } from '../logic/timeline.ts';
import { timelineOf, usualYears } from '../store/timeline.ts';
import { EventRow } from './event-row.tsx';
import { OverviewCard } from './overview-card.tsx';
import { rangeText, timelineTitle } from './texts.ts';
import { useWhatIf } from './use-what-if.ts';
import { WhatIfCard } from './what-if-card.tsx';

/**
 * The chosen range picks the snapshot, and the snapshot feeds the body. Pulling down and the retry
 * button both renew that same snapshot at once, and the answer view decides whether the body, an
 * error or the text for a server without a timeline is shown.
 */
export function TimelineScreen() {
  const t = useTexts();
  // Null unless the address names a goal; the "what if?" question is then asked without naming a
  // single goal.
  const goalId = usePage().query.get('goal');
  const [years, setYears] = useState(usualYears);
  // Another number of years means another snapshot, and `renew` belongs to the range shown now.
  const [snapshot, renew] = useAtom(timelineOf(years));
  // Offers 1 year up to the most allowed, with the present range marked. The sheet works with text
  // keys, so the number is turned into text on the way in and back again on the way out.
  const chooseRange = async () => {
    const key = await showActionSheet({
      title: t('بازه خط زمان', 'Timeline range', 'مدى الخط الزمني'),
      options: Array.from({ length: mostYears }, (_, index) => ({
        key: String(index + 1),
        label: rangeText(t, index + 1),
        icon: 'date_range',
      })),
      present: String(years),
    });
    // Without a key nothing was picked, and the range stays as it is.
    if (key) setYears(Number(key));
  };
  return (
    <AppPinnedHeaderPage
      actions={[{ icon: 'date_range', label: rangeText(t, years), onPress: () => void chooseRange() }]}
      title={timelineTitle(t)}
    >
      <PullToRefresh onRefresh={() => renew('now')}>
        <AnswerView
          notOfferedText={t(
            'خط زمان مالی هنوز برای حسابت فعال نشده',
            'The financial timeline is not available yet',
            'الخط الزمني غير متاح بعد',
          )}
          onRetry={() => void renew('now')}
          snapshot={snapshot}
        >
          {(timeline) => <TimelineBody goalId={goalId} timeline={timeline} />}
        </AnswerView>
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

/**
 * One shared empty map for the time without an answer, so that renders do not each make a new one.
 */
const unmoved: ReadonlyMap<string, MovedEvent> = new Map();

/**
 * Ties the saving step to the events. The step goes into the "what if?" question, and the answer
 * comes back as a map by event id, from which the overview and the rows both read. The card for
 * choosing a step appears only if some event tells when a goal is reached, because otherwise there
 * would be nothing for it to move.
 */
function TimelineBody({ timeline, goalId }: { timeline: Timeline; goalId: string | null }) {
  const t = useTexts();
  const textOf = useServerText();
  const steps = savingSteps(timeline.capacityRial);
  // In rials a month; 0 leaves the saving as it is.
  const [chosen, setChosen] = useState(0);
  // Another capacity may have no such step any more.
  const change = steps.includes(chosen) ? chosen : 0;
  // Gets the checked step, not the raw choice. If 2 million was chosen and a renewed timeline
  // leaves 1 million a month, the steps end at 1 million and the question is asked with 0. The
  // choice itself is kept, and counts again if such a step returns.
  const whatIf = useWhatIf(timeline, change, goalId);
  const { answer } = whatIf;
  // Until an answer is there the map is empty, and the events stand at their own dates.
  const moved = answer ? new Map(answer.events.map((event) => [event.id, event])) : unmoved;
  return (
    <div className="flex flex-col gap-16">
      {timeline.events.length > 0 && <OverviewCard moved={moved} timeline={timeline} />}
      {timeline.events.some(({ kind }) => kind === 'goal_eta') && (
        <WhatIfCard change={change} onChanged={setChosen} state={whatIf} steps={steps} />
      )}
      {timeline.events.length > 0 ? (
        <Events moved={moved} timeline={timeline} />
      ) : (
        <EmptyStateView
          icon="timeline"
          message={t(
            'با ساختن هدف یا ثبت قسط و اجاره، آینده‌ت اینجا نقشه می‌شه.',
            'Add goals, loans or rent to map your future here.',
            'أضف أهدافًا أو أقساطًا لترى مستقبلك هنا.',
          )}
          title={t('هنوز رویدادی نداریم', 'Nothing on your timeline yet', 'لا أحداث بعد')}
        />
      )}
      <NotesBox notes={[...timeline.honesty, ...(answer?.honesty ?? [])].map(textOf)} />
    </div>
  );
}

/**
 * Splits the events into a section for each year, while the entrance order and the ends of the
 * rail are taken from the whole list. The first event of a later year therefore still has the rail
 * running into it from above.
 */
function Events({ timeline: { events }, moved }: { timeline: Timeline; moved: ReadonlyMap<string, MovedEvent> }) {
  const language = useLanguage();
  // Jalali years, so the break comes in March: an event on 1 March 2027 falls under 1405, one on
  // 25 March under 1406. Groups come in the order in which their first event is met, and as the
  // events are sorted the years need no sorting of their own.
  const years = Map.groupBy(events, ({ date }) => toJalali(date).year);
  return Array.from(years, ([year, own]) => (
    <section key={year}>
      <SectionHeading icon="calendar_month" title={localizedDigits(String(year), language)} />
      <ul>
        {own.map((event) => (
          <li key={event.id}>
            <StaggeredEntrance index={events.indexOf(event)}>
              <EventRow
                event={event}
                isFirst={event === events[0]}
                isLast={event === events.at(-1)}
                moved={moved.get(event.id)}
              />
            </StaggeredEntrance>
          </li>
        ))}
      </ul>
    </section>
  ));
}
