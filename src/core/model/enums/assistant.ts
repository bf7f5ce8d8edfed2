// The assistant and what it knows of the household.
import type { Codes } from './codes.ts';

export const AssistantNeedType = ['number', 'money', 'choice', 'bool'] as const;
export type AssistantNeedType = (typeof AssistantNeedType)[number];

export const FinancialFactType = ['bool', 'choice', 'money', 'number'] as const;
export type FinancialFactType = (typeof FinancialFactType)[number];

export const HousingStatus = ['tenant', 'owner', 'family', 'other'] as const;
export type HousingStatus = (typeof HousingStatus)[number];

export const HouseholdRole = ['single', 'head'] as const;
export type HouseholdRole = (typeof HouseholdRole)[number];

export const IncomeSource = ['salaried', 'freelancer', 'business', 'retired', 'studentNone', 'mixed'] as const;
export type IncomeSource = (typeof IncomeSource)[number];
export const incomeSourceCodes: Codes<IncomeSource> = {
  salaried: 'salaried',
  freelancer: 'freelancer',
  business: 'business',
  retired: 'retired',
  studentNone: 'student_none',
  mixed: 'mixed',
};

export const FactsAskMode = ['firstTime', 'none', 'stale'] as const;
export type FactsAskMode = (typeof FactsAskMode)[number];

export const InlineKind = ['bold', 'code', 'plain'] as const;
export type InlineKind = (typeof InlineKind)[number];

export const AssistantSparkTone = ['hero', 'surface'] as const;
export type AssistantSparkTone = (typeof AssistantSparkTone)[number];
