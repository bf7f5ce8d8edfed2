// What the look through the phone's messages found, to be recorded at once.
import { useAtomValue } from 'jotai';
import { type ReactNode, useEffect } from 'react';
import { useTexts } from '#core/state/language.ts';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import type { BankMessage } from '../../logic/message.ts';
import { historyImportProvider, leaveOutOfHistory, scanHistory } from '../../store/history-import.ts';
import { ReviewList } from './review-list.tsx';

/**
 * Starts the look through the history and lists the messages the parent hands in. From the shared
 * import state it takes just whether the scan is running; which messages matter is up to the
 * parent. Recorded ones are taken out of the shared history, and the parent hears when none of its
 * own are left.
 */
export interface HistoryReviewProps {
  /** Those of the found ones that matter here. */
  messages: readonly BankMessage[];
  offersBalance?: boolean;
  header?: ReactNode;
  /** Nothing is left of them. */
  onEmptied?: () => void;
}

export function HistoryReview({ messages, offersBalance, header, onEmptied }: HistoryReviewProps) {
  const t = useTexts();
  const { state } = useAtomValue(historyImportProvider);
  // Runs on mounting. The void keeps the arrow from returning a value, which React would take for
  // a clean-up.
  useEffect(() => void scanHistory(), []);
  // Checked before the empty list, or "nothing found" would show while the scan is still running.
  if (state === 'running') return <LoadingSkeleton padding="none" />;
  if (messages.length === 0) {
    return (
      <EmptyStateView
        icon="mark_email_read"
        message={t(
          'پیامک بانکیِ ثبت‌نشده‌ای برای وارد کردن نبود.',
          'There were no unrecorded bank SMS to import.',
          'لا توجد رسائل بنكية غير مسجلة للاستيراد.',
        )}
        title={t('تراکنشی پیدا نشد', 'No transactions found', 'لم يُعثر على معاملات')}
      />
    );
  }
  return (
    <ReviewList
      fromInbox
      header={header}
      messages={messages}
      offersBalance={offersBalance}
      onRecorded={(keys) => {
        // The keys become a set for the shared history, while the check below uses the list as it
        // came.
        leaveOutOfHistory(new Set(keys));
        // These are still the messages from before the removal: with 2 of 3 recorded the parent is
        // not told, with 3 of 3 it is.
        if (messages.every(({ key }) => keys.includes(key))) onEmptied?.();
      }}
    />
  );
}
