// Everybody's tickets, for those who answer them.
import { useAtomValue } from 'jotai';
import { useEffect, useMemo, useState } from 'react';
import { TicketStatus } from '#core/model/support/ticket.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { PagedListView, usePagedList } from '#core/ui/lists/paged-list-view.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { fetchInbox, supportRevisionProvider } from '../../store/conversations.ts';
import { inboxText, statusLook } from '../texts.ts';
import { ConversationCard } from './conversation-card.tsx';

/**
 * One filter, one paged list. Choosing a segment changes `status`, which makes a new fetcher, from
 * which the list then reads.
 */
export function InboxScreen() {
  const t = useTexts();
  // `all` exists only on this page as the key of the first segment; it is turned into undefined
  // before the fetcher is made.
  const [status, setStatus] = useState<TicketStatus | 'all'>('all');
  // Memoised so that the list gets the same function from one render to the next, and a new one
  // only when the filter changes.
  const fetcher = useMemo(() => fetchInbox(status === 'all' ? undefined : status), [status]);
  const controller = usePagedList(fetcher, status);
  // Only the change of this number matters: it sets off the effect below and is not shown
  // anywhere.
  const revision = useAtomValue(supportRevisionProvider);
  // Also on the way back from a ticket.
  // biome-ignore lint/correctness/useExhaustiveDependencies: what moved on is the reason to read again
  useEffect(() => {
    // The effect also runs when the page first appears, while the list's first reading is still
    // under way. The check keeps that from being read twice; once something has loaded, each new
    // revision reads the list again.
    if (controller.state.loadedOnce) void controller.refresh();
  }, [controller, revision]);
  return (
    <AppPinnedHeaderPage
      subHeader={
        <SegmentedFilter
          expand={false}
          onChanged={setStatus}
          segments={[
            { key: 'all', label: t(...words.all) },
            ...TicketStatus.map((key) => ({ key, label: statusLook(key, t).label })),
          ]}
          selectedKey={status}
        />
      }
      title={inboxText(t)}
    >
      <PagedListView
        controller={controller}
        emptyView={<EmptyNotice title={t('تیکتی وجود ندارد', 'No tickets', 'لا توجد تذاكر')} />}
        itemBuilder={({ conversation, ticket, owner, unreadCount }) => (
          <div className="pb-10">
            <ConversationCard conversation={conversation} owner={owner} ticket={ticket} unreadCount={unreadCount} />
          </div>
        )}
        onRefresh={controller.refresh}
        padding="pt-12"
      />
    </AppPinnedHeaderPage>
  );
}
