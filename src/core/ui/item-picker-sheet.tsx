// The sheet behind a select field: a search box and one row an option.
import { useState } from 'react';
import { ListBox, ListBoxItem } from 'react-aria-components/ListBox';
import { useTexts } from '#core/state/language.ts';
import { AppTextField } from './app-text-field.tsx';
import { Icon } from './icon.tsx';
import { AppSheetFrame } from './overlays.tsx';
import type { SelectOption } from './select-field.tsx';
import { type AccentTone, toneColors, useAccentTone } from './theme/accent-tone.tsx';
import { withAlpha } from './theme/color.ts';

export interface ItemPickerSheetProps<T> {
  options: readonly SelectOption<T>[];
  title?: string;
  /**
   * Compared with `===`, so an object has to be the very same one as in `options`.
   */
  selectedValue?: T | null;
  /**
   * Also called when the row that is already chosen is tapped again.
   */
  onPicked: (value: T) => void;
}

export function ItemPickerSheet<T>({ options, title, selectedValue, onPicked }: ItemPickerSheetProps<T>) {
  const t = useTexts();
  const [query, setQuery] = useState('');
  const name = title ?? t('انتخاب', 'Select', 'اختيار');
  // -1 when nothing matches. No row has that id, so none is marked.
  const selected = options.findIndex((option) => option.value === selectedValue);
  // The index is attached before filtering, because it is the row's id and leads back into
  // `options`. If a search leaves only the third option, its id is still 2 and `options[2]` is
  // picked; a position among the visible rows would pick the first. An empty query is contained in
  // every label and so keeps all rows.
  const rows = options
    .map((option, index) => ({ option, index }))
    .filter(({ option }) => option.label.includes(query.trim()));
  // The name is both the title of the sheet and what screen readers hear for the list. When the
  // chosen row is tapped, the set of keys arrives empty and `selected` fills in: with row 2
  // chosen, `options[2]` is reported again.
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
          <ListBoxItem className="group/option rounded-12" id={index} key={index} textValue={option.label}>
            {({ isSelected }) => <SelectOptionTile option={option} selected={isSelected} />}
          </ListBoxItem>
        ))}
      </ListBox>
    </AppSheetFrame>
  );
}

/** How one option looks in the sheet. */
export function SelectOptionTile<T>({ option, selected }: { option: SelectOption<T>; selected: boolean }) {
  // Whether there is an accent tone decides between two looks: bordered tiles in the tone's
  // colours, or plain rows.
  const tone = useAccentTone();
  // The hover and press classes of the plain look answer to the `group/option` class on the
  // surrounding `ListBoxItem`; without that ancestor they do nothing.
  const look = tone
    ? 'mb-6 min-h-52 border px-14 py-10'
    : 'min-h-56 px-8 py-8 group-data-hovered/option:bg-surface-muted group-data-pressed/option:bg-surface-muted';
  // With a tone: extra bold if selected, else semibold. Without one: bold if selected, else the
  // usual weight.
  const weight = tone ? (selected ? 'font-extrabold' : 'font-semibold') : selected ? 'font-bold' : '';
  // An option's `leading` wins over its `icon`. Without a tone no inline colours are set, and the
  // check mark takes the primary colour instead.
  return (
    <div
      className={`flex items-center gap-12 rounded-12 transition-colors duration-200 ${look}`}
      style={tone && tileColors(tone, selected)}
    >
      {option.leading ?? (option.icon && <Icon name={option.icon} size={tone ? 20 : 24} />)}
      <span className="min-w-0 grow">
        <span className={`block text-body-large ${weight}`}>{option.label}</span>
        {option.subtitle && <span className="block text-caption opacity-78">{option.subtitle}</span>}
      </span>
      {selected && <Icon className={tone ? '' : 'text-primary'} name="check" size={20} />}
    </div>
  );
}

/**
 * Selection swaps the pair: the content colour becomes the fill and `onContent` the ink. At rest
 * the border is the content colour at 0.18 opacity.
 */
const tileColors = (tone: AccentTone, selected: boolean) =>
  selected
    ? { color: tone.onContent, background: tone.content, borderColor: tone.content }
    : { color: tone.content, background: toneColors.surface(tone), borderColor: withAlpha(tone.content, 0.18) };
