// A form field whose value is chosen in a sheet: it looks like a text field and is a button.
import { type ReactNode, useId, useRef } from 'react';
import { Button } from 'react-aria-components/Button';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';
import { FieldEnterTarget } from './field-focus.tsx';
import { FieldFrame } from './field-frame.tsx';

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
  /** Lets the person take the choice back. */
  onClear?: () => void;
}

export function PickerField(props: PickerFieldProps) {
  const { label, required, leading, text, hint, className = '', onPick, onClear } = props;
  const t = useTexts();
  const labelId = useId();
  const valueId = useId();
  const canClear = !!text && !!onClear;
  // The code of the sheet may be on its way: a second tap must not open a second one.
  const picking = useRef<Promise<boolean>>(undefined);
  const pick = () => {
    picking.current ??= onPick().finally(() => {
      picking.current = undefined;
    });
    return picking.current;
  };
  return (
    // What is chosen already is not asked for again on the way through the form.
    <FieldEnterTarget onActivate={text ? undefined : pick}>
      <FieldFrame label={label} labelId={labelId} required={required}>
        <Button
          aria-haspopup="dialog"
          aria-labelledby={label ? `${labelId} ${valueId}` : undefined}
          className={`capped-growth flex w-full min-w-0 items-center rounded-12 p-14 text-start text-body-large outline-none ${className}`}
          onPress={() => void pick()}
        >
          {leading}
          <span className={`line-clamp-2 whole-words ${text ? '' : 'text-(--field-hint)'}`} id={valueId}>
            {text ? <bdi>{text}</bdi> : (hint ?? t('انتخاب کنید', 'Select', 'اختر'))}
          </span>
          {!canClear && <Icon className="text-(--field-arrow)" name="expand_more" size={20} />}
        </Button>
        {canClear && (
          <Button
            aria-label={t('پاک کردن', 'Clear', 'مسح')}
            className="grid size-44 shrink-0 place-items-center rounded-12 text-(--field-icon)"
            onPress={onClear}
          >
            <Icon name="close" size={18} />
          </Button>
        )}
      </FieldFrame>
    </FieldEnterTarget>
  );
}
