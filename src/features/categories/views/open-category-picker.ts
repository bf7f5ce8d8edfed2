// Asks for a category from anywhere. The list comes after the first screen.
import { fetchAhead } from '#core/navigation/fetch-ahead.ts';
import type { CategoryPickerOptions } from './category-picker-sheet.tsx';

const code = () => import('./category-picker-sheet.tsx');

export const fetchPickerAhead = fetchAhead(code);

/** Completes with the id of the picked category, or with nothing. */
export const showCategoryPicker = async (options?: CategoryPickerOptions): Promise<string | undefined> =>
  (await code()).showCategoryPicker(options);
