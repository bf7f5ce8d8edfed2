// Insights, advice and stories.
import type { Codes } from './codes.ts';

export const DomainState = ['unaware', 'discovered', 'tried', 'active', 'power', 'abandoned', 'dismissed'] as const;
export type DomainState = (typeof DomainState)[number];

export const UserStage = ['off', 'on', 'settled'] as const;
export type UserStage = (typeof UserStage)[number];

export const HelpfulKind = ['ask', 'offer', 'show'] as const;
export type HelpfulKind = (typeof HelpfulKind)[number];

export const HelpfulTier = ['t1', 't2', 't3'] as const;
export type HelpfulTier = (typeof HelpfulTier)[number];

export const AmountBucket = ['big', 'mid', 'small'] as const;
export type AmountBucket = (typeof AmountBucket)[number];

export const HelpfulSurface = ['home'] as const;
export type HelpfulSurface = (typeof HelpfulSurface)[number];

export const InsightVote = ['up', 'down'] as const;
export type InsightVote = (typeof InsightVote)[number];

export const InsightFeedbackReason = ['wrong', 'notUseful', 'knew'] as const;
export type InsightFeedbackReason = (typeof InsightFeedbackReason)[number];
export const insightFeedbackCodes: Codes<InsightFeedbackReason> = {
  wrong: 'wrong',
  notUseful: 'not_useful',
  knew: 'knew',
};

export const HelpfulClass = ['critical', 'useful', 'discovery', 'promotional'] as const;
export type HelpfulClass = (typeof HelpfulClass)[number];

export const AssistantAdviceActionKind = ['ask', 'draft', 'link'] as const;
export type AssistantAdviceActionKind = (typeof AssistantAdviceActionKind)[number];

export const C2cLabel = ['self', 'expense', 'dong'] as const;
export type C2cLabel = (typeof C2cLabel)[number];

export const InsightConfidence = ['high', 'low', 'medium'] as const;
export type InsightConfidence = (typeof InsightConfidence)[number];

export const FinancialProfileKind = ['fixed', 'freelance', 'student', 'family', 'retired', 'unknown'] as const;
export type FinancialProfileKind = (typeof FinancialProfileKind)[number];

export const InsightTone = ['alert', 'warn', 'info', 'positive'] as const;
export type InsightTone = (typeof InsightTone)[number];

export const InsightUnit = ['pct', 'rial', 'days', 'months', 'count', 'ratio', 'none'] as const;
export type InsightUnit = (typeof InsightUnit)[number];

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

export const VarnuStoryTone = ['danger', 'neutral', 'success', 'warning'] as const;
export type VarnuStoryTone = (typeof VarnuStoryTone)[number];

export const VarnuStoryTrend = ['down', 'up'] as const;
export type VarnuStoryTrend = (typeof VarnuStoryTrend)[number];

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

export const VarnuAdviceKind = [
  'askMoveDue',
  'assetCover',
  'backToUsual',
  'cancelSubscriptions',
  'capBudget',
  'emergencyBuffer',
  'halveHabit',
  'horizon',
  'idleCash',
  'moveFromAccount',
  'saveIncomeShare',
  'trimCategory',
] as const;
export type VarnuAdviceKind = (typeof VarnuAdviceKind)[number];

export const VarnuIncomeRhythm = ['irregular', 'regular', 'unknown'] as const;
export type VarnuIncomeRhythm = (typeof VarnuIncomeRhythm)[number];

export const VarnuStoryTier = ['article', 'discovery', 'important', 'pishrafte', 'useful'] as const;
export type VarnuStoryTier = (typeof VarnuStoryTier)[number];

export const VarnuStoryArt = [
  'adviceOutcome',
  'alarmNote',
  'announcement',
  'annualUpcoming',
  'assetDonut',
  'balanceDrift',
  'bankFees',
  'bigDay',
  'budgetPace',
  'buildRate',
  'building',
  'c2cUnknown',
  'cashShort',
  'categorySuggest',
  'cheque',
  'chequeClash',
  'chequeIncoming',
  'concentration',
  'covered',
  'creeping',
  'crest',
  'criticalDay',
  'dataGaps',
  'deficit',
  'digest',
  'dong',
  'dsrScale',
  'duesHeat',
  'dupSubs',
  'duplicateTx',
  'emergencyJar',
  'goalBehind',
  'goalReached',
  'goalRing',
  'habitRow',
  'hadafDue',
  'hiddenApr',
  'hoshdar',
  'idea',
  'incomeSources',
  'incomeWave',
  'installment',
  'installmentDetected',
  'lastLink',
  'loanFree',
  'medal',
  'meltingCoin',
  'milestone',
  'monitorDigest',
  'monthClose',
  'mood',
  'natureMix',
  'needWant',
  'netWorth',
  'outlier',
  'overdue',
  'overflowJar',
  'paydayBurst',
  'payoffOrder',
  'planSplit',
  'priceDip',
  'priceVolume',
  'rankUp',
  'realNetWorth',
  'realRaise',
  'receivables',
  'recurringDue',
  'recurringSuggest',
  'reminderDue',
  'rentHouse',
  'rhythm',
  'runway',
  'safeWallet',
  'savingsJar',
  'seasonUpcoming',
  'security',
  'shortfall',
  'smsInbox',
  'spendDown',
  'spendUp',
  'staleAccount',
  'streak',
  'targetJump',
  'unknownSenders',
  'untagged',
  'weekFlow',
  'weekend',
  'whereWent',
  'windfall',
  'wrongAccount',
  'yearlyHabit',
] as const;
export type VarnuStoryArt = (typeof VarnuStoryArt)[number];

export const VarnuDiscoveryArt = [
  'barsPanel',
  'bellClock',
  'book',
  'calendarBell',
  'cards',
  'chat',
  'cheque',
  'coins',
  'cycle',
  'gauge',
  'jar',
  'receipt',
  'smsToRows',
  'sortedChips',
  'split',
  'target',
] as const;
export type VarnuDiscoveryArt = (typeof VarnuDiscoveryArt)[number];

export const VarnuSlideLayout = [
  'art',
  'article',
  'countdown',
  'discovery',
  'medallion',
  'monthClose',
  'mood',
  'number',
  'pishrafte',
  'ring',
  'safe',
  'task',
  'week',
] as const;
export type VarnuSlideLayout = (typeof VarnuSlideLayout)[number];

export const SalnamehOccasion = ['anniversary', 'nowruz'] as const;
export type SalnamehOccasion = (typeof SalnamehOccasion)[number];

export const SpendNature = ['assetMove', 'consumption', 'debtMove', 'dueStream', 'passThrough', 'spike'] as const;
export type SpendNature = (typeof SpendNature)[number];

export const BiteTone = ['neutral', 'ok', 'risk', 'watch'] as const;
export type BiteTone = (typeof BiteTone)[number];

export const NextIncomeSource = ['history', 'monthEnd', 'payday', 'recurring'] as const;
export type NextIncomeSource = (typeof NextIncomeSource)[number];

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

export const TodayTaskAction = ['editTransaction', 'openHadaf', 'route'] as const;
export type TodayTaskAction = (typeof TodayTaskAction)[number];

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
