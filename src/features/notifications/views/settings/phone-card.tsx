/*
 * Holds the main switch for notifications on the phone and explains its state. Two separate facts
 * meet here: pushEnabled, which the person stores in the preferences, and the permission that the
 * phone itself gives. The switch shows only the first; the subtitle joins both, so "on, but not
 * allowed yet" is a regular state.
 */
import type { NotificationPreferences } from '#core/live/notification-preferences.ts';
import { askForNotifications } from '#core/live/phone-notifications.ts';
import { usePhoneSetting } from '#core/live/phone-setting.ts';
import { areNotificationsAllowed } from '#core/platform/notifications.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { changePreferences } from '../../store/preferences.ts';

export function PhoneCard({ held }: { held: NotificationPreferences }) {
  const t = useTexts();
  const [isAllowed, look] = usePhoneSetting(areNotificationsAllowed);
  const change = async (pushEnabled: boolean) => {
    // Only turning on asks the phone, and look then renews isAllowed for the subtitle. Turning off
    // leaves the phone's permission alone.
    if (pushEnabled) await askForNotifications().then(look);
    // Saved whatever the phone answered: after a refusal the switch still goes on, and the
    // subtitle tells that the phone does not allow it yet.
    await changePreferences((now) => ({ ...now, pushEnabled }));
  };
  return (
    <AppCard>
      <SwitchRow
        onChanged={(isOn) => void change(isOn)}
        subtitle={
          !held.pushEnabled
            ? t(
                'خاموش است؛ هیچ اعلانی روی گوشی نمی‌آید و همه‌چیز فقط در همین لیست ثبت می‌شود.',
                'Off - nothing reaches your phone; everything is only recorded in this list.',
                'مُعطّلة - لا يصل شيء إلى هاتفك؛ كل شيء يُسجَّل في هذه القائمة فقط.',
              )
            : isAllowed
              ? t(
                  'روشن است؛ اعلان‌های مهم روی گوشی می‌آیند.',
                  'On - important notifications reach your phone.',
                  'مُفعّلة - تصلك الإشعارات المهمة على هاتفك.',
                )
              : t(
                  'روشن است، ولی این گوشی هنوز اجازه‌اش را نداده است.',
                  'On, but this phone doesn’t allow them yet.',
                  'مُفعّلة، لكن هذا الهاتف لا يسمح بها بعد.',
                )
        }
        title={t('اعلان روی گوشی', 'Phone notifications', 'إشعارات الهاتف')}
        value={held.pushEnabled}
      />
    </AppCard>
  );
}
