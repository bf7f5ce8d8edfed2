// The settings of a card on home: which budgets it follows.
import { useAtomValue } from 'jotai';
import { Checkbox } from 'react-aria-components/Checkbox';
import type { Budget } from '#core/model/budgets/budget.ts';
import type { Doc } from '#core/model/record.ts';
import type { PlacedCard } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { SaveCancelBar } from '#core/ui/buttons/button-pair.tsx';
import { SelectionCheckMark } from '#core/ui/lists/selection-bar.tsx';
import { ActionSheetRow } from '#core/ui/messages/action-sheet.tsx';
import { useFormState } from '#core/ui/messages/form-state.ts';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet, useCloseSheet } from '#core/ui/messages/sheets.ts';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { CategoryIconBadge, categoriesByIdProvider } from '#features/categories/index.ts';
import { chosenIds } from '../logic/home-card.ts';
import { currentBudgetsProvider } from '../store/budgets.ts';
import { categoryName } from './texts.ts';

/** One for a small card, any number for a larger one. */
export async function chooseBudgets(card: PlacedCard): Promise<Doc | undefined> {
  // The two sizes keep their choice under different keys of the config: budgetId for a small card,
  // budgetIds for the others.
  if (card.size === 'small') {
    // A sheet that is closed without a choice gives undefined, which is passed on so that the
    // caller can leave the card as it was. The spread keeps the other settings of the card.
    const budgetId = await showAppSheet<string>(() => <OneBudgetSheet chosenId={card.config.budgetId} />);
    return budgetId === undefined ? undefined : { ...card.config, budgetId };
  }
  const ids = await showAppSheet<ReadonlySet<string>>(() => <BudgetsSheet chosen={chosenIds(card)} />);
  // An empty set is still truthy, so saving with nothing ticked gives budgetIds as an empty list,
  // while cancelling gives undefined. The set becomes an array because the config is a plain
  // document.
  return ids && { ...card.config, budgetIds: [...ids] };
}

/**
 * A hook, as it reads the language, so it has to be called while a component renders. Both sheets
 * use it for their title.
 */
const useTitle = () => useTexts()('انتخابِ بودجه', 'Choose a budget', 'اختيار ميزانية');

/** Undefined while they are being read. */
function useActiveBudgets(): readonly Budget[] | undefined {
  const { value, error } = useAtomValue(currentBudgetsProvider);
  // A value wins over an error. With an error and no value the list becomes empty, which ends the
  // skeleton; with neither it stays undefined and the sheet goes on loading. Inactive budgets are
  // dropped, so they cannot be picked.
  return (value ?? (error && []))?.filter(({ isActive }) => isActive);
}

/**
 * Stands in for the list in both sheets. They pass loading as "no list yet", so an empty list
 * shows the notice and an undefined one the skeleton.
 */
function NoChoice({ loading }: { loading: boolean }) {
  const t = useTexts();
  if (loading) return <LoadingSkeleton blocks={1} padding="none" />;
  return <EmptyNotice title={t('هنوز بودجه‌ای نیست', 'No budgets yet', 'لا توجد ميزانيات بعد')} />;
}

/**
 * Picks a single budget with one press and has no save button. The key of each row is the id of
 * its budget, which is the result chooseBudgets waits for. The chosen id is of unknown type
 * because it comes straight from the card's config; a value that equals no id just leaves every
 * row unmarked.
 */
function OneBudgetSheet({ chosenId }: { chosenId: unknown }) {
  const t = useTexts();
  const budgets = useActiveBudgets();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  return (
    <AppSheetFrame title={useTitle()}>
      {budgets?.length ? (
        <ul>
          {budgets.map(({ id, categoryId }) => (
            <li key={id}>
              <ActionSheetRow
                isPresent={id === chosenId}
                option={{
                  key: id,
                  label: categoryName(t, categoriesById.get(categoryId ?? '')),
                  icon: 'pie_chart_outline',
                }}
              />
            </li>
          ))}
        </ul>
      ) : (
        <NoChoice loading={!budgets} />
      )}
    </AppSheetFrame>
  );
}

/**
 * Ticks are gathered here and leave the sheet only through saving, which closes it with the whole
 * set. Cancelling closes it without a value, and chooseBudgets reads that as no change.
 */
function BudgetsSheet({ chosen }: { chosen: ReadonlySet<string> }) {
  const t = useTexts();
  const close = useCloseSheet();
  const budgets = useActiveBudgets();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const [ticked, setTicked] = useFormState(chosen);
  // Builds a new Set each time, because changing the old one in place would give React the same
  // object and would also alter the set the sheet was opened with. From {a, b}, toggling a gives
  // {b} and toggling c gives {a, b, c}.
  const toggle = (id: string) =>
    setTicked(new Set(ticked.has(id) ? [...ticked].filter((other) => other !== id) : [...ticked, id]));
  return (
    <AppSheetFrame footer={<SaveCancelBar onCancel={() => close()} onSave={() => close(ticked)} />} title={useTitle()}>
      {budgets?.length ? (
        budgets.map(({ id, categoryId }) => {
          // A budget may have no category, and one that is not in the map gives undefined as well.
          // Both the badge and the name are given that undefined.
          const category = categoriesById.get(categoryId ?? '');
          return (
            <Checkbox
              className="flex items-center gap-10 rounded-12 py-8"
              isSelected={ticked.has(id)}
              key={id}
              onChange={() => toggle(id)}
            >
              <CategoryIconBadge category={category} size={32} />
              <span className="whole-words text-body">{categoryName(t, category)}</span>
              <SelectionCheckMark selected={ticked.has(id)} />
            </Checkbox>
          );
        })
      ) : (
        <NoChoice loading={!budgets} />
      )}
    </AppSheetFrame>
  );
}
