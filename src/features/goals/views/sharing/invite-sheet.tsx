// Invites somebody to save for a goal together, by name and mobile number.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { isValidIranianMobile, normalizeIranianPhone } from '#core/auth/index.ts';
import { newId } from '#core/model/ids.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import {
  ContactPickerField,
  contactName,
  contactsByIdProvider,
  MobileField,
  mobileNumberText,
} from '#features/contacts/index.ts';
import { inviteMember } from '../../store/shared-goals.ts';
import { PrivacyLine } from './members-card.tsx';

/**
 * A picked contact only helps to fill in the form: what goes to the server is the name and the
 * number, not the contact's id. Both can still be edited after picking.
 */
export function InviteSheet({ goalId }: { goalId: string }) {
  const t = useTexts();
  const contacts = useAtomValue(contactsByIdProvider);
  const [form, setForm] = useFormState<{ contactId: string | null; name: string; mobile: string }>({
    contactId: null,
    name: '',
    mobile: '',
  });
  // `newId` is passed uncalled, so React runs it once and the id stays the same for as long as the
  // sheet is open.
  const [opId] = useState(newId);
  // The trimmed name is both checked and sent, so a name of nothing but spaces counts as missing.
  const name = form.name.trim();
  const isNumber = isValidIranianMobile(form.mobile);
  const nameLabel = t('نام عضو', 'Member name', 'اسم العضو');

  // Copies what it can from the picked contact into the form.
  const takeContact = (contactId: string | null) => {
    const contact = contacts.get(contactId ?? '');
    // Takes the first number that is a valid Iranian mobile; a landline listed before it is passed
    // over.
    const mobile = contact?.phoneNumbers.find(isValidIranianMobile);
    // Starts from the held form, so a contact without a name or a usable number does not wipe what
    // was already typed.
    setForm((held) => ({
      contactId,
      name: (contact && contactName(contact)) || held.name,
      mobile: mobile ? normalizeIranianPhone(mobile) : held.mobile,
    }));
  };
  // The operation id joins the sheet's id and the normalized number. A second try for the same
  // number repeats the same id, while correcting the number makes it a different operation.
  // Changing only the name does not.
  const invite = async (signal: AbortSignal) => {
    const mobile = normalizeIranianPhone(form.mobile);
    return dataOrThrow(await inviteMember(goalId, name, mobile, { opId: `${opId} ${mobile}`, signal }));
  };
  // Gets the value that `invite` returned: whether the invited person has an account decides which
  // of the two messages fits.
  const sayInvited = (hasAccount: boolean) =>
    showToast({
      kind: 'success',
      icon: 'person_add',
      title: hasAccount
        ? t(
            'دعوت فرستاده شد؛ منتظر تأییدش می‌مونیم',
            'Invite sent; waiting for them to accept',
            'أُرسلت الدعوة؛ بانتظار القبول',
          )
        : t('پیامک دعوت فرستاده شد', 'Invite SMS sent', 'أُرسلت رسالة الدعوة'),
    });
  // Each entry of `missing` is either `false` or the label of a field still to be filled in, so
  // the number counts as missing until it is valid, not merely until something is typed.
  return (
    <FormSheet
      needsServer
      failed={t('دعوت فرستاده نشد', 'The invite was not sent', 'لم تُرسل الدعوة')}
      missing={[!name && nameLabel, !isNumber && mobileNumberText(t)]}
      onSaved={sayInvited}
      save={invite}
      saveLabel={t('ارسال دعوت', 'Send invite', 'إرسال الدعوة')}
      title={t('دعوت هم‌پس‌انداز', 'Invite a co-saver', 'دعوة شريك ادخار')}
    >
      <p className="text-body text-text-muted">
        {t(
          'نام و شماره موبایلش رو بده؛ اگه عضو وارنو باشه اعلان می‌گیره، وگرنه پیامک دعوت.',
          'Enter a name and mobile; members get a notification, others an SMS invite.',
          'أدخل الاسم والجوال؛ يصل إشعار أو رسالة دعوة.',
        )}
      </p>
      <ContactPickerField
        label={t('انتخاب از مخاطبین', 'Pick from contacts', 'اختيار من جهات الاتصال')}
        onChanged={takeContact}
        value={form.contactId}
      />
      <AppTextField
        label={nameLabel}
        onChanged={(next) => setForm((held) => ({ ...held, name: next }))}
        prefixIcon="person"
        required
        value={form.name}
      />
      <MobileField onChanged={(next) => setForm((held) => ({ ...held, mobile: next }))} value={form.mobile} />
      <PrivacyLine />
    </FormSheet>
  );
}
