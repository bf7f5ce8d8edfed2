// The period of an export: what each offered choice means today.
import type { ExportRangePreset } from '#core/model/enums.ts';
import { addJalaliMonths, jalaliMonthEnd, jalaliMonthStart, toJalali } from '#core/model/jalali.ts';

/** Both moments included; an absent one is no limit. */
export interface ExportRange {
  readonly from?: Date;
  readonly to?: Date;
}

export interface ExportRequest {
  readonly range: ExportRange;
  readonly includeCharts: boolean;
}

/**
 * Works on a copy, because the setters change a Date in place and the caller's moment must stay as
 * it is. A day number of 0 or less rolls back into the month before.
 */
function startOfDay(day: Date, daysBack = 0) {
  const start = new Date(day);
  start.setDate(start.getDate() - daysBack);
  start.setHours(0, 0, 0, 0);
  return start;
}

function endOfDay(day: Date) {
  const end = new Date(day);
  end.setHours(23, 59, 59, 999);
  return end;
}

/** The chosen days count only for the range of one's own. */
export function resolveExportRange(preset: ExportRangePreset, now: Date, chosen: ExportRange = {}): ExportRange {
  const { year } = toJalali(now);
  // Counts back by Jalali months and ends today. A day that the earlier month lacks becomes its
  // last one: 31 Farvardin 1403 less one month gives 29 Esfand 1402.
  const monthsBack = (count: number) => ({ from: startOfDay(addJalaliMonths(now, -count)), to: endOfDay(now) });
  switch (preset) {
    case 'thisMonth':
      // Runs to the end of the month and not to today, so on 12 Mehr it covers 1 to 30 Mehr. The
      // year is treated alike.
      return { from: jalaliMonthStart(toJalali(now)), to: jalaliMonthEnd(toJalali(now)) };
    case 'lastWeek':
      // Six days back, as today is the seventh.
      return { from: startOfDay(now, 6), to: endOfDay(now) };
    case 'lastMonth':
      return monthsBack(1);
    case 'last3Months':
      return monthsBack(3);
    case 'last6Months':
      return monthsBack(6);
    case 'thisYear':
      return { from: jalaliMonthStart({ year, month: 1 }), to: jalaliMonthEnd({ year, month: 12 }) };
    case 'all':
      return {};
    case 'custom':
      // Each end may be absent by itself and then stays undefined, which leaves that side open.
      return { from: chosen.from && startOfDay(chosen.from), to: chosen.to && endOfDay(chosen.to) };
  }
}
