// Offers what was written on this device earlier and never reached the server.
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';

/**
 * Both are called straight from the buttons, without arguments and without a question first.
 */
export interface RecoveryBannerProps {
  onRestore: () => void;
  onDiscard: () => void;
}

/**
 * Keeps no state and checks no condition: it is visible for as long as the parent renders it, so
 * the parent has to take it away after either button. Unlike the backup note in EditorNotes, it is
 * not tied to a TextEditor and can't show which text was found, so its wording stays general.
 */
export function RecoveryBanner({ onRestore, onDiscard }: RecoveryBannerProps) {
  const t = useTexts();
  return (
    <AppCard padding="flex flex-wrap items-center gap-10 p-12" raised={false} variant="warning">
      <Icon className="shrink-0 text-warning" name="history" />
      <div className="min-w-0 flex-1 basis-[14rem]">
        <p className="text-body font-bold">
          {t('یک نسخه‌ی ذخیره‌نشده پیدا شد', 'Unsaved version found', 'عُثر على نسخة غير محفوظة')}
        </p>
        <p className="text-caption">
          {t(
            'متنی که آخرین بار روی این دستگاه نوشتی به سرور نرسیده بود.',
            'What you last wrote on this device never reached the server.',
            'ما كتبته آخر مرة على هذا الجهاز لم يصل إلى الخادم.',
          )}
        </p>
      </div>
      <div className="ms-auto flex gap-8">
        <AppButton label={t('کنار گذاشتن', 'Discard', 'تجاهل')} onPress={onDiscard} size="sm" variant="ghost" />
        <AppButton label={t('بازیابی', 'Restore', 'استعادة')} onPress={onRestore} size="sm" />
      </div>
    </AppCard>
  );
}
