// An on/off setting: a title with its explanation and a switch, the whole line tappable.
import type { ReactNode } from 'react';
import { Switch } from 'react-aria-components/Switch';
import { useDescription } from '../buttons/acts-on.ts';
import { tick } from '../theme/motion.ts';

export interface SwitchRowProps {
  value: boolean;
  /** Absent: the row shows the setting and cannot change it. */
  onChanged?: (value: boolean) => void;
  title?: string;
  subtitle?: string | null;
  /** The change is being saved. */
  busy?: boolean;
}

export function SwitchRow({ value, onChanged, title, subtitle, busy = false }: SwitchRowProps) {
  return (
    <AppSwitch
      className={`capped-growth flex w-full flex-wrap items-center gap-x-12 gap-y-4 rounded-8 py-6 ${busy ? 'opacity-50' : ''}`}
      isBusy={busy}
      onChanged={onChanged}
      value={value}
    >
      {(title || subtitle) && (
        <span className="whole-words">
          {title && <span className="block text-body-large font-semibold">{title}</span>}
          {subtitle && <span className="block text-caption opacity-70">{subtitle}</span>}
        </span>
      )}
    </AppSwitch>
  );
}

export interface AppSwitchProps {
  value: boolean;
  onChanged?: ((value: boolean) => void) | undefined;
  /** Takes no taps meanwhile, but keeps the focus. */
  isBusy?: boolean;
  /** Names a switch that stands alone. */
  label?: string;
  className?: string;
  children?: ReactNode;
}

export function AppSwitch({
  value,
  onChanged,
  isBusy = false,
  label,
  className = 'inline-flex',
  children,
}: AppSwitchProps) {
  const description = useDescription();
  const change = (next: boolean) => {
    tick();
    onChanged?.(next);
  };
  return (
    <Switch
      aria-describedby={description}
      aria-label={label}
      className={`group cursor-pointer data-disabled:cursor-default ${className}`}
      isDisabled={!onChanged}
      isReadOnly={isBusy}
      isSelected={value}
      onChange={change}
    >
      {children}
      <span className="ms-auto flex h-32 w-52 shrink-0 items-center rounded-full bg-field-line px-4 transition-colors group-data-selected:bg-primary">
        <span className="size-24 scale-80 rounded-full bg-white transition-[translate,scale] duration-160 ease-out group-data-selected:translate-x-20 group-data-selected:scale-100 rtl:group-data-selected:-translate-x-20" />
      </span>
    </Switch>
  );
}
