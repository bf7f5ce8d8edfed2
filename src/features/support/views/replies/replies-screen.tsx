// The answers that the support team keeps ready, for whoever looks after them.
import { useAtomValue } from 'jotai';
import { dataOrThrow } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { SwipeToDelete } from '#core/ui/lists/swipe-to-delete.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { deleteReply, renewReplies, savedRepliesProvider } from '../../store/saved-replies.ts';
import { cannedRepliesText } from '../texts.ts';
import { editReply } from './open.tsx';
import { NoReplies } from './reply-picker.tsx';
import { ReplyTile } from './reply-tile.tsx';

/**
 * The list sits in its own component, so the title, the add button and the pull gesture remain
 * while it loads or fails.
 */
export function RepliesScreen() {
  const t = useTexts();
  usePageAction({
    primary: {
      icon: 'add',
      label: t('متن آماده‌ی جدید', 'New canned reply', 'رد جاهز جديد'),
      // Called without a reply, which makes the form start a new one. The wrapping arrow also
      // keeps press arguments from landing in the `reply` parameter.
      onPress: () => void editReply(),
    },
  });
  return (
    <AppPinnedHeaderPage title={cannedRepliesText(t)}>
      <PullToRefresh onRefresh={renewReplies}>
        <Replies />
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

function Replies() {
  const t = useTexts();
  const { value, error } = useAtomValue(savedRepliesProvider);
  const pending = useAtomValue(pendingDeletionIdsProvider);
  // An error counts only while there is no value; once replies are held, they stay on the screen.
  if (!value)
    return error ? <ErrorStateView onRetry={() => void renewReplies()} /> : <LoadingSkeleton padding="none" />;
  // Ids marked for deletion are hidden here although the store still holds them. If an id leaves
  // the set while its reply is still in `value`, the tile comes back.
  const replies = value.filter(({ id }) => !pending.has(id));
  // Counted after the hiding, so a list whose single reply is pending deletion already shows the
  // empty notice. Writing is offered unconditionally here, whereas the picker passes the result of
  // a permission check.
  if (replies.length === 0) return <NoReplies mayWrite />;
  return (
    <div className="pt-8">
      <p className="pb-12 text-caption leading-[1.8] text-text-muted">
        {t(
          '«{نام}»، «{کارشناس}» و «{موضوع}» در متن، هنگام فرستادن با نام کاربر، نام تو و موضوع تیکت پر می‌شوند.',
          '“{نام}”, “{کارشناس}” and “{موضوع}” in a text are filled with the user’s name, your name and the ticket subject when it is used.',
          'تُستبدل «{نام}» و«{کارشناس}» و«{موضوع}» في النص باسم المستخدم واسمك وموضوع التذكرة عند استخدامه.',
        )}
      </p>
      {replies.map((reply) => (
        <SwipeToDelete
          bottomGap={10}
          confirmMessage={t(
            `متن آماده‌ی «${reply.title}» حذف شود؟`,
            `Delete the canned reply “${reply.title}”?`,
            `حذف الرد الجاهز «${reply.title}»؟`,
          )}
          deletedMessage={t('متن آماده حذف شد', 'Canned reply deleted', 'تم حذف الرد الجاهز')}
          itemId={reply.id}
          key={reply.id}
          onDelete={async () => {
            // Stands before the renewal so that a throw skips it and rejects the promise that
            // SwipeToDelete receives.
            dataOrThrow(await deleteReply(reply.id));
            // Awaited, so `onDelete` settles only after the renewal has. Without the wait, the row
            // could be released while the list still contains the deleted reply.
            await renewReplies();
          }}
        >
          <ReplyTile onPress={() => void editReply(reply)} reply={reply} />
        </SwipeToDelete>
      ))}
    </div>
  );
}
