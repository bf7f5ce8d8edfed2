// The caps that a budget had, has and is planned to have.
import { serverSnapshots } from '#core/live/server-snapshot.ts';
import { everYm } from '#core/model/budgets/year-month.ts';
import { docOf, wholeOrZero } from '#core/model/json.ts';
import { readAmount } from '#core/model/money.ts';
import { apiPath, guardApiCall } from '#core/network/index.ts';

export interface PastCap {
  readonly amount: number;
  readonly isActive: boolean;
  readonly effectiveFromYm: number;
  /** Null: until further notice. */
  readonly effectiveToYm: number | null;
  readonly isCurrent: boolean;
}

function readCap(row: unknown): PastCap {
  const { amount, isActive, effectiveFromYm, effectiveToYm, isCurrent } = docOf(row);
  return {
    amount: readAmount(amount),
    isActive: isActive !== false,
    effectiveFromYm: wholeOrZero(effectiveFromYm) || everYm,
    effectiveToYm: wholeOrZero(effectiveToYm) || null,
    isCurrent: isCurrent === true,
  };
}

/** By the id of the budget; the oldest first. */
export const capHistoryOf = serverSnapshots((id) => ({
  load: (client) =>
    guardApiCall(
      (answer) => (Array.isArray(answer) ? answer.map(readCap) : []),
      () => client.get(apiPath`/transaction-budget/${id}/history`),
    ),
  freshFor: 0,
}));
