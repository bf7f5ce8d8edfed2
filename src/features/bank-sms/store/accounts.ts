// The accounts whose banks write messages, and those of them that nobody reads yet.
import { atom } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import type { AccountMessages } from '#core/navigation/index.ts';
import { smsOnboardedProvider } from '#core/state/choices.ts';
import { declinedSuggestions } from '#core/state/declined-suggestions.ts';
import { collections } from '#core/storage/index.ts';
import { bankAccountsProvider } from '#features/accounts/index.ts';
import { smsAccessProvider } from './access.ts';
import { inboxMessagesProvider } from './inbox.ts';
import { linkedAccountIdsProvider } from './senders.ts';

/** Cash has no bank that would write. */
export const accountsAtBanksProvider = atom((get) => get(bankAccountsProvider).filter(({ noe }) => noe !== 'cash'));

/** False while the household may have some that this phone has not heard of yet. */
export const areAccountsKnownProvider = atom(
  (get) => get(collections['hesab-banki'].listProvider) !== undefined && get(firstFetchProvider) !== 'running',
);

/** The person said that their banks send none. */
export const declinedLinksProvider = declinedSuggestions('sms.link');

/** Empty until the senders are read, and where no messages can be read at all. */
export const unlinkedAccountsProvider = atom((get) => {
  if (!get(smsAccessProvider).isSupported) return [];
  const linked = get(linkedAccountIdsProvider);
  const declined = get(declinedLinksProvider);
  return linked ? get(accountsAtBanksProvider).filter(({ id }) => !linked.has(id) && !declined.has(id)) : [];
});

/** Who put off the whole of it is asked by the first steps on home, and not once more for each account. */
export const areMessagesReadProvider = atom(
  (get) => get(smsOnboardedProvider) || (get(linkedAccountIdsProvider)?.size ?? 0) > 0,
);

/** What the card of an account tells of its messages. */
export const messagesOfAccountsProvider = atom((get): AccountMessages => {
  const open = get(inboxMessagesProvider)?.filter(({ isRecorded }) => !isRecorded) ?? [];
  const mayLink = get(areMessagesReadProvider) && get(permissionSetProvider).allows('hesab_banki_update');
  return {
    waiting: new Map(
      Array.from(
        Map.groupBy(open, ({ accountId }) => accountId),
        ([id, { length }]) => [id, length],
      ),
    ),
    unlinked: new Set(mayLink ? get(unlinkedAccountsProvider).map(({ id }) => id) : []),
  };
});
