/*
 * Shows a spinner, a label, the seconds that have passed and a button to cancel. It holds no
 * request itself: the caller gives the start and the way to end it, and useSecondsSince renders it
 * anew as time passes.
 */
import { localizedDigits } from '#core/model/format.ts';
import { words } from '#core/model/words.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { useSecondsSince } from './use-long-request.ts';

/**
 * The start is in epoch milliseconds, as useLongRequest gives it.
 */
interface WaitingProps {
  since: number;
  onCancel: () => void;
  /** "Writing…" without it. */
  label?: string;
}

/** Says what a long request does, for how long, and ends it. */
export function Waiting({ since, onCancel, label }: WaitingProps) {
  const t = useTexts();
  const language = useLanguage();
  const seconds = localizedDigits(`${useSecondsSince(since)}`, language);
  // The seconds stand outside the status, or screen readers might announce each of them.
  return (
    <div className="flex min-h-44 items-center gap-10 text-body">
      <BusySpinner size={18} />
      <span className="grow" role="status">
        {label ?? t('در حال نوشتن…', 'Writing…', 'جارٍ الكتابة…')}
      </span>
      <span>{t(`${seconds} ثانیه`, `${seconds} s`, `${seconds} ث`)}</span>
      <AppButton label={t(...words.cancel)} onPress={onCancel} size="sm" variant="ghost" />
    </div>
  );
}
