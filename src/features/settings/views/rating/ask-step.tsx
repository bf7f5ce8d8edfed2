// How many stars.
import type { TextTriple } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { StarRating } from '#core/ui/fields/star-rating.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import type { StepProps } from './rating-sheet.tsx';

/**
 * The sheet's frame in rating-sheet.tsx also uses this as its title while the status loads or when
 * it could not be fetched, so the heading stays the same once this step takes over.
 */
export const question: TextTriple = [
  'وارنو برایت چطور بوده؟',
  'How has Varnu been for you?',
  'كيف كانت تجربتك مع وارنو؟',
];

/**
 * Ordered from worst to best and read at stars - 1: one star gives index 0, “Very poor”, and five
 * give index 4, “Excellent”. The list needs an entry for each star that can be picked, because the
 * `!` at the lookup only quiets the compiler and spreading a missing entry would throw.
 */
const starWords: readonly TextTriple[] = [
  ['خیلی بد', 'Very poor', 'سيئ جدًا'],
  ['بد', 'Poor', 'سيئ'],
  ['متوسط', 'Okay', 'مقبول'],
  ['خوب', 'Good', 'جيد'],
  ['عالی', 'Excellent', 'ممتاز'],
];

/**
 * Picking stars only changes local state; nothing is told before confirm. Zero means that no star
 * is picked yet, which keeps the confirm button disabled and the word below the stars empty, while
 * that line keeps its height so nothing jumps at the first pick. The two ways to put the question
 * off appear only when the app asked by itself.
 */
export function AskStep({ rating, isPrompted }: StepProps) {
  const t = useTexts();
  // While busy, StarRating gets no onChanged at all, so the stars on screen stay the ones that
  // confirm is sending.
  const { stars, busy, setStars, confirm, leave } = rating;
  return (
    <AppSheetFrame
      footer={
        <div className="flex flex-col gap-8">
          <AppButton
            disabled={stars === 0}
            fullWidth
            icon="check"
            label={t('تأیید امتیاز', 'Confirm rating', 'تأكيد التقييم')}
            loading={busy}
            onPress={confirm}
          />
          {isPrompted && (
            <div className="grid grid-cols-2 gap-8">
              <AppButton fullWidth label={t(...words.later)} onPress={() => leave('snoozed')} variant="ghost" />
              <AppButton
                fullWidth
                label={t('دیگر نپرس', 'Don’t ask again', 'لا تسأل مرة أخرى')}
                onPress={() => leave('never')}
                variant="ghost"
              />
            </div>
          )}
        </div>
      }
      title={t(...question)}
    >
      <div className="flex flex-col items-center text-center">
        <p className="pb-20 text-body">
          {t(
            'ستاره‌ها را انتخاب کن و «تأیید» را بزن؛ همین یک عدد به ما می‌گوید کجا را بهتر کنیم.',
            'Pick the stars, then tap “Confirm”; that single number tells us what to improve.',
            'اختر النجوم ثم اضغط «تأكيد»؛ هذا الرقم وحده يخبرنا بما يجب تحسينه.',
          )}
        </p>
        <StarRating {...(!busy && { onChanged: setStars })} size={40} value={stars} />
        <p aria-live="polite" className="min-h-26 font-bold text-warning">
          {stars > 0 && t(...starWords[stars - 1]!)}
        </p>
        <p className="pt-4 text-caption text-text-muted">
          {t(
            'تا «تأیید» را نزده‌ای می‌توانی ستاره را عوض کنی.',
            'You can change the stars until you tap “Confirm”.',
            'يمكنك تغيير النجوم قبل الضغط على «تأكيد».',
          )}
        </p>
      </div>
    </AppSheetFrame>
  );
}
