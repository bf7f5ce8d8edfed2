// "Why this number?": the one way to ask for the explanation of a figure, and the sheet that gives it.
import type { BiteTone } from '#core/model/enums.ts';
import type { Explanation } from '#core/model/explanation.ts';
import type { ExplanationStep } from '#core/navigation/home-card.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { IconActionButton } from '../buttons/icon-label-button.tsx';
import type { IconName } from '../icons/icon.tsx';
import { colorOf } from '../theme/palette.ts';
import { ExplainSheetBody } from './explain-sheet-body.tsx';
import { AppSheetFrame } from './sheet-frame.tsx';
import { showAppSheet } from './sheets.ts';

/**
 * Shared by the sheet and the button that opens it, so both show a tone in the same colour. The
 * `Record` makes the type check fail when a tone has no entry.
 */
const looks: Readonly<Record<BiteTone, { readonly icon: IconName; readonly color: string }>> = {
  ok: { icon: 'sentiment_satisfied', color: colorOf('success') },
  watch: { icon: 'sentiment_neutral', color: colorOf('warning') },
  risk: { icon: 'sentiment_dissatisfied', color: colorOf('danger') },
  neutral: { icon: 'info_outline', color: colorOf('neutral') },
};

export interface ExplanationSteps {
  /** What it is about, where the sentence does not say so. */
  readonly title?: string;
  /** What one can do about it. */
  readonly step?: ExplanationStep | undefined;
  /** Hands the question to the assistant. */
  readonly onAsk?: () => void;
}

/**
 * The promise carries no answer; what the person chooses runs through the handlers in the steps.
 * Without a second argument the sheet just explains and offers no buttons of its own.
 */
export const showExplanation = ({ text, tone, rows }: Explanation, { title, step, onAsk }: ExplanationSteps = {}) =>
  showAppSheet<void>((close) => {
    // Keeps undefined as undefined, so that `ExplainSheetBody` leaves the button out; a wrapper
    // made in every case would show a button that merely closes the sheet.
    const closing = (act: (() => void) | undefined) =>
      act &&
      (() => {
        // Closes first, so that a sheet or page opened by `act` comes after this one has been told
        // to go.
        close();
        act();
      });
    return (
      <AppSheetFrame title={title ?? tr('چرا این عدد؟', 'Why this number?', 'لماذا هذا الرقم؟')}>
        <ExplainSheetBody
          accentColor={looks[tone].color}
          headline={text}
          icon={looks[tone].icon}
          onPrimary={closing(step?.onPress)}
          onSecondary={closing(onAsk)}
          primaryIcon={step?.icon}
          primaryLabel={step?.label}
          rows={rows}
          secondaryLabel={tr('از دستیار بپرس', 'Ask the assistant', 'اسأل المساعد')}
        />
      </AppSheetFrame>
    );
  });

export interface ExplainButtonProps extends ExplanationSteps {
  explanation: Explanation;
}

/**
 * Whatever is not the explanation goes on to the sheet untouched. The button keeps one icon and
 * takes its colour from the tone; the tone's own face appears in the sheet.
 */
export function ExplainButton({ explanation, ...steps }: ExplainButtonProps) {
  const t = useTexts();
  return (
    <IconActionButton
      color={looks[explanation.tone].color}
      icon="info_outline"
      label={t('چرا این عدد؟', 'Why this number?', 'لماذا هذا الرقم؟')}
      onPress={() => void showExplanation(explanation, steps)}
    />
  );
}
