/*
 * Lets the person set a daily window in which the phone stays quiet. The switch writes both ends
 * at once, while each time field writes only its own end; all of them pass through the same change
 * function. The time fields appear only while the preferences count as having quiet hours.
 */
import type { NotificationPreferences } from '#core/live/notification-preferences.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { TimeField } from '#core/ui/fields/time-field.tsx';
import { hasQuietHours } from '../../logic/choices.ts';
import { changePreferences } from '../../store/preferences.ts';

/**
 * The window to start from, nine hours across midnight, so quietFrom may well be later in the day
 * than quietTo. Switching off and on again brings back these hours, not the ones chosen before.
 */
const night = { quietFrom: '23:00', quietTo: '08:00' };
/**
 * Overwrites both ends together, so no half of a window stays behind.
 */
const none = { quietFrom: '', quietTo: '' };

export function QuietHoursCard({ held }: { held: NotificationPreferences }) {
  const t = useTexts();
  const { quietFrom, quietTo } = held;
  // Partial lets a caller send one end; the other is taken from the preferences as now. With 23:00
  // to 08:00 stored, { quietFrom: '22:00' } gives 22:00 to 08:00.
  const change = (hours: Partial<typeof night>) => void changePreferences((now) => ({ ...now, ...hours }));
  return (
    <AppCard>
      <SwitchRow
        onChanged={(isOn) => change(isOn ? night : none)}
        subtitle={t(
          'در این بازه هیچ اعلانی گوشی‌ات را روشن نمی‌کند؛ صبح در لیست می‌بینی‌شان.',
          'Nothing lights up your phone during this window; you will find it in the list in the morning.',
          'لا يضيء هاتفك خلال هذه الفترة؛ ستجدها في القائمة صباحًا.',
        )}
        title={t('شب‌ها ساکت', 'Quiet at night', 'هدوء ليلي')}
        value={hasQuietHours(held)}
      />
      {hasQuietHours(held) && (
        <div className="flex flex-col gap-10 pt-10">
          {quietFrom === quietTo ? (
            <p className="text-caption text-warning">
              {t(
                'دو سرِ بازه یکی است، پس ساعت سکوت عملاً خاموش است؛ یکی از دو زمان را عوض کن.',
                'Both ends are the same, so quiet hours are effectively off; change one of the two times.',
                'طرفا الفترة متطابقان، لذا ساعات الهدوء مُعطّلة فعليًا؛ غيّر أحد الوقتين.',
              )}
            </p>
          ) : (
            <p className="text-caption text-text-muted">
              {t(`از ${quietFrom} تا ${quietTo}`, `From ${quietFrom} to ${quietTo}`, `من ${quietFrom} إلى ${quietTo}`)}
            </p>
          )}
          <div className="grid grid-cols-2 gap-8">
            <TimeField
              label={t('از', 'From', 'من')}
              onChanged={(time) => change({ quietFrom: time })}
              value={quietFrom}
            />
            <TimeField label={t('تا', 'To', 'إلى')} onChanged={(time) => change({ quietTo: time })} value={quietTo} />
          </div>
        </div>
      )}
    </AppCard>
  );
}
