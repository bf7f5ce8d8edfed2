// What a property is worth: by the estimate of its square metre, and without one by what it cost.
import { readAmount } from '#core/model/money.ts';
import type { Property } from '#core/model/records/property.ts';

export const hasEstimate = ({ estimatedPricePerMeter }: Property): boolean => readAmount(estimatedPricePerMeter) > 0;

export const costOf = ({ buyPriceTotal }: Property): number => readAmount(buyPriceTotal);

const estimatedWorthOf = ({ estimatedPricePerMeter, area }: Property): number =>
  readAmount(estimatedPricePerMeter) * readAmount(area);

export const worthOf = (property: Property): number =>
  hasEstimate(property) ? estimatedWorthOf(property) : costOf(property);

/** Undefined where the estimate or the price is missing. */
export const profitOf = (property: Property): number | undefined =>
  hasEstimate(property) && costOf(property) > 0 ? estimatedWorthOf(property) - costOf(property) : undefined;
