// Leads a new person through the questions and remembers the place, so that a closed app goes on where it was.
import { atom, useAtom, useAtomValue } from 'jotai';
import { type ComponentType, useEffect, useEffectEvent, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { biometricLogin, registrationProvider } from '#core/auth/index.ts';
import { factsProvider } from '#core/live/facts.ts';
import { onBack } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { trackEvent } from '#core/telemetry/index.ts';
import { GuidedFlowFrame } from '#core/ui/pages/guided-flow.tsx';
import { dearestUndecidedProvider, needAskDoneProvider } from '#features/categories/index.ts';
import { dayAllowanceProvider } from '#features/pulse/index.ts';
import { noteTourSeen } from '#features/tour/index.ts';
import { dueSteps, isAboutThePerson, type OnboardingStep, resumeIndex } from '../logic/steps.ts';
import { currencyConfirmedProvider, factsAskedProvider } from '../store/asked.ts';
import { spendingSummaryProvider } from '../store/first-look.ts';
import { AccountsStep } from './accounts-step.tsx';
import { CurrencyStep } from './currency-step.tsx';
import { FactsStep } from './facts-step.tsx';
import { FingerprintStep } from './fingerprint-step.tsx';
import { AllowanceStep, SpendingStep } from './first-look-steps.tsx';
import { NameStep } from './name-step.tsx';
import { NeedsStep } from './needs-step.tsx';
import { PasswordStep } from './password-step.tsx';
import { WelcomeStep, type WelcomeStepProps } from './welcome-step.tsx';

const looks: Readonly<Record<OnboardingStep, { color: string; Page: ComponentType<WelcomeStepProps> }>> = {
  name: { color: '#0ba66b', Page: NameStep },
  welcome: { color: '#0ba66b', Page: WelcomeStep },
  password: { color: '#8b54d4', Page: PasswordStep },
  biometric: { color: '#8b54d4', Page: FingerprintStep },
  facts: { color: '#c8d148', Page: FactsStep },
  currency: { color: '#2ed1fa', Page: CurrencyStep },
  accounts: { color: '#2e3cfa', Page: AccountsStep },
  aha: { color: '#a63efa', Page: SpendingStep },
  needs: { color: '#d45490', Page: NeedsStep },
  safe: { color: '#0ba66b', Page: AllowanceStep },
};

/** These speak of what the accounts have just brought in, where that is enough to say something or to be asked about. */
const speaksOfMoney = atom((get): Readonly<Partial<Record<OnboardingStep, boolean>>> => {
  const hasSpent = get(spendingSummaryProvider) !== undefined;
  return {
    aha: hasSpent,
    needs: get(dearestUndecidedProvider).length > 0,
    safe: hasSpent && get(dayAllowanceProvider) !== undefined,
  };
});

export interface RegistrationStepsProps {
  /** The account holds nothing yet. */
  startsEmpty: boolean;
  onDone: () => void;
}

export function RegistrationSteps({ onDone, startsEmpty }: RegistrationStepsProps) {
  const [offersFingerprint, setOffer] = useState<boolean>();
  useEffect(() => {
    biometricLogin.shouldOfferEnrollment().then(setOffer, () => setOffer(false));
  }, []);
  // Nobody leaves by the way back: there is no page behind.
  useEffect(() => onBack(() => true), []);
  // The phone answers in a moment: the first question comes onto its own colour.
  if (offersFingerprint === undefined) {
    return (
      <GuidedFlowFrame color={looks.name.color} pageKey="" stepCount={0} stepIndex={0}>
        {null}
      </GuidedFlowFrame>
    );
  }
  const finish = () => {
    // One introduction is enough.
    void noteTourSeen('app-tour');
    onDone();
  };
  return <Steps offersFingerprint={offersFingerprint} onDone={finish} startsEmpty={startsEmpty} />;
}

function Steps({ startsEmpty, offersFingerprint, onDone }: RegistrationStepsProps & { offersFingerprint: boolean }) {
  const t = useTexts();
  const [registration, keepPlace] = useAtom(registrationProvider);
  const asked = {
    factsAsked: useAtomValue(factsAskedProvider),
    currencyConfirmed: useAtomValue(currencyConfirmedProvider),
    needsAsked: useAtomValue(needAskDoneProvider),
  };
  // Asked for early, so that the questions about the household come without a wait.
  useAtomValue(factsProvider);
  const [steps] = useState(() => dueSteps({ ...registration!, ...asked, offersFingerprint, startsEmpty }));
  const [index, setIndex] = useState(() => resumeIndex(steps, registration!.step));
  const step = steps[index]!;

  const log = useEffectEvent(() => trackEvent('onboarding_step', { step, flow: 'aha' }));
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each step
  useEffect(log, [step]);

  const isOpen = (question: OnboardingStep, next: number) => steps.indexOf(question) >= next;
  // Watched all the while, so that it is worked out by the time of its step.
  const canSpeak = useAtomValue(speaksOfMoney);
  const goOn = () => {
    const next = steps.findIndex((question, place) => place > index && canSpeak[question] !== false);
    const following = steps[next];
    if (!following) return onDone();
    keepPlace({
      needsName: registration!.needsName && isOpen('name', next),
      needsPassword: registration!.needsPassword && isOpen('password', next),
      needsSource: registration!.needsSource && isOpen('welcome', next),
      step: following,
    });
    setIndex(next);
  };
  const skipAll = () => {
    trackEvent('onboarding_step', { step: 'skip_all', from: step, flow: 'aha' });
    onDone();
  };
  const { color, Page } = looks[step];
  const following = steps[index + 1];
  return (
    <GuidedFlowFrame
      color={color}
      pageKey={step}
      stepCount={steps.length}
      stepIndex={index}
      trailing={
        !isAboutThePerson(step) && <SkipAll label={t('رد کردنِ همه', 'Skip all', 'تخطَّ الكل')} onPress={skipAll} />
      }
    >
      <Page
        isLast={!following}
        onNext={goOn}
        onSkipAll={following && !isAboutThePerson(following) ? skipAll : undefined}
      />
    </GuidedFlowFrame>
  );
}

const SkipAll = ({ label, onPress }: { label: string; onPress: () => void }) => (
  <Button className="min-h-44 shrink-0 rounded-full px-12 text-label font-bold" onPress={onPress}>
    {label}
  </Button>
);
