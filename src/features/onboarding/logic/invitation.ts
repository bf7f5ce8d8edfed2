// The invitation to install the app: put off, it rests a week, then a month, and then for good.
import { dayMs } from '#core/model/day-number.ts';

const restDays = [7, 30];

export interface Invitation {
  readonly dismissals: number;
  /** In epoch milliseconds. */
  readonly restsUntil: number;
  readonly isOver: boolean;
}

export const isInvited = ({ restsUntil, isOver }: Invitation, now: number) => !isOver && now >= restsUntil;

export function afterDismissal({ dismissals, restsUntil }: Invitation, now: number): Invitation {
  const days = restDays[dismissals];
  return {
    dismissals: dismissals + 1,
    restsUntil: days === undefined ? restsUntil : now + days * dayMs,
    isOver: days === undefined,
  };
}
