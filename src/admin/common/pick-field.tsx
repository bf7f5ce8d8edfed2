// Chooses from another list, which may still be on its way.
import type { TextTriple } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { type Choices, useOptions } from './choices.ts';

interface PickFieldProps {
  choices: Choices;
  value: string | null;
  onChanged: (value: string | null) => void;
  label: string;
  none?: TextTriple | undefined;
  required?: boolean | undefined;
  helperText?: string | undefined;
  errorText?: string | undefined;
}

/**
 * An empty string in value is handed on as null, so it selects the same entry as nothing chosen.
 */
export function PickField({ choices, value, onChanged, label, none, required, helperText, errorText }: PickFieldProps) {
  const t = useTexts();
  const { options, hasFailed } = useOptions(choices);
  // Goes ahead of the loaded options as the one entry here whose value is null. Without none the
  // array is empty and adds nothing to the list.
  const nothing = none ? [{ value: null, label: t(...none) }] : [];
  // A list that failed to load goes before errorText, and either one hides the helper text, so at
  // most one line stands below the field.
  const note = hasFailed
    ? t('این فهرست دریافت نشد.', 'This list could not be loaded.', 'تعذّر تحميل هذه القائمة.')
    : errorText;
  return (
    <div>
      <SelectField
        label={label}
        onChanged={onChanged}
        options={[...nothing, ...options]}
        required={required}
        value={value || null}
      />
      {note && <p className="px-14 pt-4 text-caption text-danger">{note}</p>}
      {!note && helperText && <p className="px-14 pt-4 text-caption text-text-muted">{helperText}</p>}
    </div>
  );
}
