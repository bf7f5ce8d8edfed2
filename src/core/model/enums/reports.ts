// Reports and exported files.

export const ExportFormat = ['excel', 'pdf'] as const;
export type ExportFormat = (typeof ExportFormat)[number];

/**
 * 'custom' carries no dates itself, so whoever passes it on has to supply the bounds separately. A
 * switch over the presets can't derive a range from that name alone.
 */
export const ExportRangePreset = [
  'thisMonth',
  'lastWeek',
  'lastMonth',
  'last3Months',
  'last6Months',
  'thisYear',
  'all',
  'custom',
] as const;
export type ExportRangePreset = (typeof ExportRangePreset)[number];

export const ReportRowTone = ['expense', 'income'] as const;
export type ReportRowTone = (typeof ReportRowTone)[number];

/**
 * Includes both members of ReportRowTone, so a row's tone fits here, while 'net' and 'neutral'
 * have no counterpart among the rows.
 */
export const ReportStatTone = ['expense', 'income', 'net', 'neutral'] as const;
export type ReportStatTone = (typeof ReportStatTone)[number];

export const CategoryReportPeriod = ['month', 'quarter', 'year'] as const;
export type CategoryReportPeriod = (typeof CategoryReportPeriod)[number];

export const CategoryReportChart = ['bars', 'donut'] as const;
export type CategoryReportChart = (typeof CategoryReportChart)[number];

export const ReportMetric = ['expense', 'income'] as const;
export type ReportMetric = (typeof ReportMetric)[number];

export const BreakdownDimension = ['category', 'account', 'paymentMethod'] as const;
export type BreakdownDimension = (typeof BreakdownDimension)[number];

export const CategoryGrouping = ['parentsOnly', 'all'] as const;
export type CategoryGrouping = (typeof CategoryGrouping)[number];

/**
 * The shared index re-exports this module and insights.ts with `export *`, so an exported name
 * must be unique across those modules; a second InsightKind there would clash with this one.
 */
export const InsightKind = ['biggestDay', 'monthOverMonth', 'noSpendDays', 'recordHigh', 'topCategory'] as const;
export type InsightKind = (typeof InsightKind)[number];

/**
 * Shares 'thisMonth', 'last3Months' and 'last6Months' with ExportRangePreset, but 'yearToDate' is
 * not in that set, which has 'thisYear'.
 */
export const AdvisorPeriod = ['thisMonth', 'last3Months', 'last6Months', 'yearToDate', 'last12Months'] as const;
export type AdvisorPeriod = (typeof AdvisorPeriod)[number];

/**
 * Shorter names than in AdvisorPeriod: 'last3' here, 'last3Months' there. Only 'yearToDate' is the
 * same in both, so the other ranges need a mapping.
 */
export const StoryRangeKind = ['week', 'month', 'last3', 'last6', 'yearToDate', 'last12'] as const;
export type StoryRangeKind = (typeof StoryRangeKind)[number];

export const ChapterRole = ['best', 'current', 'ordinary', 'peak'] as const;
export type ChapterRole = (typeof ChapterRole)[number];

export const MomentTone = ['gold', 'info', 'negative', 'positive', 'warning'] as const;
export type MomentTone = (typeof MomentTone)[number];
