// A choice between a few kinds (expense or income), the chosen one filled with the colour of its meaning.
import { Radio, RadioGroup } from 'react-aria-components/RadioGroup';
import { Icon, type IconName } from './icon.tsx';
import { isDarkPalette, useAccentTone, useColors } from './theme/accent-tone.tsx';
import { luminanceOf, mixed } from './theme/color.ts';
import { tick } from './theme/motion.ts';
import type { AppColors } from './theme/palette.ts';

/**
 * A new tone needs an entry in `toneTokens` too, or the colour lookup no longer type-checks.
 */
export type ToggleTone = 'expense' | 'income' | 'neutral' | 'info' | 'gold';

export interface IconChoice<K extends string = string> {
  /**
   * Serves as React key and as radio value, so it must be unique within a row.
   */
  key: K;
  label: string;
  icon?: IconName | null;
  /**
   * Counts as `neutral` when left out.
   */
  tone?: ToggleTone;
}

export interface IconChoiceRowProps<K extends string> {
  choices: readonly IconChoice<K>[];
  /**
   * With null no choice is filled.
   */
  selectedKey: K | null;
  onChanged: (key: K) => void;
  /** Says to screen readers what is chosen here. */
  label?: string;
}

/**
 * `as const` keeps the names as literals, so that they can index the palette.
 */
const toneTokens = { expense: 'danger', income: 'success', neutral: 'primary', info: 'info', gold: 'gold' } as const;

/** White where it reads well enough, else the dark ink of the theme. */
export function readableInkOn(colors: AppColors, background: string): string {
  // The WCAG contrast ratio, with white's luminance of 1 on top. A background of luminance 0.35
  // gives 1.05 / 0.40 = 2.625 and keeps white; 0.40 gives about 2.33 and takes the dark ink.
  const contrastWithWhite = 1.05 / (luminanceOf(background) + 0.05);
  if (contrastWithWhite >= 2.6) return '#ffffff';
  // Which palette entry is the dark ink depends on the theme.
  return isDarkPalette(colors) ? colors.onPrimary : colors.textStrong;
}

export function IconChoiceRow<K extends string>({ choices, selectedKey, onChanged, label }: IconChoiceRowProps<K>) {
  const colors = useColors();
  const surface = useAccentTone();
  // The radio group hands back a plain string. The cast holds because the radios get their values
  // from `choices`.
  const choose = (key: string) => {
    tick();
    onChanged(key as K);
  };
  // Without a label the group is named after its choices, such as "Expense / Income".
  return (
    <RadioGroup
      aria-label={label ?? choices.map((choice) => choice.label).join(' / ')}
      className="flex flex-wrap gap-4 rounded-16 bg-surface-muted p-4"
      onChange={choose}
      orientation="horizontal"
      value={selectedKey}
    >
      {choices.map(({ key, label: text, icon, tone = 'neutral' }) => {
        const color = colors[toneTokens[tone]];
        const selected = key === selectedKey;
        // On an accent surface the unchosen ones take that surface's content colour; elsewhere
        // they mix secondary text with their own tone, so a hint of the meaning stays.
        const restingInk = surface?.content ?? mixed(colors.textSecondary, color, 0.45);
        return (
          <Radio
            className="flex max-w-full flex-1 cursor-pointer items-center justify-center gap-6 rounded-12 px-4 py-10 text-body font-bold transition-colors duration-220 ease-overshoot"
            key={key}
            style={{
              background: selected ? color : undefined,
              color: selected ? readableInkOn(colors, color) : restingInk,
            }}
            value={key}
          >
            {icon && <Icon name={icon} size={16} />}
            <span className="min-w-0 text-center wrap-break-word">{text}</span>
          </Radio>
        );
      })}
    </RadioGroup>
  );
}
