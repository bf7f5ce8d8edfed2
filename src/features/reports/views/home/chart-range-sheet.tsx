// How many days the chart of the cashflow card shows.
import type { Doc } from '#core/model/record.ts';
import type { PlacedCard } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { AppSheetFrame, showAppSheet, useCloseSheet, useFormState } from '#core/ui/messages/overlays.tsx';
import { chartDaysOf, chartRanges } from '../../logic/cashflow.ts';

export async function chooseChartRange({ config }: PlacedCard): Promise<Doc | undefined> {
  const days = await showAppSheet<number>((close) => <ChartRangeSheet current={chartDaysOf(config)} onSave={close} />);
  return days === undefined ? undefined : { ...config, days };
}

function ChartRangeSheet({ current, onSave }: { current: number; onSave: (days: number) => void }) {
  const t = useTexts();
  const close = useCloseSheet();
  const [days, setDays] = useFormState(current);
  return (
    <AppSheetFrame
      footer={<SaveCancelBar onCancel={() => close()} onSave={() => onSave(days)} />}
      title={t('تنظیمِ بازه‌ی نمودار', 'Chart range', 'نطاقُ الرسم البياني')}
    >
      <SegmentedFilter
        onChanged={(key) => setDays(Number(key))}
        segments={chartRanges.map((range) => ({
          key: String(range),
          label: t(`${range} روز`, `${range} days`, `${range} يوم`),
        }))}
        selectedKey={String(days)}
      />
    </AppSheetFrame>
  );
}
