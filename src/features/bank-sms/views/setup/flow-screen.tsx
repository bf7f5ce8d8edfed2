// A guided flow that is a page of its own.
import type { ReactNode } from 'react';
import { goBack } from '#core/navigation/index.ts';
import { GuidedFlowFrame } from '#core/ui/pages/guided-flow.tsx';
import { lightColors } from '#core/ui/theme/palette.ts';

/**
 * Frames a guided flow and works out its progress from the place of the current step in the list:
 * the second of five has index 1. Closing goes back, with the home page as the given target,
 * unless the caller passes its own onClose.
 */
export const leaveFlow = () => goBack('/app/home');

export interface FlowScreenProps<Step extends string> {
  steps: readonly Step[];
  /**
   * Has to be one of steps, as indexOf would give -1 otherwise. The step named done turns the
   * frame green.
   */
  step: Step;
  /** Leaves the page without it. */
  onClose?: () => void;
  children: ReactNode;
}

export const FlowScreen = <Step extends string>({
  steps,
  step,
  onClose = leaveFlow,
  children,
}: FlowScreenProps<Step>) => (
  <GuidedFlowFrame
    color={step === 'done' ? lightColors.success : lightColors.info}
    onClose={onClose}
    pageKey={step}
    stepCount={steps.length}
    stepIndex={steps.indexOf(step)}
  >
    {children}
  </GuidedFlowFrame>
);
