// What was said in a conversation, with what stands below it.
import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import type { Message } from '#core/model/records/conversation.ts';
import { dayText } from '#core/model/relative-time.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { todayProvider } from '#core/state/today.ts';
import { type ChatPlace, ChatScroller } from '#core/ui/chat/chat-scroller.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyNotice, NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { type MessageRow, type Row, rowsOf } from '../../logic/rows.ts';
import { loadOlder, loadThread, threadProvider } from '../../store/thread.ts';
import { isAnsweredOrClosed } from '../texts.ts';
import { ArrivedNotice } from './arrived-notice.tsx';
import { type MessagePlace, replyTo, showMessageActions } from './message-actions.tsx';
import { MessageBubble } from './message-bubble.tsx';
import { OnItsWay } from './on-its-way.tsx';
import { RatingCard } from './rating-card.tsx';
import { TypingDots } from './typing-dots.tsx';

/** A message that one was led to stands out for so long, in ms. */
const highlightLasts = 1400;

/**
 * The hooks stand above the early returns and so run for non-members too. After them come three
 * cases in order: no membership, nothing to show yet, and the list itself.
 */
export function Messages({ place }: { place: MessagePlace }) {
  const { conversation, mayReply } = place;
  const { id, ticket } = conversation;
  const t = useTexts();
  const thread = useAtomValue(threadProvider(id));
  const ownId = useAtomValue(signedInUserProvider)?.userId;
  const scroller = useRef<ChatPlace>(null);
  const [highlighted, setHighlighted] = useState<string>();
  // Each new highlight clears the timer of the last one. A jump to another message after 1000 ms
  // therefore keeps its full 1400 ms and is not cut off after 400.
  useEffect(() => {
    if (!highlighted) return;
    const timer = setTimeout(() => setHighlighted(undefined), highlightLasts);
    return () => clearTimeout(timer);
  }, [highlighted]);

  if (!conversation.isMember) {
    return (
      <div className="grid grow place-items-center">
        <EmptyNotice
          message={t(
            'پیام‌ها را فقط کسی می‌بیند که به این تیکت جواب می‌دهد.',
            'Only the person answering this ticket sees its messages.',
            'لا يرى الرسائل إلا من يجيب عن هذه التذكرة.',
          )}
          title={t('این تیکت را هنوز برنداشته‌ای', 'You haven’t claimed this ticket', 'لم تستلم هذه التذكرة بعد')}
        />
      </div>
    );
  }
  const { messages, hasOlder, isLoadingOlder, isLoading, error, peerReadAt, isPeerTyping } = thread;
  // Loading or an error takes the whole space only while there are no messages. Once some are
  // there, they stay visible through a reload or a failure.
  if (messages.length === 0 && (isLoading || error !== undefined)) {
    return (
      <div className="grow">
        {isLoading ? (
          <LoadingSkeleton blocks={1} rowsPerBlock={6} />
        ) : (
          <NoAnswer error={error} onRetry={() => void loadThread(id)} />
        )}
      </div>
    );
  }
  const jumpTo = (messageId: string) => {
    // reveal answers whether the message is among the rows. If it is not loaded, nothing is
    // highlighted and the toast asks the reader to scroll up, which is what loads older ones.
    if (scroller.current?.reveal(messageId)) return setHighlighted(messageId);
    showToast({
      kind: 'info',
      title: t(
        'پیام اصلی بالاتر است؛ کمی بالا برو تا بیاید',
        'The original message is further up — scroll up to load it',
        'الرسالة الأصلية في الأعلى؛ مرّر للأعلى لتحميلها',
      ),
    });
  };
  const isOwner = conversation.myRole === 'owner';
  // Looks at the loaded messages only, and system lines do not count as an answer. The two
  // conditions below use hasOlder to allow for what is not loaded.
  const isAnswered = messages.some(({ senderId, type }) => type !== 'system' && senderId !== ownId);
  // An answer may lie in the older part, so hasOlder is enough to ask. The rating has to be
  // exactly null: once a rating is stored, the card disappears.
  const wantsRating =
    isOwner && ticket && isAnsweredOrClosed(ticket) && ticket.rating === null && (isAnswered || hasOlder);
  // Needs the full conversation, since older messages could hold an answer. It thus excludes
  // wantsRating, which demands an answer or older messages: the two cards cannot appear together.
  const isNew = isOwner && ticket?.status !== 'closed' && !hasOlder && !isAnswered;
  // Compares the two times as they are, so both have to share one sortable format. A message of
  // the very moment of reading counts as seen; without either time it counts as unseen.
  const isSeen = ({ createdAt }: Message) => !!createdAt && !!peerReadAt && createdAt <= peerReadAt;
  // Connects a row with the store and the menu. onReply is left undefined without the right to
  // reply, which is what takes the swipe away.
  const bubbleOf = ({ message, goesOn, isGoneOn }: MessageRow) => (
    <MessageBubble
      goesOn={goesOn}
      isGoneOn={isGoneOn}
      isHighlighted={message.id === highlighted}
      isSeen={isSeen(message)}
      isToOwner={isOwner}
      message={message}
      onActions={() => void showMessageActions(message, place)}
      onQuote={jumpTo}
      onReply={mayReply ? () => replyTo(message, place) : undefined}
      ownId={ownId}
    />
  );
  // What stands in after scrolls along with the messages and comes below the newest one. onOlder
  // is undefined when nothing older exists, so the scroller has nothing to call at the top.
  return (
    <ChatScroller<Row>
      after={
        <>
          <OnItsWay arrived={messages} conversationId={id} />
          {wantsRating && <RatingCard conversationId={id} />}
          {isNew && <ArrivedNotice isFeedback={conversation.type === 'feedback'} />}
          {isPeerTyping && <TypingDots />}
        </>
      }
      isLoadingOlder={isLoadingOlder}
      onOlder={hasOlder ? () => void loadOlder(id) : undefined}
      ref={scroller}
      rows={rowsOf(messages)}
    >
      {(row) => (row.kind === 'day' ? <Day day={row.day} /> : bubbleOf(row))}
    </ChatScroller>
  );
}

/**
 * Takes today from the store and not from the clock, so the heading is drawn again when that value
 * changes.
 */
function Day({ day }: { day: number }) {
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  return (
    <h2 className="mx-auto my-10 w-fit rounded-full bg-surface-muted px-12 py-5 text-caption text-text-secondary">
      {dayText(day, language, today)}
    </h2>
  );
}
