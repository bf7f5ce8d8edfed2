// Stands in a new conversation until somebody answers.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { responseTimeText } from '../../logic/response-time.ts';
import { responseTimeProvider } from '../../store/response-time.ts';

/**
 * `isFeedback` changes the heading alone; the response time and the promise of a notification are
 * the same for tickets and feedback.
 */
export function ArrivedNotice({ isFeedback }: { isFeedback: boolean }) {
  const t = useTexts();
  // Loading and failure are not told apart here. Without a value, `responseTimeText` receives
  // undefined for the minutes and has to cope with it, so the notice appears at once and does not
  // wait for the estimate.
  const { value } = useAtomValue(responseTimeProvider);
  return (
    <div className="py-12">
      <AppCard raised={false}>
        <div className="flex gap-12">
          <span className="grid size-36 shrink-0 place-items-center rounded-full bg-success-soft text-success">
            <Icon name="mark_email_read" size={20} />
          </span>
          <div className="min-w-0">
            <h2 className="text-title-small font-bold">
              {isFeedback
                ? t('بازخوردت رسید', 'We’ve got your feedback', 'وصلت ملاحظتك')
                : t('تیکتت رسید', 'Your ticket arrived', 'وصلت تذكرتك')}
            </h2>
            <p className="pt-4 text-caption leading-[1.7] text-text-secondary">
              {responseTimeText(value?.minutes, t)}{' '}
              {t('جواب که بیاید خبرت می‌کنیم.', 'We’ll notify you when the answer comes.', 'سنُعلمك عند وصول الرد.')}
            </p>
          </div>
        </div>
      </AppCard>
    </div>
  );
}
