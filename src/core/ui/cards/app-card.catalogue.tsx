/*
 * Samples of the plain card, its chips and the logo. `OnColour` reuses `Tappable` and `Variants`
 * inside a `HeroCard`, so a change to either shows on both grounds.
 */
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '../buttons/app-button.tsx';
import { HeroCard } from './accent-surfaces.tsx';
import { AppCard, type AppCardVariant } from './app-card.tsx';
import { BrandLogo } from './brand-logo.tsx';
import { type AppBadgeVariant, DeltaBadge, StatusChip } from './status-chip.tsx';

/**
 * Kept by hand: the type rejects an unknown name but does not notice a missing one.
 */
const cards: readonly AppCardVariant[] = ['surface', 'soft', 'primary', 'success', 'warning', 'danger'];
const chips: readonly AppBadgeVariant[] = ['primary', 'success', 'warning', 'danger', 'neutral', 'gold', 'info'];

export const Variants = () => {
  const t = useTexts();
  return (
    <div className="grid grid-cols-2 gap-12">
      {cards.map((variant) => (
        <AppCard key={variant} variant={variant}>
          {t('کارت', 'Card', 'بطاقة')} {variant}
        </AppCard>
      ))}
    </div>
  );
};

/**
 * Starts selected, to show the stronger border at once. The small button has a handler of its own
 * that does nothing, which makes it possible to check that pressing it leaves the selection alone.
 */
export const Tappable = () => {
  const t = useTexts();
  const [selected, setSelected] = useState(true);
  return (
    <AppCard selected={selected} onPress={() => setSelected(!selected)}>
      <div className="flex items-center justify-between">
        {t('انتخاب', 'Choose', 'اختيار')}
        <AppButton size="sm" label={t('جزئیات', 'Details', 'تفاصيل')} variant="light" onPress={() => {}} />
      </div>
    </AppCard>
  );
};

/** On a coloured surface all variants look alike. */
export const OnColour = () => (
  <HeroCard seedColor="#7c3aed">
    <Tappable />
    <div className="h-12" />
    <Variants />
  </HeroCard>
);

/**
 * The badges cover a rise, a fall, a rise where lower is better, no percentage at all, and changes
 * at or close to zero that come with a `value`.
 */
export const Chips = () => {
  const t = useTexts();
  return (
    <div className="flex flex-wrap gap-8">
      {chips.map((variant) => (
        <StatusChip key={variant} variant={variant} icon="check" label={t('پرداخت شد', 'Paid', 'مدفوع')} />
      ))}
      <DeltaBadge percent={4.26} />
      <DeltaBadge percent={-12.6} compact />
      <DeltaBadge percent={12.6} lowerIsBetter />
      <DeltaBadge percent={null} value={12} />
      <DeltaBadge percent={0.02} value={12} />
      <DeltaBadge compact percent={0} value={12} />
    </div>
  );
};

export const Logo = () => (
  <div className="flex items-center gap-16">
    <BrandLogo size={84} />
    <BrandLogo size={40} />
    <BrandLogo size={24} />
  </div>
);
