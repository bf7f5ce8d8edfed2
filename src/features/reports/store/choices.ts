// How the person last looked at the reports: by what the money is broken down, and whether subcategories stand alone.
import { BreakdownDimension, CategoryGrouping } from '#core/model/enums.ts';
import { oneOf, prefAtom } from '#core/state/preferences.ts';

export const breakdownDimensionProvider = prefAtom<BreakdownDimension>(
  'reports.breakdownDimension.v1',
  oneOf(BreakdownDimension),
  'category',
);
export const categoryGroupingProvider = prefAtom<CategoryGrouping>(
  'reports.categoryGrouping.v1',
  oneOf(CategoryGrouping),
  'parentsOnly',
);
