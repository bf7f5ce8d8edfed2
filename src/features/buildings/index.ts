// Buildings: their units, what all of them pay together, and what each one owes of it.
import type { Feature, HomeCard } from '#core/navigation/index.ts';
import { ownChargesProvider } from './store/buildings.ts';
import { buildingBooksProvider, buildingDuesProvider, openChargesProvider } from './store/own-charges.ts';

/**
 * Registers the buildings feature with the app: its pages, a card for the home screen, its dues,
 * its books and a tour. Screens, card view and tour are imported inside functions, so their code
 * loads when they are first called for, while the providers are imported at once.
 */
const homeCard: HomeCard = {
  key: 'buildings',
  title: ['شارژ ساختمان', 'Building charge', 'رسوم المبنى'],
  about: ['شارژی که هنوز باید بدهی.', 'A charge you still have to pay.', 'الرسوم التي عليك دفعها.'],
  icon: 'apartment',
  sizes: ['small'],
  usualSize: 'small',
  permission: 'building_menu',
  page: '/app/buildings',
  view: () => import('./views/home-card.tsx').then((module) => module.BuildingsHomeCard),
  hidesWhenEmpty: true,
  // An undefined value means that the charges are not known yet, and the card does not count as
  // empty then. Known charges with none open make it empty.
  isEmpty: (get) => get(ownChargesProvider).value !== undefined && get(openChargesProvider).count === 0,
};

export const feature: Feature = {
  pages: {
    buildings: () => import('./views/list/buildings-screen.tsx').then((module) => module.BuildingsScreen),
    'building-detail': () => import('./views/building/building-screen.tsx').then((module) => module.BuildingScreen),
    'building-my-payments': () =>
      import('./views/payments/payments-screen.tsx').then((module) => module.PaymentsScreen),
    'unit-invite': () =>
      import('./views/invitation/unit-invitation-screen.tsx').then((module) => module.UnitInvitationScreen),
  },
  homeCards: [homeCard],
  dues: buildingDuesProvider,
  books: buildingBooksProvider,
  tours: { buildings: async (start) => (await import('./tour.ts')).buildingsTour(start) },
};
