/**
 * Declares two sets of value types with the same four members, so their unions are assignable to
 * each other; only the order of the lists differs.
 */
export const AssistantNeedType = ['number', 'money', 'choice', 'bool'] as const;
export type AssistantNeedType = (typeof AssistantNeedType)[number];

export const FinancialFactType = ['bool', 'choice', 'money', 'number'] as const;
export type FinancialFactType = (typeof FinancialFactType)[number];
