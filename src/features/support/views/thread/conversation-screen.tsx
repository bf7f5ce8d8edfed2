// One conversation: with the support team for a household, with a household for the support team.
import { useAtomValue } from 'jotai';
import { useEffect, useRef } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import type { Conversation } from '#core/model/records/conversation.ts';
import { words } from '#core/model/words.ts';
import { usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import type { ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { NotFoundPage, PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { loadThread, markRead, threadProvider } from '../../store/thread.ts';
import { insertCannedReply } from '../replies/open.tsx';
import { titleOf } from '../texts.ts';
import { ClaimBar, ClosedNotice, LoadFailedBar, ReopenBar } from './foot.tsx';
import { manageTicket } from './manage-ticket.tsx';
import type { MessagePlace } from './message-actions.tsx';
import { Messages } from './messages.tsx';
import { showOwnerMenu } from './owner-menu.ts';
import { ReplyLine } from './reply-line.tsx';
import { TicketStrip } from './ticket-strip.tsx';

/** Who looks at the conversation, and what they may do there. */
function useStanding(conversation: Conversation | undefined) {
  // Until the conversation is loaded, every flag but `managesReplies` comes out false, so neither
  // bars nor the reply line appear too early.
  const rights = useAtomValue(permissionSetProvider);
  const ticket = conversation?.ticket;
  const isOwner = conversation?.myRole === 'owner';
  // Owners are excluded even if they hold the inbox right: in their own ticket they are customers,
  // without the team's tools. A conversation without a ticket has no team side.
  const isTeam = !!ticket && !isOwner && rights.allows('support_inbox');
  const isMember = conversation?.isMember ?? false;
  // A team person moves through these flags in order. Before joining, `mustClaim` is set and
  // replying is off. As a member they may reply, unless the ticket is closed; then it has to be
  // reopened first. An owner who is a member may still reply to a closed ticket, as `mustReopen`
  // applies to the team alone.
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
  // Runs on mount and when the id changes, not with each new message. The arrow returns what
  // `markRead` returns, and React would treat a returned function as the cleanup.
  useEffect(() => markRead(id), [id]);
  const { conversation, error, isLoading } = thread;
  const { isOwner, isTeam, mustClaim, mustReopen, mayReply, managesReplies } = useStanding(conversation);
  const line = useRef<HTMLTextAreaElement>(null);
  const ticket = conversation?.ticket;
  // Undefined until the conversation is there, which also decides below whether the messages or a
  // loading or error state is drawn.
  const place: MessagePlace | undefined = conversation && {
    conversation,
    mayReply,
    managesReplies,
    // The line is mounted only while `mayReply` holds; otherwise the ref is null and this does
    // nothing.
    focus: () => line.current?.focus(),
  };
  const actions: readonly (ToolbarAction | false)[] = [
    isTeam && {
      icon: 'tune',
      label: t('مدیریت تیکت', 'Manage ticket', 'إدارة التذكرة'),
      // The `!` holds because `isTeam` is true only with a ticket.
      onPress: () => void manageTicket(id, ticket!),
    },
    isOwner &&
      !!ticket && {
        icon: 'more_vert',
        label: t(...words.more),
        onPress: () => void showOwnerMenu(conversation!),
      },
  ];
  // Comes after all hooks, so their order stays the same. A conversation already loaded is kept
  // even if a later error says it was not found.
  if (!conversation && error?.kind === 'notFound') return <NotFoundPage />;
  // The bars at the foot can combine. For a team person who has not joined a closed ticket, both
  // the closed notice and the claim bar show; after joining, the reopen bar replaces them.
  return (
    <div className="flex h-full flex-col">
      <PageTopBar
        actions={actions.filter((action) => action !== false)}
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
          <ErrorStateView kind={error?.kind === 'network' ? 'network' : 'generic'} />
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
      {!conversation && error !== undefined && <LoadFailedBar onRetry={() => void loadThread(id)} />}
    </div>
  );
}
