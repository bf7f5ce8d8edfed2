export const AssistantNeedType = ['number', 'money', 'choice', 'bool'] as const;
export type AssistantNeedType = (typeof AssistantNeedType)[number];

export const FinancialFactType = ['bool', 'choice', 'money', 'number'] as const;
export type FinancialFactType = (typeof FinancialFactType)[number];

export const InlineKind = ['bold', 'code', 'plain'] as const;
export type InlineKind = (typeof InlineKind)[number];

export const AssistantSparkTone = ['hero', 'surface'] as const;
export type AssistantSparkTone = (typeof AssistantSparkTone)[number];
