// What several steps of the rating show.
import type { TextTriple } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { StarRating } from '#core/ui/fields/star-rating.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import type { Rating } from './use-rating.ts';

/**
 * Kept as a triple so that the complain and thanks steps spread it into their own `t` and show the
 * same label in the present language.
 */
export const sendText: TextTriple = ['ارسال', 'Send', 'إرسال'];

/**
 * StarRating gets no onChanged here and merely shows the stars; changing them means going back to
 * the first step, where they are still picked. The button is disabled while busy because send
 * decides at its end where to go, and somebody who had gone back meanwhile would be pulled on to
 * the last step.
 */
export function ChosenStars({ rating: { stars, busy, change } }: { rating: Rating }) {
  const t = useTexts();
  return (
    <div className="flex flex-col items-center">
      <StarRating size={26} value={stars} />
      <AppButton
        disabled={busy}
        icon="edit"
        label={t('تغییر امتیاز', 'Change rating', 'تغيير التقييم')}
        onPress={change}
        size="sm"
        variant="link"
      />
    </div>
  );
}

/**
 * Text beyond 4000 characters is cut as it is entered, so a paste of 4100 keeps the first 4000.
 * The field is disabled while busy because send empties the comment at the end, and words typed in
 * between would vanish with it.
 */
export const CommentField = ({ hint, rating }: { hint: string; rating: Rating }) => (
  <AppTextField
    enabled={!rating.busy}
    hint={hint}
    inputFormatters={[(text) => text.slice(0, 4000)]}
    maxLines={5}
    minLines={2}
    onChanged={rating.setComment}
    value={rating.comment}
  />
);

/** @param isAnswered the support team answers in a conversation */
export function SentNote({ isAnswered }: { isAnswered: boolean }) {
  const t = useTexts();
  return (
    <p className="flex items-center gap-10 text-body" role="status">
      <Icon className="shrink-0 text-success" name="mark_email_read" size={20} />
      {isAnswered
        ? t(
            'در «انتقاد و پیشنهاد» پیگیری کن؛ جوابت را همان‌جا می‌دهیم.',
            'Follow it up in “Feedback”; we will reply there.',
            'تابعها في «الملاحظات والاقتراحات»؛ سنرد هناك.',
          )
        : t(
            'ممنون که گفتی؛ حتماً بررسی می‌کنیم.',
            'Thanks for telling us; we will look into it.',
            'شكرًا لإخبارنا؛ سنراجع الأمر.',
          )}
    </p>
  );
}
