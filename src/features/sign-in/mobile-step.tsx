// The first step: whose sign-in is it?
import { useState } from 'react';
import { isValidIranianMobile, normalizeIranianPhone } from '#core/auth/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/app-button.tsx';
import { AppTextField } from '#core/ui/app-text-field.tsx';
import { submitMobile } from './sign-in-flow.ts';
import { ErrorBox } from './step-parts.tsx';

export interface StepProps {
  busy: boolean;
  /** What the server had against the last attempt. */
  error: string | undefined;
}

export function MobileStep({ busy, error, mobile }: StepProps & { mobile: string }) {
  const t = useTexts();
  const [number, setNumber] = useState(mobile);
  const [refused, setRefused] = useState(false);

  const submit = () => {
    const valid = isValidIranianMobile(number);
    setRefused(!valid);
    if (valid && !busy) void submitMobile(normalizeIranianPhone(number));
  };
  const invalid = t('شماره موبایل معتبر نیست', 'Mobile number is not valid', 'رقم الهاتف غير صالح');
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
        clearable
        hint="09xxxxxxxxx"
        keyboardType="phone"
        label={t('شماره موبایل', 'Mobile number', 'رقم الهاتف')}
        onChanged={(text) => {
          setNumber(text);
          setRefused(false);
        }}
        onSubmitted={submit}
        prefixIcon="phone"
        textDirection="ltr"
        value={number}
      />
      <ErrorBox message={refused ? invalid : error} />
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
    </div>
  );
}
