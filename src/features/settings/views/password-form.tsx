// A new password. Whoever has one must know it; an account without one gets its first here.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { authApi, updateUser } from '#core/auth/index.ts';
import { ApiException } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { NewPasswordFields } from '#core/ui/fields/new-password-fields.tsx';
import { AppSheetFrame, showAppSheet, useCloseSheet } from '#core/ui/messages/overlays.tsx';
import { showErrorToast } from '#core/ui/messages/toast.tsx';

export const openPasswordForm = () => void showAppSheet(() => <PasswordForm />);

function PasswordForm() {
  const t = useTexts();
  const close = useCloseSheet();
  const hasPassword = useAtomValue(signedInUserProvider)?.hasPassword ?? false;
  const [current, setCurrent] = useState('');
  const [password, setPassword] = useState<string>();
  const [busy, setBusy] = useState(false);
  const save = async () => {
    if (!password) return;
    setBusy(true);
    const saved = await (hasPassword ? authApi.changePassword(current, password) : authApi.setPassword(password));
    setBusy(false);
    if (!saved.ok) return showErrorToast(new ApiException(saved.error));
    await updateUser({ hasPassword: true });
    close();
  };
  return (
    <AppSheetFrame
      footer={
        <SaveCancelBar
          onCancel={() => close()}
          onSave={save}
          missing={[
            hasPassword && current === '' && t('رمز فعلی', 'Current password', 'كلمة المرور الحالية'),
            !password && t('رمز جدید', 'New password', 'كلمة المرور الجديدة'),
          ]}
          saving={busy}
        />
      }
      title={t('تغییر رمز عبور', 'Change password', 'تغيير كلمة المرور')}
    >
      <div className="flex flex-col gap-14 pt-8">
        {hasPassword && (
          <AppTextField
            autoComplete="current-password"
            label={t('رمز فعلی', 'Current password', 'كلمة المرور الحالية')}
            obscure
            onChanged={setCurrent}
            value={current}
          />
        )}
        <NewPasswordFields onChanged={setPassword} />
      </div>
    </AppSheetFrame>
  );
}
