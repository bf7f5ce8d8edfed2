// The household's properties: what they are worth together, and each of them on the map or in a row.
import { useAtomValue } from 'jotai';
import { useRef, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { costOf, worthOf } from '#core/model/property-worth.ts';
import type { Property } from '#core/model/records/property.ts';
import { inRialsProvider, SumCard, useMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { IncrementalListView } from '#core/ui/lists/incremental-list-view.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { AppPinnedHeaderPage, type PageSearch } from '#core/ui/pages/pinned-header-page.tsx';
import { SyncedContent } from '#features/sync-centre/index.ts';
import { findProperties } from '../logic/find-properties.ts';
import { spotOf } from '../logic/spot.ts';
import { propertiesProvider } from '../store/properties.ts';
import { LaterMap } from './later-map.tsx';
import { openPropertyForm } from './open.tsx';
import { PropertyRow } from './property-row.tsx';
import { costText, estimatedWorthText, newPropertyText } from './texts.ts';

/**
 * Whatever a button hands to its press handler is dropped here, so it can't reach openPropertyForm
 * as the property to edit. Called without one, the form starts a new record.
 */
const add = () => void openPropertyForm();

/**
 * Keeps the search text for the whole page: the pinned header writes it and Properties filters by
 * it. The list has three states. Undefined means not loaded yet and makes FirstFetch show loading,
 * an empty array gives the invitation to add a property, and a filled one mounts Properties. The
 * search hint is there only in the last state, since otherwise there is nothing to search.
 */
export function PropertiesScreen() {
  const t = useTexts();
  // Needed because the search field belongs to the header: the "Clear search" button further down
  // reaches it through this ref and closes it there, rather than only resetting the text held
  // here.
  const header = useRef<PageSearch>(null);
  const properties = useAtomValue(propertiesProvider);
  const mayCreate = useAtomValue(permissionSetProvider).allows('property_create');
  const [search, setSearch] = useState('');
  // The hook has to run on each render, so a missing permission is expressed by passing undefined
  // and not by skipping the call. The same flag takes the label off the button of the empty state.
  usePageAction(mayCreate ? { primary: { icon: 'add', label: newPropertyText(t), onPress: add } } : undefined);
  return (
    <AppPinnedHeaderPage
      onSearchChanged={setSearch}
      ref={header}
      searchHint={properties?.length ? t('جست‌وجوی ملک…', 'Search properties…', 'البحث عن عقار…') : undefined}
      title={t('املاک', 'Property', 'العقارات')}
    >
      <SyncedContent>
        {properties?.length ? (
          <Properties onClearSearch={() => header.current?.closeSearch()} properties={properties} search={search} />
        ) : (
          <FirstFetch loading={!properties}>
            <EmptyStateView
              actionLabel={mayCreate ? newPropertyText(t) : undefined}
              icon="apartment"
              message={t(
                'ملک، زمین یا ویلای خود را اضافه کنید تا ارزش روزش تخمین زده شود',
                'Add your flat, house or land to see what it’s worth today',
                'أضف شقتك أو منزلك أو أرضك لترى قيمتها اليوم',
              )}
              onAction={add}
              title={t('هنوز ملکی ثبت نکرده‌اید', 'No property yet', 'لا عقارات بعد')}
            />
          </FirstFetch>
        )}
      </SyncedContent>
    </AppPinnedHeaderPage>
  );
}

type View = 'map' | 'list';

/**
 * The full, non-empty list comes in beside the raw search text; the filtering happens inside,
 * because the sum card needs the properties that the search leaves out as well.
 */
interface PropertiesProps {
  properties: readonly Property[];
  search: string;
  onClearSearch: () => void;
}

/**
 * Shows the found properties either on the map or as rows, with the sum, the switch and the map
 * all in the list's header. While the map is shown the list gets no items, so nothing appears
 * twice. The chosen view survives a change of the search text, because it is state of its own.
 */
function Properties({ properties, search, onClearSearch }: PropertiesProps) {
  const t = useTexts();
  const [view, setView] = useState<View>('map');
  const found = findProperties(t, properties, search);
  // spotOf serves as the test: a property without a spot gives an empty value and drops out of the
  // map. It stays in found, so the list view still has it.
  const onMap = found.filter(spotOf);
  // The map needs at least one spot, whatever view is chosen. With five found and two of them
  // placed, the map shows two and the list view five. With none placed, the switch disappears and
  // the rows appear although view is still 'map'.
  const isMapShown = view === 'map' && onMap.length > 0;
  return (
    <IncrementalListView
      header={
        <>
          <WorthCard properties={properties} />
          {onMap.length > 0 && (
            <SegmentedFilter
              onChanged={setView}
              segments={[
                { key: 'map', label: t('نقشه', 'Map', 'خريطة'), icon: 'map' },
                { key: 'list', label: t('لیست', 'List', 'قائمة'), icon: 'list' },
              ]}
              selectedKey={view}
            />
          )}
          {isMapShown && (
            <LaterMap height={440}>{({ PropertiesMap }) => <PropertiesMap properties={onMap} />}</LaterMap>
          )}
          {found.length === 0 && (
            <EmptyStateView
              actionLabel={t('پاک کردن جست‌وجو', 'Clear search', 'مسح البحث')}
              icon="search_off"
              message={t(
                'جست‌وجوی خود را تغییر دهید یا پاک کنید.',
                'Change or clear your search.',
                'غيّر بحثك أو امسحه.',
              )}
              onAction={onClearSearch}
              title={t('ملکی یافت نشد', 'No property found', 'لم يُعثر على عقار')}
            />
          )}
        </>
      }
      itemBuilder={(property) => <PropertyRow property={property} />}
      items={isMapShown ? [] : found}
      resetKey={`${view} ${search}`}
    />
  );
}

/**
 * Works on all properties and not on the found ones, so the sum and the count stay put while
 * somebody searches.
 */
function WorthCard({ properties }: { properties: readonly Property[] }) {
  const t = useTexts();
  const money = useMoney();
  const inRials = useAtomValue(inRialsProvider);
  // Each amount is turned into rials before adding, because the properties may be held in
  // different currencies. One that can't be converted adds 0 but is still counted: of two
  // properties, one at 500 rials and one without a rate, the card shows 500 and a count of 2.
  const sumOf = (amountOf: (property: Property) => number) =>
    properties.reduce((sum, property) => sum + (inRials(amountOf(property), property.currencyId) ?? 0), 0);
  // A cost of 0 hides its line, so a household that entered no purchase prices sees only the
  // worth.
  const cost = sumOf(costOf);
  return (
    <SumCard sum={money.ofRials(sumOf(worthOf))} title={estimatedWorthText(t)}>
      <span>{t(`${properties.length} ملک`, `${properties.length} properties`, `العقارات: ${properties.length}`)}</span>
      {cost > 0 && (
        <span>
          {costText(t)}: {money.ofRials(cost)}
        </span>
      )}
    </SumCard>
  );
}
