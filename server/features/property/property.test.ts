/*
 * Runs the property feature through a real server, from the request to the stored record. One
 * server serves the whole file, while each test, and each row of a table of tests, signs in a
 * device of its own. The estimates are compared with one another rather than with fixed prices,
 * since prices rise with the date. The last test writes a map source for everybody, which stays in
 * the shared database, so a test of the built-in map has to run before it.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { everybody, writeRecord } from '#server/store/records.ts';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

let device: Awaited<ReturnType<typeof world.device>>;
/**
 * Raised before each use, so no two tests share a number, and the starting value itself is never
 * handed out.
 */
let mobile = 9121110580;
beforeEach(async () => {
  device = await world.device(`0${++mobile}`);
});

const vanak = { latitude: 35.757, longitude: 51.41 };
/**
 * The area is text, and the estimate reads it as a number.
 */
const flat = { propertyType: 'apartment', area: '85.5', currencyId: tomanCurrencyId, ...vanak };
/**
 * Within the circle of Yazd province, about 134 km from its centre, but in no town, so no listing
 * is near.
 */
const desert = { latitude: 33.2, longitude: 54.9 };
/**
 * What is passed in overrides the fields of the flat.
 */
const estimate = async (more: object) => (await device.send('/property/estimate', { ...flat, ...more })).data;

test('an estimate rests on what is for sale around, in the currency that is asked for', async () => {
  const { estimatePerMeter, ...found } = await estimate({});
  expect(found).toMatchObject({ sufficient: true, status: 'ready', estimateTotal: estimatePerMeter * 85.5 });
  expect(found.comps).toHaveLength(found.comparableCount);
  expect(found.low).toBeLessThan(found.estimateTotal);
  expect(found.high).toBeGreaterThan(found.estimateTotal);
  // Ten rials make a toman, so the same listings give exactly ten times the price.
  expect((await estimate({ currencyId: rialCurrencyId })).estimatePerMeter).toBe(estimatePerMeter * 10);
  // The centre of a district whose usual price is 62 million tomans, against 150 in Vanak.
  expect((await estimate({ latitude: 35.645, longitude: 51.4 })).estimatePerMeter).toBeLessThan(estimatePerMeter);
});

test.each([
  ['where nobody lives', desert],
  ['without an area', { area: '0' }],
  ['off the map', { latitude: 910 }],
])('%s there is no estimate', async (_, more) => {
  expect(await estimate(more)).toMatchObject({ sufficient: false, estimateTotal: 0, comps: [] });
});

test('a property is estimated anew when it is not what or where it was', async () => {
  // Each call writes the same record, so the later saves are compared with what the earlier ones
  // stored.
  const save = async (action: string, doc: object) => (await device.push(action, 'property', 'home', doc)).serverEntity;
  const first = await save('create', flat);
  expect(Number(first.estimatedPricePerMeter)).toBe((await estimate({})).estimatePerMeter);

  const renamed = await save('update', { title: 'Home' });
  // The title is not among the fields an estimate rests on, so even the time of the estimate stays
  // as it was.
  expect(renamed).toMatchObject({ title: 'Home', estimatedAt: first.estimatedAt });
  const inRials = await save('update', { currencyId: rialCurrencyId });
  expect(Number(inRials.estimatedPricePerMeter)).toBe(Number(first.estimatedPricePerMeter) * 10);
  expect(await save('update', desert)).toMatchObject({ estimatedPricePerMeter: '0' });

  // Asked again where nothing is for sale, and by somebody else.
  expect((await device.send('/property/re-estimate/home', {})).data.sufficient).toBe(false);
  // One below the counter's starting value, so it belongs to none of the other tests' devices.
  const other = await world.device('09121110579');
  expect((await other.send('/property/re-estimate/home', {})).status).toBe(404);
});

test.each([
  ['ونک', 'district', 'Vanak'],
  ['isfah', 'province', 'Isfahan'],
  ['كرمانشاه', 'province', 'Kermanshah'],
  ['و', undefined, undefined],
])('a search for "%s" finds the place', async (q, kind, name) => {
  const { data } = await device.send(`/geo/search?limit=12&q=${encodeURIComponent(q)}`);
  // A single letter is too short to search for, so the list is empty and both values are
  // undefined.
  expect([data[0]?.kind, data[0]?.name]).toEqual([kind, name]);
});

test('the map is drawn here until the office chooses another source', async () => {
  const source = async () => (await device.send('/config/map')).data;
  const picture = (address: string) => world.app.inject({ url: address });
  // Leaves the address up to the language and its slash, ready for a zoom, column and row.
  const own = (await source()).tileUrlTemplate.replace('{z}/{x}/{y}', '');
  expect((await picture(`${own}12/2632/1610`)).body).toMatch(/^<svg .+Vanak.+<\/svg>$/);
  expect((await picture(`${own}2/4/0`)).statusCode).toBe(404);

  const chosen = { tileUrlTemplate: 'https://tiles.test/{z}/{x}/{y}?key={apiKey}', apiKey: 'a b', isActive: true };
  // Stored under everybody, the owner whose records are searched for a chosen source.
  writeRecord(world.server.db, everybody, 'map-provider', 'one', { doc: chosen });
  expect(await source()).toMatchObject({ tileUrlTemplate: 'https://tiles.test/{z}/{x}/{y}?key=a%20b' });
  expect(await source()).not.toHaveProperty('apiKey');
});
