// Narrows the list of transactions. Nothing changes until the filter is applied.
import { useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import { Button } from 'react-aria-components/Button';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { TransactionCategory } from '#core/model/records/transaction-category.ts';
import { words } from '#core/model/words.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { ShowMoreWrap } from '#core/ui/lists/show-more.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { FilterSheetFrame } from '#core/ui/pages/filter-sheet-frame.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { colorFromHex } from '#core/ui/theme/color.ts';
import { accountColor, bankAccountsProvider } from '#features/accounts/index.ts';
import { categoriesProvider, categoryTreeOrder, childCategoriesOf } from '#features/categories/index.ts';
import { everyTransaction, type TransactionFilter } from '../logic/filter.ts';

/** Completes with the new filter, or with nothing when the sheet is left. */
export const showTransactionFilterSheet = (filter: TransactionFilter): Promise<TransactionFilter | undefined> =>
  showAppSheet<TransactionFilter>((close) => <TransactionFilterSheet initialFilter={filter} onApply={close} />);

/**
 * The filter held before only seeds the sheet's own copy. onApply gets a whole filter, not a
 * change to one.
 */
interface TransactionFilterSheetProps {
  initialFilter: TransactionFilter;
  onApply: (filter: TransactionFilter) => void;
}

/**
 * Shared by the chips of categories and of accounts. Selected ones are marked as always visible,
 * so a choice can't hide behind the fold.
 */
const collapsedCount = 8;

/** Each type has an order of its own; mixed, nobody would find anything. */
const placeOf = ({ type }: TransactionCategory) => ['hazine', 'daramad', 'enteghal'].indexOf(type);

/** Takes all of the ids in, or lets go of all of them when the first is in already. */
function toggled(ids: ReadonlySet<string>, changed: readonly string[]): ReadonlySet<string> {
  // Only the first id decides for the whole group, so callers put the pressed one there and never
  // pass an empty list. With a and b held, [a, c] leaves just b. With only c held, the same [a, c]
  // gives c and a, as the Set drops the second c. The result is a new Set each time: the held one
  // may still belong to the filter outside, and must stay unchanged in case the sheet is left.
  return new Set(ids.has(changed[0]!) ? [...ids].filter((id) => !changed.includes(id)) : [...ids, ...changed]);
}

/**
 * Categories are sorted by tree order first and by type second. toSorted is stable, so children
 * keep their place under their parent within a type. A type that placeOf does not list gets -1 and
 * comes before the others.
 */
function TransactionFilterSheet({ initialFilter, onApply }: TransactionFilterSheetProps) {
  const t = useTexts();
  const categories = useAtomValue(categoriesProvider);
  const accounts = useAtomValue(bankAccountsProvider);
  // A draft: every field here changes this copy, and the page hears of it only through onApply.
  // Clearing also just resets the draft to everyTransaction, so it still has to be applied.
  // useState reads initialFilter on the first render only, so a later value of that prop would not
  // reach an open sheet.
  const [filter, setFilter] = useState(initialFilter);
  // Merges into the latest held state instead of the filter of this render, so two quick changes
  // to different fields both survive.
  const change = (part: Partial<TransactionFilter>) => setFilter((held) => ({ ...held, ...part }));
  return (
    <FilterSheetFrame onApply={() => onApply(filter)} onClear={() => setFilter(everyTransaction)}>
      {(filter.from || filter.to) && (
        <Section title={t('بازه‌ی زمانی', 'Date range', 'النطاق الزمني')}>
          <DateRange filter={filter} onClear={() => change({ from: null, to: null })} />
        </Section>
      )}
      <Section title={t('نوع تراکنش', 'Transaction type', 'نوع المعاملة')}>
        <SegmentedFilter
          label={t('نوع تراکنش', 'Transaction type', 'نوع المعاملة')}
          onChanged={(type) => change({ type })}
          segments={[
            { key: 'all', label: t(...words.all) },
            { key: 'income', label: t(...words.income) },
            { key: 'expense', label: t(...words.expense) },
            { key: 'transfer', label: t(...words.transfer) },
          ]}
          selectedKey={filter.type}
        />
      </Section>
      <Section title={t('لحاظ در گزارش', 'Report inclusion', 'التضمين في التقرير')}>
        <SegmentedFilter
          label={t('لحاظ در گزارش', 'Report inclusion', 'التضمين في التقرير')}
          onChanged={(report) => change({ report })}
          segments={[
            { key: 'all', label: t(...words.all) },
            { key: 'included', label: t('لحاظ‌شده', 'Included', 'مُضمَّن') },
            { key: 'excluded', label: t('خارج از گزارش', 'Excluded', 'مُستبعَد') },
          ]}
          selectedKey={filter.report}
        />
      </Section>
      {categories.length > 0 && (
        <Section title={t(...words.categories)}>
          <ShowMoreWrap
            alwaysVisible={({ id }) => filter.categoryIds.has(id)}
            collapsedCount={collapsedCount}
            itemBuilder={({ id, name, parentId, iconColor }) => (
              <ChoiceChip
                color={colorFromHex(iconColor)}
                icon={parentId ? 'subdirectory_arrow_right' : undefined}
                key={id}
                label={name}
                onPress={() => {
                  // A parent takes its children along. The pressed id stands first because toggled
                  // looks at that one. Take parent p with children a and b, of which only a is
                  // selected: pressing p adds p and b, and pressing it again removes all three. A
                  // category without children gives a list of one, so pressing a child leaves its
                  // parent as it was.
                  const family = [id, ...childCategoriesOf(categories, id).map((child) => child.id)];
                  change({ categoryIds: toggled(filter.categoryIds, family) });
                }}
                selected={filter.categoryIds.has(id)}
              />
            )}
            items={categoryTreeOrder(categories).toSorted((a, b) => placeOf(a) - placeOf(b))}
          />
        </Section>
      )}
      {accounts.length > 0 && (
        <Section title={t('حساب‌ها', 'Accounts', 'الحسابات')}>
          <ShowMoreWrap
            alwaysVisible={({ id }) => filter.accountIds.has(id)}
            collapsedCount={collapsedCount}
            itemBuilder={(account) => (
              <ChoiceChip
                color={accountColor(account)}
                key={account.id}
                label={account.name}
                onPress={() => change({ accountIds: toggled(filter.accountIds, [account.id]) })}
                selected={filter.accountIds.has(account.id)}
              />
            )}
            items={accounts}
          />
        </Section>
      )}
    </FilterSheetFrame>
  );
}

/**
 * Keeps heading and spacing the same for each part of the sheet.
 */
const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <section className="flex flex-col gap-10">
    <PartHeading>{title}</PartHeading>
    {children}
  </section>
);

/** A range that another page set; here it can only be taken away. */
function DateRange({ filter: { from, to }, onClear }: { filter: TransactionFilter; onClear: () => void }) {
  const t = useTexts();
  const language = useLanguage();
  const textOf = (date: Date) => formatJalaliDateLong(date, language);
  // With both ends set the text names them as a range; with one, it is that date alone. The
  // assertion holds because the sheet draws this part only when from or to is set.
  const range =
    from && to
      ? t(
          `از ${textOf(from)} تا ${textOf(to)}`,
          `From ${textOf(from)} to ${textOf(to)}`,
          `من ${textOf(from)} إلى ${textOf(to)}`,
        )
      : textOf((from ?? to)!);
  // The button takes away both ends at once. With both null the sheet stops drawing the whole
  // section, so the pill goes as soon as it is pressed.
  return (
    <div className="flex items-center gap-8 self-start rounded-full border-[1.2px] border-primary bg-primary/10 ps-12 text-label font-bold text-primary">
      <Icon name="event" size={18} />
      <span>{range}</span>
      <Button
        aria-label={t('برداشتن بازه‌ی زمانی', 'Remove date range', 'إزالة النطاق الزمني')}
        className="grid size-44 place-items-center rounded-full"
        onPress={onClear}
      >
        <Icon name="close" size={18} />
      </Button>
    </div>
  );
}
