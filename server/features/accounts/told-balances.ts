// What banks said last of a household's accounts, as the phones that read messages reported it.
import type { ToldBalance } from '#core/model/insights/balance-drift.ts';
import { docOf, textOf } from '#core/model/json.ts';
import type { Household } from '#server/people/household.ts';

export const toldBalancesOf = (
  { settingOf }: Pick<Household, 'settingOf'>,
  accounts: readonly { readonly id: string }[],
): readonly ToldBalance[] =>
  accounts.flatMap(({ id: accountId }) => {
    const { balanceRial, at } = docOf(settingOf(`reported-balance/${accountId}`));
    return typeof balanceRial === 'number' ? { accountId, rials: balanceRial, at: Date.parse(textOf(at)) } : [];
  });
