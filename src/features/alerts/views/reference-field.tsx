// The field in which a person picks what an alert watches, and the sheet behind it.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { alertSourceOf } from '#core/model/alerts/sources.ts';
import type { HoshdarPicker } from '#core/model/enums.ts';
import type { Texts, TextTriple } from '#core/model/language.ts';
import { normalizeForSearch } from '#core/model/search-text.ts';
import { useTexts } from '#core/state/language.ts';
import { PickerField } from '#core/ui/fields/picker-field.tsx';
import { SearchBox } from '#core/ui/fields/search-box.tsx';
import { PickerRow } from '#core/ui/lists/picker-row.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { offeredReferences, type Reference, referenceOfProvider } from '../store/references.tsx';
import { SourceTile } from './source-tile.tsx';

/**
 * Keyed by picker and not by source, so sources that share a picker share its question. `none` is
 * there to complete the Record; ReferenceField draws nothing for it.
 */
const questions: Readonly<Record<HoshdarPicker, TextTriple>> = {
  none: ['', '', ''],
  daraeiType: ['کدام دارایی؟', 'Which asset?', 'أي أصل؟'],
  currency: ['کدام ارز؟', 'Which currency?', 'أي عملة؟'],
  daraei: ['کدام یکی از دارایی‌هایت؟', 'Which of your holdings?', 'أي من أصولك؟'],
  hesabBanki: ['کدام حساب؟', 'Which account?', 'أي حساب؟'],
  budget: ['کدام بودجه؟', 'Which budget?', 'أي ميزانية؟'],
  category: ['کدام دسته؟', 'Which category?', 'أي فئة؟'],
  hadaf: ['کدام هدف؟', 'Which goal?', 'أي هدف؟'],
  aghsat: ['کدام وام؟', 'Which loan?', 'أي قرض؟'],
};
export const questionOf = (t: Texts, source: string): string => t(...questions[alertSourceOf(source).picker]);

/**
 * `value` is the id of what is watched, or null before a choice. `onChanged` is called only with
 * an id that was picked, so the field cannot be cleared through it.
 */
interface ReferenceFieldProps {
  source: string;
  value: string | null;
  onChanged: (id: string) => void;
}

/** Nothing for what stands for itself. */
export function ReferenceField({ source, value, onChanged }: ReferenceFieldProps) {
  const t = useTexts();
  const { picker } = alertSourceOf(source);
  // True only for a list that has arrived and is empty. While it loads, `undefined === 0` is
  // false, so the field can be pressed and the sheet shows a skeleton.
  const hasNone = useAtomValue(offeredReferences(picker))?.length === 0;
  const chosen = useAtomValue(referenceOfProvider)({ manba: source, marjaId: value });
  // Has to follow the hooks: the same field may be given another source, and leaving earlier for
  // `none` would change how many hooks run.
  if (picker === 'none') return null;
  // Tells PickerField whether something was picked. With nothing on offer it answers false without
  // opening a sheet; a sheet closed without a choice gives `undefined`, which also becomes false
  // and leaves the value as it was.
  const pick = async () => {
    if (hasNone) return false;
    const id = await showAppSheet<string>(() => <ReferenceSheet chosenId={chosen?.id} source={source} />);
    if (id) onChanged(id);
    return id !== undefined;
  };
  return (
    <PickerField
      hint={
        hasNone
          ? t('هنوز چیزی برای انتخاب نیست', 'Nothing to pick yet', 'لا شيء للاختيار بعد')
          : t('انتخاب کنید', 'Select', 'اختر')
      }
      label={questionOf(t, source)}
      leading={chosen?.face && <span className="-my-6 me-10 flex">{chosen.face}</span>}
      onPick={pick}
      required
      text={chosen?.title ?? ''}
    />
  );
}

/** More of them are searched. */
const mostAtGlance = 6;

/**
 * Title and detail are searched as one text, so a query may match either. `query` must be
 * normalized by the caller already; a raw one could miss matches.
 */
const isFound = ({ title, detail = '' }: Reference, query: string) =>
  normalizeForSearch(`${title} ${detail}`).includes(query);

/**
 * Closes with the id of the row that is pressed, which is what `pick` awaits.
 */
function ReferenceSheet({ source, chosenId }: { source: string; chosenId: string | undefined }) {
  const t = useTexts();
  const close = useCloseSheet();
  const references = useAtomValue(offeredReferences(alertSourceOf(source).picker));
  const [search, setSearch] = useState('');
  // Goes through the same normalizing as the texts it is compared with. An empty query is
  // contained in any text, so all references show until something is typed.
  const query = normalizeForSearch(search.trim());
  // Three cases follow from this: `undefined` while loading draws the skeleton, an empty list
  // draws the notice, and anything else draws rows.
  const found = references?.filter((reference) => isFound(reference, query));
  // The search box depends on the full list, not on what was found, or it would vanish while
  // typing narrows the rows. Six references show none, seven do.
  return (
    <AppSheetFrame title={questionOf(t, source)}>
      <div className="flex flex-col gap-8">
        {references && references.length > mostAtGlance && <SearchBox onChanged={setSearch} value={search} />}
        {found?.map(({ id, title, detail, face }) => (
          <PickerRow
            detail={detail && <span className="line-clamp-1 text-caption text-text-muted">{detail}</span>}
            key={id}
            leading={face ?? <SourceTile source={source} />}
            onPress={() => close(id)}
            selected={id === chosenId}
            title={title}
          />
        ))}
        {!found && <LoadingSkeleton blocks={1} padding="none" />}
        {found?.length === 0 && <EmptyNotice title={t('موردی یافت نشد', 'Nothing found', 'لم يُعثر على شيء')} />}
      </div>
    </AppSheetFrame>
  );
}
