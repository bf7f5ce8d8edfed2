// The one button of the app.
import { Button } from 'react-aria-components/Button';
import { Icon, type IconName } from '../icons/icon.tsx';
import { BusySpinner } from '../messages/busy-spinner.tsx';
import { fitText } from '../motion/fit-text.ts';
import { type AccentTone, toneColors, useAccentTone } from '../theme/accent-tone.tsx';
import { withAlpha } from '../theme/color.ts';
import { tick } from '../theme/motion.ts';
import { colorOf, readableColorOf, tintOf } from '../theme/palette.ts';
import { scaled } from '../theme/scaled.ts';
import { useReason } from './acts-on.ts';

/**
 * A new name here makes the compiler ask for an entry in paletteButtons, which must cover all
 * variants. toneButton gives no such warning: its default branch draws the newcomer as a filled
 * button.
 */
export type AppButtonVariant =
  | 'primary'
  | 'secondary'
  | 'tertiary'
  | 'success'
  | 'warning'
  | 'danger'
  | 'light'
  | 'dark'
  | 'ghost'
  | 'outline'
  | 'link';
export type AppButtonSize = 'xs' | 'sm' | 'md' | 'lg';

export interface AppButtonProps {
  /** Also the accessible name of a button that shows only its icon. */
  label?: string;
  variant?: AppButtonVariant;
  size?: AppButtonSize;
  fullWidth?: boolean;
  disabled?: boolean;
  /** The id of the text that says why it is disabled. The keyboard still gets to it then, and a press reads that text out. */
  reason?: string;
  /** Shows a spinner and ignores taps. */
  loading?: boolean;
  /** Adds a shadow in the button's colour. */
  glow?: boolean;
  iconOnly?: boolean;
  icon?: IconName;
  trailingIcon?: IconName;
  /** Replaces the base colour of the variants primary, secondary, tertiary, ghost, outline and link. */
  color?: string;
  /**
   * Without a handler the button is disabled and drawn at half opacity, whatever `disabled` says.
   */
  onPress?: () => void;
  /** For one of several answers: whether it is the chosen one. */
  selected?: boolean;
  /** Names the button for the tour and for tests. */
  id?: string;
}

interface ButtonColors {
  readonly background: string;
  readonly foreground: string;
  readonly border?: string;
}

const none = 'transparent';
const onFill = colorOf('onPrimary');
const primary = readableColorOf('primary');

/**
 * Each entry is a function so that the caller's colour can take the place of the default. success,
 * warning, danger, light and dark take no parameter, so a colour passed with them has no effect.
 */
const paletteButtons: Readonly<Record<AppButtonVariant, (custom?: string) => ButtonColors>> = {
  primary: (custom = primary) => ({ background: custom, foreground: onFill }),
  secondary: (custom = readableColorOf('secondary')) => ({ background: custom, foreground: onFill }),
  tertiary: (custom = primary) => ({ background: tintOf(custom), foreground: custom }),
  success: () => ({ background: readableColorOf('success'), foreground: onFill }),
  warning: () => ({ background: readableColorOf('warning'), foreground: onFill }),
  danger: () => ({ background: readableColorOf('danger'), foreground: onFill }),
  light: () => ({ background: colorOf('surfaceMuted'), foreground: colorOf('text') }),
  dark: () => ({ background: colorOf('inverseSurface'), foreground: colorOf('onInverse') }),
  ghost: (custom = primary) => ({ background: none, foreground: custom }),
  // There is no default parameter here, because a missing colour has two different fallbacks:
  // `primary` for the text and `fieldLine` for the border. A custom colour goes to both.
  outline: (custom) => ({ background: none, foreground: custom ?? primary, border: custom ?? colorOf('fieldLine') }),
  link: (custom = readableColorOf('link')) => ({ background: none, foreground: custom }),
};

/** On a coloured surface every filled button looks alike, whatever it means elsewhere. */
function toneButton(tone: AccentTone, variant: AppButtonVariant): ButtonColors {
  switch (variant) {
    case 'tertiary':
    case 'light':
      return {
        background: toneColors.surface(tone),
        foreground: tone.content,
        border: withAlpha(tone.content, 0.18),
      };
    case 'outline':
      return { background: none, foreground: tone.content, border: withAlpha(tone.content, 0.4) };
    case 'ghost':
    case 'link':
      return { background: none, foreground: tone.content };
    // primary, secondary, success, warning, danger and dark end here: the tone's content colour
    // becomes the fill, and `onContent` the text on it.
    default:
      return { background: tone.content, foreground: tone.onContent };
  }
}

/**
 * `square` replaces `padding` on icon-only buttons. The icon and the spinner share the number in
 * `icon`; a spinner of another size would shift the label when loading starts.
 */
const sizes: Readonly<Record<AppButtonSize, { padding: string; square: string; font: string; icon: number }>> = {
  xs: { padding: 'px-10 py-6', square: 'p-6', font: 'text-[0.75rem]', icon: 14 },
  sm: { padding: 'px-12 py-8', square: 'p-8', font: 'text-[0.8125rem]', icon: 16 },
  md: { padding: 'px-16 py-12', square: 'p-12', font: 'text-[0.9375rem]', icon: 18 },
  lg: { padding: 'px-20 py-14', square: 'p-14', font: 'text-[1rem]', icon: 20 },
};

export function AppButton({
  label,
  variant = 'primary',
  size = 'md',
  fullWidth = false,
  disabled = false,
  reason,
  loading = false,
  glow = false,
  iconOnly = false,
  icon,
  trailingIcon,
  color,
  onPress,
  selected,
  id,
}: AppButtonProps) {
  const tone = useAccentTone();
  // A tone from the surroundings wins: `color` is not handed to toneButton, so it changes nothing
  // there.
  const { background, foreground, border } = tone ? toneButton(tone, variant) : paletteButtons[variant](color);
  const metrics = sizes[size];
  // Steers the look alone, namely opacity and glow. Presses are held back by `isDisabled` and
  // `isPending` below, so a disabled button with a reason looks faded and can still be pressed.
  const isEnabled = !disabled && !loading && !!onPress;
  // The text is also the key of the span that carries `fitText`: a new label makes a new element,
  // so the ref runs again for it.
  const text = iconOnly ? undefined : label;
  // The reason is passed on just while the button is disabled. If `tell` comes back, react-aria is
  // not told that the button is disabled, which keeps it focusable, and a press calls `tell` in
  // place of `onPress`.
  const { heard, tell } = useReason(disabled ? reason : undefined);

  const leading = loading ? (
    <BusySpinner size={metrics.icon} stroke={2.2} color={foreground} />
  ) : (
    icon && <Icon name={icon} size={metrics.icon} />
  );
  // Left out while loading, so the spinner stands alone with the label. If a full-width button has
  // an icon on one side only, a spacer of the same width goes on the other: at size md, a leading
  // icon of 18 gets a spacer of 18 after the label.
  const trailing = trailingIcon && !loading && !iconOnly && <Icon name={trailingIcon} size={metrics.icon} />;
  // Keeps a lone icon from pushing the label out of the middle.
  const balance = fullWidth && text && !leading !== !trailing && (
    <span className="min-w-0 shrink-999" style={{ width: scaled(metrics.icon) }} />
  );

  return (
    <Button
      id={id}
      aria-label={iconOnly ? label : undefined}
      aria-pressed={selected}
      {...heard}
      isDisabled={(disabled && !tell) || !onPress}
      isPending={loading}
      onPress={() => {
        tick();
        (tell ?? onPress)?.();
      }}
      className={`inline-flex min-w-0 items-center justify-center gap-8 rounded-12 border transition-[opacity,scale] duration-160 ease-out data-pressed:scale-94 ${iconOnly ? metrics.square : metrics.padding} ${fullWidth ? 'w-full' : 'max-w-full'} ${isEnabled ? '' : 'opacity-50'}`}
      style={{
        background,
        color: foreground,
        borderColor: border ?? none,
        boxShadow: glow && isEnabled ? `0 8px 18px ${tintOf(tone?.onContent ?? background, 35)}` : undefined,
      }}
    >
      {!leading && balance}
      {leading}
      {text && (
        <span className="min-w-0 text-label font-bold">
          <span
            key={text}
            ref={fitText}
            className={`block text-center ${metrics.font} ${variant === 'link' ? 'underline underline-offset-4' : ''}`}
          >
            {text}
          </span>
        </span>
      )}
      {trailing}
      {leading && balance}
    </Button>
  );
}
