// The roles, with how the people spread over them.
import { useAtomValue } from 'jotai';
import type { Role } from '#core/model/records/role.ts';
import { useTexts } from '#core/state/language.ts';
import type { PagedListController } from '#core/ui/lists/paged-list.ts';
import { usePagedListState } from '#core/ui/lists/paged-list-view.tsx';
import { PulseCard, PulseChip, RecordsPage } from '../../../common/index.ts';
import { userCountsProvider } from '../../store/user-counts.ts';
import { RoleShares } from '../role-shares.tsx';
import { roles } from './roles.tsx';

/**
 * The page hands its own list controller to the header, so the pulse reads its total and items
 * from the list that the page shows.
 */
export const RolesScreen = () => <RecordsPage header={(list) => <RolePulse list={list} />} records={roles} />;

function RolePulse({ list }: { list: PagedListController<Role> }) {
  const t = useTexts();
  const { items, total } = usePagedListState(list);
  const counts = useAtomValue(userCountsProvider);
  // Without counts, or with nobody counted, the card is left out. The return stands below the
  // hooks because React needs them to run in the same order at each render.
  if (!counts || counts.total === 0) return null;
  // byRole holds pairs of name and count, and a role with nobody in it may be among them. From
  // [['A', 2], ['B', 0]] the set keeps just A, so B counts as unused.
  const held = new Set(counts.byRole.filter(([, count]) => count > 0).map(([name]) => name));
  // Matched by name, as byRole carries no ids, and judged over the items that the list state
  // holds.
  const unused = items.filter(({ name }) => !held.has(name)).length;
  return (
    <PulseCard
      icon="shield"
      title={t('نبض نقش‌ها', 'Role pulse', 'نبض الأدوار')}
      total={total}
      totalLabel={t('کل نقش‌ها', 'Total roles', 'إجمالي الأدوار')}
    >
      <div className="flex flex-wrap gap-8">
        <PulseChip
          icon="groups"
          label={t('کل کاربران', 'Total users', 'إجمالي المستخدمين')}
          tone="primary"
          value={counts.total}
        />
        {unused > 0 && (
          <PulseChip
            icon="person_off"
            label={t('بدون کاربر', 'Unused', 'بلا مستخدمين')}
            tone="warning"
            value={unused}
          />
        )}
      </div>
      <RoleShares byRole={counts.byRole} />
    </PulseCard>
  );
}
