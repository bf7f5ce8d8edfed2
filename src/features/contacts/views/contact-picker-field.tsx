// The form field by which a record names a person.
import { useAtomValue } from 'jotai';
import { contactName } from '#core/model/records/contract.ts';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import { RecordPickerField } from '#core/ui/fields/record-picker-field.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { contactsByIdProvider } from '../store/lists.ts';

export interface ContactPickerFieldProps {
  /** The id of the chosen contact. */
  value: string | null | undefined;
  onChanged: (contactId: string | null) => void;
  label: string;
  required?: boolean;
  /** Who is meant, as somebody said it: a new contact begins with that. */
  name?: string | undefined;
}

export function ContactPickerField({ value, onChanged, label, required, name }: ContactPickerFieldProps) {
  const contact = useAtomValue(contactsByIdProvider).get(value ?? '');
  const pick = async () => {
    const { ContactPickerSheet } = await import('./contact-picker-sheet.tsx');
    return showAppSheet<string>(() => <ContactPickerSheet name={name} selectedId={value} title={label} />);
  };
  return (
    <RecordPickerField
      face={
        contact ? (
          <PersonAvatar name={contact.firstName} radius={12} />
        ) : (
          <Icon className="text-(--field-icon)" name="person" size={22} />
        )
      }
      label={label}
      onChanged={onChanged}
      onClear={() => onChanged(null)}
      pick={pick}
      required={required}
      text={contact && contactName(contact)}
    />
  );
}
