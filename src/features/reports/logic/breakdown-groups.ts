// The few groups into which a chart divides a month; what is small is told together.
import type { SpendingBreakdown, SpendingGroup } from '#features/transactions/index.ts';

export interface ShownGroup {
  /** Of the categories, accounts or ways to pay that it stands for; null for transactions without one. */
  readonly keys: readonly (string | null)[];
  readonly amount: number;
  readonly share: number;
  /** Stands for all that is too small to be shown alone. */
  readonly isRest: boolean;
}

export function shownGroups({ groups }: SpendingBreakdown, mostAlone = 5): readonly ShownGroup[] {
  const alone = groups
    .slice(0, mostAlone)
    .map(({ key, amount, share }) => ({ keys: [key], amount, share, isRest: false }));
  const rest = groups.slice(mostAlone);
  const sumOf = (part: (group: SpendingGroup) => number) => rest.reduce((sum, group) => sum + part(group), 0);
  return rest.length === 0
    ? alone
    : [
        ...alone,
        {
          keys: rest.map(({ key }) => key),
          amount: sumOf(({ amount }) => amount),
          share: sumOf(({ share }) => share),
          isRest: true,
        },
      ];
}
