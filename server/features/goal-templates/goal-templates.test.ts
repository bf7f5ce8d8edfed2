import { afterAll, beforeAll, expect, test } from 'vitest';
import { addJalaliMonths, formatJalaliDate, isoDateText } from '#core/model/jalali.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import { liveThreeMonths, startServer } from '#server/testing.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
afterAll(() => world.app.close());

test('a plan takes from a month only what it leaves, less what other goals take', async () => {
  const device = await world.device('09121110081');
  const plan = async (key: string, answers = {}) =>
    (await device.send(`/hadaf/templates/${key}/plan`, { answers })).data;
  const car = { amount: 900_000_000 };
  // Whoever has nothing left is promised nothing.
  expect(await plan('car', car)).toMatchObject({ capacityRial: 0, monthlyRial: null, confidence: 'low' });
  expect((await plan('car', car)).draft).not.toHaveProperty('mahaneBarname');

  await liveThreeMonths(device, { income: 60, spent: 30 });
  const trip = { onvan: 'Trip', vahedType: 'toman', meghdar: '90000000', mahaneBarname: '10000000' };
  await device.push('create', 'hadaf', 'trip', trip);

  // 30 million tomans are left each month, 10 of them for the trip.
  expect(await plan('car', car)).toMatchObject({
    targetRial: 900_000_000,
    capacityRial: 200_000_000,
    monthlyRial: 150_000_000,
    confidence: 'high',
    draft: { vahedType: 'rial', meghdar: '900000000', mahaneBarname: '150000000' },
  });
  expect(await plan('emergency', { months: 3 })).toMatchObject({ targetRial: 900_000_000 });
  const soon = new Date(Date.now() + 65 * 86_400_000).toISOString().slice(0, 10);
  // Too much until then: the earliest day is proposed and said to be later.
  expect(await plan('car', { ...car, date: soon })).toMatchObject({ monthlyRial: 200_000_000 });
  // A small sum has time until its day, which lies within what is said beside it.
  const later = addJalaliMonths(new Date(), 20);
  const easy = await plan('car', { amount: 300_000_000, date: isoDateText(later) });
  expect(easy.deadlineRange.latestJalali).toBe(formatJalaliDate(later, 'en'));
  expect(easy.deadline).toBe(isoDateText(later));
  // A day that has passed is no deadline.
  expect(await plan('car', { ...car, date: '2020-01-01' })).toMatchObject({ monthlyRial: 150_000_000 });
  // Our estimates are written in the money in which the person counts.
  const basisOfTrip = async () => (await plan('nowruz_trip', { people: 3, nights: 4 })).basis.note;
  expect(await basisOfTrip()).toContain('2.2 M Toman');
  await device.send('/profile', { currencyId: rialCurrencyId });
  expect(await basisOfTrip()).toContain('22 M Rial');
  expect((await device.send('/hadaf/templates/debt_free/plan', { answers: {} })).status).toBe(422);
});
