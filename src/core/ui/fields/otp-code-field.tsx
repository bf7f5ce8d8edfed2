// Entry of a one-time code: a box a digit, filled by typing, by pasting or by a code that arrived on the phone.
import { type KeyboardEvent, useEffect, useEffectEvent, useRef, useState } from 'react';
import { localizedDigits, toLatinDigits } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';
import { reducesMotion, tick } from '../theme/motion.ts';

export interface OtpCodeFieldProps {
  /**
   * Read once for the boxes when the field first appears; a later change adds or removes none.
   */
  length: number;
  /**
   * Gets the filled boxes joined without gaps: digits in the first and third box alone arrive as
   * two characters.
   */
  onChanged: (code: string) => void;
  /**
   * Called after `onChanged`, and again whenever a digit is changed while all boxes stay full.
   */
  onCompleted?: (code: string) => void;
  hasError?: boolean;
  enabled?: boolean;
  /** A whole code came at once, by the paste button or from the phone. */
  onAutoFilled?: () => void;
  autofocus?: boolean;
  /** The latest code that the phone received; a new one of the right length fills the boxes. */
  codeSource?: string | null;
}

/**
 * Makes the digits Latin before dropping the rest, so Persian digits survive: "12-34" becomes
 * "1234".
 */
const digitsOf = (text: string) => toLatinDigits(text).replace(/\D/g, '');

/**
 * Typing, going back, pasting and received codes all end in `put`, the one place that stores the
 * digits and tells the parent. Boxes hold Latin digits and are localized only for display.
 */
export function OtpCodeField({
  length,
  onChanged,
  onCompleted,
  hasError = false,
  enabled = true,
  onAutoFilled,
  autofocus = false,
  codeSource,
}: OtpCodeFieldProps) {
  const t = useTexts();
  const language = useLanguage();
  const row = useRef<HTMLFieldSetElement>(null);
  const [digits, setDigits] = useState<readonly string[]>(() => Array(length).fill(''));
  // A count instead of a flag, so that a second fill starts the effect again while the first still
  // pulses.
  const [fills, setFills] = useState(0);
  const [pulsing, setPulsing] = useState(false);

  const focusBox = (index: number) => row.current?.querySelectorAll('input')[index]?.focus();

  // A box holds one digit at most, so the joined text reaches `length` only when no box is empty.
  const put = (next: readonly string[]) => {
    setDigits(next);
    const code = next.join('');
    onChanged(code);
    if (code.length === length) onCompleted?.(code);
  };

  // Overwrites every box and focuses the last one filled. A pasted code of 3 digits for 6 boxes
  // empties the other three and focuses the third, without pulse or `onAutoFilled`. For a whole
  // code `onAutoFilled` comes before `onChanged` and `onCompleted`. Callers must not pass an empty
  // code.
  const fillAll = (code: string) => {
    focusBox(Math.min(code.length, length) - 1);
    if (code.length === length) {
      setFills(fills + 1);
      setPulsing(true);
      onAutoFilled?.();
      tick('light');
    }
    put(digits.map((_, index) => code[index] ?? ''));
  };

  // Spreads the text from this box onwards. In a box with 4, typing 7 gives "47" or "74", and
  // taking out the old 4 leaves 7. With 6 boxes, "123" entered in the fifth fills the last two and
  // drops the 3.
  const type = (index: number, text: string) => {
    const typed = digitsOf(text);
    // A digit typed into a full box replaces the one that was there.
    const fresh = typed.length === 2 && digits[index] ? typed.replace(digits[index], '') : typed;
    if (fresh) focusBox(Math.min(index + fresh.length, length - 1));
    // At least one, so that an emptied text clears its own box.
    const covered = Math.max(fresh.length, 1);
    put(digits.map((digit, box) => (box >= index && box < index + covered ? (fresh[box - index] ?? '') : digit)));
  };

  // Only for an empty box after the first: it clears the box before and goes there. In a full box
  // the browser deletes the digit and `type` gets the empty text.
  const goBack = (event: KeyboardEvent, index: number) => {
    if (event.key !== 'Backspace' || digits[index] || index === 0) return;
    event.preventDefault();
    focusBox(index - 1);
    put(digits.with(index - 1, ''));
  };

  const paste = async () => {
    // A browser without clipboard access and a refused permission both end as an empty code, which
    // fills nothing.
    const text = await navigator.clipboard?.readText().catch(() => '');
    const code = digitsOf(text ?? '').slice(0, length);
    // The field may be gone by the time the clipboard answers; then `row.current` is null.
    if (code && row.current) fillAll(code);
  };

  // A page that was covered and is shown again starts its effects anew; the code was taken then.
  const taken = useRef<string | null>(null);
  // As an effect event it sees the current digits without making the effect run on each change of
  // them. A source of another length counts as taken but fills nothing; unlike a paste it is not
  // cut to fit.
  const take = useEffectEvent((source: string | null) => {
    if (source === taken.current) return;
    taken.current = source;
    const code = digitsOf(source ?? '');
    if (code.length === length) fillAll(code);
  });
  useEffect(() => take(codeSource ?? null), [codeSource]);

  useEffect(() => {
    if (fills === 0) return;
    move(row.current, settle);
    // A new fill within the 900 ms cancels this timer through the cleanup, so its pulse lasts the
    // full time.
    const timer = setTimeout(() => setPulsing(false), 900);
    return () => clearTimeout(timer);
  }, [fills]);
  // Shakes when the error appears, not while it stays: for a second wrong code to shake,
  // `hasError` has to be false in between.
  useEffect(() => {
    if (hasError) move(row.current, shake);
  }, [hasError]);

  // An error outranks the pulse of a fresh fill.
  const look = hasError
    ? 'border border-danger bg-surface-muted focus:border-2'
    : pulsing
      ? 'border-[1.6px] border-primary bg-primary-soft'
      : 'border border-field-line bg-surface-muted focus:border-2 focus:border-primary-deep';
  return (
    <div className="flex w-full flex-col items-center gap-6">
      <fieldset
        aria-label={t('کد یک‌بارمصرف', 'One-time code', 'رمز لمرة واحدة')}
        className="@container flex w-full min-w-0 justify-center gap-[8px]"
        dir="ltr"
        ref={row}
      >
        {digits.map((digit, index) => (
          <input
            aria-invalid={hasError}
            aria-label={t(
              `رقم ${index + 1} از ${length}`,
              `Digit ${index + 1} of ${length}`,
              `الرقم ${index + 1} من ${length}`,
            )}
            autoComplete="one-time-code"
            // biome-ignore lint/a11y/noAutofocus: the page asks for nothing but the code
            autoFocus={autofocus && index === 0}
            className={`aspect-46/54 min-w-0 max-w-46 flex-1 rounded-12 text-center font-semibold outline-none caret-primary ${look}`}
            disabled={!enabled}
            inputMode="numeric"
            // biome-ignore lint/suspicious/noArrayIndexKey: a box is its place
            key={index}
            onChange={(event) => type(index, event.target.value)}
            onFocus={(event) => event.target.select()}
            onKeyDown={(event) => goBack(event, index)}
            style={{ fontSize: `clamp(0.9375rem, (100cqw - ${8 * (length - 1)}px) / ${length} * 0.46, 1.3225rem)` }}
            type="text"
            value={localizedDigits(digit, language)}
          />
        ))}
      </fieldset>
      <button
        className="flex min-h-32 items-center gap-8 rounded-8 px-10 py-4 font-bold text-label text-primary disabled:opacity-50"
        disabled={!enabled}
        onClick={paste}
        type="button"
      >
        <Icon name="content_paste" size={16} />
        {t('چسباندن کد', 'Paste code', 'لصق الرمز')}
      </button>
    </div>
  );
}

type Motion = readonly [frames: Keyframe[], timing: KeyframeAnimationOptions];

/**
 * Turns sideways offsets in pixels into keyframes. The eight of `shake` are spread evenly, about
 * 57 ms apart, and end at 0 so that the row does not jump back.
 */
const steps = (values: readonly number[]) => values.map((x) => ({ transform: `translateX(${x}px)` }));
const shake: Motion = [steps([0, 4, -4, 4, -4, 4, -4, 0]), { duration: 400 }];
/**
 * The 1.275 in the curve carries the row slightly past its full size before it settles.
 */
const settle: Motion = [
  [{ transform: 'scale(0.97)' }, { transform: 'none' }],
  { duration: 260, easing: 'cubic-bezier(0.175, 0.885, 0.32, 1.275)' },
];

/**
 * Does nothing where motion is to be reduced or the element is gone; the colours of error and fill
 * do not depend on it.
 */
function move(element: Element | null, [frames, timing]: Motion) {
  if (!reducesMotion()) element?.animate(frames, timing);
}
