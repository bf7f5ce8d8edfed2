/*
 * Tells how many groups are muted and offers to turn everything on again in one step. The count
 * and the reset both come from the logic of choices, and the reset is stored through
 * changePreferences.
 */
import type { NotificationPreferences } from '#core/live/notification-preferences.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { mutedCount, withEverythingOn } from '../../logic/choices.ts';
import { changePreferences } from '../../store/preferences.ts';

export function MutedSummary({ held }: { held: NotificationPreferences }) {
  const t = useTexts();
  // Can be 0 while the card is on screen; the text then names the phone switch as what is off. In
  // English, 1 gives "1 category is off" and 3 gives "3 categories are off".
  const count = mutedCount(held);
  const reset = async () => {
    // A falsy result ends here, so the toast claims success only after the change went through.
    if (!(await changePreferences(withEverythingOn))) return;
    showToast({
      kind: 'success',
      title: t('همه‌ی اعلان‌ها دوباره روشن شدند', 'All notifications are on again', 'أُعيد تفعيل جميع الإشعارات'),
    });
  };
  return (
    <AppCard variant="soft">
      <div className="flex flex-wrap items-center justify-between gap-8">
        <p className="text-body font-semibold">
          {count > 0
            ? t(
                `${count} دسته خاموش است`,
                count === 1 ? '1 category is off' : `${count} categories are off`,
                `${count} فئات معطّلة`,
              )
            : t('اعلان روی گوشی خاموش است', 'Phone notifications are off', 'إشعارات الهاتف مُعطّلة')}
        </p>
        <AppButton
          icon="refresh"
          label={t('برگرداندن همه به حالت اول', 'Turn everything back on', 'إعادة تفعيل كل شيء')}
          onPress={() => void reset()}
          size="sm"
          variant="light"
        />
      </div>
    </AppCard>
  );
}
