// One conversation: with the support team for a household, with a household for the support team.
import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Conversation, Message } from '#core/model/records/conversation.ts';
import { dayText } from '#core/model/relative-time.ts';
import { ticketNumberOf } from '#core/model/support/ticket.ts';
import { usePage } from '#core/navigation/index.ts';
import { tr, useLanguage, useTexts } from '#core/state/language.ts';
import { signedInUserProvider } from '#core/state/session.ts';
import { todayProvider } from '#core/state/today.ts';
import { type ChatPlace, ChatScroller } from '#core/ui/chat/chat-scroller.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { showActionSheet, showConfirmSheet } from '#core/ui/messages/overlays.tsx';
import { copyText } from '#core/ui/messages/sharing.ts';
import { EmptyNotice, ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import type { ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { type MessageRow, type Row, rowsOf } from '../../logic/rows.ts';
import { loadOlder, loadThread, markRead, threadProvider } from '../../store/thread.ts';
import { closeTicket } from '../../store/tickets.ts';
import { insertCannedReply } from '../replies/open.tsx';
import { isAnsweredOrClosed, titleOf } from '../texts.ts';
import { ArrivedNotice } from './arrived-notice.tsx';
import { ClaimBar, ClosedNotice, LoadFailedBar, ReopenBar } from './foot.tsx';
import { manageTicket } from './manage-ticket.tsx';
import { type MessagePlace, replyTo, showMessageActions } from './message-actions.tsx';
import { MessageBubble } from './message-bubble.tsx';
import { OnItsWay } from './on-its-way.tsx';
import { RatingCard } from './rating-card.tsx';
import { ReplyLine } from './reply-line.tsx';
import { TicketStrip } from './ticket-strip.tsx';
import { TypingDots } from './typing-dots.tsx';

/** Who looks at the conversation, and what they may do there. */
function useStanding(conversation: Conversation | undefined) {
  const rights = useAtomValue(permissionSetProvider);
  const ticket = conversation?.ticket;
  const isOwner = conversation?.myRole === 'owner';
  const isTeam = !!ticket && !isOwner && rights.allows('support_inbox');
  const isMember = conversation?.isMember ?? false;
  const mustReopen = isTeam && isMember && ticket.status === 'closed';
  return {
    isOwner,
    isTeam,
    mustClaim: isTeam && !isMember,
    mustReopen,
    mayReply: isMember && !mustReopen,
    managesReplies: rights.allows('ticket_manage'),
  };
}

export function ConversationScreen() {
  const { id = '' } = usePage().params;
  const t = useTexts();
  const thread = useAtomValue(threadProvider(id));
  useEffect(() => markRead(id), [id]);
  const { conversation, error, isLoading } = thread;
  const isGone = error?.kind === 'notFound';
  const { isOwner, isTeam, mustClaim, mustReopen, mayReply, managesReplies } = useStanding(conversation);
  const line = useRef<HTMLTextAreaElement>(null);
  const ticket = conversation?.ticket;
  const place: MessagePlace | undefined = conversation && {
    conversation,
    mayReply,
    managesReplies,
    focus: () => line.current?.focus(),
  };
  const actions: readonly ToolbarAction[] = !ticket
    ? []
    : isTeam
      ? [
          {
            icon: 'tune',
            label: t('مدیریت تیکت', 'Manage ticket', 'إدارة التذكرة'),
            onPress: () => void manageTicket(id, ticket),
          },
        ]
      : isOwner
        ? [{ icon: 'more_vert', label: t('بیشتر', 'More', 'المزيد'), onPress: () => void showOwnerMenu(conversation) }]
        : [];
  return (
    <div className="flex h-full flex-col">
      <PageTopBar
        actions={actions}
        fallbackRoute="/app/support"
        padded
        showBack
        title={conversation && titleOf(conversation, t)}
      />
      {ticket && <TicketStrip conversationId={id} ticket={ticket} />}
      {place ? (
        <Messages place={place} />
      ) : isLoading ? (
        <div className="grow">
          <LoadingSkeleton blocks={1} rowsPerBlock={6} />
        </div>
      ) : (
        <div className="grow">
          {isGone ? <ErrorStateView kind="notFound" /> : <ErrorStateView onRetry={() => void loadThread(id)} />}
        </div>
      )}
      {ticket?.status === 'closed' && !mustReopen && <ClosedNotice isOwner={isOwner} />}
      {conversation && mustClaim && <ClaimBar {...conversation} />}
      {conversation && mustReopen && <ReopenBar {...conversation} />}
      {mayReply && (
        <ReplyLine
          conversationId={id}
          onCannedReplies={
            isTeam && conversation
              ? () => void insertCannedReply(line.current!, conversation, thread.messages)
              : undefined
          }
          ref={line}
        />
      )}
      {!conversation && error !== undefined && !isGone && <LoadFailedBar onRetry={() => void loadThread(id)} />}
    </div>
  );
}

/** A message that one was led to stands out for so long, in ms. */
const highlightLasts = 1400;

function Messages({ place }: { place: MessagePlace }) {
  const { conversation, mayReply } = place;
  const { id, ticket } = conversation;
  const t = useTexts();
  const thread = useAtomValue(threadProvider(id));
  const ownId = useAtomValue(signedInUserProvider)?.userId;
  const scroller = useRef<ChatPlace>(null);
  const [highlighted, setHighlighted] = useState<string>();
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
            'Only whoever answers this ticket sees its messages.',
            'لا يرى الرسائل إلا من يجيب عن هذه التذكرة.',
          )}
          title={t('این تیکت را هنوز برنداشته‌ای', 'You haven’t claimed this ticket', 'لم تستلم هذه التذكرة بعد')}
        />
      </div>
    );
  }
  const { messages, hasOlder, isLoadingOlder, isLoading, error, peerReadAt, isPeerTyping } = thread;
  if (messages.length === 0 && (isLoading || error !== undefined)) {
    return (
      <div className="grow">
        {isLoading ? (
          <LoadingSkeleton blocks={1} rowsPerBlock={6} />
        ) : (
          <ErrorStateView onRetry={() => void loadThread(id)} />
        )}
      </div>
    );
  }
  const jumpTo = (messageId: string) => {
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
  const isAnswered = messages.some(({ senderId, type }) => type !== 'system' && senderId !== ownId);
  const wantsRating = isOwner && ticket && isAnsweredOrClosed(ticket) && ticket.rating === null;
  const isNew = isOwner && ticket?.status !== 'closed' && !hasOlder && !isAnswered;
  const isSeen = ({ createdAt }: Message) => !!createdAt && !!peerReadAt && createdAt <= peerReadAt;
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
  return (
    <ChatScroller<Row>
      after={
        <>
          <OnItsWay arrived={messages} conversationId={id} />
          {wantsRating && <RatingCard conversationId={id} />}
          {isNew && <ArrivedNotice />}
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

function Day({ day }: { day: number }) {
  const language = useLanguage();
  const today = useAtomValue(todayProvider);
  return (
    <h2 className="mx-auto my-10 w-fit rounded-full bg-surface-muted px-12 py-5 text-caption text-text-secondary">
      {dayText(day, language, today)}
    </h2>
  );
}

async function showOwnerMenu({ id, ticket }: Conversation) {
  const solved = tr('مشکلم حل شد', 'My issue is solved', 'تم حل مشكلتي');
  const options = [
    {
      key: 'close',
      icon: 'check_circle',
      label: solved,
      subtitle: tr(
        'تیکت بسته می‌شود؛ اگر باز پیام بدهی دوباره باز می‌شود',
        'The ticket closes; writing again reopens it',
        'تُغلق التذكرة؛ والكتابة مجددًا تعيد فتحها',
      ),
    },
    { key: 'number', icon: 'content_copy', label: tr('کپی شماره‌ی تیکت', 'Copy ticket number', 'نسخ رقم التذكرة') },
  ] as const;
  const chosen = await showActionSheet({
    title: ticket?.subject ?? undefined,
    message: ticketNumberOf(id),
    options: ticket?.status === 'closed' ? options.slice(1) : options,
  });
  if (chosen === 'number') return copyText(ticketNumberOf(id));
  if (chosen !== 'close') return;
  const isSure = await showConfirmSheet({
    title: tr('تیکت بسته شود؟', 'Close this ticket?', 'إغلاق هذه التذكرة؟'),
    message: tr(
      'اگر مشکلت حل شده تیکت را ببند. هر وقت لازم شد، با یک پیام دوباره باز می‌شود.',
      'If your issue is solved, close the ticket. It reopens whenever you send another message.',
      'إذا حُلت مشكلتك فأغلق التذكرة. ستُفتح مجددًا متى أرسلت رسالة.',
    ),
    confirmLabel: solved,
  });
  if (!isSure) return;
  const answer = await closeTicket(id);
  if (answer.ok) showToast({ kind: 'success', title: tr('تیکت بسته شد', 'Ticket closed', 'تم إغلاق التذكرة') });
  else showErrorToast(answer.error);
}
