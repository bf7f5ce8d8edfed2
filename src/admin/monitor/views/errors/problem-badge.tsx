import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { problemStates } from '../../logic/kinds.ts';
import type { Problem } from '../../logic/reports.ts';
import { useWriting } from '../writing.ts';

/** At most one: what is back is not new, and what is solved is neither. */
export function ProblemBadge({ problem: { status, isNew } }: { problem: Pick<Problem, 'status' | 'isNew'> }) {
  const { t } = useWriting();
  if (status === 'regressed') return <StatusChip label={t(...problemStates.regressed)} variant="danger" />;
  if (status === 'resolved') return <StatusChip label={t(...problemStates.resolved)} variant="success" />;
  if (status === 'ignored') return <StatusChip label={t(...problemStates.ignored)} />;
  return isNew ? <StatusChip label={t('تازه', 'New', 'جديدة')} variant="info" /> : null;
}
