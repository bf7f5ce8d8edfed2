// Entry of amounts and other quantities: digits of any script, grouped while typing, in words below, and a question
// when the amount looks ten times too large or too small.
import { type CSSProperties, type ReactNode, type Ref, useContext, useId, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { Input } from 'react-aria-components/Input';
import { TextField } from 'react-aria-components/TextField';
import { formatNumber, localizedDigits } from '#core/model/format.ts';
import { words } from '#core/model/words.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';
import { useAccentTone } from '../theme/accent-tone.tsx';
import { withAlpha } from '../theme/color.ts';
import { tick } from '../theme/motion.ts';
import {
  type AmountSource,
  amountInWords,
  amountOfValue,
  formatAmountInput,
  largestAmount,
  normalizeAmountText,
  suggestTenfoldFix,
  trimTrailingPoint,
} from './amount-input.ts';
import { AmountUnitScope } from './amount-unit-scope.ts';
import { handleFieldAction } from './field-focus.tsx';
import { FieldFrame, FieldNote } from './field-frame.tsx';

/**
 * Chooses the sign and the tint only; the value stays the same for each tone.
 */
export type AmountTone = 'income' | 'expense' | 'transfer' | 'neutral';

export interface AmountFieldProps {
  /** Plain text: Latin digits, "." before a fraction; empty when there is none. */
  value: string;
  /**
   * Gets the normalized text without a trailing point, and an empty string when nothing is left.
   */
  onChanged: (value: string) => void;
  tone?: AmountTone;
  label?: string;
  note?: ReactNode;
  placeholder?: string;
  large?: boolean;
  readOnly?: boolean;
  required?: boolean;
  /** Quantities and areas may have a fraction. */
  decimal?: boolean;
  /**
   * An empty or null unit falls back to that of the surrounding scope, unless the field is
   * decimal.
   */
  unit?: string | null;
  /** What such an amount usually is; a tenfold difference is asked about. */
  typicalAmount?: number | null;
  autofocus?: boolean;
  ref?: Ref<HTMLInputElement>;
}

/**
 * The sign is only drawn before the digits and hidden from screen readers. It never becomes part
 * of the value, so an expense is reported without a minus.
 */
const tones = {
  income: { sign: '+', tint: 'success' },
  expense: { sign: '-', tint: 'danger' },
  transfer: { sign: '', tint: 'info' },
  neutral: { sign: '', tint: 'primary' },
} as const;

export function AmountField({
  value,
  onChanged,
  tone = 'neutral',
  label,
  note,
  placeholder,
  large = false,
  readOnly = false,
  required,
  decimal = false,
  unit,
  typicalAmount,
  autofocus = false,
  ref,
}: AmountFieldProps) {
  const t = useTexts();
  const language = useLanguage();
  const scopeUnit = useContext(AmountUnitScope);
  // Keeps what the value cannot hold, such as the point in "12." before its fraction is typed.
  const [typed, setTyped] = useState('');
  // The own text counts as long as it means the same as the value: "12." trims to "12" and stays.
  // When the value is set from outside, say to "500", the two differ and the value is shown
  // instead.
  const plain = trimTrailingPoint(typed) === value ? typed : amountOfValue(value, decimal);
  const shown = formatAmountInput(plain, language);

  // The one way in for keys, pasted text and the tenfold correction, so all of them are normalized
  // and limited alike.
  const change = (text: string, source: AmountSource) => {
    const next = normalizeAmountText(text, decimal, source);
    // Too large an entry is dropped whole and the field keeps what it had. A lone "." is NaN here,
    // which is not larger, so it may stand until digits follow.
    if (Number(next) > largestAmount) return;
    setTyped(next);
    // The point at the end stays in typed only; the owner of the value gets "12" for "12.".
    onChanged(trimTrailingPoint(next));
  };

  // Number('') would be 0, so an empty field is made NaN, for which amountInWords has no words.
  const amount = value.trim() === '' ? Number.NaN : Number(value);
  // The scope speaks of money, and what may have a fraction can be grams.
  const shownUnit = unit || (decimal ? undefined : scopeUnit);
  // Has three outcomes: false without any unit, when the line below is left out; undefined for
  // amounts without words, such as 999, when an invisible character keeps the line's height;
  // otherwise the words.
  const spoken = shownUnit !== undefined && amountInWords(amount, amountWords(t), shownUnit ?? '');
  // The loose comparison covers both null and undefined. A typical amount of 0 gets through, and
  // suggestTenfoldFix answers it with undefined.
  const fix = readOnly || typicalAmount == null ? undefined : suggestTenfoldFix(amount, typicalAmount);
  const { sign, tint } = tones[tone];
  const isEmpty = plain === '';
  // Without an accent the words keep their muted colour; with one they take its content colour.
  const accent = useAccentTone();
  // The words already name the unit, so the field is described by them when there are any, and by
  // the unit alone otherwise.
  const [unitId, wordsId] = [useId(), useId()];
  return (
    <div className="flex flex-col">
      <TextField
        aria-describedby={spoken ? wordsId : shownUnit ? unitId : undefined}
        aria-label={label ? undefined : t(...words.amount)}
        autoComplete="off"
        autoFocus={autofocus}
        className="flex flex-col"
        isReadOnly={readOnly}
        isRequired={required}
        validationBehavior="aria"
        value={shown}
      >
        {/* The red of an expense would say that something is wrong with an empty field. */}
        <FieldFrame label={label} required={required} tint={isEmpty ? undefined : tint}>
          {/* Large text grows only as far as every digit stays in sight: without its end an amount reads ten times less. */}
          <div
            className={`capped-growth flex w-full items-center px-14 font-bold leading-[1.4] ${large ? 'py-16 text-[min(1.5rem,95vw/var(--length))]' : 'py-14 text-[min(1.125rem,95vw/var(--length))]'}`}
            dir="ltr"
            style={{ '--length': Math.max(shown.length, 1) } as CSSProperties}
          >
            {sign && (
              <span
                aria-hidden="true"
                className={`w-30 shrink-0 text-center font-black ${large ? 'text-[1.375rem]' : ''} ${isEmpty ? 'text-(--field-hint)' : ''}`}
              >
                {sign}
              </span>
            )}
            <Input
              className="w-full min-w-0 scroll-my-20 bg-transparent text-left outline-none placeholder:text-(--field-hint)"
              enterKeyHint="next"
              inputMode={decimal ? 'decimal' : 'numeric'}
              onChange={(event) => {
                // Kept in a constant because React clears currentTarget once the handler is over,
                // and the microtask below runs after that.
                const input = event.currentTarget;
                // One character counts as a key press, anything else as a whole text. In a field
                // without fractions "12.34" by keys becomes 1234, since the point is skipped,
                // while a pasted "1,234.50" loses its fraction and also becomes 1234.
                const oneKey = (event.nativeEvent as InputEvent).data?.length === 1;
                change(input.value, oneKey ? 'typed' : 'whole');
                // Grouping changes the length of the text, as when 1234 gains a separator, and
                // would leave the caret in an odd place. So it is put at the end once the handler
                // is done.
                queueMicrotask(() => input.setSelectionRange(input.value.length, input.value.length));
              }}
              onKeyDown={(event) => handleFieldAction(event)}
              placeholder={placeholder ?? localizedDigits('0', language)}
              ref={ref}
            />
            {shownUnit && (
              <bdi className="shrink-0 ps-8 text-(--field-label) text-body-large" id={unitId}>
                {shownUnit}
              </bdi>
            )}
          </div>
        </FieldFrame>
        {note && <FieldNote>{note}</FieldNote>}
      </TextField>
      {/* What stands below does not move when the first thousand is there. */}
      {spoken !== false && !readOnly && (
        <p
          className="ps-14 pt-4 text-label-small text-text-muted"
          id={wordsId}
          style={accent && { color: withAlpha(accent.content, 0.8) }}
        >
          {spoken ? localizedDigits(spoken, language) : '\u200b'}
        </p>
      )}
      {fix !== undefined && (
        <TenfoldQuestion amount={fix} onPress={() => change(String(fix), 'whole')} unit={shownUnit ?? ''} />
      )}
    </div>
  );
}

/** "Did you mean …?" A press says yes. */
function TenfoldQuestion({ amount, unit, onPress }: { amount: number; unit: string; onPress: () => void }) {
  const t = useTexts();
  const language = useLanguage();
  // A whole amount such as 50000 is shown without decimals, one such as 12.5 with two.
  const text = formatNumber(amount, { decimals: Number.isInteger(amount) ? 0 : 2, suffix: unit, language });
  return (
    <Button
      className="ms-6 mt-2 flex min-h-32 items-center gap-8 self-start rounded-8 px-8 text-start font-bold text-label-small text-warning"
      onPress={() => {
        // Gives the touch its feedback before the amount changes, as the question may vanish with
        // the change.
        tick();
        onPress();
      }}
    >
      <Icon name="help_outline" size={16} />
      <span>
        {t('منظورت ', 'Did you mean ', 'هل تقصد ')}
        <bdi>{text}</bdi>
        {t(' بود؟', '?', '؟')}
      </span>
    </Button>
  );
}

/**
 * Names for the groups in amountInWords. The joiner brings its own spaces: 1500 reads "1 thousand
 * 500" in English, with a word between the parts in Persian. Digits are localized only afterwards,
 * by the field.
 */
const amountWords = (t: ReturnType<typeof useTexts>) => ({
  thousand: t('هزار', 'thousand', 'ألف'),
  million: t('میلیون', 'M', 'مليون'),
  billion: t('میلیارد', 'B', 'مليار'),
  trillion: t('هزار میلیارد', 'T', 'ألف مليار'),
  joiner: t(' و ', ' ', ' و'),
});
