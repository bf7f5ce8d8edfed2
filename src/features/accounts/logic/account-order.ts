// The order in which accounts are shown: what waits for the person and then the last change, or as they arranged them.
import { textListOf, textOrNull } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';

const changedAt = ({ updatedAt }: HesabBanki) => Date.parse(updatedAt ?? '') || 0;

/** @param waiting the messages of its bank that nobody has recorded yet, by the id of an account */
export const accountsInOrder = (
  accounts: readonly HesabBanki[],
  waiting: ReadonlyMap<string, number>,
): readonly HesabBanki[] =>
  accounts.toSorted((a, b) => Number(waiting.has(b.id)) - Number(waiting.has(a.id)) || changedAt(b) - changedAt(a));

/** @param ids those of this morning; what is new since then comes first */
export const asThisMorning = (accounts: readonly HesabBanki[], ids: readonly string[]): readonly HesabBanki[] =>
  accounts.toSorted((a, b) => ids.indexOf(a.id) - ids.indexOf(b.id));

/** The accounts that the settings of a home card name; older settings name a single one. */
export function chosenAccountIds({ accountIds, accountId }: Doc): readonly string[] {
  const chosen = textListOf(accountIds);
  return chosen.length > 0 ? chosen : [textOrNull(accountId)].filter((id) => id !== null);
}

/** Those of the ids that still exist, in their order. */
export const accountsWithIds = (accounts: readonly HesabBanki[], ids: readonly string[]): readonly HesabBanki[] =>
  ids.flatMap((id) => accounts.find((account) => account.id === id) ?? []);

export interface AccountArrangement {
  /** Every account. */
  readonly order: readonly string[];
  readonly chosen: ReadonlySet<string>;
}

export function arrangementOf(accounts: readonly HesabBanki[], ids: readonly string[]): AccountArrangement {
  const chosen = accountsWithIds(accounts, ids).map(({ id }) => id);
  return { order: [...new Set([...chosen, ...accounts.map(({ id }) => id)])], chosen: new Set(chosen) };
}

/** A newly chosen account joins the end of those chosen before; one that is left out stays where it is. */
export function toggleAccount({ order, chosen }: AccountArrangement, id: string): AccountArrangement {
  if (chosen.has(id)) return { order, chosen: new Set([...chosen].filter((other) => other !== id)) };
  const others = order.filter((other) => other !== id);
  const place = others.filter((other) => chosen.has(other)).length;
  return { order: others.toSpliced(place, 0, id), chosen: new Set([...chosen, id]) };
}

/** Whoever moves accounts without having chosen any wants to see all of them in that order. */
export const reorderAccounts = ({ chosen }: AccountArrangement, order: readonly string[]): AccountArrangement => ({
  order,
  chosen: chosen.size > 0 ? chosen : new Set(order),
});

export const arrangedIds = ({ order, chosen }: AccountArrangement): readonly string[] =>
  order.filter((id) => chosen.has(id));
