// Budgets, goals and the monthly plan.

export const BudgetTone = ['exceeded', 'healthy', 'warning'] as const;
export type BudgetTone = (typeof BudgetTone)[number];

export const PaceStatus = ['on', 'over', 'under'] as const;
export type PaceStatus = (typeof PaceStatus)[number];

export const BudgetRunout = ['exceeded', 'lasts', 'runsOut', 'unknown'] as const;
export type BudgetRunout = (typeof BudgetRunout)[number];

/**
 * Shares 'exceeded' and 'healthy' with BudgetTone, but 'nearLimit' and 'celebrated' have no tone
 * of the same name, so an attention kind can't be used as a tone directly.
 */
export const BudgetAttentionKind = ['celebrated', 'exceeded', 'healthy', 'nearLimit'] as const;
export type BudgetAttentionKind = (typeof BudgetAttentionKind)[number];

export const CheckinTone = ['good', 'neutral', 'watch'] as const;
export type CheckinTone = (typeof CheckinTone)[number];

/**
 * Written with underscores, as in TimelineStatus and PlanProgressStatus. HadafPace has 'onTrack'
 * for a similar state: the strings differ, so a comparison across the sets never matches.
 */
export const CheckinGoalStatus = ['behind', 'no_plan', 'on_track', 'reached'] as const;
export type CheckinGoalStatus = (typeof CheckinGoalStatus)[number];

export const GoalCelebrationKind = ['debtFree', 'milestone', 'reached', 'streak'] as const;
export type GoalCelebrationKind = (typeof GoalCelebrationKind)[number];

export const TimelineKind = [
  'annual',
  'goal_deadline',
  'goal_eta',
  'loan_freedom',
  'nowruz',
  'other',
  'rent_renewal',
  'season',
  'tuition',
] as const;
/**
 * The union is gone at run time. Text from outside does not turn into 'other' by itself; it has to
 * be checked against the list before it is treated as a TimelineKind.
 */
export type TimelineKind = (typeof TimelineKind)[number];

export const TimelineStatus = ['at_risk', 'behind', 'done', 'info', 'on_track'] as const;
export type TimelineStatus = (typeof TimelineStatus)[number];

/**
 * Holds the three members of DongMemberStatus plus 'left' and 'other'. The narrower status can be
 * passed where this one is expected, but code that takes this one must also deal with those two.
 */
export const MemberStatus = ['accepted', 'left', 'other', 'pending', 'rejected'] as const;
export type MemberStatus = (typeof MemberStatus)[number];

export const HadafSuggestionKind = ['emergencyFund', 'monthlySaving', 'settleHeavyDue'] as const;
export type HadafSuggestionKind = (typeof HadafSuggestionKind)[number];

/**
 * 'choice', 'money' and 'number' match AssistantNeedType, but the yes-or-no kind is 'boolean' here
 * and 'bool' there, so code serving both has to map that one.
 */
export const GoalQuestionKind = ['boolean', 'choice', 'date', 'money', 'months', 'number', 'text'] as const;
export type GoalQuestionKind = (typeof GoalQuestionKind)[number];

export const PlanLineKind = ['obligation', 'essential', 'goal', 'free'] as const;
export type PlanLineKind = (typeof PlanLineKind)[number];

export const PlanProgressStatus = ['behind', 'done', 'on_track', 'over'] as const;
export type PlanProgressStatus = (typeof PlanProgressStatus)[number];

/**
 * 'other' is an ordinary member, so a switch over all kinds needs a branch for it as well.
 */
export const RecoveryKind = [
  'add_monthly',
  'carry_over',
  'daily_cap',
  'mix',
  'move_deadline',
  'other',
  'raise_limit',
  'trim_category',
] as const;
export type RecoveryKind = (typeof RecoveryKind)[number];

/**
 * 'noHistory' and 'unreachable' are paces of their own, so code that only splits 'ahead' from
 * 'behind' leaves cases open.
 */
export const HadafPace = ['ahead', 'behind', 'noHistory', 'onTrack', 'reached', 'unreachable'] as const;
export type HadafPace = (typeof HadafPace)[number];
