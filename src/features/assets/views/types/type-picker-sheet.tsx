// The sheet in which somebody picks what they bought, adds a type of their own, and edits or deletes those they added.
import { useAtomValue } from 'jotai';
import { useDeferredValue, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { assetKindLabels } from '#core/model/assets/labels.ts';
import { unitLabel } from '#core/model/assets/quantity.ts';
import { assetSearch } from '#core/model/assets/search.ts';
import { AssetKind } from '#core/model/enums.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { words } from '#core/model/words.ts';
import { AssetPrice } from '#core/money/assets.ts';
import { appStore } from '#core/state/app-store.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AssetIcon } from '#core/ui/avatars/asset-icon.tsx';
import { assetKindLooks } from '#core/ui/avatars/asset-kinds.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { NoneFound, SearchBox } from '#core/ui/fields/search-box.tsx';
import { SegmentedFilter, type SegmentOption } from '#core/ui/fields/segmented-filter.tsx';
import { IncrementalListView } from '#core/ui/lists/incremental-list-view.tsx';
import { NewRecordTile, PickerHint, PickerRow } from '#core/ui/lists/picker-row.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { useCloseSheet } from '#core/ui/messages/sheets.ts';
import { pendingDeletionIdsProvider } from '#core/ui/messages/undo.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { offeredTypesProvider } from '../../store/types.ts';
import { openTypeForm } from '../open.tsx';
import { RiskMark } from '../risk.tsx';
import { newTypeText } from '../texts.ts';
import { changeType } from './type-actions.ts';

/** Up to so many types are found at a glance. */
const mostWithoutSearch = 6;

/**
 * The kinds that a type can have, and one more choice that filters nothing.
 */
type Kind = AssetKind | 'all';

/** Closes with the type that was picked, or with null when the one that was selected has been deleted here. */
export function TypePickerSheet({ selectedId }: { selectedId: string | null }) {
  const t = useTexts();
  const language = useLanguage();
  const close = useCloseSheet();
  const permissions = useAtomValue(permissionSetProvider);
  // Everything that is offered, before any filter. The search box, the chips and the text for an
  // empty list go by this list, so that narrowing what is shown does not make them come and go.
  const types = useAtomValue(offeredTypesProvider);
  const [text, setText] = useState('');
  const [kind, setKind] = useState<Kind>('all');
  // Typing goes on while thousands of types are looked through.
  const search = useDeferredValue(text);
  const mayCreate = permissions.allows('daraei_create');
  // Either right is enough to show the button for more on a row. Rows of public types get no such
  // button, whatever the rights.
  const mayManage = permissions.allows('daraei_update') || permissions.allows('daraei_delete');
  // Built from the deferred text, not from `text`: the box shows each letter at once, while the
  // list may lag a little behind.
  const isFound = assetSearch(search, language);
  // Both filters have to agree. The kind is compared first, so the search is spared for types of
  // other kinds.
  const shown = types.filter((type) => (kind === 'all' || type.category === kind) && isFound(type));

  const add = async () => {
    // A type that was just added counts as picked: its id closes this sheet too, as if its row had
    // been pressed. Without an id the picker stays open.
    const id = await openTypeForm();
    if (id) close(id);
  };
  const manage = async (type: AssetType) => {
    // The check below has to wait for this, since only then is it known whether the type was
    // deleted or merely edited.
    await changeType(type);
    // Read from the store directly, because a value taken by a hook would be the one from before
    // the await. Only the deletion of the selected type closes the sheet, with null, so that the
    // field which opened it lets go of the id. After an edit, or the deletion of another type,
    // picking goes on.
    if (type.id === selectedId && appStore().get(pendingDeletionIdsProvider).has(type.id)) close(null);
  };
  return (
    <AppSheetFrame title={t('انتخاب نوع دارایی', 'Select asset type', 'اختر نوع الأصل')}>
      <div className="flex flex-col gap-12 pb-12">
        {types.length > mostWithoutSearch && (
          <TourTarget stepKey="daraei.form.typeSearch">
            <SearchBox onChanged={setText} value={text} />
          </TourTarget>
        )}
        <KindChips onChanged={setKind} selected={kind} types={types} />
      </div>
      {mayManage && types.some(({ isPublic }) => !isPublic) && (
        <PickerHint
          text={t(
            'برای ویرایش یا حذف، روی دکمه‌ی سه‌نقطه بزنید',
            'Tap the three-dot to edit or delete',
            'لتعديل أو حذف، اضغط على النقاط الثلاث',
          )}
        />
      )}
      {mayCreate && (
        <div className="pb-12">
          <NewRecordTile label={newTypeText(t)} onPress={() => void add()} />
        </div>
      )}
      {shown.length > 0 ? (
        <IncrementalListView
          itemBuilder={(type) => (
            <div className="pb-8" key={type.id}>
              <TypeRow
                onMore={type.isPublic || !mayManage ? undefined : () => void manage(type)}
                onPress={() => close(type.id)}
                selected={type.id === selectedId}
                type={type}
              />
            </div>
          )}
          items={shown}
          resetKey={`${kind} ${search}`}
        />
      ) : (
        <NoneFound
          text={
            types.length === 0
              ? t('نیازمند اتصال اینترنت', 'Internet connection required', 'يتطلب اتصالًا بالإنترنت')
              : t('دارایی‌ای پیدا نشد', 'No assets found', 'لا توجد أصول')
          }
        />
      )}
    </AppSheetFrame>
  );
}

interface KindChipsProps {
  /**
   * All types on offer, not those left over by the search or by the chosen kind; otherwise
   * choosing one chip would remove the others.
   */
  types: readonly AssetType[];
  selected: Kind;
  onChanged: (kind: Kind) => void;
}

/** Of one kind alone there is nothing to choose. */
function KindChips({ types, selected, onChanged }: KindChipsProps) {
  const t = useTexts();
  // Only the keys matter here, as the set of kinds that occur; the grouped lists themselves are
  // not used.
  const counts = Map.groupBy(types, ({ category }) => category);
  // Comes after the hook, which has to run on every render. An empty list ends here as well.
  if (counts.size < 2) return null;
  const all: SegmentOption<Kind> = { key: 'all', label: t(...words.all) };
  // Goes through `AssetKind` and not through the groups, so the chips keep the order of that list
  // however the types are sorted. Types of two kinds give three chips, with the one for all in
  // front.
  const kinds = AssetKind.filter((kind) => counts.has(kind)).map(
    (kind): SegmentOption<Kind> => ({ key: kind, label: t(...assetKindLabels[kind]), ...assetKindLooks[kind] }),
  );
  return <SegmentedFilter expand={false} onChanged={onChanged} segments={[all, ...kinds]} selectedKey={selected} />;
}

interface TypeRowProps {
  type: AssetType;
  selected: boolean;
  onPress: () => void;
  /**
   * Undefined for a public type, and for somebody who may neither update nor delete.
   */
  onMore: (() => void) | undefined;
}

/**
 * What is left in `row` (`selected`, `onPress` and `onMore`) goes to `PickerRow` unchanged, so a
 * property added to `TypeRowProps` reaches it too unless it is taken out here.
 */
function TypeRow({ type, ...row }: TypeRowProps) {
  const t = useTexts();
  const language = useLanguage();
  const { id, name, symbol, icon, category, unit, isPublic, riskLevel } = type;
  // Empty parts are dropped before joining: a type without a symbol shows its kind and unit with
  // one bullet between them, instead of a line that begins with a bullet.
  const details = [symbol, t(...assetKindLabels[category]), unitLabel(unit, language)].filter(Boolean);
  return (
    <PickerRow
      {...row}
      detail={
        <span className="flex flex-wrap items-center gap-x-8 gap-y-2 text-caption text-text-muted">
          {details.join(' • ')}
          {isPublic ? <RiskMark level={riskLevel} /> : <StatusChip label={t('شخصی', 'Private', 'خاص')} />}
        </span>
      }
      figure={<AssetPrice className="text-caption font-bold text-text-secondary" typeId={id} />}
      leading={<AssetIcon iconKey={icon} kind={category} size={40} />}
      title={name}
    />
  );
}
