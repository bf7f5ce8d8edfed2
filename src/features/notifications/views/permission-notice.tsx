// Says that the phone lets no notification through, on pages whose settings would be of no use then.
import { askForNotifications } from '#core/live/phone-notifications.ts';
import { usePhoneSetting } from '#core/live/phone-setting.ts';
import { areNotificationsAllowed } from '#core/platform/notifications.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';

/**
 * Shown for any falsy isAllowed, and gone with no space left behind once the phone permits
 * notifications, so a page can place it without a condition of its own. It reads only the phone's
 * permission, not the person's saved preferences: someone who switched phone notifications off in
 * the app still meets it while the phone forbids them.
 */
export function NotificationPermissionNotice() {
  const t = useTexts();
  // look is chained after askForNotifications in the button below, so it runs when the request has
  // settled. Called earlier, it would meet the permission as it was before the person answered.
  const [isAllowed, look] = usePhoneSetting(areNotificationsAllowed);
  if (isAllowed) return null;
  return (
    <AppCard variant="warning">
      <div className="flex items-start gap-12">
        <Icon className="text-warning" name="notifications_off" size={22} />
        <div className="flex whole-words flex-col items-start gap-6">
          <p className="text-body font-bold">
            {t(
              'اعلان‌ها روی این گوشی مجاز نیستند',
              'Notifications are not allowed on this phone',
              'الإشعارات غير مسموح بها على هذا الهاتف',
            )}
          </p>
          <p className="text-caption text-text-secondary">
            {t(
              'تا اجازه ندهی، هیچ‌کدام از تنظیماتِ اینجا به گوشی‌ات نمی‌رسد.',
              'Until you allow them, nothing you set here can reach your phone.',
              'إلى أن تسمح بها، لن يصل شيء مما تضبطه هنا إلى هاتفك.',
            )}
          </p>
          <AppButton
            label={t('اجازه بده', 'Allow', 'السماح')}
            onPress={() => void askForNotifications().then(look)}
            size="sm"
            variant="light"
          />
        </div>
      </div>
    </AppCard>
  );
}
