// After few stars: what has been bothering the person. It reaches the support team, or stays in the field.
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { ChosenStars, CommentField, SentNote, sendText } from './parts.tsx';
import type { StepProps } from './rating-sheet.tsx';

/**
 * Reached from confirm when the stars lie below the threshold in the status. The text lives in the
 * shared rating and not in this component, so going back through ChosenStars and landing on the
 * thanks step keeps what was typed.
 */
export function ComplainStep({ rating }: StepProps) {
  const t = useTexts();
  // hasComment looks at the trimmed text, so spaces alone leave the send button disabled. Skip is
  // a plain close: it drops the text without sending it, while confirm has already tried to tell
  // the stars before this step appeared.
  const { hasComment, busy, send, close } = rating;
  return (
    <AppSheetFrame
      footer={
        <ButtonPair
          first={
            <AppButton
              disabled={!hasComment}
              fullWidth
              icon="send"
              label={t(...sendText)}
              loading={busy}
              onPress={send}
            />
          }
          second={<AppButton fullWidth label={t('رد کردن', 'Skip', 'تخطٍّ')} onPress={close} variant="ghost" />}
        />
      }
      title={t('چه چیزی اذیتت کرده؟', 'What has been bothering you?', 'ما الذي أزعجك؟')}
    >
      <div className="flex flex-col gap-12">
        <ChosenStars rating={rating} />
        <p className="text-body">
          {t(
            'بگو کجا لنگ می‌زند تا درستش کنیم. پیامت به تیم وارنو می‌رسد و جوابت را می‌دهیم.',
            'Tell us where it falls short and we’ll fix it. Your message reaches the Varnu team and we’ll reply.',
            'أخبرنا بما لا يعمل جيدًا لنصلحه. رسالتك تصل إلى فريق وارنو وسنرد عليك.',
          )}
        </p>
        <CommentField hint={t('توضیح بده', 'Tell us more', 'اشرح لنا')} rating={rating} />
        <p className="text-caption text-text-muted">
          {t(
            'فقط همین متن برای ما فرستاده می‌شود؛ هیچ داده‌ی مالی‌ای همراهش نمی‌رود.',
            'Only this text is sent to us; none of your financial data goes with it.',
            'يُرسل هذا النص فقط؛ ولا تُرسل معه أي بيانات مالية.',
          )}
        </p>
      </div>
    </AppSheetFrame>
  );
}

/**
 * Follows only a message sent from the complain step; the thanks step shows the same note in place
 * and stays where it is. There are no ChosenStars here, so this step offers no way back to the
 * question, and closing is what remains. By now send has stored the conversation id from the
 * answer, so the note can already point to the conversation it opened.
 */
export function SentStep({ rating }: StepProps) {
  const t = useTexts();
  return (
    <AppSheetFrame
      footer={<AppButton fullWidth label={t(...words.close)} onPress={rating.close} />}
      title={t('پیامت رسید', 'Message received', 'وصلت رسالتك')}
    >
      <SentNote isAnswered={rating.isAnswered} />
    </AppSheetFrame>
  );
}
