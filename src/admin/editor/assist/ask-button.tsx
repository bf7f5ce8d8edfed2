// Asks for help with a text, shows that it is under way, and says why none came.
import { words } from '#core/model/words.ts';
import { errorMessageOf } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import type { LongRequest } from './use-long-request.ts';
import { Waiting } from './waiting.tsx';

interface AskButtonProps {
  request: LongRequest<unknown>;
  /** Before the first answer; then it asks again. */
  label: string;
  onPress: () => void;
  disabled: boolean;
}

export function AskButton({ request: { since, value, error, cancel }, label, onPress, disabled }: AskButtonProps) {
  const t = useTexts();
  return (
    <>
      {since !== undefined ? (
        <Waiting onCancel={cancel} since={since} />
      ) : (
        <AppButton
          disabled={disabled}
          fullWidth
          icon="auto_awesome"
          label={value || error ? t(...words.retry) : label}
          onPress={onPress}
        />
      )}
      {error && (
        <p className="text-caption text-danger" role="alert">
          {errorMessageOf(t, error)}
        </p>
      )}
    </>
  );
}
