// Where somebody stands who rates the app, and what each answer does.
import { useState } from 'react';
import { openOutside } from '#core/navigation/index.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { useCloseSheet } from '#core/ui/messages/sheets.ts';
import { showToast } from '#core/ui/messages/toast.tsx';
import { useAttempt } from '#core/ui/messages/use-attempt.ts';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { burstConfetti } from '#core/ui/motion/confetti.ts';
import { tick } from '#core/ui/theme/motion.ts';
import { type RatingStatus, tellRating } from '../../store/rating.ts';

export type RatingStep = 'ask' | 'thanks' | 'complain' | 'sent';
export type Rating = ReturnType<typeof useRating>;

export function useRating(status: RatingStatus) {
  const t = useTexts();
  const close = useCloseSheet();
  const [step, setStep] = useState<RatingStep>('ask');
  const [stars, setStars] = useState(0);
  // The last number of stars known to have arrived. It starts at 0, which confirm cannot send
  // because its button is disabled without stars, so the first confirmed choice counts as new.
  const [toldStars, setToldStars] = useState(0);
  const [comment, setComment] = useFormState('');
  const [isCommentSent, setCommentSent] = useState(false);
  const [conversationId, setConversationId] = useState(status.conversationId);
  const { busy, save } = useSaving(t('فرستاده نشد', 'It was not sent', 'لم يُرسل'));
  // Keyed by what is being sent, stars and comment together; send and openStore both pass it along
  // with the same answer.
  const attempt = useAttempt(`${stars} ${comment}`);
  // The stars travel with each comment, so a number that failed to arrive at confirm still gets
  // through with the text.
  const answer = { setare: stars, nazar: comment.trim() };

  return {
    step,
    stars,
    comment,
    busy,
    setStars,
    setComment,
    isCommentSent,
    hasComment: answer.nazar !== '',
    isAnswered: conversationId !== null,
    storePage: status.storePage,
    change: () => setStep('ask'),
    confirm() {
      // With 4 told, going back and confirming 4 again sends nothing and sets off no confetti,
      // while confirming 5 does both.
      const isNew = stars !== toldStars;
      // A refused answer is not thrown here, unlike in send: it leaves toldStars as it was and
      // still lets the person go on to the next step.
      const tell = async () => {
        // What does not arrive now is told with the next word.
        if (isNew && (await tellRating('answered', { setare: stars })).ok) setToldStars(stars);
      };
      void save(tell, () => {
        // The threshold comes with the status. If it were 4, then 4 stars would lead to the thanks
        // and 3 to the complaint.
        const isContent = stars >= status.policy.astaneMosbat;
        setStep(isContent ? 'thanks' : 'complain');
        if (!isContent || !isNew) return;
        tick('medium');
        void burstConfetti();
      });
    },
    send() {
      // dataOrThrow turns a refused answer into an exception, so the callback below, which empties
      // the field, gets only an answer that arrived.
      const tell = async () => dataOrThrow(await tellRating('answered', answer, attempt));
      void save(tell, (answered) => {
        setConversationId(answered.conversationId);
        // Whoever changes the stars afterwards does not send the same once more.
        setComment('');
        // `step` is the one from the render in which send was pressed; it still holds because
        // ChosenStars is disabled while busy.
        if (step === 'complain') setStep('sent');
        else setCommentSent(true);
      });
    },
    // The answer is not awaited: the sheet closes at once, whether or not it arrives.
    leave(how: 'snoozed' | 'never') {
      void tellRating(how);
      close();
    },
    openStore(page: string) {
      // Sent before leaving for the store, since the sheet closes afterwards and the typed text
      // would go with it. An empty or already sent comment is passed over.
      if (answer.nazar && !isCommentSent) void tellRating('answered', answer, attempt);
      // When the page does not open, the sheet stays for another try and store_opened is not told.
      if (!openOutside(page)) {
        const title = t('صفحه‌ی فروشگاه باز نشد', 'Could not open the store page', 'لم يتم فتح صفحة المتجر');
        return showToast({ kind: 'danger', title });
      }
      void tellRating('store_opened');
      close();
    },
    close: () => close(),
  };
}
