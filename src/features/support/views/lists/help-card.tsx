// Invites to write, and says how long an answer takes.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { responseTimeText } from '../../logic/response-time.ts';
import { responseTimeProvider } from '../../store/response-time.ts';

/**
 * The whole card is a single button. What looks like a button inside it is therefore only a
 * `span`, as one button may not stand within another, and a press anywhere does the same.
 */
export function HelpCard({ onPress }: { onPress: () => void }) {
  const t = useTexts();
  // The card does not wait for this value. Until it is there, or if it never comes,
  // `responseTimeText` is given undefined for the minutes and chooses the words itself.
  const { value } = useAtomValue(responseTimeProvider);
  const press = () => {
    // The tick comes first, so the touch is answered before the caller's work begins.
    tick();
    onPress();
  };
  return (
    <Button
      className="relative flex w-full flex-wrap gap-12 rounded-20 bg-hero p-18 text-start text-on-hero shadow-raised"
      onPress={press}
    >
      <span className="min-w-0 flex-1 basis-[11rem]">
        <span className="block text-title font-extrabold">
          {t('چطور می‌توانیم کمکت کنیم؟', 'How can we help?', 'كيف يمكننا مساعدتك؟')}
        </span>
        <span className="block pt-6 text-caption leading-[1.8] opacity-90">
          {t(
            'مشکل یا سؤالت را بنویس، اگر لازم است عکس هم بگذار.',
            'Describe your issue or question, and add a photo if it helps.',
            'صف مشكلتك أو سؤالك، وأضف صورة إن لزم.',
          )}{' '}
          {responseTimeText(value?.minutes, t)}
        </span>
        <span className="mt-14 inline-flex items-center gap-6 rounded-full bg-white/18 px-14 py-8 text-label font-bold">
          <Icon name="rate_review" size={18} />
          {t('نوشتن تیکت', 'Write a ticket', 'كتابة تذكرة')}
        </span>
      </span>
      <span className="grid size-52 shrink-0 place-items-center rounded-full bg-white/18">
        <Icon name="support_agent" size={28} />
      </span>
    </Button>
  );
}
