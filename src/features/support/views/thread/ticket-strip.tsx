// How the ticket stands, below the header; a tap shows the rest.
import { Button } from 'react-aria-components/Button';
import type { TicketInfo } from '#core/model/records/conversation.ts';
import { ticketNumberOf } from '#core/model/support/ticket.ts';
import { useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { StarRating } from '#core/ui/fields/star-rating.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { copyText } from '#core/ui/messages/sharing.ts';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { categoryLook, priorityText, statusLook } from '../texts.ts';

/**
 * The strip passes these on unchanged to its sheet, so both speak of the same ticket.
 */
export interface TicketProps {
  conversationId: string;
  ticket: TicketInfo;
}

/**
 * Shows a priority only when it is high; the other values wait in the sheet. A press opens
 * TicketDetails with the ticket of that render, held by the closure.
 */
export function TicketStrip({ conversationId, ticket }: TicketProps) {
  const t = useTexts();
  const { label, color } = statusLook(ticket.status, t);
  return (
    <Button
      className="flex w-full flex-wrap items-center justify-center gap-x-6 border-divider border-b px-16 pb-10 text-caption text-text-muted"
      onPress={() => void showAppSheet(() => <TicketDetails conversationId={conversationId} ticket={ticket} />)}
    >
      <span className="size-8 rounded-full" style={{ background: colorOf(color) }} />
      <span className="font-bold text-text-secondary">{label}</span>
      {ticket.priority === 'high' && (
        <>
          <span aria-hidden>·</span>
          <span className="font-bold text-danger">{priorityText('high', t)}</span>
        </>
      )}
      <span aria-hidden>·</span>
      <bdi dir="ltr">{ticketNumberOf(conversationId)}</bdi>
      <span aria-hidden>·</span>
      <span className="flex items-center">
        {t('جزئیات', 'Details', 'التفاصيل')}
        <Icon className="text-icon-muted" name="chevron_right" size={16} />
      </span>
    </Button>
  );
}

/**
 * Takes its label from statusLook, as the strip does, so the two agree in wording. The strip
 * colours a dot with color, while the chip needs the variant.
 */
export function StatusPill({ status }: { status: string }) {
  const { label, variant } = statusLook(status, useTexts());
  return <StatusChip label={label} variant={variant} />;
}

/**
 * High gets its own icon and the danger look. Low is neutral, and whatever else comes, null
 * included, gets the info look with the text that priorityText has for it.
 */
export function PriorityBadge({ priority }: { priority: string | null }) {
  const label = priorityText(priority, useTexts());
  return priority === 'high' ? (
    <StatusChip icon="priority_high" label={label} variant="danger" />
  ) : (
    <StatusChip icon="flag" label={label} variant={priority === 'low' ? 'neutral' : 'info'} />
  );
}

/**
 * Builds the rows first as pairs of a name and an element, then draws them in one list, so a new
 * detail needs just another pair in rows.
 */
function TicketDetails({ conversationId, ticket }: TicketProps) {
  const t = useTexts();
  const { status, category, priority, assignedAgent, subject, rating, ratingComment } = ticket;
  const { icon, label } = categoryLook(category, t);
  // Worked out once, so that the number on the button is the very one that gets copied.
  const number = ticketNumberOf(conversationId);
  const details = t('جزئیات', 'Details', 'التفاصيل');
  // The const assertion keeps each row a pair, so name stays a string and can serve as the key of
  // its row. The names must therefore differ from each other in every language. The empty keys on
  // the elements carry no meaning, since each element is the only child of its dd.
  const rows = [
    [t('وضعیت', 'Status', 'الحالة'), <StatusPill key="" status={status} />],
    [
      t('موضوع کلی', 'Category', 'الفئة'),
      <span className="flex items-center gap-6 font-bold" key="">
        <Icon name={icon} size={16} />
        {label}
      </span>,
    ],
    [t('اولویت', 'Priority', 'الأولوية'), <PriorityBadge key="" priority={priority} />],
    [
      t('کارشناس', 'Agent', 'الموظف'),
      <bdi className="font-bold" key="">
        {assignedAgent || t('هنوز کسی برنداشته', 'Not picked up yet', 'لم يُستلم بعد')}
      </bdi>,
    ],
    [
      t('شماره‌ی تیکت', 'Ticket number', 'رقم التذكرة'),
      <Button className="flex min-h-32 items-center gap-6 font-bold" key="" onPress={() => void copyText(number)}>
        <bdi dir="ltr">{number}</bdi>
        <Icon className="text-icon-muted" name="content_copy" size={16} />
      </Button>,
    ],
  ] as const;
  // An empty subject falls back to the general title just as null does. The rating is compared
  // with null, so a rating of 0 would still be drawn, and the comment appears only together with a
  // rating.
  return (
    <AppSheetFrame title={subject || details}>
      {rating !== null && (
        <section className="flex flex-col gap-6 pb-10">
          <StarRating size={24} value={rating} />
          {ratingComment && (
            <p className="whitespace-pre-wrap text-center text-text-secondary" dir="auto">
              {ratingComment}
            </p>
          )}
        </section>
      )}
      <dl className="divide-y divide-divider text-body">
        {rows.map(([name, value]) => (
          <div className="flex items-center justify-between gap-12 py-10" key={name}>
            <dt className="text-text-secondary">{name}</dt>
            <dd>{value}</dd>
          </div>
        ))}
      </dl>
    </AppSheetFrame>
  );
}
