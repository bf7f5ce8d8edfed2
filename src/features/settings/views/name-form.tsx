// The form for the person's name. The number is the account, so it only stands there.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { looksUnnamed } from '#core/auth/index.ts';
import { errorMessageOf } from '#core/model/api-error.ts';
import { saveName } from '#core/money/own-profile.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { AppSheetFrame, showAppSheet, useCloseSheet } from '#core/ui/messages/overlays.tsx';

export const openNameForm = () => void showAppSheet(() => <NameForm />);

function NameForm() {
  const t = useTexts();
  const close = useCloseSheet();
  const user = useAtomValue(signedInUserProvider);
  const [firstName, setFirstName] = useState(looksUnnamed(user?.firstName ?? '') ? '' : user!.firstName);
  const [lastName, setLastName] = useState(user?.lastName ?? '');
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState<string>();
  const save = async () => {
    setBusy(true);
    setError(undefined);
    const saved = await saveName(firstName.trim(), lastName.trim() || null);
    if (saved.ok) return close();
    setBusy(false);
    setError(errorMessageOf(t, saved.error));
  };
  return (
    <AppSheetFrame
      footer={
        <SaveCancelBar
          onCancel={busy ? undefined : () => close()}
          onSave={save}
          missing={[firstName.trim() === '' && t('نام', 'Name', 'الاسم')]}
          saving={busy}
        />
      }
      title={t('ویرایش پروفایل', 'Edit profile', 'تعديل الملف الشخصي')}
    >
      <div className="flex flex-col gap-14 pt-8">
        <AppTextField
          autoComplete="given-name"
          label={t('نام', 'Name', 'الاسم')}
          onChanged={setFirstName}
          value={firstName}
        />
        <AppTextField
          autoComplete="family-name"
          label={t('نام خانوادگی', 'Last name', 'اسم العائلة')}
          onChanged={setLastName}
          value={lastName}
        />
        <AppTextField
          enabled={false}
          helperText={t('شماره موبایل قابل تغییر نیست', "Mobile number can't be changed", 'لا يمكن تغيير رقم الجوال')}
          label={t('موبایل', 'Mobile', 'الجوال')}
          textDirection="ltr"
          value={user?.mobile ?? ''}
        />
        {error && (
          <p className="rounded-12 bg-danger-soft px-12 py-10 text-caption text-danger" role="alert">
            {error}
          </p>
        )}
      </div>
    </AppSheetFrame>
  );
}
