// A list of choices, as a sheet.
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { Icon, type IconName } from '../icons/icon.tsx';
import { tick } from '../theme/motion.ts';
import { colorOf, tintOf } from '../theme/palette.ts';
import { AppSheetFrame } from './sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from './sheets.ts';

export type AppActionSheetTone = 'neutral' | 'primary' | 'info' | 'success' | 'warning' | 'danger';

/**
 * K is the union of the possible keys, so whoever opens a sheet with literal keys gets one of just
 * those back, or undefined.
 */
export interface ChoiceOption<K extends string = string> {
  /** What the sheet gives back when this row is chosen. */
  key: K;
  label: string;
  icon?: IconName;
  /**
   * Without one, a row is 'primary' when it holds now and 'neutral' otherwise; a tone given here
   * wins in both cases.
   */
  tone?: AppActionSheetTone;
  subtitle?: string;
  disabled?: boolean;
  /**
   * Stands after the texts and before the check mark of the present row.
   */
  trailing?: ReactNode;
}

export interface ActionSheetOptions<K extends string> {
  title?: string;
  message?: string;
  /**
   * The keys also serve as React keys, so no two may be alike. An empty list leaves a blank space
   * in the sheet.
   */
  options: readonly ChoiceOption<K>[];
  /** The key of what holds now, where one of several is chosen. */
  present?: unknown;
}

/** A list of choices; completes with the key of the chosen one. */
export const showActionSheet = <K extends string>(sheet: ActionSheetOptions<K>): Promise<K | undefined> =>
  showAppSheet<K>(() => <ActionListSheet {...sheet} />);

/**
 * Takes plain strings as keys, since the choice does not pass through here: each row closes the
 * sheet itself. `present` is compared with ===, so left out it marks no row.
 */
function ActionListSheet({ title, message, options, present }: ActionSheetOptions<string>) {
  return (
    <AppSheetFrame title={title}>
      {message && <p className="pb-8 text-caption text-text/70">{message}</p>}
      <ul>
        {options.map((option) => (
          <li key={option.key}>
            <ActionSheetRow isPresent={option.key === present} option={option} />
          </li>
        ))}
      </ul>
      {options.length === 0 && <div className="h-77" />}
    </AppSheetFrame>
  );
}

/** A row of an action sheet; choosing it closes the sheet with the option's key. */
export function ActionSheetRow({ option, isPresent = false }: { option: ChoiceOption; isPresent?: boolean }) {
  // Comes from the sheet around the row, so a row needs no callback but has to be drawn inside a
  // sheet.
  const close = useCloseSheet();
  // The default depends on isPresent: a present row without a tone turns 'primary', while one with
  // 'danger' stays red and still gets its check mark.
  const { key, label, icon, tone = isPresent ? 'primary' : 'neutral', subtitle, disabled, trailing } = option;
  // 'neutral' borrows the secondary text colour. The result paints only the icon and, as a tint,
  // its background; the label changes for 'danger' alone.
  const color = colorOf(tone === 'neutral' ? 'textSecondary' : tone);
  return (
    <Button
      aria-current={isPresent || undefined}
      isDisabled={disabled}
      onPress={() => {
        tick();
        // Hands the key to whoever awaits the sheet.
        close(key);
      }}
      className="capped-growth flex w-full items-center gap-14 rounded-12 px-4 py-12 text-start transition-colors data-disabled:opacity-45 data-hovered:bg-surface-muted data-pressed:bg-surface-muted"
    >
      {icon && (
        <span
          className="grid size-38 shrink-0 place-items-center rounded-12"
          style={{ background: tintOf(color), color }}
        >
          <Icon name={icon} size={20} />
        </span>
      )}
      <span className="whole-words">
        <span className={`block text-body-large font-semibold ${tone === 'danger' ? 'text-danger' : 'text-text'}`}>
          {label}
        </span>
        {subtitle && <span className="block text-caption text-text/70">{subtitle}</span>}
      </span>
      {trailing}
      {isPresent && <Icon className="shrink-0 text-primary" name="check_circle" size={20} />}
    </Button>
  );
}
