// A form field whose value is chosen in a sheet: it looks like a text field and is a button.
import { type ReactNode, useId } from 'react';
import { Button } from 'react-aria-components/Button';
import { useTexts } from '#core/state/language.ts';
import { FieldEnterTarget } from './field-focus.tsx';
import { FieldFrame } from './field-frame.tsx';
import { Icon } from './icon.tsx';

export interface PickerFieldProps {
  label?: string;
  required?: boolean;
  leading?: ReactNode;
  /** The chosen value; while there is none the hint stands in its place. */
  text?: string;
  hint?: string;
  /** For the line inside. */
  className?: string;
  /** Opens the sheet and takes over the choice; true when something was chosen. */
  onPick: () => Promise<boolean>;
}

export function PickerField({ label, required, leading, text, hint, className = '', onPick }: PickerFieldProps) {
  const t = useTexts();
  const labelId = useId();
  const valueId = useId();
  return (
    <FieldEnterTarget onActivate={onPick}>
      <FieldFrame label={label} labelId={labelId} required={required}>
        <Button
          aria-haspopup="dialog"
          aria-labelledby={label ? `${labelId} ${valueId}` : undefined}
          className={`flex w-full min-w-0 items-center rounded-12 p-14 text-start text-body-large outline-none ${className}`}
          onPress={() => void onPick()}
        >
          {leading}
          <span className={`min-w-0 grow truncate ${text ? '' : 'text-(--field-hint)'}`} id={valueId}>
            {text ? <bdi>{text}</bdi> : (hint ?? t('انتخاب کنید', 'Select', 'اختر'))}
          </span>
          <Icon className="text-(--field-arrow)" name="expand_more" size={20} />
        </Button>
      </FieldFrame>
    </FieldEnterTarget>
  );
}
