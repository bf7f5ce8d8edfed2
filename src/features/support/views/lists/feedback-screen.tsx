// What the person told us about the app, and what came back.
import { useAtomValue } from 'jotai';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { EmptyNotice, NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { inOrder } from '../../logic/order.ts';
import { conversationsProvider, renewConversations } from '../../store/conversations.ts';
import { feedbackText } from '../texts.ts';
import { ConversationCard } from './conversation-card.tsx';
import { FeedbackForm } from './feedback-form.tsx';

/**
 * Opens the form and waits until its sheet is closed. After sending, the new conversation is
 * opened; if the sheet closes without an id, the person stays on the list.
 */
async function giveFeedback() {
  const id = await showAppSheet<string>(() => <FeedbackForm />);
  if (id) void pushRoute(`/app/conversation/${id}`);
}

/**
 * The frame with the add button and pull to refresh is there at once, whatever the list is doing.
 * Loading, failure and emptiness are dealt with in `Threads`, inside it.
 */
export function FeedbackScreen() {
  const t = useTexts();
  usePageAction({
    primary: {
      icon: 'add',
      label: t('بازخورد تازه', 'New feedback', 'ملاحظة جديدة'),
      onPress: () => void giveFeedback(),
    },
  });
  return (
    <AppPinnedHeaderPage title={feedbackText(t)}>
      <PullToRefresh onRefresh={() => renewConversations('feedback')}>
        <div className="flex flex-col gap-10 pt-8">
          <Threads />
        </div>
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

/**
 * Shows one of four things: a skeleton, an error with a retry, a notice that nothing was sent, or
 * the cards.
 */
function Threads() {
  const t = useTexts();
  const { value, error } = useAtomValue(conversationsProvider('feedback'));
  // The value is asked for before the error, so a list that is there is still shown when an error
  // stands beside it.
  if (!value) {
    if (!error) return <LoadingSkeleton padding="none" />;
    return <NoAnswer error={error} onRetry={() => void renewConversations('feedback')} />;
  }
  // An empty list is a proper answer and not a missing one, so it gets its own notice instead of
  // the skeleton.
  if (value.length === 0) {
    return (
      <EmptyNotice
        message={t(
          'با دکمه‌ی + نظر یا پیشنهادت را بفرست',
          'Use the + button to send your comment or suggestion',
          'استخدم زر + لإرسال تعليقك أو اقتراحك',
        )}
        title={t('هنوز بازخوردی نفرستاده‌ای', 'You haven’t sent any feedback yet', 'لم ترسل أي ملاحظات بعد')}
      />
    );
  }
  // `toSorted` makes a new array. Sorting in place would change the list that the store holds,
  // during a render.
  return value
    .toSorted(inOrder)
    .map((conversation) => <ConversationCard conversation={conversation} key={conversation.id} />);
}
