// Opens a chat in which the assistant is asked to explain something that is on the screen.
import type { EntityRef } from '#core/model/entity-ref.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { tr } from '#core/state/language.ts';

/**
 * @param label names it, as it stands on the screen
 * @param entityId the record that it is
 */
export function askAssistantAbout(scope: string, label: string, entityId?: string) {
  const question = tr(`«${label}» را برایم تحلیل کن`, `Analyse ${label} for me`, `حلّل لي ${label}`);
  askAssistant({ scope, label, question, ...(entityId && { entityId }) });
}

/** Opens it with a question of its own, and with what is known of its subject. */
export const askAssistant = (subject: EntityRef) => void pushRoute('/app/assistant/chat', subject);
