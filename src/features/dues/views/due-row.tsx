// One due of a list; a tap shows what it stands for.

import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { type RecordSyncKind, SyncStateMarker, useRecordSyncState } from '#core/live/sync-marks.tsx';
import { openDue } from '#core/live/upcoming-dues.ts';
import { type DueEntry, isOverdue } from '#core/model/due.ts';
import type { CalendarEventKind } from '#core/model/enums.ts';
import { todayProvider } from '#core/state/today.ts';
import { DueFacts } from './due-facts.tsx';

/** The records behind the dues, as the synchronisation calls them. */
const recordKinds: Readonly<Record<CalendarEventKind, RecordSyncKind>> = {
  aghsat: 'aghsat',
  chek: 'chek',
  buildingCharge: 'building',
  hadaf: 'hadaf',
  recurring: 'recurring-transaction',
  reminder: 'reminder',
};

export function DueRow({ due }: { due: DueEntry }) {
  const isLate = isOverdue(due, useAtomValue(todayProvider));
  const state = useRecordSyncState(recordKinds[due.kind], due.id);
  return (
    <Button
      className={`w-full overflow-hidden rounded-16 border bg-surface text-start transition-[scale] data-pressed:scale-[0.985] ${isLate ? 'border-danger/40' : 'border-border'}`}
      onPress={() => openDue(due)}
    >
      <SyncStateMarker state={state}>
        <span className="block p-14">
          <DueFacts due={due} />
        </span>
      </SyncStateMarker>
    </Button>
  );
}
