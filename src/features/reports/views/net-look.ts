// How the net of a month is named and coloured.
import { useAtomValue } from 'jotai';
import { type YearMonth, yearMonthOf } from '#core/model/jalali.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';

/** A month that still runs is neither good nor bad yet. */
export function useNetLook({ year, month }: YearMonth, net: number) {
  const t = useTexts();
  const now = yearMonthOf(useAtomValue(todayProvider));
  return year === now.year && month === now.month
    ? ({ label: t('تا اینجا', 'So far', 'حتى الآن'), tone: 'neutral' } as const)
    : ({ label: t('خالص', 'Net', 'الصافي'), tone: net < 0 ? 'danger' : 'success' } as const);
}
