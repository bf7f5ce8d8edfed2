/*
 * Runs the property form's rules on plain data: what is typed goes through propertyOfForm, and the
 * resulting property is compared field by field. The saved helper drives most cases, and its
 * result "flat" is then reopened as an existing property, so those later cases depend on the first
 * save being right. The remaining cases cover worth and profit, typed coordinates, incomplete
 * server answers and the ranking of listings.
 */
import { expect, test } from 'vitest';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { profitOf, worthOf } from '#core/model/property-worth.ts';
import { Property } from '#core/model/records/property.ts';
import { dearnessIn, type Listing, readEstimate } from './estimate.ts';
import { readMapSource } from './map-source.ts';
import { formOfProperty, newPropertyForm, type PropertyForm, propertyOfForm } from './property-form.ts';
import { typedSpot } from './spot.ts';

/**
 * Fixed, because a two-digit year is completed from the current date.
 */
const today = new Date('2026-12-31');
const spot = { latitude: 35.757, longitude: 51.41 };
/**
 * Without "opened" this saves a new property in toman at the spot above. With it, the form is
 * filled from that property, so the part stands for the only fields somebody touched.
 */
const saved = (part: Partial<PropertyForm>, opened?: Property) => {
  const before = opened ?? Property.read({ id: 'p' });
  const form = opened ? formOfProperty(opened) : { ...newPropertyForm(tomanCurrencyId), spot };
  return propertyOfForm({ ...form, ...part }, before, opened, today);
};

// 5000000000 / 85.5 does not end, so the expected price per metre is cut to 15 significant digits.
// A missing price or area makes both prices 0.
test.each([
  ['100', 'perMeter', '2500000', '2500000', '250000000'],
  ['100', 'total', '2500000', '25000', '2500000'],
  ['85.5', 'total', '5000000000', '58479532.1637427', '5000000000'],
  ['85.5', 'total', '', '0', '0'],
  ['', 'perMeter', '5000', '0', '0'],
] as const)('%s m² at a price %s of "%s"', (area, priceOf, typedPrice, perMeter, total) => {
  expect(saved({ area, priceOf, typedPrice })).toMatchObject({ buyPricePerMeter: perMeter, buyPriceTotal: total });
});

/**
 * The estimate is added after saving, since giving a new property its place resets the estimate to
 * '0'.
 */
const flat = {
  ...saved({ area: '85.5', priceOf: 'total', typedPrice: '5000000000', yearText: '93' }),
  estimatedPricePerMeter: '60000000',
};

test('what was paid stays when something else is corrected, and when somebody only looks at the other price', () => {
  const { buyPriceTotal, buyPricePerMeter } = flat;
  // The price per metre is a fraction, so the form reopens on the total: 5000000000 stays and is
  // divided by 90.
  expect(saved({ area: '90' }, flat)).toMatchObject({ buyPriceTotal, buyPricePerMeter: '55555555.5555556' });
  // Here the total is worked out again from the rounded 58479532.1637427 × 85.5 and must still
  // come to exactly 5000000000.
  expect(saved({ priceOf: 'perMeter' }, flat)).toMatchObject({ buyPriceTotal, buyPricePerMeter });
  expect(saved({}, flat)).toEqual(flat);
});

// Only type, place and currency decide whether an estimate still applies, so a new title keeps it.
test.each([
  ['a name', { title: 'Home' }, '60000000'],
  ['another place', { spot: { latitude: 31.89, longitude: 54.355 } }, '0'],
  ['other money', { currencyId: rialCurrencyId }, '0'],
  ['another type', { propertyType: 'land' }, '0'],
])('%s leaves an estimate of %s', (_, part, estimatedPricePerMeter) => {
  expect(saved(part, flat)).toMatchObject({ estimatedPricePerMeter });
});

test('land has no year, and a short year is one of the person’s calendar', () => {
  expect(flat.yearBuilt).toBe(1393);
  expect(saved({ propertyType: 'land' }, flat).yearBuilt).toBeNull();
});

test('a property is worth what it is estimated at, or else what it cost', () => {
  const bought = { ...flat, estimatedPricePerMeter: '0' };
  // 60000000 × 85.5 is 5130000000, which is 130000000 above the cost. Without an estimate the
  // profit is undefined, not 0.
  expect([worthOf(flat), profitOf(flat)]).toEqual([5_130_000_000, 130_000_000]);
  expect([worthOf(bought), profitOf(bought)]).toEqual([5_000_000_000, undefined]);
});

// The limits themselves count as places. Empty text needs its own refusal, because Number('') is 0
// and would pass as a coordinate.
test.each([
  ['۳۵٫۷۵۷', '51.41', spot],
  ['90', '-180', { latitude: 90, longitude: -180 }],
  ['90.5', '51', undefined],
  ['35', '', undefined],
  ['north', '51', undefined],
])('typed as %s and %s', (latitude, longitude, expected) => {
  expect(typedSpot(latitude, longitude)).toEqual(expected);
});

test('answers of the server that lack something are still read', () => {
  // An answer marked sufficient is ready even when its status says pending.
  expect(readEstimate({ sufficient: true, status: 'pending' })).toMatchObject({
    state: 'ready',
    total: 0,
    listings: [],
  });
  expect(readEstimate({ status: 'pending', expiresAt: 'soon' })).toMatchObject({
    state: 'pending',
    expiresAt: undefined,
  });
  expect(readMapSource({ tileUrlTemplate: ' ', subdomains: ' xy ', maxZoom: '18' })).toEqual({
    ...readMapSource({}),
    subdomains: 'xy',
    maxZoom: 18,
  });
});

test('listings are told apart by their price', () => {
  // 15 lies halfway between 10 and 20, hence 0.5. A single listing has no spread to divide by and
  // gets the middle too.
  const [cheap, fair, dear] = [10, 15, 20].map((pricePerMeter) => ({ pricePerMeter }) as Listing);
  const dearnessOf = dearnessIn([dear!, cheap!, fair!]);
  expect([cheap!, fair!, dear!].map(dearnessOf)).toEqual([0, 0.5, 1]);
  expect(dearnessIn([fair!])(fair!)).toBe(0.5);
});
