// The month with its due dates: on which days something is due, and what.

import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { formatNumber } from '#core/model/format.ts';
import { isReceivable, isSettled } from '#core/model/installments/plan.ts';
import {
  addMonths,
  firstWeekdayOfJalaliMonth,
  formatJalaliDateLong,
  formatJalaliMonthYear,
  jalaliMonthLength,
  jalaliMonthName,
  jalaliToDate,
  toJalali,
  type YearMonth,
  yearMonthOf,
} from '#core/model/jalali.ts';
import { Amount, inRialsProvider, SumCard, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { MonthHeatCalendar } from '#core/ui/charts/month-heat-calendar.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { PeriodNavigator } from '#core/ui/pages/period-navigator.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { type DueDay, dueDaysOfMonth } from '../logic/calendar.ts';
import { allSettledText, calendarTitle, noDuesText, noLoansText } from '../logic/texts.ts';
import { plansProvider } from '../store/plans.ts';
import { InstallmentRow } from './installment-row.tsx';
import { openPlanForm } from './open.tsx';

/**
 * Shows the due dates of one Jalali month, or says why there are none to show. CalendarScreen
 * opens the month once some plan is still unsettled; otherwise it tells apart plans not yet
 * loaded, plans all settled and no plans at all. Month keeps the chosen month and day and works
 * out the due days once per render. The sum, the calendar and the list of the selected day all
 * read that one result, so they agree with each other.
 */
export function CalendarScreen() {
  const t = useTexts();
  const plans = useAtomValue(plansProvider);
  // Without this permission the empty page still appears, but its button gets no action.
  const mayCreate = useAtomValue(permissionSetProvider).allows('aghsat_create');
  // Undefined while the plans are not loaded, and false when there are none or all are settled.
  // Both lead to FirstFetch, which is told by the absence of plans that it is still loading.
  const isOpen = plans?.some((plan) => !isSettled(plan));
  return (
    <AppPinnedHeaderPage fallbackRoute="/app/aghsat" title={calendarTitle(t)}>
      {isOpen ? (
        <Month />
      ) : (
        <FirstFetch loading={!plans}>
          {plans?.length ? (
            <EmptyStateView icon="event_available" message={noDuesText(t)} title={allSettledText(t)} />
          ) : (
            <EmptyStateView
              actionLabel={t('ثبت اولین وام', 'Record your first loan', 'سجّل أول قرض')}
              icon="credit_card"
              onAction={mayCreate ? () => void openPlanForm() : undefined}
              title={noLoansText(t)}
            />
          )}
        </FirstFetch>
      )}
    </AppPinnedHeaderPage>
  );
}

function Month() {
  const t = useTexts();
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  const plans = useAtomValue(plansProvider) ?? [];
  const inRials = useAtomValue(inRialsProvider);
  // Stays undefined until a month is stepped to or a day is selected. Until then the page follows
  // today, so it moves along by itself when a new month begins.
  const [chosen, setMonth] = useState<YearMonth>();
  // Only a day number, which means something just together with the shown month.
  const [selectedDay, setSelectedDay] = useState<number>();
  // The calendar marks today only when both year and month match; otherwise the same day number
  // would be marked in every month.
  const present = toJalali(today);
  const month = chosen ?? yearMonthOf(today);
  // Keyed by the day of the month, counted from 1, with entries for days that have dues. The
  // calendar therefore looks up index + 1, and a day without an entry gets no intensity and a
  // count of 0.
  const days = dueDaysOfMonth(plans, month, inRials, today);
  // Sets how many cells the calendar gets. The blanks before them are the weekday of the first day
  // less one, as weekdays count from 1: a month that begins on weekday 3 has two blanks.
  const dayCount = jalaliMonthLength(month.year, month.month);
  // Clears the selected day along with the move. Kept, day 31 would carry over into a month that
  // may have only 30 days, and the list would open on a day nobody picked there.
  const step = (by: number) => {
    setMonth(addMonths(month, by));
    setSelectedDay(undefined);
  };
  const dueText = (count: number) =>
    t(`${count} سررسید`, count === 1 ? '1 due' : `${count} dues`, `${count} استحقاقات`);
  return (
    <div className="flex flex-col gap-16">
      <PeriodNavigator
        label={formatJalaliMonthYear(month, language)}
        onNext={() => step(1)}
        onPrevious={() => step(-1)}
      />
      <MonthSum days={days} name={jalaliMonthName(month.month, language)} />
      <AppCard>
        <MonthHeatCalendar
          color={colorOf('warning')}
          dayCount={dayCount}
          dayLabel={(day) => formatNumber(day, { language })}
          describe={(day) => dueText(days.get(day)?.dues.length ?? 0)}
          intensities={Array.from({ length: dayCount }, (_, index) => days.get(index + 1)?.intensity)}
          leadingBlanks={firstWeekdayOfJalaliMonth(month.year, month.month) - 1}
          onSelect={(day) => {
            // Fixes the shown month together with the day. If the page were still following today,
            // the selected number would slip into the next month as soon as that began.
            setMonth(month);
            setSelectedDay(day);
          }}
          selectedDay={selectedDay}
          today={month.year === present.year && month.month === present.month ? present.day : undefined}
        />
      </AppCard>
      {selectedDay === undefined ? (
        <Hint>
          {days.size > 0
            ? t('برای دیدن سررسیدها یک روز را انتخاب کنید', 'Select a day to see its dues', 'اختر يومًا لعرض استحقاقاته')
            : t('این ماه سررسیدی نداری', 'No dues this month', 'لا استحقاقات هذا الشهر')}
        </Hint>
      ) : (
        <section className="flex flex-col gap-8">
          <PartHeading level={2}>
            {formatJalaliDateLong(jalaliToDate(month.year, month.month, selectedDay), language)}
          </PartHeading>
          {days
            .get(selectedDay)
            ?.dues.map((due) => <InstallmentRow due={due} key={`${due.plan.id} ${due.item.index}`} />) ?? (
            <Hint>{t('برای این روز سررسیدی نیست', 'No dues on this day', 'لا استحقاقات في هذا اليوم')}</Hint>
          )}
        </section>
      )}
    </div>
  );
}

const Hint = ({ children }: { children: string }) => (
  <p className="py-20 text-center text-body text-text-secondary">{children}</p>
);

/** What is to be paid; what comes in stands apart. */
function MonthSum({ days, name }: { days: ReadonlyMap<number, DueDay>; name: string }) {
  const t = useTexts();
  const money = useMoney();
  // Gathers the dues of all days into one list. Its length is the item count on the card, so that
  // count includes what is to be received as well as what is to be paid.
  const dues = [...days.values()].flatMap((day) => day.dues);
  // Adds up one direction at a time, in rials, so plans in different currencies can share a sum.
  // With 3 and 2 million to pay and 1 million to receive, the card shows 5 million, the line below
  // it 1 million, and the count is 3. An empty month gives 0.
  const sumOf = (isIn: boolean) =>
    dues.filter(({ plan }) => isReceivable(plan) === isIn).reduce((sum, { rials }) => sum + rials, 0);
  const received = sumOf(true);
  return (
    <SumCard sum={money.ofRials(sumOf(false))} title={t(`قسط‌های ${name}`, `Installments of ${name}`, `أقساط ${name}`)}>
      <span>{t(`${dues.length} مورد`, `${dues.length} items`, `${dues.length} عنصر`)}</span>
      {received > 0 && (
        <span>
          {t('دریافتی', 'To receive', 'للاستلام')}: <Amount text={money.ofRials(received)} />
        </span>
      )}
    </SumCard>
  );
}
