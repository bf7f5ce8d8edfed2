// Accounts: where a household's money lies, and how much of it.
import type { Feature } from '#core/navigation/index.ts';
import { openAccountForm } from './views/open-account-form.tsx';

export const feature: Feature = {
  pages: {
    'account-detail': () => import('./views/account-detail-screen.tsx').then((module) => module.AccountDetailScreen),
  },
  editors: { 'hesab-banki': (account) => openAccountForm({ account }) },
};

export { accountColor } from './logic/account-color.ts';
export { type BankType, bankLabel, detectBank } from './logic/banks.ts';
export { accountBalancesProvider, totalBalanceProvider } from './store/balances.ts';
export { hideBalanceProvider } from './store/hidden-amounts.ts';
export { accountsLoadingProvider } from './store/home-card.ts';
export { completeNextAccount, incompleteAccountsProvider } from './store/incomplete-accounts.ts';
export { bankAccountsByIdProvider, bankAccountsProvider } from './store/lists.ts';
export { AccountPickerField } from './views/account-picker-field.tsx';
export { AccountsSection } from './views/accounts-section.tsx';
export { BankLogo } from './views/bank-logo.tsx';
export { showBankPicker } from './views/bank-picker-sheet.tsx';
export { openAccountForm } from './views/open-account-form.tsx';
export { pickAccount } from './views/pick-account.tsx';
