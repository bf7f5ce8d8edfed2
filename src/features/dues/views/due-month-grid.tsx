// The month with a dot for each due.
import { useAtomValue } from 'jotai';
import { formatNumber } from '#core/model/format.ts';
import {
  firstWeekdayOfJalaliMonth,
  jalaliMonthLength,
  toJalali,
  weekdayInitials,
  type YearMonth,
} from '#core/model/jalali.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { MonthGrid } from '#core/ui/fields/month-grid.tsx';
import type { DueDays } from '../logic/due-month.ts';
import { dueKinds } from '../logic/kinds.ts';

interface DueMonthGridProps {
  month: YearMonth;
  /**
   * Holds only days with dues; a day that is missing here simply gets no dots.
   */
  days: DueDays;
  selectedDay: number | undefined;
  onSelected: (day: number) => void;
}

/**
 * Turns each due into one marker with the colour and the label of its kind, so two cheques on one
 * day give two markers alike. The label carries in words what the colour shows.
 */
export function DueMonthGrid({ month, days, selectedDay, onSelected }: DueMonthGridProps) {
  const t = useTexts();
  const language = useLanguage();
  const today = toJalali(useAtomValue(todayProvider));
  // The year has to match too, or the same month of another year would mark today as well.
  const isThisMonth = today.year === month.year && today.month === month.month;
  // Weekdays count from 1, blanks from 0: a month that begins on the third weekday has two empty
  // cells before its first day.
  return (
    <AppCard>
      <MonthGrid
        dayCount={jalaliMonthLength(month.year, month.month)}
        dayLabel={(day) => formatNumber(day, { language })}
        leadingBlanks={firstWeekdayOfJalaliMonth(month.year, month.month) - 1}
        markersOf={(day) =>
          (days.get(day) ?? []).map(({ kind }) => ({
            color: dueKinds[kind].color,
            label: t(...dueKinds[kind].label),
          }))
        }
        onDayTap={onSelected}
        selectedDay={selectedDay}
        today={isThisMonth ? today.day : null}
        weekdayLabels={weekdayInitials[language]}
      />
    </AppCard>
  );
}
