// Tells the person that their role was changed, and offers to apply it now.
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';

/**
 * Not dismissible, so the person has to choose: true means refresh now, false means later. The
 * alertdialog role tells assistive technology that this interrupts and wants an answer.
 */
export const askToRefreshPermissions = () =>
  showAppSheet<boolean>((close) => <SecurityUpdate onAnswer={close} />, { dismissible: false, role: 'alertdialog' });

/**
 * Applies nothing itself; whoever asked must do the refresh after a true.
 */
function SecurityUpdate({ onAnswer }: { onAnswer: (accepted: boolean) => void }) {
  const t = useTexts();
  // Used twice, as the accessible name of the frame and as the visible heading, so that both stay
  // the same. The frame gets `label` because the heading is drawn further down, under the icon,
  // and it shows no handle since the sheet cannot be dismissed.
  const title = t('تغییرات امنیتی', 'Security update', 'تحديث أمني');
  return (
    <AppSheetFrame label={title} showHandle={false}>
      <div className="flex flex-col items-center gap-12 pt-16 text-center">
        <span className="grid size-64 place-items-center rounded-full bg-warning-soft text-warning">
          <Icon name="shield" size={32} />
        </span>
        <h2 className="text-title">{title}</h2>
        <p className="pb-8 text-body text-text-secondary">
          {t(
            'دسترسی‌های شما تغییر کرد. برای اعمال تغییرات، صفحه باید به‌روزرسانی شود.',
            'Your permissions changed. The page needs to refresh to apply the changes.',
            'تغيّرت صلاحياتك. يجب تحديث الصفحة لتطبيق التغييرات.',
          )}
        </p>
        <AppButton
          fullWidth
          icon="refresh"
          label={t('به‌روزرسانی الان', 'Refresh now', 'تحديث الآن')}
          onPress={() => onAnswer(true)}
        />
        <AppButton fullWidth label={t(...words.later)} onPress={() => onAnswer(false)} variant="ghost" />
      </div>
    </AppSheetFrame>
  );
}
