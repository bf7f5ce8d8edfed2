/*
 * Shows the amount field in its variants, each with a state of its own so that it can be typed in.
 * Sample holds the value, and the exported components choose tones, fractions, a read-only field
 * and a coloured background.
 */
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { HeroCard } from '../cards/accent-surfaces.tsx';
import { AmountField, type AmountFieldProps } from './amount-field.tsx';

/**
 * Stands in for the form that would own the value; initial only seeds it.
 */
function Sample({ initial = '', ...props }: { initial?: string } & Omit<AmountFieldProps, 'value' | 'onChanged'>) {
  const [value, setValue] = useState(initial);
  return <AmountField {...props} onChanged={setValue} value={value} />;
}

/**
 * The expense is ten times its typical amount, the ratio at which the field asks back. The
 * transfer starts empty and without a unit.
 */
export const Tones = () => {
  const t = useTexts();
  const unit = t('تومان', 'tomans', 'تومان');
  return (
    <div className="flex flex-col gap-12">
      <Sample
        initial="12500000"
        label={t('مبلغ', 'Amount', 'المبلغ')}
        large
        required
        tone="expense"
        typicalAmount={1_250_000}
        unit={unit}
      />
      <Sample initial="2450" label={t('درآمد', 'Income', 'الدخل')} tone="income" unit={unit} />
      <Sample label={t('انتقال', 'Transfer', 'تحويل')} tone="transfer" />
    </div>
  );
};

export const Quantities = () => {
  const t = useTexts();
  return (
    <div className="flex flex-col gap-12">
      <Sample
        decimal
        initial="12.75"
        label={t('مقدار', 'Quantity', 'الكمية')}
        note={t('به گرم', 'In grams', 'بالغرام')}
      />
      <Sample
        initial="48000000"
        label={t('جمع', 'Total', 'المجموع')}
        note={t('از روی سود حساب شد', 'Worked out from the interest', 'محسوب من الفائدة')}
        readOnly
      />
    </div>
  );
};

/**
 * Repeats the tones on a card with its own colour, where texts and hints must stay readable.
 */
export const OnColour = () => (
  <HeroCard seedColor="#7c3aed">
    <Tones />
  </HeroCard>
);
