// The first page: the balance of all accounts, the way to a new transaction and the latest ones.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { AppButton } from '#core/ui/app-button.tsx';
import { openTransactionForm } from '#features/transactions/index.ts';
import { BalanceCard } from './balance-card.tsx';
import { LatestTransactions } from './latest-transactions.tsx';

export function HomeScreen() {
  const t = useTexts();
  const name = useAtomValue(signedInUserProvider)?.firstName;
  const permissions = useAtomValue(permissionSetProvider);
  return (
    <div className="flex flex-col gap-20 px-16 pt-safe-16 pb-safe-24">
      <h1 className="text-headline-small font-bold">
        {name ? t(`سلام ${name}`, `Hello ${name}`, `مرحباً ${name}`) : t('خانه', 'Home', 'الرئيسية')}
      </h1>
      <BalanceCard />
      {permissions.allows('transaction_create') && (
        <AppButton
          fullWidth
          icon="add"
          label={t('تراکنش جدید', 'New transaction', 'معاملة جديدة')}
          onPress={() => void openTransactionForm()}
          size="lg"
        />
      )}
      <LatestTransactions />
    </div>
  );
}
