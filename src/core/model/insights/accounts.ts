// What the accounts tell: whether the money that came lasts, where it would be missing, and where it lies idle.
import { typeOfAccount } from '../account-type.ts';
import { sentences } from '../advice/sentences.ts';
import { chequeInRials, daysUntilCheque, isChequeDueWithin, isChequeReceived } from '../cheques.ts';
import { dayNumber, startOfDay } from '../day-number.ts';
import { isoDateText } from '../jalali.ts';
import { isHomeCurrency } from '../money.ts';
import { roundDown } from '../plan/split.ts';
import { dearestDebt } from './debt-cost.ts';
import type { Finding } from './finding.ts';
import { say } from './insight.ts';
import { reserveMonths } from './savings.ts';

/**
 * In days. It turns a usual month's spending into a daily figure and bounds how far ahead dues are
 * looked at.
 */
const month = 30;
const week = 7;

const sumOf = (amounts: readonly number[]) => amounts.reduce((sum, rials) => sum + rials, 0);

const salaryArrived: Finding = {
  code: 'salary.arrived',
  tone: 'positive',
  tier: 3,
  find({ facts }) {
    const { movements, runway, runsOutIn, nextIncome, capacity, shortOn, plan, free, usual } = facts.advice;
    const incomes = movements.filter(({ meaning, rials }) => meaning === 'regular' && rials > 0);
    // Half the largest regular income is the bar, which keeps small side incomes from passing as
    // the salary. With incomes of 10, 90 and 100 million the bar is 50, and the first in the list
    // to reach it is taken. Without incomes the bar is 0 and nothing is found.
    const large = Math.max(...incomes.map(({ rials }) => rials), 0) / 2;
    const salary = incomes.find(({ rials }) => rials >= large);
    // An arrival is news on its day and the day after.
    if (!salary || salary.day < dayNumber(facts.today) - 1) return;
    const amountRial = salary.rials;
    const about = {
      fact: { number: amountRial, unit: 'rial' },
      ref: salary.transactionId,
      route: '/app/plan',
    } as const;
    if (runway === null) return { ...about, says: say('ins.salary.arrived.basic', { amountRial }), step: null };
    // Money that will not last turns the positive tone into a warning, and no saving is proposed.
    if (shortOn || runsOutIn !== null) {
      return { ...about, tone: 'warn', says: say('ins.salary.arrived.tight', { amountRial }), step: null };
    }
    // Neither more than a usual month leaves, nor what this one needs.
    const spare = Math.min(capacity ?? 0, plan.left, free - ((usual?.rials ?? 0) / month) * nextIncome.days);
    // With 70 million free, a usual month of 60 and 25 days to the next income, 70 - 60 / 30 * 25
    // leaves 20. A lower capacity or less left in the plan lowers that, and an unknown capacity
    // allows nothing above 0.
    const setAsideRial = sentences.saveMonthly(facts, roundDown(spare));
    const step = setAsideRial === null ? null : say('ins.salary.arrived.action', { setAsideRial });
    return { ...about, says: say('ins.salary.arrived', { amountRial }), step };
  },
};

/** In days. Whoever pays with a card does so more often. */
const staleAfter = 45;
/**
 * With fewer entries than this, an account is too little used for its silence to mean anything.
 */
const oftenUsed = 5;
/**
 * In days. An older newest entry means that the books as a whole are not being kept.
 */
const isKeptWithin = 7;

const staleAccounts: Finding = {
  code: 'account.stale',
  tone: 'info',
  tier: 5,
  find({ facts: { books, today }, toldBalances = [] }) {
    const now = dayNumber(today);
    // The first dated entry counts as the newest, so the transactions must come newest first;
    // own[0] below needs the same order.
    const newest = books.transactions.find(({ tarikh }) => tarikh)?.tarikh;
    // Who writes nothing down at all has no single account that lacks something.
    if (!newest || now - dayNumber(newest) > isKeptWithin) return;
    return books.accounts
      .filter((account) => typeOfAccount(account) === 'card' && account.name.trim())
      .filter(({ id, currencyId }) => (!currencyId || isHomeCurrency(currencyId)) && books.balances.get(id))
      .flatMap(({ id, name, mojodiEslahTarikh }) => {
        // A transfer counts as use of the account at either end.
        const own = books.transactions.filter(
          ({ hesabBankiId, hesabBankiMaghsadId, tarikh }) =>
            tarikh && (hesabBankiId === id || hesabBankiMaghsadId === id),
        );
        const told = toldBalances.filter(({ accountId }) => accountId === id).map(({ at }) => at);
        // A missing or unreadable date becomes 0, the epoch, so a balance that nobody ever
        // confirmed counts as long out of date.
        const known = Math.max(Date.parse(mojodiEslahTarikh ?? '') || 0, ...told);
        const days = own.length < oftenUsed ? 0 : now - dayNumber(own[0]!.tarikh!);
        // Both have to be old: with the last entry 60 days ago but the balance put right 10 days
        // ago, nothing is said.
        if (days < staleAfter || now - dayNumber(known) < staleAfter) return [];
        return {
          fact: { number: days, unit: 'days' } as const,
          says: say('ins.account.stale', { accountName: name.trim(), days }),
          evidence: [`account:${id}`],
          ref: id,
        };
      });
  },
};

/**
 * Used in two ways: the week must hold at least this share of the month's dues, and its largest
 * due must stay below this share of the week.
 */
const mostInAWeek = 0.6;
const fewestDues = 3;

const duesInOneWeek: Finding = {
  code: 'dues.concentration',
  tone: 'info',
  tier: 4,
  lasts: 'year',
  find({ facts: { advice, today } }) {
    const now = dayNumber(today);
    const dues = advice.payables.filter(({ day, whole }) => day >= now && day < now + month && whole > 0);
    const total = sumOf(dues.map(({ whole }) => whole));
    // A window opens at each due, which is enough to find the fullest week: moving a week's start
    // to its first due loses none of them.
    const weeks = dues.map(({ day: from }) => {
      const own = dues.filter(({ day }) => day >= from && day < from + week).map(({ whole }) => whole);
      return { from, own, rials: sumOf(own) };
    });
    // Equal sums go to the earlier week. Without dues there is no first element, and the next
    // check ends the search.
    const [fullest] = weeks.sort((a, b) => b.rials - a.rials || a.from - b.from);
    // If all the month's dues lie in that week, there is no quieter time to set it against.
    if (!fullest || fullest.own.length < fewestDues || fullest.own.length === dues.length) return;
    const { from, own, rials } = fullest;
    // One rent makes no crowd.
    const isCrowd = Math.max(...own) < rials * mostInAWeek;
    // Dues of 30, 20 and 20 million in one week and 30 later give 70 of 100. The largest, 30, is
    // below 42, and 70 reaches 60, so a share of 70 percent is told.
    if (!isCrowd || rials < total * mostInAWeek) return;
    const windowRial = Math.round(rials);
    const sharePct = (rials / total) * 100;
    const date = isoDateText(startOfDay(today, from - now));
    return {
      fact: { number: windowRial, unit: 'rial' },
      says: say('ins.dues.concentration', { sharePct, windowRial, date }),
      route: '/app/calendar',
    };
  },
};

/** What is missing even if all that is expected comes, and only a cheque would bring it. */
const neededCheques: Finding = {
  code: 'cheque.stress_scenario',
  tone: 'warn',
  tier: 2,
  find({ facts: { advice, books, today } }) {
    if (!advice.shortOn) return;
    const days = advice.shortOn.day - dayNumber(today);
    const cheques = books.cheques
      .filter((cheque) => isChequeReceived(cheque) && isChequeDueWithin(cheque, days, today))
      .sort((a, b) => daysUntilCheque(a, today) - daysUntilCheque(b, today));
    const coming = sumOf(cheques.map((cheque) => chequeInRials(cheque, books.rates.inRials.bind(books.rates))));
    const shortRial = Math.ceil(advice.shortOn.rials);
    // The cheques must cover the whole gap: 30 and 25 million answer for a shortage of 50, 30
    // alone does not.
    if (cheques.length === 0 || coming < shortRial) return;
    const date = isoDateText(startOfDay(today, days));
    return {
      fact: { number: shortRial, unit: 'rial', period: date },
      says: say('ins.cheque.stress_scenario', { count: cheques.length, date, shortRial }),
      evidence: cheques.map(({ id }) => `chek:${id}`),
    };
  },
};

const idleMoney: Finding = {
  code: 'cash.idle',
  tone: 'info',
  tier: 5,
  lasts: 'year',
  find({ facts, profile }) {
    const { free, usual, nextIncome, monthlyNeeds, atHand, shortOn } = facts.advice;
    if (!usual || usual.months === 0 || shortOn) return;
    const living = (usual.rials / month) * nextIncome.days;
    // Savings already at hand lower what must be held back, but never below 0, and negative
    // savings do not raise it. Three months of 40 million with 100 saved leave 20 to reserve.
    const reserve = Math.max(monthlyNeeds * reserveMonths(profile) - Math.max(atHand.savings, 0), 0);
    const idleRial = roundDown(free - living - reserve);
    // Less than half a month of living is soon spent.
    if (idleRial < usual.rials / 2) return;
    // Without a debt that is dear enough, the spread below adds nothing and the finding carries no
    // step.
    const debt = dearestDebt(facts.books);
    return {
      fact: { number: idleRial, unit: 'rial' },
      says: say('ins.cash.idle', { idleRial }),
      ...(debt && {
        step: say('ins.cash.idle.debt.action', { firstTitle: debt.title, firstAprPct: debt.yearlyRate }),
        route: `/app/aghsat/${encodeURIComponent(debt.plan.id)}`,
        evidence: [`aghsat:${debt.plan.id}`],
      }),
    };
  },
};

export const accountFindings: readonly Finding[] = [
  salaryArrived,
  staleAccounts,
  duesInOneWeek,
  neededCheques,
  idleMoney,
];
