// The first page: what the household has, account by account, and the latest transactions.
import { useAtomValue } from 'jotai';
import { looksUnnamed } from '#core/auth/index.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { AccountsSection } from '#features/accounts/index.ts';
import { BalanceCard } from './balance-card.tsx';
import { LatestTransactions } from './latest-transactions.tsx';

export function HomeScreen() {
  const t = useTexts();
  const name = useAtomValue(signedInUserProvider)?.firstName ?? '';
  return (
    <div className="flex flex-col gap-20 px-16 pt-safe-16 pb-safe-24">
      <h1 className="text-headline-small font-bold">
        {looksUnnamed(name) ? t('خانه', 'Home', 'الرئيسية') : t(`سلام ${name}`, `Hello ${name}`, `مرحباً ${name}`)}
      </h1>
      <BalanceCard />
      <AccountsSection />
      <LatestTransactions />
    </div>
  );
}
