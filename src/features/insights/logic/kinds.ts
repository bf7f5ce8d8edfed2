// The kinds of insights: what one can do about each, where on home it belongs, and what the assistant is asked about.
import type { VarnuInsightCta, VarnuStoryGroupId } from '#core/model/enums.ts';

/**
 * `insightStory` looks up one of these by the code of an insight. It settles what the story's
 * button does, which part of home it goes to and which topic its question carries.
 */
export interface InsightKind {
  /**
   * Handed to `wayOf`. When that yields no action, the story offers its reasons instead.
   */
  readonly way: VarnuInsightCta;
  /**
   * Only the fallback: a group that the insight itself names wins, provided that `groupsByName`
   * knows it.
   */
  readonly group: VarnuStoryGroupId;
  /** As the assistant names its subjects. */
  readonly topic: string;
  /** It is put right among the transactions in which it was found. */
  readonly isInTransactions?: true;
}

/**
 * The topic is 'report' unless a row names another. `isInTransactions` is no parameter, since just
 * two rows need it; they spread the result and add it.
 */
const kind = (way: VarnuInsightCta, group: VarnuStoryGroupId, topic = 'report'): InsightKind => ({ way, group, topic });

/**
 * The keys are plain strings because the codes come with the insights, so the compiler notices
 * neither a misspelt nor a forgotten one. A code without a row here yields no story, even when a
 * text was sent along. A row alone is not enough either: there must also be a sentence under
 * `ins.` plus the code, or a text in the insight. 'budget.pace', for example, reads its sentence
 * from `ins.budget.pace` and its step from `ins.budget.pace.action`, leads to the budget, falls
 * under 'goal' and asks about 'budget'.
 */
export const insightKinds: Readonly<Record<string, InsightKind>> = {
  'cash.runway': kind('explain', 'today'),
  'cash.critical_day': kind('account', 'today', 'hesab_banki'),
  'cash.short': kind('explain', 'alert'),
  'salary.arrived': kind('explain', 'today'),
  'data.completeness': kind('bankSms', 'today'),
  'data.consistency': kind('tidy', 'suggestion'),
  'data.accuracy': kind('tidy', 'suggestion'),
  'data.misc_backlog': kind('tidy', 'suggestion'),
  'account.stale': kind('account', 'alert', 'hesab_banki'),
  'cash.wrong_account': kind('account', 'due', 'hesab_banki'),
  'cheque.incoming': kind('cheque', 'due', 'chek'),
  'dues.concentration': kind('explain', 'due', 'calendar'),
  'cheque.stress_scenario': kind('cheque', 'alert', 'chek'),
  'tx.duplicate': { ...kind('explain', 'alert', 'transaction'), isInTransactions: true },
  'balance.drift': kind('account', 'alert', 'hesab_banki'),
  'debt.dsr': kind('installments', 'debt', 'aghsat'),
  'aghsat.affordability': kind('installments', 'debt', 'aghsat'),
  'debt.hidden_apr': kind('installment', 'debt', 'aghsat'),
  'debt.payoff_order': kind('installments', 'debt', 'aghsat'),
  'emergency.fund': kind('explain', 'goal', 'hadaf'),
  'budget.pace': kind('budget', 'goal', 'budget'),
  'budget.unrealistic': kind('budget', 'goal', 'budget'),
  'goal.off_track': kind('recovery', 'goal', 'hadaf'),
  'budget.off_track': kind('recovery', 'goal', 'budget'),
  'spend.up': kind('narrativeMonth', 'month'),
  'spend.down': kind('narrativeMonth', 'month'),
  'spend.outlier': kind('narrativeMonth', 'alert'),
  'spend.creeping': kind('narrativeMonth', 'month'),
  'spend.price_vs_volume': kind('narrativeMonth', 'month'),
  'spend.payday_burst': kind('narrativeMonth', 'month'),
  'habit.yearly_cost': kind('narrativeMonth', 'month'),
  need_vs_want: kind('narrativeMonth', 'month'),
  'savings.rate': kind('narrativeMonth', 'month'),
  'spend.weekend': kind('narrativeWeek', 'week'),
  'week.summary': kind('narrativeWeek', 'week'),
  'subs.duplicate_unused': kind('explain', 'suggestion', 'recurring'),
  'fees.bank': { ...kind('narrativeMonth', 'suggestion'), isInTransactions: true },
  'tx.uncategorized': kind('uncategorized', 'suggestion', 'transaction'),
  'category.structure': kind('categories', 'suggestion', 'transaction'),
  'c2c.unlabelled': kind('c2c', 'suggestion', 'transaction'),
  'income.stability': kind('profile', 'income'),
  'income.windfall': kind('narrativeMonth', 'income'),
  'income.real_raise': kind('narrativeMonth', 'income'),
  'receivables.overdue': kind('talab', 'income'),
  'income.concentration': kind('profile', 'income'),
  'macro.inflation_vs_income': kind('profile', 'income'),
  'cash.idle': kind('assets', 'wealth', 'daraei'),
  'wealth.rial_erosion': kind('assets', 'wealth', 'daraei'),
  'wealth.build_rate': kind('assets', 'wealth', 'daraei'),
  'networth.real': kind('assets', 'wealth', 'daraei'),
  'assets.concentration': kind('assets', 'wealth', 'daraei'),
  'rent.anniversary': kind('explain', 'upcoming', 'calendar'),
  'annual.upcoming': kind('explain', 'upcoming', 'calendar'),
  'season.upcoming': kind('explain', 'upcoming', 'calendar'),
  'installments.ending': kind('installment', 'upcoming', 'aghsat'),
  'advice.outcome': kind('karnameh', 'karnameh'),
  streak: kind('narrativeWeek', 'karnameh'),
};

/** The parts of home as the server names them. */
export const groupsByName: Readonly<Record<string, VarnuStoryGroupId>> = {
  today: 'today',
  dues: 'due',
  alerts: 'alert',
  suggestions: 'suggestion',
  thisMonth: 'month',
  thisWeek: 'week',
  debt: 'debt',
  income: 'income',
  wealth: 'wealth',
  upcoming: 'upcoming',
  goals: 'goal',
  karnameh: 'karnameh',
};
