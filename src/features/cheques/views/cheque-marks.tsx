// The small marks of a cheque: how it stands, and how long it has.
import { useAtomValue } from 'jotai';
import { daysUntilCheque } from '#core/model/cheques.ts';
import { daysLeftText } from '#core/model/due.ts';
import type { Chek } from '#core/model/records/chek.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { chequeTone, isChequeCalm, statusText } from './texts.ts';

/**
 * Takes label and colour from the same cheque and day, so they describe one state. The tick is
 * kept for 'vosul_shode'; for other states no icon is passed.
 */
export function ChequeStatusChip({ cheque }: { cheque: Chek }) {
  const t = useTexts();
  const today = useAtomValue(todayProvider);
  return (
    <StatusChip
      icon={cheque.vaziat === 'vosul_shode' ? 'check_circle' : undefined}
      label={statusText(t, cheque, today)}
      variant={chequeTone(cheque, today)}
    />
  );
}

/** For open cheques. */
export function ChequeDaysLeft({ cheque }: { cheque: Chek }) {
  const t = useTexts();
  const today = useAtomValue(todayProvider);
  // Below zero means the due date has passed: -2 gives the warning icon, while 0 and 5 give the
  // clock. The colour doesn't follow this sign but `isChequeCalm`, so icon and colour need not
  // change on the same day.
  const days = daysUntilCheque(cheque, today);
  return (
    <span
      className={`inline-flex shrink-0 items-center gap-4 text-label-medium font-bold ${isChequeCalm(cheque, today) ? 'text-text-secondary' : 'text-danger'}`}
    >
      <Icon name={days < 0 ? 'warning_amber' : 'schedule'} size={13} />
      {daysLeftText(t, days)}
    </span>
  );
}
