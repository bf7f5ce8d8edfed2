// What the office keeps for all households: currencies and their rates, wage rules, holidays, and lists to choose from.
import type { Feature } from '#core/navigation/index.ts';

/**
 * Maps the name of each page to a loader. The import runs when its loader is called, so a page's
 * module isn't fetched along with this table, and then picks the screen out of the module by its
 * export name. Renaming a screen or moving its module has to be followed here, and the paths stay
 * literal so that a bundler can split them.
 */
export const area: Feature = {
  pages: {
    'admin-contacts': () => import('./views/contacts-screen.tsx').then((module) => module.ContactsScreen),
    'admin-crawl-monitor': () => import('./views/crawl-screen.tsx').then((module) => module.CrawlScreen),
    'admin-currencies': () => import('./views/currencies.tsx').then((module) => module.CurrenciesScreen),
    'admin-currency-rates': () => import('./views/rates/rates-screen.tsx').then((module) => module.RatesScreen),
    'admin-map-providers': () => import('./views/map-providers.tsx').then((module) => module.MapProvidersScreen),
    'admin-official-holidays': () => import('./views/holidays.tsx').then((module) => module.HolidaysScreen),
    'admin-payment-methods': () => import('./views/payment-methods.tsx').then((module) => module.PaymentMethodsScreen),
    'admin-wage-policies': () => import('./views/wages/wage-policies.tsx').then((module) => module.WagePoliciesScreen),
    'kifpool-tamas': () => import('./views/top-up-contacts.tsx').then((module) => module.TopUpContactsScreen),
  },
};
