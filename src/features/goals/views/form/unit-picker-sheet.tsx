// In what a goal is counted: money, a currency, or anything that has a price.
import { useAtom, useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { isMoneyUnit, isSameUnit, type Unit } from '#core/model/goals/units.ts';
import { isHomeCurrency } from '#core/model/money.ts';
import { normalizePersianText } from '#core/model/search-text.ts';
import { assetTypesProvider, priceBoardProvider } from '#core/money/assets.ts';
import { currencyChoicesProvider } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { SearchBox } from '#core/ui/fields/search-box.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { PickerRow } from '#core/ui/lists/picker-row.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { EmptyStateView, NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { tellTour } from '#core/ui/pages/tour-target.tsx';
import { usePlainQuantities } from '../../store/quantities.ts';
import { pricedUnitText } from '../texts.ts';
import { UnitIcon } from './unit-field.tsx';

interface UnitPickerProps {
  selected: Unit;
  onPicked: (unit: Unit) => void;
}

interface Choice {
  /**
   * Handed back as it is when the row is pressed, so it has to be a complete unit and not just an
   * id.
   */
  readonly unit: Unit;
  readonly name: string;
  readonly symbol?: string;
}

type Family = 'money' | 'currency' | 'daraei';
/**
 * What is neither money nor 'currency' counts as 'daraei', so a unit of any further type opens the
 * sheet on the assets.
 */
const familyOf = (unit: Unit): Family =>
  isMoneyUnit(unit) ? 'money' : unit.vahedType === 'currency' ? 'currency' : 'daraei';

/**
 * Limits the rows drawn, not the ones searched: the query filters the full list first. Of 300
 * assets the one at place 250 is out of sight at first, but appears as soon as the query leaves 40
 * matches or fewer.
 */
const mostRows = 40;

/**
 * Each family has a component that reads its own choices and gives them to `rows`, its child
 * function. Just the chosen family is mounted, so the price board is not read by this sheet until
 * the assets are opened.
 */
export function UnitPickerSheet({ selected, onPicked }: UnitPickerProps) {
  const t = useTexts();
  // Worked out once, when the sheet mounts, so that it opens where the present unit is found. A
  // later change of `selected` moves the mark on the rows but not the tab.
  const [family, setFamily] = useState(() => familyOf(selected));
  const [query, setQuery] = useState('');
  // Stands between the rows and `onPicked` so that a choice from any of the three families is also
  // reported to the tour.
  const pick = (unit: Unit) => {
    tellTour('hadaf.form.unitSelected');
    onPicked(unit);
  };
  // Money has no search box, so its rows get an empty query and are never narrowed.
  const rows = (choices: readonly Choice[]) => (
    <Rows choices={choices} onPicked={pick} query={family === 'money' ? '' : query} selected={selected} />
  );
  return (
    <AppSheetFrame title={t('واحد هدف', 'Goal unit', 'وحدة الهدف')}>
      <div className="flex flex-col gap-12">
        <p className="text-caption text-text-muted">{pricedUnitText(t)}</p>
        <SegmentedFilter
          onChanged={(next) => {
            setFamily(next);
            // A query belongs to the family it was typed for. Carried over, it could leave the
            // next list empty for no visible reason.
            setQuery('');
          }}
          segments={[
            { key: 'money', label: t('پول', 'Money', 'نقد') },
            { key: 'currency', label: t('ارز', 'Currency', 'عملة') },
            { key: 'daraei', label: t('دارایی', 'Asset', 'أصل') },
          ]}
          selectedKey={family}
        />
        {family !== 'money' && (
          <SearchBox
            hint={t('جست‌وجو با نام یا نماد…', 'Search by name or ticker…', 'ابحث بالاسم أو الرمز…')}
            onChanged={setQuery}
            value={query}
          />
        )}
        {family === 'money' && <MoneyUnits>{rows}</MoneyUnits>}
        {family === 'currency' && <Currencies>{rows}</Currencies>}
        {family === 'daraei' && <Assets>{rows}</Assets>}
      </div>
    </AppSheetFrame>
  );
}

interface FamilyProps {
  /**
   * The family decides what there is to choose, and the caller's function how it is drawn.
   */
  children: (choices: readonly Choice[]) => ReactNode;
}

function MoneyUnits({ children }: FamilyProps) {
  const quantities = usePlainQuantities();
  return children(
    ['toman', 'rial'].map((vahedType) => {
      // Money units have no id; `vahedType` alone tells toman from rial.
      const unit = { vahedType, vahedId: null };
      return { unit, name: quantities.nameOf(unit) };
    }),
  );
}

function Currencies({ children }: FamilyProps) {
  // Home currencies are taken out of this list; toman and rial are offered under money, as unit
  // types of their own.
  const currencies = useAtomValue(currencyChoicesProvider).filter(({ value }) => !isHomeCurrency(value));
  return children(
    currencies.map(({ value, label }) => ({ unit: { vahedType: 'currency', vahedId: value }, name: label })),
  );
}

function Assets({ children }: FamilyProps) {
  const [{ error }, renew] = useAtom(priceBoardProvider);
  const types = useAtomValue(assetTypesProvider);
  // An empty list has two meanings here: without an error it counts as still loading, with one it
  // offers another try. Types that are already there win over an error, so a failed renewal does
  // not take the list away.
  if (types.length === 0) {
    if (!error) return <LoadingSkeleton blocks={1} padding="none" />;
    return <NoAnswer error={error} onRetry={() => void renew('now')} />;
  }
  return children(types.map(({ id, name, symbol }) => ({ unit: { vahedType: 'daraei', vahedId: id }, name, symbol })));
}

function Rows({ choices, query, selected, onPicked }: UnitPickerProps & { choices: readonly Choice[]; query: string }) {
  const t = useTexts();
  // Query and names go through the same normalizer, so both sides are compared in one spelling.
  // Empty text is contained in every string, which is why all choices stay while nothing is typed.
  const wanted = normalizePersianText(query);
  // Name and symbol are searched as one text, so either of them can match. The default for
  // `symbol` keeps the word "undefined" out of the searched text of a choice that has none.
  const found = choices.filter(({ name, symbol = '' }) => normalizePersianText(`${name} ${symbol}`).includes(wanted));
  if (found.length === 0) {
    return <EmptyStateView icon="search_off" title={t('چیزی یافت نشد', 'Nothing found', 'لا نتائج')} />;
  }
  // The row key joins type and id because the id of money units is null: 'toman null' and 'rial
  // null' still differ.
  return (
    <div className="flex flex-col gap-8">
      {found.slice(0, mostRows).map(({ unit, name, symbol }) => (
        <PickerRow
          digits={symbol}
          key={`${unit.vahedType} ${unit.vahedId}`}
          leading={<UnitIcon size={28} unit={unit} />}
          onPress={() => onPicked(unit)}
          selected={isSameUnit(unit, selected)}
          title={name}
        />
      ))}
    </div>
  );
}
