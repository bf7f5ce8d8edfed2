// How the person likes the app: the stars first, then thanks, or what has been bothering them.
import { type ComponentType, useEffect, useState } from 'react';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { fetchRatingStatus, type RatingStatus, tellRating } from '../../store/rating.ts';
import { AskStep, question } from './ask-step.tsx';
import { ComplainStep, SentStep } from './complain-step.tsx';
import { ThanksStep } from './thanks-step.tsx';
import { type Rating, type RatingStep, useRating } from './use-rating.ts';

/** @param status known when the app asks by itself */
export function showRatingSheet(status?: RatingStatus): Promise<void> {
  // Told only when the app asked by itself; somebody who opens the sheet on their own passes no
  // status. The call is not awaited, so the sheet opens without waiting for the network.
  if (status) void tellRating('shown');
  return showAppSheet<void>(() => <RatingSheet known={status} />);
}

function RatingSheet({ known }: { known: RatingStatus | undefined }) {
  const t = useTexts();
  const close = useCloseSheet();
  // Three states in one value: undefined while the status is being fetched, null when that failed,
  // and an object once the steps can start. A status handed in skips the first two.
  const [status, setStatus] = useState<RatingStatus | null | undefined>(known);
  useEffect(() => {
    // A failed answer becomes null and not undefined, because undefined would leave the skeleton
    // standing for good. The null is also what brings the close button into the footer.
    if (!known) void fetchRatingStatus().then((answer) => setStatus(answer.ok ? answer.value : null));
  }, [known]);
  // Whether the app asked is read from `known`, since `status` is filled after a fetch as well.
  // Steps is mounted only here because useRating takes its first conversation id from a status
  // that must already be there.
  if (status) return <Steps isPrompted={known !== undefined} status={status} />;
  return (
    <AppSheetFrame
      footer={status === null && <AppButton fullWidth label={t(...words.close)} onPress={() => close()} />}
      title={t(...question)}
    >
      {status === null ? (
        <ErrorStateView
          kind="network"
          message={t(
            'فعلاً نمی‌شود امتیاز داد؛ بعداً دوباره امتحان کن.',
            'Rating isn’t available right now; please try again later.',
            'التقييم غير متاح الآن؛ حاول مرة أخرى لاحقًا.',
          )}
        />
      ) : (
        <LoadingSkeleton padding="none" />
      )}
    </AppSheetFrame>
  );
}

export interface StepProps {
  rating: Rating;
  /** The app asked by itself. */
  isPrompted: boolean;
}

/**
 * The Record type demands a component for each RatingStep, so adding a step without its view fails
 * the type check.
 */
const steps: Readonly<Record<RatingStep, ComponentType<StepProps>>> = {
  ask: AskStep,
  thanks: ThanksStep,
  complain: ComplainStep,
  sent: SentStep,
};

function Steps({ status, isPrompted }: { status: RatingStatus; isPrompted: boolean }) {
  // The state is held here, above the changing Step, so stars and comment survive when one step is
  // replaced by the next.
  const rating = useRating(status);
  const Step = steps[rating.step];
  return <Step isPrompted={isPrompted} rating={rating} />;
}
