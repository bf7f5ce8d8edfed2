/*
 * Changes asset types as the office does and looks at the outcome from both sides: the office's
 * list and the price board of a household. All tests share one server and the same gold type, so
 * they depend on their order. Most put gold back as they found it, and the last one leaves it
 * switched off. The header in `sure` answers a question beforehand; without it such a request gets
 * 428.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { dollarCurrencyId } from '#server/given/household.ts';
import { startServer } from '#server/testing.ts';
import { assets } from './assets.ts';
import { priceAt } from './prices.ts';

let world: Awaited<ReturnType<typeof startServer>>;
let office: Awaited<ReturnType<typeof world.deviceAs>>;
let home: Awaited<ReturnType<typeof world.device>>;
beforeAll(async () => {
  world = await startServer();
  office = await world.deviceAs('09121110171', 'root');
  home = await world.device('09121110172');
});
afterAll(() => world.app.close());

const path = '/admin/daraei-type';
const gold = assets.find(({ code }) => code === 'gold_18k')!.id;
const sure = { 'x-sure': 'yes' };
const hour = 3_600_000;

const typeOf = async (id: string) => (await office.send(path)).data.data.find((type: { id: string }) => type.id === id);
/**
 * The board shows prices in rials, also where the office keeps the type in another currency.
 */
const seenAtHome = async (id: string) =>
  (await home.send('/daraei/price-board?light=1')).data.items.find((type: { id: string }) => type.id === id);

test('a price that somebody wrote down counts for everybody until the next one is due, and the past stays', async () => {
  const yesterday = Date.now() - 24 * hour;
  const before = priceAt('gold_18k', yesterday);
  const set = (price: string, currencyId = rialCurrencyId, headers = {}) =>
    office.send(`${path}/set-price/${gold}`, { price, currencyId }, headers);
  // 1e400 is too large for a number in JavaScript and becomes Infinity, so it has to be refused
  // like words, zero and negative prices.
  for (const wrong of ['', 'گران', '0', '-5', '1e400']) expect((await set(wrong)).status, wrong).toBe(422);
  // Half of today's price is near enough to be taken without a question. `known / 5` is a tenth of
  // today's price, which is what a price in tomans looks like when it is sent as rials, and that
  // is asked about.
  const known = Math.round(priceAt('gold_18k', Date.now())! / 2);
  // Tomans for rials.
  expect((await set(String(known / 5))).status).toBe(428);
  // A tenth of the number in tomans is `known` rials again, so the board has to show exactly
  // `known`.
  expect((await set(String(known / 10), tomanCurrencyId)).status).toBe(200);
  expect((await seenAtHome(gold)).currentPrice).toBe(known);
  expect(await typeOf(gold)).toMatchObject({ currentPrice: known, lastFetchError: null });
  // The source still stands at about twice `known`. Two hours on, the next price is due and the
  // written one no longer counts; the price of yesterday isn't touched by any of this.
  expect(priceAt('gold_18k', Date.now() + 2 * hour)).toBeGreaterThan(known * 1.5);
  expect(priceAt('gold_18k', yesterday)).toBe(before);

  // Fetching ends the written price at once, without waiting until the next one is due.
  expect((await office.send(`${path}/fetch-price/${gold}`, {})).status).toBe(200);
  expect((await seenAtHome(gold)).currentPrice).toBeGreaterThan(known * 1.5);
  const history = (await office.send(`${path}/price-history-daily/${gold}?days=7`)).data;
  expect(history).toHaveLength(7);
});

test('a letter or a decimal is corrected without touching where the price comes from', async () => {
  const opened = await typeOf(gold);
  // `before` carries the values the form was opened with, next to those that are to be saved.
  const edit = { before: { meghdarPrecision: 3, name: opened.name }, meghdarPrecision: 2, name: 'طلای هجده' };
  expect((await office.send(`${path}/edit/${gold}`, edit)).status).toBe(200);
  expect(await typeOf(gold)).toMatchObject({ fetcherProvider: 'tgju', fetcherConfig: { slug: 'gold_18k' } });
  expect(await seenAtHome(gold)).toMatchObject({ name: 'طلای هجده', meghdarPrecision: 2 });
  for (const wrong of [{ meghdarPrecision: 'three' }, { fetchIntervalMinutes: -5 }]) {
    expect((await office.send(`${path}/edit/${gold}`, wrong)).status).toBe(422);
  }
  // In another currency it is worth the same.
  await office.send(`${path}/edit/${gold}`, { currentPriceCurrencyId: tomanCurrencyId });
  // One toman is 10 rials. With -4 digits the two may differ by less than 5,000 rials, which
  // leaves room for rounding and for the time between both requests.
  expect((await typeOf(gold)).currentPrice * 10).toBeCloseTo((await seenAtHome(gold)).currentPrice, -4);
  // The tests below compare gold in rials, so its currency is put back.
  await office.send(`${path}/edit/${gold}`, { currentPriceCurrencyId: rialCurrencyId });
});

test('a source that would change the price for everybody is asked about first', async () => {
  const price = (await seenAtHome(gold)).currentPrice;
  const edit = (fetcherConfig: object, headers = {}) => office.send(`${path}/edit/${gold}`, { fetcherConfig }, headers);
  // A factor that can't be right is refused with 422, and no header helps. One that is valid but
  // makes the price tenfold is only asked about, with 428.
  for (const factor of ['-2', '0', 'much']) expect((await edit({ slug: 'gold_18k', factor })).status, factor).toBe(422);
  expect((await edit({ slug: 'coin_emami' })).status).toBe(428);
  expect((await edit({ slug: 'gold_18k', factor: '10' })).status).toBe(428);
  expect((await office.send(`${path}/edit/${gold}`, { currentPriceCurrencyId: 'shells' })).status).toBe(422);
  // None of the edits so far was saved, so the price is still the old one, give or take less than
  // 500,000 rials.
  expect((await seenAtHome(gold)).currentPrice).toBeCloseTo(price, -6);
  // The same edit that got 428 above is saved once the header is there, and gold then follows the
  // far dearer coin until its own source is given back.
  expect((await edit({ slug: 'coin_emami' }, sure)).status).toBe(200);
  expect((await seenAtHome(gold)).currentPrice).toBeGreaterThan(price * 3);
  await edit({ slug: 'gold_18k' }, sure);
});

test('a new type follows its source, and one whose source says nothing keeps its price and asks for a look', async () => {
  const ounce = { name: 'Mesghal', code: 'mesghal', unit: 'piece', category: 'tala', meghdarPrecision: 1 };
  const source = { fetcherProvider: 'tgju', fetcherConfig: { slug: 'gold_18k', factor: '4.33' } };
  const more = { currentPriceCurrencyId: rialCurrencyId, fetchIntervalMinutes: 60 };
  const { id } = (await office.send(path, { ...ounce, ...source, ...more })).data;
  const price = (await seenAtHome(id)).currentPrice;
  // The factor multiplies the price of the source, so the new type costs 4.33 times as much as
  // gold.
  expect(price / priceAt('gold_18k', Date.now())!).toBeCloseTo(4.33, 2);
  expect((await office.send(path, { ...ounce, ...source, ...more })).message).toContain('has this code');

  const nowhere = (headers = {}) => office.send(`${path}/edit/${id}`, { fetcherConfig: { slug: 'nothing' } }, headers);
  // The calls in the array run one after the other: the first is stopped by the question, the
  // second is saved. From then on the source is silent, yet the price stays where it was.
  expect([(await nowhere()).status, (await nowhere(sure)).status]).toEqual([428, 200]);
  expect((await seenAtHome(id)).currentPrice).toBeCloseTo(price, -6);
  expect((await typeOf(id)).lastFetchError).toContain('gave no price');
  expect((await office.send(`${path}/fetch-price/${id}`, {})).status).toBe(502);
  // Seven are the six types of this category that come with the app and the new one, which is also
  // the only one with a silent source.
  expect((await office.send(`${path}/stats`)).data).toMatchObject({ needsReview: 1, byCategory: { tala: 7 } });

  const bought = { daraeiTypeId: id, meghdar: '2', tarikhKharid: new Date().toISOString() };
  await home.push('create', 'daraei', 'bought', bought);
  // Each is kept for a reason of its own: the new type because a household has bought it, gold
  // because it comes with the app.
  const stays = [`${path}/delete/${id}`, `${path}/delete/${gold}`];
  for (const held of stays) expect((await office.send(held, {})).status).toBe(409);
  await home.push('delete', 'daraei', 'bought');
  // Once the purchase is deleted nobody holds the type any more, and the same request succeeds.
  expect((await office.send(`${path}/delete/${id}`, {})).status).toBe(200);
  expect(await seenAtHome(id)).toBeUndefined();
});

test('what people price themselves has no worth before the first price, and a type that is off is out of sight', async () => {
  const car = { name: 'Car', code: 'car', unit: 'piece', category: 'khodro', currentPriceCurrencyId: dollarCurrencyId };
  const { id } = (await office.send(path, car)).data;
  expect(await typeOf(id)).toMatchObject({ currentPrice: null, lastFetchedAt: null });
  // A type never priced comes first only while no other has a failed fetch, which would rank
  // higher. The test above has to delete its silent type for this to hold.
  const first = (await office.send(`${path}?sort=-lastFetchedAt&limit=1`)).data.data[0];
  expect(first.id).toBe(id);
  await office.send(`${path}/set-price/${id}`, { price: '20000.5', currencyId: dollarCurrencyId }, sure);
  expect((await typeOf(id)).currentPrice).toBeCloseTo(20_000.5, 0);
  await office.send(`${path}/edit/${id}`, { isActive: false });
  expect(await seenAtHome(id)).toBeUndefined();
  // Switching a type off takes it from the board but not its price, which those who own it still
  // need.
  expect(priceAt('car', Date.now())).toBeGreaterThan(0);

  // Whoever owns gold still has it at today's price.
  const inAYear = Date.now() + 365 * 24 * hour;
  // The price a year ahead must be the same before and after switching off, and differ from
  // today's: the type goes on following its source and doesn't freeze. Gold stays off from here,
  // so a test added below wouldn't find it on the board.
  const followed = priceAt('gold_18k', inAYear);
  await office.send(`${path}/edit/${gold}`, { isActive: false });
  expect(priceAt('gold_18k', inAYear)).toBe(followed);
  expect(followed).not.toBe(priceAt('gold_18k', Date.now()));
});
