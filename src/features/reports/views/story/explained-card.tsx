// A sentence that tells the figures behind it when it is touched.
import type { ReactNode } from 'react';
import type { BiteTone } from '#core/model/enums.ts';
import type { Explanation } from '#core/model/explanation.ts';
import type { ExplanationStep } from '#core/navigation/index.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { showExplanation } from '#core/ui/messages/explanation.tsx';
import { type ColorToken, colorOf } from '#core/ui/theme/palette.ts';

/**
 * Turns an explanation into a card to press. Its tone picks the colour of the dot, its text is the
 * sentence, and a press hands the same object to showExplanation, so the card and what opens from
 * it draw on one source.
 */
const tones: Readonly<Record<BiteTone, ColorToken>> = {
  ok: 'success',
  watch: 'warning',
  risk: 'danger',
  neutral: 'neutral',
};

interface ExplainedCardProps {
  title?: string | undefined;
  explanation: Explanation;
  /**
   * Never drawn on the card; it is only passed on to showExplanation.
   */
  step?: ExplanationStep | undefined;
  children?: ReactNode;
}

/**
 * The label joins what is there: title "Food" and text "Up a third" give "Food: Up a third".
 * Without a title the filter drops the gap, so no stray colon leads the text.
 */
export const ExplainedCard = ({ title, explanation, step, children }: ExplainedCardProps) => (
  <AppCard
    label={[title, explanation.text].filter(Boolean).join(': ')}
    onPress={() => void showExplanation(explanation, { step })}
  >
    <div className="flex flex-col gap-12">
      <p className="flex items-center gap-10">
        <span className="size-9 shrink-0 rounded-full" style={{ background: colorOf(tones[explanation.tone]) }} />
        <span className="min-w-0 grow text-body leading-[1.75] font-semibold">
          {title && <span className="block font-black">{title}</span>}
          {explanation.text}
        </span>
        <Icon className="text-icon-muted @max-[16rem]:hidden" name="chevron_right" size={18} />
      </p>
      {children}
    </div>
  </AppCard>
);
