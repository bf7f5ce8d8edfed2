// Questions asked on the days on which a week, a month, a season or the year begins or ends.
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { provideFamily } from '#server/demo/households.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { startServer } from '#server/testing.ts';
import { answerQuestion } from './ask.ts';
import { says } from './asked/checked.ts';

/**
 * One server and its database serve all the cases, so whatever a case stores is still there for
 * the next.
 */
let world: Awaited<ReturnType<typeof startServer>>;
// Only `Date` is faked: real timers keep running, so startup that waits on them does not hang. The
// clock is set before the server starts, to the same moment as the first case.
beforeAll(async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-01-21T10:00:00+03:30') });
  world = await startServer();
});
afterAll(async () => {
  vi.useRealTimers();
  await world.app.close();
});

/** On each day the household has lived on until then. */
const days: readonly (readonly [day: string, at: string, asked: readonly (readonly [string, string])[]])[] = [
  [
    'Thursday, 1 Bahman',
    '2027-01-21T10:00',
    [
      ['آخر هفته چقدر خرج کردیم؟', 'آخر هفته'],
      ['۳۱ام یادم بنداز اجاره بدم', '30 بهمن 1405'],
      ['امروز یادم بنداز به مامان زنگ بزنم', '1 بهمن 1405، 11:00'],
      ['اسفند بیشتر خرج کردیم یا بهمن؟', 'بهمن 1404'],
    ],
  ],
  [
    '29 Esfand',
    '2027-03-20T11:30',
    [
      ['آخر ماه یادم بنداز اجاره بدم', '29 اسفند 1405، 12:00'],
      ['آخر ماه باید ۳ میلیون به مینا بدم', 'تا 29 اسفند 1405'],
      ['چند روز تا عید مونده؟', '1 روز'],
    ],
  ],
  [
    '1 Farvardin',
    '2027-03-21T10:00',
    [
      ['این فصل چقدر خرج کردیم؟', 'بهار'],
      ['فصل پیش چقدر خرج کردیم؟', 'زمستان 1405'],
      ['۳۱ فروردین چقدر خرج کردم؟', '31 فروردین 1405'],
      ['از ۲۰ اسفند تا ۵ فروردین چقدر خرج کردیم؟', '20 اسفند 1405 تا 5 فروردین'],
      ['قسط‌های اسفند رو دادیم؟', 'قسط‌های اسفند 1405'],
      ['بودجه‌ی ماه پیش رو رعایت کردیم؟', 'ماه گذشته'],
      ['آخر ماه پیش چقدر پول داشتم؟', '29 اسفند 1405'],
      ['اول سال چقدر پول داشتم؟', '1 فروردین 1406'],
    ],
  ],
];

// The offset is added to each time so that the result does not depend on the machine's zone: 11:30
// on 20 March is 08:00 UTC. Each question is its own session id, which keeps it from going on with
// the one before.
test.each(days)('answers on %s', (_, at, asked) => {
  vi.setSystemTime(new Date(`${at}:00+03:30`));
  const { db } = world.server;
  const person = findPersonByMobile(db, provideFamily(db))!;
  const wrong = asked.flatMap(([question, wanted]) => {
    const subject = { scope: '', entityId: '', label: '' };
    const { answer, readings } = answerQuestion(db, person, {
      ...{ question, sessionId: question, subject, story: null, choice: null, clarified: null },
    });
    // A date may stand only in a field of the proposed card, so the field values are searched
    // along with the text. An answer that offers readings to choose from fails even if it contains
    // the wanted words.
    const told = [answer.text, ...(answer.action?.fields ?? []).map(({ value }) => value)].join('\n');
    return readings.length === 0 && says(told, wanted) ? [] : [`${question}: ${told}`];
  });
  // Failures are collected first, so one run shows every wrong question of that day with what was
  // told.
  expect(wrong).toEqual([]);
});
