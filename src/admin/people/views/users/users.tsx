// The accounts, as a table of the office.
import { localizedDigits } from '#core/model/format.ts';
import { givenName } from '#core/model/given-names.ts';
import type { TextTriple } from '#core/model/language.ts';
import { isValidIranianMobile, looksUnnamed } from '#core/model/mobile-number.ts';
import { Account } from '#core/model/records/account.ts';
import { appStore } from '#core/state/app-store.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import type { EditedRecords, FormField } from '../../../common/index.ts';
import { roleChoicesProvider } from '../../store/roles.ts';
import { PasswordLine } from './password-line.tsx';

/** A new account is called by its number. */
export const nameOf = ({ firstName, lastName, mobile }: Account) =>
  looksUnnamed(firstName) ? mobile : [firstName, lastName].filter(Boolean).join(' ');

/**
 * What the missing checks of both password forms return, so that the form can name the field that
 * still has to be filled.
 */
const passwordName: TextTriple = ['رمز عبور', 'Password', 'كلمة المرور'];

/**
 * Shared by the full form and by withRoleAlone, so that the role is chosen by the same rules in
 * both.
 */
const roleField: FormField<Account> = {
  kind: 'pick',
  name: 'roleId',
  label: ['نقش', 'Role', 'الدور'],
  options: roleChoicesProvider,
  required: true,
};

/** Nobody closes the account that they are signed in with. */
export const mayBeDisabled = ({ id, enabled }: Account) =>
  enabled && id !== appStore().get(signedInUserProvider)?.userId;

/** What closing an account is called, and what it means. */
export const disabling: { readonly label: TextTriple; readonly question: TextTriple } = {
  label: ['غیرفعال‌سازی', 'Disable', 'تعطيل'],
  question: [
    'دسترسی کاربر قطع و نشست‌هایش بسته می‌شود.',
    'The user’s access is revoked and their sessions are closed.',
    'يُلغى وصول المستخدم وتُغلق جلساته.',
  ],
};

/**
 * The base of all account forms; the two variants below spread it and so keep its path, right and
 * table. Deleting means disabling here, which is why it brings its own label and question and is
 * offered by mayBeDisabled. In the form a password counts as missing just when both id and
 * password are absent, so an existing account can be saved without typing one.
 */
export const users: EditedRecords<Account> = {
  path: 'user',
  right: 'user',
  table: 'user',
  record: Account,
  // An unnamed account already has its number as the title, so the detail is false and the number
  // isn't shown twice. The title goes through localizedDigits for that same case. bdi keeps the
  // direction of the number apart from the text around it. An account with an empty role name
  // reads 'No role', and a disabled one gets a second chip and is faded.
  row: (account, t, language) => ({
    face: { view: <PersonAvatar name={nameOf(account)} radius={18} /> },
    title: localizedDigits(nameOf(account), language),
    detail: !looksUnnamed(account.firstName) && <bdi>{localizedDigits(account.mobile, language)}</bdi>,
    chips: [
      { label: givenName('role', account.role?.name ?? '', language) || t('بدون نقش', 'No role', 'بلا دور') },
      ...(account.enabled ? [] : [{ label: t('غیرفعال', 'Inactive', 'غير نشط'), variant: 'danger' } as const]),
    ],
    isFaded: !account.enabled,
  }),
  empty: {
    icon: 'group',
    title: ['کاربری نیست', 'No users', 'لا يوجد مستخدمون'],
    message: ['اولین کاربر را با + بساز.', 'Create the first user with +.', 'أنشئ أول مستخدم بواسطة +.'],
  },
  deleting: {
    done: ['کاربر غیرفعال شد', 'User disabled', 'تم تعطيل المستخدم'],
    instead: disabling,
    isOffered: mayBeDisabled,
  },
  form: {
    new: ['کاربر جدید', 'New user', 'مستخدم جديد'],
    edit: ['ویرایش کاربر', 'Edit user', 'تعديل المستخدم'],
    fields: [
      { kind: 'text', name: 'firstName', label: ['نام', 'First name', 'الاسم الأول'], required: true },
      { kind: 'text', name: 'lastName', label: ['نام خانوادگی', 'Last name', 'اسم العائلة'] },
      {
        kind: 'text',
        name: 'mobile',
        label: ['موبایل', 'Mobile', 'الجوال'],
        required: true,
        latin: true,
        keyboard: 'phone',
        // Follows the contract of the form: undefined means the number is fine, a triple is the
        // message to show.
        problem: (typed) =>
          isValidIranianMobile(typed)
            ? undefined
            : ['شماره موبایل معتبر نیست', 'Mobile number is not valid', 'رقم الجوال غير صالح'],
      },
      { kind: 'text', name: 'email', label: ['ایمیل', 'Email', 'البريد الإلكتروني'], latin: true, keyboard: 'email' },
      { kind: 'own', View: PasswordLine, missing: ({ id, password }) => (id || password ? undefined : passwordName) },
      roleField,
    ],
  },
};

/**
 * The form is spread before edit and fields, so these two replace the inherited ones and the rest
 * stays. Put the other way round, the full list of fields would come back.
 */
export const withRoleAlone: EditedRecords<Account> = {
  ...users,
  form: { ...users.form, edit: ['تغییر نقش', 'Change role', 'تغيير الدور'], fields: [roleField] },
};

/**
 * A function and not a constant, because the title carries the name of the account, or its number
 * while it is unnamed. The missing check is stricter than the one in users: an account with an id
 * and no typed password passes there but is held back here, as this form has nothing else to save.
 */
export const withPasswordAlone = (account: Account): EditedRecords<Account> => {
  const name = nameOf(account);
  return {
    ...users,
    form: {
      ...users.form,
      edit: [`تغییر رمز عبور؛ ${name}`, `Change password; ${name}`, `تغيير كلمة المرور؛ ${name}`],
      fields: [{ kind: 'own', View: PasswordLine, missing: ({ password }) => (password ? undefined : passwordName) }],
    },
  };
};
