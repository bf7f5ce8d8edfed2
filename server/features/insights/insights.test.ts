/*
 * Checks what the insights say, first by calling the report directly and then through the routes.
 * The first test walks the demo household through a year with a moved clock and remembers what was
 * shown, as a reader would. The others use a fresh household each and watch how answers about
 * cards and income change what is reported. They share one server, so the clock must be real again
 * before the next test begins.
 */
import { afterAll, afterEach, beforeAll, expect, test, vi } from 'vitest';
import { startOfDay } from '#core/model/day-number.ts';
import { type Heard, toldToday } from '#core/model/insights/few.ts';
import type { Insight } from '#core/model/insights/insight.ts';
import { insightSentence } from '#core/model/insights/sentence.ts';
import { appLanguages } from '#core/model/language.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import type { Doc } from '#core/model/record.ts';
import { provideFamily } from '#server/demo/households.ts';
import { factsName } from '#server/people/facts.ts';
import { householdOf } from '#server/people/household.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { writeSetting } from '#server/store/settings.ts';
import { liveThreeMonths, startServer } from '#server/testing.ts';
import { insightsReport } from './insights.ts';

let world: Awaited<ReturnType<typeof startServer>>;
beforeAll(async () => {
  world = await startServer();
});
// Runs after a failed test as well, so a false date can't leak into the tests that follow.
afterEach(() => vi.useRealTimers());
afterAll(() => world.app.close());

test('all that is told of the demo household is whole, in every language, at any time of the year', () => {
  const { db } = world.server;
  const told = new Set<string>();
  // Plays the memory of the household: what was shown, and when, carries over from one month to
  // the next.
  const seen = new Map<string, Heard>();
  // The period is part of the name, so the same insight about a new period counts as not yet
  // heard.
  const nameOf = ({ code, dedupKey, fact }: Insight) => `${dedupKey ?? code} ${fact.period}`;
  // Twelve looks, 31 days apart, reach from 26 March 2026 to 2 March 2027.
  for (let index = 0; index < 12; index++) {
    // The added milliseconds are twelve hours, which puts each look at midday, away from the edges
    // of the day.
    const now = +startOfDay('2026-03-26', index * 31) + 43_200_000;
    // Only the date is faked; timers go on as usual. It is set before the household is fetched, so
    // both see the same moment.
    vi.useFakeTimers({ toFake: ['Date'], now });
    const household = householdOf(db, findPersonByMobile(db, provideFamily(db))!);
    const { insights } = insightsReport(household, now) as unknown as { insights: readonly Insight[] };
    // No two insights of one report may share a key, or one would hide the other in the memory
    // above.
    expect(new Set(insights.map(({ code, dedupKey }) => dedupKey ?? code)).size).toBe(insights.length);
    const offered = insights.map((insight) => ({ insight }));
    const shown = toldToday(offered, ({ insight }) => seen.get(nameOf(insight))?.at, seen.values(), now).map(
      ({ insight }) => insight,
    );
    // What was shown before may be shown again; the limit of three holds for new ones.
    const fresh = shown.filter((insight) => !seen.has(nameOf(insight)));
    expect(fresh.length).toBeLessThanOrEqual(3);
    for (const insight of fresh) {
      seen.set(nameOf(insight), { code: insight.code, at: now });
      told.add(insight.code);
    }
    // Goes through the whole report and not just what was shown, since any of these may be told on
    // another day.
    for (const { code, textKey, params } of insights) {
      for (const language of appLanguages) {
        const { money } = household;
        expect(insightSentence(textKey!, params, { language, money }), `${code} on ${new Date(now)}`).toBeTruthy();
      }
    }
  }
  // Keeps the loop from passing on empty reports: at least thirteen different codes must have been
  // told over the year.
  expect(told.size).toBeGreaterThan(12);
});

test('a household of which nothing is known is told nothing', async () => {
  const device = await world.device('09121110001');
  expect((await device.send('/insights/snapshot')).data).toMatchObject({ insights: [], profile: { kind: 'unknown' } });
});

test('what was said of a card holds for transfers before and after, until it is said otherwise', async () => {
  const device = await world.device('09121110002');
  // The extra fields come last and replace the defaults, such as the card in the description.
  const transfer = (id: string, more = {}) =>
    device.push('create', 'transaction', id, {
      transactionType: 'hazine',
      mablagh: '50000',
      currencyId: tomanCurrencyId,
      includeInReport: true,
      tarikh: new Date().toISOString(),
      description: 'کارت به کارت به ۶۲۱۹…۴۴۱۲',
      ...more,
    });
  const counted = async () => {
    const items = (await device.send('/transaction?limit=50')).data.data;
    return Object.fromEntries(items.map(({ id, includeInReport }: Doc) => [id, includeInReport]));
  };
  const asked = async () => {
    const { c2cUnlabelled, insights } = (await device.send('/insights/snapshot')).data;
    return [c2cUnlabelled.length, insights.filter(({ code }: { code: string }) => code === 'c2c.unlabelled').length];
  };
  // Written in Latin digits while the descriptions use Persian ones, so the label takes hold only
  // if both are read as the same card.
  const label = (name: string) => device.send('/insights/c2c-label', { destination: '6219…4412', label: name });

  await transfer('first');
  await transfer('second');
  await transfer('other', { description: 'کارت به کارت به ۶۰۳۷…۱۱۱۱' });
  // Two cards are unlabelled, but only the one with two transfers is asked about. Labelling it
  // brings both counts to zero.
  expect(await asked()).toEqual([1, 1]);
  await label('self');
  await transfer('third');
  expect(await asked()).toEqual([0, 0]);
  // Money moved to oneself is no expense, so these transfers leave the reports, even the third,
  // which came after the label. The other card is untouched.
  expect(await counted()).toEqual({ first: false, second: false, third: false, other: true });
  await label('expense');
  // A new answer also reaches back and brings in again what the earlier one had taken out.
  expect(await counted()).toEqual({ first: true, second: true, third: true, other: true });
  expect((await label('gift')).status).toBe(400);
});

test('how people say that they earn their money counts more than the guess', async () => {
  const device = await world.device('09121110003');
  await liveThreeMonths(device, { income: 40, spent: 30 });
  const profile = async () => (await device.send('/insights/snapshot')).data.profile;
  expect(await profile()).toMatchObject({ kind: 'freelance', source: 'auto' });
  await device.send('/insights/profile', { kind: 'retired' });
  expect(await profile()).toMatchObject({ kind: 'retired', source: 'user' });
  // This is no kind of income but takes the own answer back, and the guess from the books returns.
  await device.send('/insights/profile', { kind: 'auto' });
  expect(await profile()).toMatchObject({ kind: 'freelance', source: 'auto' });
  // What was answered at the beginning fills what the profile leaves open.
  const { db } = world.server;
  // The answer outweighs the guess from the books, yet the source stays automatic, as it was not
  // chosen in the profile.
  writeSetting(db, findPersonByMobile(db, '09121110003')!.id, factsName, { income_source: { value: 'salaried' } });
  expect(await profile()).toMatchObject({ kind: 'fixed', source: 'auto' });
});
