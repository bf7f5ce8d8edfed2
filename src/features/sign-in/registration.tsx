// Stands on the sign-in page while a new account is asked its questions, then greets its owner.
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { FlowPage, GuidedFlowFrame } from '#core/ui/pages/guided-flow.tsx';
import { SceneHero } from '#core/ui/scenes/scene-hero.tsx';
import { lightColors } from '#core/ui/theme/palette.ts';
import { RegistrationSteps } from '#features/onboarding/index.ts';
import { authControllerProvider, finishRegistration } from './sign-in-flow.ts';
import { welcomeTextOf } from './welcome-step.tsx';

export { fetchRegistrationSteps } from '#features/onboarding/index.ts';

/**
 * Shows the questions first and the greeting after them. `startsEmpty` was set by the flow when
 * the session arrived; after a restart the atom is back at its default, true.
 */
export function Registration() {
  const { startsEmpty } = useAtomValue(authControllerProvider);
  const [isOver, setOver] = useState(false);
  const finish = () => {
    // Must not wait for `finishRegistration`, which holds the greeting for 750 ms before it clears
    // `registrationProvider`. Without this switch the last question would stay on the screen all
    // that time.
    setOver(true);
    void finishRegistration();
  };
  if (isOver) return <AccountPreparingView />;
  return <RegistrationSteps onDone={finish} startsEmpty={startsEmpty} />;
}

/**
 * `welcome` in the flow writes `welcomeName` before its first await, so the name is there when
 * this view appears.
 */
function AccountPreparingView() {
  const t = useTexts();
  const { justRegistered, welcomeName } = useAtomValue(authControllerProvider);
  // Confetti is for new accounts; somebody who only had questions left to answer gets none.
  useEffect(() => {
    if (justRegistered) void burstConfetti();
  }, [justRegistered]);
  return (
    <GuidedFlowFrame color={lightColors.primary} pageKey="success" stepCount={1} stepIndex={0}>
      <FlowPage
        body={t('در حال آماده‌سازی حسابت…', 'Preparing your account…', 'جارٍ تجهيز حسابك…')}
        hero={<SceneHero icon="check" scene={{ name: 'goalReached', floats: true, share: 0.36 }} />}
        title={welcomeTextOf(t, justRegistered, welcomeName)}
      />
    </GuidedFlowFrame>
  );
}
