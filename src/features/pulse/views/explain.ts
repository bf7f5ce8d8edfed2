// "Why this number?" of the pulse, and of what deserves a look.
import type { Getter } from 'jotai';
import { askAssistantAbout } from '#core/live/ask-assistant.ts';
import { isAssistantOfferedProvider } from '#core/live/assistant-status.ts';
import type { BiteTone } from '#core/model/enums.ts';
import type { Explanation } from '#core/model/explanation.ts';
import { openAppLink } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { showExplanation } from '#core/ui/messages/explanation.tsx';
import { wordingProvider } from '#features/reports/index.ts';
import type { Attention } from '../logic/attention.ts';
import { attentionText } from '../logic/attention-texts.ts';
import { monthSpending } from '../logic/month-spending.ts';
import { explainPulse } from '../logic/pulse-texts.ts';
import { cardFactsProvider } from '../store/card.ts';
import { monthFlowProvider } from '../store/today.ts';

/**
 * Undefined while the card's facts have not arrived or hold no pulse. A month without spending to
 * break down passes an empty list of rows, so it does not keep the explanation back.
 */
function pulseExplanation(get: Getter): Explanation | undefined {
  const pulse = get(cardFactsProvider)?.pulse;
  const wording = get(wordingProvider);
  return pulse ? explainPulse(pulse, wording, monthSpending(get(monthFlowProvider), wording)?.rows ?? []) : undefined;
}

/** With the way to the assistant where there is one. */
const asking = (scope: string, label: string) =>
  appStore().get(isAssistantOfferedProvider) ? { onAsk: () => askAssistantAbout(scope, label) } : {};

/**
 * Reads the store at the moment of the tap, so it needs no hook and can be handed to a card as a
 * plain handler. Without a pulse the tap does nothing.
 */
export function showPulseExplanation() {
  const explanation = pulseExplanation(appStore().get);
  if (explanation) void showExplanation(explanation, asking('home', tr('نبض مالی', 'Financial pulse', 'النبض المالي')));
}

/**
 * The higher the priority, the graver the tone. A priority added to the type does not compile
 * until it has a tone here.
 */
const tones: Readonly<Record<Attention['priority'], BiteTone>> = { 1: 'neutral', 2: 'watch', 3: 'risk' };

/**
 * Praise is `ok` whatever its priority; with priority 3 it would otherwise look like a risk.
 * `asking` is spread in last and adds nothing where no assistant is offered.
 */
export function showAttention(item: Attention) {
  const { title, body, link, scope } = attentionText(item, appStore().get(wordingProvider));
  const tone = item.kind === 'praise' ? 'ok' : tones[item.priority];
  void showExplanation(
    { text: body, tone, rows: [] },
    {
      title,
      step: { label: tr('جزئیات', 'Details', 'التفاصيل'), icon: 'chevron_right', onPress: () => openAppLink(link) },
      ...asking(scope, title),
    },
  );
}
