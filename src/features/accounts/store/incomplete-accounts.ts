// Accounts of which something is missing that the person may still want to fill in.
import { atom } from 'jotai';
import { appStore } from '#core/state/app-store.ts';
import { isAccountComplete } from '../logic/completion.ts';
import { openAccountCompletion } from '../views/open-account-completion.ts';
import { declinedCompletionsProvider } from './declined-completions.ts';
import { visibleAccountsProvider } from './lists.ts';

export const incompleteAccountsProvider = atom((get) => {
  const declined = get(declinedCompletionsProvider);
  return get(visibleAccountsProvider).filter((account) => !isAccountComplete(account) && !declined.has(account.id));
});

/** Asks for what is missing of the first of them. */
export async function completeNextAccount() {
  const [next] = appStore().get(incompleteAccountsProvider);
  if (next) await openAccountCompletion(next.id);
}
