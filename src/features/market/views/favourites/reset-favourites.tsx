// The way back to the favourites with which everybody begins, as long as the person has others.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { showFailureToast } from '#core/ui/messages/toast.tsx';
import { showUndoMessage } from '#core/ui/messages/undo.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { boardPrefsProvider, resetBoard, restoreBoard } from '../../store/board.ts';

/**
 * Shown only while the stored preferences say that the person has their own; with missing
 * preferences there is nothing to reset and no button.
 */
export function ResetFavourites() {
  const t = useTexts();
  const prefs = useAtomValue(boardPrefsProvider);
  if (!prefs?.hasPrefs) return null;
  // Offers the undo only once the reset has succeeded; a failure ends with the toast.
  const reset = async () => {
    tick('medium');
    const { ok } = await resetBoard();
    if (!ok) return showFailureToast();
    showUndoMessage({
      icon: 'restart_alt',
      tone: 'success',
      text: t('به چیدمان پیش‌فرض برگشت', 'Back to the default layout', 'تمت استعادة الترتيب الافتراضي'),
      // `prefs` is the value from the render in which the button was pressed, so it still holds
      // the arrangement from before the reset. Reading the provider at this point instead would
      // give the state after it.
      onAction: () => restoreBoard(prefs),
    });
  };
  return (
    <div className="flex justify-center">
      <AppButton
        icon="restart_alt"
        label={t('بازگشت به چیدمان پیش‌فرض', 'Reset to default layout', 'استعادة الترتيب الافتراضي')}
        onPress={() => void reset()}
        size="sm"
        variant="ghost"
      />
    </div>
  );
}
