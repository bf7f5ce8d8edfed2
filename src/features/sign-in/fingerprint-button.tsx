// Signing in with a touch, on a phone where that was set up.
import { useEffect, useState } from 'react';
import { biometricLogin, LeftToOwner } from '#core/auth/index.ts';
import { BiometricError } from '#core/platform/biometric.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';

/** @param onFailure gets what to tell the person; undefined when there is nothing to tell any more */
export function FingerprintButton({ onFailure }: { onFailure: (message: string | undefined) => void }) {
  const t = useTexts();
  const [isEnrolled, setEnrolled] = useState(false);
  const [busy, setBusy] = useState(false);
  // Asked once after mounting. Until the answer is yes the component draws nothing, so the button
  // appears a moment later than the rest of the step.
  useEffect(() => {
    void biometricLogin.checkEnrollment().then(setEnrolled);
  }, []);

  // The first onFailure clears the message of an earlier try before the phone asks. failureOf
  // turns a rejected attempt into a message or undefined, so busy is taken back after a failed one
  // too.
  const signIn = async () => {
    setBusy(true);
    onFailure(undefined);
    onFailure(await failureOf(biometricLogin.signIn()));
    setBusy(false);
  };
  const failureOf = async (attempt: ReturnType<typeof biometricLogin.signIn>) => {
    const failed = t('ورود بیومتریک ناموفق بود', 'Biometric login failed', 'فشل تسجيل الدخول البيومتري');
    try {
      return (await attempt).ok ? undefined : failed;
    } catch (error) {
      // Neither this case nor userCancel is told to the person: both give undefined, which leaves
      // the message cleared.
      if (error instanceof LeftToOwner) return;
      const code = error instanceof BiometricError ? error.code : undefined;
      if (code === 'userCancel') return;
      if (code !== 'keyInvalidated') return failed;
      // The one failure that also hides the button, since an invalidated key would fail again. The
      // message survives that, because the parent holds and shows it.
      setEnrolled(false);
      return t(
        'بیومتریک باطل شده؛ با رمز وارد شوید',
        'Biometrics invalidated; sign in with your password',
        'تم إبطال البيومترية؛ سجّل الدخول بكلمة المرور',
      );
    }
  };
  if (!isEnrolled) return null;
  return (
    <AppButton
      fullWidth
      icon="fingerprint"
      label={
        busy
          ? t('در حال ورود…', 'Signing in…', 'جارٍ تسجيل الدخول…')
          : t('ورود با اثر انگشت', 'Sign in with fingerprint', 'تسجيل الدخول ببصمة الإصبع')
      }
      loading={busy}
      onPress={signIn}
      size="lg"
      variant="outline"
    />
  );
}
