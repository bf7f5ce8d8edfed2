// Answers at length, or corrects a message. What the address names is edited: a reload never sends it as a new one.
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { words } from '#core/model/words.ts';
import { popRoute, usePage } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { NotFoundPage } from '#core/ui/pages/page-top-bar.tsx';
import { changeDraft, draftProvider, dropDraft, editOf } from '../../store/drafts.ts';
import { filesToSend, sendDraft } from '../../store/sending.ts';
import { threadProvider } from '../../store/thread.ts';
import { editMessage } from '../../store/tickets.ts';
import { ReplyTargetBar } from '../thread/reply-line.tsx';
import { WritingPage, WritingTips } from './writing.tsx';

/**
 * The address alone decides between the two pages: `?edit=42` opens message 42 for editing, and
 * without `edit`, or with an empty one, a new reply is written. A missing `id` becomes an empty
 * string.
 */
export function ReplyScreen() {
  const { params, query } = usePage();
  const { id = '' } = params;
  const edited = query.get('edit');
  return edited ? <EditMessage conversationId={id} messageId={edited} /> : <FullReply conversationId={id} />;
}

/**
 * The reply lives in the draft kept under the conversation's id, so text, files and reply target
 * are read from the store and not held here.
 */
function FullReply({ conversationId }: { conversationId: string }) {
  const t = useTexts();
  const draft = useAtomValue(draftProvider(conversationId));
  const [wasTried, setTried] = useState(false);
  const { conversation, error } = useAtomValue(threadProvider(conversationId));
  // Only a plain `false` turns the person away. While the conversation is still undefined the page
  // is shown, so writing can begin before the thread has loaded.
  if (error?.kind === 'notFound' || conversation?.isMember === false) return <NotFoundPage />;
  // Spaces and line breaks count as nothing, but a file without a word is enough to send.
  const isEmpty = !draft.body.trim() && filesToSend(draft).length === 0;
  const send = () => {
    // Set before the check, so the error appears only after a first try. It goes away by itself
    // once there is something to send, because it also depends on `isEmpty`.
    setTried(true);
    if (isEmpty) return;
    // Nothing is awaited here: the page closes at once, and how the sending ends is not this
    // page's concern.
    sendDraft(conversationId);
    popRoute();
  };
  return (
    <WritingPage
      after={<WritingTips />}
      before={() =>
        draft.replyTo && (
          <ReplyTargetBar onCancel={() => changeDraft(conversationId, { replyTo: null })} target={draft.replyTo} />
        )
      }
      draft={conversationId}
      error={wasTried && isEmpty ? t('متن پیام خالی است', 'The message is empty', 'الرسالة فارغة') : undefined}
      hint={t('پیام…', 'Message…', 'رسالة…')}
      submit={{ icon: 'send', label: t('فرستادن', 'Send', 'إرسال'), isBusy: false, run: send }}
      title={t('پاسخ کامل', 'Full reply', 'رد كامل')}
    />
  );
}

/**
 * An edit has a draft of its own, named after conversation and message, so it does not mix with
 * the reply being written in the same conversation.
 */
function EditMessage({ conversationId, messageId }: { conversationId: string; messageId: string }) {
  const t = useTexts();
  const name = editOf(conversationId, messageId);
  const { messages, isLoading } = useAtomValue(threadProvider(conversationId));
  const { body } = useAtomValue(draftProvider(name));
  // A draft that already has text is an edit begun earlier. It counts as begun, so the effect
  // below does not write the stored message over it.
  const [hasBegun, setBegun] = useState(body !== '');
  const [isBusy, setBusy] = useState(false);
  const message = messages.find(({ id }) => id === messageId);
  useEffect(() => {
    // Copies the message into the draft once, as soon as the thread contains it. Without
    // `hasBegun`, clearing the field or a renewed thread would bring the old text back.
    if (hasBegun || !message) return;
    changeDraft(name, { body: message.content ?? '' });
    setBegun(true);
  }, [hasBegun, message, name]);
  // A found message still counts as loading, for the effect fills the draft only after this
  // render. Otherwise "not found" would flash up in between.
  if (!hasBegun) return <NotFoundPage loading={isLoading || message !== undefined} />;

  const save = async () => {
    // No toast is needed: the field already shows the error for a blank text.
    if (!body.trim()) return;
    setBusy(true);
    const answer = await editMessage(conversationId, messageId, body.trim());
    setBusy(false);
    // On failure both draft and page stay, so the person can try again.
    if (!answer.ok) return showErrorToast(answer.error);
    // What was changed meanwhile is not saved yet.
    if (appStore().get(draftProvider(name)).body !== body) return;
    // Reached only if the draft still equals the `body` of the render that started the save. If
    // "Hello" was sent and the draft now says "Hello!", the page stays open with the newer text.
    dropDraft(name);
    popRoute();
  };
  return (
    <WritingPage
      draft={name}
      error={body.trim() ? undefined : t('متن پیام خالی است', 'The message is empty', 'الرسالة فارغة')}
      hint={t('پیام…', 'Message…', 'رسالة…')}
      submit={{ icon: 'check', label: t(...words.save), isBusy, run: () => void save() }}
      takesFiles={false}
      title={t('ویرایش پیام', 'Edit message', 'تعديل الرسالة')}
    />
  );
}
