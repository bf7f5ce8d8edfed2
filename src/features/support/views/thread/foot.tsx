// What stands at the foot of a conversation: the line to write in, or what has to be done before.
import type { ReactNode } from 'react';
import { useState } from 'react';
import type { Conversation } from '#core/model/records/conversation.ts';
import { words } from '#core/model/words.ts';
import type { ApiResult } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { claimTicket, setStatus } from '../../store/tickets.ts';
import { claimText, tellOutcome } from './manage-ticket.tsx';
import { StatusPill } from './ticket-strip.tsx';

/**
 * Frame for the two bars that offer a step to take, ClaimBar and ReopenBar. LoadFailedBar and
 * ClosedNotice draw their own box, so a change of border or spacing here does not reach them.
 */
const Bar = ({ children }: { children: ReactNode }) => (
  <div className="flex flex-col items-center gap-10 border-divider border-t bg-surface px-16 pt-12 pb-safe-14 text-center text-caption text-text-muted">
    {children}
  </div>
);

interface StepButtonProps {
  label: string;
  icon: IconName;
  isQuiet?: boolean;
  /**
   * A function and not a running promise, so that the request starts at the press and not while
   * the bar is drawn. The data in the answer goes unread, hence unknown.
   */
  run: () => Promise<ApiResult<unknown>>;
}

function StepButton({ label, icon, isQuiet = false, run }: StepButtonProps) {
  const [isBusy, setBusy] = useState(false);
  // Busy is set before run is called and taken back once tellOutcome has shown its toast, for an
  // accepted and a refused change alike. Nothing here removes the bar afterwards: that is left to
  // whoever renders it.
  const press = async () => {
    setBusy(true);
    await tellOutcome(run());
    setBusy(false);
  };
  return (
    <AppButton
      icon={icon}
      label={label}
      loading={isBusy}
      onPress={() => void press()}
      variant={isQuiet ? 'ghost' : 'primary'}
    />
  );
}

/**
 * Takes a whole conversation as its props. Without a ticket the pill falls back to open and the
 * sentence asks to claim. The button is there even when an agent is assigned: the name changes the
 * sentence, not what can be done.
 */
export function ClaimBar({ id, ticket }: Conversation) {
  const t = useTexts();
  const agent = ticket?.assignedAgent;
  return (
    <Bar>
      <StatusPill status={ticket?.status ?? 'open'} />
      <p>
        {agent
          ? t(`واگذار شده به ${agent}`, `Assigned to ${agent}`, `معيّنة إلى ${agent}`)
          : t('برای پاسخ دادن، اول تیکت را بردار', 'Claim this ticket to reply', 'استلم التذكرة للرد')}
      </p>
      <StepButton icon="assignment_turned_in" label={t(...claimText)} run={() => claimTicket(id)} />
    </Bar>
  );
}

/**
 * Does not look at the status itself, so the caller has to choose it for a closed conversation.
 * The way back is the same setStatus call that the manage sheet uses.
 */
export function ReopenBar({ id }: Conversation) {
  const t = useTexts();
  return (
    <Bar>
      <p>{t('این گفتگو بسته شده است', 'This conversation is closed', 'تم إغلاق هذه المحادثة')}</p>
      <StepButton
        icon="lock_open"
        isQuiet
        label={t('باز کردن دوباره', 'Reopen', 'إعادة فتح')}
        run={() => setStatus(id, 'open')}
      />
    </Bar>
  );
}

/**
 * Loading again is the caller's work, through onRetry. The sentence promises that the written text
 * is kept, so nothing that shows this bar may clear the draft.
 */
export function LoadFailedBar({ onRetry }: { onRetry: () => void }) {
  const t = useTexts();
  return (
    <div className="capped-growth flex flex-wrap items-center justify-end gap-8 border-divider border-t bg-surface px-16 pt-12 pb-safe-14 text-caption text-text-secondary">
      <Icon className="shrink-0 text-danger" name="error_outline" size={18} />
      <p className="min-w-0 flex-1 basis-200">
        {t(
          'این گفتگو بار نشد؛ فعلاً نمی‌توانی پیام بفرستی. چیزی که نوشته بودی سر جایش است.',
          'This conversation could not be loaded, so you can’t send a message right now. What you wrote is kept.',
          'تعذّر تحميل هذه المحادثة، لذا لا يمكنك إرسال رسالة الآن. ما كتبته محفوظ.',
        )}
      </p>
      <AppButton label={t(...words.retry)} onPress={onRetry} size="sm" variant="ghost" />
    </div>
  );
}

/**
 * Has no button, unlike ReopenBar: the owner reopens the ticket by writing, and the second half of
 * the sentence tells only them.
 */
export function ClosedNotice({ isOwner }: { isOwner: boolean }) {
  const t = useTexts();
  return (
    <div className="flex items-center justify-center gap-8 border-divider border-t bg-surface-muted px-16 py-10 text-caption text-text-muted">
      <Icon className="shrink-0" name="lock_outline" size={16} />
      <p className="text-center">
        <b>{t('این گفتگو بسته شده است', 'This conversation is closed', 'تم إغلاق هذه المحادثة')}</b>
        {isOwner &&
          ` — ${t(
            'اگر هنوز مشکل داری پیام بده تا دوباره باز شود',
            'still stuck? Send a message to reopen it',
            'هل ما زالت المشكلة؟ أرسل رسالة لإعادة فتحها',
          )}`}
      </p>
    </div>
  );
}
