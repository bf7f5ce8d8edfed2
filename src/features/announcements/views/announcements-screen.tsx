// All announcements that are meant for the person, in the order of the office.
import { useAtomValue } from 'jotai';
import { useEffect } from 'react';
import { revisionOf } from '#core/live/revisions.ts';
import { Announcement } from '#core/model/records/announcement.ts';
import { resourceApi } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { PagedListView, usePagedList } from '#core/ui/lists/paged-list-view.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { AnnouncementCard } from './announcement-card.tsx';

/**
 * Made once for the module, so the list is given the same `fetchPage` on each render instead of a
 * new function each time.
 */
const { fetchPage } = resourceApi('announcement', Announcement.read);

export function AnnouncementsScreen() {
  const t = useTexts();
  const list = usePagedList(fetchPage);
  // The value is never shown or compared. It only stands in the effect's dependencies, so that a
  // new revision of the announcements runs the effect again.
  const revision = useAtomValue(revisionOf('announcement'));
  // Also on the way back to the page.
  // biome-ignore lint/correctness/useExhaustiveDependencies: what was changed is the reason to read again
  useEffect(() => {
    // The effect also runs on mount, when there may be nothing to renew yet; only a list that has
    // been loaded before is read again. The promise is not awaited, as an effect cannot wait for
    // it.
    if (list.state.loadedOnce) void list.refresh();
  }, [list, revision]);
  return (
    <AppPinnedHeaderPage title={t('اطلاعیه‌ها', 'Announcements', 'الإعلانات')}>
      <PagedListView
        controller={list}
        emptyView={
          <EmptyStateView
            icon="campaign"
            message={t(
              'اطلاعیه‌های مهم وارنو همین‌جا نمایش داده می‌شوند.',
              'Important announcements will show up here.',
              'ستظهر الإعلانات المهمة هنا.',
            )}
            title={t('اطلاعیه‌ای نیست', 'No announcements', 'لا توجد إعلانات')}
          />
        }
        itemBuilder={(announcement) => (
          <div className="pb-10">
            <AnnouncementCard announcement={announcement} />
          </div>
        )}
        onRefresh={list.refresh}
        padding="pt-8"
      />
    </AppPinnedHeaderPage>
  );
}
