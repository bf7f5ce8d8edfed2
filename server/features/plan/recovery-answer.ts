// What a goal and a budget answer alike when somebody asks for a way back.
import type { Recovery, RecoveryOption } from '#core/model/plan/recovery.ts';

/** One without a figure or a day of its own lacks it. */
export type Way = Pick<RecoveryOption, 'kind' | 'title' | 'text' | 'tradeOff' | 'confirm'> & Partial<RecoveryOption>;

export const recoveryAnswer = (
  subject: Recovery['subject'],
  ways: readonly (Way | false | null | undefined)[] = [],
  honesty: readonly string[] = [],
): Recovery => ({
  subject,
  options: ways.flatMap((way) => (way ? { effectRial: null, monthlyRial: null, deadline: null, ...way } : [])),
  honesty,
});
