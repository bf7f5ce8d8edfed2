// A piece of real estate that the person owns, with the server's estimate of its price.
import { amount, date, id, intOrNull, realOrNull, record, text, textOr } from '../record.ts';

export const Property = record(
  'Property',
  {
    id,
    /** apartment, villa, land or other */
    propertyType: textOr('apartment'),
    title: text,
    /** In square metres. */
    area: amount,
    yearBuilt: intOrNull,
    latitude: realOrNull,
    longitude: realOrNull,
    geohash: text,
    buyPricePerMeter: amount,
    buyPriceTotal: amount,
    currencyId: text,
    estimatedPricePerMeter: amount,
    estimatedAt: date,
    description: text,
  },
  [
    'propertyType',
    'title',
    'area',
    'yearBuilt',
    'latitude',
    'longitude',
    'buyPricePerMeter',
    'buyPriceTotal',
    'currencyId',
    'description',
  ],
  (body, { propertyType }) => {
    if (propertyType === 'land') body.yearBuilt = null;
  },
);
export type Property = ReturnType<typeof Property.read>;
