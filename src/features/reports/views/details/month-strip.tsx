// The months of a year side by side; a dot marks those in which there is something to see.
import { useAtomValue } from 'jotai';
import { ymOf } from '#core/model/budgets/year-month.ts';
import { jalaliMonthName, yearMonthOf } from '#core/model/jalali.ts';
import { useLanguage } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { areOthersKnown, filledMonths } from '../../store/month.ts';
import { metricColors } from '../texts.ts';
import type { MonthViewProps } from './month-controls.tsx';

export function MonthStrip({ month, metric, onMonth }: MonthViewProps) {
  const language = useLanguage();
  const current = yearMonthOf(useAtomValue(todayProvider));
  const filled = useAtomValue(filledMonths(metric, month));
  const areFilledKnown = useAtomValue(areOthersKnown(month.year, month.month));
  const months = filled
    .map((isFilled, index) => ({ year: month.year, month: index + 1, isFilled }))
    .filter((other) => ymOf(other) <= ymOf(current));
  return (
    <div className={areFilledKnown ? undefined : 'invisible'}>
      <SegmentedFilter
        expand={false}
        // Dots that come make the months wider: the chosen one is brought into the middle again.
        key={filled.join()}
        onChanged={(key) => onMonth({ year: month.year, month: Number(key) })}
        segments={months.map((other) => ({
          key: String(other.month),
          label: `${other.isFilled && other.month !== month.month ? '• ' : ''}${jalaliMonthName(other.month, language)}`,
          name: jalaliMonthName(other.month, language),
          color: colorOf(metricColors[metric]),
        }))}
        selectedKey={String(month.month)}
      />
    </div>
  );
}
