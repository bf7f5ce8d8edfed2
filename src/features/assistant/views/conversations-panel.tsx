// The conversations of this device: to go on with one, begin another, or delete one.
import { useAtomValue } from 'jotai';
import { coverAmounts } from '#core/model/cover-amounts.ts';
import { hideBalanceProvider } from '#core/money/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { type ChatSession, chatSessionsProvider } from '#core/state/chat-sessions.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { useAgo } from '#core/state/today.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { deleteWithUndo, pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { topicNames } from '../logic/introduction.ts';
import { runningProvider, stopAnswer } from '../store/answers.ts';
import { deleteConversation } from '../store/conversations.ts';

/**
 * Lists the stored conversations and lets the person open, start or delete one. The list comes
 * from shared state, minus the ids whose deletion is still pending, so a row disappears as soon as
 * its deletion is offered. Opening and starting are left to the caller through callbacks, whereas
 * deletion is handled here: the row calls this function, which registers the id with the undo
 * message and does the real work in `commit`.
 */
export const offerDeletion = (id: string) =>
  deleteWithUndo({
    ids: [id],
    message: tr('گفتگو حذف شد', 'Conversation deleted', 'تم حذف المحادثة'),
    commit: async () => {
      // Looks up the running answer at commit time, since it may have started or ended after the
      // deletion was offered. It is stopped before the conversation goes, so that it doesn't run
      // on for something deleted; an answer in another conversation is left alone.
      if (appStore().get(runningProvider)?.sessionId === id) stopAnswer(false);
      // Awaited, so a failed deletion rejects `commit` and doesn't pass for a finished one.
      await deleteConversation(id);
    },
  });

/**
 * `currentId` may match none of the rows; then no row is marked and each offers deletion.
 */
export interface ConversationsPanelProps {
  currentId: string;
  onChosen: (session: ChatSession) => void;
  onNew: () => void;
  /** Leads back to the open conversation, when it has begun. */
  onBack?: (() => void) | undefined;
}

export function ConversationsPanel({ currentId, onChosen, onNew, onBack }: ConversationsPanelProps) {
  const t = useTexts();
  const pending = useAtomValue(pendingDeletionIdsProvider);
  // Matches on the bare session id, the same value `offerDeletion` puts in `ids`; the two must
  // stay equal for the row to hide. When the last visible row is pending, the list counts as empty
  // and the notice shows.
  const sessions = useAtomValue(chatSessionsProvider).filter(({ id }) => !pending.has(id));
  return (
    <div className="mx-auto flex w-full max-w-820 flex-col gap-10 px-16 pt-8 pb-safe-24">
      <div className="flex items-center justify-between">
        <h2 className="text-title-medium font-bold">{t('گفتگوها', 'Conversations', 'المحادثات')}</h2>
        {onBack && (
          <AppButton
            label={t('بازگشت به گفتگو', 'Back to chat', 'العودة إلى المحادثة')}
            onPress={onBack}
            size="sm"
            variant="link"
          />
        )}
      </div>
      <AppButton
        fullWidth
        icon="add_comment"
        label={t('گفتگوی جدید', 'New conversation', 'محادثة جديدة')}
        onPress={onNew}
      />
      {sessions.length === 0 && (
        <p className="py-24 text-center text-text-muted">
          {t('هنوز گفتگویی نداری.', 'No conversations yet.', 'لا توجد محادثات بعد.')}
        </p>
      )}
      {sessions.map((session) => (
        <ConversationRow
          isCurrent={session.id === currentId}
          key={session.id}
          onPress={() => onChosen(session)}
          session={session}
        />
      ))}
    </div>
  );
}

interface ConversationRowProps {
  session: ChatSession;
  isCurrent: boolean;
  onPress: () => void;
}

/**
 * The row is a plain box with two buttons side by side, because HTML doesn't allow a button inside
 * another. The current conversation shows a check mark in place of the delete button, so it can't
 * be deleted from its own row.
 */
function ConversationRow({ session, isCurrent, onPress }: ConversationRowProps) {
  const t = useTexts();
  const ago = useAgo();
  // While balances are hidden, amounts inside the title are covered too, as a title can quote
  // them. A missing or empty title falls back to the general word for a conversation.
  const isHidden = useAtomValue(hideBalanceProvider);
  const { id, title, contextLabel, contextScope, updatedAtMillis } = session;
  // A scope that `topicNames` doesn't list gives undefined, which the next line has to allow for.
  const name = topicNames[contextScope ?? ''];
  // The session's own label wins over the translated topic name. With neither, the value is falsy
  // and the pill is left out.
  const topic = contextLabel || (name && t(...name));
  return (
    <div
      className={`flex items-center rounded-16 border pe-8 ${isCurrent ? 'border-primary bg-surface-muted' : 'border-divider bg-surface'}`}
    >
      <button className="flex min-w-0 grow items-center gap-12 p-14 text-start" onClick={onPress} type="button">
        <Icon className={isCurrent ? 'text-primary' : 'text-icon-muted'} name="chat_bubble_outline" size={20} />
        <span className="flex min-w-0 flex-col gap-4">
          <b className="line-clamp-2">
            {(isHidden ? coverAmounts(title ?? '') : title) || t('گفتگو', 'Conversation', 'محادثة')}
          </b>
          <span className="flex items-center gap-8 text-caption text-text-muted">
            {topic && (
              <span className="truncate rounded-full bg-primary/10 px-8 py-2 font-bold text-primary">{topic}</span>
            )}
            <span className="shrink-0">{ago(updatedAtMillis)}</span>
          </span>
        </span>
      </button>
      {isCurrent ? (
        <Icon className="me-8 text-primary" name="check" size={20} />
      ) : (
        <IconActionButton
          icon="delete_outline"
          label={t('حذف گفتگو', 'Delete conversation', 'حذف المحادثة')}
          onPress={() => offerDeletion(id)}
        />
      )}
    </div>
  );
}
