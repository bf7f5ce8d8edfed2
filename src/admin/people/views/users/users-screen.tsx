// Everybody who has an account, found by name, number, role or how they come and go.
import { useAtomValue } from 'jotai';
import { useRef, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { UserStatusFilter } from '#core/model/enums.ts';
import { equal } from '#core/model/equal.ts';
import { words } from '#core/model/words.ts';
import { usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import type { PageSearch } from '#core/ui/pages/pinned-header-page.tsx';
import { openRecordForm, RecordList, StaffPage, useRecords } from '../../../common/index.ts';
import { everybody, userQuery } from '../../logic/user-filter.ts';
import { showUserFilterSheet } from './filter-sheet.tsx';
import { showUserActions } from './user-actions.ts';
import { UserPulse } from './user-pulse.tsx';
import { users } from './users.tsx';

export function UsersScreen() {
  const t = useTexts();
  const { extra } = usePage();
  const [filter, setFilter] = useState(
    extra === 'neverLoggedIn' ? { ...everybody, status: 'neverLoggedIn' as const } : everybody,
  );
  const [search, setSearch] = useState('');
  const searchBox = useRef<PageSearch>(null);
  const sought = search.trim();
  const list = useRecords(users, userQuery(filter, sought));
  const mayCreate = useAtomValue(permissionSetProvider).allows('user_create');
  usePageAction(
    mayCreate
      ? { primary: { icon: 'add', label: t(...users.form.new), onPress: () => void openRecordForm(users) } }
      : undefined,
  );

  const isFiltered = !equal(filter, everybody);
  const chooseFilter = async () => setFilter((await showUserFilterSheet(filter)) ?? filter);
  /** The one that is in force goes with a second tap. */
  const toggleStatus = (status: UserStatusFilter) =>
    setFilter({ ...filter, status: status === filter.status ? 'all' : status });
  const clear = () => {
    setFilter(everybody);
    searchBox.current?.closeSearch();
  };
  return (
    <StaffPage
      actions={[
        {
          icon: 'tune',
          label: t('فیلترها', 'Filters', 'عوامل التصفية'),
          onPress: () => void chooseFilter(),
          highlighted: isFiltered,
        },
      ]}
      maxVisibleActions={2}
      onSearchChanged={setSearch}
      ref={searchBox}
      searchHint={t('جست‌وجوی کاربران…', 'Search users…', 'ابحث في المستخدمين…')}
    >
      <RecordList
        emptyView={
          (isFiltered || sought !== '') && (
            <EmptyStateView
              actionLabel={t(...words.clearFilters)}
              icon="search_off"
              message={t(
                'جست‌وجو یا فیلترها را عوض کن.',
                'Change your search or filters.',
                'غيّر البحث أو عوامل التصفية.',
              )}
              onAction={clear}
              title={t('نتیجه‌ای پیدا نشد', 'No results found', 'لم يتم العثور على نتائج')}
            />
          )
        }
        header={<UserPulse onStatus={toggleStatus} status={filter.status} />}
        list={list}
        onPress={(account) => void showUserActions(account)}
        records={users}
      />
    </StaffPage>
  );
}
