// The calendar of everything that falls due: a month at a glance, and its dues day by day.
import { useAtomValue } from 'jotai';
import { useRef, useState } from 'react';
import { upcomingDuesProvider } from '#core/live/upcoming-dues.ts';
import { type DueEntry, isOverdue } from '#core/model/due.ts';
import { CalendarEventKind } from '#core/model/enums.ts';
import {
  addMonths,
  formatJalaliMonthYear,
  jalaliToDate,
  toJalali,
  type YearMonth,
  yearMonthOf,
} from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { guideToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { PeriodNavigator } from '#core/ui/pages/period-navigator.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { reducesMotion, tick } from '#core/ui/theme/motion.ts';
import { dueDaysOf } from '../logic/due-month.ts';
import { dueKinds, withToggledKind } from '../logic/kinds.ts';
import { DayList } from './day-list.tsx';
import { DueMonthGrid } from './due-month-grid.tsx';
import { KindChips } from './kind-chips.tsx';
import { MonthSummary } from './month-summary.tsx';
import { OverdueBanner } from './overdue-banner.tsx';
import { useCaughtUpCelebration } from './use-caught-up-celebration.ts';

/**
 * One list of dues feeds everything here: it is first narrowed to the kinds in view, then split
 * into what is late in any month and what falls in the month shown. The banner uses the first
 * part; the summary, the grid and the day list share the second, so they cannot disagree.
 */
export function CalendarScreen() {
  const t = useTexts();
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  const { dues, state } = useAtomValue(upcomingDuesProvider);
  // Until the person chooses a month, it is the present one, also when the 1st comes.
  const [chosen, setMonth] = useState<YearMonth>();
  const month = chosen ?? yearMonthOf(today);
  // Only the number of a day, without its month, so it has a meaning only together with `month`.
  const [selectedDay, setSelectedDay] = useState<number>();
  // Starts with the full list of kinds, which means no filter.
  const [kinds, setKinds] = useState<readonly CalendarEventKind[]>(CalendarEventKind);
  // Comparing the lengths is enough, since toggling adds a kind only when it is not there yet.
  const isFiltered = kinds.length < CalendarEventKind.length;
  const shown = dues.filter(({ kind }) => kinds.includes(kind));
  // Taken before the month is applied: a cheque late since last month still brings up the banner
  // while this month is on screen.
  const late = shown.filter((due) => isOverdue(due, today));
  // The summary below adds up this whole map, so choosing a day changes the list but not the sum.
  const days = dueDaysOf(shown, month);
  // A month of which nothing is known yet has no sum either.
  const isReady = state !== 'loading' || days.size > 0;
  // Stays null while the skeleton is shown, as the section it points to is not drawn then.
  const list = useRef<HTMLElement>(null);
  useCaughtUpCelebration();

  // Counts from the month on screen, so the first step works although nothing was chosen before.
  // The selected day has to go: the 30th picked in one month would otherwise stay selected in the
  // next.
  const step = (by: number) => {
    setMonth(addMonths(month, by));
    setSelectedDay(undefined);
  };
  // Sets month and day from one date, so that they always fit together. The month then counts as
  // chosen and follows the present one no longer, even if the date was today.
  const select = (when: DueEntry['date']) => {
    tick();
    setMonth(yearMonthOf(when));
    setSelectedDay(toJalali(when).day);
  };
  /** After the next picture, which may hold other dues. */
  const showList = () =>
    requestAnimationFrame(() => list.current?.scrollIntoView({ behavior: reducesMotion() ? 'instant' : 'smooth' }));
  // Shared by the header and the empty list, so both clear the filter in the same way.
  const showAllKinds = () => setKinds(CalendarEventKind);
  return (
    <AppPinnedHeaderPage
      actions={[
        { icon: 'today', label: t(...words.today), onPress: () => select(today) },
        guideToolbarAction(t, 'calendar'),
      ]}
      filterLabels={isFiltered ? kinds.map((kind) => t(...dueKinds[kind].label)) : []}
      maxVisibleActions={2}
      onClearFilters={showAllKinds}
      title={t('تقویم', 'Due Calendar', 'تقويم الاستحقاقات')}
    >
      <div className="flex flex-col gap-16 pt-8">
        <PeriodNavigator
          label={formatJalaliMonthYear(month, language)}
          onNext={() => step(1)}
          onPrevious={() => step(-1)}
        />
        {isReady ? (
          <>
            {late[0] && (
              <OverdueBanner
                count={late.length}
                onPress={() => {
                  // The banner is drawn only if there is a first late due, hence the `!`. Its
                  // month may differ from the one on screen, and `select` changes to it.
                  select(late[0]!.date);
                  showList();
                }}
              />
            )}
            <KindChips kinds={kinds} onToggled={(kind) => setKinds(withToggledKind(kinds, kind))} />
            <MonthSummary dues={[...days.values()].flat()} />
            <DueMonthGrid
              days={days}
              month={month}
              onSelected={(day) => {
                // The grid knows only day numbers, so the day is made a date of the month shown
                // before it is selected.
                select(jalaliToDate(month.year, month.month, day));
                showList();
              }}
              selectedDay={selectedDay}
            />
            <section ref={list} className="scroll-mt-[calc(env(safe-area-inset-top)+72px)]">
              <DayList
                days={days}
                isFiltered={isFiltered}
                onClearFilters={showAllKinds}
                onShowAll={() => setSelectedDay(undefined)}
                selectedDay={selectedDay}
                state={state}
              />
            </section>
          </>
        ) : (
          <LoadingSkeleton padding="none" />
        )}
      </div>
    </AppPinnedHeaderPage>
  );
}
