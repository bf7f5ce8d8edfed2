// The outline that all form fields share: the label stands in a gap of the border, the content inside.
import type { CSSProperties, MouseEvent, ReactNode } from 'react';
import { Label } from 'react-aria-components/Label';
import { Text } from 'react-aria-components/Text';
import { type AccentTone, toneColors, useAccentTone } from '../theme/accent-tone.tsx';
import { withAlpha } from '../theme/color.ts';
import { colorOf, type ReadableColor, readableColorOf, tintOf } from '../theme/palette.ts';

export type AppInputAppearance = 'outline' | 'filled' | 'underline';

export interface FieldFrameProps {
  label?: string;
  /** For a field that is a button: its name is put together from this label and its value. */
  labelId?: string;
  required?: boolean;
  appearance?: AppInputAppearance;
  invalid?: boolean;
  /** Tints the whole field. */
  tint?: ReadableColor | undefined;
  className?: string;
  children: ReactNode;
}

const restingShape: Readonly<Record<AppInputAppearance, string>> = {
  outline: 'rounded-12 border',
  filled: 'rounded-12 border',
  underline: 'rounded-t-[4px] border-b',
};

export function FieldFrame(props: FieldFrameProps) {
  const { label, labelId, required, appearance = 'outline', invalid, tint, className = '', children } = props;
  const tone = useAccentTone();
  const border = invalid
    ? 'rounded-12 border-2 border-danger'
    : `${restingShape[appearance]} border-(--field-line) group-focus-within/field:rounded-12 group-focus-within/field:border-2 group-focus-within/field:border-(--field-focus)`;
  return (
    <>
      {/* The gap is too narrow for large text: the name stands above, drawn only, since it is read from the gap. */}
      {label && (
        <span
          className="hidden pb-4 text-[0.75rem] leading-[1.3] opacity-85 before:content-[attr(data-label)] @max-[16rem]:block"
          data-label={label}
        />
      )}
      {/* biome-ignore lint/a11y/noStaticElementInteractions: a tap beside the text only leads into it */}
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: the keyboard reaches the text itself */}
      <div
        onClick={focusText}
        className={`group/field relative flex items-center rounded-12 bg-(--field-fill) ${label ? 'mt-8 @max-[16rem]:mt-0' : ''} ${className}`}
        style={fieldColors(tone, tint, appearance)}
      >
        {children}
        <fieldset
          className={`pointer-events-none absolute inset-x-0 -top-8 bottom-0 min-w-0 px-9 ${label ? '@max-[16rem]:top-0' : 'top-0'} ${border} ${tone ? 'group-has-disabled/field:border-current/12' : ''}`}
          role="presentation"
        >
          {label && (
            <legend className="max-w-full px-4 @max-[16rem]:sr-only">
              <FieldLabel
                className="block truncate text-(--field-label) text-[0.75rem] leading-[1rem]"
                id={labelId}
                label={label}
                required={required}
              />
            </legend>
          )}
        </fieldset>
      </div>
    </>
  );
}

/** The whole frame takes the tap, not only the line of text in it. */
function focusText({ target, currentTarget }: MouseEvent<HTMLElement>) {
  if (!(target as Element).closest('button, input, textarea'))
    currentTarget.querySelector<HTMLElement>('input, textarea')?.focus();
}

function fieldColors(tone: AccentTone | undefined, tint: ReadableColor | undefined, appearance: AppInputAppearance) {
  const quiet = {
    '--field-line': colorOf('fieldLine'),
    '--field-focus': readableColorOf('primary'),
    '--field-fill': appearance === 'filled' ? colorOf('surfaceMuted') : 'transparent',
    '--field-label': readableColorOf('textMuted'),
    '--field-hint': readableColorOf('textFaint'),
    '--field-icon': readableColorOf('iconMuted'),
    '--field-arrow': colorOf('icon'),
  };
  if (tone) {
    return {
      color: tone.content,
      '--field-line': toneColors.fieldBorder(tone),
      '--field-focus': tone.content,
      '--field-fill': toneColors.fieldFill(tone),
      '--field-label': withAlpha(tone.content, 0.85),
      '--field-hint': withAlpha(tone.content, 0.72),
      '--field-icon': withAlpha(tone.content, 0.85),
      '--field-arrow': tone.content,
    } as CSSProperties;
  }
  if (!tint) return quiet as CSSProperties;
  const color = readableColorOf(tint);
  return { ...quiet, color, '--field-focus': color, '--field-fill': tintOf(colorOf(tint), 7) } as CSSProperties;
}

export interface FieldLabelProps {
  label: string;
  required?: boolean;
  id?: string;
  className?: string;
}

/** The name of a form field; whoever hears it is told when it must be filled in. */
function FieldLabel({ label, required, id, className }: FieldLabelProps) {
  return (
    <Label className={className} id={id}>
      {label}
      {/* Who sees the form reads above its buttons what is missing. */}
      {required && <span className="sr-only"> *</span>}
    </Label>
  );
}

/** Help below a field, read out with it. */
export function FieldNote({ children }: { children: ReactNode }) {
  const tone = useAccentTone();
  return (
    <Text
      className="px-14 pt-4 text-caption text-text-muted"
      slot="description"
      style={tone && { color: withAlpha(tone.content, 0.78) }}
    >
      {children}
    </Text>
  );
}
