// A balance that is wrong often lacks a transaction: correcting it would only hide that from the reports.
import { pushRoute } from '#core/navigation/index.ts';
import { mayOpen } from '#core/navigation/navigator.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';

/**
 * Used both for the permission check and for the navigation, so the tip cannot ask about one page
 * and open another.
 */
const inbox = '/app/sms-inbox';

/**
 * Draws the tip only where the inbox may be opened. The caller hands in onLeave to tidy up its own
 * surroundings, since the tip knows nothing of what it stands in.
 */
export function MissedTransactionTip({ onLeave }: { onLeave: () => void }) {
  const t = useTexts();
  // Without access to the inbox the advice would lead nowhere, so the whole tip goes, not just its
  // button.
  if (!mayOpen(inbox)) return null;
  return (
    <div className="flex flex-wrap items-center gap-10 rounded-12 bg-warning-soft p-12">
      <Icon className="text-warning" name="help_outline" size={18} />
      <div className="whole-words basis-[12rem]">
        <p className="text-body font-bold">{t('تراکنشی جا افتاده؟', 'Missed a transaction?', 'هل فاتتك معاملة؟')}</p>
        <p className="text-caption text-text-secondary">
          {t(
            'اگر تراکنشی ثبت نشده، اول از صندوق پیامک اضافه‌اش کن تا گزارش‌ها درست بمانند؛ اصلاح فقط موجودی را جابه‌جا می‌کند.',
            'If a transaction wasn’t recorded, add it from the SMS inbox first so reports stay right; a correction only moves the balance.',
            'إن لم تُسجَّل معاملة فأضفها أولًا من صندوق الرسائل لتبقى التقارير صحيحة؛ التصحيح يغيّر الرصيد فقط.',
          )}
        </p>
      </div>
      <AppButton
        icon="sms"
        label={t('صندوق پیامک', 'SMS inbox', 'صندوق الرسائل')}
        onPress={() => {
          // Runs before the navigation starts, so the caller has finished its synchronous part by
          // the time the route changes.
          onLeave();
          void pushRoute(inbox);
        }}
        size="xs"
        variant="light"
      />
    </div>
  );
}
