// Everybody who has an account, found by name, number, role or how they come and go.
import { usePage } from '#core/navigation/index.ts';
import { RecordsPage } from '../../../common/index.ts';
import { showUserActions } from './user-actions.ts';
import { userFilters } from './user-filters.ts';
import { UserPulse } from './user-pulse.tsx';
import { users } from './users.tsx';

export const UsersScreen = () => (
  <RecordsPage
    chosen={usePage().extra === 'neverLoggedIn' ? { status: 'neverLoggedIn' } : undefined}
    filters={userFilters}
    header={(_list, filters) => <UserPulse {...filters} />}
    onPress={(account) => void showUserActions(account)}
    query={{ preloads: 'role' }}
    records={users}
    search={{
      fields: 'firstName,lastName,mobile,email',
      hint: ['جست‌وجوی کاربران…', 'Search users…', 'ابحث في المستخدمين…'],
    }}
  />
);
