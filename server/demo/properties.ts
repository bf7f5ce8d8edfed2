// The real estate of the demo family: a small flat that they let, land for later, and a garden that
// they inherited, around which nothing is for sale.
import { tomanCurrencyId } from '#core/model/money.ts';
import type { Change } from '#server/store/changes.ts';
import type { Household } from './belongings.ts';

interface Bought {
  readonly propertyType: string;
  readonly title: string;
  readonly area: number;
  readonly yearBuilt?: number;
  readonly at: readonly [latitude: number, longitude: number];
  /** In tomans; nothing for what was inherited. */
  readonly pricePerMeter?: number;
  readonly description?: string;
}

const bought: Readonly<Record<string, Bought>> = {
  flat: {
    propertyType: 'apartment',
    title: 'آپارتمان فردیس',
    area: 48,
    yearBuilt: 1393,
    at: [35.7335, 50.9845],
    pricePerMeter: 11_500_000,
    description: 'اجاره داده‌ایم؛ قرارداد تا پایان خرداد است.',
  },
  land: {
    propertyType: 'land',
    title: 'زمین دماوند',
    area: 120,
    at: [35.7082, 52.0571],
    pricePerMeter: 6_200_000,
  },
  garden: {
    propertyType: 'land',
    title: 'باغ پدری',
    area: 900,
    at: [37.1215, 50.0908],
  },
};

export const properties = ({ id }: Household): Change[] =>
  Object.entries(bought).map(
    ([
      name,
      {
        at: [latitude, longitude],
        area,
        pricePerMeter = 0,
        ...rest
      },
    ]) => ({
      kind: 'property',
      id: id(`property ${name}`),
      doc: {
        ...rest,
        latitude,
        longitude,
        area: String(area),
        currencyId: tomanCurrencyId,
        buyPricePerMeter: String(pricePerMeter),
        buyPriceTotal: String(pricePerMeter * area),
      },
    }),
  );
