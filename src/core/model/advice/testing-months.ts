// Two months of a household that borrows, saves, buys gold and shares bills, for tests. In thousands of tomans.
import { jalaliToDate } from '../jalali.ts';
import type { Facts } from './facts.ts';
import { dollar, factsOf, Household } from './testing.ts';

/**
 * Keeps two months of one household as a dated list of events, and plays them into a new Household
 * up to a chosen day. Tests ask for an evening and get the facts as they stood then, with nothing
 * of what comes later. The events build on each other: accounts, rules, the loan and the cheque
 * are entered before anything pays them.
 */
export const dey = (day: number) => jalaliToDate(1405, 10, day);
export const bahman = (day: number) => jalaliToDate(1405, 11, day);

type Event = readonly [day: Date, happens: (home: Household) => unknown];
/**
 * Carries the id of the clothes from their purchase on 14 Dey to the refund on 17 Dey. Each replay
 * that gets so far writes it anew before it is read.
 */
let clothes = '';

/**
 * Must stay sorted by day, because onEvening stops at the first event that is later than its
 * evening. An event out of order could be left out, along with those after it.
 */
const events: readonly Event[] = [
  [
    dey(1),
    (home) => {
      home.account('card', 6000, { noe: 'card' });
      home.account('cash', 2000, { noe: 'cash' });
      home.account('savings', 1500, { noe: 'deposit' });
      // The opening amount is in thousands of tomans even here: 150,000 at 150 a dollar is worth
      // 1000 dollars.
      home.account('dollars', 150_000, { noe: 'deposit', currencyId: dollar });
      home.budgets = [{ categoryId: 'food', amount: 8000 }];
      // The deposits of 3000 and 2000 in Dey leave 5000 of the target open.
      home.goal('trip', 2000, { target: 10_000, deadline: jalaliToDate(1405, 12, 29) });
      home.rule('salary', 'daramad', 45_000, dey(1));
      home.rule('rent', 'hazine', 15_000, dey(5));
      home.loan('car', 4200, 36, dey(15));
      home.cheque('school', 12_000, dey(25), { categoryId: 'school' });
      // Has to come after the rule is entered, since payRule looks it up, and moves the salary on
      // to its next date.
      home.payRule('salary');
    },
  ],
  [dey(2), (home) => home.spend(900)],
  [dey(4), (home) => home.spend(300, 'transport')],
  [dey(5), (home) => home.payRule('rent')],
  [dey(6), (home) => home.spend(1100)],
  [dey(8), (home) => home.debt('brother', 'bedehi', 8000, bahman(20))],
  [dey(9), (home) => home.spend(700, 'health')],
  [dey(10), (home) => home.trade(2)],
  [dey(11), (home) => home.spend(800)],
  [dey(12), (home) => home.deposit('trip', 3000)],
  [dey(13), (home) => home.spend(400, 'transport')],
  [
    dey(14),
    (home) => {
      // The refund names this purchase by its id and gives back the whole 2000.
      clothes = home.spend(2000, 'clothes');
    },
  ],
  [dey(15), (home) => home.payInstallment('car')],
  [dey(16), (home) => home.spend(1200)],
  [dey(17), (home) => home.earn(2000, 'clothes', { refundOfId: clothes })],
  [dey(18), (home) => home.deposit('trip', 2000, false)],
  [dey(20), (home) => home.earn(6000)],
  [dey(21), (home) => home.spend(600, 'leisure')],
  [dey(22), (home) => home.spend(1000)],
  [dey(25), (home) => home.trade(-1)],
  [dey(25), (home) => home.payCheque('school')],
  [dey(26), (home) => home.spend(900)],
  [dey(27), (home) => home.spend(9000, 'home')],
  [dey(29), (home) => home.move(1000, 'savings')],
  [dey(29), (home) => home.spend(400, 'transport')],
  [bahman(1), (home) => home.payRule('salary')],
  [bahman(1), (home) => home.spend(1000)],
  [bahman(2), (home) => home.spend(300, 'transport')],
  [bahman(5), (home) => home.payRule('rent')],
  [bahman(10), (home) => home.spend(1300)],
  [bahman(12), (home) => home.move(6000, 'dollars')],
  [bahman(13), (home) => home.spend(900)],
  [bahman(14), (home) => home.spend(0, 'leisure', { mablagh: '20', currencyId: dollar, hesabBankiId: 'dollars' })],
  [bahman(15), (home) => home.spend(400, 'transport')],
  [bahman(17), (home) => home.spend(1000)],
  [bahman(18), (home) => home.earn(5000)],
  [bahman(19), (home) => home.share(2400, 600, 'leisure')],
  [bahman(21), (home) => home.spend(500, 'health')],
  [bahman(22), (home) => home.payInstallment('car')],
  [bahman(23), (home) => home.oweShare(300)],
  [bahman(24), (home) => home.repay('brother', 8000)],
  [bahman(26), (home) => home.spend(900)],
  [bahman(29), (home) => home.spend(1100)],
];

export function onEvening(day: Date): Facts {
  const home = new Household();
  for (const [at, happens] of events) {
    // An event on the day itself still happens; only later ones are cut off.
    if (at > day) break;
    // Twelve hours into the day, so before the twenty hours at which the evening is set below.
    home.at = new Date(+at + 12 * 3_600_000);
    happens(home);
  }
  // Set even if nothing happened that day: on 24 Dey the last event is two days old, and today
  // must still be the 24th.
  home.at = new Date(+day + 20 * 3_600_000);
  return factsOf(home);
}
