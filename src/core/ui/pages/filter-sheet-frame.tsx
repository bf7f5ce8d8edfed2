// The frame of a sheet that narrows a list: nothing changes until the filter is applied.
import type { ReactNode } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { ButtonPair } from '../buttons/button-pair.tsx';
import { AppSheetFrame } from '../messages/sheet-frame.tsx';

interface FilterSheetFrameProps {
  /**
   * Gets no value: what was chosen has to be at hand in the caller already.
   */
  onApply: () => void;
  /**
   * Runs on its own, without the apply handler, so a caller that wants clearing to take effect at
   * once has to see to that here.
   */
  onClear: () => void;
  children: ReactNode;
}

/**
 * Holds no filter state: the draft choices live with the caller, and both buttons hand the press
 * straight to it.
 */
export function FilterSheetFrame({ onApply, onClear, children }: FilterSheetFrameProps) {
  const t = useTexts();
  return (
    <AppSheetFrame
      footer={
        <ButtonPair
          first={<AppButton fullWidth label={t('اعمال فیلتر', 'Apply filter', 'تطبيق التصفية')} onPress={onApply} />}
          second={<AppButton fullWidth label={t('پاک‌کردن', 'Clear', 'مسح')} onPress={onClear} variant="ghost" />}
        />
      }
      title={t('فیلترها', 'Filters', 'عوامل التصفية')}
    >
      <div className="flex flex-col gap-20">{children}</div>
    </AppSheetFrame>
  );
}
