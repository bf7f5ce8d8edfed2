// Bank messages: what the banks write to the phone becomes transactions. The texts stay on the phone.
import { type Feature, type HomeCard, openFirstOf, pushRoute } from '#core/navigation/index.ts';
import type { BankMessage } from './logic/message.ts';
import { smsAccessProvider } from './store/access.ts';
import { messagesOfAccountsProvider, unlinkedAccountsProvider } from './store/accounts.ts';
import { captureMessages } from './store/capture.ts';
import { waitingCountProvider } from './store/inbox.ts';
import { withdrawNotices } from './store/notices.ts';
import { discoveryStories } from './store/stories.ts';
import type { ToldOfMessage } from './views/inbox/message-actions.ts';
import { AccountAlerts, AccountMessages, TransactionNote } from './views/parts.tsx';

/**
 * Describes the bank message feature to the app and exports what other features may use of it.
 * Screens, the card's view, the tour and the sender editor are imported dynamically, so their code
 * loads when first needed. The effects, the providers and the small parts placed in other screens
 * are imported at once. The exported functions at the end are thin wrappers that keep the views
 * behind them out of the first load, which is why they return promises.
 */
const homeCard: HomeCard = {
  key: 'sms',
  title: ['پیامک‌های بانکی', 'Bank messages', 'رسائل البنك'],
  about: [
    'پیامک‌های بانکی که هنوز ثبت نشده‌اند.',
    'Bank messages waiting to be recorded.',
    'رسائل البنك التي لم تُسجَّل بعد.',
  ],
  icon: 'sms',
  sizes: ['medium'],
  usualSize: 'medium',
  permission: 'sms_sender_menu',
  isUsual: true,
  // Who reads no messages here, as on most phones in a browser, must not find a card about them each day.
  isEmpty: (get) => !get(smsAccessProvider).canRead || get(waitingCountProvider) === 0,
  hidesWhenEmpty: true,
  hasOwnLongPress: true,
  // The same three titles as the card, since the one action simply leads to the inbox.
  actions: () => [
    {
      title: ['پیامک‌های بانکی', 'Bank messages', 'رسائل البنك'],
      icon: 'inbox',
      // Does not wait for the navigation: the `void` drops its result, and the action finishes
      // with undefined straight away.
      async run() {
        void pushRoute('/app/sms-inbox');
        return undefined;
      },
    },
  ],
  // Resolves to the component itself, not to the module, so the `then` has to pick the named
  // export. The entries in `pages` do the same.
  view: () => import('./views/home-card.tsx').then((module) => module.BankSmsHomeCard),
};

/**
 * The keys in `pages` are also written out as routes in this module: `/app/sms-inbox` in the
 * card's action and `/app/sms-link` in the fix. Renaming one means changing both places. The fix
 * takes the accounts not yet linked and passes the id in the query, so the link page opens for
 * that account. `accountMessages` stands here twice with different roles: on the feature it is the
 * provider of the data, and under `slots` the component that shows it.
 */
export const feature: Feature = {
  pages: {
    'bank-sms': () => import('./views/settings-screen.tsx').then((module) => module.BankSmsScreen),
    'device-permissions': () =>
      import('./views/access/permissions-screen.tsx').then((module) => module.PermissionsScreen),
    'sms-import': () => import('./views/review/history-screen.tsx').then((module) => module.HistoryScreen),
    'sms-inbox': () => import('./views/inbox/inbox-screen.tsx').then((module) => module.InboxScreen),
    'sms-link': () => import('./views/setup/link-screen.tsx').then((module) => module.LinkScreen),
    'sms-onboarding': () => import('./views/setup/setup-screen.tsx').then((module) => module.SetupScreen),
    'sms-paste-import': () => import('./views/paste/paste-screen.tsx').then((module) => module.PasteScreen),
    'sms-permission': () => import('./views/access/enable-screen.tsx').then((module) => module.EnableReadingScreen),
    'sms-settings': () => import('./views/senders/senders-screen.tsx').then((module) => module.SendersScreen),
  },
  effects: [captureMessages, withdrawNotices],
  homeCards: [homeCard],
  fixes: [
    {
      key: 'hesab.smsLink',
      icon: 'sms_failed',
      title: ['وصل‌کردنِ پیامکِ حساب‌ها', 'Link account SMS', 'ربط رسائل الحسابات'],
      permission: 'hesab_banki_update',
      ...openFirstOf(unlinkedAccountsProvider, ({ id }) => pushRoute(`/app/sms-link?account=${id}`)),
    },
  ],
  accountMessages: messagesOfAccountsProvider,
  stories: [discoveryStories],
  slots: { accountsOnHome: AccountAlerts, accountMessages: AccountMessages, recordedTransaction: TransactionNote },
  editors: { 'sms-sender': async (sender) => (await import('./views/senders/open.tsx')).openSenderSheet({ sender }) },
  tours: { 'bank-sms': async (start) => (await import('./tour.ts')).bankSmsTour(start) },
};

/** Explains and lets the phone ask. Undefined when the person keeps things as they are. */
export const allowReading = async () => (await import('./views/access/ask-to-read.ts')).allowReading();
/**
 * The paste page and this function live in the same module, so whichever is used first loads it
 * and the other finds it ready.
 */
export const openPasting = async (accountId: string) =>
  (await import('./views/paste/paste-screen.tsx')).openPasting(accountId);

/**
 * `told` is what the caller already knows of the transaction, such as the category, the title and
 * what to do once it is saved. It is handed on unchanged. The promise also covers loading the
 * module, so the first call can take longer than later ones.
 */
export const recordMessage = async (message: BankMessage, told: ToldOfMessage) =>
  (await import('./views/inbox/message-actions.ts')).recordMessage(message, told);

export type { InstallmentMatch } from './logic/installments.ts';
export { smsAccessProvider } from './store/access.ts';
export { historyImportProvider } from './store/history-import.ts';
export { inboxMessagesProvider, unknownSendersProvider, waitingCountProvider } from './store/inbox.ts';
export { installmentMatchesProvider } from './store/installments.ts';
export { forgetRecorded } from './store/marks.ts';
export { messagesRecorded } from './store/record.ts';
export { linkedAccountIdsProvider } from './store/senders.ts';
export { DeclinedSenders, MissedMessages, SendersOfAccount } from './views/parts.tsx';
export { LinkedMark } from './views/setup/linked-mark.tsx';
