/*
 * Runs the whole path from a household's books through adviceOf and pulseOf to the sentences and
 * rows that the user reads. The shared scene is 10 Mehr after a month of even food spending, and
 * each test adds one event to it. Expected texts hold the resulting sums, so a change in the
 * arithmetic shows up here as well as a change in wording.
 */
import { expect, test } from 'vitest';
import { adviceOf } from '#core/model/advice/figures.ts';
import { mayCostADay, spendingAnswer } from '#core/model/advice/may-spend.ts';
import { Household } from '#core/model/advice/testing.ts';
import { jalaliToDate } from '#core/model/jalali.ts';
import { pulseOf } from './pulse.ts';
import { explainPulse } from './pulse-texts.ts';

/**
 * Adds twelve hours to the start of the day, so that the moment lies well inside it.
 */
const on = (month: number, day: number) => new Date(+jalaliToDate(1405, month, day) + 43_200_000);
const wording = {
  language: 'en',
  // Figures in the books are in units of 10,000 rials, so an account of 5000 reads as "5000k".
  amount: (rials: number) => `${Math.round(rials / 10_000)}k`,
  categoryName: () => '',
} as const;

/** On 10 Mehr, after a month in which food cost 300 a day. */
function pulseIn(happens: (home: Household) => unknown = () => 0, { opening = 30_000, areDuesKnown = true } = {}) {
  const home = new Household();
  home.account('card', opening, { noe: 'card' });
  // The 31 days cost 9,300 in all, which leaves 20,700 of the opening 30,000.
  for (let day = 1; day <= 31; day++) {
    home.at = on(6, day);
    home.spend(300);
  }
  // The date has to move on before the event runs, so that spending inside it belongs to 10 Mehr
  // and not to the month before.
  home.at = on(7, 10);
  happens(home);
  return pulseOf(adviceOf(home.books(), home.at), areDuesKnown, home.at);
}

/**
 * The rent leaves 1,700 of the 20,700, so the day of the salary decides whether the money lasts.
 */
const salaryOn = (month: number, day: number) => (home: Household) => {
  home.rule('salary', 'daramad', 20_000, on(month, day));
  home.cheque('rent', 19_000, on(7, 20));
};

// Of the 20,700 at hand, 14,500 is left after usual spending. A cheque of 14,000 brings that to
// 500, late dues of 22,000 to 7,500 short, and a rent of 19,000 to 4,500 short. The deposit of
// 90,000 changes nothing.
test.each<[string, ReturnType<typeof pulseIn>, string, string, RegExp]>([
  ['as usual', pulseIn(), 'ok', 'ok', /usual spending, 14500k is left over/],
  ['a cheque takes nearly all', pulseIn((home) => home.cheque('c', 14_000, on(7, 20))), 'watch', 'ok', /only 500k/],
  ['late dues count', pulseIn((home) => home.cheque('late', 22_000, on(7, 2))), 'risk', 'risk', /7500k short/],
  [
    'a salary before the month ends',
    pulseIn(salaryOn(7, 25)),
    'watch',
    'watch',
    /lasts 10 days; your next income comes in 15 days/,
  ],
  ['a salary after it', pulseIn(salaryOn(8, 1)), 'risk', 'watch', /4500k short/],
  [
    'savings are no daily money',
    pulseIn((home) => home.account('s', 90_000, { noe: 'deposit' })),
    'ok',
    'ok',
    /14500k/,
  ],
])('%s', (_name, pulse, month, day, text) => {
  const answer = spendingAnswer(pulse, wording);
  expect([answer.month.tone, answer.day?.tone]).toEqual([month, day]);
  expect(answer.month.text).toMatch(text);
});

test('no sentence speaks of what nobody knows', () => {
  // Unknown dues must silence the figure for a day, in the sentence and in the rows alike.
  const unknown = pulseIn(undefined, { areDuesKnown: false });
  expect(spendingAnswer(unknown, wording).month.text).toContain('fetched yet');
  expect(explainPulse(unknown, wording, []).rows.map(({ label }) => label)).not.toContain('Per day');
  expect(spendingAnswer(pulseIn(undefined, { opening: 0 }), wording).month.text).toContain('9300k below zero');

  const untouched = new Household();
  untouched.account('purse', 0);
  expect(mayCostADay(pulseOf(adviceOf(untouched.books(), on(7, 10)), true, on(7, 10)))).toBeNull();

  const home = new Household();
  home.account('card', 5000);
  home.at = on(7, 10);
  // A function, so that each call reads the books again and sees the spending added in between.
  const first = () => spendingAnswer(pulseOf(adviceOf(home.books(), home.at), true, home.at), wording).month.text;
  expect(first()).toBe('No dues or spending history yet; 5000k is at hand.');
  home.spend(1000);
  expect(first()).toBe('4000k is at hand; nothing falls due.');
});

test('budgets that are used up leave nothing for the day, whatever is on the account', () => {
  // The 2,500 spent lowers the month's end from 14,500 to 12,000, yet exceeds the only budget, so
  // no daily figure remains.
  const pulse = pulseIn((home) => {
    home.budgets = [{ categoryId: 'food', amount: 2000 }];
    home.spend(2500);
  });
  expect(spendingAnswer(pulse, wording)).toMatchObject({
    month: {
      text: expect.stringMatching(/^12000k is left at month end, but this cycle’s share for spending is used up/),
    },
    day: null,
  });
});

test('who asks why reads for how many days the money has to do, and what is due in them', () => {
  // Nobody knows what comes in: the rent after the payday counts, too.
  const pulse = pulseIn((home) => {
    // The 30 days reach past the payday on the 20th to the rent of 5 Aban: 20,700 less 9,000 is
    // 11,700, or 390 a day.
    home.payday = 20;
    home.cheque('rent', 9000, on(8, 5));
  });
  const rows = explainPulse(pulse, wording, []).rows.map(({ label, value }) => `${label}: ${value}`);
  expect(rows).toEqual(
    expect.arrayContaining([
      'Due in the next 30 days: 9000k',
      'To spend in 30 days: 11700k',
      'Per day: 390k (from your balance)',
    ]),
  );
});
