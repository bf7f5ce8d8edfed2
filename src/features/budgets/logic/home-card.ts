// Which budgets a card on home shows, by the settings that its owner gave it.
import { type Budget, mostUsedFirst } from '#core/model/budgets/budget.ts';
import { textListOf } from '#core/model/json.ts';
import type { PlacedCard } from '#core/navigation/home-card.ts';

type Settings = Pick<PlacedCard, 'size' | 'config'>;

export const chosenIds = ({ config }: Settings): ReadonlySet<string> => new Set(textListOf(config.budgetIds));

/** A small card follows one budget, the others those that were chosen; what is gone or inactive gives way to the rest. */
export function budgetsOnCard(budgets: readonly Budget[], card: Settings): readonly Budget[] {
  const active = mostUsedFirst(budgets.filter(({ isActive }) => isActive));
  if (card.size === 'small') {
    return [active.find(({ id }) => id === card.config.budgetId) ?? active[0]].filter((budget) => budget !== undefined);
  }
  const ids = chosenIds(card);
  const chosen = active.filter(({ id }) => ids.has(id));
  return chosen.length > 0 ? chosen : active;
}
