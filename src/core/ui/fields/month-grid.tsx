// A month as a calendar page: weeks from Saturday to Friday, with dots on days on which something is due.

import { joinedList } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { colorOf, readableColorOf, tintOf } from '../theme/palette.ts';
import { moveByDays } from './day-keys.ts';

export interface DayMarker {
  color: string;
  /** What the dot stands for, for those who cannot see its colour. */
  label?: string;
}

export interface MonthGridProps {
  dayCount: number;
  /** Empty cells before the first day: 0 when the month begins on a Saturday. */
  leadingBlanks: number;
  /** Seven texts, Saturday first. */
  weekdayLabels: readonly string[];
  /**
   * The text on the cell, and the first part of its name for screen readers.
   */
  dayLabel: (day: number) => string;
  /**
   * The order counts: the first marker tints the cell and the first three become dots, while the
   * labels of all of them go into the spoken name.
   */
  markersOf: (day: number) => readonly DayMarker[];
  selectedDay?: number | null;
  /** Only while the month in view is the present one. */
  today?: number | null;
  onDayTap: (day: number) => void;
}

/**
 * Draws the page as a table and keeps no state: the chosen day comes in through `selectedDay` and
 * a tap goes out through `onDayTap`. One day cell is in the tab order, and from there `moveByDays`
 * handles the keys.
 */
export function MonthGrid(props: MonthGridProps) {
  const { dayCount, leadingBlanks, weekdayLabels, dayLabel, markersOf, selectedDay, today, onDayTap } = props;
  // Each cell gets a day number, also those outside the month. With 3 blanks and 31 days there are
  // ceil(34 / 7) = 5 rows, the first running from -2 to 4 and the last from 26 to 32. Numbers
  // below 1 or above `dayCount` leave the cell empty but still serve as unique keys. The columns
  // come from `weekdayLabels`, so it must hold seven distinct texts.
  const weeks = Array.from({ length: Math.ceil((leadingBlanks + dayCount) / 7) }, (_, week) =>
    weekdayLabels.map((_label, weekday) => week * 7 + weekday - leadingBlanks + 1),
  );
  // The day that Tab leads to: the selected one, else today, else the first. It is capped because
  // a selected day 31 may meet a month of 30 days; without the cap no cell would have tabIndex 0
  // and the keyboard could not enter the grid.
  const entryDay = Math.min(selectedDay ?? today ?? 1, dayCount);

  return (
    <div className="capped-growth -mx-3">
      <table className="w-full table-fixed" data-days={dayCount}>
        <thead>
          <tr>
            {weekdayLabels.map((label, weekday) => (
              <th
                className={`pb-7 text-[0.6875rem] font-bold ${weekday === 6 ? 'text-danger' : 'text-text-faint'}`}
                key={label}
                scope="col"
              >
                {label}
              </th>
            ))}
          </tr>
        </thead>
        <tbody>
          {weeks.map((days) => (
            <tr key={days[0]}>
              {days.map((day, weekday) => (
                <td className="p-3" key={day}>
                  {day >= 1 && day <= dayCount && (
                    <DayCell
                      day={day}
                      isToday={day === today}
                      label={dayLabel(day)}
                      markers={markersOf(day)}
                      onTap={onDayTap}
                      selected={day === selectedDay}
                      tabIndex={day === entryDay ? 0 : -1}
                      weekend={weekday === 6}
                    />
                  )}
                </td>
              ))}
            </tr>
          ))}
        </tbody>
      </table>
    </div>
  );
}

interface DayCellProps {
  day: number;
  label: string;
  markers: readonly DayMarker[];
  selected: boolean;
  isToday: boolean;
  weekend: boolean;
  tabIndex: number;
  onTap: (day: number) => void;
}

function DayCell({ day, label, markers, selected, isToday, weekend, tabIndex, onTap }: DayCellProps) {
  const t = useTexts();
  // A marker without a label adds an empty list, which flatMap drops, so the spoken name has no
  // gaps.
  const meaning = markers.flatMap((marker) => marker.label ?? []);
  return (
    <button
      aria-current={isToday ? 'date' : undefined}
      aria-pressed={selected}
      aria-label={joinedList(t, [label, ...meaning])}
      className={`flex aspect-82/100 w-full flex-col items-center justify-center gap-[5px] rounded-12 text-[min(0.8125rem,5vw)] leading-none transition-colors ease-out ${isToday || selected ? 'font-black' : 'font-semibold'}`}
      data-day={day}
      onClick={() => onTap(day)}
      onKeyDown={moveByDays}
      style={dayLook({ isToday, selected, weekend, tint: markers[0]?.color })}
      tabIndex={tabIndex}
      type="button"
    >
      {label}
      <span className="flex h-[6px] items-center gap-[2px]">
        {markers.slice(0, 3).map((marker, place) => (
          <span
            className="size-[5px] rounded-full"
            // biome-ignore lint/suspicious/noArrayIndexKey: a dot is its place
            key={place}
            style={{ background: isToday ? colorOf('onPrimary') : marker.color }}
          />
        ))}
      </span>
    </button>
  );
}

/**
 * The first case that fits wins: today, then selected, then marked, then plain. A selected today
 * therefore looks like today alone, and only `aria-pressed` tells that it is selected. The weekend
 * colour shows on plain days only, since a marked one sets no text colour.
 */
function dayLook({
  isToday,
  selected,
  weekend,
  tint,
}: {
  isToday: boolean;
  selected: boolean;
  weekend: boolean;
  tint?: string;
}) {
  const primary = readableColorOf('primary');
  if (isToday) return { background: primary, color: colorOf('onPrimary') };
  if (selected) return { background: colorOf('primarySoft'), border: `1.5px solid ${primary}`, color: primary };
  if (tint) return { background: tintOf(tint, 14), border: `1px solid ${tintOf(tint, 50)}` };
  return {
    background: colorOf('surfaceMuted'),
    border: `0.6px solid ${colorOf('divider')}`,
    color: weekend ? readableColorOf('danger') : undefined,
  };
}
