// Categories: what a household's money is for.
import type { Feature } from '#core/navigation/index.ts';
import { openCategoryForm } from './views/open-category-form.tsx';

export const feature: Feature = {
  pages: {
    categories: () => import('./views/categories-screen.tsx').then((module) => module.CategoriesScreen),
  },
  openers: {
    'category.suggest': async (payload) => (await import('./views/suggestion-sheet.tsx')).openSuggestion(payload),
  },
  editors: { 'transaction-category': (category) => openCategoryForm({ category }) },
};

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
export { removeCategory } from './store/removal.ts';
export { chooseCategories } from './views/categories-choice-sheet.tsx';
export { CategoryIconBadge } from './views/category-badge.tsx';
export { CategoryField } from './views/category-field.tsx';
export { type CategoryPickerOptions, showCategoryPicker } from './views/category-picker-sheet.tsx';
export { NeedAskCard, showNeedAskSheet } from './views/need-ask.tsx';
export { openCategoryForm } from './views/open-category-form.tsx';
export { openNeedFlow } from './views/open-need-flow.ts';
