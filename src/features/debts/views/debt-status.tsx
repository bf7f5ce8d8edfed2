// How a debt stands, where that is worth a word: settled, due today or late.
import { useAtomValue } from 'jotai';
import { daysUntilDebt } from '#core/model/debts.ts';
import { daysLeftText } from '#core/model/due.ts';
import type { Talab } from '#core/model/records/talab.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { debtProgressProvider } from '../store/debts.ts';

/**
 * Looks at settled first, so a debt paid after its date is not called late. For an open one, null
 * (no due date) and days above 0 draw nothing; 0 for today and -3 for three days past both get the
 * danger chip.
 */
export function DebtStatus({ debt }: { debt: Talab }) {
  const t = useTexts();
  const { settled } = useAtomValue(debtProgressProvider)(debt);
  const days = daysUntilDebt(debt, useAtomValue(todayProvider));
  if (settled) return <StatusChip icon="check" label={t('تسویه شده', 'Settled', 'تمت التسوية')} variant="success" />;
  if (days === null || days > 0) return null;
  return <StatusChip icon="schedule" label={daysLeftText(t, days)} variant="danger" />;
}
