// A choice from a list: shows what is chosen and opens the list in a sheet.
import { type Atom, atom, useAtomValue, useSetAtom } from 'jotai';
import { type ReactNode, useEffect, useState } from 'react';
import { Icon, type IconName } from '../icons/icon.tsx';
import { showAppSheet } from '../messages/sheets.ts';
import { PickerField } from './picker-field.tsx';

/** The list comes with the first tap: many pages have such a field, few are asked for it. */
const code = () => import('./item-picker-sheet.tsx');

export interface SelectOption<T> {
  value: T;
  label: string;
  icon?: IconName | null;
  /** Stands before the label instead of the icon. */
  leading?: ReactNode;
  subtitle?: string | null;
}

export interface SelectFieldProps<T> {
  options: readonly SelectOption<T>[];
  value: T | null | undefined;
  onChanged: (value: T) => void;
  label?: string;
  hint?: string;
  required?: boolean;
}

/** Opens the list of a field, also for whoever has just made it necessary. Undefined when nothing was chosen. */
export async function chooseFromList<T>(
  from: Atom<readonly SelectOption<T>[]>,
  { label, value }: Pick<SelectFieldProps<T>, 'label' | 'value'>,
): Promise<{ value: T } | undefined> {
  const { ItemPickerSheet } = await code();
  return showAppSheet<{ value: T }>((close) => (
    <PresentOptions from={from}>
      {(options) => (
        <ItemPickerSheet
          onPicked={(picked) => close({ value: picked })}
          options={options}
          selectedValue={value}
          title={label}
        />
      )}
    </PresentOptions>
  ));
}

export function SelectField<T>({ options, value, onChanged, label, hint, required }: SelectFieldProps<T>) {
  const selected = options.find((option) => option.value === value);
  // A list that arrives while the sheet is open appears in it.
  const [present] = useState(() => atom(options));
  const setPresent = useSetAtom(present);
  useEffect(() => setPresent(options), [options, setPresent]);
  const pick = async () => {
    const picked = await chooseFromList(present, { label, value });
    if (picked) onChanged(picked.value);
    return picked !== undefined;
  };
  return (
    <PickerField
      hint={hint}
      label={label}
      leading={
        selected?.leading ? (
          <span className="me-10 shrink-0">{selected.leading}</span>
        ) : (
          selected?.icon && <Icon className="me-8 text-(--field-icon)" name={selected.icon} size={18} />
        )
      }
      onPick={pick}
      required={required}
      text={selected?.label}
    />
  );
}

interface PresentOptionsProps<T> {
  from: Atom<readonly SelectOption<T>[]>;
  children: (options: readonly SelectOption<T>[]) => ReactNode;
}

const PresentOptions = <T,>({ from, children }: PresentOptionsProps<T>) => children(useAtomValue(from));
