// Budgets that would suit the household, each made with one tap.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import type { BudgetSuggestion } from '#core/model/budgets/suggestions.ts';
import type { YearMonth } from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import { useMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { SuggestionRail } from '#core/ui/cards/suggestion-rail.tsx';
import { iconFromKey } from '#core/ui/fields/icon-keys.ts';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { colorFromHex } from '#core/ui/theme/color.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { addSuggested } from '../store/changes.ts';
import { savedText } from './texts.ts';

/**
 * Turns budget suggestions into the items of a rail and saves the one whose action is pressed. An
 * item carries its suggestion along, so a press, which reports the item's id, leads back to what
 * has to be saved. While saving runs, the key of the suggestion is held in a set that marks its
 * item as busy; a toast then tells how it ended.
 */
export interface SuggestedBudgetsProps {
  suggestions: readonly BudgetSuggestion[];
  month: YearMonth;
  title: string;
  subtitle?: string;
}

/**
 * Category and currency together, so suggestions for one category in two currencies stay apart,
 * both as items and while being saved.
 */
const keyOf = ({ categoryId, currencyId }: BudgetSuggestion) => `${categoryId} ${currencyId}`;

export function SuggestedBudgets({ suggestions, month, title, subtitle }: SuggestedBudgetsProps) {
  const t = useTexts();
  const money = useMoney();
  const categoriesById = useAtomValue(categoriesByIdProvider);
  const [adding, setAdding] = useState<ReadonlySet<string>>(new Set<string>());

  const add = async (suggestion: BudgetSuggestion) => {
    const key = keyOf(suggestion);
    // Built from the latest set, since a second suggestion may be added while the first is still
    // being saved; a new set is needed for React to notice the change.
    setAdding((keys) => new Set([...keys, key]));
    try {
      await addSuggested(suggestion, month);
      showToast({ kind: 'success', title: savedText(t) });
    } catch (error) {
      showErrorToast(error);
    } finally {
      // Runs after success and failure alike and takes out this key only, so a failed item can be
      // tried again while others stay busy.
      setAdding((keys) => new Set([...keys].filter((other) => other !== key)));
    }
  };

  const items = suggestions.map((suggestion) => {
    const { categoryId, currencyId, average, amount } = suggestion;
    const category = categoriesById.get(categoryId)!;
    const usual = money.own(average, currencyId, { compact: true });
    return {
      id: keyOf(suggestion),
      suggestion,
      title: category.name,
      icon: iconFromKey(category.icon),
      color: colorFromHex(category.iconColor),
      detail: t(`میانگین ${usual}`, `Avg ${usual}`, `المتوسط ${usual}`),
      value: money.own(amount, currencyId),
      actionLabel: t(...words.add),
      busy: adding.has(keyOf(suggestion)),
    };
  });
  return (
    <SuggestionRail
      items={items}
      onAction={({ id }) => void add(items.find((item) => item.id === id)!.suggestion)}
      subtitle={subtitle}
      title={title}
    />
  );
}
