/*
 * Shows the text field in its states, as examples that can be typed into. No field is given a
 * `value`, so each one holds its own text and nothing typed is kept elsewhere. The first three
 * examples stand alone, and the last one draws them again on a coloured card, so a change to one
 * of them shows in both places.
 */
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { HeroCard } from '../cards/accent-surfaces.tsx';
import { AppTextField } from './app-text-field.tsx';
import { showFieldErrors } from './field-focus.tsx';

/**
 * The second field begins with a text, as an empty one would not show that `obscure` hides it.
 */
export const SignIn = () => {
  const t = useTexts();
  return (
    <div className="flex flex-col gap-12">
      <AppTextField
        hint="09xxxxxxxxx"
        keyboardType="phone"
        label={t('شماره موبایل', 'Mobile number', 'رقم الجوال')}
        prefixIcon="phone"
        required
        textDirection="ltr"
      />
      <AppTextField
        helperText={t('دست‌کم ۸ نویسه', 'At least 8 characters', '٨ أحرف على الأقل')}
        initialText="secret"
        label={t('رمز عبور', 'Password', 'كلمة المرور')}
        obscure
        prefixIcon="lock"
      />
    </div>
  );
};

export const Appearances = () => {
  const t = useTexts();
  return (
    <div className="flex flex-col gap-12">
      <AppTextField clearable hint={t('جست‌وجو…', 'Search…', 'بحث…')} prefixIcon="search" />
      <AppTextField appearance="filled" label={t('مساحت', 'Area', 'المساحة')} suffixText="m²" />
      <AppTextField appearance="underline" dense label={t('نام', 'Name', 'الاسم')} />
      <AppTextField label={t('یادداشت', 'Note', 'ملاحظة')} maxLines={4} minLines={2} />
      <AppTextField
        enabled={false}
        initialText="09120000000"
        label={t('شماره موبایل', 'Mobile number', 'رقم الجوال')}
      />
    </div>
  );
};

/**
 * The error text is given from the start, but shows only after a touch or a press of the button,
 * which hands `showFieldErrors` over without knowing the field.
 */
export const Errors = () => {
  const t = useTexts();
  return (
    <div className="flex flex-col gap-12">
      <AppTextField
        clearable
        errorText={t('عنوان را بنویسید', 'Write a title', 'اكتب عنوانًا')}
        label={t('عنوان', 'Title', 'العنوان')}
        required
      />
      <AppButton id="save" label={t('ذخیره', 'Save', 'حفظ')} onPress={showFieldErrors} />
    </div>
  );
};

export const OnColour = () => (
  <HeroCard seedColor="#7c3aed">
    <SignIn />
    <div className="h-12" />
    <Appearances />
    <div className="h-12" />
    <Errors />
  </HeroCard>
);
