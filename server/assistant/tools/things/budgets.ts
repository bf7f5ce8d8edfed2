// Of a budget: its cap, what is spent of it and what is left.
import { yearMonthOf } from '#core/model/jalali.ts';
import { budgetsInMonth } from '#server/features/budgets/budgets.ts';
import type { Question } from '../../question.ts';
import { categoryName } from '../movements/naming.ts';
import type { Saying } from './asked.ts';
import { type Fact, type Found, namedHere, saidWith } from './thing.ts';

export function findBudget(question: Question, sayings: readonly Saying[]): Found | undefined {
  const { basis } = question;
  const { t, money, db, owner, now, categories } = basis;
  const word = saidWith(sayings, 'budget');
  const { ids, pieces } = namedHere(question, 'category');
  if (word.length === 0 || ids.size === 0) return;
  const all = budgetsInMonth(db, owner, yearMonthOf(now)).filter(({ isActive }) => isActive);
  // What has no budget of its own is held by that of its parent.
  const parents = new Set([...ids].map((id) => categories.get(id)?.parentId));
  const own = all.filter(({ categoryId }) => categoryId !== null && ids.has(categoryId));
  const [budget, ...others] = own.length > 0 ? own : all.filter(({ categoryId }) => parents.has(categoryId));
  if (!budget || others.length > 0) return;
  const { amount, spentAmount, currencyId } = budget;
  const title = t(
    `بودجه‌ی «${categoryName(basis, budget.categoryId)}»`,
    `the “${categoryName(basis, budget.categoryId)}” budget`,
    `ميزانية «${categoryName(basis, budget.categoryId)}»`,
  );
  const [cap, spent, rest] = [amount, spentAmount, Math.abs(amount - spentAmount)].map((sum) =>
    money.own(sum, currencyId),
  );
  const facts: readonly Fact[] = [
    [
      'spending/paid ?sum !left !exceeded',
      () => t(`${spent} از ${title} خرج شده است.`, `${spent} of ${title} is spent.`, `صُرف ${spent} من ${title}.`),
    ],
    [
      `sum/list/target${question.args.isSame ? '/left/exceeded ?left ?exceeded' : ' !left !exceeded'} !can !may !own !more !less !how`,
      () =>
        amount >= spentAmount
          ? t(
              `${title} ${cap} است؛ ${rest} از آن مانده.`,
              `${cap} is ${title}; ${rest} is left.`,
              `${title} هي ${cap}؛ بقي منها ${rest}.`,
            )
          : t(
              `${title} ${cap} است و ${rest} رد شده.`,
              `${cap} is ${title}, exceeded by ${rest}.`,
              `${title} هي ${cap} وتجاوزتها بمقدار ${rest}.`,
            ),
    ],
  ];
  return {
    things: [{ title, route: '/app/budgets', facts }],
    source: 'list_budgets',
    said: [...word.flatMap(({ said }) => said), ...pieces],
  };
}
