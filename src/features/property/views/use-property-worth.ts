// What a property is worth, as a text in its own currency.

import { worthOf } from '#core/model/property-worth.ts';
import type { Property } from '#core/model/records/property.ts';
import { useMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { noWorthText } from './texts.ts';

/** Says so where nobody knows yet. */
export function usePropertyWorth(property: Property): string {
  const t = useTexts();
  const money = useMoney();
  const worth = worthOf(property);
  return worth > 0 ? money.own(worth, property.currencyId) : noWorthText(t);
}
