// Accounts: where a household's money lies, and how much of it.
import { atom } from 'jotai';
import { lazy } from 'react';
import type { Feature, HomeCard } from '#core/navigation/index.ts';
import type { BankType } from './logic/banks.ts';
import { accountBalancesProvider } from './store/balances.ts';
import { completeNextAccount, incompleteAccountsProvider } from './store/incomplete-accounts.ts';
import { AccountsHomeCard } from './views/accounts-home-card.tsx';
import { openAccountForm } from './views/open-account-form.tsx';
import { fetchPickerAhead } from './views/pick-account.tsx';

/**
 * The texts stand in the order Persian, English, Arabic. `view` hands over a component that is
 * imported statically, so it adds no request of its own; being async only fits it to the shape
 * that a card needs.
 */
const homeCard: HomeCard = {
  key: 'accounts',
  title: ['حساب‌ها', 'Accounts', 'الحسابات'],
  about: [
    'حساب‌ها و کارت‌هایت. یکی را بزن تا تراکنش‌هایش را ببینی.',
    'Your accounts and cards. Tap one for its transactions.',
    'حساباتك وبطاقاتك. اضغط أحدها لترى معاملاته.',
  ],
  icon: 'credit_card',
  sizes: ['small', 'medium'],
  usualSize: 'medium',
  permission: 'hesab_banki_menu',
  repeats: true,
  isUsual: true,
  // Home begins with it: its view is at hand with the page.
  view: async () => AccountsHomeCard,
  // Only `config` is passed on. The sheet is imported when somebody asks for the settings, which
  // keeps its code out of what is loaded with this module.
  askSettings: async ({ config }) => (await import('./views/accounts-order-sheet.tsx')).chooseAccounts(config),
};

/**
 * What the accounts offer to the rest of the app. The page and the tour are behind `import()`, so
 * their code is fetched on first use; a static import of the same modules here would undo that.
 * `books` and the `count` of the fix are derived atoms: they follow the balances and the
 * incomplete accounts by themselves, and nobody has to refresh them. The fix asks for the
 * permission to update, while the home card needs just the one for the menu.
 */
export const feature: Feature = {
  pages: {
    'account-detail': () => import('./views/account-detail-screen.tsx').then((module) => module.AccountDetailScreen),
  },
  effects: [fetchPickerAhead],
  books: atom((get) => ({ balances: get(accountBalancesProvider) })),
  homeCards: [homeCard],
  fixes: [
    {
      key: 'hesab.complete',
      icon: 'fact_check',
      title: ['تکمیلِ اطلاعاتِ حساب‌ها', 'Complete account details', 'إكمال بيانات الحسابات'],
      permission: 'hesab_banki_update',
      count: atom((get) => get(incompleteAccountsProvider).length),
      open: completeNextAccount,
    },
  ],
  editors: { 'hesab-banki': (account) => openAccountForm({ account }) },
  tours: { 'bank-accounts': async (start) => (await import('./tour.ts')).accountsTour(start) },
};

/**
 * React's `lazy` wants a module with a default export, so the named one is wrapped. While it
 * loads, the component suspends: whoever renders it needs a `Suspense` boundary above it.
 */
export const BluNote = lazy(() => import('./views/blu-note.tsx').then((module) => ({ default: module.BluNote })));

/** Completes with the tapped bank, or with nothing. */
export const showBankPicker = async (selected?: BankType) =>
  (await import('./views/bank-picker-sheet.tsx')).showBankPicker(selected);

export { accountColor } from './logic/account-color.ts';
export { openingBalance } from './logic/balance.ts';
export { bankLabel, detectBank } from './logic/banks.ts';
export { cardTail } from './logic/card-number.ts';
export { adjustBalance } from './store/adjust-balance.ts';
export {
  accountBalancesProvider,
  heldByAccountProvider,
  isTotalPartialProvider,
  totalBalanceProvider,
} from './store/balances.ts';
export { totalLoadingProvider } from './store/home-card.ts';
export { bankAccountsByIdProvider, bankAccountsProvider, onlyAccountIdProvider } from './store/lists.ts';
export { AccountLine } from './views/account-line.tsx';
export { AccountPickerField, type AccountPickerFieldProps } from './views/account-picker-field.tsx';
export { BankLogo } from './views/bank-logo.tsx';
export { openAccountForm } from './views/open-account-form.tsx';
export { pickAccount } from './views/pick-account.tsx';
