// On the page of a record: asks the assistant about it.
import { useAtomValue } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { IconActionButton } from '#core/ui/buttons/icon-label-button.tsx';
import { askAssistantAbout } from './ask-assistant.ts';
import { isAssistantOfferedProvider } from './assistant-status.ts';

export interface AskAssistantButtonProps {
  scope: string;
  entityId: string;
  /** Names the record. */
  label: string;
}

/** Takes the ink of the coloured header in which it stands. */
export function AskAssistantButton({ scope, entityId, label }: AskAssistantButtonProps) {
  const t = useTexts();
  if (!useAtomValue(isAssistantOfferedProvider)) return null;
  return (
    <IconActionButton
      color="currentColor"
      icon="auto_awesome"
      label={t(`درباره‌ی ${label}`, `About ${label}`, `حول ${label}`)}
      onPress={() => askAssistantAbout(scope, label, entityId)}
    />
  );
}
