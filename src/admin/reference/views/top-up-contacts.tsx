// Whom people call to fill their wallet while they cannot pay online.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { localizedDigits } from '#core/model/format.ts';
import { callProblem, TopUpContact } from '#core/model/records/top-up-contact.ts';
import { words } from '#core/model/words.ts';
import { type EditedRecords, RecordsPage } from '../../common/index.ts';
import { activeText, inactiveChip } from './texts.ts';

/**
 * The form's names must match the record's fields, nam, shomare, tartib and faal, as they are what
 * is read and sent. Unlike the other tables here, this one sets editsByPost. The phone number is
 * checked by callProblem, and tartib can go up to 1,000,000.
 */
const contacts: EditedRecords<TopUpContact> = {
  path: 'admin/kifpool/tamas',
  right: 'kifpool_tamas',
  table: 'kifpool-tamas',
  record: TopUpContact,
  editsByPost: true,
  // One that is not faal stays in the list, but faded and with the inactive chip, so it can still
  // be found and switched on again. The active ones carry no chip, as that is the usual case.
  row: ({ nam, shomare, faal }, t, language) => ({
    face: 'support_agent',
    title: nam,
    detail: <bdi dir="ltr">{localizedDigits(shomare, language)}</bdi>,
    chips: faal ? [] : [inactiveChip(t)],
    isFaded: !faal,
  }),
  empty: {
    icon: 'support_agent',
    title: ['هنوز شماره‌ای ثبت نشده', 'No numbers added yet', 'لم تُضف أرقام بعد'],
    message: [
      'برای راهنمایی کاربران وقتی پرداخت آنلاین فعال نیست، شماره تماس اضافه کن.',
      'Add a contact number to guide users when online payment is inactive.',
      'أضف رقم تواصل لإرشاد المستخدمين عندما يكون الدفع الإلكتروني غير مفعّل.',
    ],
  },
  deleting: { done: ['شماره تماس حذف شد', 'Contact number deleted', 'تم حذف رقم التواصل'] },
  form: {
    new: ['شماره تماس جدید', 'New contact number', 'رقم تواصل جديد'],
    edit: ['ویرایش شماره تماس', 'Edit contact number', 'تعديل رقم التواصل'],
    fields: [
      { kind: 'text', name: 'nam', label: words.name, required: true },
      {
        kind: 'text',
        name: 'shomare',
        label: ['شماره تماس', 'Phone number', 'رقم الهاتف'],
        required: true,
        latin: true,
        keyboard: 'phone',
        problem: callProblem,
      },
      { kind: 'step', name: 'tartib', label: ['ترتیب نمایش', 'Display order', 'ترتيب العرض'], most: 1_000_000 },
      { kind: 'switch', name: 'faal', label: activeText },
    ],
  },
};

export function TopUpContactsScreen() {
  // This is the table's right with "_update" behind it, written out by hand. If the right in the
  // description changes, this text has to change too, or the page would be read-only for everyone.
  const mayEdit = useAtomValue(permissionSetProvider).allows('kifpool_tamas_update');
  // Sorted by tartib, the number that the form sets as display order, so that the list here
  // follows that order.
  return <RecordsPage query={{ sort: 'tartib' }} readOnly={!mayEdit} records={contacts} />;
}
