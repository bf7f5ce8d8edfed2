// A small round mark while the server cannot be reached or changes were refused; nothing while all is well.
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import type { Texts } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { WithTooltip } from '../buttons/icon-label-button.tsx';
import { Icon, type IconName } from '../icons/icon.tsx';
import { playOnce } from '../motion/staggered-entrance.tsx';
import { leaving } from '../pages/leaving.ts';
import { scaled } from '../theme/scaled.ts';

interface Status {
  readonly level: 'online' | 'offline' | 'serverUnreachable' | 'syncing' | 'pending';
  /** How many changes the server refused. */
  readonly failedCount: number;
}

type ConnectionAlert = 'offline' | 'serverDown' | 'syncFailed';

/** A running synchronisation neither raises nor clears an alert. */
function connectionAlertFor(status: Status, previous?: ConnectionAlert): ConnectionAlert | undefined {
  // The order decides which alert wins: offline with 3 refused changes shows as offline, since the
  // count is looked at after both connection levels.
  if (status.level === 'offline') return 'offline';
  if (status.level === 'serverUnreachable') return 'serverDown';
  if (status.failedCount > 0) return 'syncFailed';
  // Reached with no refused changes. Going from offline to syncing keeps the offline mark, so it
  // does not flicker during the attempt; online or pending then clears it.
  return status.level === 'syncing' ? previous : undefined;
}

interface Look {
  readonly icon: IconName;
  readonly colors: string;
  /**
   * Takes the translator as an argument, because this table is built once while the language may
   * change later.
   */
  readonly text: (t: Texts, failed: number) => string;
}

const looks: Readonly<Record<ConnectionAlert, Look>> = {
  offline: {
    icon: 'wifi_off',
    colors: 'bg-warning text-black/87',
    text: (t) => t('آفلاین', 'Offline', 'غير متصل'),
  },
  serverDown: {
    icon: 'cloud_off',
    colors: 'bg-warning text-black/87',
    text: (t) => t('بدون اتصال به سرور', 'No server connection', 'لا اتصال بالخادم'),
  },
  syncFailed: {
    icon: 'priority_high',
    colors: 'bg-danger text-white',
    text: (t, failed) =>
      t(`${failed} مورد در همگام‌سازی خطا داشت`, `${failed} items failed to sync`, `تعذّرت مزامنة ${failed} عنصر`),
  },
};

/**
 * Made once out here: a ref function created anew in each render would be detached and attached
 * again by React.
 */
const shrinkingAway = leaving(() => ({ scale: 0 }), { duration: 260 });

export interface ConnectionAlertBadgeProps {
  status: Status;
  onPress: () => void;
  size?: number;
}

/**
 * The button is keyed by the kind of alert, so a change from one kind to another mounts a new
 * button instead of recolouring the old one.
 */
export function ConnectionAlertBadge({ status, onPress, size = 20 }: ConnectionAlertBadgeProps) {
  const t = useTexts();
  // There is no previous alert at the start: mounted during a synchronisation with nothing
  // refused, the badge stays away.
  const [alert, setAlert] = useState(() => connectionAlertFor(status));
  const next = connectionAlertFor(status, alert);
  // Set during rendering, so React renders again at once with the new value. This ends after one
  // round, because the same status with `next` as its previous alert gives `next` again.
  if (next !== alert) setAlert(next);
  if (!next) return null;
  const { icon, colors, text } = looks[next];
  const label = text(t, status.failedCount);
  return (
    <WithTooltip label={label}>
      <Button
        key={next}
        aria-label={label}
        onPress={onPress}
        onAnimationEnd={playOnce}
        ref={shrinkingAway}
        className={`relative grid shrink-0 animate-pop place-items-center [animation-duration:260ms] rounded-full border-2 border-background before:absolute before:-inset-12 ${colors}`}
        style={{ width: scaled(size), height: scaled(size) }}
      >
        <Icon name={icon} size={size * 0.62} />
      </Button>
    </WithTooltip>
  );
}
