// All that is worth telling a household about its money.
import { accountFindings } from './accounts.ts';
import { driftingBalances } from './balance-drift.ts';
import { unlabelledCards } from './card-transfers.ts';
import { debtShare, incomingCheques, runwayInsight, wrongAccount } from './cash.ts';
import { comingFindings } from './coming.ts';
import { debtFindings } from './debts.ts';
import { incomeFindings } from './earnings.ts';
import type { Finder, InsightFacts } from './facts.ts';
import { type Finding, finderOf } from './finding.ts';
import type { Insight } from './insight.ts';
import { filingFindings, keepingFindings } from './keeping.ts';
import { budgetFindings } from './limits.ts';
import { patternFindings } from './patterns.ts';
import { assetConcentration, emergencyFund, lateGoals, savingsRate } from './savings.ts';
import { habitCost, monthSpending, needsAndWants, weekSpending } from './spending.ts';
import { wealthFindings } from './wealth.ts';

/**
 * Brings a finding into the shape of the handwritten rows: the codes it can yield, then the
 * function that looks for it. A finding has one code, so its list holds one. foundInBooks reads
 * only the first half and findInsights only the second, and `as const` keeps the two a fixed pair.
 * The server's findings pass through here as well but stay in a list of their own, which keeps
 * their codes out of foundInBooks although findInsights runs them too. The final sort by tier is
 * stable, so the place of a row decides between findings of equal tier.
 */
const finderRow = (finding: Finding) => [[finding.code], finderOf(finding)] as const;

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
  ...[
    ...accountFindings,
    ...keepingFindings,
    ...debtFindings,
    ...budgetFindings,
    ...patternFindings,
    ...incomeFindings,
    ...wealthFindings,
  ].map(finderRow),
];

/** These need years of records, or figures that only the server has. */
const serverFinders = [...comingFindings, ...filingFindings].map(finderRow);

/** The codes of all that the books tell by themselves. */
export const foundInBooks: ReadonlySet<string> = new Set(finders.flatMap(([codes]) => codes));

/** What matters most comes first. */
export const findInsights = (facts: InsightFacts): readonly Insight[] =>
  [...finders, ...serverFinders].flatMap(([, find]) => find(facts)).sort((a, b) => a.tier - b.tier);
