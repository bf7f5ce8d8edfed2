// Whether the money is there when it is needed.
import { within } from '../advice/compare.ts';
import type { Facts } from '../advice/facts.ts';
import { everydayIn } from '../advice/meaning.ts';
import { sentences } from '../advice/sentences.ts';
import { chequeInRials, isChequeDueWithin, isChequeReceived } from '../cheques.ts';
import { dayNumber, startOfDay } from '../day-number.ts';
import { lacksOfAccounts, weekDuesOfAccounts } from '../installments/account-shortfalls.ts';
import { isReceivable, isSettled } from '../installments/plan.ts';
import { isoDateText } from '../jalali.ts';
import { medianOf } from '../median.ts';
import { isHomeCurrency } from '../money.ts';
import type { Finder } from './facts.ts';
import { type Insight, say, tell, type ValueBand } from './insight.ts';

/**
 * Spreads the usual month's spending over days for the daily cap.
 */
const monthDays = 30;

/** What the next income will find, if life costs what it did in the cheapest, the usual and the dearest month. */
function leftByIncome({ advice }: Facts): ValueBand | null {
  const { free, nextIncome, toldMonths, movements } = advice;
  // Everyday spending per day, so that months of different length can be compared.
  const days = toldMonths.map((month) => everydayIn(within(movements, month)) / month.length);
  // A single month gives no range.
  if (days.length < 2) return null;
  const after = (aDay: number) => Math.round(free - aDay * nextIncome.days);
  // The dearest month gives the low end. With 90 million free, 10 days to go and daily costs of 2,
  // 3 and 5 million, the band is 40, 60 and 70.
  return { low: after(Math.max(...days)), mid: after(medianOf(days)), high: after(Math.min(...days)) };
}

/** Where money runs out before the next comes in. The phone tells it anew from what was written down since. */
export function runwayInsight(facts: Facts): readonly Insight[] {
  // This alone decides whether anything is said; the band and the daily cap only add to it.
  const runway = sentences.runsOutIn(facts);
  if (runway === null) return [];
  const { advice, today } = facts;
  const { nextIncome, plan, usual } = advice;
  // Where the next income is merely assumed at the end of the month, the sentence names no date on
  // which money runs out and no daily cap is advised.
  const isIncomeKnown = plan.isIncomeKnown && nextIncome.source !== 'monthEnd';
  const dailyCapRial = sentences.atMostADay(facts, (usual?.rials ?? 0) / monthDays);
  return [
    tell({
      code: 'cash.runway',
      tone: 'alert',
      tier: 1,
      fact: { number: runway, unit: 'days', period: isoDateText(nextIncome.date), band: leftByIncome(facts) },
      says: isIncomeKnown
        ? say('ins.cash.runway', { runwayDays: runway, runOutDate: isoDateText(startOfDay(today, runway)) })
        : say('ins.cash.runway.no_income', { runwayDays: runway }),
      step: isIncomeKnown && dailyCapRial !== null ? say('ins.cash.runway.action', { dailyCapRial }) : undefined,
      progress: runway / nextIncome.days,
      approx: true,
    }),
  ];
}

/**
 * In days, for the cheques that are about to come in.
 */
const daysAhead = 7;

export const wrongAccount: Finder = ({ facts: { books, today } }) => {
  const inRials = books.rates.inRials.bind(books.rates);
  const drawn = weekDuesOfAccounts(books, inRials, today);
  const lacks = new Map(lacksOfAccounts(books, inRials, today).map((lack) => [lack.accountId, lack]));
  // Accounts in another currency and overdrawn ones stay out, both as the one that lacks and as
  // the one that could help. An unknown balance counts as 0.
  const accounts = books.accounts
    .filter(({ id, currencyId }) => (!currencyId || isHomeCurrency(currencyId)) && (books.balances.get(id) ?? 0) >= 0)
    .map(({ id, name }) => {
      // What remains once the account has paid its own dues of the week; below 0 it cannot pay
      // them all.
      const left = (drawn.get(id) ?? []).reduce((sum, { rials }) => sum - rials, books.balances.get(id) ?? 0);
      return { id, name: name.trim(), left, lack: lacks.get(id) };
    });
  // What lies elsewhere for dues of its own covers nothing.
  const spare = accounts.reduce((sum, { left }) => sum + Math.max(left, 0), 0);
  // Only a gap that the other accounts can fill is told here. If one account misses 20 million and
  // another holds 50 with 15 due, 35 is spare and the money merely lies in the wrong place. With
  // 45 due there, 5 is spare and nothing is said.
  return accounts
    .filter(({ lack, name }) => lack && lack.missing <= spare && name)
    .map(({ id, name, lack }) => {
      const { missing, shortOn } = lack!;
      // A due already past is shown with today's date, while the period of the fact below keeps
      // the real one.
      const day = startOfDay(today, Math.max(dayNumber(shortOn) - dayNumber(today), 0));
      const shortage = { accountName: name, date: isoDateText(day), shortRial: Math.ceil(missing) };
      return tell({
        code: 'cash.wrong_account',
        tone: 'alert',
        tier: 1,
        // Late, it is still the same due.
        fact: { number: Math.ceil(missing), unit: 'rial', period: isoDateText(shortOn) },
        says: say('ins.cash.wrong_account', shortage),
        step: say('ins.cash.wrong_account.action', shortage),
        evidence: [`account:${id}`],
        ref: id,
      });
    });
};

export const incomingCheques: Finder = ({ facts: { books, today } }) => {
  const { cheques, rates } = books;
  const coming = cheques
    .filter((cheque) => isChequeReceived(cheque) && isChequeDueWithin(cheque, daysAhead, today))
    .sort((a, b) => dayNumber(a.tarikhSarRasid) - dayNumber(b.tarikhSarRasid));
  // inRials is handed over as a bare function, so it is bound to keep its rates.
  const rials = coming.reduce((sum, cheque) => sum + chequeInRials(cheque, rates.inRials.bind(rates)), 0);
  // Cheques that come to nothing in rials are not worth a message.
  if (coming.length === 0 || rials <= 0) return [];
  // The sort above puts the earliest cheque first, so this is the day from which money comes in.
  const date = isoDateText(coming[0]!.tarikhSarRasid);
  return [
    tell({
      code: 'cheque.incoming',
      tone: 'info',
      tier: 3,
      fact: { number: rials, unit: 'rial', period: date },
      says: say('ins.cheque.incoming', { count: coming.length, amountRial: rials, date }),
      evidence: coming.map(({ id }) => `chek:${id}`),
    }),
  ];
};

/** Above it, dues leave too little to live on. */
const bearableShare = 0.3;

export const debtShare: Finder = ({ facts }) => {
  const { books } = facts;
  // An unknown share counts as 0 and so stays silent.
  const share = sentences.shareOfIncome(facts) ?? 0;
  if (share <= bearableShare) return [];
  // A share of 0.42 is told as 42 percent in a warning with the period 4/10; above 0.5 the tone
  // becomes an alert.
  const percent = share * 100;
  return [
    tell({
      code: 'debt.dsr',
      tone: share > 0.5 ? 'alert' : 'warn',
      tier: 3,
      // News once it is a tenth more or less.
      fact: { number: percent, unit: 'pct', period: `${Math.round(share * 10)}/10` },
      says: say('ins.debt.dsr', { dsrPct: percent }),
      evidence: books.plans.filter((own) => !isReceivable(own) && !isSettled(own)).map(({ id }) => `aghsat:${id}`),
      progress: share,
    }),
  ];
};
