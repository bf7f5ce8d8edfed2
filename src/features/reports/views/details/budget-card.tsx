// The budgets of the month, and what was really spent.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { budgetToneOf, usedShareOf } from '#core/model/budgets/budget.ts';
import type { YearMonth } from '#core/model/jalali.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { colorOf, readableColorOf } from '#core/ui/theme/palette.ts';
import { openBudget } from '#features/budgets/index.ts';
import { CategoryIconBadge, categoriesByIdProvider } from '#features/categories/index.ts';
import { categoryNameProvider } from '../../store/figures.ts';
import { cappedBudgets } from '../../store/month.ts';

/**
 * Lists the month's capped budgets, each with what was spent, its limit and a progress bar. The
 * state that budgetToneOf gives a budget is translated by this map into a palette tone, which
 * colours both the figures and the bar. A press on a row opens that budget for the same month. The
 * keys must cover every state budgetToneOf can return, or a row would have no colour.
 */
const tones = { healthy: 'success', warning: 'warning', exceeded: 'danger' } as const;

export function BudgetCard({ month }: { month: YearMonth }) {
  const t = useTexts();
  const money = useMoney();
  // Read for the month on show, so moving to another month brings that month's budgets.
  const budgets = useAtomValue(cappedBudgets(month.year, month.month));
  const categories = useAtomValue(categoriesByIdProvider);
  const categoryName = useAtomValue(categoryNameProvider);
  // Leaves out the whole card, title included. It must stay below the hooks, since React needs
  // them to run in the same order on every render.
  if (budgets.length === 0) return null;
  return (
    <TitledCard
      accentIcon
      icon="savings"
      title={t('بودجه در برابر واقعی', 'Budget vs actual', 'الميزانية مقابل الفعلي')}
    >
      <ul className="flex flex-col gap-14">
        {budgets.map((budget) => {
          // The figures use the readable shade of this tone and the bar its plain colour.
          const tone = tones[budgetToneOf(budget)];
          // Spent amount and limit are both written in the budget's own currency, not as rials
          // like the totals on the other cards.
          const write = (amount: number) => money.own(amount, budget.currencyId);
          return (
            <li key={budget.id}>
              <Button
                className="flex w-full flex-col gap-6 rounded-8 text-start data-pressed:bg-surface-muted"
                onPress={() => void openBudget(budget.id, month)}
              >
                <span className="flex w-full flex-wrap items-center gap-x-10 gap-y-4">
                  <CategoryIconBadge category={categories.get(budget.categoryId ?? '')} size={30} />
                  <span className="min-w-0 grow text-body font-semibold">{categoryName(budget.categoryId)}</span>
                  <span className="text-caption font-bold" style={{ color: readableColorOf(tone) }}>
                    <Amount text={write(budget.spentAmount)} /> / <Amount text={write(budget.amount)} />
                  </span>
                </span>
                <ProgressTrack color={colorOf(tone)} height={6} value={usedShareOf(budget)} />
              </Button>
            </li>
          );
        })}
      </ul>
    </TitledCard>
  );
}
