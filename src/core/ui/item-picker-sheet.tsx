// The sheet behind a select field: a search box and one row an option.
import { useState } from 'react';
import { ListBox, ListBoxItem } from 'react-aria-components/ListBox';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from './app-text-field.tsx';
import { Icon } from './icon.tsx';
import { AppSheetFrame } from './overlays.tsx';
import type { SelectOption } from './select-field.tsx';

export interface ItemPickerSheetProps<T> {
  options: readonly SelectOption<T>[];
  title?: string;
  selectedValue?: T | null;
  onPicked: (value: T) => void;
}

export function ItemPickerSheet<T>({ options, title, selectedValue, onPicked }: ItemPickerSheetProps<T>) {
  const t = useTexts();
  const [query, setQuery] = useState('');
  const name = title ?? t('انتخاب', 'Select', 'اختيار');
  const selected = options.findIndex((option) => option.value === selectedValue);
  const rows = options
    .map((option, index) => ({ option, index }))
    .filter(({ option }) => option.label.includes(query.trim()));
  return (
    <AppSheetFrame title={name}>
      <AppTextField hint={t('جست‌وجو…', 'Search…', 'بحث…')} onChanged={setQuery} value={query} />
      <ListBox
        aria-label={name}
        className="mt-8 flex flex-col"
        // A tap on the chosen row takes its mark away, which here means: chosen again.
        onSelectionChange={(keys) => onPicked(options[Number([...keys][0] ?? selected)]!.value)}
        selectedKeys={[selected]}
        selectionMode="single"
      >
        {rows.map(({ option, index }) => (
          <ListBoxItem id={index} key={index} textValue={option.label}>
            {({ isSelected }) => <SelectOptionTile option={option} selected={isSelected} />}
          </ListBoxItem>
        ))}
      </ListBox>
    </AppSheetFrame>
  );
}

/** How one option looks in the sheet. */
export function SelectOptionTile<T>({ option, selected }: { option: SelectOption<T>; selected: boolean }) {
  return (
    <div className="flex min-h-56 items-center gap-12 rounded-12 px-4 py-8">
      {option.leading ?? (option.icon && <Icon className="text-icon" name={option.icon} size={24} />)}
      <span className="min-w-0 grow">
        <span className="block text-body-large">{option.label}</span>
        {option.subtitle && <span className="block text-caption text-text-muted">{option.subtitle}</span>}
      </span>
      {selected && <Icon className="text-primary" name="check" size={20} />}
    </div>
  );
}
