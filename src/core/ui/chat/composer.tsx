// The line at the foot of a conversation in which one writes: a field that grows with its text and a round button.
import { type ReactNode, type Ref, useId, useRef } from 'react';
import { Button } from 'react-aria-components/Button';
import { useTexts } from '#core/state/language.ts';
import { WithTooltip } from '../buttons/icon-label-button.tsx';
import { useGrowingText } from '../fields/growing-text.ts';
import { Icon, type IconName } from '../icons/icon.tsx';
import { BusySpinner } from '../messages/busy-spinner.tsx';
import { keepClear } from '../messages/keep-clear.ts';

export interface ComposerProps {
  value: string;
  onChanged: (text: string) => void;
  onSend: () => void;
  hint: string;
  /** Shows that something is on its way; one may go on writing. */
  isSending?: boolean;
  /** Sending makes sense although nothing was typed, as with a photo that waits. */
  canSendEmpty?: boolean;
  isDisabled?: boolean;
  /** Stands above the line, such as the message that is answered. */
  above?: ReactNode;
  /** Buttons in the field, before and after the text. */
  before?: ReactNode;
  behind?: ReactNode;
  /** Takes the place of the button that sends, such as the one that ends an answer. */
  instead?: ReactNode;
  ref?: Ref<HTMLTextAreaElement>;
}

export function Composer(props: ComposerProps) {
  const { value, onChanged, onSend, hint, isSending = false, canSendEmpty = false, isDisabled = false } = props;
  const { above, before, behind, instead, ref } = props;
  const t = useTexts();
  const field = useId();
  const line = useRef<HTMLDivElement>(null);
  useGrowingText(line);
  const canSend = !isSending && !isDisabled && (canSendEmpty || value.trim() !== '');
  return (
    <div className="border-divider border-t bg-surface px-10 pt-8 pb-safe-10" ref={keepClear}>
      {above}
      <div className="capped-growth flex items-end gap-8" ref={line}>
        <div className="flex min-h-48 min-w-0 grow items-end rounded-24 border border-divider bg-surface-muted focus-within:border-primary">
          {before ?? <span className="w-16" />}
          <textarea
            aria-label={hint}
            autoCapitalize="sentences"
            className="field-sizing-content max-h-[9.5rem] min-w-0 grow resize-none bg-transparent py-11 text-body-large leading-[1.5] outline-none placeholder:text-text-muted"
            // Nothing typed runs the way of the page, as its hint does.
            dir={value ? 'auto' : undefined}
            disabled={isDisabled}
            enterKeyHint="enter"
            id={field}
            onChange={(event) => onChanged(event.target.value)}
            placeholder={hint}
            ref={ref}
            rows={1}
            value={value}
          />
          {behind ?? <span className="w-16" />}
        </div>
        {instead ?? (
          <RoundButton
            icon="send"
            isBusy={isSending}
            isDisabled={!canSend}
            label={t('فرستادن', 'Send', 'إرسال')}
            onPress={onSend}
          />
        )}
      </div>
    </div>
  );
}

export interface RoundButtonProps {
  icon: IconName;
  label: string;
  isBusy?: boolean;
  isDisabled?: boolean;
  onPress: () => void;
}

/** At the end of the line. */
export const RoundButton = ({ icon, label, isBusy = false, isDisabled = false, onPress }: RoundButtonProps) => (
  <Button
    aria-label={label}
    className={`grid size-48 shrink-0 place-items-center rounded-full transition-[scale,background-color] duration-160 ease-out data-pressed:scale-94 ${isDisabled ? 'scale-92 bg-surface-muted text-icon-muted' : 'bg-primary text-on-primary shadow-raised'}`}
    isDisabled={isDisabled}
    onPress={onPress}
    // A tap must not take the keyboard away.
    preventFocusOnPress
  >
    {isBusy ? <BusySpinner size={22} /> : <Icon name={icon} size={21} />}
  </Button>
);

export interface ComposerButtonProps {
  icon: IconName;
  label: string;
  size?: number;
  /** Turns the icon: a plus becomes a cross. */
  isActive?: boolean;
  isDisabled?: boolean;
  onPress: () => void;
}

/** Inside the field. */
export const ComposerButton = ({ icon, label, size = 22, isActive = false, ...button }: ComposerButtonProps) => (
  <WithTooltip label={label}>
    <Button
      aria-expanded={isActive || undefined}
      aria-label={label}
      className="grid h-46 w-44 shrink-0 place-items-center rounded-full text-text-secondary data-disabled:text-icon-muted"
      {...button}
    >
      <Icon className={`transition-[rotate] duration-160 ${isActive ? 'rotate-45' : ''}`} name={icon} size={size} />
    </Button>
  </WithTooltip>
);
