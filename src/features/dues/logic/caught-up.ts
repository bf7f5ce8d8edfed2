// Whether everything is in time. It is said only when it is known.
import type { UpcomingDues } from '#core/live/upcoming-dues.ts';
import { isOverdue } from '#core/model/due.ts';
import type { When } from '#core/model/jalali.ts';

/** @param overdueDebts they have no place in the calendar; undefined while they are being read */
export const isCaughtUp = (
  { dues, state }: UpcomingDues,
  overdueDebts: readonly unknown[] | undefined,
  today: When,
): boolean =>
  state === 'known' && dues.length > 0 && !dues.some((due) => isOverdue(due, today)) && overdueDebts?.length === 0;
