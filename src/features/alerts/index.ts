// Alerts: the numbers that a person keeps an eye on, and when to tell.
import type { Feature, HomeCard } from '#core/navigation/index.ts';
import { activeAlertsProvider } from './store/alerts.ts';
import { ItemAlertButton } from './views/item-alert-button.tsx';
import { openAlertForm } from './views/open.tsx';
import { openTriggered } from './views/open-triggered.ts';

/**
 * The card counts as empty by the active alerts alone, so a person whose alerts are all switched
 * off has an empty card.
 */
const homeCard: HomeCard = {
  key: 'hoshdar',
  title: ['هشدارها', 'Alerts', 'التنبيهات'],
  about: ['هشدارهایی که خودت گذاشته‌ای.', 'The alerts you’ve set.', 'التنبيهات التي وضعتها.'],
  icon: 'notifications_active',
  sizes: ['small', 'medium'],
  usualSize: 'medium',
  permission: 'hoshdar_menu',
  hidesWhenEmpty: true,
  page: '/app/hoshdar',
  // Imported on demand, so the card's code loads when the view is first asked for.
  view: () => import('./views/home-card.tsx').then((module) => module.AlertsHomeCard),
  // While the alerts are still unread the list is undefined, and undefined === 0 is false: the
  // card is not taken for empty before that is known.
  isEmpty: (get) => get(activeAlertsProvider)?.length === 0,
};

/**
 * Pages come as lazy imports, while the slot and the opener are direct references. The editor
 * passes the existing alert on to the same form opener that this module exports.
 */
export const feature: Feature = {
  pages: {
    hoshdar: () => import('./views/alerts-screen.tsx').then((module) => module.AlertsScreen),
  },
  homeCards: [homeCard],
  slots: { watchedNumber: ItemAlertButton },
  openers: { 'hoshdar.triggered': openTriggered },
  editors: { hoshdar: (alert) => openAlertForm({ alert }) },
};

export { openAlertForm } from './views/open.tsx';
export { usePortfolioAlertAction } from './views/portfolio-alerts.ts';
