// The form in which a person is added or changed.

import { useState } from 'react';
import { lateEdit } from '#core/model/edits.ts';
import { newId } from '#core/model/ids.ts';
import { Contract } from '#core/model/records/contract.ts';
import { useTexts } from '#core/state/language.ts';
import { collections } from '#core/storage/index.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import { type ContactForm, contactOfForm, formOfContact } from '../logic/contacts.ts';

const contacts = collections.contract;

/**
 * Without a contact the form makes a new one; the given name matters only then.
 */
export function ContactFormSheet({ contact, name: told }: { contact: Contract | undefined; name: string }) {
  const t = useTexts();
  // Drawn once for as long as the sheet is mounted. A new id on each render or each save would let
  // a repeated attempt create a second person.
  const [id] = useState(() => contact?.id ?? newId());
  // The told name goes into the first name as a whole, even when it has several words; the person
  // can divide it up by hand.
  const [form, setForm] = useFormState(() =>
    contact ? formOfContact(contact) : { ...formOfContact(), firstName: told },
  );
  const change = (part: Partial<ContactForm>) => setForm((held) => ({ ...held, ...part }));
  const name = t('نام', 'First name', 'الاسم الأول');

  // A new person starts from a record that has nothing but the id, and the form is written over
  // it. For an existing one, lateEdit gets the edited record, the one with which the form was
  // opened and the one stored now, so the stored one has to be read at the time of saving, not
  // when the sheet opens.
  const save = async () => {
    const edited = contactOfForm(form, contact ?? Contract.read({ id }));
    // Another device may have changed the rest.
    const saved = contact ? lateEdit(Contract, edited, contact, await contacts.find(id)) : edited;
    await (contact ? contacts.save(saved) : contacts.create(saved));
    return saved;
  };
  // Only the first name is required. The entry is the field's label when the name is empty or just
  // spaces, and false otherwise.
  return (
    <FormSheet
      missing={[form.firstName.trim() === '' && name]}
      save={save}
      title={
        contact
          ? t('ویرایش مخاطب', 'Edit contact', 'تعديل جهة الاتصال')
          : t('مخاطب جدید', 'New contact', 'جهة اتصال جديدة')
      }
    >
      <AppTextField
        label={name}
        onChanged={(firstName) => change({ firstName })}
        prefixIcon="person"
        required
        value={form.firstName}
      />
      <AppTextField
        label={t('نام خانوادگی', 'Last name', 'اسم العائلة')}
        onChanged={(lastName) => change({ lastName })}
        prefixIcon="badge"
        value={form.lastName}
      />
      <AppTextField
        keyboardType="phone"
        label={t('شماره تماس', 'Phone number', 'رقم الهاتف')}
        onChanged={(phone) => change({ phone })}
        prefixIcon="phone_android"
        textDirection="ltr"
        value={form.phone}
      />
      <AppTextField
        keyboardType="email"
        label={t('ایمیل', 'Email', 'البريد الإلكتروني')}
        onChanged={(email) => change({ email })}
        prefixIcon="email"
        textDirection="ltr"
        value={form.email}
      />
    </FormSheet>
  );
}
