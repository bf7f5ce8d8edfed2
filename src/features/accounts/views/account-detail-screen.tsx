// The page of one account: what it holds, what is missing of it, and what other features know of it.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { firstFetchProvider } from '#core/live/first-fetch.ts';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { Slot, usePage } from '#core/navigation/index.ts';
import { collections } from '#core/storage/index.ts';
import { NotFoundPage } from '#core/ui/pages/page-top-bar.tsx';
import { bankAccountsByIdProvider } from '../store/lists.ts';
import { AccountHeader } from './account-header.tsx';
import { AccountQuestionCard } from './account-question-card.tsx';

export function AccountDetailScreen() {
  const { params } = usePage();
  // Asked of the collection itself, because bankAccountsProvider turns an unread list into an
  // empty one and the two could no longer be told apart.
  const isRead = useAtomValue(collections['hesab-banki'].listProvider) !== undefined;
  // An account missing from this device may still arrive with the first fetch, so until that ends
  // the page shows loading instead of not found.
  const isFetching = useAtomValue(firstFetchProvider) === 'running';
  // Uses the full map, not the visible accounts, so an account whose deletion still waits for its
  // undo keeps its page.
  const account = useAtomValue(bankAccountsByIdProvider).get(params.id ?? '');
  return account ? <AccountPage account={account} /> : <NotFoundPage loading={!isRead || isFetching} />;
}

/**
 * The question card is left out for those who may not update accounts. Both slots receive the same
 * live record.
 */
function AccountPage({ account }: { account: HesabBanki }) {
  const mayEdit = useAtomValue(permissionSetProvider).allows('hesab_banki_update');
  return (
    <>
      <AccountHeader account={account} />
      <div className="flex flex-col gap-16 px-16 pt-24 pb-safe-24">
        {mayEdit && <AccountQuestionCard account={account} />}
        <Slot account={account} name="accountMessages" />
        <Slot account={account} name="accountTransactions" />
      </div>
    </>
  );
}
