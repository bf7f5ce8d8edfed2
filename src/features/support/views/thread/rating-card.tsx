// Asks whoever got an answer how it was.
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { StarRating } from '#core/ui/fields/star-rating.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { rateTicket } from '../../store/tickets.ts';

/**
 * Holds the stars and the comment only until they are sent. It does not hide itself afterwards:
 * Messages stops rendering it once the ticket has a rating.
 */
export function RatingCard({ conversationId }: { conversationId: string }) {
  const t = useTexts();
  // Zero means that nothing is chosen yet. The comment field and the submit button appear from one
  // star on, so a rating of zero cannot be sent from here. With 4 or 5 stars the hint asks for
  // anything to add, with 1 to 3 for what could have been better.
  const [stars, setStars] = useState(0);
  // Optional: an untouched field is sent as an empty string.
  const [comment, setComment] = useState('');
  const [isBusy, setBusy] = useState(false);
  const submit = async () => {
    setBusy(true);
    const answer = await rateTicket(conversationId, stars, comment);
    // Busy ends before the answer is judged, so that after a failure the button works again. Stars
    // and comment are still in place then, and a second try needs no new input.
    setBusy(false);
    if (!answer.ok) return showErrorToast(answer.error);
    // The vibration and the thanks belong to success alone; a failure has already returned above.
    tick('medium');
    showToast({
      kind: 'success',
      icon: 'auto_awesome',
      title: t('ممنون از نظرت', 'Thanks for your feedback', 'شكرًا على رأيك'),
    });
  };
  return (
    <div className="py-12 text-center">
      <AppCard>
        <h2 className="text-title-medium font-bold">
          {t('از جوابی که گرفتی راضی بودی؟', 'Happy with the answer you got?', 'هل أنت راضٍ عن الإجابة؟')}
        </h2>
        <p className="pt-4 pb-12 text-caption text-text-muted">
          {t(
            'نظرت کمک می‌کند پشتیبانی بهتری داشته باشیم',
            'Your feedback helps us support you better',
            'رأيك يساعدنا على تحسين الدعم',
          )}
        </p>
        <StarRating onChanged={setStars} value={stars} />
        {stars > 0 && (
          <div className="flex animate-appear flex-col gap-10 pt-12 text-start">
            <AppTextField
              hint={
                stars > 3
                  ? t('اگر حرفی داری بنویس (اختیاری)', 'Anything to add? (optional)', 'هل تريد إضافة شيء؟ (اختياري)')
                  : t(
                      'چه چیزی می‌توانست بهتر باشد؟ (اختیاری)',
                      'What could have been better? (optional)',
                      'ما الذي كان يمكن أن يكون أفضل؟ (اختياري)',
                    )
              }
              maxLines={3}
              onChanged={setComment}
              value={comment}
            />
            <AppButton
              fullWidth
              label={t('ثبت امتیاز', 'Submit rating', 'إرسال التقييم')}
              loading={isBusy}
              onPress={() => void submit()}
            />
          </div>
        )}
      </AppCard>
    </div>
  );
}
