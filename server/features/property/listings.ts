// What is for sale around a point: always the same listings in the same place. Their prices rise month by month.

import { Chance } from '#core/model/chance.ts';
import { dayMs } from '#core/model/day-number.ts';
import { toJalali } from '#core/model/jalali.ts';
import { distanceKm, type Point } from './ground.ts';
import { usualPriceAt } from './places.ts';

export interface Listing extends Point {
  readonly propertyType: string;
  /** In square metres. */
  readonly area: number;
  readonly yearBuilt: number | null;
  /** In tomans. */
  readonly pricePerMeter: number;
}

interface Kind {
  readonly propertyType: string;
  /** What chance draws below this is of the kind, unless it is of one before. */
  readonly below: number;
  readonly area: readonly [from: number, to: number];
  /** A square metre of it against one in a flat. */
  readonly price: number;
}

const kinds: readonly Kind[] = [
  { propertyType: 'apartment', below: 0.64, area: [45, 190], price: 1 },
  { propertyType: 'villa', below: 0.78, area: [120, 450], price: 1.15 },
  { propertyType: 'land', below: 0.9, area: [150, 900], price: 0.8 },
  { propertyType: 'other', below: 1, area: [20, 160], price: 1.3 },
];

/** In degrees: about a kilometre. */
const cellSize = 0.01;
const cellsAround = 3;
const mostInCell = 16;
const countedFrom = Date.UTC(2026, 2, 21);
const monthMs = 30.44 * dayMs;
const monthlyRise = 1.018;
const rounding = 100_000;

interface Market {
  readonly year: number;
  /** What prices have risen by since the usual ones were written down. */
  readonly rise: number;
}

const marketAt = (at: number): Market => ({
  year: toJalali(at).year,
  rise: monthlyRise ** ((at - countedFrom) / monthMs),
});

/** The nearest first. */
export function listingsAround(point: Point, at: number): readonly (Listing & { readonly distanceKm: number })[] {
  const cell = (degrees: number) => Math.floor(degrees / cellSize);
  const market = marketAt(at);
  const steps = Array.from({ length: 2 * cellsAround + 1 }, (_, index) => index - cellsAround);
  return steps
    .flatMap((north) =>
      steps.flatMap((east) => listingsIn(cell(point.latitude) + north, cell(point.longitude) + east, market)),
    )
    .map((listing) => ({ ...listing, distanceKm: distanceKm(point, listing) }))
    .sort((a, b) => a.distanceKm - b.distanceKm);
}

function listingsIn(row: number, column: number, market: Market): Listing[] {
  const chance = new Chance(row * 100_003 + column);
  return Array.from({ length: mostInCell }, () => draw(chance, row, column, market)).filter((listing) => !!listing);
}

/** Nothing outside towns. Draws the same number of chances either way, so that no listing depends on another. */
function draw(chance: Chance, row: number, column: number, { year, rise }: Market): Listing | undefined {
  const latitude = (row + chance.next()) * cellSize;
  const longitude = (column + chance.next()) * cellSize;
  const drawn = chance.next();
  const { propertyType, area, price } = kinds.find(({ below }) => drawn < below)!;
  const size = Math.round(chance.between(...area));
  const age = Math.floor(chance.next() ** 1.5 * 35);
  const luck = chance.between(0.88, 1.12) * (1.08 - age * 0.007);
  const usual = usualPriceAt({ latitude, longitude });
  if (!usual) return;
  return {
    latitude,
    longitude,
    propertyType,
    area: size,
    yearBuilt: propertyType === 'land' ? null : year - age,
    pricePerMeter: Math.round((usual * 1e6 * price * luck * rise) / rounding) * rounding,
  };
}
