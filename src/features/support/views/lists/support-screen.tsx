// The conversations of the person with the support team, and the way to a new one.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Conversation } from '#core/model/records/conversation.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyNotice, NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { guideToolbarAction, type ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { inOrder } from '../../logic/order.ts';
import { conversationsProvider, renewConversations, unreadCountsProvider } from '../../store/conversations.ts';
import { feedbackText, inboxText, newTicketText, supportText } from '../texts.ts';
import { ConversationCard } from './conversation-card.tsx';
import { HelpCard } from './help-card.tsx';

/**
 * The page action and the help card share this handler, so both lead to the same route. The `void`
 * drops the promise, because neither press waits for the navigation.
 */
const writeTicket = () => void pushRoute('/app/support/new');

/**
 * Only the page frame is built here. The loading, failed and empty states belong to Conversations
 * inside it, so the title, the toolbar and the help card stay in place whatever the list is doing.
 */
export function SupportScreen() {
  const t = useTexts();
  const { allows } = useAtomValue(permissionSetProvider);
  const unread = useAtomValue(unreadCountsProvider);
  usePageAction({ primary: { icon: 'rate_review', label: newTicketText(t), onPress: writeTicket } });
  // Without the right, `allows(...) && {...}` leaves `false` in the array, and the filter at
  // render drops it before the header sees it. A person with neither right keeps just the guide
  // action; one with both has three actions against the limit of two visible ones.
  const actions: readonly (ToolbarAction | false)[] = [
    allows('support_inbox') && {
      icon: 'inbox',
      label: inboxText(t),
      highlighted: unread.inbox > 0,
      onPress: () => void pushRoute('/app/admin/support-inbox'),
    },
    allows('feedback_create') && {
      icon: 'rate_review',
      label: feedbackText(t),
      highlighted: unread.feedback > 0,
      onPress: () => void pushRoute('/app/feedback'),
    },
    guideToolbarAction(t),
  ];
  return (
    <AppPinnedHeaderPage
      actions={actions.filter((action) => action !== false)}
      maxVisibleActions={2}
      title={supportText(t)}
    >
      <PullToRefresh onRefresh={() => renewConversations('support')}>
        <div className="flex flex-col gap-14 pt-8">
          <HelpCard onPress={writeTicket} />
          <Conversations />
        </div>
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

/**
 * A conversation without a ticket gives `undefined === 'closed'`, so it counts as active and is
 * not lost from both tabs.
 */
const isClosed = ({ ticket }: Conversation) => ticket?.status === 'closed';

function Conversations() {
  const t = useTexts();
  // The key has to match the one given to `renewConversations` by the pull and by the retry, so
  // that they renew the list shown here.
  const { value: all, error } = useAtomValue(conversationsProvider('support'));
  // Kept above the early returns, as hooks must run in the same order on each render.
  const [tab, setTab] = useState<'active' | 'closed'>('active');
  // Tests for a missing value, not for an empty one: an empty array is truthy and goes on to the
  // next check. A value wins over an error, so an error that comes beside a list does not replace
  // it.
  if (!all) {
    if (!error) return <LoadingSkeleton padding="none" />;
    return <NoAnswer error={error} onRetry={() => void renewConversations('support')} />;
  }
  // With no conversations at all the filter is left out too. A tab that is empty while the other
  // has entries is handled at the end instead.
  if (all.length === 0) {
    return (
      <EmptyNotice
        message={t(
          'برای شروع گفتگو با کارشناس دکمه را بزن',
          'Tap to start a chat with an agent',
          'اضغط لبدء محادثة مع موظف',
        )}
        title={t('هنوز گفتگویی با پشتیبانی نداری', 'No support conversations', 'لا توجد محادثات مع الدعم')}
      />
    );
  }
  // Both halves use the same test, so each conversation lands in exactly one: five conversations
  // with two closed give counts of 2 here and 3 below.
  const closed = all.filter(isClosed);
  const active = all.filter((conversation) => !isClosed(conversation));
  // Still in the store's order. Sorting happens at render with `toSorted`, which returns a new
  // array.
  const shown = tab === 'closed' ? closed : active;
  return (
    <>
      <SegmentedFilter
        onChanged={setTab}
        segments={[
          { key: 'active', label: t('در جریان', 'In progress', 'قيد المتابعة'), count: active.length },
          { key: 'closed', label: t('بسته‌شده', 'Closed', 'مغلقة'), count: closed.length },
        ]}
        selectedKey={tab}
      />
      <div className="flex flex-col gap-10">
        {shown.toSorted(inOrder).map((conversation) => (
          <ConversationCard conversation={conversation} key={conversation.id} />
        ))}
      </div>
      {shown.length === 0 && (
        <EmptyNotice
          title={
            tab === 'closed'
              ? t('هنوز تیکتی بسته نشده', 'No closed tickets yet', 'لا توجد تذاكر مغلقة بعد')
              : t('هیچ تیکتی باز نیست', 'You have no open tickets', 'ليست لديك تذاكر مفتوحة')
          }
        />
      )}
    </>
  );
}
