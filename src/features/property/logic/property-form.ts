// What the form of a property holds. Its price is typed for a square metre or for the whole, and the other follows.
import { yearBuiltIn } from '#core/model/buildings/year-built.ts';
import { amountText, readAmount } from '#core/model/money.ts';
import { Property } from '#core/model/records/property.ts';
import { type Spot, spotOf } from './spot.ts';

export type PriceOf = 'perMeter' | 'total';

export interface PropertyForm {
  readonly propertyType: string;
  readonly title: string;
  readonly area: string;
  readonly yearText: string;
  readonly spot: Spot | undefined;
  readonly priceOf: PriceOf;
  /** Null until somebody types one: then what was paid stands there as it was written down. */
  readonly typedPrice: string | null;
  readonly currencyId: string | null;
  readonly description: string;
}

const positive = (text: string) => (readAmount(text) > 0 ? text : '');

export const newPropertyForm = (currencyId: string): PropertyForm => ({
  ...formOfProperty(Property.read({ id: '' })),
  currencyId,
});

export const formOfProperty = (property: Property): PropertyForm => ({
  propertyType: property.propertyType,
  title: property.title ?? '',
  area: positive(property.area),
  yearText: property.yearBuilt === null ? '' : String(property.yearBuilt),
  spot: spotOf(property),
  // Nobody types a fraction of a toman for a square metre: it came from the price of the whole.
  priceOf: Number.isInteger(readAmount(property.buyPricePerMeter)) ? 'perMeter' : 'total',
  typedPrice: null,
  currencyId: property.currencyId,
  description: property.description ?? '',
});

export function priceText({ typedPrice, priceOf }: PropertyForm, opened: Property | undefined): string {
  if (typedPrice !== null || !opened) return typedPrice ?? '';
  return positive(priceOf === 'perMeter' ? opened.buyPricePerMeter : opened.buyPriceTotal);
}

export interface Prices {
  readonly perMeter: number;
  readonly total: number;
}

/** Both are 0 as long as the price or the area is missing. */
export function pricesIn(form: PropertyForm, opened: Property | undefined): Prices {
  const [price, area] = [readAmount(priceText(form, opened)), readAmount(form.area)];
  if (price <= 0 || area <= 0) return { perMeter: 0, total: 0 };
  return form.priceOf === 'perMeter'
    ? { perMeter: price, total: price * area }
    : { perMeter: price / area, total: price };
}

export const hasYear = ({ propertyType }: Pick<PropertyForm, 'propertyType'>) => propertyType !== 'land';

/** The property as the form leaves it. An estimate for something else, or in other money, is none. */
export function propertyOfForm(form: PropertyForm, before: Property, opened: Property | undefined, today: Date) {
  const { perMeter, total } = pricesIn(form, opened);
  const property: Property = {
    ...before,
    propertyType: form.propertyType,
    title: form.title.trim() || null,
    area: amountText(readAmount(form.area)),
    yearBuilt: hasYear(form) ? (yearBuiltIn(form.yearText, today) ?? null) : null,
    latitude: form.spot?.latitude ?? null,
    longitude: form.spot?.longitude ?? null,
    buyPricePerMeter: amountText(perMeter),
    buyPriceTotal: amountText(total),
    currencyId: form.currencyId,
    description: form.description.trim() || null,
  };
  const isElsewhere = (['propertyType', 'latitude', 'longitude', 'currencyId'] as const).some(
    (name) => property[name] !== before[name],
  );
  return isElsewhere ? { ...property, estimatedPricePerMeter: '0', estimatedAt: null } : property;
}
