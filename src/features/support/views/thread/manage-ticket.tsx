// What the support team does with a ticket: takes it, moves it on, says how urgent it is.

import type { TicketInfo } from '#core/model/records/conversation.ts';
import { TicketPriority, type TicketStatus } from '#core/model/support/ticket.ts';
import type { ApiResult } from '#core/network/index.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { claimTicket, setPriority, setStatus } from '../../store/tickets.ts';
import { doneText, priorityText, statusLook } from '../texts.ts';

/**
 * Persian, English, Arabic, in the order that t and tr take them. It has to stay a fixed tuple,
 * since callers spread it into those parameters. ClaimBar uses it as well, so both buttons read
 * the same.
 */
export const claimText = ['برداشتن تیکت', 'Claim ticket', 'استلام التذكرة'] as const;

/**
 * Takes a change that is already under way and turns its answer into one toast. It uses tr and not
 * the hook because it runs after a press, outside of rendering.
 */
export async function tellOutcome(change: Promise<ApiResult<unknown>>) {
  const answer = await change;
  if (answer.ok) showToast({ kind: 'success', title: tr(...doneText) });
  else showErrorToast(answer.error);
}

/**
 * Also the order of the buttons in the sheet. The present status is left out there: an open ticket
 * offers pending, answered and closed.
 */
const ways: readonly TicketStatus[] = ['pending', 'answered', 'closed', 'open'];

export async function manageTicket(conversationId: string, ticket: TicketInfo) {
  // The sheet hands back a function, so the request begins after a choice has been made and the
  // sheet has given its result. Closing it without a choice yields nothing to call, and no toast
  // appears.
  const change = await showAppSheet<() => Promise<ApiResult<unknown>>>((close) => (
    <ManageSheet conversationId={conversationId} onChosen={close} ticket={ticket} />
  ));
  if (change) await tellOutcome(change());
}

interface ManageSheetProps {
  conversationId: string;
  ticket: TicketInfo;
  /**
   * Gets the change wrapped in a function; calling the store directly in onPress would start the
   * request before manageTicket has the choice.
   */
  onChosen: (change: () => Promise<ApiResult<unknown>>) => void;
}

function ManageSheet({ conversationId, ticket, onChosen }: ManageSheetProps) {
  const t = useTexts();
  return (
    <AppSheetFrame title={t('مدیریت تیکت', 'Manage ticket', 'إدارة التذكرة')}>
      <div className="flex flex-col gap-8">
        {!ticket.assignedAgentId && (
          <AppButton
            fullWidth
            icon="assignment_turned_in"
            label={t(...claimText)}
            onPress={() => onChosen(() => claimTicket(conversationId))}
          />
        )}
        {ways
          .filter((status) => status !== ticket.status)
          .map((status) => (
            <AppButton
              fullWidth
              icon="flag"
              key={status}
              label={statusLook(status, t).label}
              onPress={() => onChosen(() => setStatus(conversationId, status))}
              variant="tertiary"
            />
          ))}
        <h3 className="pt-8 text-label font-bold">{t('اولویت', 'Priority', 'الأولوية')}</h3>
        <SegmentedFilter
          onChanged={(priority) => onChosen(() => setPriority(conversationId, priority))}
          segments={TicketPriority.map((key) => ({ key, label: priorityText(key, t) }))}
          selectedKey={TicketPriority.find((known) => known === ticket.priority) ?? 'normal'}
        />
      </div>
    </AppSheetFrame>
  );
}
