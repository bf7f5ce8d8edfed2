// The assets one by one, as the person wants to see them.

import { useAtomValue } from 'jotai';
import type { Holding } from '#core/model/assets/holdings.ts';
import { assetKindLabels } from '#core/model/assets/labels.ts';
import { joinedList } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { IncrementalListView } from '#core/ui/lists/incremental-list-view.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { type HoldingFilter, shownHoldings } from '../../logic/holding-list.ts';
import { stalePriceTypesProvider } from '../../store/stale-prices.ts';
import { HoldingRow } from './holding-row.tsx';

/**
 * Shows the holdings that pass filter and search, with their count, or a message with a way to
 * clear when none is left. shownHoldings does both the narrowing and the ordering. The list passes
 * only the key to HoldingRow, together with whether its price is old.
 */
export interface HoldingListProps {
  holdings: readonly Holding[];
  filter: HoldingFilter;
  search: string;
  onClear: () => void;
}

/**
 * The resetKey of the list is made of kinds, order and search, so it changes with the person's
 * choice and not when holdings or prices do. Only the first row carries the tour step, whichever
 * asset the order puts there.
 */
export function HoldingList({ holdings, filter, search, onClear }: HoldingListProps) {
  const t = useTexts();
  const language = useLanguage();
  // Holds ids of asset types, not keys of holdings, so it has to be asked with typeId.
  const stale = useAtomValue(stalePriceTypesProvider);
  const shown = shownHoldings(holdings, filter, search, language);
  // Also reached when `holdings` itself is empty, so a page that wants another message for that
  // has to decide it beforehand.
  if (shown.length === 0) return <NothingFound filter={filter} onClear={onClear} search={search} />;
  return (
    <>
      <SectionHeading
        title={t('دارایی‌های من', 'My assets', 'أصولي')}
        trailing={
          <span className="text-caption text-text-muted">
            {t(`${shown.length} مورد`, `${shown.length} items`, `${shown.length} عناصر`)}
          </span>
        }
      />
      <IncrementalListView
        itemBuilder={({ key, typeId }, index) => (
          <TourTarget key={key} stepKey={index === 0 ? 'daraei.page.listRow' : undefined}>
            <HoldingRow hasOldPrice={stale.has(typeId)} holdingKey={key} />
          </TourTarget>
        )}
        items={shown}
        resetKey={`${[...filter.kinds]} ${filter.order} ${search}`}
      />
    </>
  );
}

/**
 * Names one reason only: with a search text the message speaks of the search, even if kinds are
 * chosen as well, and otherwise of the kinds.
 */
function NothingFound({ filter, search, onClear }: Omit<HoldingListProps, 'holdings'>) {
  const t = useTexts();
  // A search of nothing but spaces becomes empty here, and the message then names the filter
  // instead of quoting blanks.
  const text = search.trim();
  const kinds = joinedList(
    t,
    [...filter.kinds].map((kind) => t(...assetKindLabels[kind])),
  );
  return (
    <EmptyStateView
      actionLabel={t(...words.clearFilters)}
      icon="search_off"
      message={
        text
          ? t(`چیزی برای «${text}» پیدا نشد.`, `Nothing found for “${text}”.`, `لا نتائج لـ «${text}».`)
          : t(
              `با فیلترِ «${kinds}» چیزی در سبد نمانده.`,
              `Nothing in your portfolio matches the “${kinds}” filter.`,
              `لا شيء في محفظتك يطابق عامل التصفية «${kinds}».`,
            )
      }
      onAction={onClear}
      title={t('دارایی‌ای پیدا نشد', 'No assets found', 'لا توجد أصول')}
    />
  );
}
