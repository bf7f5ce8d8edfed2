// A new password. Whoever has one must know it; an account without one gets its first here.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { authApi, updateUser } from '#core/auth/index.ts';
import { ApiException } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { AppTextField } from '#core/ui/app-text-field.tsx';
import { SaveCancelBar } from '#core/ui/button-pair.tsx';
import { NewPasswordFields } from '#core/ui/new-password-fields.tsx';
import { AppSheetFrame, showAppSheet, useCloseSheet } from '#core/ui/overlays.tsx';
import { showErrorToast } from '#core/ui/toast.tsx';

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
          saveEnabled={!!password && (current !== '' || !hasPassword)}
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
