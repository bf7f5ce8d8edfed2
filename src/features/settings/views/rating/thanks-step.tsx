// Thanks for good stars, with a way to the store for which the app was built, and room for a word.
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { isOnMyket } from '../../store/rating.ts';
import { ChosenStars, CommentField, SentNote, sendText } from './parts.tsx';
import type { StepProps } from './rating-sheet.tsx';

/**
 * Shown when the stars reach the threshold. A store page in the status turns this into an
 * invitation to review there; without one the same step is just thanks and a close button. The
 * comment is optional in both cases and can be sent without leaving the step.
 */
export function ThanksStep({ rating }: StepProps) {
  const t = useTexts();
  // isOnMyket only chooses the name on the button; the page that opens is the one from the status,
  // so the two have to belong to the same store.
  const { storePage, openStore, close } = rating;
  // Pressing the store button also sends a comment that was typed but not yet sent, as openStore
  // takes care of it. “No thanks” closes the sheet and leaves such a comment unsent.
  const footer = storePage ? (
    <ButtonPair
      first={
        <AppButton
          fullWidth
          icon="star"
          label={
            isOnMyket()
              ? t('ثبت نظر در مایکت', 'Review on Myket', 'تقييم في مايكت')
              : t('ثبت نظر در بازار', 'Review on Bazaar', 'تقييم في بازار')
          }
          onPress={() => openStore(storePage)}
        />
      }
      second={<AppButton fullWidth label={t('نه، ممنون', 'No thanks', 'لا، شكرًا')} onPress={close} variant="ghost" />}
    />
  ) : (
    <AppButton fullWidth label={t(...words.close)} onPress={close} />
  );
  // ChosenStars stays available after the comment is sent. isCommentSent is not reset by a change
  // of stars, so coming back here with four instead of five still shows the note and not a second
  // empty field.
  return (
    <AppSheetFrame footer={footer} title={t('ممنون!', 'Thank you!', 'شكرًا لك!')}>
      <div className="flex flex-col gap-12">
        <p className="flex items-center gap-12 font-bold">
          <IconTile icon="favorite" />
          {storePage
            ? t('خوشحالیم که وارنو به کارت می‌آید', 'Glad Varnu is working for you', 'يسعدنا أن وارنو مفيد لك')
            : t('ممنون که وقت گذاشتی و امتیاز دادی', 'Thanks for taking the time to rate it', 'شكرًا لوقتك وتقييمك')}
        </p>
        {storePage && (
          <p className="text-body">
            {t(
              'اگر دوست داشتی، همین نظر را در صفحه‌ی وارنو هم ثبت کن؛ دیده‌شدنش به ما کمک می‌کند.',
              'If you’d like, leave the same rating on the app’s store page; being seen there helps us.',
              'إن رغبت، اكتب التقييم نفسه في صفحة التطبيق بالمتجر؛ ظهورنا هناك يساعدنا.',
            )}
          </p>
        )}
        <ChosenStars rating={rating} />
        {rating.isCommentSent ? <SentNote isAnswered={rating.isAnswered} /> : <Comment rating={rating} />}
      </div>
    </AppSheetFrame>
  );
}

/**
 * Kept apart from the step so that the field and its button give way together to SentNote once the
 * comment is sent. The button needs more than spaces, and it shows the loading state that confirm
 * and send share.
 */
function Comment({ rating }: Pick<StepProps, 'rating'>) {
  const t = useTexts();
  return (
    <>
      <CommentField
        hint={t(
          'انتقاد یا پیشنهادی داری؟ (اختیاری)',
          'Any feedback or suggestion? (optional)',
          'هل لديك انتقاد أو اقتراح؟ (اختياري)',
        )}
        rating={rating}
      />
      <div className="flex">
        <AppButton
          disabled={!rating.hasComment}
          icon="send"
          label={t(...sendText)}
          loading={rating.busy}
          onPress={rating.send}
          size="sm"
        />
      </div>
    </>
  );
}
