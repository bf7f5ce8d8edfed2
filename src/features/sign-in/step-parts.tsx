// What the steps of sign-in share: the way back, the number in question, the box that says what went wrong.

import { useEffect } from 'react';
import { Button } from 'react-aria-components/Button';
import { localizedDigits } from '#core/model/format.ts';
import { onBack } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '#core/ui/icon.tsx';

export function StepHeader({
  title,
  disabled,
  onPressBack,
}: {
  title: string;
  disabled: boolean;
  onPressBack: () => void;
}) {
  const t = useTexts();
  useEffect(
    () =>
      onBack(() => {
        if (!disabled) onPressBack();
        return true;
      }),
    [disabled, onPressBack],
  );
  return (
    <div className="flex items-center gap-4">
      <Button
        aria-label={t('بازگشت', 'Back', 'رجوع')}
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

export function MobileNumber({ number }: { number: string }) {
  return (
    <bdi className="font-bold text-text" dir="ltr">
      {localizedDigits(number, useLanguage())}
    </bdi>
  );
}

export function ErrorBox({ message }: { message: string | undefined }) {
  return (
    <div role="alert">
      {message && (
        <p className="flex items-start gap-8 rounded-12 bg-danger-soft px-12 py-10 text-caption text-danger-strong">
          <Icon className="mt-1" name="error_outline" size={18} />
          {message}
        </p>
      )}
    </div>
  );
}

export interface TextActionProps {
  label: string;
  icon: IconName;
  muted?: boolean;
  disabled?: boolean;
  onPress: () => void;
}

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
