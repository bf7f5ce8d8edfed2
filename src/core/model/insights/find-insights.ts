// All that is worth telling a household about its money.
import { unlabelledCards } from './card-transfers.ts';
import { debtShare, incomingCheques, runwayInsight, wrongAccount } from './cash.ts';
import type { Finder } from './facts.ts';
import type { Insight } from './insight.ts';
import { assetConcentration, emergencyFund, lateGoals, savingsRate } from './savings.ts';
import { habitCost, monthSpending, needsAndWants, weekSpending } from './spending.ts';

const finders: readonly Finder[] = [
  ({ advice, today }) => runwayInsight(advice, today),
  wrongAccount,
  incomingCheques,
  debtShare,
  lateGoals,
  monthSpending,
  weekSpending,
  savingsRate,
  emergencyFund,
  needsAndWants,
  habitCost,
  assetConcentration,
  unlabelledCards,
];

/** What matters most comes first. */
export const findInsights: (...found: Parameters<Finder>) => readonly Insight[] = (facts) =>
  finders.flatMap((find) => find(facts)).sort((a, b) => a.tier - b.tier);
