// The one-time code that the server sent, and the way to another one.
import { useTexts } from '#core/state/language.ts';
import { BusySpinner } from '#core/ui/busy-spinner.tsx';
import { Icon } from '#core/ui/icon.tsx';
import { OtpCodeField } from '#core/ui/otp-code-field.tsx';
import type { StepProps } from './mobile-step.tsx';
import { backToMobile, resendCode, verifyCode } from './sign-in-flow.ts';
import { ErrorBox, MobileNumber, StepHeader, TextAction } from './step-parts.tsx';
import { minutesAndSeconds, useCountdown } from './use-countdown.ts';

const resendWait = 120;

export interface CodeStepProps extends StepProps {
  mobile: string;
  resendSeconds: number;
  errorCount: number;
}

export function CodeStep({ busy, error, mobile, resendSeconds, errorCount }: CodeStepProps) {
  const t = useTexts();
  const { secondsLeft, start } = useCountdown(resendSeconds);

  const resend = async () => {
    start(resendWait);
    if (!(await resendCode())) start(0);
  };
  return (
    <div className="flex flex-col gap-16">
      <StepHeader disabled={busy} onPressBack={backToMobile} title={t('تأیید کد', 'Verify code', 'تأكيد الرمز')} />
      <div className="flex items-center gap-12">
        <span className="grid size-44 shrink-0 place-items-center rounded-12 bg-primary-soft text-primary">
          <Icon name="sms" size={20} />
        </span>
        <p className="text-caption text-text-muted">
          {t('کد تأیید ارسال شد به', 'Verification code sent to', 'تم إرسال رمز التحقق إلى')}
          <br />
          <MobileNumber number={mobile} />
        </p>
      </div>
      <OtpCodeField
        // A refused code leaves empty boxes behind, ready for the next one.
        key={errorCount}
        autofocus
        enabled={!busy}
        hasError={error !== undefined}
        length={6}
        onChanged={() => {}}
        onCompleted={verifyCode}
      />
      <ErrorBox message={error} />
      <div className="flex min-h-44 items-center justify-center text-caption text-text-muted">
        {busy ? (
          <span className="flex items-center gap-8">
            <BusySpinner size={16} />
            {t('در حال بررسی…', 'Verifying…', 'جارٍ التحقق…')}
          </span>
        ) : secondsLeft < 1 ? (
          <TextAction icon="refresh" label={t('ارسال مجدد کد', 'Resend code', 'إعادة إرسال الرمز')} onPress={resend} />
        ) : (
          <span>
            {t('ارسال مجدد تا ', 'Resend in ', 'إعادة الإرسال خلال ')}
            <bdi className="tabular-nums">{minutesAndSeconds(secondsLeft)}</bdi>
          </span>
        )}
      </div>
    </div>
  );
}
