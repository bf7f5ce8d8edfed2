// The one-time code that the server sent: typed, pasted or read from the phone, and the way to another one.
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { canReadSms, receiveSms } from '#core/platform/sms.ts';
import { useTexts } from '#core/state/language.ts';
import { OtpCodeField } from '#core/ui/fields/otp-code-field.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { backToMobile, resendCode, verifyCode } from './sign-in-flow.ts';
import { extractSmsCode } from './sms-code.ts';
import { CodeSentTo, ErrorBox, ResendArea, StepHeader, type StepProps, TextAction } from './step-parts.tsx';

/**
 * The errorCount has to change with each refused code, since it is both the key of the boxes and
 * the mark that tells an old code from a new one. The resendSeconds value is the first wait that
 * ResendArea gets.
 */
export interface CodeStepProps extends StepProps {
  mobile: string;
  resendSeconds: number;
  errorCount: number;
}

/**
 * A code gets to verifyCode through OtpCodeField alone: typed there, or handed to it as codeSource
 * when a message was read. The outcome comes back through the props busy, error and errorCount.
 */
export function CodeStep({ busy, error, mobile, resendSeconds, errorCount }: CodeStepProps) {
  const t = useTexts();
  // The code is stored with the errorCount at which it was read, and is offered only while the two
  // agree. A code read at count 0 and then refused raises the count to 1; 0 no longer matches,
  // codeSource turns null, and the fresh boxes are not filled with the refused code again.
  const [found, setFound] = useState<{ code: string; errorCount: number }>();

  // An effect event sees the errorCount of the latest render, though the subscription below does
  // not restart when that changes. A plain closure would go on stamping codes with the count from
  // when listening began.
  const read = useEffectEvent((message: string) => {
    const code = extractSmsCode(message);
    // A message without a code changes nothing, so a code found earlier stays.
    if (code) setFound({ code, errorCount });
  });
  const offer = t('وارنو کد را بخواند', 'Let Varnu read the code', 'دع وارنو يقرأ الرمز');
  // What receiveSms returns is handed to React as the cleanup, which ends the listening when the
  // step goes away. It restarts for another number or another offer text, the latter after a
  // change of language; equal strings from one render to the next do not restart it.
  useEffect(() => receiveSms(mobile, { offer, onRead: read }), [mobile, offer]);

  return (
    <div className="flex flex-col gap-16">
      <StepHeader disabled={busy} onPressBack={backToMobile} title={t('تأیید کد', 'Verify code', 'تأكيد الرمز')} />
      <CodeSentTo mobile={mobile} />
      <OtpCodeField
        // A refused code leaves empty boxes behind, ready for the next one.
        key={errorCount}
        autofocus
        codeSource={found?.errorCount === errorCount ? found.code : null}
        enabled={!busy}
        hasError={error !== undefined}
        length={6}
        onChanged={() => {}}
        onCompleted={verifyCode}
      />
      <CodeHint busy={busy} />
      <ErrorBox message={error} />
      <ResendArea disabled={busy} firstWait={resendSeconds} onResend={resendCode} />
    </div>
  );
}

/**
 * Stays mounted while a code is being verified, so the access state outlives the busy row and the
 * same hint returns afterwards.
 */
function CodeHint({ busy }: { busy: boolean }) {
  const t = useTexts();
  // Only the first render's answer is used as the start. From then on the state moves through
  // enable alone.
  const [access, setAccess] = useState<'granted' | 'open' | 'refused'>(canReadSms() ? 'granted' : 'open');
  const enable = async () => {
    const { enableCodeAutofill } = await import('./code-autofill.ts');
    const granted = await enableCodeAutofill(t);
    // Undefined means the person left things as they were, so the offer remains and can be tapped
    // again.
    if (granted !== undefined) setAccess(granted ? 'granted' : 'refused');
  };
  if (busy) {
    return (
      <div className="flex min-h-44 items-center justify-center gap-8 text-caption text-text-muted" role="status">
        <BusySpinner size={16} />
        {t('در حال بررسی…', 'Verifying…', 'جارٍ التحقق…')}
      </div>
    );
  }
  if (access === 'open') {
    return (
      <TextAction
        icon="sms"
        label={t(
          'می‌خواهی کدِ ورود خودش پر شود؟',
          'Want the sign-in code to fill itself?',
          'أتريد أن يُملأ رمز الدخول تلقائيًا؟',
        )}
        onPress={enable}
      />
    );
  }
  return access === 'refused' ? (
    <Hint icon="content_paste">
      {t(
        'اگر خودکار وارد نشد، «چسباندنِ کد» را بزن',
        'Not filled automatically? Tap “Paste code”',
        'لم يُدخل تلقائيًا؟ اضغط «لصق الرمز»',
      )}
    </Hint>
  ) : (
    <Hint icon="sms">
      {t(
        'کدِ پیامکی‌ات خودکار خوانده و وارد می‌شود',
        'Your SMS code will be filled in automatically',
        'سيتم إدخال رمز الرسالة تلقائيًا',
      )}
    </Hint>
  );
}

const Hint = ({ icon, children }: { icon: IconName; children: ReactNode }) => (
  <p className="flex min-h-44 items-center justify-center gap-8 text-center text-caption text-text-muted">
    <Icon name={icon} size={16} />
    {children}
  </p>
);
