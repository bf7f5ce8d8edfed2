// Expense, income or transfer.
import { useRef } from 'react';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { colorOfMeaning } from '#core/ui/theme/meanings.ts';

export interface TypeSwitchProps {
  /**
   * One of the segment keys below: 'hazine', 'daramad' or 'enteghal'.
   */
  value: string;
  onChanged: (type: string) => void;
}

export function TypeSwitch({ value, onChanged }: TypeSwitchProps) {
  const t = useTexts();
  const typedIn = useRef<Element>(null);
  const change = (type: string) => {
    onChanged(type);
    // Who was typing goes on where they were, and the keyboard stays.
    const field = typedIn.current;
    // Forgotten after one use, so that a later change made without a pointer does not pull the
    // focus to an old field.
    typedIn.current = null;
    // A focused button or the page body is left alone. The timeout lets the current press and its
    // update finish before the focus returns.
    if (field instanceof HTMLInputElement) setTimeout(() => field.focus());
  };
  return (
    <div
      onPointerDownCapture={() => {
        // Noted on pointer down, in the capture phase, because the press then moves the focus to
        // the segment; by the time `change` runs, the field would no longer be the active element.
        typedIn.current = document.activeElement;
      }}
    >
      <SegmentedFilter
        segments={[
          { key: 'hazine', label: t(...words.expense), icon: 'south_west', color: colorOfMeaning('expense') },
          { key: 'daramad', label: t(...words.income), icon: 'north_east', color: colorOfMeaning('income') },
          {
            key: 'enteghal',
            label: t(...words.transfer),
            icon: 'swap_horiz',
            color: colorOfMeaning('transfer'),
          },
        ]}
        label={t('نوع تراکنش', 'Transaction type', 'نوع المعاملة')}
        onChanged={change}
        selectedKey={value}
      />
    </div>
  );
}
