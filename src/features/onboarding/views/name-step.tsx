// What the person is called.
import { useState } from 'react';
import { words } from '#core/model/words.ts';
import { saveName } from '#core/money/own-profile.ts';
import { isOnline } from '#core/platform/phone.ts';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { showFieldErrors } from '#core/ui/fields/field-focus.tsx';
import { isRealName } from '../logic/steps.ts';
import { keepName } from '../store/waiting-answers.ts';
import { StepPage, type StepProps } from './step-page.tsx';

/**
 * Asks for a first and an optional last name and tries to save them. A saved name leads on, a
 * failure while offline keeps the name for later and leads on too, and a failure while online
 * shows an error and stays. The button and the Enter key share one save function, but the button
 * is off while the first name is blank, whereas Enter lets the check explain what is missing.
 */
const atMost = (length: number) => [(text: string) => text.slice(0, length)];

export function NameStep({ onNext }: StepProps) {
  const t = useTexts();
  const [firstName, setFirstName] = useState('');
  const [lastName, setLastName] = useState('');
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState<string>();
  // Sets the message before asking for the field errors to be shown. Both the name check and a
  // failed save end here, so either one appears under the first name.
  const refuse = (reason: string) => {
    setError(reason);
    showFieldErrors();
  };
  const save = async () => {
    // The button only requires a name that is not blank, so the stricter check has to be made
    // here, before anything is sent.
    if (!isRealName(firstName)) {
      return refuse(
        t(
          'یه اسمِ واقعی بنویس؛ حداقل دو حرف، بدونِ عدد.',
          'Enter a real name: at least 2 letters, no digits.',
          'اكتب اسمًا حقيقيًا: حرفان على الأقل، بلا أرقام.',
        ),
      );
    }
    setBusy(true);
    // A last name of spaces only trims to an empty string and is sent as null, meaning none was
    // given.
    const saved = await saveName(firstName.trim(), lastName.trim() || null);
    setBusy(false);
    if (saved.ok) return onNext();
    // Nothing here can be saved now, and the app works without it. The name goes out at the next chance.
    if (!isOnline()) {
      // Reached only after a save has failed. Awaited so that the name is kept before the step is
      // left; here an empty last name stays an empty string, not null.
      await keepName(firstName.trim(), lastName.trim());
      return onNext();
    }
    // The phone is online and the save still failed. Both fields keep their text, so the person
    // can simply press again.
    refuse(
      t('نامت ذخیره نشد؛ دوباره امتحان کن', 'Saving name failed; please try again', 'فشل حفظ الاسم؛ حاول مرة أخرى'),
    );
  };
  // Spaces alone do not count as a name. While this is false the primary button gets no handler.
  const canSave = firstName.trim() !== '' && !busy;
  // The Enter key without a name says what is missing.
  const submit = () => !busy && void save();
  // Each atMost formatter cuts text to its length: with 80, an input of 95 characters keeps its
  // first 80.
  return (
    <StepPage
      body={t('اول بگو اسمت چیه؟', 'First, what’s your name?', 'أولًا، ما اسمك؟')}
      busy={busy}
      icon="waving_hand"
      scene={{ name: 'mood', floats: true, facts: { tone: 'success' }, share: 0.26 }}
      primary={{ label: t(...words.next), onPress: canSave ? save : undefined }}
      title={t('سلام! به وارنو خوش اومدی', 'Hi! Welcome to Varnu', 'مرحبًا! أهلًا بك في وارنو')}
    >
      <AppTextField
        autoComplete="given-name"
        autofocus
        errorText={error}
        inputFormatters={atMost(80)}
        label={t('نام', 'First name', 'الاسم')}
        onChanged={(typed) => {
          // Editing the first name clears the error, whether it came from the name check or from
          // the failed save.
          setFirstName(typed);
          setError(undefined);
        }}
        onSubmitted={submit}
        prefixIcon="person"
        value={firstName}
      />
      <AppTextField
        autoComplete="family-name"
        inputFormatters={atMost(120)}
        label={t('نام خانوادگی (اختیاری)', 'Last name (optional)', 'اسم العائلة (اختياري)')}
        onChanged={setLastName}
        onSubmitted={submit}
        value={lastName}
      />
    </StepPage>
  );
}
