/*
 * Sample pages for AppButton and the pairs built from it. The first shows each variant, the second
 * sets the same row on a coloured card, and the last two go through sizes, states and full width.
 * Nothing here keeps state; loading and disabled are fixed props.
 */
import { useTexts } from '#core/state/language.ts';
import { HeroCard } from '../cards/accent-surfaces.tsx';
import { colorOf } from '../theme/palette.ts';
import { AppButton, type AppButtonSize, type AppButtonVariant } from './app-button.tsx';
import { ButtonPair, SaveCancelBar } from './button-pair.tsx';

/**
 * Written out by hand: the type rejects a wrong name but not a missing one, so a new variant has
 * to be added here too.
 */
const variants: readonly AppButtonVariant[] = [
  'primary',
  'secondary',
  'tertiary',
  'success',
  'warning',
  'danger',
  'light',
  'dark',
  'ghost',
  'outline',
  'link',
];
const sizes: readonly AppButtonSize[] = ['xs', 'sm', 'md', 'lg'];
/**
 * Does nothing, but gives the buttons a handler as in real use.
 */
const press = () => {};

export const Variants = () => (
  <div className="flex flex-wrap gap-10">
    {variants.map((variant) => (
      <AppButton key={variant} label={variant} variant={variant} icon="add" onPress={press} />
    ))}
  </div>
);

/**
 * Renders Variants again instead of a copy, so both pages always show the same buttons.
 */
export const OnColour = () => (
  <HeroCard seedColor="#7c3aed">
    <Variants />
  </HeroCard>
);

/**
 * Sizes come first, then single states, an icon without its label, also while loading, and last a
 * colour that replaces the variant's own.
 */
export const SizesAndStates = () => {
  const t = useTexts();
  const label = t('ذخیره', 'Save', 'حفظ');
  return (
    <div className="flex flex-wrap items-center gap-10">
      {sizes.map((size) => (
        <AppButton key={size} label={label} size={size} icon="check" onPress={press} />
      ))}
      <AppButton label={label} loading onPress={press} />
      <AppButton label={label} disabled onPress={press} />
      <AppButton label={label} glow onPress={press} />
      <AppButton label={label} iconOnly icon="add" onPress={press} />
      <AppButton label={label} iconOnly icon="add" loading onPress={press} />
      <AppButton color={colorOf('gold')} label={label} onPress={press} variant="tertiary" />
      <AppButton color={colorOf('danger')} label={label} onPress={press} variant="outline" />
    </div>
  );
};

export const FullWidth = () => {
  const t = useTexts();
  // Long on purpose in all three languages, to show how the wide button of a pair copes when its
  // label has too little room.
  const long = t(
    'ثبت تراکنش و رفتن به صفحه‌ی بعدی بی‌درنگ',
    'Record the transaction and go to the next page at once',
    'تسجيل المعاملة والانتقال إلى الصفحة التالية فورًا',
  );
  return (
    <div className="flex flex-col gap-10">
      <AppButton label={t('ادامه', 'Continue', 'متابعة')} fullWidth trailingIcon="arrow_forward" onPress={press} />
      <SaveCancelBar onSave={press} onCancel={press} />
      <SaveCancelBar onSave={press} onCancel={press} saving />
      <ButtonPair
        first={<AppButton label={long} fullWidth onPress={press} />}
        second={
          <AppButton label={t('نه، ممنون', 'No, thanks', 'لا، شكرًا')} variant="light" fullWidth onPress={press} />
        }
      />
    </div>
  );
};
