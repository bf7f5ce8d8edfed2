// The form for the person's name. The number is the account, so it only stands there.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { looksUnnamed } from '#core/auth/index.ts';
import { localizedDigits } from '#core/model/format.ts';
import { words } from '#core/model/words.ts';
import { saveName } from '#core/money/own-profile.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { FormSheet } from '#core/ui/pages/form-sheet.tsx';

/**
 * Opens a sheet to edit the first and last name, with the mobile number shown but disabled. The
 * fields are filled once from the signed-in user and then live in local state until FormSheet
 * calls save. The first name is required, the last name is optional.
 */
export const openNameForm = () => void showAppSheet(() => <NameForm />);

function NameForm() {
  const t = useTexts();
  const language = useLanguage();
  const user = useAtomValue(signedInUserProvider);
  // A name that looksUnnamed recognises is not offered for editing, so the field starts empty. The
  // user! relies on looksUnnamed('') being true, because that is what a missing user is tested
  // with.
  const [firstName, setFirstName] = useState(looksUnnamed(user?.firstName ?? '') ? '' : user!.firstName);
  const [lastName, setLastName] = useState(user?.lastName ?? '');
  // Keeps the user as they were when the form opened, since useState ignores later values.
  // saveName receives this snapshot, while user above follows each change of the session.
  const [opened] = useState(user);
  // Both names are trimmed on saving. A first name of spaces only counts as missing, and a last
  // name of spaces only is sent as null, which makes clearing it possible.
  return (
    <FormSheet
      missing={[firstName.trim() === '' && t(...words.name)]}
      save={async (signal) => dataOrThrow(await saveName(firstName.trim(), lastName.trim() || null, signal, opened))}
      title={t('ویرایش پروفایل', 'Edit profile', 'تعديل الملف الشخصي')}
    >
      <AppTextField autoComplete="given-name" label={t(...words.name)} onChanged={setFirstName} value={firstName} />
      <AppTextField
        autoComplete="family-name"
        label={t('نام خانوادگی', 'Last name', 'اسم العائلة')}
        onChanged={setLastName}
        value={lastName}
      />
      <AppTextField
        enabled={false}
        helperText={t('شماره موبایل قابل تغییر نیست', 'Mobile number can’t be changed', 'لا يمكن تغيير رقم الجوال')}
        label={t('موبایل', 'Mobile', 'الجوال')}
        textDirection="ltr"
        value={localizedDigits(user?.mobile ?? '', language)}
      />
    </FormSheet>
  );
}
