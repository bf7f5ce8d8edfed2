// What somebody has entered in a sheet, and what is lost when it closes.
import { useContext, useEffect, useState } from 'react';
import { equal } from '#core/model/equal.ts';
import { SheetContext } from './sheets.ts';

/** What the sheet around the caller holds; undefined on a page. */
export const useSheetWork = () => useContext(SheetContext)?.work;

/**
 * `useState` for what a form in a sheet holds. Once it was changed, a tap beside the sheet, a drag or the way back asks
 * before it closes the form.
 * @param isUntouched tells whether the form holds nothing yet that anybody would miss
 */
export function useFormState<T>(start: T | (() => T), isUntouched: (form: T, opened: T) => boolean = equal) {
  const work = useContext(SheetContext)?.work;
  const [opened] = useState(start);
  const [form, setForm] = useState(opened);
  const isChanged = !isUntouched(form, opened);
  // Each change counts anew, since the one before it may have been saved.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => (isChanged ? work?.declare() : undefined), [form, isChanged, work]);
  return [form, setForm] as const;
}
