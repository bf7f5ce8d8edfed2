/*
 * Samples of accent surfaces and of the controls that stand on them. `Coloured` puts most of them
 * inside a `HeroCard`, whose tone reaches the children through context; `TintedPanel` alone stands
 * on the plain page. `Steps` and `ChoicesAndStates` keep local state and react, while the buttons
 * only get an empty handler or none.
 */
import { type ReactNode, useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { PrimaryButton, SecondaryTextButton } from '../buttons/accent-buttons.tsx';
import { NumberStepper } from '../fields/number-stepper.tsx';
import { SegmentedFilter } from '../fields/segmented-filter.tsx';
import { StepProgressBar } from '../pages/step-progress-bar.tsx';
import { lightColors } from '../theme/palette.ts';
import { HeroCard, SurfaceCard, ToneNoteRow } from './accent-surfaces.tsx';
import { type AppBadgeVariant, StatusChip } from './status-chip.tsx';

const press = () => {};

/**
 * Everything inside shares the tone made from this one seed, so a sample moved out of it falls
 * back to its look on a plain page.
 */
const Coloured = ({ children }: { children: ReactNode }) => (
  <HeroCard seedColor={lightColors.info}>
    <div className="flex flex-col gap-12">{children}</div>
  </HeroCard>
);

/**
 * The first note has no `trailing` and is therefore bold; the second has one, which makes its text
 * lighter and the value heavy. The gold card names no second tint, so its far end comes from the
 * tone of the surrounding card.
 */
export const Notes = () => {
  const t = useTexts();
  return (
    <Coloured>
      <ToneNoteRow icon="lock" text={t('روی گوشی خودت می‌ماند', 'Stays on your own phone', 'يبقى على هاتفك')} />
      <ToneNoteRow icon="savings" text={t('پس‌انداز', 'Savings', 'الادخار')} trailing="۱۲٪" />
      <SurfaceCard padding="p-16" radius={20} tint={lightColors.gold}>
        {t('با رنگ خودش', 'Tinted', 'بلون خاص')}
      </SurfaceCard>
    </Coloured>
  );
};

/** With both tints a panel looks the same on a plain page. */
export const TintedPanel = () => {
  // Success fades into info here, and the border takes info as well, because both follow
  // `secondaryTint`.
  const t = useTexts();
  return (
    <SurfaceCard maxWidth={420} secondaryTint={lightColors.info} tint={lightColors.success}>
      {t('دو رنگ', 'Two tints', 'لونان')}
    </SurfaceCard>
  );
};

/**
 * Covers an icon, custom colours with a label long enough to wrap on a narrow screen, the busy
 * state, and buttons without `onPress`. In `glowColor` the last two hex digits are the opacity: 80
 * is 128 of 255, about half.
 */
export const Buttons = () => {
  const t = useTexts();
  const label = t('ادامه', 'Continue', 'متابعة');
  const long = t(
    'همه‌ی تراکنش‌های این ماه را با هم مرتب کنیم و برویم سراغ ماه بعد',
    'Tidy all transactions of this month together, then move on',
    'لنرتب كل معاملات هذا الشهر معًا ثم ننتقل إلى الشهر التالي',
  );
  return (
    <Coloured>
      <PrimaryButton icon="arrow_forward" label={label} onPress={press} />
      <PrimaryButton
        background={lightColors.gold}
        foreground="#0b1220"
        glowColor="#f0b42980"
        label={long}
        onPress={press}
      />
      <PrimaryButton busy label={label} onPress={press} />
      <PrimaryButton label={label} />
      <SecondaryTextButton label={label} onPress={press} />
      <SecondaryTextButton label={label} />
    </Coloured>
  );
};

export const Steps = () => {
  const t = useTexts();
  // Both bars and both steppers read this one number, so a press on either stepper moves all four.
  // The steppers stop at 4, one below the `count` of 5.
  const [step, setStep] = useState(1);
  return (
    <Coloured>
      <StepProgressBar count={5} current={step} />
      <StepProgressBar count={5} current={step} height={2.5} />
      <NumberStepper inline label={t('گام', 'Step', 'خطوة')} max={4} onChanged={setStep} value={step} />
      <NumberStepper label={t('گام', 'Step', 'خطوة')} max={4} onChanged={setStep} value={step} />
    </Coloured>
  );
};

/**
 * The type catches a misspelt variant, but a newly added one does not appear until it is listed
 * here.
 */
const variants: readonly AppBadgeVariant[] = ['primary', 'success', 'warning', 'danger', 'neutral', 'gold', 'info'];

export const ChoicesAndStates = () => {
  const t = useTexts();
  // Has to equal the `key` of one of the segments. The chips below do not depend on it.
  const [chosen, setChosen] = useState('expense');
  return (
    <Coloured>
      <SegmentedFilter
        segments={[
          { key: 'expense', label: t('هزینه', 'Expense', 'مصروف'), icon: 'south_west' },
          { key: 'income', label: t('درآمد', 'Income', 'دخل'), icon: 'north_east' },
          { key: 'transfer', label: t('انتقال', 'Transfer', 'تحويل'), icon: 'swap_horiz' },
        ]}
        onChanged={setChosen}
        selectedKey={chosen}
      />
      <div className="flex flex-wrap gap-8">
        {variants.map((variant) => (
          <StatusChip icon="check" key={variant} label={t('پرداخت شد', 'Paid', 'مدفوع')} variant={variant} />
        ))}
      </div>
    </Coloured>
  );
};
