// What the person who wrote a ticket can do with it.
import type { Conversation } from '#core/model/records/conversation.ts';
import { ticketNumberOf } from '#core/model/support/ticket.ts';
import { tr } from '#core/state/language.ts';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showConfirmSheet } from '#core/ui/messages/confirm-sheet.tsx';
import { copyText } from '#core/ui/messages/sharing.ts';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { closeTicket } from '../../store/tickets.ts';

/**
 * Runs in steps that each may end it: the menu, the question, then the request. The ticket is
 * closed only after both the choice and the confirmation.
 */
export async function showOwnerMenu({ id, ticket }: Conversation) {
  const solved = tr('مشکلم حل شد', 'My issue is solved', 'تم حل مشكلتي');
  // Closing has to stay first, because slice(1) below drops it for a closed ticket and leaves just
  // the number. The const keeps the keys as exact words, so the comparisons with chosen are
  // checked by the compiler.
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
  // Covers a menu that was closed without a choice.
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
  // Cancelling the question leaves the ticket as it was, without a toast.
  if (!isSure) return;
  // The answer is awaited before anything is announced, so a refused request shows its error and
  // not the success text.
  const answer = await closeTicket(id);
  if (answer.ok) showToast({ kind: 'success', title: tr('تیکت بسته شد', 'Ticket closed', 'تم إغلاق التذكرة') });
  else showErrorToast(answer.error);
}
