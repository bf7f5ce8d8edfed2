// What the server says a property would bring, and the listings around it on which that rests.
import { docOf, numberOrNull, textOrNull, wholeOrZero } from '#core/model/json.ts';
import type { Spot } from './spot.ts';

export interface Listing extends Spot {
  readonly pricePerMeter: number;
  readonly area: number;
  readonly yearBuilt: number | null;
  /** In metres from the property. */
  readonly distance: number;
}

export interface Estimate {
  /** "pending" while the server still gathers listings. */
  readonly state: 'ready' | 'pending' | 'tooFew';
  readonly count: number;
  readonly perMeter: number;
  readonly total: number;
  readonly low: number;
  readonly high: number;
  /** In epoch milliseconds. */
  readonly expiresAt: number | undefined;
  readonly listings: readonly Listing[];
}

const numberIn = (value: unknown) => numberOrNull(value) ?? 0;

export function readEstimate(answer: unknown): Estimate {
  const doc = docOf(answer);
  return {
    state: doc.sufficient === true ? 'ready' : doc.status === 'pending' ? 'pending' : 'tooFew',
    count: wholeOrZero(doc.comparableCount),
    perMeter: numberIn(doc.estimatePerMeter),
    total: numberIn(doc.estimateTotal),
    low: numberIn(doc.low),
    high: numberIn(doc.high),
    expiresAt: Date.parse(textOrNull(doc.expiresAt) ?? '') || undefined,
    listings: Array.isArray(doc.comps) ? doc.comps.map(readListing) : [],
  };
}

function readListing(sent: unknown): Listing {
  const { latitude, longitude, pricePerMeter, area, yearBuilt, distanceM } = docOf(sent);
  return {
    latitude: numberIn(latitude),
    longitude: numberIn(longitude),
    pricePerMeter: numberIn(pricePerMeter),
    area: numberIn(area),
    distance: numberIn(distanceM),
    yearBuilt: wholeOrZero(yearBuilt) || null,
  };
}

/** How dear each listing is among the others: from 0 to 1, and in the middle where all cost the same. */
export function dearnessIn(listings: readonly Listing[]): (listing: Listing) => number {
  const prices = listings.map(({ pricePerMeter }) => pricePerMeter);
  const [least, most] = [Math.min(...prices), Math.max(...prices)];
  return ({ pricePerMeter }) => (most > least ? (pricePerMeter - least) / (most - least) : 0.5);
}
