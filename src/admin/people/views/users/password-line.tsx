/*
 * Edits the password inside the account forms that users.tsx describes. Typed text goes to the
 * record through change, and an emptied field stores null, which shows as an empty text again. An
 * account without an id is a new one, so the field is then required and is labelled as a first
 * password.
 */
import type { Account } from '#core/model/records/account.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import type { OwnFieldProps } from '../../../common/index.ts';

/** Whoever has an account keeps the password while this is empty. */
export function PasswordLine({ record: { id, password }, change }: OwnFieldProps<Account>) {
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
