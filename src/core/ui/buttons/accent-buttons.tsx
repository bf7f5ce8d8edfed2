// The buttons of coloured surfaces: a filled pill for the main step, a quiet one beside it.
import { Button } from 'react-aria-components/Button';
import { Icon, type IconName } from '../icons/icon.tsx';
import { BusySpinner } from '../messages/busy-spinner.tsx';
import { useAccentTone } from '../theme/accent-tone.tsx';
import { tick } from '../theme/motion.ts';
import { colorOf, readableColorOf, tintOf } from '../theme/palette.ts';
import { useReason } from './acts-on.ts';

export interface PrimaryButtonProps {
  label: string;
  /**
   * Without it the button is faded and has no shadow; it can then still be pressed only if a
   * reason is given.
   */
  onPress?: () => void;
  /** The id of the text that says why it cannot be pressed yet. */
  reason?: string;
  busy?: boolean;
  /** Stands after the label. */
  icon?: IconName;
  background?: string;
  foreground?: string;
  glowColor?: string;
  id?: string;
}

/**
 * A press does one of two things: it runs onPress, or, if that is missing but a reason is given,
 * it reads the reason out. With neither, the button is really disabled. While busy, a spinner
 * replaces the label, which then lives on as the aria-label.
 */
export function PrimaryButton({
  label,
  onPress,
  reason,
  busy = false,
  icon,
  background,
  foreground,
  glowColor,
  id,
}: PrimaryButtonProps) {
  const tone = useAccentTone();
  // The caller's colour comes first, then the tone of the surface around the button, then the
  // theme.
  const fill = background ?? tone?.content ?? readableColorOf('primary');
  const ink = foreground ?? tone?.onContent ?? colorOf('onPrimary');
  // A reason is dropped once there is something to do or work is under way, so tell exists only
  // for a button that waits.
  const { heard, tell } = useReason(onPress || busy ? undefined : reason);
  const shadow = glowColor ? `0 8px 24px ${glowColor}` : `0 6px 18px ${tintOf(tone?.onContent ?? ink, 35)}`;
  return (
    <Button
      id={id}
      aria-label={busy ? label : undefined}
      {...heard}
      isDisabled={!onPress && !tell}
      isPending={busy}
      onPress={() => {
        // Ticks for a press that only reads out the reason, too.
        tick('light');
        (tell ?? onPress)?.();
      }}
      className={`flex min-h-54 max-w-full items-center justify-center gap-8 rounded-full px-16 text-title-small font-extrabold transition-[opacity,background] duration-200 ${onPress ? '' : 'opacity-50'}`}
      style={{ background: fill, color: ink, boxShadow: onPress && !busy ? shadow : undefined }}
    >
      {busy ? (
        <BusySpinner color={ink} />
      ) : (
        <>
          <span className="truncate">{label}</span>
          {icon && <Icon name={icon} size={20} />}
        </>
      )}
    </Button>
  );
}

/**
 * Takes no reason, so without onPress it is simply disabled. Ground, border and label all come
 * from one ink.
 */
export function SecondaryTextButton({ label, onPress }: { label: string; onPress?: () => void }) {
  const tone = useAccentTone();
  const ink = tone?.content ?? colorOf('text');
  return (
    <Button
      isDisabled={!onPress}
      onPress={() => {
        tick();
        onPress?.();
      }}
      className={`flex min-h-54 max-w-full items-center justify-center rounded-full border px-8 text-title-small font-bold transition-opacity duration-200 ${onPress ? '' : 'opacity-45'}`}
      style={{ background: tintOf(ink), borderColor: tintOf(ink, 40), color: ink }}
    >
      <span className="truncate">{label}</span>
    </Button>
  );
}
