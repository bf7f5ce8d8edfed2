// All that is worth telling a household about its money.
import { driftingBalances } from './balance-drift.ts';
import { unlabelledCards } from './card-transfers.ts';
import { debtShare, incomingCheques, runwayInsight, wrongAccount } from './cash.ts';
import type { Finder, InsightFacts } from './facts.ts';
import type { Insight } from './insight.ts';
import { assetConcentration, emergencyFund, lateGoals, savingsRate } from './savings.ts';
import { habitCost, monthSpending, needsAndWants, weekSpending } from './spending.ts';

/** By the codes of what they find. */
const finders: readonly (readonly [codes: readonly string[], find: Finder])[] = [
  [['cash.runway'], ({ facts }) => runwayInsight(facts)],
  [['cash.wrong_account'], wrongAccount],
  [['balance.drift'], driftingBalances],
  [['cheque.incoming'], incomingCheques],
  [['debt.dsr'], debtShare],
  [['goal.off_track'], lateGoals],
  [['spend.up', 'spend.down'], monthSpending],
  [['week.summary'], weekSpending],
  [['savings.rate'], savingsRate],
  [['emergency.fund'], emergencyFund],
  [['need_vs_want'], needsAndWants],
  [['habit.yearly_cost'], habitCost],
  [['assets.concentration'], assetConcentration],
  [['c2c.unlabelled'], unlabelledCards],
];

/** The codes of all that the books tell by themselves. */
export const foundInBooks: ReadonlySet<string> = new Set(finders.flatMap(([codes]) => codes));

/** What matters most comes first. */
export const findInsights = (facts: InsightFacts): readonly Insight[] =>
  finders.flatMap(([, find]) => find(facts)).sort((a, b) => a.tier - b.tier);
