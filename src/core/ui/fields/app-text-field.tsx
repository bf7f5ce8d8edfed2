// The app's one free-text input: label, hint, help and error, a button that shows a password, one that clears.
import { type Ref, useEffect, useRef, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { FieldError } from 'react-aria-components/FieldError';
import { Input } from 'react-aria-components/Input';
import { TextArea } from 'react-aria-components/TextArea';
import { TextField } from 'react-aria-components/TextField';
import { localizedDigits, toLatinDigits } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '../icons/icon.tsx';
import { handleFieldAction, onRevealError } from './field-focus.tsx';
import { type AppInputAppearance, FieldFrame, FieldNote } from './field-frame.tsx';
import { useGrowingText } from './growing-text.ts';

export type KeyboardType = 'text' | 'number' | 'decimal' | 'phone' | 'email' | 'url' | 'search';
/** Gives the text as the field shall hold it. */
export type InputFormatter = (text: string) => string;

export interface AppTextFieldProps {
  /** The text, when the screen holds it; otherwise the field does, beginning with `initialText`. */
  value?: string;
  /**
   * A later change of it replaces what the field holds, typed text included.
   */
  initialText?: string;
  onChanged?: (text: string) => void;
  label?: string;
  required?: boolean;
  hint?: string;
  helperText?: string | null;
  /** Stays hidden until the field was touched, or `showFieldErrors()` ran. */
  errorText?: string | null;
  appearance?: AppInputAppearance;
  /**
   * Keeps the field on one line whatever `maxLines` says, and takes the place of the clear button.
   */
  obscure?: boolean;
  clearable?: boolean;
  prefixIcon?: IconName;
  suffixText?: string;
  /** A number and a phone number show the digits of the language, and are given on in Latin ones. */
  keyboardType?: KeyboardType;
  /**
   * Run in their order, each on the result of the one before, and only on what the person enters:
   * a given `value` or `initialText` is shown without them.
   */
  inputFormatters?: readonly InputFormatter[];
  textDirection?: 'ltr' | 'rtl';
  enabled?: boolean;
  maxLines?: number;
  minLines?: number;
  dense?: boolean;
  /**
   * Reaches only the one-line input; a field of more lines gets no key handler.
   */
  onSubmitted?: (text: string) => void;
  autofocus?: boolean;
  autoComplete?: string;
  /** The accessible name of a field without a label. Its hint when absent. */
  ariaLabel?: string;
  /** The id of a text elsewhere that says what to enter. */
  describedBy?: string;
  /**
   * Both types at once, since the same ref goes to the input or to the text area, depending on the
   * lines.
   */
  ref?: Ref<HTMLInputElement & HTMLTextAreaElement>;
}

const inputModes = {
  text: 'text',
  number: 'numeric',
  decimal: 'decimal',
  phone: 'tel',
  email: 'email',
  url: 'url',
  search: 'search',
} as const;

export function AppTextField({
  value,
  initialText = '',
  onChanged,
  label,
  required,
  hint,
  helperText,
  errorText,
  appearance,
  obscure = false,
  clearable = false,
  prefixIcon,
  suffixText,
  keyboardType = 'text',
  inputFormatters = [],
  textDirection,
  enabled = true,
  maxLines = 1,
  minLines = 1,
  dense = false,
  onSubmitted,
  autofocus = false,
  autoComplete,
  ariaLabel,
  describedBy,
  ref,
}: AppTextFieldProps) {
  const t = useTexts();
  const language = useLanguage();
  const field = useRef<HTMLDivElement>(null);
  const [ownText, setOwnText] = useState(initialText);
  const [givenText, setGivenText] = useState(initialText);
  const [touched, setTouched] = useState(false);
  const [hidden, setHidden] = useState(true);
  // The wrapper is mounted by the time an effect runs, so the ref is filled. What `onRevealError`
  // returns becomes the effect's cleanup, and the empty list registers the field once per mount.
  useEffect(() => onRevealError(field.current!, () => setTouched(true)), []);

  // Set while rendering, so that React starts this render anew before the old text is shown.
  // `givenText` has to be set too: the condition would otherwise stay true and the renders would
  // not end. When "a" becomes "b", whatever was typed gives way to "b".
  if (initialText !== givenText) {
    setGivenText(initialText);
    setOwnText(initialText);
  }
  // `decimal` is not among them: its text is neither localized for display nor turned into Latin
  // digits here.
  const hasDigits = keyboardType === 'number' || keyboardType === 'phone';
  const text = hasDigits ? localizedDigits(value ?? ownText, language) : (value ?? ownText);
  useGrowingText(field);
  // With Persian as the language, a typed "۱۲" becomes "12", goes through the formatters, and is
  // held and reported so; the next render shows "۱۲" again. The clear button comes this way too,
  // so the formatters also see an empty text.
  const change = (typed: string) => {
    // Before the state is set, while the input still has the caret where the person left it.
    if (hasDigits) keepCaret(field.current!.querySelector('input')!);
    const formatted = inputFormatters.reduce(
      (result, format) => format(result),
      hasDigits ? toLatinDigits(typed) : typed,
    );
    setOwnText(formatted);
    onChanged?.(formatted);
  };
  const touch = () => setTouched(true);

  const invalid = touched && !!errorText;
  const oneLine = obscure || maxLines === 1;
  // Each line is ordered as its own language asks, and lies where the reader begins. Not so the hint: Firefox would hide it.
  const order = textDirection ? '' : 'text-left not-placeholder-shown:[unicode-bidi:plaintext] rtl:text-right';
  // `lh` is the line height, and the rem part equals the padding of `shared` above and below: 20px
  // when dense, 28px otherwise, at 16px to the rem. Change them together, or the heights no longer
  // fit whole lines. Four lines, not dense, give calc(4lh + 1.75rem).
  const linesHigh = (lines: number) => `calc(${lines}lh + ${dense ? 1.25 : 1.75}rem)`;
  const shared = {
    autoCapitalize: 'none',
    className: `w-full min-w-0 scroll-my-20 bg-transparent text-body-large caret-(--field-focus) outline-none placeholder:text-(--field-hint) disabled:opacity-60 ${order} ${dense ? 'py-10' : 'py-14'}`,
    dir: textDirection,
    inputMode: inputModes[keyboardType],
    onClick: touch,
    placeholder: hint,
  } as const;
  // For React Aria the field is controlled throughout, since `text` is never undefined. Validation
  // by "aria" marks the error without holding back a form. The help gives way to the error, so
  // only one of them shows.
  return (
    <TextField
      aria-describedby={describedBy}
      aria-label={label ? undefined : (ariaLabel ?? hint)}
      autoComplete={autoComplete}
      autoFocus={autofocus}
      className="flex flex-col"
      isDisabled={!enabled}
      isInvalid={invalid}
      isRequired={required}
      onBlur={touch}
      onChange={change}
      ref={field}
      type={obscure && hidden ? 'password' : 'text'}
      validationBehavior="aria"
      value={text}
    >
      <FieldFrame appearance={appearance} className="gap-12 px-14" invalid={invalid} label={label} required={required}>
        {prefixIcon && <Icon className="text-(--field-icon)" name={prefixIcon} size={20} />}
        {oneLine ? (
          <Input
            {...shared}
            enterKeyHint={keyboardType === 'search' ? 'search' : 'next'}
            onKeyDown={(event) => handleFieldAction(event, onSubmitted)}
            ref={ref}
          />
        ) : (
          <TextArea
            {...shared}
            className={`${shared.className} field-sizing-content resize-none`}
            ref={ref}
            style={{ minHeight: linesHigh(minLines), maxHeight: linesHigh(maxLines) }}
          />
        )}
        {suffixText && <span className="shrink-0 text-(--field-label) text-body-large">{suffixText}</span>}
        {obscure && <RevealButton disabled={!enabled} hidden={hidden} onPress={() => setHidden(!hidden)} />}
        {clearable && !obscure && text !== '' && (
          <FieldButton
            disabled={!enabled}
            icon="cancel"
            label={t('پاک کردن', 'Clear', 'مسح')}
            onPress={() => change('')}
            size={18}
          />
        )}
      </FieldFrame>
      {!invalid && helperText && <FieldNote>{helperText}</FieldNote>}
      <FieldError className="px-14 pt-4 text-caption text-danger">{errorText}</FieldError>
    </TextField>
  );
}

/** A text that comes back with other digits than were typed would send it to the end. */
function keepCaret(input: HTMLInputElement) {
  // Kept as a plain index, which fits when each digit gives way to one other digit. The microtask
  // puts it back after the handler has run; set at once, it would be lost when the new text is
  // written.
  const caret = input.selectionStart;
  queueMicrotask(() => input.setSelectionRange(caret, caret));
}

/**
 * The label names what a press does, while the icon shows the present state: a hidden text has
 * `visibility_off` beside "Show password".
 */
function RevealButton({ hidden, ...button }: { hidden: boolean; disabled: boolean; onPress: () => void }) {
  const t = useTexts();
  const label = hidden
    ? t('نمایش رمز', 'Show password', 'إظهار كلمة المرور')
    : t('پنهان کردن رمز', 'Hide password', 'إخفاء كلمة المرور');
  return <FieldButton icon={hidden ? 'visibility_off' : 'visibility'} label={label} size={20} {...button} />;
}

interface FieldButtonProps {
  disabled: boolean;
  icon: IconName;
  label: string;
  onPress: () => void;
  size: number;
}

function FieldButton({ disabled, icon, label, onPress, size }: FieldButtonProps) {
  return (
    <Button
      aria-label={label}
      isDisabled={disabled}
      className="-me-10 flex size-44 shrink-0 items-center justify-center rounded-12 text-(--field-icon)"
      onPress={onPress}
    >
      <Icon name={icon} size={size} />
    </Button>
  );
}
