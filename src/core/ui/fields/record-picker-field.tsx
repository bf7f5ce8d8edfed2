// The form field by which a record names another: an account, a person, a category.
import type { ReactNode } from 'react';
import { PickerField, type PickerFieldProps } from './picker-field.tsx';

export interface RecordPickerFieldProps
  extends Pick<PickerFieldProps, 'label' | 'required' | 'text' | 'hint' | 'onClear'> {
  /** The face of the chosen record, or what stands for none. */
  face: ReactNode;
  /** Opens the sheet; completes with the id of the chosen record, or with nothing. */
  pick: () => Promise<string | undefined>;
  onChanged: (id: string) => void;
}

export function RecordPickerField({ face, pick, onChanged, ...field }: RecordPickerFieldProps) {
  const take = async () => {
    const picked = await pick();
    if (picked) onChanged(picked);
    return picked !== undefined;
  };
  return <PickerField {...field} leading={<span className="-my-6 me-10 flex">{face}</span>} onPick={take} />;
}
