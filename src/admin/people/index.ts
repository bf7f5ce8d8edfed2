// The people who have an account, and what the office allows them.
import type { Feature } from '#core/navigation/index.ts';

export { roleChoicesProvider, rolesProvider } from './store/roles.ts';

export const area: Feature = {
  pages: {
    'admin-users': () => import('./views/users/users-screen.tsx').then((module) => module.UsersScreen),
    'admin-roles': () => import('./views/roles/roles-screen.tsx').then((module) => module.RolesScreen),
    'admin-verification-codes': () => import('./views/codes-screen.tsx').then((module) => module.CodesScreen),
  },
};
