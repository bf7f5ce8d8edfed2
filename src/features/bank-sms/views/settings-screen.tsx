// Everything about bank messages in one place.
import { useAtom, useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { pushRoute } from '#core/navigation/index.ts';
import { smsTransferWindowProvider, transferWindows } from '#core/state/choices.ts';
import { useTexts } from '#core/state/language.ts';
import { CountBadge } from '#core/ui/cards/count-badge.tsx';
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { GroupedListCard } from '#core/ui/lists/grouped-list-card.tsx';
import { showActionSheet } from '#core/ui/messages/action-sheet.tsx';
import { showToast } from '#core/ui/messages/toast.tsx';
import { guideToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { waitingCountProvider } from '../store/inbox.ts';
import { bankMessagesText } from './texts.ts';

/**
 * Leads to the setup, the inbox and the senders, and lets the person choose the time window for
 * detecting transfers. The window lives in a shared atom: the row shows its present value, and a
 * choice from the action sheet is written back to it. The number of waiting messages is likewise
 * read from shared state and shown as a badge on the inbox row.
 */
export function BankSmsScreen() {
  const t = useTexts();
  const waiting = useAtomValue(waitingCountProvider);
  const [transferWindow, setTransferWindow] = useAtom(smsTransferWindowProvider);
  // Used for the row, the options and the toast, so a window reads the same in all three.
  const minutes = (count: number) => t(`${count} دقیقه`, `${count} min`, `${count} دقيقة`);
  const windowTitle = t('بازه‌ی تشخیص انتقال', 'Transfer detection window', 'فترة اكتشاف التحويل');
  // Options are keyed by strings, so the present window goes in as a string and the choice is
  // turned back into a number: 15 becomes "15" and then 15 again.
  const pickWindow = async () => {
    const chosen = await showActionSheet({
      title: windowTitle,
      message: t(
        'برداشت و واریزِ هم‌مبلغ که در این بازه رخ دهند، پیشنهادِ انتقال می‌شوند.',
        'A withdrawal and a matching deposit within this window are suggested as a transfer.',
        'السحب والإيداع بالمبلغ نفسه ضمن هذه الفترة يُقترحان كتحويل.',
      ),
      options: transferWindows.map((count) => ({ key: String(count), label: minutes(count), icon: 'schedule' })),
      present: String(transferWindow),
    });
    const next = Number(chosen);
    // An undefined choice becomes NaN and null becomes 0, and both stop here. Choosing the present
    // window again also ends here, without a write or a toast.
    if (!next || next === transferWindow) return;
    setTransferWindow(next);
    showToast({ kind: 'success', icon: 'schedule', title: minutes(next) });
  };
  return (
    <div className="min-h-full px-16 pb-safe-24">
      <PageTopBar actions={[guideToolbarAction(t, 'bank-sms')]} title={bankMessagesText(t)} />
      <GroupedListCard>
        <Row
          icon="auto_awesome"
          onPress={() => void pushRoute('/app/sms-onboarding')}
          title={t('راه‌اندازی پیامک بانکی', 'Set up bank SMS', 'إعداد رسائل البنك')}
        />
        <Row
          icon="mark_email_unread"
          onPress={() => void pushRoute('/app/sms-inbox')}
          title={t('صندوق پیامک‌ها', 'SMS inbox', 'صندوق الرسائل')}
          trailing={waiting > 0 && <CountBadge count={waiting} />}
        />
        <Row
          icon="sms"
          onPress={() => void pushRoute('/app/sms-settings')}
          title={t('سرشماره‌های پیامک', 'SMS senders', 'مرسلو الرسائل')}
        />
        <Row
          icon="schedule"
          onPress={() => void pickWindow()}
          title={windowTitle}
          trailing={<span className="text-label font-bold text-text-muted">{minutes(transferWindow)}</span>}
        />
      </GroupedListCard>
    </div>
  );
}

interface RowProps {
  icon: IconName;
  title: string;
  onPress: () => void;
  /**
   * Takes the place of the arrow at the end of the row.
   */
  trailing?: ReactNode;
}

/**
 * Any falsy trailing value falls back to the arrow, not just a left-out one. The inbox row relies
 * on this: with 0 waiting messages its condition yields false and the arrow appears, while with 3
 * the badge does.
 */
const Row = ({ icon, title, onPress, trailing }: RowProps) => (
  <Button
    className="capped-growth flex w-full items-center gap-14 px-16 py-14 text-start transition-colors data-pressed:bg-surface-muted"
    onPress={onPress}
  >
    <Icon className="text-icon" name={icon} size={22} />
    <span className="whole-words text-body-large">{title}</span>
    {trailing || <Icon className="text-icon-muted" name="chevron_right" size={18} />}
  </Button>
);
