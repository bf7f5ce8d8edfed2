// Something that falls due: what it is, how long it has, and how much it is.
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { type RecordSyncMark, SyncStateMarker } from '#core/live/sync-marks.tsx';
import { daysLeftText } from '#core/model/due.ts';
import { useTexts } from '#core/state/language.ts';
import { Amount } from './amount.tsx';

export interface DueLineProps {
  /** An `IconTile`, or the `DayTile` where the days do not stand above. */
  icon: ReactNode;
  title: string;
  /** What it is, before the days that are left. */
  kind?: ReactNode;
  detail?: string | undefined;
  daysLeft: number;
  /** The day stands above, and is told again only of what is late. */
  isUnderItsDay?: boolean;
  /** As the money writer gave it. */
  amount?: string | undefined;
  /** It comes in: nobody shall take it for something to pay. */
  isIncoming?: boolean;
}

/** Among others in a card. */
export function DueLine(props: DueLineProps) {
  const { icon, title, kind, detail, daysLeft, isUnderItsDay = false, amount, isIncoming = false } = props;
  const t = useTexts();
  return (
    <span className="capped-growth flex items-center gap-12">
      {icon}
      <span className="flex whole-words flex-wrap items-center justify-between gap-x-8 gap-y-2">
        <span className="flex min-w-0 flex-col gap-2">
          <span className="line-clamp-2 text-body font-bold">{title}</span>
          <span className="flex flex-wrap items-center gap-6 text-label-small text-text-secondary">
            {kind}
            {(!isUnderItsDay || daysLeft < 0) && (
              <span className={daysLeft < 0 ? 'font-bold text-danger' : ''}>{daysLeftText(t, daysLeft)}</span>
            )}
          </span>
          {detail && <span className="text-caption text-text-muted">{detail}</span>}
        </span>
        {amount && (
          <Amount className={`text-body font-extrabold ${isIncoming ? 'text-success' : ''}`} text={amount} wraps />
        )}
      </span>
    </span>
  );
}

export interface DueRowProps extends DueLineProps {
  syncState?: RecordSyncMark;
  onPress: () => void;
}

/** A row of its own, which leads to what is due. */
export const DueRow = ({ syncState = 'synced', onPress, ...due }: DueRowProps) => (
  <Button
    className={`w-full overflow-hidden rounded-16 border bg-surface text-start transition-[scale] data-pressed:scale-[0.985] ${due.daysLeft < 0 ? 'border-danger/40' : 'border-border'}`}
    onPress={onPress}
  >
    <SyncStateMarker state={syncState}>
      <span className="block p-14">
        <DueLine {...due} />
      </span>
    </SyncStateMarker>
  </Button>
);
