// How many days the chart of the cashflow card shows.
import type { Doc } from '#core/model/record.ts';
import type { PlacedCard } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { chartDaysOf, chartRanges } from '../../logic/cashflow.ts';

/**
 * Asks for the number of days that the cashflow chart covers and returns the config with it,
 * leaving the other keys alone. The sheet starts from the days read out of the config, and a
 * result of undefined means that there is nothing to store.
 */
export async function chooseChartRange({ config }: PlacedCard): Promise<Doc | undefined> {
  const days = await showAppSheet<number>(() => <ChartRangeSheet current={chartDaysOf(config)} />);
  return days === undefined ? undefined : { ...config, days };
}

/**
 * The filter works with text keys while the config holds a number, so the days are turned into
 * text for the segments and back with Number on a choice. The selected key must be written the
 * same way as the segment keys, or none of them would match.
 */
function ChartRangeSheet({ current }: { current: number }) {
  const t = useTexts();
  const [days, setDays] = useFormState(current);
  return (
    <FormSheet save={() => days} title={t('تنظیمِ بازه‌ی نمودار', 'Chart range', 'نطاقُ الرسم البياني')}>
      <SegmentedFilter
        onChanged={(key) => setDays(Number(key))}
        segments={chartRanges.map((range) => ({
          key: String(range),
          label: t(`${range} روز`, `${range} days`, `${range} يوم`),
        }))}
        selectedKey={String(days)}
      />
    </FormSheet>
  );
}
