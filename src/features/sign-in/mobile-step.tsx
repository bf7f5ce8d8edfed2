// The first step: whose sign-in is it?
import { useState } from 'react';
import { isValidIranianMobile, normalizeIranianPhone } from '#core/auth/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { FingerprintButton } from './fingerprint-button.tsx';
import { submitMobile } from './sign-in-flow.ts';
import { ErrorBox, type StepProps } from './step-parts.tsx';

export function MobileStep({ busy, error, mobile }: StepProps & { mobile: string }) {
  const t = useTexts();
  // The mobile prop only fills the field at the start. What is typed stays here until submit
  // passes it on.
  const [number, setNumber] = useState(mobile);
  // Holds both this step's own complaint about the number and whatever FingerprintButton reports.
  // It is shown ahead of the error from the sign-in flow, which appears only while this is
  // undefined.
  const [refusal, setRefusal] = useState<string>();

  // Checks the number as typed but sends the normalized form, and the field keeps the person's own
  // spelling. The button and the keyboard both end up here.
  const submit = () => {
    const invalid = t('شماره موبایل معتبر نیست', 'Mobile number is not valid', 'رقم الهاتف غير صالح');
    const valid = isValidIranianMobile(number);
    // Written on every try, so a valid number also clears a refusal left by an earlier one.
    setRefusal(valid ? undefined : invalid);
    // The busy check is for the keyboard, which can submit while a request is already running.
    if (valid && !busy) void submitMobile(normalizeIranianPhone(number));
  };
  return (
    <div className="flex flex-col gap-16">
      <div className="pb-8 text-center">
        <h1 className="font-black text-headline">{t('وارنو', 'VARNU', 'وارنو')}</h1>
        <p className="pt-6 text-body text-text-muted">
          {t('مدیریت مالی هوشمند', 'Smart money management', 'إدارة مالية ذكية')}
        </p>
      </div>
      <AppTextField
        appearance="filled"
        autoComplete="tel-national"
        // Whoever comes back from the next step goes on where they were.
        autofocus={mobile !== ''}
        clearable
        hint="09xxxxxxxxx"
        keyboardType="phone"
        label={t('شماره موبایل', 'Mobile number', 'رقم الهاتف')}
        onChanged={(text) => {
          setNumber(text);
          // A refusal speaks of the old number, so the first change to the text takes it away.
          setRefusal(undefined);
        }}
        onSubmitted={submit}
        prefixIcon="phone"
        textDirection="ltr"
        value={number}
      />
      <ErrorBox message={refusal ?? error} />
      <AppButton
        fullWidth
        glow
        label={
          busy
            ? t('در حال بررسی…', 'Checking…', 'جارٍ التحقق…')
            : t('ورود به وارنو', 'Sign in to Varnu', 'تسجيل الدخول إلى وارنو')
        }
        loading={busy}
        onPress={submit}
        size="lg"
      />
      <FingerprintButton onFailure={setRefusal} />
    </div>
  );
}
