// One due, as a row that leads to what it stands for, or as a line among others in a card.
import { useAtomValue } from 'jotai';
import { type RecordSyncKind, useRecordSyncState } from '#core/live/sync-marks.tsx';
import { openDue } from '#core/live/upcoming-dues.ts';
import { type DueEntry, daysUntilDue } from '#core/model/due.ts';
import type { CalendarEventKind } from '#core/model/enums.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { DueLine, type DueLineProps, DueRow, useMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider } from '#core/state/today.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { inkOf, tintOf } from '#core/ui/theme/palette.ts';
import { dueKinds, dueName } from '../logic/kinds.ts';

interface DueProps {
  due: DueEntry;
}

function useFacts(due: DueEntry) {
  const t = useTexts();
  const money = useMoney();
  const daysLeft = daysUntilDue(due, useAtomValue(todayProvider));
  const isIncoming = due.flow === 'in';
  const amount = due.amount && money.own(due.amount, due.currencyId || rialCurrencyId, { signed: isIncoming });
  return {
    title: dueName(t, due),
    daysLeft,
    amount: amount ? `${due.isEstimate ? '≈ ' : ''}${amount}` : undefined,
    isIncoming,
  };
}

/** The records behind the dues, as the synchronisation calls them. */
const recordKinds: Readonly<Record<CalendarEventKind, RecordSyncKind>> = {
  aghsat: 'aghsat',
  chek: 'chek',
  buildingCharge: 'building',
  hadaf: 'hadaf',
  recurring: 'recurring-transaction',
  reminder: 'reminder',
};

export function DueEntryRow({ due, isUnderItsDay = false }: DueProps & Partial<Pick<DueLineProps, 'isUnderItsDay'>>) {
  const t = useTexts();
  const { color, icon, label } = dueKinds[due.kind];
  const tag = (
    <span className="rounded-full px-8 py-2 font-bold" style={{ background: tintOf(color), color: inkOf(color) }}>
      {t(...label)}
    </span>
  );
  return (
    <DueRow
      {...useFacts(due)}
      detail={due.detail?.trim()}
      icon={<IconTile color={color} icon={icon} />}
      isUnderItsDay={isUnderItsDay}
      kind={tag}
      onPress={() => openDue(due)}
      syncState={useRecordSyncState(recordKinds[due.kind], due.id)}
    />
  );
}

/** In a card there is no room for more than the name, the days and the amount. */
export function DueEntryLine({ due }: DueProps) {
  const { color, icon } = dueKinds[due.kind];
  return <DueLine {...useFacts(due)} icon={<IconTile color={color} icon={icon} size={36} />} />;
}
