// Expense, income or transfer.
import { ToggleButton } from 'react-aria-components/ToggleButton';
import { ToggleButtonGroup } from 'react-aria-components/ToggleButtonGroup';
import type { Texts } from '#core/model/language.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icon.tsx';
import { tick } from '#core/ui/theme/motion.ts';

const types = [
  {
    type: 'hazine',
    icon: 'south_west',
    look: 'bg-danger text-white',
    text: (t: Texts) => t('هزینه', 'Expense', 'مصروف'),
  },
  {
    type: 'daramad',
    icon: 'north_east',
    look: 'bg-success text-white',
    text: (t: Texts) => t('درآمد', 'Income', 'دخل'),
  },
  {
    type: 'enteghal',
    icon: 'swap_horiz',
    look: 'bg-secondary text-white',
    text: (t: Texts) => t('انتقال', 'Transfer', 'تحويل'),
  },
] as const;

export interface TypeSwitchProps {
  value: string;
  onChanged: (type: string) => void;
}

export function TypeSwitch({ value, onChanged }: TypeSwitchProps) {
  const t = useTexts();
  return (
    <ToggleButtonGroup
      aria-label={t('نوع تراکنش', 'Transaction type', 'نوع المعاملة')}
      className="grid grid-cols-3 gap-8"
      disallowEmptySelection
      onSelectionChange={([type]) => {
        tick();
        onChanged(String(type));
      }}
      selectedKeys={[value]}
      selectionMode="single"
    >
      {types.map(({ type, icon, look, text }) => (
        <ToggleButton
          className={`flex min-h-40 min-w-0 flex-wrap items-center justify-center gap-x-6 rounded-12 px-6 py-8 text-label font-bold transition-colors ${value === type ? look : 'bg-surface-muted text-text'}`}
          id={type}
          key={type}
        >
          <Icon name={icon} size={16} />
          {text(t)}
        </ToggleButton>
      ))}
    </ToggleButtonGroup>
  );
}
