// A new password for an account whose old one is forgotten: the number, the code sent to it, the new password. It signs
// nobody in.
import { useEffect, useEffectEvent, useState } from 'react';
import { authApi, isValidIranianMobile, normalizeIranianPhone, updateUser } from '#core/auth/index.ts';
import { words } from '#core/model/words.ts';
import type { ApiResult } from '#core/network/index.ts';
import { receiveSms } from '#core/platform/sms.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { NewPasswordFields } from '#core/ui/fields/new-password-fields.tsx';
import { OtpCodeField } from '#core/ui/fields/otp-code-field.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { CodeSentTo, ErrorBox, ResendArea, type StepProps } from './step-parts.tsx';

/**
 * True once there is a new password.
 *
 * @param sendCodeAtOnce skips the question for the number, when the number is a valid one
 */
export const showForgotPasswordSheet = (mobile: string, sendCodeAtOnce = false) =>
  showAppSheet<true>(() => (
    <ForgotPasswordSheet givenMobile={mobile} startAtCode={sendCodeAtOnce && isValidIranianMobile(mobile)} />
  ));

/**
 * Goes from number to code to new password, and a step is left only when its request succeeded.
 * All three requests pass through run, so they share one busy flag and one error.
 */
function ForgotPasswordSheet({ givenMobile, startAtCode }: { givenMobile: string; startAtCode: boolean }) {
  const t = useTexts();
  const close = useCloseSheet();
  const [mobileText, setMobileText] = useState(givenMobile);
  const [step, setStep] = useState<'mobile' | 'code' | 'password'>(startAtCode ? 'code' : 'mobile');
  const [code, setCode] = useState('');
  const [busy, setBusy] = useState(false);
  // Only ever grows, unlike hasFailed, which each new request clears. It is part of the key of the
  // code boxes: after one refusal the key goes from 0 failures and 1 codes to 1 failures and 1
  // codes, and React puts empty boxes in place of the old.
  const [failures, setFailures] = useState(0);
  const [hasFailed, setFailed] = useState(false);
  // Zero times means that no code has gone out yet. The count is also the key of ResendArea, so
  // each new code mounts it afresh with the new wait.
  const [sent, setSent] = useState({ times: 0, wait: 0 });
  // Worked out anew on each render, so asking, verifying and finishing all use the same form of
  // the number, while the field keeps what was typed.
  const mobile = normalizeIranianPhone(mobileText);

  // Hands the result back in either case; callers must look at ok before they go on. The comma in
  // the type parameter keeps TSX from reading it as a tag.
  const run = async <T,>(call: Promise<ApiResult<T>>) => {
    setBusy(true);
    setFailed(false);
    const result = await call;
    setBusy(false);
    if (!result.ok) {
      setFailed(true);
      setFailures((count) => count + 1);
    }
    return result;
  };
  // Serves the first button, the automatic start and the resend alike, and answers whether a code
  // went out. A failure leaves the step and the former wait alone.
  const requestCode = async () => {
    const result = await run(authApi.requestPasswordResetCode(mobile));
    if (!result.ok) return false;
    // An expiresIn of 0, or none at all, becomes a wait of 120.
    setSent(({ times }) => ({ times: times + 1, wait: result.value.expiresIn || 120 }));
    setStep('code');
    return true;
  };
  const verify = async (typed: string) => {
    // Kept because finishPasswordReset wants the code once more, together with the new password,
    // when the boxes are already gone.
    setCode(typed);
    if ((await run(authApi.verifyPasswordResetCode(mobile, typed))).ok) setStep('password');
  };
  const finish = async (password: string) => {
    if (!(await run(authApi.finishPasswordReset(mobile, code, password))).ok) return;
    // Runs only after the server accepted the password, and is awaited before the sheet closes, so
    // whoever waits for the sheet's true finds the user already marked as having one.
    await updateUser({ hasPassword: true });
    close(true);
    showToast({ kind: 'success', title: t(...words.passwordChanged) });
  };

  // Sends nothing when the sheet opens on the number, where the person presses the button, nor
  // once a code has gone out.
  const begin = useEffectEvent(() => {
    if (startAtCode && sent.times === 0) void requestCode();
  });
  // The empty list ties this to the opening of the sheet, so later changes to the number or the
  // step do not send a code.
  useEffect(() => begin(), []);
  const isWaitingForCode = step === 'code';
  // Listens only during the code step. Moving on to the password, or closing the sheet, runs the
  // cleanup that receiveSms returned.
  useEffect(() => (isWaitingForCode ? receiveSms(mobile) : undefined), [isWaitingForCode, mobile]);

  // One text covers a failed send, a refused code and a refused password alike; it goes away as
  // soon as the next request starts.
  const error = hasFailed
    ? t('انجام نشد؛ دوباره تلاش کنید.', 'Could not complete; please try again.', 'تعذّر الإكمال؛ حاول مرة أخرى.')
    : undefined;
  return (
    <AppSheetFrame title={t('فراموشی رمز', 'Forgot password', 'نسيت كلمة المرور')}>
      <div className="flex flex-col gap-16 pt-8">
        {step === 'mobile' && (
          <>
            <AppTextField
              keyboardType="phone"
              label={t('شماره موبایل', 'Mobile number', 'رقم الهاتف')}
              onChanged={setMobileText}
              textDirection="ltr"
              value={mobileText}
            />
            <ErrorBox message={error} />
            <AppButton
              disabled={!isValidIranianMobile(mobileText)}
              fullWidth
              label={t('ارسال کد', 'Send code', 'إرسال الرمز')}
              loading={busy}
              onPress={requestCode}
            />
          </>
        )}
        {step === 'code' && (
          <>
            <CodeSentTo mobile={mobile} />
            <OtpCodeField
              autofocus
              enabled={!busy}
              hasError={hasFailed}
              key={`after ${failures} failures and ${sent.times} codes`}
              length={6}
              onChanged={() => {}}
              onCompleted={verify}
            />
            <ErrorBox message={error} />
            <ResendArea
              disabled={busy}
              firstWait={sent.wait}
              key={`after ${sent.times} codes`}
              onResend={requestCode}
            />
          </>
        )}
        {step === 'password' && <NewPassword busy={busy} error={error} onSubmit={finish} />}
      </div>
    </AppSheetFrame>
  );
}

/**
 * The busy flag and the error belong to the sheet, so a refused password leaves this form mounted
 * with what was typed.
 */
function NewPassword({ busy, error, onSubmit }: StepProps & { onSubmit: (password: string) => void }) {
  const t = useTexts();
  const [password, setPassword] = useState<string>();
  // The fields can submit by themselves, past the button and its disabled state, so the checks for
  // a missing password and a running request are repeated here.
  const submit = () => password && !busy && onSubmit(password);
  return (
    <>
      <NewPasswordFields autofocus onChanged={setPassword} onSubmitted={submit} />
      <ErrorBox message={error} />
      <AppButton
        disabled={!password}
        fullWidth
        label={t('تغییر رمز', 'Change password', 'تغيير كلمة المرور')}
        loading={busy}
        onPress={submit}
      />
    </>
  );
}
