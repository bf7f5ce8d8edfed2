// How tickets and the people in them are called, and what stands for each kind of question.

import { memberOf } from '#core/model/json.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import type { Conversation, TicketInfo } from '#core/model/records/conversation.ts';
import { categoryNames, priorityNames, statusNames, type TicketCategory } from '#core/model/support/ticket.ts';
import type { AppBadgeVariant } from '#core/ui/cards/status-chip.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import type { ColorToken } from '#core/ui/theme/palette.ts';

export const supportText = (t: Texts) => t('پشتیبانی', 'Support', 'الدعم');
export const feedbackText = (t: Texts) => t('انتقاد و پیشنهاد', 'Feedback', 'الملاحظات والاقتراحات');
export const inboxText = (t: Texts) => t('صندوق پشتیبانی', 'Support inbox', 'صندوق الدعم');
export const newTicketText = (t: Texts) => t('تیکت جدید', 'New ticket', 'تذكرة جديدة');
export const cannedRepliesText = (t: Texts) => t('متن‌های آماده', 'Canned replies', 'ردود جاهزة');
/**
 * Unlike the functions above, this is the bare triple, with no language chosen yet. It has to be
 * spread into a `Texts` function when it is shown.
 */
export const doneText: TextTriple = ['انجام شد', 'Done', 'تم'];

/**
 * The Record type demands an icon for each known category, so adding one to TicketCategory fails
 * to compile until it is listed here.
 */
const categoryIcons: Readonly<Record<TicketCategory, IconName>> = {
  suggestion: 'lightbulb_outline',
  complaint: 'report',
  bug: 'bug_report',
  question: 'help_outline',
  support: 'support_agent',
  other: 'chat_bubble_outline',
};

/** A newer server may know more of them: those are shown as it calls them. */
export function categoryLook(category: string, t: Texts) {
  // An unknown category such as "billing" finds no name and no icon: it is labelled "billing" and
  // gets the icon of `other`.
  const name = memberOf<TextTriple>(categoryNames, category);
  return {
    label: name ? t(...name) : category,
    icon: memberOf<IconName>(categoryIcons, category) ?? categoryIcons.other,
  };
}

/**
 * Each value must be valid both as a badge variant and as a color token, because `statusLook`
 * returns the same word for both.
 */
const statusColors: Readonly<Record<string, AppBadgeVariant & ColorToken>> = {
  open: 'warning',
  pending: 'info',
  answered: 'success',
};

export function statusLook(status: string, t: Texts) {
  const name = memberOf<TextTriple>(statusNames, status);
  // For "open" both fields become "warning". A status without an entry, such as "closed", gets
  // "neutral" for the badge and "textMuted" for the color.
  const variant = memberOf(statusColors, status);
  return { label: name ? t(...name) : status, variant: variant ?? 'neutral', color: variant ?? 'textMuted' } as const;
}

/**
 * A null or unknown priority reads as normal; the raw word is not shown, unlike with categories
 * and statuses.
 */
export const priorityText = (priority: string | null, t: Texts) =>
  t(...(memberOf<TextTriple>(priorityNames, priority ?? '') ?? priorityNames.normal));

/**
 * Uses `||` and not `??`, so a subject of spaces, trimmed to nothing, also falls back to the name
 * of the type.
 */
export const titleOf = ({ ticket, type }: Pick<Conversation, 'ticket' | 'type'>, t: Texts): string =>
  ticket?.subject?.trim() || (type === 'feedback' ? feedbackText(t) : supportText(t));

export const isAnsweredOrClosed = ({ status }: TicketInfo) => status === 'answered' || status === 'closed';

interface Spoken {
  readonly senderId: string | null;
  readonly sender: string | null;
}

/**
 * The comparison is strict, so a null sender id does not match an undefined `ownId` and is not
 * labelled "You". A null or empty name falls back to the support team.
 */
export const senderLabel = ({ senderId, sender }: Spoken, ownId: string | undefined, t: Texts): string =>
  senderId === ownId ? t('خودت', 'You', 'أنت') : sender || supportText(t);
