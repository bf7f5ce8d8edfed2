// The two buttons at the foot of forms and questions: the main one wide, the other beside it.
import type { ReactNode } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from './app-button.tsx';

/**
 * The room is shared 7 to 3. The first button may shrink below its content, while the second keeps
 * at least the smallest width of its own, so a long main label is what gives way.
 */
export function ButtonPair({ first, second }: { first: ReactNode; second: ReactNode }) {
  return (
    <div className="capped-growth flex w-full items-center gap-10">
      <div className="flex min-w-0 flex-7">{first}</div>
      <div className="flex max-w-1/2 min-w-min flex-3">{second}</div>
    </div>
  );
}

export interface SaveCancelBarProps {
  onSave: () => void;
  /** Without it there is no cancel button. */
  onCancel?: () => void;
  saveLabel?: string;
  cancelLabel?: string;
  saveEnabled?: boolean;
  /**
   * Puts only the save button in its loading state; cancel stays pressable unless cancelEnabled is
   * false.
   */
  saving?: boolean;
  cancelEnabled?: boolean;
}

export function SaveCancelBar({
  onSave,
  onCancel,
  saveLabel,
  cancelLabel,
  saveEnabled = true,
  saving = false,
  cancelEnabled = true,
}: SaveCancelBarProps) {
  const t = useTexts();
  const save = (
    <AppButton
      label={saveLabel ?? t('ذخیره', 'Save', 'حفظ')}
      fullWidth
      glow
      disabled={!saveEnabled}
      loading={saving}
      onPress={onSave}
    />
  );
  // Returned alone and not in a pair, so that a single save button gets the full width.
  if (!onCancel) return save;
  const cancel = (
    <AppButton
      label={cancelLabel ?? t('انصراف', 'Cancel', 'إلغاء')}
      variant="ghost"
      fullWidth
      disabled={!cancelEnabled}
      onPress={onCancel}
    />
  );
  return <ButtonPair first={save} second={cancel} />;
}
