// How a list is narrowed down on the server: q[FIELD]=OPERATOR//VALUE//VALUE.
import type { FilterOp } from '#core/model/enums.ts';
import type { Query } from '#core/network/index.ts';

/** @param field several, joined by commas, are searched as one */
export const filterBy = (field: string, operator: FilterOp, ...values: readonly string[]): Query => ({
  [`q[${field}]`]: [operator, ...values].join('//'),
});
