// A new password. Whoever has one must know it; an account without one gets its first here.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { authApi, updateUser } from '#core/auth/index.ts';
import { words } from '#core/model/words.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { NewPasswordFields } from '#core/ui/fields/new-password-fields.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';

/**
 * Opens a sheet that changes the password, or sets the first one if the account has none. The
 * hasPassword flag of the signed-in user decides both whether the current password is asked for
 * and which API call is made. After success the flag is stored as true and a toast confirms it.
 */
export const openPasswordForm = () => void showAppSheet(() => <PasswordForm />);

function PasswordForm() {
  const t = useTexts();
  // Without a user, or without the flag, the account is treated as having no password.
  const hasPassword = useAtomValue(signedInUserProvider)?.hasPassword ?? false;
  const [current, setCurrent] = useState('');
  // Undefined until the new-password fields report a value. Undefined and an empty string both
  // count as missing in the form below.
  const [password, setPassword] = useState<string>();
  // The label of what is still lacking. It begins as the new password in general and is then
  // replaced by what NewPasswordFields reports.
  const [missing, setMissing] = useState(t('رمز جدید', 'New password', 'كلمة المرور الجديدة'));
  // Without it a lost answer would end in "wrong password": the current one is the new one by then.
  const opId = useAttempt(`${current} ${password}`);
  const save = async (signal: AbortSignal) => {
    const chosen = password ?? '';
    const attempt = { signal, opId };
    // Only the chosen call is started. Both receive the same signal and opId.
    const change = hasPassword
      ? authApi.changePassword(current, chosen, attempt)
      : authApi.setPassword(chosen, attempt);
    // Throws on a failed answer, so neither the flag nor the toast below is reached and save
    // rejects towards FormSheet.
    dataOrThrow(await change);
    // Makes the next opening of this form ask for the current password, also when this was the
    // first one.
    await updateUser({ hasPassword: true });
    showToast({ kind: 'success', title: t(...words.passwordChanged) });
  };
  return (
    <FormSheet
      missing={[
        hasPassword && current === '' && t('رمز فعلی', 'Current password', 'كلمة المرور الحالية'),
        !password && missing,
      ]}
      save={save}
      title={t('تغییر رمز عبور', 'Change password', 'تغيير كلمة المرور')}
    >
      {hasPassword && (
        <AppTextField
          autoComplete="current-password"
          label={t('رمز فعلی', 'Current password', 'كلمة المرور الحالية')}
          obscure
          onChanged={setCurrent}
          value={current}
        />
      )}
      <NewPasswordFields
        onChanged={(typed, lacking) => {
          // Value and lacking label arrive together and must be stored together, or the form could
          // name a gap that no longer fits what was typed.
          setPassword(typed);
          setMissing(lacking);
        }}
      />
    </FormSheet>
  );
}
