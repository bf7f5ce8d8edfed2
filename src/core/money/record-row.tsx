// One record of a list, whatever it is: its icon, name and kind, the amount, the date that counts, and what to do about it.

import { type ReactNode, useId } from 'react';
import { type RecordSyncMark, SyncStateMarker } from '#core/live/sync-marks.tsx';
import { ActsOn } from '#core/ui/buttons/acts-on.ts';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { SwipeToDelete, type SwipeToDeleteProps } from '#core/ui/lists/swipe-to-delete.tsx';

type Actions = Pick<SwipeToDeleteProps, 'actions' | 'alsoDeletes' | 'canDelete' | 'confirmMessage' | 'onAction'>;
/** Left out where nobody can delete it here. */
type Deletion = Partial<Pick<SwipeToDeleteProps, 'deletedMessage' | 'onDelete'>>;

export interface RecordRowProps extends Actions, Deletion {
  id: string;
  /** As `useRecordSyncState` tells it, where the record waits for the synchronisation. */
  syncState?: RecordSyncMark;
  /** An `IconTile`, or the logo of a bank. */
  icon: ReactNode;
  name: ReactNode;
  /** A `StatusChip` beside the name. */
  chip?: ReactNode;
  /** A `KeyFigure` of a record. */
  amount?: ReactNode;
  /** A line more about it. */
  detail?: ReactNode;
  /** How far it is: a `ProgressTrack`. */
  progress?: ReactNode;
  date?: ReactNode;
  dateIcon?: IconName;
  /** How much time it has, beside the date. */
  state?: ReactNode;
  /** A small button at the end. */
  action?: ReactNode;
  /** A switch beside the name. */
  control?: ReactNode;
  /** What is late has a red edge, what is over steps back. */
  standing?: 'open' | 'late' | 'over';
  /** Left out, only its actions can be reached. */
  onPress?: () => void;
  /** Stands below all that: a question, say. */
  children?: ReactNode;
}

const looks = { open: 'border-border', late: 'border-danger/50', over: 'border-border opacity-60' } as const;

const nothing = async () => {};

export function RecordRow(props: RecordRowProps) {
  const { id, syncState = 'synced', icon, name, chip, amount, detail, progress, control, children } = props;
  const { date, dateIcon = 'event', state, action, standing = 'open' } = props;
  const nameId = useId();
  return (
    <SwipeToDelete
      actions={props.actions}
      alsoDeletes={props.alsoDeletes}
      bottomGap={10}
      canDelete={props.onDelete !== undefined && props.canDelete !== false}
      confirmMessage={props.confirmMessage}
      deletedMessage={props.deletedMessage ?? ''}
      itemId={id}
      labelledBy={nameId}
      onAction={props.onAction}
      onDelete={props.onDelete ?? nothing}
      onPress={props.onPress}
    >
      <div className={`overflow-clip rounded-16 border ${looks[standing]}`}>
        <SyncStateMarker state={syncState}>
          <div className="flex flex-col gap-10 p-14">
            <div className="capped-growth flex items-center gap-12">
              {icon}
              <div className="flex whole-words flex-col gap-2">
                <div className="flex flex-wrap items-center justify-between gap-x-8 gap-y-2">
                  <span className="line-clamp-2 text-body font-bold" id={nameId}>
                    {name}
                  </span>
                  {chip}
                </div>
                {amount}
                {detail && (
                  <div className="flex flex-wrap items-center gap-8 text-caption text-text-secondary">{detail}</div>
                )}
              </div>
              <ActsOn value={nameId}>{control}</ActsOn>
            </div>
            {progress}
            {(date || state || action) && (
              <div className="flex flex-wrap items-center justify-end gap-8">
                <p className="flex grow items-center gap-6 text-caption text-text-secondary">
                  {date && <Icon className="text-icon-muted" name={dateIcon} size={15} />}
                  {date}
                </p>
                {state}
                <ActsOn value={nameId}>{action}</ActsOn>
              </div>
            )}
            <ActsOn value={nameId}>{children}</ActsOn>
          </div>
        </SyncStateMarker>
      </div>
    </SwipeToDelete>
  );
}
