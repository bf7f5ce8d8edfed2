// One conversation in a list.
import { useAtomValue } from 'jotai';
import type { Conversation, TicketInfo } from '#core/model/records/conversation.ts';
import { previewOf, snippetOf } from '#core/model/support/message-text.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { todayProvider, useAgo } from '#core/state/today.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { CountBadge } from '#core/ui/cards/count-badge.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { categoryLook, statusLook } from '../texts.ts';
import { PriorityBadge, StatusPill } from '../thread/ticket-strip.tsx';

/**
 * For a list that has only the conversation, `conversation` is enough; the other fields let the
 * support inbox put in what it knows about ticket, owner and unread messages.
 */
export interface ConversationCardProps {
  conversation: Conversation;
  ticket?: TicketInfo | null;
  /** Whose ticket it is, for the support team. */
  owner?: string | null;
  unreadCount?: number;
}

export function ConversationCard(props: ConversationCardProps) {
  // These defaults step in for undefined only. A `ticket` given as null stays null and the card is
  // drawn without one, even if the conversation has a ticket; an `unreadCount` of 0 likewise stays
  // 0.
  const { conversation, ticket = conversation.ticket, owner, unreadCount = conversation.unreadCount } = props;
  const { id, title, lastMessagePreview, lastMessageAt } = conversation;
  const t = useTexts();
  const ago = useAgo();
  // The value is not used. Reading it draws the card again when it changes, so that the "ago" text
  // is worked out anew.
  useAtomValue(todayProvider);
  // Without a ticket the card takes the look of the `support` category.
  const { icon, label } = categoryLook(ticket?.category ?? 'support', t);
  const isUnread = unreadCount > 0;
  // False without a ticket, so only a ticket that is really closed is faded and loses its coloured
  // stripe.
  const isClosed = ticket?.status === 'closed';
  // No last message means no preview line. If there is one but `previewOf` finds no words to show,
  // it is described as an image instead of leaving the line blank.
  const preview =
    lastMessagePreview &&
    (previewOf(lastMessagePreview, 140) || snippetOf({ type: 'image', content: lastMessagePreview }, t));
  // The heading takes the first that is not empty: the ticket's trimmed subject, the
  // conversation's title, the category's label. A subject of spaces alone therefore falls through
  // to the title.
  return (
    <AppCard onPress={() => void pushRoute(`/app/conversation/${id}`)} padding="px-14 py-12">
      {ticket && !isClosed && (
        <span
          className="absolute inset-y-12 start-0 w-3 rounded-full"
          style={{ background: colorOf(statusLook(ticket.status, t).color) }}
        />
      )}
      <div className={isClosed ? 'opacity-72' : ''}>
        <div className="flex items-center gap-10">
          <span className="grid size-30 shrink-0 place-items-center rounded-8 bg-primary-soft text-primary">
            <Icon name={icon} size={17} />
          </span>
          <h2
            className={`line-clamp-2 whole-words text-title-small text-text-strong ${isUnread ? 'font-extrabold' : 'font-bold'}`}
          >
            {/* Beside its icon, whatever language it is in. */}
            <bdi>{ticket?.subject?.trim() || title || label}</bdi>
          </h2>
          {isUnread && <CountBadge count={unreadCount} />}
        </div>
        {owner && (
          <p className="truncate pt-6 text-caption font-semibold text-text-secondary">
            <bdi>{owner}</bdi>
          </p>
        )}
        {preview && (
          <p
            className={`line-clamp-2 pt-6 text-caption leading-[1.7] ${isUnread ? 'text-text' : 'text-text-muted'}`}
            dir="auto"
          >
            {preview}
          </p>
        )}
        <div className="flex flex-wrap items-center gap-6 pt-10 text-caption text-text-muted">
          {ticket && <StatusPill status={ticket.status} />}
          {ticket?.priority === 'high' && <PriorityBadge priority="high" />}
          <span className="ms-auto">{[label, lastMessageAt && ago(lastMessageAt)].filter(Boolean).join(' · ')}</span>
        </div>
      </div>
    </AppCard>
  );
}
