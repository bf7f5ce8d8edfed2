// Several rows of a list are chosen: how many, and what can be done with all of them.
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import type { SelectionTone } from '#core/model/enums.ts';
import { formatNumber } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon, type IconName } from '../icons/icon.tsx';

export interface SelectionAction {
  readonly key: string;
  readonly label: string;
  readonly icon: IconName;
  readonly tone?: SelectionTone;
  readonly onPress: () => void;
}

export interface SelectionActionBarProps {
  count: number;
  /** What the chosen ones come to. */
  totals?: ReactNode;
  actions: readonly SelectionAction[];
  onClear: () => void;
}

const inks = { neutral: '', primary: 'text-primary', danger: 'text-danger' } as const;

export function SelectionActionBar({ count, totals, actions, onClear }: SelectionActionBarProps) {
  const t = useTexts();
  const language = useLanguage();
  return (
    <div
      aria-label={t('انتخاب‌شده‌ها', 'Selected', 'المحدد')}
      className="rounded-16 bg-inverse-surface shadow-raised"
      role="toolbar"
    >
      {/* The bar is dark in both themes, and so is what stands on it. */}
      <div className="flex flex-wrap items-center gap-x-8 px-12 py-8" data-theme="dark">
        <BarButton icon="close" label={t('پایان انتخاب', 'Clear selection', 'إلغاء التحديد')} onPress={onClear} />
        <span aria-live="polite" className="text-label font-bold">
          {formatNumber(count, { language })}
        </span>
        {totals}
        <span className="ms-auto flex">
          {actions.map(({ key, label, icon, tone = 'neutral', onPress }) => (
            <BarButton className={inks[tone]} icon={icon} key={key} label={label} onPress={onPress} />
          ))}
        </span>
      </div>
    </div>
  );
}

interface BarButtonProps {
  icon: IconName;
  label: string;
  className?: string;
  onPress: () => void;
}

const BarButton = ({ icon, label, className = '', onPress }: BarButtonProps) => (
  <Button
    aria-label={label}
    className={`grid size-44 shrink-0 place-items-center rounded-12 ${className}`}
    onPress={onPress}
  >
    <Icon name={icon} size={22} />
  </Button>
);

/** Stands at the start of a row that can be chosen. */
export const SelectionCheckMark = ({ selected }: { selected: boolean }) => (
  <span
    className={`grid size-22 shrink-0 place-items-center rounded-full border transition-colors ${selected ? 'border-primary bg-primary text-on-primary' : 'border-field-line'}`}
  >
    {selected && <Icon name="check" size={14} />}
  </span>
);
