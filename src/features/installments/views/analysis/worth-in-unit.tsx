// What an installment was worth in gold (or another unit) on the day it was paid, or is worth now.
import { useAtomValue } from 'jotai';
import type { Aghsat } from '#core/model/records/aghsat.ts';
import { hideBalanceProvider, inRialsProvider } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { unitIcon } from '../../logic/units.ts';
import { planInUsualUnit, unitWriterProvider } from '../../store/units.ts';

/**
 * Tells what one installment amount comes to in the unit chosen for its plan, at the price near
 * the payment day or at today's. The amount is turned into rials and divided by the price of one
 * unit. Nothing is shown while balances are hidden, or when the measure, the price or the rial
 * value is missing.
 */
export interface WorthInUnitProps {
  plan: Aghsat;
  amount: number;
  /** Undefined for what is still to be paid. */
  paidAt: Date | string | null | undefined;
}

export function WorthInUnit({ plan, amount, paidAt }: WorthInUnitProps) {
  const t = useTexts();
  const isHidden = useAtomValue(hideBalanceProvider);
  const inRials = useAtomValue(inRialsProvider);
  const units = useAtomValue(unitWriterProvider);
  const measured = useAtomValue(planInUsualUnit(plan.id));
  if (!measured || isHidden) return null;
  const { unit, measure } = measured;
  // Undefined and null differ here. Undefined means still to be paid and takes today's price; null
  // or an empty text means no known payment day, so no price and no line; a date looks up the
  // price near it.
  const price = paidAt === undefined ? measure.todayUnitPrice : paidAt && measure.prices.priceNear(paidAt);
  const rials = inRials(amount, plan.currencyId);
  if (!price || rials === null) return null;
  // For example, 50 million rials at 10 million a unit is 5 units. A price of 0 has already been
  // turned away above, so this never divides by zero.
  const worth = units(rials / price, unit);
  return (
    <p className="flex items-center gap-4 pt-4 text-label-small font-bold text-gold">
      <Icon name={unitIcon(unit)} size={12} />
      {paidAt
        ? t(`${worth} در روز پرداخت`, `${worth} on the payment day`, `${worth} يوم الدفع`)
        : t(`حدود ${worth} به قیمت امروز`, `About ${worth} at today’s price`, `نحو ${worth} بسعر اليوم`)}
    </p>
  );
}
