// The fields of an account that no other form of the office has.
import { useAtomValue } from 'jotai';
import type { Account } from '#core/model/records/account.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { FieldNote } from '#core/ui/fields/field-frame.tsx';
import { SelectField } from '#core/ui/fields/select-field.tsx';
import type { OwnFieldProps } from '../../../common/index.ts';
import { rolesProvider } from '../../store/roles.ts';

/**
 * Picks the role of an account from the loaded roles and writes its id to the record. A failed
 * load puts a note below the field instead of hiding it, so the reader learns why there may be
 * nothing to choose.
 */
export function RoleField({ record: { roleId }, change }: OwnFieldProps<Account>) {
  const t = useTexts();
  // With no value yet the options are simply empty. The error is read apart from the value, so the
  // note doesn't depend on whether roles are there.
  const { value: roles = [], error } = useAtomValue(rolesProvider);
  return (
    <div>
      <SelectField
        label={t('نقش', 'Role', 'الدور')}
        onChanged={(id) => change({ roleId: id })}
        options={roles.map(({ id, name }) => ({ value: id, label: name }))}
        required
        value={roleId}
      />
      {error && <FieldNote>{t('دریافت نقش‌ها ناموفق بود.', 'Failed to load roles.', 'فشل تحميل الأدوار.')}</FieldNote>}
    </div>
  );
}

/** Whoever has an account keeps the password while this is empty. */
export function PasswordLine({ record: { id, password }, change }: OwnFieldProps<Account>) {
  // Typing 'a' and deleting it takes the record's password to 'a' and then to null, never to an
  // empty text. The field turns null back into '' so that the input stays controlled.
  const t = useTexts();
  return (
    <AppTextField
      autoComplete="new-password"
      helperText={t(
        'دست‌کم ۸ نویسه، با حرف بزرگ و کوچک انگلیسی، رقم و یک نشانه',
        'At least 8 characters with upper- and lower-case letters, a digit and a symbol',
        '٨ أحرف على الأقل، مع أحرف إنجليزية كبيرة وصغيرة ورقم ورمز',
      )}
      label={id ? t('رمز عبور تازه', 'New password', 'كلمة مرور جديدة') : t('رمز عبور', 'Password', 'كلمة المرور')}
      obscure
      onChanged={(typed) => change({ password: typed || null })}
      required={!id}
      value={password ?? ''}
    />
  );
}
