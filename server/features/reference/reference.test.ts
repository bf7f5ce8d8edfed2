/*
 * Sends the office's reference data through a running server and checks what is refused, what is
 * stored and what a household is then shown. Two devices take part: one whose person is made staff
 * and edits, and one left as it is, which mostly reads. The server is started once, so the tests
 * share one database and their order matters: what an earlier test stored is still there for a
 * later one. Helpers read lists as the office and the dollar's rate as either device.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { dollarCurrencyId } from '#server/given/household.ts';
import { editPerson } from '#server/people/people.ts';
import { startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
let office: Awaited<ReturnType<typeof world.device>>;
let home: typeof office;
beforeAll(async () => {
  world = await startServer();
  [office, home] = [await world.device('09121110101'), await world.device('09121110102')];
  // The role is written straight into the database. The person's id comes from the profile answer,
  // since the test itself knows only the phone number.
  editPerson(world.server.db, (await office.send('/profile')).data.id, { role: 'staff' });
});
afterAll(() => world.app.close());

const rows = async (path: string) => (await office.send(path)).data.data;
/**
 * Undefined when no rate from the dollar is listed. Pass the home device to see what a household
 * gets.
 */
const dollarRate = async (device = office) =>
  (await device.send('/daraei/currency-rates')).data.find(
    ({ fromCurrencyId }: { fromCurrencyId: string }) => fromCurrencyId === dollarCurrencyId,
  )?.rate;

test('what would spoil payslips, maps or lists is refused with a sentence', async () => {
  // Accepted as they stand, as the sixth case shows, so a wage case that changes one field is
  // refused for that field alone.
  const wages = { year: 1407, isActive: true };
  const map = { name: 'Roads', tileUrlTemplate: 'https://tiles.example/{z}/{x}/{y}.png' };
  // An undefined sentence means the body is accepted. The order counts: the same wages pass once,
  // are then refused because 1407 already has an active policy, and pass again as inactive.
  const cases: [path: string, body: object, sentence: string | undefined][] = [
    ['/wage-policy', { ...wages, insuranceEmployeePct: 7 }, '0.07 means 7%'],
    ['/wage-policy', { ...wages, overtimeMult: 0 }, '1.4 means 40% more'],
    ['/wage-policy', { ...wages, hourlyDivisor: 0 }, 'the working hours of a month'],
    ['/wage-policy', { ...wages, taxBrackets: [{ lower: 9, upper: 5, rate: 0.1 }] }, 'end above where it begins'],
    ['/wage-policy', { ...wages, year: 2026 }, 'a Persian year'],
    ['/wage-policy', wages, undefined],
    ['/wage-policy', wages, 'already has an active policy'],
    ['/wage-policy', { ...wages, isActive: false }, undefined],
    ['/official-holiday', { title: 'Yalda' }, 'still missing'],
    ['/currency', { name: 'Pound', decimalPlaces: 9 }, '0 to 8'],
    ['/currency', { name: 'Pound', decimalPlaces: -1 }, '0 to 8'],
    [`/currency/edit/${tomanCurrencyId}`, { name: 'تومن' }, 'can’t be changed'],
    [`/currency/edit/${tomanCurrencyId}`, { decimalPlaces: 3 }, 'can’t be changed'],
    ['/admin/kifpool/tamas', { nam: 'Help', shomare: 'زنگ بزن' }, 'can’t be called'],
    ['/admin/kifpool/tamas', { nam: 'Help', shomare: '۰۲۱ ۱۲۳۴ ۵۶۷۸', tartib: 99, faal: false }, undefined],
    ['/map-provider', { ...map, tileUrlTemplate: 'https://tiles.example/' }, 'contain {z}'],
    ['/map-provider', { ...map, minZoom: 12, maxZoom: 3 }, 'from 12 to 22'],
    ['/map-provider', map, undefined],
    [
      '/admin/currency-rate',
      { fromCurrencyId: tomanCurrencyId, toCurrencyId: tomanCurrencyId, rate: 1 },
      'two different',
    ],
    ['/admin/currency-rate', { fromCurrencyId: dollarCurrencyId, toCurrencyId: tomanCurrencyId }, 'more than 0'],
    ['/admin/currency-rate', { fromCurrencyId: rialCurrencyId, toCurrencyId: tomanCurrencyId, rate: 1 }, 'always 10'],
    [
      '/admin/currency-rate',
      { fromCurrencyId: rialCurrencyId, toCurrencyId: dollarCurrencyId, rate: 1 },
      'have an active rate',
    ],
  ];
  for (const [path, body, sentence] of cases) {
    // One after another, not in parallel, since a case may need the record that the one before it
    // stored.
    const { status, message } = await office.send(path, body);
    expect(status, JSON.stringify(body)).toBe(sentence ? 422 : 200);
    if (sentence) expect(message).toContain(sentence);
  }
});

test('a rate that somebody wrote down holds for all until the next price is fetched', async () => {
  // The dollar's rate record bears the id of the dollar itself, so one id finds, edits and fetches
  // it.
  const found = async () =>
    (await rows('/admin/currency-rate')).find((rate: { id: string }) => rate.id === dollarCurrencyId);
  const opened = await found();
  expect(opened).toMatchObject({ fromCurrency: { name: 'دلار آمریکا' }, toCurrency: { name: 'ریال' } });
  const edit = (body: object) => office.send(`/admin/currency-rate/edit/${dollarCurrencyId}`, body);
  // The market has moved since the form was opened.
  await edit({ before: { rate: String(opened.rate - 100) }, rate: '2000000' });
  expect(await dollarRate(home)).toBe(2_000_000);
  expect((await office.send(`/admin/currency-rate/fetch/${dollarCurrencyId}`, {})).status).toBe(200);
  // With a precision of -5 the two may differ by less than 50,000, so a small move of the price
  // between two fetches doesn't fail the test.
  expect(await dollarRate(home)).toBeCloseTo(opened.rate, -5);

  // A fetched price belongs to its pair, here dollar to rial, so the record can't be turned to
  // toman.
  expect((await edit({ toCurrencyId: tomanCurrencyId })).message).toContain('fetched for its two currencies');
  // A tenth: somebody took tomans for rials.
  const slip = { rate: '149500' };
  // 428 asks for confirmation and stores nothing: the household still sees the old rate. The same
  // body goes through once the x-sure header comes with it.
  const asked = await edit(slip);
  expect(asked).toMatchObject({ status: 428, message: expect.stringContaining('149,500') });
  expect(await dollarRate(home)).toBeCloseTo(opened.rate, -5);
  const sure = await office.send(`/admin/currency-rate/edit/${dollarCurrencyId}`, slip, { 'x-sure': 'yes' });
  expect(sure.status).toBe(200);
  // Puts the fetched price back in place of the 149,500 that was just confirmed.
  await office.send(`/admin/currency-rate/fetch/${dollarCurrencyId}`, {});

  // Inactive because it stays in the shared database: the next test counts on the dollar having no
  // other rate in use until it adds one for this same pair.
  const byHand = { fromCurrencyId: dollarCurrencyId, toCurrencyId: tomanCurrencyId, rate: 150_000, isActive: false };
  const { id } = (await office.send('/admin/currency-rate', byHand)).data;
  expect((await office.send(`/admin/currency-rate/fetch/${id}`, {})).status).toBe(502);
});

test('what households lean on stays', async () => {
  const [method] = await rows('/select-list/ravesh_pardakht');
  // Any status but 200 counts as not deleted.
  const isDeleted = async (path: string) => (await office.send(path, {})).status === 200;
  // One household transaction names both the dollar and the payment method, which is what
  // isCurrencyInUse and isNamedIn search for.
  await home.push('create', 'transaction', 'bread', {
    mablagh: '5',
    currencyId: dollarCurrencyId,
    transactionType: 'hazine',
    tarikh: new Date().toISOString(),
    raveshPardakhtId: method.id,
  });
  expect(await isDeleted(`/select-list/ravesh_pardakht/delete/${method.id}`)).toBe(false);
  expect(await isDeleted(`/currency/delete/${dollarCurrencyId}`)).toBe(false);
  const rounded = await office.send(`/currency/edit/${dollarCurrencyId}`, { decimalPlaces: 0 });
  expect(rounded.message).toContain('shown rounded');
  // The dollar's only active rate can be neither deleted nor switched off. Once a second one to
  // toman exists, the same deletion succeeds.
  expect(await isDeleted(`/admin/currency-rate/delete/${dollarCurrencyId}`)).toBe(false);
  const off = await office.send(`/admin/currency-rate/edit/${dollarCurrencyId}`, { isActive: false });
  expect(off.message).toContain('no other rate for it');
  await office.send('/admin/currency-rate', {
    fromCurrencyId: dollarCurrencyId,
    toCurrencyId: tomanCurrencyId,
    rate: 150000,
  });
  expect(await isDeleted(`/admin/currency-rate/delete/${dollarCurrencyId}`)).toBe(true);
});

test('one map is in use, and numbers to call are edited by a post', async () => {
  const map = { name: 'Roads', tileUrlTemplate: 'https://one.example/{z}/{x}/{y}', isActive: true };
  // Both are saved as active, so saving the second has to switch the first off.
  for (const name of ['one', 'two']) {
    await office.send('/map-provider', { ...map, tileUrlTemplate: `https://${name}.example/{z}/{x}/{y}` });
  }
  expect((await rows('/map-provider')).filter(({ isActive }: { isActive: boolean }) => isActive)).toHaveLength(1);
  expect((await home.send('/config/map')).data.tileUrlTemplate).toContain('two.example');

  for (const nam of ['Help', 'Payments']) {
    await office.send('/admin/kifpool/tamas', { nam, shomare: '02112345678', tartib: 1, faal: true });
  }
  // Both have the same place in the order, so the test takes them as they come instead of
  // expecting Help first. The number left by the first test has tartib 99 and sorts behind them.
  const [first, second] = await rows('/admin/kifpool/tamas?sort=tartib');
  // An id in the body makes the post an edit. Only tartib is sent and the name stays: 9 puts this
  // number behind the other, which still has 1.
  await office.send('/admin/kifpool/tamas', { id: first.id, tartib: 9 });
  const numbers = async () => (await home.send('/kifpool/tamas')).data.items.map(({ nam }: { nam: string }) => nam);
  expect(await numbers()).toEqual([second.nam, first.nam]);
  await office.send('/admin/kifpool/tamas', { id: second.id, faal: false });
  expect(await numbers()).toEqual([first.nam]);
});
