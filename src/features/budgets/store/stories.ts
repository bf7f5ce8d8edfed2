// The budget that is at risk this month, as a story of home.
import { atom } from 'jotai';
import { storyOfFigure } from '#core/model/story-of-figure.ts';
import type { StorySource } from '#core/navigation/index.ts';
import { textsProvider } from '#core/state/language.ts';
import { categoriesByIdProvider } from '#features/categories/index.ts';
import { budgetLink } from '../logic/links.ts';
import { categoryName } from '../views/texts.ts';
import { currentBudgetsProvider } from './budgets.ts';
import { worstOf } from './worst.ts';

/**
 * Yields one story at most, about the budget that `worstOf` picks, and an empty list when there is
 * nothing to warn of. It is computed again when the budgets, the categories or the language
 * change.
 */
export const budgetStories: StorySource = {
  place: 'goals and budgets',
  stories: atom((get) => {
    const t = get(textsProvider);
    // Budgets that are not known yet count as none, so no story appears early. A cap of zero is
    // left out because `progress` below divides by it.
    const budgets = (get(currentBudgetsProvider).value ?? []).filter(({ isActive, amount }) => isActive && amount > 0);
    // The empty object lets both names be undefined when no budget could be explained.
    const { budget, explanation } = worstOf(get, budgets) ?? {};
    if (!budget || !explanation || explanation.tone === 'ok') return [];
    const { id, categoryId, amount, spentAmount } = budget;
    const name = categoryName(t, get(categoriesByIdProvider).get(categoryId ?? ''));
    // The id of the budget in `dedupeKey` ties the story to that budget. A risk ranks at 60, a
    // watch at 40. `progress` isn't held to 1: 120 spent of a cap of 100 gives 1.2.
    return [
      storyOfFigure({
        topic: 'budget.pace',
        ref: id,
        time: id,
        groupId: 'goal',
        dedupeKey: `budget.pace:${id}`,
        priority: explanation.tone === 'risk' ? 60 : 40,
        progress: spentAmount / amount,
        explanation,
        says: [spentAmount, amount],
        kicker: t('بودجه', 'Budget', 'الميزانية'),
        action: { label: t('برو به بودجه', 'Go to budget', 'اذهب إلى الميزانية'), kind: budgetLink(id) },
        question: {
          text: t(
            `از بودجه ${name} چقدر مونده؟`,
            `How much is left in my ${name} budget?`,
            `كم تبقى من ميزانية ${name}؟`,
          ),
          topic: 'budget',
          subjectId: id,
          label: name,
        },
      }),
    ];
  }),
};
