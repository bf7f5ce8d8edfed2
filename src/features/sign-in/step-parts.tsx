// What the steps of sign-in share: the way back, the number in question, the box that says what went wrong.
import { useEffect } from 'react';
import { Button } from 'react-aria-components/Button';
import { localizedDigits } from '#core/model/format.ts';
import { words } from '#core/model/words.ts';
import { onBack } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { minutesAndSeconds, useCountdown } from './use-countdown.ts';

export interface StepHeaderProps {
  title: string;
  disabled: boolean;
  onPressBack: () => void;
}

/**
 * The phone's back and the arrow do the same thing here, and `disabled` holds both off while a
 * request runs.
 */
export function StepHeader({ title, disabled, onPressBack }: StepHeaderProps) {
  const t = useTexts();
  // What `onBack` returns becomes the effect's cleanup, so a step that leaves takes its handler
  // along. Pass a stable `onPressBack`, like `backToMobile`, or the handler is registered anew at
  // every render.
  useEffect(
    () =>
      onBack(() => {
        if (!disabled) onPressBack();
        // Also true while disabled: the press then counts as handled and does nothing.
        return true;
      }),
    [disabled, onPressBack],
  );
  return (
    <div className="flex items-center gap-4">
      <Button
        aria-label={t(...words.back)}
        className="-ms-10 grid size-44 shrink-0 place-items-center rounded-full text-icon data-disabled:opacity-40"
        isDisabled={disabled}
        onPress={onPressBack}
      >
        <Icon name="arrow_back" />
      </Button>
      <h2 className="text-title">{title}</h2>
    </div>
  );
}

/**
 * `error` is a finished sentence in the person's language; the page has already turned the flow's
 * error into words.
 */
export interface StepProps {
  busy: boolean;
  /** What the server had against the last attempt. */
  error: string | undefined;
}

/** Where the code went. */
export function CodeSentTo({ mobile }: { mobile: string }) {
  const t = useTexts();
  return (
    <div className="flex items-center gap-12">
      <IconTile icon="sms" />
      <p className="text-caption text-text-muted">
        {t('کد تأیید ارسال شد به', 'Verification code sent to', 'تم إرسال رمز التحقق إلى')}
        <br />
        <MobileNumber number={mobile} />
      </p>
    </div>
  );
}

export interface ResendAreaProps {
  disabled: boolean;
  /** Seconds until another code may be asked for. */
  firstWait: number;
  /** True when another code is on its way. */
  onResend: () => Promise<boolean>;
}

/**
 * In seconds, for each wait after a resend. Only the first wait comes from outside, as
 * `firstWait`.
 */
const resendWait = 120;

/**
 * Shows either the countdown or the button, never both. A `firstWait` of 0 offers the button at
 * once.
 */
export function ResendArea({ disabled, firstWait, onResend }: ResendAreaProps) {
  const t = useTexts();
  const language = useLanguage();
  const { secondsLeft, start } = useCountdown(firstWait);
  const resend = async () => {
    // Starts before the request, so the button is gone at once and a second press cannot ask for
    // two codes. If no code was sent, the wait drops to 0 and the button returns.
    start(resendWait);
    if (!(await onResend())) start(0);
  };
  if (secondsLeft < 1) {
    return (
      <TextAction
        disabled={disabled}
        icon="refresh"
        label={t('ارسال مجدد کد', 'Resend code', 'إعادة إرسال الرمز')}
        onPress={resend}
      />
    );
  }
  // Digits of equal width keep the line from jittering as it counts, and `bdi` keeps them apart
  // from right-to-left text.
  return (
    <p className="flex min-h-44 items-center justify-center gap-4 text-caption text-text-muted">
      {t('ارسال مجدد تا ', 'Resend in ', 'إعادة الإرسال خلال ')}
      <bdi className="tabular-nums">{localizedDigits(minutesAndSeconds(secondsLeft), language)}</bdi>
    </p>
  );
}

/**
 * Forced left to right, so the number keeps its order inside Persian and Arabic sentences.
 */
export function MobileNumber({ number }: { number: string }) {
  return (
    <bdi className="font-bold text-text" dir="ltr">
      {localizedDigits(number, useLanguage())}
    </bdi>
  );
}

/**
 * Undefined and an empty string both draw nothing. The alert role has a screen reader speak the
 * message as soon as it appears.
 */
export function ErrorBox({ message }: { message: string | undefined }) {
  if (!message) return null;
  return (
    <p className="flex items-start gap-8 rounded-12 bg-danger-soft px-12 py-10 text-caption text-danger" role="alert">
      <Icon className="mt-1" name="error_outline" size={18} />
      {message}
    </p>
  );
}

export interface TextActionProps {
  label: string;
  icon: IconName;
  muted?: boolean;
  disabled?: boolean;
  onPress: () => void;
}

/**
 * `muted` changes the colour only, and the action can still be pressed; `disabled` is what stops
 * it.
 */
export function TextAction({ label, icon, muted, disabled, onPress }: TextActionProps) {
  return (
    <Button
      className={`flex min-h-44 items-center justify-center gap-8 rounded-12 px-12 font-semibold text-label data-disabled:opacity-50 ${muted ? 'text-text-muted' : 'text-primary'}`}
      isDisabled={disabled}
      onPress={onPress}
    >
      <Icon name={icon} size={18} />
      {label}
    </Button>
  );
}
