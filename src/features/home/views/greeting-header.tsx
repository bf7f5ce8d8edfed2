// The head of home: who is greeted, today's date, and the ways to the settings and the notifications.
import { useAtom, useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { looksUnnamed } from '#core/auth/index.ts';
import { connectionStatusProvider } from '#core/live/connection-status.ts';
import { unreadNotificationCountProvider } from '#core/live/notices.ts';
import { ownPictureProvider } from '#core/live/own-picture.ts';
import { RankedPicture } from '#core/live/ranked-picture.tsx';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import { hideBalanceProvider } from '#core/money/index.ts';
import { pushRoute, titleIdOf, usePage } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { todayProvider } from '#core/state/today.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { CountBadge } from '#core/ui/cards/count-badge.tsx';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import { ConnectionAlertBadge } from '#core/ui/messages/connection-alert-badge.tsx';
import { useWindowName } from '#core/ui/pages/document-title.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { shownCardsProvider } from '../store/cards.ts';

/**
 * Kept outside the component, as it needs nothing from a render; the result of the navigation is
 * not waited for.
 */
const openSettings = () => void pushRoute('/app/profile');

/**
 * The button to the profile lies over the picture and the greeting as their neighbour, not around
 * them. The connection badge has a press of its own, and a button inside a button is not valid
 * HTML. The badge leads to the sync center, the rest of the area to the profile.
 */
export function HomeGreetingHeader() {
  const t = useTexts();
  const titleId = titleIdOf(usePage());
  useWindowName(t('خانه', 'Home', 'الرئيسية'));
  const language = useLanguage();
  // With nobody signed in this is an empty text and not undefined, so what follows can count on a
  // string.
  const firstName = useAtomValue(signedInUserProvider)?.firstName ?? '';
  const status = useAtomValue(connectionStatusProvider);
  const picture = useAtomValue(ownPictureProvider);
  const today = useAtomValue(todayProvider);
  // The greeting and the avatar both take this name, so a person without a proper one is the same
  // "User" in both places, in the language that is set.
  const name = looksUnnamed(firstName) ? t('کاربر', 'User', 'مستخدم') : firstName;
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
            <RankedPicture radius={22}>
              <PersonAvatar imageUrl={picture} name={name} radius={22} />
            </RankedPicture>
            <span className="absolute -end-3 -bottom-3">
              <ConnectionAlertBadge onPress={() => void pushRoute('/app/sync-center')} size={18} status={status} />
            </span>
          </span>
          <div className="whole-words">
            <h1 className="line-clamp-2 text-title font-bold" id={titleId}>
              {t(`سلام، ${name}`, `Hi, ${name}`, `مرحبًا، ${name}`)}
            </h1>
            <p className="text-caption text-text-muted">{formatJalaliDateLong(today, language)}</p>
          </div>
        </div>
      </div>
      <span className="-me-9 flex">
        <HiddenAmountsButton />
        <NotificationsBell />
      </span>
    </header>
  );
}

/** The balance card has the switch; without it there must be another way back. */
function HiddenAmountsButton() {
  const t = useTexts();
  const [hidden, setHidden] = useAtom(hideBalanceProvider);
  // While the cards are not known yet this is false, the same as when no balance card is placed:
  // if amounts are hidden, the button is then there.
  const hasBalance = useAtomValue(shownCardsProvider)?.some(({ key }) => key === 'balance') ?? false;
  // Two conditions must hold: amounts are hidden, and no balance card is on home. Hidden amounts
  // with a balance card give nothing here, hidden amounts without one give the button. Pressing it
  // sets hidden to false, and so the button takes itself away; it cannot hide the amounts again.
  if (!hidden || hasBalance) return null;
  return (
    <IconActionButton
      color={colorOf('iconMuted')}
      icon="visibility_off"
      label={t('نمایش مبلغ', 'Show amounts', 'إظهار المبالغ')}
      onPress={() => setHidden(false)}
    />
  );
}

/**
 * Badge, color and icon hang on the same question, whether the count is above zero. With 3 unread
 * there is a badge of 3, the primary color and the active bell; with 0 there is no badge and a
 * muted bell. The comparison matters for the badge: a bare 0 before && would be drawn by React as
 * a digit.
 */
function NotificationsBell() {
  const t = useTexts();
  const unread = useAtomValue(unreadNotificationCountProvider);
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
