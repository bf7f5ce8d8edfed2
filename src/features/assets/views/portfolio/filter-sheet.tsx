// Narrows and orders the list of assets; the list below follows at once.
import { useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { assetKindLabels } from '#core/model/assets/labels.ts';
import { AssetKind } from '#core/model/enums.ts';
import { formatNumber } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import { words } from '#core/model/words.ts';
import { steadyPortfolioProvider } from '#core/money/assets.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { assetKindLooks } from '#core/ui/avatars/asset-kinds.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { ButtonPair } from '#core/ui/buttons/button-pair.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { type HoldingFilter, type HoldingOrder, shownHoldings } from '../../logic/holding-list.ts';

/**
 * Lets the person pick the order and the kinds of the asset list in a sheet. Each choice goes
 * through `change`, which updates the sheet's own copy of the filter and reports the same object
 * to the page through onChanged. There is therefore nothing left to apply at the end, and the
 * button at the bottom just closes. Its number comes from shownHoldings with the page's search, so
 * it counts what the list would show.
 */
type ChangeFilter = (filter: HoldingFilter) => void;

export const showHoldingFilter = (filter: HoldingFilter, search: string, onChanged: ChangeFilter) =>
  showAppSheet<void>(() => <FilterSheet filter={filter} onChanged={onChanged} search={search} />);

const orderTexts: Readonly<Record<HoldingOrder, TextTriple>> = {
  value: ['ارزش (زیاد به کم)', 'Value (high to low)', 'القيمة (من الأعلى إلى الأدنى)'],
  profit: ['بیشترین سود', 'Top profit', 'الأكثر ربحًا'],
  name: words.name,
};

/**
 * `filter` is only the starting point, and `search` stays as it was when the sheet opened; changes
 * travel outward through onChanged alone.
 */
interface FilterSheetProps {
  filter: HoldingFilter;
  search: string;
  onChanged: ChangeFilter;
}

function FilterSheet({ filter: opened, search, onChanged }: FilterSheetProps) {
  const t = useTexts();
  const language = useLanguage();
  const close = useCloseSheet();
  // An own copy is needed because showHoldingFilter holds on to the filter it was called with:
  // without it the chips would not follow a tap.
  const [filter, setFilter] = useState(opened);
  const holdings = useAtomValue(steadyPortfolioProvider)?.holdings ?? [];
  // Counted over all holdings and not over the filtered ones, so choosing one kind does not take
  // away the chips of the others. A kind that is not owned has no entry and gets no chip, which is
  // why the `!` at the chip's count holds.
  const counts = Map.groupBy(holdings, ({ type }) => type.category);
  const { length } = shownHoldings(holdings, filter, search, language);
  // `next` is built once and used twice, because `filter` keeps its old value until the next
  // render; reporting `filter` here would leave the page one step behind.
  const change = (part: Partial<HoldingFilter>) => {
    const next = { ...filter, ...part };
    setFilter(next);
    onChanged(next);
  };
  const toggle = (kind: AssetKind) => {
    // Copied first: the set belongs to a filter that the page may be holding, too, and changing it
    // in place would alter that one unnoticed.
    const kinds = new Set(filter.kinds);
    // `delete` tells whether the kind was there, so one call both removes it and decides whether
    // to add it: from {a, b} a tap on a leaves {b}, and the next tap on a gives {b, a}.
    if (!kinds.delete(kind)) kinds.add(kind);
    change({ kinds });
  };
  // Stands alone in the footer until a kind is chosen, then shares it with "Clear". Clearing
  // empties the kinds but leaves order and search as they are.
  const show = (
    <AppButton
      fullWidth
      label={t(`نمایش ${length} مورد`, `Show ${length} items`, `عرض ${length} عنصرًا`)}
      onPress={() => close()}
    />
  );
  return (
    <AppSheetFrame
      footer={
        filter.kinds.size > 0 ? (
          <ButtonPair
            first={show}
            second={
              <AppButton
                fullWidth
                label={t('پاک کردن', 'Clear', 'مسح')}
                onPress={() => change({ kinds: new Set() })}
                variant="ghost"
              />
            }
          />
        ) : (
          show
        )
      }
      title={t('فیلتر و مرتب‌سازی', 'Filter & sort', 'التصفية والترتيب')}
    >
      <div className="flex flex-col gap-20">
        <Section title={t('مرتب‌سازی', 'Sort', 'الترتيب')}>
          <SegmentedFilter
            label={t('مرتب‌سازی', 'Sort', 'الترتيب')}
            onChanged={(order) => change({ order })}
            segments={(['value', 'profit', 'name'] as const).map((key) => ({ key, label: t(...orderTexts[key]) }))}
            selectedKey={filter.order}
          />
        </Section>
        <Section title={t(...words.category)}>
          <div className="flex flex-wrap gap-8">
            {AssetKind.filter((kind) => counts.has(kind)).map((kind) => (
              <ChoiceChip
                key={kind}
                label={`${t(...assetKindLabels[kind])} ${formatNumber(counts.get(kind)!.length, { language })}`}
                onPress={() => toggle(kind)}
                selected={filter.kinds.has(kind)}
                {...assetKindLooks[kind]}
              />
            ))}
          </div>
        </Section>
      </div>
    </AppSheetFrame>
  );
}

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <section className="flex flex-col gap-10">
    <PartHeading>{title}</PartHeading>
    {children}
  </section>
);
