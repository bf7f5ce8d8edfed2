/*
 * Describes the roles for the pages of the office: how a row reads, what an empty list and a
 * deletion say, and which fields the form has. RolesScreen passes the description to RecordsPage.
 * Rows are built per role with t, while the fixed texts stay triples of Persian, English and
 * Arabic.
 */
import type { Texts } from '#core/model/language.ts';
import { Role } from '#core/model/records/role.ts';
import { words } from '#core/model/words.ts';
import type { EditedRecords } from '../../../common/index.ts';
import { PermissionsField } from './permissions-field.tsx';
import { RoleTypeField } from './role-type-field.tsx';
import { roleTypeText } from './texts.ts';

/**
 * Gives one chip at most. Being a system role goes first, so one that is also switched off shows
 * System and not Inactive.
 */
const chipOf = ({ isSystem, enabled }: Role, t: Texts) => {
  if (isSystem) return [{ label: t('سیستمی', 'System', 'نظام') }];
  return enabled ? [] : [{ label: t('غیرفعال', 'Inactive', 'غير نشط') }];
};

/**
 * The English wording alone depends on the count: 1 gives '1 permission', 0 gives '0 permissions'.
 */
const permissionsText = (count: number, t: Texts) =>
  t(`${count} دسترسی`, count === 1 ? '1 permission' : `${count} permissions`, `${count} صلاحيات`);

export const roles: EditedRecords<Role> = {
  path: 'role',
  right: 'role',
  table: 'role',
  record: Role,
  // For root the second part is false and the filter drops it, so no bullet is left hanging. An
  // admin role with 3 permissions reads 'Admin • 3 permissions'.
  row: (role, t) => ({
    face: 'shield',
    title: role.name,
    // Who may do everything needs no permissions.
    detail: [roleTypeText(role.roleType, t), role.roleType !== 'root' && permissionsText(role.permissions.length, t)]
      .filter(Boolean)
      .join(' • '),
    chips: chipOf(role, t),
  }),
  empty: {
    icon: 'shield',
    title: ['هنوز نقشی نیست', 'No roles', 'لا توجد أدوار'],
    message: ['اولین نقش را با + بساز.', 'Create the first role with +.', 'أنشئ الدور الأول بواسطة +.'],
  },
  deleting: {
    done: ['نقش حذف شد', 'Role deleted', 'تم حذف الدور'],
    // Reads the same flag that the isSystem switch of the form sets.
    isOffered: ({ isSystem }) => !isSystem,
  },
  form: {
    new: ['نقش جدید', 'New role', 'دور جديد'],
    edit: ['ویرایش نقش', 'Edit role', 'تعديل الدور'],
    fields: [
      { kind: 'text', name: 'name', label: words.name, required: true },
      { kind: 'text', name: 'code', label: ['کد', 'Code', 'الرمز'], required: true, latin: true },
      { kind: 'own', View: RoleTypeField },
      { kind: 'switch', name: 'enabled', label: ['فعال', 'Active', 'نشط'] },
      {
        kind: 'switch',
        name: 'isSystem',
        label: ['نقش سیستمی', 'System role', 'دور نظام'],
        help: ['نقش سیستمی را نمی‌شود حذف کرد.', 'A system role can’t be deleted.', 'لا يمكن حذف دور النظام.'],
      },
      { kind: 'own', View: PermissionsField },
    ],
  },
};
