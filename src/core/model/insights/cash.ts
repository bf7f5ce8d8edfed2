// Whether the money is there when it is needed.
import type { Advice } from '../advice/figures.ts';
import { chequeInRials, isChequeDueWithin, isChequeReceived } from '../cheques.ts';
import { dayNumber, startOfDay } from '../day-number.ts';
import { weekDuesOfAccounts } from '../installments/account-shortfalls.ts';
import { isReceivable, isSettled } from '../installments/plan.ts';
import { isoDateText, type When } from '../jalali.ts';
import { isHomeCurrency } from '../money.ts';
import { roundDown } from '../plan/split.ts';
import { type Finder, monthKey } from './facts.ts';
import { type Insight, say, tell } from './insight.ts';

/** Where money runs out before the next comes in. The phone tells it anew from what was written down since. */
export function runwayInsight({ runway, nextIncome, perDay, plan }: Advice, today: When): readonly Insight[] {
  // What dues have taken already is no pace of spending.
  if (runway === null || runway < 1 || runway >= nextIncome.days) return [];
  const isIncomeKnown = plan.isIncomeKnown && nextIncome.source !== 'monthEnd';
  const dailyCapRial = perDay.rials;
  return [
    tell({
      code: 'cash.runway',
      tone: 'alert',
      tier: 1,
      fact: { number: runway, unit: 'days', period: isoDateText(nextIncome.date) },
      says: isIncomeKnown
        ? say('ins.cash.runway', { runwayDays: runway, runOutDate: isoDateText(startOfDay(today, runway)) })
        : say('ins.cash.runway.no_income', { runwayDays: runway }),
      step: isIncomeKnown && dailyCapRial > 0 ? say('ins.cash.runway.action', { dailyCapRial }) : undefined,
      progress: runway / nextIncome.days,
      approx: true,
    }),
  ];
}

const daysAhead = 7;

export const wrongAccount: Finder = ({ books, today }) => {
  const drawn = weekDuesOfAccounts(books, books.rates.inRials.bind(books.rates), today);
  const accounts = books.accounts
    .filter(({ id, currencyId }) => (!currencyId || isHomeCurrency(currencyId)) && (books.balances.get(id) ?? 0) >= 0)
    .map(({ id, name }) => {
      let left = books.balances.get(id) ?? 0;
      let emptyOn: When | undefined;
      for (const { date, rials } of drawn.get(id) ?? []) {
        left -= rials;
        if (left < 0) emptyOn ??= date;
      }
      return { id, name: name.trim(), left, emptyOn };
    });
  // What lies elsewhere for dues of its own covers nothing.
  const spare = accounts.reduce((sum, { left }) => sum + Math.max(left, 0), 0);
  return accounts
    .filter(({ left, emptyOn, name }) => emptyOn !== undefined && left < 0 && -left <= spare && name)
    .map(({ id, name, left, emptyOn }) => {
      const day = startOfDay(today, Math.max(dayNumber(emptyOn!) - dayNumber(today), 0));
      const shortage = { accountName: name, date: isoDateText(day), shortRial: Math.ceil(-left) };
      return tell({
        code: 'cash.wrong_account',
        tone: 'alert',
        tier: 1,
        fact: { number: Math.ceil(-left), unit: 'rial', period: isoDateText(day) },
        says: say('ins.cash.wrong_account', shortage),
        step: say('ins.cash.wrong_account.action', shortage),
        evidence: [`account:${id}`],
        ref: id,
      });
    });
};

export const incomingCheques: Finder = ({ books: { cheques, rates }, today }) => {
  const coming = cheques
    .filter((cheque) => isChequeReceived(cheque) && isChequeDueWithin(cheque, daysAhead, today))
    .sort((a, b) => dayNumber(a.tarikhSarRasid) - dayNumber(b.tarikhSarRasid));
  const rials = coming.reduce((sum, cheque) => sum + chequeInRials(cheque, rates.inRials.bind(rates)), 0);
  if (coming.length === 0 || rials <= 0) return [];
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

export const debtShare: Finder = ({ advice: { plan }, books, today }) => {
  const share = plan.duesShare ?? 0;
  if (share <= bearableShare) return [];
  const percent = share * 100;
  return [
    tell({
      code: 'debt.dsr',
      tone: share > 0.5 ? 'alert' : 'warn',
      tier: 3,
      fact: { number: percent, unit: 'pct', period: monthKey(today) },
      says: say('ins.debt.dsr', { dsrPct: percent }),
      step: say('ins.debt.dsr.action', { reduceRial: roundDown((share - bearableShare) * plan.income) }),
      evidence: books.plans.filter((own) => !isReceivable(own) && !isSettled(own)).map(({ id }) => `aghsat:${id}`),
      progress: share,
    }),
  ];
};
