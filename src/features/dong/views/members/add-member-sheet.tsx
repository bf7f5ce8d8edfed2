// Adds somebody to a group by name and mobile number. Who has the app is notified, everybody else gets a message.
import { useAtomValue } from 'jotai';
import { isValidIranianMobile, normalizeIranianPhone } from '#core/auth/index.ts';
import { isActiveMember } from '#core/model/dong/members.ts';
import type { TextTriple } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';
import {
  ContactPickerField,
  contactName,
  contactsByIdProvider,
  MobileField,
  mobileNumberText,
} from '#features/contacts/index.ts';
import { type InvitationWay, inviteMember } from '../../store/changes.ts';
import { membersOf } from '../../store/groups.ts';
import { memberNameText } from '../texts.ts';
import { MemberPreview } from './member-preview.tsx';
import { hasPhoneContacts, type PickedContact, pickPhoneContact } from './phone-contacts.ts';

/**
 * Keyed by the way inviteMember reports back. The Record type makes the compiler demand a text for
 * any way added to InvitationWay.
 */
const invitedTexts: Readonly<Record<InvitationWay, TextTriple>> = {
  notice: [
    'دعوت ارسال شد؛ کاربر مطلع شد.',
    'Invitation sent; the user was notified.',
    'أُرسلت الدعوة؛ تم إشعار المستخدم.',
  ],
  message: [
    'پیامک دعوت به این شماره ارسال شد.',
    'An invitation SMS was sent to this number.',
    'أُرسلت رسالة دعوة إلى هذا الرقم.',
  ],
  none: ['دوباره عضو گروه است.', 'Back in the group.', 'عاد إلى المجموعة.'],
};

/**
 * What the fields hold. Only name and mobile are sent; contactId feeds the value of the contact
 * picker, and isFromContacts the chip in the preview.
 */
interface MemberForm {
  readonly name: string;
  /**
   * As it was typed. The normalized form is derived on each render and is the one compared and
   * sent.
   */
  readonly mobile: string;
  /** The household's contact from which they came. */
  readonly contactId: string | null;
  /**
   * True only while the number is the one a contact supplied. Typing in either field turns it off
   * again.
   */
  readonly isFromContacts: boolean;
}

const emptyForm: MemberForm = { name: '', mobile: '', contactId: null, isFromContacts: false };

/**
 * Two sources fill one form. Typing goes through type, a picked contact through take, whether it
 * came from the phone or from the household's contacts. Name, validity and duplicate check are
 * then derived from that form on each render.
 */
export function AddMemberSheet({ groupId }: { groupId: string }) {
  const t = useTexts();
  const contacts = useAtomValue(contactsByIdProvider);
  // Members not loaded yet count as none, so the duplicate check finds nothing until they are
  // there.
  const members = useAtomValue(membersOf(groupId)) ?? [];
  const [form, setForm] = useFormState(emptyForm);
  const opId = useAttempt(form);
  const name = form.name.trim();
  const isNumber = isValidIranianMobile(form.mobile);
  const mobile = normalizeIranianPhone(form.mobile);
  // Compares normalized numbers, so another spelling of the same number is still recognised as
  // long as members are stored in that form. Someone who is no longer active doesn't block the
  // number and can be invited again.
  const isInGroup = members.some((member) => member.mobile === mobile && isActiveMember(member));

  // The part is spread last, so it wins over the held values. A contactId survives typing unless
  // the part names it.
  const type = (part: Partial<MemberForm>) => setForm((held) => ({ ...held, isFromContacts: false, ...part }));
  const take = (picked: PickedContact, contactId: string | null) => {
    // Keeps what was typed where the contact offers nothing. Picking a contact with a number but
    // an empty name, while the field says Sara, changes the number and leaves Sara.
    setForm((held) => ({
      name: picked.name || held.name,
      mobile: picked.mobile ?? held.mobile,
      contactId,
      isFromContacts: picked.mobile !== undefined,
    }));
    // The name was taken over already; the toast only explains why the number still has to be
    // typed.
    if (picked.mobile !== undefined) return;
    showToast({
      kind: 'info',
      title: t(
        'این مخاطب شماره‌ی موبایل ندارد؛ دستی وارد کنید',
        'This contact has no mobile number; enter it manually',
        'لا يوجد رقم جوال لجهة الاتصال هذه؛ أدخله يدويًا',
      ),
    });
  };
  const takeContact = (contactId: string | null) => {
    const contact = contacts.get(contactId ?? '');
    // A cleared choice or an id without a contact resets the picker alone. Name and number stay as
    // they are.
    if (!contact) return type({ contactId: null });
    // Takes the first number that passes as a mobile, so a landline listed before it is skipped.
    // If none passes, undefined goes on to take, which then asks for manual entry.
    const number = contact.phoneNumbers.find(isValidIranianMobile);
    take({ name: contactName(contact), mobile: number && normalizeIranianPhone(number) }, contactId);
  };
  const askPhone = async () => {
    // The button doesn't wait for this promise, so a failure of the picker has to be caught here
    // to reach the person.
    try {
      const picked = await pickPhoneContact();
      // Backing out gives undefined and leaves the form untouched. The contactId is null because a
      // contact from the phone has no id among the household's contacts.
      if (picked) take(picked, null);
    } catch {
      const title = t('انتخاب مخاطب ناموفق بود', 'Couldn’t pick the contact', 'تعذّر اختيار جهة الاتصال');
      showToast({ kind: 'danger', title });
    }
  };

  // Receives the way that inviteMember resolved with, so the toast tells a notified user from one
  // who was sent an SMS.
  const sayInvited = (way: InvitationWay) =>
    showToast({ kind: 'success', icon: 'person_add', title: t(...invitedTexts[way]) });
  // Three separate reasons can hold the form back. A number already in the group is valid in
  // itself, so it has its own entry in missing and the notice at the bottom.
  return (
    <FormSheet
      needsServer
      missing={[
        !name && memberNameText(t),
        !isNumber && mobileNumberText(t),
        isInGroup && t('شماره‌ای دیگر', 'Another number', 'رقم آخر'),
      ]}
      onSaved={sayInvited}
      save={(signal) => inviteMember(groupId, name, mobile, { opId, signal })}
      title={t('افزودن عضو', 'Add member', 'إضافة عضو')}
    >
      <MemberPreview
        isFromContacts={form.isFromContacts}
        mobile={form.mobile.trim()}
        name={name}
        onClear={name || form.mobile.trim() ? () => setForm(emptyForm) : undefined}
      />
      {hasPhoneContacts ? (
        <AppButton
          fullWidth
          icon="person"
          label={t('انتخاب از مخاطبین', 'Pick from contacts', 'اختيار من جهات الاتصال')}
          onPress={() => void askPhone()}
          variant="light"
        />
      ) : (
        <ContactPickerField
          label={t('انتخاب از مخاطبین', 'Pick from contacts', 'اختيار من جهات الاتصال')}
          onChanged={takeContact}
          value={form.contactId}
        />
      )}
      <p className="text-center text-caption text-text-muted">
        {t('یا دستی وارد کنید', 'Or enter manually', 'أو أدخل يدويًا')}
      </p>
      <AppTextField
        label={memberNameText(t)}
        onChanged={(next) => type({ name: next })}
        prefixIcon="person"
        required
        value={form.name}
      />
      <MobileField onChanged={(next) => type({ mobile: next })} value={form.mobile} />
      {isInGroup && (
        <p
          className="flex items-center gap-8 rounded-12 bg-warning-soft px-12 py-10 text-body text-warning"
          role="status"
        >
          <Icon className="shrink-0" name="info_outline" size={18} />
          {t(
            'این شماره از قبل در گروه است',
            'This number is already in the group',
            'هذا الرقم موجود في المجموعة بالفعل',
          )}
        </p>
      )}
    </FormSheet>
  );
}
