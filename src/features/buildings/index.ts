// Buildings: their units, what all of them pay together, and what each one owes of it.
import type { Feature } from '#core/navigation/index.ts';

export const feature: Feature = {
  pages: {
    buildings: () => import('./views/list/buildings-screen.tsx').then((module) => module.BuildingsScreen),
    'building-detail': () => import('./views/building/building-screen.tsx').then((module) => module.BuildingScreen),
    'building-my-payments': () =>
      import('./views/payments/payments-screen.tsx').then((module) => module.PaymentsScreen),
    'unit-invite': () =>
      import('./views/invitation/unit-invitation-screen.tsx').then((module) => module.UnitInvitationScreen),
  },
};
