// How a row shows that its record still waits for the server, is on its way there, or was refused.
import { useAtomValue, useStore } from 'jotai';
import { type ReactNode, useSyncExternalStore } from 'react';
import type { ItemSyncState } from '#core/model/enums.ts';
import type { Texts } from '#core/model/language.ts';
import { onlineProvider } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { type CollectionKind, recordSyncStatesProvider } from '#core/storage/index.ts';
import { BusySpinner } from '#core/ui/busy-spinner.tsx';
import { Icon } from '#core/ui/icon.tsx';
import { colorOf, tintOf } from '#core/ui/theme/palette.ts';

const marks = {
  queued: {
    color: colorOf('warning'),
    icon: 'schedule',
    text: (t: Texts) => t('در انتظار همگام‌سازی', 'Waiting to sync', 'بانتظار المزامنة'),
    short: (t: Texts) => t('در انتظار', 'Pending', 'معلّق'),
  },
  syncing: {
    color: colorOf('warning'),
    icon: undefined,
    text: (t: Texts) => t('در حال ارسال…', 'Sending…', 'جارٍ الإرسال…'),
    short: (t: Texts) => t('در حال ارسال…', 'Sending…', 'جارٍ الإرسال…'),
  },
  failed: {
    color: colorOf('danger'),
    icon: 'error_outline',
    text: (t: Texts) => t('همگام‌سازی ناموفق', 'Sync failed', 'فشلت المزامنة'),
    short: (t: Texts) => t('ناموفق', 'Failed', 'فشل'),
  },
} as const;

/** Follows this record alone. */
export function useRecordSyncState(kind: CollectionKind, id: string): ItemSyncState {
  const store = useStore();
  const states = recordSyncStatesProvider(kind);
  const state = useSyncExternalStore(
    (changed) => store.sub(states, changed),
    () => store.get(states).get(id) ?? 'synced',
  );
  const online = useAtomValue(onlineProvider);
  // Nothing is on its way without a network, whatever was begun.
  return state === 'syncing' && !online ? 'queued' : state;
}

interface RecordSyncProps {
  state: ItemSyncState;
}

function SyncIcon({ state, size }: { state: keyof typeof marks; size: number }) {
  const { icon, color } = marks[state];
  return icon ? <Icon color={color} name={icon} size={size} /> : <BusySpinner color={color} size={size} stroke={2} />;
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
