// A month in which each day is shaded by how much of something falls on it.
import { type PointerEvent, useRef } from 'react';
import { weekdayInitials } from '#core/model/jalali.ts';
import { useIsRtl, useLanguage, useTexts } from '#core/state/language.ts';
import { moveByDays } from '../fields/day-keys.ts';
import { tick } from '../theme/motion.ts';
import { clamp } from './drawing.ts';

export interface MonthHeatCalendarProps {
  dayCount: number;
  /** Empty cells before the first day: 0 when the month begins on a Saturday. */
  leadingBlanks: number;
  /** From 0 to 1, one a day; absent ones are not shaded. */
  intensities: readonly (number | null | undefined)[];
  dayLabel: (day: number) => string;
  color: string;
  selectedDay?: number | null;
  /** Where the month is the present one. */
  today?: number | undefined;
  onSelect?: (day: number) => void;
  /** A finger drawn over the days selects them. */
  scrubbable?: boolean;
  /** What a day's shade stands for, to be read out with it. */
  describe?: (day: number) => string;
}

export function MonthHeatCalendar(props: MonthHeatCalendarProps) {
  const { dayCount, leadingBlanks, intensities, dayLabel, color, selectedDay, today, onSelect, describe } = props;
  const isRtl = useIsRtl();
  const weekdays = weekdayInitials[useLanguage()];
  /** The day under a finger is told once, and the first one when the touch turns out to be a tap. */
  const touched = useRef<number>(undefined);
  const dayUnder = (event: PointerEvent) => {
    const grid = event.currentTarget.getBoundingClientRect();
    const column = clamp(Math.floor(((event.clientX - grid.left) / grid.width) * 7), 0, 6);
    const row = Math.floor((event.clientY - grid.top) / (grid.width / 7));
    return (isRtl ? 6 - column : column) + row * 7 - leadingBlanks + 1;
  };
  const scrub = (event: PointerEvent) => {
    const day = dayUnder(event);
    if (event.buttons === 0 || day < 1 || day > dayCount || day === touched.current) return;
    touched.current = day;
    if (day === selectedDay) return;
    tick();
    onSelect?.(day);
  };
  return (
    <div className="capped-growth flex flex-col gap-8">
      <div
        aria-hidden="true"
        className="grid grid-cols-7 text-center text-[min(0.6875rem,4vw)] font-semibold text-text-muted"
      >
        {weekdays.map((weekday) => (
          <span key={weekday}>{weekday}</span>
        ))}
      </div>
      <div
        className={`-m-3 grid grid-cols-7 ${props.scrubbable ? 'touch-pan-y' : ''}`}
        data-days={dayCount}
        data-touchable=""
        onPointerDown={(event) => {
          touched.current = dayUnder(event);
        }}
        onPointerMove={props.scrubbable ? scrub : undefined}
      >
        {Array.from({ length: dayCount }, (_, index) => index + 1).map((day) => (
          <div className="p-3" key={day} style={day === 1 ? { gridColumnStart: leadingBlanks + 1 } : undefined}>
            <HeatDayCell
              color={color}
              day={day}
              description={describe?.(day)}
              intensity={intensities[day - 1] ?? 0}
              label={dayLabel(day)}
              onTap={() => onSelect?.(day)}
              isToday={day === today}
              selected={day === selectedDay}
              tabIndex={day === Math.min(selectedDay ?? today ?? 1, dayCount) ? 0 : -1}
            />
          </div>
        ))}
      </div>
    </div>
  );
}

/** Pale enough for the number of the day to be read on it in both themes. */
const shadeOf = (color: string, share: number) =>
  `color-mix(in srgb, ${color} ${(share * 0.3 + 0.12) * 100}%, transparent)`;

export function HeatLegend({ color }: { color: string }) {
  const t = useTexts();
  return (
    <p className="flex items-center justify-end gap-4 text-caption text-text-muted">
      {t('کمتر', 'Less', 'أقل')}
      {[0.05, 0.35, 0.65, 1].map((share) => (
        <span className="size-12 rounded-[4px]" key={share} style={{ background: shadeOf(color, share) }} />
      ))}
      {t('بیشتر', 'More', 'أكثر')}
    </p>
  );
}

interface HeatDayCellProps {
  day: number;
  label: string;
  description?: string;
  intensity: number;
  color: string;
  isToday: boolean;
  selected: boolean;
  tabIndex: number;
  onTap: () => void;
}

function HeatDayCell(props: HeatDayCellProps) {
  const { day, label, description, intensity, color, isToday, selected, tabIndex, onTap } = props;
  const share = clamp(intensity, 0, 1);
  const frame = isToday ? 'border-[1.5px] border-primary' : 'border-[0.6px] border-border';
  return (
    <button
      aria-current={isToday ? 'date' : undefined}
      aria-label={description && `${label}: ${description}`}
      aria-pressed={selected}
      className={`grid aspect-square w-full place-items-center rounded-8 text-[min(0.6875rem,4vw)] leading-none ${share > 0 ? 'font-bold' : 'font-medium text-text-secondary'} ${selected ? 'border-[1.5px] border-text' : frame} ${share > 0 ? '' : 'bg-surface-muted'}`}
      data-day={day}
      onClick={onTap}
      onKeyDown={moveByDays}
      style={share > 0 ? { background: shadeOf(color, share) } : undefined}
      tabIndex={tabIndex}
      type="button"
    >
      {label}
    </button>
  );
}
