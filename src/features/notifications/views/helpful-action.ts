// Opens a step that the server suggests: why, and one button that leads there.
import { askAssistant } from '#core/live/ask-assistant.ts';
import { isAssistantOfferedProvider } from '#core/live/assistant-status.ts';
import { textOf } from '#core/model/json.ts';
import { NotificationRecord } from '#core/model/records/notification.ts';
import { serverTextProvider } from '#core/money/index.ts';
import { openOfferedLink } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { tr } from '#core/state/language.ts';
import { showExplanation } from '#core/ui/messages/explanation.tsx';
import { explainAction } from '../logic/helpful-action.ts';
import { wordingProvider } from '../store/wording.ts';

/**
 * Reads a raw value into a record, words it, and shows it as an explanation with up to two ways
 * on: a step button and a question to the assistant. Each is left out when its text is empty, so a
 * payload with neither `cta` nor `ask` gives a plain explanation.
 */
export function openHelpfulAction(value: unknown) {
  const action = NotificationRecord.read(value);
  const { get } = appStore();
  const { title, body } = get(wordingProvider)(action);
  const { cta, ask, route, draft } = action.payload;
  // Emptied while the assistant is not offered, which also removes `onAsk` below.
  const question = get(isAssistantOfferedProvider) ? textOf(ask) : '';
  const label = textOf(cta);
  return showExplanation(explainAction(action, body || title, tr, get(serverTextProvider)), {
    ...(label && {
      step: {
        label,
        // The route goes first; the draft is put to the assistant only when no link was opened.
        onPress() {
          if (!openOfferedLink(textOf(route)) && textOf(draft)) {
            askAssistant({ scope: 'notification', label: title, question: textOf(draft) });
          }
        },
      },
    }),
    ...(question && { onAsk: () => askAssistant({ scope: 'notification', label: title, question }) }),
  });
}
