// The sign-in page: one step at a time in a card, in front of a quiet wall.
import { useAtomValue } from 'jotai';
import { lazy, Suspense, useEffect, useRef } from 'react';
import { registrationProvider, wasSessionEndedProvider } from '#core/auth/index.ts';
import { errorMessageOf, onlineProvider } from '#core/network/index.ts';
import { appEnvironmentProvider } from '#core/state/environment.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { BrandLogo } from '#core/ui/cards/brand-logo.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { reducesMotion, tick } from '#core/ui/theme/motion.ts';
import { CodeStep } from './code-step.tsx';
import { DisplaySettings } from './display-settings.tsx';
import { MobileStep } from './mobile-step.tsx';
import { PasswordStep } from './password-step.tsx';
import { SignInBackground } from './sign-in-background.tsx';
import { type AuthFlowState, authControllerProvider } from './sign-in-flow.ts';
import { WelcomeStep } from './welcome-step.tsx';

/**
 * Shared by the lazy component and the preload in `SignIn`. A module is loaded once, so a finished
 * preload spares the first question its wait.
 */
const loadRegistration = () => import('./registration.tsx');
/**
 * `lazy` wants a default export, and the module has a named one.
 */
const Registration = lazy(async () => ({ default: (await loadRegistration()).Registration }));

/**
 * The questions need both a signed-in user and an open registration. When `finishRegistration`
 * sets the registration to null, this falls back to `SignIn`, which still greets because `success`
 * is true.
 */
export function SignInPage() {
  const isSignedIn = useAtomValue(signedInUserProvider) !== undefined;
  const isRegistering = useAtomValue(registrationProvider) !== null;
  const hasCode = useAtomValue(authControllerProvider).step === 'otp';
  if (!isSignedIn || !isRegistering) return <SignIn />;
  return (
    // The code stays on the screen until the first question is here; who comes back after a break is not asked for it.
    <Suspense fallback={hasCode ? <SignIn /> : <Wall />}>
      <Registration />
    </Suspense>
  );
}

/**
 * `isolate` makes a stacking context of its own, so the background with its negative z-index
 * cannot slip behind what lies around the page.
 */
const Wall = () => (
  <div className="isolate">
    <SignInBackground />
  </div>
);

function SignIn() {
  const t = useTexts();
  const state = useAtomValue(authControllerProvider);
  const { appVersion, flavor } = useAtomValue(appEnvironmentProvider);
  const card = useRef<HTMLDivElement>(null);

  // Depends on the count and not on the error, so the same failure twice shakes the card twice. A
  // count of 0 means nothing has failed yet.
  useEffect(() => {
    if (state.errorCount === 0) return;
    tick('heavy');
    // Whoever prefers less motion still feels the tick above.
    if (reducesMotion()) return;
    const [away, back] = ['translateX(-4px)', 'translateX(4px)'];
    // Six keyframes make five equal parts of 64 ms: left, right, left, right and back to rest.
    card.current?.animate({ transform: ['none', away, back, away, back, 'none'] }, 320);
  }, [state.errorCount]);
  const isNewHere = state.success && state.justRegistered;
  // Everybody who gets in feels a tick, while confetti is for new accounts.
  useEffect(() => {
    if (state.success) tick('medium');
    if (isNewHere) void burstConfetti();
  }, [state.success, isNewHere]);

  const willRegister = state.step === 'otp' && state.scope === 'register';
  // `willRegister` stays true through a resend, so this runs once for a stay on the code step. A
  // failed import is ignored here because `Registration` calls the same loader when it is shown.
  useEffect(() => {
    // While the message with the code is on its way. Without a network it is fetched when it is needed.
    if (willRegister)
      loadRegistration().then(
        ({ fetchRegistrationSteps }) => fetchRegistrationSteps(),
        () => {},
      );
  }, [willRegister]);

  // The `key` around the step builds it anew at each change, which replays the entrance and drops
  // what was typed in the old one. Success has its own key, as `step` does not change then. The
  // shake moves the outer card, so it leaves the step's state alone.
  return (
    <div className="isolate flex min-h-full flex-col">
      <SignInBackground />
      <DisplaySettings />
      <OfflineBanner />
      <div className="capped-growth mx-auto flex w-full max-w-440 grow flex-col justify-center px-20 pt-64 pb-safe-20">
        <div className="relative rounded-28 border border-border bg-surface px-24 pt-64 pb-24 shadow-card" ref={card}>
          <div className="absolute inset-x-0 -top-44 flex justify-center">
            <BrandLogo size={88} />
          </div>
          <div className="animate-[sign-in-step_220ms]" key={state.success ? 'success' : state.step}>
            <Step state={state} />
          </div>
        </div>
        <p className="flex items-center justify-center gap-6 pt-20 text-caption text-text-secondary">
          <Icon name="shield" size={16} />
          {t('مدیریت نشست به‌صورت رمزنگاری‌شده', 'Session managed with encryption', 'إدارة الجلسة بشكل مشفّر')}
        </p>
        <p className="pt-6 text-center text-label-medium text-text-muted" dir="ltr">
          v{appVersion} • {flavor}
        </p>
      </div>
    </div>
  );
}

/**
 * Success is tested before the steps, because `step` still says "otp" or "password" during the
 * greeting.
 */
function Step({ state }: { state: AuthFlowState }) {
  const t = useTexts();
  const { step, busy, mobile, resendSeconds, errorCount, success, justRegistered, welcomeName } = state;
  const wasEnded = useAtomValue(wasSessionEndedProvider);
  const error = state.error ?? (wasEnded && step === 'mobile' ? ({ kind: 'unauthorized' } as const) : undefined);
  const shared = { busy, error: error && errorMessageOf(t, error) };
  if (success) return <WelcomeStep isNew={justRegistered} name={welcomeName} />;
  if (step === 'otp') return <CodeStep {...shared} {...{ mobile, resendSeconds, errorCount }} />;
  if (step === 'password') return <PasswordStep {...shared} mobile={mobile} />;
  return <MobileStep {...shared} mobile={mobile} />;
}

/**
 * Only informs; the steps below stay usable without a network.
 */
function OfflineBanner() {
  const t = useTexts();
  const isOnline = useAtomValue(onlineProvider);
  if (isOnline) return null;
  return (
    <p
      className="mx-16 mt-12 flex items-center gap-8 rounded-12 bg-warning-soft px-14 py-10 text-caption text-warning"
      role="status"
    >
      <Icon name="wifi_off" size={18} />
      {t(
        'اتصال اینترنت برقرار نیست. لطفاً اتصال خود را بررسی کنید.',
        'No internet connection. Please check your network.',
        'لا يوجد اتصال بالإنترنت. يرجى التحقق من شبكتك.',
      )}
    </p>
  );
}
