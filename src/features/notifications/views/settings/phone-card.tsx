import type { NotificationPreferences } from '#core/live/notification-preferences.ts';
import { askForNotifications } from '#core/live/phone-notifications.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { changePreferences } from '../../store/preferences.ts';

export function PhoneCard({ held }: { held: NotificationPreferences }) {
  const t = useTexts();
  const change = async (pushEnabled: boolean) => {
    if (pushEnabled) await askForNotifications();
    await changePreferences((now) => ({ ...now, pushEnabled }));
  };
  return (
    <AppCard>
      <SwitchRow
        onChanged={(isOn) => void change(isOn)}
        subtitle={
          held.pushEnabled
            ? t(
                'روشن است؛ اعلان‌های مهم روی گوشی می‌آیند.',
                'On - important notifications reach your phone.',
                'مُفعّلة - تصلك الإشعارات المهمة على هاتفك.',
              )
            : t(
                'خاموش است؛ هیچ اعلانی روی گوشی نمی‌آید و همه‌چیز فقط در همین لیست ثبت می‌شود.',
                'Off - nothing reaches your phone; everything is only recorded in this list.',
                'مُعطّلة - لا يصل شيء إلى هاتفك؛ كل شيء يُسجَّل في هذه القائمة فقط.',
              )
        }
        title={t('اعلان روی گوشی', 'Phone notifications', 'إشعارات الهاتف')}
        value={held.pushEnabled}
      />
    </AppCard>
  );
}
