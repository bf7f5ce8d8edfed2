// The password of an account that has one, and the ways around it.
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { backToMobile, forgetError, signInWithPassword, useCodeInstead } from './sign-in-flow.ts';
import { ErrorBox, MobileNumber, StepHeader, type StepProps, TextAction } from './step-parts.tsx';

/**
 * Two sources feed the one error box: `error` comes from the flow by way of the page, and the
 * complaint about an empty field lives here and takes precedence. The typed password is kept in
 * this component only, so leaving the step drops it.
 */
export function PasswordStep({ busy, error, mobile }: StepProps & { mobile: string }) {
  const t = useTexts();
  const [password, setPassword] = useState('');
  const [isMissing, setMissing] = useState(false);

  // The button and the keyboard's submit both end here, so the checks belong here and not on the
  // button. An empty field shows its message and sends nothing.
  const submit = () => {
    setMissing(!password);
    // `signInWithPassword` has no busy check of its own, unlike `verifyCode`, so without this one
    // a second Enter would send a second request. Nothing waits for the result, because the flow
    // writes failures into its own state.
    if (password && !busy) void signInWithPassword(password);
  };
  // The sheet's code is loaded on the first press. A falsy answer leaves the field and the error
  // as they were; a truthy one clears both, so the next attempt starts afresh.
  const openForgotPassword = async () => {
    const { showForgotPasswordSheet } = await import('./forgot-password-sheet.tsx');
    if (!(await showForgotPasswordSheet(mobile))) return;
    setPassword('');
    // Clears the error but leaves `errorCount` alone, so the card does not shake.
    forgetError();
  };
  return (
    <div className="flex flex-col gap-16">
      <StepHeader
        disabled={busy}
        onPressBack={backToMobile}
        title={t('ورود با رمز عبور', 'Sign in with password', 'تسجيل الدخول بكلمة المرور')}
      />
      <p className="flex items-center gap-8 self-center rounded-full bg-surface-muted px-16 py-8 text-body">
        <Icon className="text-icon-muted" name="phone" size={16} />
        <MobileNumber number={mobile} />
      </p>
      <AppTextField
        appearance="filled"
        autoComplete="current-password"
        autofocus
        label={t('رمز عبور', 'Password', 'كلمة المرور')}
        obscure
        onChanged={(text) => {
          setPassword(text);
          // Typing takes back only the local complaint; an error of the flow stays until the next
          // attempt begins.
          setMissing(false);
        }}
        onSubmitted={submit}
        prefixIcon="lock_outline"
        value={password}
      />
      <ErrorBox message={isMissing ? t('رمز عبور را وارد کنید', 'Enter your password', 'أدخل كلمة المرور') : error} />
      <AppButton
        fullWidth
        glow
        label={busy ? t('در حال ورود…', 'Signing in…', 'جارٍ تسجيل الدخول…') : t('ورود', 'Sign in', 'تسجيل الدخول')}
        loading={busy}
        onPress={submit}
        size="lg"
      />
      <div className="flex items-center gap-12 text-caption text-text-muted before:h-1 before:grow before:bg-divider after:h-1 after:grow after:bg-divider">
        {t('یا', 'or', 'أو')}
      </div>
      <div className="flex flex-col">
        <TextAction
          disabled={busy}
          icon="sms"
          label={t('ورود با کد یک‌بارمصرف', 'Sign in with one-time code', 'تسجيل الدخول برمز لمرة واحدة')}
          onPress={useCodeInstead}
        />
        <TextAction
          icon="key"
          label={t('فراموشی رمز عبور', 'Forgot password', 'نسيت كلمة المرور')}
          muted
          onPress={openForgotPassword}
        />
      </div>
    </div>
  );
}
