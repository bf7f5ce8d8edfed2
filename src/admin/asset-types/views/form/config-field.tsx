// One thing that a type says to its price source; which ones there are, the source itself says.
import type { Doc } from '#core/model/record.ts';
import type { SourceField } from '#core/model/records/office-asset-type.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { NumberField } from '../../../common/index.ts';

/**
 * Only null and undefined fall back to the default. A stored false or an empty text counts as an
 * answer, so a switch turned off stays off even if its default is true.
 */
const heldIn = ({ key, default: usual }: SourceField, config: Doc) => config[key] ?? usual;
/** As it is kept: also numbers are texts there. */
export const configText = (field: SourceField, config: Doc) => String(heldIn(field, config) ?? '');

interface ConfigFieldProps {
  field: SourceField;
  config: Doc;
  onChanged: (value: unknown) => void;
}

/**
 * Picks the input by the declared type, and whatever no branch takes ends in the plain text field.
 * The switch passes on a boolean; the number field passes on text or null.
 */
export function ConfigField({ field, config, onChanged }: ConfigFieldProps) {
  const { label, type, required, description, placeholder, options } = field;
  const text = configText(field, config);
  if (type === 'boolean') {
    return (
      <SwitchRow
        onChanged={onChanged}
        subtitle={description ?? undefined}
        title={label}
        value={heldIn(field, config) === true}
      />
    );
  }
  // A select without options would leave nothing to pick, so it falls through to the text field,
  // where a value can still be typed.
  if (type === 'select' && options.length > 0) {
    return (
      <SelectField
        label={label}
        onChanged={onChanged}
        options={options.map(({ key, label: name }) => ({ value: key, label: name }))}
        required={required}
        value={text}
      />
    );
  }
  const shared = { label, required, helperText: description ?? undefined };
  // A typed 2.5 is passed on as the text '2.5', and an emptied field as null. The check for ''
  // matters on the way in, because Number('') is 0 and an unset field would show a zero.
  if (type === 'number') {
    return (
      <NumberField
        {...shared}
        decimal
        onChanged={(typed) => onChanged(typed === null ? null : String(typed))}
        value={text === '' ? null : Number(text)}
      />
    );
  }
  return (
    <AppTextField {...shared} hint={placeholder ?? undefined} onChanged={onChanged} textDirection="ltr" value={text} />
  );
}
