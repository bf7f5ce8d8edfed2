// Cheques, debts and other obligations with a date.
import type { Codes } from './codes.ts';

/**
 * Holds 'aghsat', 'chek' and 'recurring' from ObligationKind but not 'talab', so an obligation's
 * kind can't be passed on as a calendar kind before that case is handled.
 */
export const CalendarEventKind = ['aghsat', 'chek', 'buildingCharge', 'hadaf', 'recurring', 'reminder'] as const;
export type CalendarEventKind = (typeof CalendarEventKind)[number];

export const ChekQuestion = ['account', 'cleared', 'overdue'] as const;
export type ChekQuestion = (typeof ChekQuestion)[number];

export const RecurringPayResult = ['alreadyExists', 'created', 'skipped'] as const;
export type RecurringPayResult = (typeof RecurringPayResult)[number];

export const RecurringQuestion = ['match', 'stillPaying'] as const;
export type RecurringQuestion = (typeof RecurringQuestion)[number];

export const TalabPayResult = ['created', 'exceeds'] as const;
export type TalabPayResult = (typeof TalabPayResult)[number];

export const TalabQuestion = ['dueDate', 'match', 'overdue'] as const;
export type TalabQuestion = (typeof TalabQuestion)[number];

/**
 * obligationPaths must have an entry for each member, so a new kind fails to compile until it gets
 * a path. Build paths from the mapped text, not from the kind: 'recurring' becomes
 * 'recurring-transaction', while the other three map to themselves.
 */
export const ObligationKind = ['chek', 'aghsat', 'talab', 'recurring'] as const;
export type ObligationKind = (typeof ObligationKind)[number];
/** The part of the server's paths that names each kind. */
export const obligationPaths: Codes<ObligationKind> = {
  chek: 'chek',
  aghsat: 'aghsat',
  talab: 'talab',
  recurring: 'recurring-transaction',
};
