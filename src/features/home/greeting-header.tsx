// The head of home: who is greeted, today's date, and the ways to the settings and the notifications.
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { looksUnnamed } from '#core/auth/index.ts';
import { connectionStatusProvider } from '#core/live/connection-status.ts';
import { unreadNotificationCountProvider } from '#core/live/notices.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { now } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { ConnectionAlertBadge } from '#core/ui/connection-alert-badge.tsx';
import { CountBadge } from '#core/ui/count-badge.tsx';
import { IconActionButton } from '#core/ui/icon-label-button.tsx';
import { PersonAvatar } from '#core/ui/person-avatar.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';

/**
 * The header joins the signed-in person, the connection state and the unread count, and each leads
 * to its own page: profile, sync center and notifications. Only the date keeps state of its own,
 * in a small component, so its change at midnight redraws nothing else here.
 */
const openSettings = () => void pushRoute('/app/profile');

export function HomeGreetingHeader() {
  const t = useTexts();
  const firstName = useAtomValue(signedInUserProvider)?.firstName ?? '';
  const status = useAtomValue(connectionStatusProvider);
  const name = looksUnnamed(firstName) ? t('کاربر', 'User', 'مستخدم') : firstName;
  // The profile button lies behind the content as a sibling, not around it, because the connection
  // badge can be pressed too and HTML does not allow a button inside a button.
  return (
    <header className="capped-growth flex items-center gap-12">
      <div className="relative min-w-0 grow">
        <Button
          aria-label={t('پروفایل', 'Profile', 'الملف الشخصي')}
          className="absolute inset-0 rounded-12"
          onPress={openSettings}
        />
        <div className="stretched-button-content relative flex items-center gap-12">
          <span className="relative">
            <PersonAvatar name={name} radius={22} />
            <span className="absolute -end-3 -bottom-3">
              <ConnectionAlertBadge onPress={() => void pushRoute('/app/sync-center')} size={18} status={status} />
            </span>
          </span>
          <div className="min-w-0 grow">
            <h1 className="line-clamp-2 text-title font-bold">{t(`سلام، ${name}`, `Hi, ${name}`, `مرحبًا، ${name}`)}</h1>
            <p className="text-caption text-text-muted">
              <Today />
            </p>
          </div>
        </div>
      </div>
      <span className="-me-9">
        <NotificationsBell />
      </span>
    </header>
  );
}

/** Moves on at midnight. */
function Today() {
  // The function itself is passed, so the clock is read for the first render only, not on each
  // one.
  const [today, setToday] = useState(now);
  useEffect(() => {
    const tomorrow = new Date(today);
    // Hour 24 rolls over to the next day in local time, and the extra second keeps a timer that
    // fires slightly early from landing on the old date. At 23:59:30 the target is 00:00:01, a
    // wait of 31 seconds.
    tomorrow.setHours(24, 0, 1, 0);
    // The wait is measured from the present moment, since the effect runs a little after `today`
    // was read. Firing sets a new `today`, which runs the effect again and plans the following
    // midnight.
    const timer = setTimeout(() => setToday(now()), tomorrow.getTime() - now());
    // Drops the pending timer on unmount and before a new one is set.
    return () => clearTimeout(timer);
  }, [today]);
  // `bdi` keeps the date's direction from mixing with the text around it.
  return <bdi>{formatJalaliDateLong(today)}</bdi>;
}

function NotificationsBell() {
  const t = useTexts();
  const unread = useAtomValue(unreadNotificationCountProvider);
  // With nothing unread the badge is `false`, which React does not draw, and the bell is muted.
  return (
    <IconActionButton
      badge={unread > 0 && <CountBadge count={unread} />}
      color={colorOf(unread > 0 ? 'primary' : 'iconMuted')}
      icon={unread > 0 ? 'notifications_active' : 'notifications_none'}
      label={t('اعلان‌ها', 'Notifications', 'الإشعارات')}
      onPress={() => void pushRoute('/app/notifications')}
    />
  );
}
