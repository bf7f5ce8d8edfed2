// A form in several steps inside one sheet. The caller decides when a step may be left and what the end does.
import { type ReactNode, useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { ButtonPair } from '../buttons/button-pair.tsx';
import { AppSheetFrame } from '../messages/overlays.tsx';
import { DirectionalSwitcher } from '../motion/switchers.tsx';
import { tick } from '../theme/motion.ts';

export interface WizardStep {
  title: string;
  subtitle?: string | null;
  builder: () => ReactNode;
  /** Enough is filled in to go on. */
  canContinue: boolean;
}

export interface StepWizardSheetProps {
  steps: readonly WizardStep[];
  title: string;
  /** Next on the last step. */
  onFinish: () => void;
  /** Back on the first step. */
  onCancel: () => void;
  finishLabel: string;
  /** The form is being saved. */
  busy?: boolean;
  /** Lets the caller mark the button for the guided tour. */
  wrapNextButton?: (button: ReactNode) => ReactNode;
  onStepChanged?: (index: number) => void;
}

export function StepWizardSheet({
  steps,
  title,
  onFinish,
  onCancel,
  finishLabel,
  busy = false,
  wrapNextButton = (button) => button,
  onStepChanged,
}: StepWizardSheetProps) {
  const t = useTexts();
  const [reached, setReached] = useState(0);
  // The caller may take steps away while a later one is open.
  const index = Math.min(reached, steps.length - 1);
  const step = steps[index]!;
  const isLast = index === steps.length - 1;

  const moveTo = (next: number) => {
    tick();
    setReached(next);
    onStepChanged?.(next);
  };

  const next = (
    <AppButton
      disabled={!step.canContinue || (busy && !isLast)}
      fullWidth
      glow
      label={isLast ? finishLabel : t('بعدی', 'Next', 'التالي')}
      loading={busy && isLast}
      onPress={() => (isLast ? onFinish() : moveTo(index + 1))}
    />
  );
  const back = (
    <AppButton
      disabled={busy}
      fullWidth
      label={index > 0 ? t('قبلی', 'Back', 'السابق') : t('انصراف', 'Cancel', 'إلغاء')}
      onPress={() => (index > 0 ? moveTo(index - 1) : onCancel())}
      variant="ghost"
    />
  );
  return (
    <AppSheetFrame footer={<ButtonPair first={wrapNextButton(next)} second={back} />} title={title}>
      <StepHeader count={steps.length} index={index} />
      <DirectionalSwitcher index={index} mirrors={false}>
        <h3 className="pt-18 text-title-medium font-bold">{step.title}</h3>
        {step.subtitle && <p className="pt-3 text-caption text-text-muted">{step.subtitle}</p>}
        <div className="pt-16">{step.builder()}</div>
      </DirectionalSwitcher>
    </AppSheetFrame>
  );
}

function StepHeader({ index, count }: { index: number; count: number }) {
  const t = useTexts();
  return (
    <div>
      <div className="flex gap-6">
        {Array.from({ length: count }, (_, step) => (
          <span
            className={`h-5 flex-1 rounded-full transition-colors ${step <= index ? 'bg-primary' : 'bg-tag-fill'}`}
            // biome-ignore lint/suspicious/noArrayIndexKey: a step is its place
            key={step}
          />
        ))}
      </div>
      <p aria-live="polite" className="pt-9 text-caption font-bold text-text-muted">
        {t(`مرحله ${index + 1} از ${count}`, `Step ${index + 1} of ${count}`, `الخطوة ${index + 1} من ${count}`)}
      </p>
    </div>
  );
}
