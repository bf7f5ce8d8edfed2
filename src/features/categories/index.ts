// Categories: what a household's money is for.
import { atom } from 'jotai';
import { docOf } from '#core/model/json.ts';
import type { Feature } from '#core/navigation/index.ts';
import { categoriesToClassifyProvider } from './store/need-questions.ts';
import { openCategoryForm } from './views/open-category-form.tsx';
import { fetchPickerAhead } from './views/open-category-picker.ts';
import { openNeedFlow } from './views/open-need-flow.ts';

/**
 * What this feature offers the rest of the app. The screen, the suggestion sheet and the tour are
 * imported inside functions, so their code loads when first needed; importing them at the top
 * would pull them in with this module. The suggestion opener takes the payload if the notice has
 * one and otherwise treats the notice itself as the suggestion. The count of the fix is an atom
 * derived from the categories still to classify, so it follows that list without being updated by
 * hand, and its open function starts the flow that asks about them.
 */
export const feature: Feature = {
  pages: {
    // The import gives the whole module, so the component is picked out by its export name;
    // renaming CategoriesScreen has to be done here too.
    categories: () => import('./views/categories-screen.tsx').then((module) => module.CategoriesScreen),
  },
  effects: [fetchPickerAhead],
  openers: {
    // It comes as a notification, or as what that would carry.
    'category.suggest': async (notice) =>
      (await import('./views/suggestion-sheet.tsx')).openSuggestion(docOf(notice).payload ?? notice),
  },
  fixes: [
    {
      key: 'category.needWant',
      icon: 'help_outline',
      title: ['ضروری یا دلخواهِ دسته‌ها', 'Need or want for categories', 'ضروري أم اختياري للفئات'],
      permission: 'transaction_category_update',
      count: atom((get) => get(categoriesToClassifyProvider).length),
      open: openNeedFlow,
    },
  ],
  editors: { 'transaction-category': (category) => openCategoryForm({ category }) },
  tours: { categories: async (start) => (await import('./tour.ts')).categoriesTour(start) },
};

/** Stands on few homes, and for a short while. */
export const loadNeedAskCard = async () => (await import('./views/need-ask.tsx')).NeedAskCard;

/** Completes with the ticked ids, or with nothing. Ids of categories that are gone stay as they were. */
export const chooseCategories = async (chosenIds: ReadonlySet<string>) =>
  (await import('./views/categories-choice-sheet.tsx')).chooseCategories(chosenIds);

export {
  type CategoriesById,
  categoryGroups,
  categoryPathLabel,
  categoryTreeOrder,
  childCategoriesOf,
} from './logic/category-tree.ts';
export { categoriesByIdProvider, categoriesProvider } from './store/lists.ts';
export {
  categoriesToClassifyProvider,
  dearestUndecidedProvider,
  needAskCategoriesProvider,
  needAskDoneProvider,
  saveNeedAnswers,
} from './store/need-questions.ts';
export { categoryDeletion } from './store/removal.ts';
export { CategoryIconBadge } from './views/category-badge.tsx';
export { categoryColorOnDark, useCategoryColor, useCategoryColors } from './views/category-color.ts';
export { CategoryField, type CategoryFieldProps } from './views/category-field.tsx';
export { openCategoryForm } from './views/open-category-form.tsx';
export { showCategoryPicker } from './views/open-category-picker.ts';
export { openNeedFlow } from './views/open-need-flow.ts';
