// Which accounts the list shows.
import { startOfDay } from '#core/model/day-number.ts';
import type { UserStatusFilter } from '#core/model/enums.ts';
import type { Query } from '#core/network/index.ts';
import { filterBy } from '../../common/index.ts';

export interface UserFilter {
  /**
   * Turns into a condition on the account, a parameter of its own, or nothing, depending on the
   * value.
   */
  readonly status: UserStatusFilter;
  readonly roleId: string | null;
  /** How the person came to know the app. */
  readonly source: string | null;
  /**
   * Either end may be null, which leaves that side of the range open.
   */
  readonly joinedFrom: Date | null;
  readonly joinedTo: Date | null;
}

/**
 * Adds no condition: with an empty search, the query asks for nothing but the role to come along.
 */
export const everybody: UserFilter = { status: 'all', roleId: null, source: null, joinedFrom: null, joinedTo: null };

/**
 * A status that is not listed here adds no condition on this field. The values are strings, so
 * "false" still counts as present when the query is put together.
 */
const isEnabled: Readonly<Partial<Record<UserStatusFilter, string>>> = { active: 'true', disabled: 'false' };

/** The end of the day, so that whoever joined on it is among them. */
const endOf = (day: Date) => new Date(+startOfDay(day, 1) - 1).toISOString();

/**
 * Builds the query from the parts that are set; spreading null, false or an empty string adds
 * nothing. Both dates share one range, so one of them is enough for it to be sent.
 */
export function userQuery({ status, roleId, source, joinedFrom, joinedTo }: UserFilter, sought: string): Query {
  const enabled = isEnabled[status];
  return {
    ...(enabled && filterBy('enabled', 'eq', enabled)),
    ...(sought && filterBy('firstName,lastName,mobile,email', 'like', sought)),
    ...(roleId && filterBy('roleId', 'eq', roleId)),
    ...(source && filterBy('manbaAshnaei', 'eq', source)),
    ...((joinedFrom || joinedTo) &&
      filterBy(
        'createdAt',
        'range',
        joinedFrom ? startOfDay(joinedFrom).toISOString() : '',
        joinedTo ? endOf(joinedTo) : '',
      )),
    preloads: 'role',
    ...(status === 'neverLoggedIn' && { neverLoggedIn: 'true' }),
  };
}
