// What home tells of the money: how much there is, what came and went last, and the way to record more. Home begins with
// these cards, so their views are at hand with it.
import { askAssistantAbout } from '#core/live/ask-assistant.ts';
import { isAssistantOfferedProvider } from '#core/live/assistant-status.ts';
import type { TextTriple } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { goToRoute, type HomeCard, type HomeCardAction } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { everyTransaction, isFilterActive } from './logic/filter.ts';
import { filterOfSettings, settingsWithFilter } from './logic/filter-settings.ts';
import { isBalanceTurnedProvider } from './store/balance-card.ts';
import { BalanceHomeCard } from './views/balance-card.tsx';
import { TransactionsHomeCard } from './views/home-card.tsx';
import { QuickAddHomeCard } from './views/quick-add-card.tsx';

/** Changes nothing about the card. */
const action = (title: TextTriple, icon: HomeCardAction['icon'], act: () => unknown): HomeCardAction => ({
  title,
  icon,
  // Waits for the act to end, so a failing act makes the run fail too.
  async run() {
    await act();
    // The filter actions below answer with new settings for the card. Whatever the act returns is
    // dropped here, so that it cannot be taken for such settings.
    return undefined;
  },
});

/**
 * Flips what the store holds at the moment of the press. The turned side lives in the store and
 * not in the settings of the card.
 */
const turnBalance = action(
  ['خلاصه‌ی مالی امروزت', 'Your financial summary today', 'ملخصك المالي اليوم'],
  'insights',
  () => appStore().set(isBalanceTurnedProvider, (isTurned) => !isTurned),
);
const openCalendar = action(['تقویم', 'Due Calendar', 'تقويم الاستحقاقات'], 'calendar_month', () =>
  goToRoute('/app/calendar'),
);
/**
 * The label is translated inside the callback, so it is in the language of the moment of asking,
 * not of the moment when this module was loaded.
 */
const askAboutBalance = action(['پرسیدن از دستیار', 'Ask the assistant', 'اسأل المساعد'], 'auto_awesome', () =>
  askAssistantAbout('hesab_banki', tr('موجودی کل حساب‌ها', 'Total balance', 'إجمالي رصيد الحسابات')),
);

const balance: HomeCard = {
  key: 'balance',
  title: ['موجودی', 'Balance', 'الرصيد'],
  about: ['موجودی همه‌ی حساب‌هایت، با هم.', 'What all your accounts hold, together.', 'رصيد كل حساباتك معًا.'],
  icon: 'account_balance_wallet',
  sizes: ['medium', 'large'],
  usualSize: 'large',
  isUsual: true,
  hasOwnFrame: true,
  view: async () => BalanceHomeCard,
  // Unlike the view, which is imported above and merely wrapped in a promise, this module is
  // fetched only when a glance is asked for.
  glance: async () => (await import('./views/balance-glance.ts')).balanceGlance,
  // Worked out anew at each call, from the size and from the store. A large card gets the turn,
  // the calendar and, if the assistant is offered, the question; a medium one goes without the
  // turn.
  actions: ({ size }) => [
    ...(size === 'large' ? [turnBalance] : []),
    openCalendar,
    ...(appStore().get(isAssistantOfferedProvider) ? [askAboutBalance] : []),
  ],
};

/**
 * It names no actions and is not marked as usual, unlike the two other cards.
 */
const quickAdd: HomeCard = {
  key: 'quick_add',
  title: ['ثبت سریع', 'Quick add', 'إضافة سريعة'],
  about: ['با یک لمس، تراکنش تازه ثبت کن.', 'Record a transaction with one tap.', 'سجّل معاملة بلمسة واحدة.'],
  icon: 'flash_on',
  sizes: ['small', 'medium'],
  usualSize: 'small',
  permission: 'transaction_create',
  view: async () => QuickAddHomeCard,
};

const newest: HomeCard = {
  key: 'transactions',
  title: words.transactions,
  about: ['تازه‌ترین خرج‌ها و درآمدهایت.', 'Your latest expenses and income.', 'أحدث مصاريفك ودخلك.'],
  icon: 'receipt_long',
  sizes: ['large'],
  usualSize: 'large',
  permission: 'transaction_menu',
  isUsual: true,
  hasOwnFrame: true,
  hasOwnLongPress: true,
  view: async () => TransactionsHomeCard,
  // The filter is kept in the settings of the card: filterOfSettings reads it out, and
  // settingsWithFilter writes a chosen one back. Both actions go through this pair, so the two
  // functions have to agree on the form.
  actions: ({ config }) => [
    {
      title: ['فیلترها', 'Filters', 'عوامل التصفية'],
      icon: 'filter_list',
      async run() {
        const { showTransactionFilterSheet } = await import('./views/filter-sheet.tsx');
        const filter = await showTransactionFilterSheet(filterOfSettings(config));
        // Without a filter from the sheet there are no new settings either, and the missing value
        // is passed on as it is.
        return filter && settingsWithFilter(config, filter);
      },
    },
    ...(isFilterActive(filterOfSettings(config))
      ? [
          {
            title: words.clearFilters,
            icon: 'filter_list_off',
            // Clearing writes the filter that lets everything through, by the same way as a chosen
            // one. The action is offered only while the present filter is active.
            run: async () => settingsWithFilter(config, everyTransaction),
          } as const,
        ]
      : []),
  ],
};

export const homeCards: readonly HomeCard[] = [balance, quickAdd, newest];
