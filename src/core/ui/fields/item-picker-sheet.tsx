// The sheet behind a select field: a search box and one row an option.
import { useState } from 'react';
import { ListBox, ListBoxItem } from 'react-aria-components/ListBox';
import { normalizeForSearch } from '#core/model/search-text.ts';
import { useTexts } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';
import { AppSheetFrame } from '../messages/sheet-frame.tsx';
import { useAccentTone } from '../theme/accent-tone.tsx';
import { colorOf } from '../theme/palette.ts';
import { chosenLook } from './chosen-look.ts';
import { NoneFound, SearchBox } from './search-box.tsx';
import type { SelectOption } from './select-field.tsx';

export interface ItemPickerSheetProps<T> {
  options: readonly SelectOption<T>[];
  title?: string;
  /**
   * Null or undefined marks no row, unless an option has that very value.
   */
  selectedValue?: T | null;
  onPicked: (value: T) => void;
}

export function ItemPickerSheet<T>({ options, title, selectedValue, onPicked }: ItemPickerSheetProps<T>) {
  const t = useTexts();
  const [query, setQuery] = useState('');
  const name = title ?? t('انتخاب', 'Select', 'اختيار');
  // Gives -1 when no option fits, and no row has that id. Values are compared with ===, so an
  // object must be the same instance as in the options.
  const selected = options.findIndex((option) => option.value === selectedValue);
  // Each option takes its place in the full list along before the search thins the rows out. If
  // "card" leaves only the second of two options, its row still has the id 1, and `options[1]` is
  // the right one. Numbering the rows after the filter would pick the first. An empty query leaves
  // every row.
  const rows = options
    .map((option, index) => ({ option, index }))
    .filter(({ option }) => normalizeForSearch(option.label).includes(normalizeForSearch(query.trim())));
  // The selection holds one index at most. It comes back empty only when a marked row is tapped,
  // and then `selected` is a real index, so the lookup finds an option in both cases.
  return (
    <AppSheetFrame title={name}>
      <SearchBox onChanged={setQuery} value={query} />
      <ListBox
        aria-label={name}
        autoFocus
        className="mt-8 flex flex-col"
        // The Escape key leaves the sheet; it does not choose.
        escapeKeyBehavior="none"
        // A tap on the chosen row takes its mark away, which here means: chosen again.
        onSelectionChange={(keys) => onPicked(options[Number([...keys][0] ?? selected)]!.value)}
        selectedKeys={[selected]}
        selectionMode="single"
      >
        {rows.map(({ option, index }) => (
          <ListBoxItem className="group/option rounded-12" id={index} key={index} textValue={option.label}>
            {({ isSelected }) => <SelectOptionTile option={option} selected={isSelected} />}
          </ListBoxItem>
        ))}
      </ListBox>
      {rows.length === 0 && <NoneFound text={t('موردی یافت نشد', 'Nothing found', 'لا توجد نتائج')} />}
    </AppSheetFrame>
  );
}

/** How one option looks in the sheet. */
function SelectOptionTile<T>({ option, selected }: { option: SelectOption<T>; selected: boolean }) {
  // The tone of the surroundings goes into `chosenLook` together with the primary colour, so the
  // row can suit a coloured surface.
  const tone = useAccentTone();
  // An option's own `leading` goes before its `icon`, which is drawn only when there is no
  // `leading`. The chosen row also gets a check mark, so that it does not depend on colour alone.
  return (
    <div
      className="mb-6 flex min-h-52 items-center gap-12 rounded-12 border-[1.5px] px-14 py-8 transition-colors group-data-pressed/option:opacity-70"
      style={chosenLook(selected, colorOf('primary'), tone)}
    >
      {option.leading ?? (option.icon && <Icon name={option.icon} size={20} />)}
      <span className="whole-words">
        <span className="block text-body-large text-inherit">{option.label}</span>
        {option.subtitle && <span className="block text-caption opacity-78">{option.subtitle}</span>}
      </span>
      {selected && <Icon name="check_circle" size={20} />}
    </div>
  );
}
