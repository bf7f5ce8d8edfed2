// A small whole number between two bounds, with a button on either side. Where the bounds are far apart it can be typed, too.
import { type KeyboardEvent, useId, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { localizedDigits, toLatinDigits } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '../icons/icon.tsx';
import { say } from '../messages/say.tsx';
import { toneColors, useAccentTone } from '../theme/accent-tone.tsx';
import { tick } from '../theme/motion.ts';

export interface NumberStepperProps {
  value: number;
  onChanged: (value: number) => void;
  label?: string;
  /** What it counts, for screen readers where a heading asks for it. */
  name?: string;
  /**
   * Zero when left out, as the default in the component says.
   */
  min?: number;
  max: number;
  /**
   * How far the buttons and the up and down arrows go. Typed numbers, Home and End are not rounded
   * to a multiple of it.
   */
  step?: number;
  /** Label and a small control on one line. */
  inline?: boolean;
}

/** Nobody wants to tap more often. */
const mostTaps = 50;

/**
 * The value belongs to the parent: buttons, keys and typing all go through `moveTo`, which asks
 * for a new one by `onChanged`. The middle is a typing field only when the way from `min` to `max`
 * takes more than `mostTaps` steps: 0 to 50 by ones is plain text, 0 to 51 can be typed.
 */
export function NumberStepper(props: NumberStepperProps) {
  const { value, onChanged, label, name, min = 0, max, step = 1, inline = false } = props;
  const t = useTexts();
  const language = useLanguage();
  const text = localizedDigits(String(value), language);
  // The text as it is being typed, undefined while the field simply shows the value. It may differ
  // from the value for a while; leaving the field or pressing one of the handled keys drops it.
  const [typed, setTyped] = useState<string>();
  const tone = useAccentTone();
  // Marks the visible label or, without one, a hidden element with the name. The buttons refer to
  // it, so that "Less" and "More" also tell what they change.
  const labelId = useId();
  // Keeps the wanted number within the bounds and gives back the new value, or undefined when
  // nothing changed. From 9 with a step of 5 and a max of 10 it goes to 10; once there, a further
  // step neither ticks nor calls `onChanged`.
  const moveTo = (wanted: number) => {
    const next = Math.min(max, Math.max(min, wanted));
    if (next === value) return;
    tick();
    onChanged(next);
    return next;
  };
  // The focus stays on the button, and nothing else would tell what it led to.
  const stepBy = (size: number) => {
    // Compared with undefined below, because 0 is a value like any other and has to be spoken too.
    const next = moveTo(value + size);
    if (next !== undefined) say(localizedDigits(String(next), language));
  };
  const moveByKey = (event: KeyboardEvent) => {
    const targets: Record<string, number> = {
      ArrowUp: value + step,
      ArrowDown: value - step,
      Home: min,
      End: max,
    };
    // Keys that are not in the table pass through untouched, so digits and Tab still work in the
    // typing field.
    const target = targets[event.key];
    if (target === undefined) return;
    // Otherwise the arrows, Home and End would also scroll the page or move the caret.
    event.preventDefault();
    moveTo(target);
    setTyped(undefined);
  };
  // Keeps the text as typed while the value follows within the bounds. With a min of 10, typing
  // "2" reports 10 but leaves "2" standing, so that "25" can be finished. An empty text or one
  // with a minus sign changes nothing. Digits are made Latin first, since `\d` does not match
  // Persian or Arabic ones.
  const type = (next: string) => {
    setTyped(next);
    const digits = toLatinDigits(next).trim();
    if (/^\d+$/.test(digits)) moveTo(Number(digits));
  };
  // Shared by the typing field and the plain text, so that both act as the same spinbutton with
  // the same keys.
  const shown = {
    'aria-label': label ? undefined : (name ?? t('مقدار', 'Value', 'القيمة')),
    'aria-labelledby': label ? labelId : undefined,
    'aria-valuemax': max,
    'aria-valuemin': min,
    'aria-valuenow': value,
    'aria-valuetext': text,
    onKeyDown: moveByKey,
  };
  const look = `rounded-8 px-4 ${inline ? 'text-body' : 'text-title-medium'} ${tone ? 'font-bold' : ''}`;
  return (
    <div className={inline ? 'capped-growth flex flex-wrap items-center gap-x-12 gap-y-6' : 'flex flex-col gap-6'}>
      {label && (
        <span className="grow shrink-999 text-label" id={labelId} style={{ color: tone?.content }}>
          {label}
        </span>
      )}
      {!label && (
        <span hidden id={labelId}>
          {name}
        </span>
      )}
      <div
        className={`flex min-w-fit items-center justify-between border border-field-line bg-surface-muted ${inline ? 'w-120 rounded-8' : 'w-full rounded-12'}`}
        style={
          tone && {
            background: toneColors.fieldFill(tone),
            borderColor: toneColors.fieldBorder(tone),
            color: tone.content,
          }
        }
      >
        <StepButton
          describedBy={label || name ? labelId : undefined}
          compact={inline}
          enabled={value > min}
          icon="remove"
          label={t('کمتر', 'Less', 'أقل')}
          onPress={() => stepBy(-step)}
        />
        {(max - min) / step > mostTaps ? (
          <input
            {...shown}
            className={`min-w-0 grow bg-transparent text-center ${look}`}
            inputMode="numeric"
            onBlur={() => setTyped(undefined)}
            onChange={({ target }) => type(target.value)}
            onFocus={({ target }) => target.select()}
            role="spinbutton"
            size={1}
            value={typed === undefined ? text : localizedDigits(typed, language)}
          />
        ) : (
          <span {...shown} className={look} role="spinbutton" tabIndex={0}>
            {text}
          </span>
        )}
        <StepButton
          describedBy={label || name ? labelId : undefined}
          compact={inline}
          enabled={value < max}
          icon="add"
          label={t('بیشتر', 'More', 'أكثر')}
          onPress={() => stepBy(step)}
        />
      </div>
    </div>
  );
}

interface StepButtonProps {
  describedBy: string | undefined;
  icon: IconName;
  label: string;
  /**
   * False once the value has reached the bound on this button's side.
   */
  enabled: boolean;
  compact: boolean;
  onPress: () => void;
}

function StepButton({ describedBy, icon, label, enabled, compact, onPress }: StepButtonProps) {
  return (
    <Button
      aria-describedby={describedBy}
      aria-label={label}
      className={`grid place-items-center rounded-8 transition-opacity data-disabled:opacity-35 data-pressed:opacity-60 ${compact ? 'size-32' : 'size-48'}`}
      data-repeatable=""
      isDisabled={!enabled}
      onPress={onPress}
    >
      <Icon name={icon} size={compact ? 16 : 24} />
    </Button>
  );
}
