// What each of several months comes to, as bars of which one is chosen.
import { localizedDigits } from '#core/model/format.ts';
import { jalaliMonthName, type YearMonth } from '#core/model/jalali.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { TrendChart } from '#core/ui/charts/trend-chart.tsx';
import { useMoney } from './writer.ts';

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
  return (
    <TrendChart
      averageCaption={t('میانگین', 'Average', 'المتوسط')}
      onSelect={onSelect}
      points={months.map(({ year, month, total }, place) => ({
        label: jalaliMonthName(month, language).slice(0, 3),
        value: total,
        yearLabel: year === months[place - 1]?.year ? null : localizedDigits(String(year), language),
      }))}
      selectedIndex={selectedIndex}
      valueFormatter={(rials) => money.ofRials(rials, { compact: true })}
    />
  );
}
