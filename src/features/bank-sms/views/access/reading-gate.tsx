// Stands where the phone's messages are needed: shows what they are needed for once they can be read, and until then the
// way there.
import { useAtomValue } from 'jotai';
import type { ReactNode } from 'react';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { smsAccessProvider } from '../../store/access.ts';
import { pasteText } from '../texts.ts';
import { askToReadMessages } from './ask-to-read.ts';

/**
 * Wrapped around content that depends on messages. The children are not mounted before reading is
 * allowed, so their hooks and effects do not run until then.
 */
export function ReadingGate({ children }: { children: ReactNode }) {
  const t = useTexts();
  // Subscribes to the shared access state, so the gate changes by itself when that state does, and
  // no callback has to come back from the question.
  const { isSupported, canRead } = useAtomValue(smsAccessProvider);
  // Comes first because a granted permission settles the matter. The two cases below differ only
  // in why reading is impossible.
  if (canRead) return children;
  // Where the phone cannot offer its messages, asking would lead nowhere, so the person is sent to
  // the page for pasting a message instead.
  if (!isSupported) {
    return (
      <EmptyStateView
        actionLabel={pasteText(t)}
        icon="content_paste"
        message={t(
          'خواندن خودکار پیامک فقط روی Android پشتیبانی می‌شود.',
          'Automatic SMS reading is only supported on Android.',
          'قراءة الرسائل تلقائيًا مدعومة على Android فقط.',
        )}
        onAction={() => void pushRoute('/app/sms-paste-import')}
        title={t('متنِ پیامک را بچسبان', 'Paste the message', 'الصق نص الرسالة')}
      />
    );
  }
  // Supported but not allowed yet: the one case in which a question helps. The result of asking is
  // not used here, since a grant shows up through canRead.
  return (
    <EmptyStateView
      actionLabel={t('اجازه‌ی خواندن پیامک', 'Allow SMS reading', 'السماح بقراءة الرسائل')}
      icon="sms"
      message={t(
        'برای تشخیص خودکار تراکنش‌ها از پیامک بانک، اجازه‌ی خواندن پیامک لازم است.',
        'Reading transactions automatically from bank SMS requires SMS read permission.',
        'يتطلب اكتشاف المعاملات تلقائيًا من رسائل البنك إذن قراءة الرسائل.',
      )}
      onAction={() => void askToReadMessages()}
      title={t(
        'خواندن خودکار تراکنش از پیامک',
        'Read transactions from SMS automatically',
        'قراءة المعاملات من الرسائل تلقائيًا',
      )}
    />
  );
}
