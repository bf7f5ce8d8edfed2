// The closed sets of names that several rooms share or that are stored and sent, in their fixed order. A set that only
// one widget or module needs stands there.
export * from './enums/app.ts';
export * from './enums/assets.ts';
export * from './enums/assistant.ts';
export * from './enums/bank-sms.ts';
export * from './enums/design.ts';
export * from './enums/dues.ts';
export * from './enums/groups.ts';
export * from './enums/home.ts';
export * from './enums/insights.ts';
export * from './enums/installments.ts';
export * from './enums/ledger.ts';
export * from './enums/onboarding.ts';
export * from './enums/plan.ts';
export * from './enums/reminders.ts';
export * from './enums/reports.ts';
export * from './enums/rewards.ts';
export * from './enums/staff.ts';
