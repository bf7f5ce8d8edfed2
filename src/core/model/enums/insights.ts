// Insights, advice and stories.
import type { Codes } from './codes.ts';

export const InsightFeedbackReason = ['wrong', 'notUseful', 'knew'] as const;
export type InsightFeedbackReason = (typeof InsightFeedbackReason)[number];
/**
 * Only 'notUseful' differs from its code, 'not_useful'. The annotation demands an entry for every
 * reason, so a lookup by reason can't miss. The codes themselves are typed as plain strings, so
 * the way back from a code to its reason needs a search through the entries.
 */
export const insightFeedbackCodes: Codes<InsightFeedbackReason> = {
  wrong: 'wrong',
  notUseful: 'not_useful',
  knew: 'knew',
};

/**
 * Shares 'useful' and 'discovery' with VarnuStoryTier, which has 'important' but no 'critical'. A
 * class is therefore not a tier, and passing one for the other needs a mapping.
 */
export const HelpfulClass = ['critical', 'useful', 'discovery', 'promotional'] as const;
export type HelpfulClass = (typeof HelpfulClass)[number];

export const AssistantAdviceActionKind = ['ask', 'draft', 'link'] as const;
export type AssistantAdviceActionKind = (typeof AssistantAdviceActionKind)[number];

export const C2cLabel = ['self', 'expense', 'dong'] as const;
export type C2cLabel = (typeof C2cLabel)[number];

/**
 * Alphabetical, not ranked: sorting by index would put 'low' between 'high' and 'medium'.
 * SuggestConfidence, by contrast, does run from the highest to the lowest.
 */
export const InsightConfidence = ['high', 'low', 'medium'] as const;
export type InsightConfidence = (typeof InsightConfidence)[number];

export const FinancialProfileKind = ['fixed', 'freelance', 'student', 'family', 'retired', 'unknown'] as const;
export type FinancialProfileKind = (typeof FinancialProfileKind)[number];

export const InsightTone = ['alert', 'warn', 'info', 'positive'] as const;
export type InsightTone = (typeof InsightTone)[number];

/**
 * A value without a unit carries 'none', which is truthy; code that prints a unit has to compare
 * with it rather than test for presence.
 */
export const InsightUnit = ['pct', 'rial', 'days', 'months', 'count', 'ratio', 'none'] as const;
export type InsightUnit = (typeof InsightUnit)[number];

/**
 * 'installment' and 'installments' are two different members. Mixing them up still compiles, so
 * check which one is meant when adding a case.
 */
export const VarnuInsightCta = [
  'account',
  'assets',
  'bankSms',
  'budget',
  'c2c',
  'categories',
  'cheque',
  'explain',
  'installment',
  'installments',
  'karnameh',
  'narrativeMonth',
  'narrativeWeek',
  'profile',
  'recovery',
  'talab',
  'tidy',
  'uncategorized',
] as const;
export type VarnuInsightCta = (typeof VarnuInsightCta)[number];

export const VarnuStoryKind = ['alert', 'article', 'discovery', 'insight', 'pishrafte'] as const;
export type VarnuStoryKind = (typeof VarnuStoryKind)[number];

/**
 * Has no name in common with InsightTone: 'danger' and 'warning' stand here, 'alert' and 'warn'
 * there. A tone crossing from one to the other must be translated.
 */
export const VarnuStoryTone = ['danger', 'neutral', 'success', 'warning'] as const;
export type VarnuStoryTone = (typeof VarnuStoryTone)[number];

export const VarnuStoryTrend = ['down', 'up'] as const;
export type VarnuStoryTrend = (typeof VarnuStoryTrend)[number];

/**
 * Four of the five story kinds recur here as groups, but 'insight' does not. A VarnuStoryKind
 * therefore can't be used as a group id as it stands; an insight has to be given one of the other
 * groups.
 */
export const VarnuStoryGroupId = [
  'alert',
  'article',
  'debt',
  'discovery',
  'due',
  'goal',
  'income',
  'karnameh',
  'month',
  'pishrafte',
  'suggestion',
  'today',
  'upcoming',
  'wealth',
  'week',
] as const;
export type VarnuStoryGroupId = (typeof VarnuStoryGroupId)[number];

export const VarnuStoryFrame = ['benefit', 'fact', 'plan', 'why'] as const;
export type VarnuStoryFrame = (typeof VarnuStoryFrame)[number];

export const VarnuStoryTier = ['article', 'discovery', 'important', 'pishrafte', 'useful'] as const;
export type VarnuStoryTier = (typeof VarnuStoryTier)[number];

export const SpendNature = ['assetMove', 'consumption', 'debtMove', 'dueStream', 'passThrough', 'spike'] as const;
export type SpendNature = (typeof SpendNature)[number];

/**
 * Alphabetical, so the index is no measure of severity: 'risk' comes before 'watch'.
 */
export const BiteTone = ['neutral', 'ok', 'risk', 'watch'] as const;
export type BiteTone = (typeof BiteTone)[number];

export const NextIncomeSource = ['history', 'monthEnd', 'payday', 'recurring'] as const;
export type NextIncomeSource = (typeof NextIncomeSource)[number];

/**
 * Coarser than SpendNature. 'consumption', 'assetMove' and 'passThrough' are spelled alike in
 * both, but 'debtStream' exists only here, and 'debtMove', 'dueStream' and 'spike' only there.
 * Those three need an explicit bucket, and a nature added there needs one too.
 */
export const NatureBucket = ['consumption', 'assetMove', 'debtStream', 'passThrough'] as const;
export type NatureBucket = (typeof NatureBucket)[number];

export const TodayTaskKind = [
  'dueSoon',
  'goalBehind',
  'helpful',
  'smsImport',
  'uncategorized',
  'unknownSenders',
] as const;
export type TodayTaskKind = (typeof TodayTaskKind)[number];

export const ScrollMomentKind = [
  'bigDay',
  'concentration',
  'deficit',
  'rhythm',
  'savingsRate',
  'spendDown',
  'spendUp',
] as const;
export type ScrollMomentKind = (typeof ScrollMomentKind)[number];
