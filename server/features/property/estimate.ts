// What a property would bring today, judged by what is for sale around it.
import { dayMs } from '#core/model/day-number.ts';
import { equal } from '#core/model/equal.ts';
import { numberOrNull, textOf, textOrNull } from '#core/model/json.ts';
import { medianOf } from '#core/model/median.ts';
import { amountText, rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { ratesAt } from '#server/features/market/rates.ts';
import type { Database } from '#server/store/database.ts';
import { findStored } from '#server/store/records.ts';
import type { Point } from './ground.ts';
import { type Listing, listingsAround } from './listings.ts';

/**
 * When sufficient is false, the price figures and the count are zero and comps is empty, whatever
 * was found; status and expiresAt are filled in either way. Amounts are in the property's own
 * currency.
 */
interface Estimate {
  readonly sufficient: boolean;
  readonly comparableCount: number;
  readonly estimatePerMeter: number;
  readonly estimateTotal: number;
  /** For the whole property, as the estimate's total. */
  readonly low: number;
  readonly high: number;
  readonly status: 'ready';
  readonly expiresAt: string;
  readonly comps: readonly Doc[];
}

/**
 * With one to four listings found there is no estimate, and comparableCount says 0 rather than the
 * number found.
 */
const fewest = 5;
const most = 12;
export const validDays = 14;

/**
 * Both bounds are exclusive: a home of 100 square metres is compared with listings above 60 and
 * below 170.
 */
const isLikeSize = (area: number, other: number) => other > area * 0.6 && other < area * 1.7;

/**
 * One moment, at, governs the exchange rate, the listings' prices and the expiry, so the parts of
 * an estimate agree.
 */
export function estimateOf(db: Database, property: Doc, at = Date.now()): Estimate {
  const area = numberOrNull(property.area) ?? 0;
  const currencyId = textOrNull(property.currencyId) ?? rialCurrencyId;
  const rate = ratesAt(db, at).rate(tomanCurrencyId, currencyId);
  // Without a rate nothing is compared, so the rate! below is reached only when there is a rate.
  const found = rate === null ? [] : comparable(property, area, at);
  const isEnough = found.length >= fewest;
  // Ascending order matters, since low and high are cut from the two ends.
  const prices = isEnough ? found.map(({ pricePerMeter }) => pricePerMeter * rate!).sort((a, b) => a - b) : [];
  // Rounded up, so an odd count puts the middle price in both halves: of five prices, low is the
  // median of the first three and high of the last three, which are the second and the fourth
  // price.
  const half = Math.ceil(prices.length / 2);
  const perMeter = medianOf(prices);
  return {
    sufficient: isEnough,
    comparableCount: prices.length,
    estimatePerMeter: perMeter,
    estimateTotal: perMeter * area,
    low: medianOf(prices.slice(0, half)) * area,
    high: medianOf(prices.slice(-half)) * area,
    status: 'ready',
    expiresAt: new Date(at + validDays * dayMs).toISOString(),
    comps: isEnough
      ? found.map(({ distanceKm, propertyType: _, ...listing }) => ({
          ...listing,
          pricePerMeter: listing.pricePerMeter * rate!,
          distanceM: Math.round(distanceKm * 1000),
        }))
      : [],
  };
}

/** The nearest listings of the same type and a similar size. */
function comparable(property: Doc, area: number, at: number): readonly (Listing & { readonly distanceKm: number })[] {
  const point = pointOf(property);
  if (!point || area <= 0) return [];
  const type = textOf(property.propertyType) || 'apartment';
  // The listings come nearest first, so filtering before the cut keeps the nearest twelve that
  // match, not the matches among the nearest twelve.
  return listingsAround(point, at)
    .filter((listing) => listing.propertyType === type && isLikeSize(area, listing.area))
    .slice(0, most);
}

function pointOf({ latitude, longitude }: Doc): Point | undefined {
  // Compared with null further down, because 0 is a valid coordinate.
  const [north, east] = [numberOrNull(latitude), numberOrNull(longitude)];
  return north !== null && east !== null && Math.abs(north) <= 90 && Math.abs(east) <= 180
    ? { latitude: north, longitude: east }
    : undefined;
}

/** What the record of a property holds of its estimate. */
export const estimateFields = ({ sufficient, estimatePerMeter }: Estimate, at = Date.now()): Doc => ({
  estimatedPricePerMeter: amountText(estimatePerMeter),
  estimatedAt: sufficient ? new Date(at).toISOString() : null,
});

/**
 * The fields that estimateOf reads from a property. One that it starts to read must be added here
 * too, or a change to it leaves the old estimate standing.
 */
const basis = ['propertyType', 'area', 'latitude', 'longitude', 'currencyId'];

/** A property that is new, or not what or where it was, is estimated anew. */
export function withEstimate(db: Database, owner: string, id: string, doc: Doc): Doc {
  const before = findStored(db, owner, 'property', id)?.doc;
  if (before && basis.every((name) => equal(doc[name], before[name]))) return doc;
  return { ...doc, ...estimateFields(estimateOf(db, doc)) };
}
