// The sheet in which somebody chooses one asset of the market.
import { useDeferredValue, useState } from 'react';
import { assetSearch } from '#core/model/assets/search.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { NoneFound, SearchBox } from '#core/ui/fields/search-box.tsx';
import { IncrementalListView } from '#core/ui/lists/incremental-list-view.tsx';
import { PickerRow } from '#core/ui/lists/picker-row.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { useCloseSheet } from '#core/ui/messages/sheets.ts';
import { nothingFoundText, searchText } from './texts.ts';

/**
 * Both props come from the caller: the sheet keeps no selection of its own and only reports a
 * press.
 */
export interface AssetChooserSheetProps {
  types: readonly AssetType[];
  /**
   * Holds codes, not ids: the rows are compared by `code`, and the same value is what the sheet
   * closes with.
   */
  chosen: ReadonlySet<string>;
}

/**
 * Filters the given types by the typed text and closes with the code of the pressed row as its
 * answer. A row whose code is already in `chosen` is marked as selected and ignores the press, so
 * the sheet stays open.
 */
export function AssetChooserSheet({ types, chosen }: AssetChooserSheetProps) {
  const t = useTexts();
  const language = useLanguage();
  const close = useCloseSheet();
  const [text, setText] = useState('');
  // The box shows `text` at once, while the filter follows with this deferred copy, so a long list
  // does not hold up typing. The list takes the same copy as `resetKey`, which keeps its reset in
  // step with the rows it really shows.
  const search = useDeferredValue(text);
  const shown = types.filter(assetSearch(search, language));
  return (
    <AppSheetFrame title={t('انتخاب دارایی', 'Choose an asset', 'اختيار أصل')}>
      <div className="pb-8">
        <SearchBox hint={searchText(t)} onChanged={setText} value={text} />
      </div>
      {shown.length === 0 && <NoneFound text={nothingFoundText(t)} />}
      <IncrementalListView
        itemBuilder={({ id, code, name, icon, category }) => (
          <div className="pb-8" key={id}>
            <PickerRow
              leading={<AssetIcon iconKey={icon} kind={category} size={30} />}
              onPress={() => !chosen.has(code) && close(code)}
              selected={chosen.has(code)}
              title={name}
            />
          </div>
        )}
        items={shown}
        resetKey={search}
      />
    </AppSheetFrame>
  );
}
