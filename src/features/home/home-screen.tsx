// The first page: what the household has, account by account, and the latest transactions.
import { useAtomValue } from 'jotai';
import { AccountsSection } from '#features/accounts/index.ts';
import { NeedAskCard, needAskCategoriesProvider } from '#features/categories/index.ts';
import { BalanceCard } from './balance-card.tsx';
import { HomeGreetingHeader } from './greeting-header.tsx';
import { LatestTransactions } from './latest-transactions.tsx';

/**
 * Stacks the sections in one column; each fetches its own data, so nothing is passed down except
 * the categories that need an answer. Their card is left out while there are none, which also
 * avoids a double gap.
 */
export function HomeScreen() {
  const unclear = useAtomValue(needAskCategoriesProvider);
  return (
    <div className="flex flex-col gap-20 px-16 pt-safe-16 pb-safe-24">
      <HomeGreetingHeader />
      <BalanceCard />
      <AccountsSection />
      {unclear.length > 0 && <NeedAskCard categories={unclear} />}
      <LatestTransactions />
    </div>
  );
}
