// What each of several months comes to, as bars of which one is chosen.
import { localizedDigits } from '#core/model/format.ts';
import { jalaliMonthLabels, type YearMonth } from '#core/model/jalali.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { TrendChart } from '#core/ui/charts/trend-chart.tsx';
import { useMoney } from './writer.ts';

/**
 * Turns the given months into points for a trend chart: labels are made from the whole list and
 * matched by place, totals stay in rials until the formatter writes them compactly, and the
 * selection stays with the caller.
 */
export interface MonthSumsChartProps {
  /** The oldest first; in rials. */
  months: readonly (YearMonth & { readonly total: number })[];
  selectedIndex: number;
  onSelect: (index: number) => void;
}

export function MonthSumsChart({ months, selectedIndex, onSelect }: MonthSumsChartProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const labels = jalaliMonthLabels(months, language);
  // A year is written where it differs from that of the month before, so 1403/12, 1404/1, 1404/2
  // give 1403, 1404 and null. The first month has no neighbour and carries its year.
  return (
    <TrendChart
      averageCaption={t('میانگین', 'Average', 'المتوسط')}
      onSelect={onSelect}
      points={months.map(({ year, total }, place) => ({
        label: labels[place]!,
        value: total,
        yearLabel: year === months[place - 1]?.year ? null : localizedDigits(String(year), language),
      }))}
      selectedIndex={selectedIndex}
      valueFormatter={(rials) => money.ofRials(rials, { compact: true })}
    />
  );
}
