// How many people there are, and how they come and go.
import { atom } from 'jotai';
import { docOf, roundedOrZero } from '#core/model/json.ts';
import { lenient, whole } from '#core/model/lenient-fields.ts';
import { record } from '#core/model/record.ts';
import { countersOf } from '../../common/index.ts';

const UserCounts = record('UserCounts', {
  total: whole(),
  active: whole(),
  disabled: whole(),
  newLast30: whole(),
  activeLast30: whole(),
  neverLoggedIn: whole(),
  /** By the name of the role, the largest first. */
  byRole: lenient((value) =>
    Object.entries(docOf(value))
      .map(([name, count]) => [name, roundedOrZero(count)] as const)
      .toSorted(([, one], [, other]) => other - one),
  ),
});
export type UserCounts = ReturnType<typeof UserCounts.read>;

/** Undefined while nothing is known. */
export const userCountsProvider = atom((get) => {
  const { value } = get(countersOf('/user/stats', 'user'));
  return value && UserCounts.read(value);
});
