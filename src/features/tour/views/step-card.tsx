// The card of a step: what the control is for, how far the chapter is, and the way on.
import { useId, useLayoutEffect, useRef, useSyncExternalStore } from 'react';
import type { Texts } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import type { TourStep } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { findTourTarget, isTourFieldFilled, tourFieldChanged } from '#core/ui/pages/tour-target.tsx';
import { useKeys } from './use-keys.ts';
import { inRem, type Place } from './use-target.ts';

interface StepCardProps {
  step: TourStep;
  index: number;
  count: number;
  /** The person uses the page meanwhile: the card is smaller and leaves the buttons of a form free. */
  isInteractive: boolean;
  place: Place | undefined;
  /**
   * Undefined on the first step, which then has no button for the way back. A welcome step shows
   * Skip in that place whether or not this is given.
   */
  onBack: (() => void) | undefined;
  onNext: () => void;
  onClose: () => void;
}

export function StepCard({ step, index, count, isInteractive, place, onBack, onNext, onClose }: StepCardProps) {
  const t = useTexts();
  const titleId = useId();
  const textId = useId();
  const noteId = useId();
  const card = useRef<HTMLDivElement>(null);
  const isReady = useIsFilled(step);
  const note = noteOf(step, isReady, t);
  // Who needs no hands on the page goes on with the keyboard at once, before the card is seen.
  useLayoutEffect(() => {
    // With an input the focus is left where it is, so that typing in the field is not interrupted.
    // preventScroll keeps the page from moving under the light.
    if (!step.input) card.current?.focus({ preventScroll: true });
  }, [step]);
  // While a required field is empty, isReady is false and Enter does not go on, just as the button
  // is disabled.
  useEnterToGoOn(step, () => isReady && onNext());
  const position = `${index + 1} / ${count}`;
  return (
    <div
      aria-describedby={textId}
      aria-labelledby={titleId}
      className="capped-growth pointer-events-auto absolute inset-x-16 mx-auto flex max-w-460 animate-pop-in flex-col overflow-y-auto rounded-20 border border-border bg-surface p-16 shadow-message outline-none"
      data-tour-card
      ref={card}
      role="dialog"
      style={standOf(place, isInteractive)}
      tabIndex={-1}
    >
      <header className="flex shrink-0 items-center gap-12 [container-type:inline-size]">
        {step.icon && (
          // Large text needs the room.
          <span className="hidden [@container_(min-width:14rem)]:block">
            <IconTile color={step.color} icon={step.icon} size={36} />
          </span>
        )}
        <div className="min-w-0 grow">
          <h2 className="text-title-medium" id={titleId}>
            {step.title}
          </h2>
          <p className="text-caption font-bold text-primary">{t(position, position, position)}</p>
        </div>
        <IconActionButton icon="close" label={t(...words.close)} onPress={onClose} />
      </header>
      <p className="mt-8 min-h-[1lh] overflow-y-auto text-body leading-[1.75] text-text-secondary" id={textId}>
        {step.text}
      </p>
      {!isInteractive && (
        <div className="mt-12">
          <ProgressTrack height={6} value={(index + 1) / count} />
        </div>
      )}
      {note && (
        <p className={`mt-10 text-caption font-semibold ${isReady ? 'text-warning' : 'text-text-muted'}`} id={noteId}>
          {note}
        </p>
      )}
      <footer className="mt-12 flex shrink-0 flex-wrap items-center justify-between gap-8">
        {step.isWelcome ? (
          <AppButton label={t('رد کردن', 'Skip', 'تخطٍّ')} onPress={onClose} size="sm" variant="ghost" />
        ) : (
          <span>{onBack && <AppButton label={t(...words.previous)} onPress={onBack} size="sm" variant="ghost" />}</span>
        )}
        {step.waitsFor ? (
          <span className="flex items-center gap-8 rounded-full border border-primary/30 bg-primary/10 px-12 py-6 text-label font-bold text-primary">
            <BusySpinner size={12} />
            {t('منتظر لمس تو…', 'Waiting for your tap…', 'بانتظار لمستك…')}
          </span>
        ) : (
          <AppButton disabled={!isReady} label={nextLabel()} onPress={onNext} reason={noteId} size="sm" />
        )}
      </footer>
    </div>
  );

  // Welcome wins over the last step, so a chapter of one welcome step says "Let's go". Otherwise
  // index 4 of 5 gives "Done".
  function nextLabel() {
    if (step.isWelcome) return t('بریم', 'Let’s go', 'هيا بنا');
    return index + 1 === count ? t('پایان', 'Done', 'إنهاء') : t(...words.next);
  }
}

/** A field that is needed has what it needs. */
export const isFilled = ({ input, target }: TourStep) => input !== 'required' || !target || isTourFieldFilled(target);

/** What to mind about the field, if anything. */
export function noteOf({ input }: TourStep, isReady: boolean, t: Texts) {
  // isFilled is false only for required fields, so optional and guessed ones do not end here. Tour
  // speaks the same note when it finds the control.
  if (!isReady) return t('این را حتماً پر کن', 'This one is required', 'هذا الحقل مطلوب');
  if (input !== 'guessed') return;
  return t(
    'همین‌طور که هست ذخیره می‌شود؛ ببین درست باشد.',
    'It’s saved as it stands: make sure it’s right.',
    'يُحفظ كما هو؛ تأكد من صحته.',
  );
}

/**
 * A textarea or select does not match, so Enter keeps its own meaning there; checkboxes and radio
 * buttons are left out too.
 */
const oneLineField = 'input:not([type=checkbox], [type=radio])';

/** The Enter key in the field goes on with the tour, not to the fields that the card may lie over. */
function useEnterToGoOn({ input, target }: TourStep, onEnter: () => void) {
  useKeys(({ key, isComposing, target: field }) => {
    // The target of the key event is called field here, as target already names the step's
    // control. Enter during composition confirms text in an input method and must not turn the
    // step.
    if (!input || !target || key !== 'Enter' || isComposing || !(field instanceof Element)) return false;
    if (!field.matches(oneLineField) || !findTourTarget(target)?.contains(field)) return false;
    onEnter();
    return true;
  });
}

/**
 * The snapshot is a boolean read from the page afresh at each change, so typing on in a field that
 * is already filled does not draw the card again.
 */
const useIsFilled = (step: TourStep) =>
  useSyncExternalStore(
    (changed) => tourFieldChanged.listen(changed),
    () => isFilled(step),
  );

const gap = 14;
/** Beside the control, where there is more room. */
function standOf(place: Place | undefined, isInteractive: boolean) {
  // For a step without a control: the card is centred on the screen.
  if (!place) return { top: '50%', translate: '0 -50%', maxHeight: 'calc(100dvh - 48px)' };
  const { top, height, floor } = place;
  const below = floor - top - height - gap;
  if (isInteractive) {
    // The buttons of the form stay free, unless nothing else leaves room for the card.
    const enough = inRem(13.5);
    // The card ends above the floor only if there is enough room there; else it may reach down to
    // the lower edge of the screen. With innerHeight 800, floor 700, top 100 and height 50, below
    // is 536; if enough is 216, foot stays 700 and the card ends 112 pixels above the edge, plus
    // the safe area.
    const foot = below >= enough ? floor : innerHeight;
    const left = foot - top - height - gap;
    // The top of the screen wins when the room above the control is enough, or is more than what
    // is left below.
    return top - gap >= enough || top - gap > left
      ? { top: 'calc(env(safe-area-inset-top) + 12px)', maxHeight: Math.max(120, top - gap - 12) }
      : {
          bottom: `calc(${innerHeight - foot + 12}px + env(safe-area-inset-bottom))`,
          maxHeight: Math.max(120, left - 12),
        };
  }
  // Under the control if at least 240 pixels are free there, or at least as many as top, else
  // above it. With innerHeight and floor 800, top 600 and height 50, below is 136, so the card
  // ends 14 pixels above the control and may be 578 high. maxHeight does not fall below 120, even
  // where there is less room.
  return below >= 240 || below >= top
    ? { top: top + height + gap, maxHeight: Math.max(120, below - 8) }
    : { bottom: innerHeight - top + gap, maxHeight: Math.max(120, top - gap - 8) };
}
