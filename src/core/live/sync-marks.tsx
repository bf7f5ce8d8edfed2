// How a row shows that its record cannot reach the server now, or was refused.
import { useAtomValue, useStore } from 'jotai';
import { type ReactNode, useSyncExternalStore } from 'react';
import type { Texts } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { type CollectionKind, recordSyncStatesProvider } from '#core/storage/index.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { colorOf, tintOf } from '#core/ui/theme/palette.ts';
import { isCutOffProvider } from './connection-status.ts';

const marks = {
  queued: {
    color: colorOf('warning'),
    icon: 'schedule',
    text: (t: Texts) => t('در انتظار همگام‌سازی', 'Waiting to sync', 'بانتظار المزامنة'),
    short: (t: Texts) => t('در انتظار', 'Pending', 'معلّق'),
  },
  failed: {
    color: colorOf('danger'),
    icon: 'error_outline',
    text: (t: Texts) => t('همگام‌سازی ناموفق', 'Sync failed', 'فشلت المزامنة'),
    short: (t: Texts) => t('ناموفق', 'Failed', 'فشل'),
  },
} as const;

/** While the network is there, what was just saved looks like everything else. */
export type RecordSyncMark = keyof typeof marks | 'synced';

/** Some travel by requests of their own. */
export type RecordSyncKind = CollectionKind | 'aghsat-pardakht' | 'building' | 'reminder';

/** Follows this record alone. */
export function useRecordSyncState(kind: RecordSyncKind, id: string): RecordSyncMark {
  const store = useStore();
  const states = recordSyncStatesProvider(kind);
  const state = useSyncExternalStore(
    (changed) => store.sub(states, changed),
    () => store.get(states).get(id) ?? 'synced',
  );
  const isCutOff = useAtomValue(isCutOffProvider);
  return state === 'failed' ? state : state !== 'synced' && isCutOff ? 'queued' : 'synced';
}

interface RecordSyncProps {
  state: RecordSyncMark;
}

function SyncIcon({ state, size }: { state: keyof typeof marks; size: number }) {
  const { icon, color } = marks[state];
  return <Icon color={color} name={icon} size={size} />;
}

/** Stands before an amount; the state in words goes with it. */
export function RecordSyncIcon({ state }: RecordSyncProps) {
  const t = useTexts();
  if (state === 'synced') return null;
  return (
    <span aria-hidden="true" className="flex shrink-0 pe-6" title={marks[state].short(t)}>
      <SyncIcon size={16} state={state} />
    </span>
  );
}

/** The state in words. */
export function RecordSyncStatusLine({ state }: RecordSyncProps) {
  const t = useTexts();
  if (state === 'synced') return null;
  return (
    <span className="flex items-center gap-4 pt-3 text-label-small font-semibold" style={{ color: marks[state].color }}>
      <SyncIcon size={12} state={state} />
      {marks[state].text(t)}
    </span>
  );
}

/** A stripe at the start and a light tint around a row whose record is not with the server yet. */
export function SyncStateMarker({ state, children }: RecordSyncProps & { children: ReactNode }) {
  const color = state === 'synced' ? 'transparent' : marks[state].color;
  return (
    <div
      className="relative transition-colors duration-320 ease-out-cubic"
      style={{ background: state === 'synced' ? undefined : tintOf(color, 7) }}
    >
      <span
        aria-hidden="true"
        className="absolute inset-y-0 start-0 w-3 transition-colors duration-320 ease-out-cubic"
        style={{ background: color }}
      />
      {children}
    </div>
  );
}
