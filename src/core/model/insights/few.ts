// Whoever opens the app hears little: of each subject the strongest, and few new things a day.
import { dayNumber } from '../day-number.ts';
import type { When } from '../jalali.ts';
import type { Insight } from './insight.ts';

/** By their codes; what is not among them is a subject of its own. */
const subjects: Readonly<Record<string, string>> = {
  'cash.runway': 'money until the next income',
  'salary.arrived': 'money until the next income',
  'cheque.stress_scenario': 'money until the next income',

  'balance.drift': 'balance',
  'account.stale': 'balance',
  'tx.duplicate': 'balance',

  'data.completeness': 'filing',
  'data.misc_backlog': 'filing',
  'data.consistency': 'filing',
  'data.accuracy': 'filing',

  'debt.dsr': 'debts',
  'aghsat.affordability': 'debts',
  'debt.payoff_order': 'debts',
  'debt.hidden_apr': 'debts',

  'spend.up': 'spending',
  'spend.down': 'spending',
  'spend.price_vs_volume': 'spending',
  'spend.creeping': 'spending',
  need_vs_want: 'spending',
  'spend.outlier': 'spending',

  'spend.weekend': 'habits',
  'spend.payday_burst': 'habits',
  'habit.yearly_cost': 'habits',
  'fees.bank': 'habits',

  'savings.rate': 'savings',
  'emergency.fund': 'savings',
  'cash.idle': 'savings',
  'wealth.build_rate': 'savings',
  'networth.real': 'savings',

  'budget.off_track': 'budgets',
  'budget.unrealistic': 'budgets',

  'income.stability': 'income',
  'income.concentration': 'income',
  'macro.inflation_vs_income': 'income',
};

/** Two accounts are two subjects, and so are two goals. */
const ownRecords = new Set(['balance.drift', 'account.stale', 'cash.wrong_account', 'goal.off_track']);

const subjectOf = ({ code, dedupKey }: Insight) =>
  ownRecords.has(code) ? `${subjects[code] ?? code} ${dedupKey}` : (subjects[code] ?? code);

const mostNewADay = 3;
/** In tiers: what is that serious gives way to nothing lighter. */
const serious = 2;

/** What the person saw lately, each with the moment when it was first seen. */
export interface Heard {
  readonly code: string;
  readonly at: number;
}

/**
 * What is left of all findings for today. What is told stays for the day, whatever is looked at.
 * @param seenAt undefined for what is new
 */
export function toldToday<Found extends { readonly insight: Insight }>(
  found: readonly Found[],
  seenAt: (found: Found) => number | undefined,
  heard: Iterable<Heard>,
  today: When,
): readonly Found[] {
  const now = dayNumber(today);
  const familiar = new Set<string>();
  for (const { code, at } of heard) if (dayNumber(at) < now) familiar.add(code);
  const isNew = (one: Found) => seenAt(one) === undefined;
  const isOld = (one: Found) => dayNumber(seenAt(one) ?? today) < now;
  /** What nobody has heard of goes before the same about another month, and both before what is known. */
  const weightOf = (one: Found) => {
    const tier = one.insight.tier || 8;
    if (tier <= serious) return tier;
    return tier + (isOld(one) ? 20 : familiar.has(one.insight.code) ? 10 : 0);
  };
  const subjects = new Set<string>();
  let room = mostNewADay - found.filter((one) => !isOld(one) && !isNew(one)).length;
  return found
    .toSorted((one, other) => weightOf(one) - weightOf(other))
    .filter((one) => {
      const subject = subjectOf(one.insight);
      if (subjects.has(subject) || (isNew(one) && room <= 0)) return false;
      if (isNew(one)) room--;
      subjects.add(subject);
      return true;
    });
}
