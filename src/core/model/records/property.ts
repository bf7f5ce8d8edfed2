// A piece of real estate that the person owns, with the server's estimate of its price.
import { amount, byServer, date, id, intOrNull, realOrNull, record, text, textOr } from '../record.ts';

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
    geohash: byServer(text),
    buyPricePerMeter: amount,
    buyPriceTotal: amount,
    currencyId: text,
    estimatedPricePerMeter: byServer(amount),
    estimatedAt: byServer(date),
    description: text,
  },
  {
    together: [
      ['buyPricePerMeter', 'buyPriceTotal', 'currencyId'],
      ['latitude', 'longitude'],
    ],
    finish: (body, { propertyType }) => {
      if (propertyType === 'land') body.yearBuilt = null;
    },
  },
);
export type Property = ReturnType<typeof Property.read>;
