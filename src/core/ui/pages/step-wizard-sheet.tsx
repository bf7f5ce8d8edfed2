// A form in several steps inside one sheet. Like every form it is saved once, and closes only when that worked.
import { type ReactNode, useId, useState } from 'react';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { SaveCancelBar, type SaveCancelBarProps } from '../buttons/button-pair.tsx';
import { AppSheetFrame } from '../messages/sheet-frame.tsx';
import { DirectionalSwitcher } from '../motion/switchers.tsx';
import { tick } from '../theme/motion.ts';
import { type FormSheetProps, useForm } from './form-sheet.tsx';
import { tellTour } from './tour-target.tsx';

/**
 * The footer gets `missing` from the open step alone, so what a step lacks is told while that step
 * is in view.
 */
export interface WizardStep extends Pick<SaveCancelBarProps, 'missing'> {
  title: string;
  subtitle?: string | null;
  /**
   * Called as a plain function whenever the sheet renders, and only for the open step. Hooks used
   * directly in it would count as the sheet's own and change with the step, so they belong in a
   * component that it returns.
   */
  builder: () => ReactNode;
}

export interface StepWizardSheetProps<R> extends Omit<FormSheetProps<R>, 'missing' | 'summary' | 'children'> {
  /**
   * Must hold at least one step: with none the index would be -1 and there would be no step to
   * read.
   */
  steps: readonly WizardStep[];
}

export function StepWizardSheet<R>({ steps, title, saveLabel, tour, ...form }: StepWizardSheetProps<R>) {
  const t = useTexts();
  const { busy, save, cancel } = useForm({ tour, saveLabel, ...form });
  const titleId = useId();
  const subtitleId = useId();
  // The step that was asked for, not always the one shown. With 3 here and only two steps left,
  // `index` is 1; should the others come back, the sheet is at 3 again.
  const [reached, setReached] = useState(0);
  // False until the first move, so that the first page does not take the focus when the sheet
  // opens.
  const [hasTurned, setTurned] = useState(false);
  // The caller may take steps away while a later one is open.
  const index = Math.min(reached, steps.length - 1);
  const step = steps[index]!;
  const isLast = index === steps.length - 1;
  // On the first step, and while a save runs, the second button is the form's own `cancel`.
  const mayGoBack = index > 0 && !busy;

  // Checks no bounds: the footer offers the way back only above 0 and the way on only before the
  // last step. Pages count from 0, so the second one is told to the tour as `.page.1`.
  const moveTo = (next: number) => {
    tick();
    setTurned(true);
    setReached(next);
    if (tour) tellTour(`${tour}.page.${next}`);
  };
  return (
    <AppSheetFrame
      busy={busy}
      footer={
        <SaveCancelBar
          cancelLabel={mayGoBack ? t(...words.previous) : undefined}
          leadsOn={!isLast}
          missing={step.missing}
          onCancel={mayGoBack ? () => moveTo(index - 1) : cancel}
          onSave={isLast ? save : () => moveTo(index + 1)}
          saveKey={tour && `${tour}.wizardNext`}
          saveLabel={isLast ? saveLabel : t(...words.next)}
          saving={busy}
        />
      }
      title={title}
    >
      <StepHeader count={steps.length} index={index} />
      <DirectionalSwitcher index={index} mirrors={false}>
        {/* biome-ignore lint/a11y/useSemanticElements: a fieldset has a look of its own */}
        <div
          aria-describedby={step.subtitle ? subtitleId : undefined}
          aria-labelledby={titleId}
          className="outline-none"
          ref={hasTurned ? beginPage : undefined}
          role="group"
          tabIndex={-1}
        >
          <h3 className="pt-18 text-title-medium font-bold" id={titleId}>
            {step.title}
          </h3>
          {step.subtitle && (
            <p className="pt-3 text-caption text-text-muted" id={subtitleId}>
              {step.subtitle}
            </p>
          )}
          <div className="pt-16">{step.builder()}</div>
        </div>
      </DirectionalSwitcher>
    </AppSheetFrame>
  );
}

/** Who stayed on "Next" would pass by what the page has guessed. A guided tour may have led into a field already. */
const beginPage = (page: HTMLElement | null) => {
  // As one constant function this runs when React attaches the page, and not on every render,
  // which would pull the focus away from the footer again and again.
  if (page && !page.contains(document.activeElement)) page.focus({ preventScroll: true });
};

/**
 * Pieces are coloured up to and with the open step: index 1 of 4 colours two and reads "Step 2 of
 * 4". It stands outside the switcher, so the live line stays in place and its new text is read
 * out.
 */
function StepHeader({ index, count }: { index: number; count: number }) {
  const t = useTexts();
  return (
    <div>
      <div className="flex gap-6">
        {Array.from({ length: count }, (_, step) => (
          <span
            className={`h-5 flex-1 rounded-full transition-colors ${step <= index ? 'bg-primary' : 'bg-tag-fill'}`}
            // biome-ignore lint/suspicious/noArrayIndexKey: a step is its place
            key={step}
          />
        ))}
      </div>
      <p aria-live="polite" className="pt-9 text-caption font-bold text-text-muted">
        {t(`مرحله ${index + 1} از ${count}`, `Step ${index + 1} of ${count}`, `الخطوة ${index + 1} من ${count}`)}
      </p>
    </div>
  );
}
