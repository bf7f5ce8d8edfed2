// The filters of a page: what is chosen, the button that leads to them, and those that stand above the list.
import { useState } from 'react';
import { useTexts } from '#core/state/language.ts';
import type { ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { FilterField } from './filter-field.tsx';
import { showFilterSheet } from './filter-sheet.tsx';
import { type Chosen, filterNames, filterQuery, isOrder, type ListFilter, without } from './list-filters.ts';

export interface PageFilters {
  readonly chosen: Chosen;
  /** With nothing, the filter goes. */
  readonly choose: (key: string, value: string | undefined) => void;
}

/**
 * Goes by the key being there at all, which is enough because its type allows only `true`.
 */
const isAbove = (filter: ListFilter) => 'isAbove' in filter;

/**
 * Holds the choices of a page in one record and derives the query, the labels and the controls
 * from it on each render. Filters marked `isAbove` go to the bar, the rest to the sheet, but the
 * query covers both.
 */
export function useFilters(filters: readonly ListFilter[], start: Chosen = {}) {
  const t = useTexts();
  const [chosen, setChosen] = useState(start);
  // Merges into the latest state, so a key given as undefined overrides the held one and ends that
  // filter.
  const change = (part: Chosen) => setChosen((held) => ({ ...held, ...part }));
  const choose: PageFilters['choose'] = (key, value) => change({ [key]: value });

  const above = filters.filter(isAbove);
  const inSheet = filters.filter((filter) => !isAbove(filter));
  const labels = filterNames(inSheet, chosen).map((name) => t(...name));
  // Undefined unless the sheet would hold exactly one filter.
  const [only] = inSheet.length === 1 ? inSheet : [];
  // A sheet that is left gives nothing, and the empty part then changes nothing.
  const openSheet = async () => change((await showFilterSheet(inSheet, chosen)) ?? {});
  const button: Pick<ToolbarAction, 'icon' | 'label' | 'onPress'> =
    only?.kind === 'switch'
      ? {
          icon: 'filter_list',
          label: t(...only.label),
          // A lone switch needs no sheet: the button itself turns it on, or off again when it is
          // on.
          onPress: () => choose(only.key, chosen[only.key] ? undefined : 'on'),
        }
      : { icon: 'tune', label: t('فیلترها', 'Filters', 'عوامل التصفية'), onPress: () => void openSheet() };
  return {
    chosen,
    choose,
    query: filterQuery(filters, chosen),
    isFiltered: filters.some((filter) => chosen[filter.key] && !isOrder(filter)),
    // Empties everything, the filters above the list and the order included.
    clear: () => setChosen({}),
    /** For the header of the page. */
    header: {
      actions: inSheet.length > 0 ? [{ ...button, highlighted: labels.length > 0 }] : [],
      filterLabels: labels,
      // Lets go only of what the sheet holds, in step with the labels beside it; the bar keeps its
      // choices.
      onClearFilters: () => change(without(inSheet)),
    },
    /** Stands above the first row. */
    bar: above.length > 0 && (
      <div className="flex flex-col gap-10 pb-14">
        {above.map((filter) => (
          <FilterField
            chosen={chosen[filter.key]}
            filter={filter}
            key={filter.key}
            onChosen={(value) => choose(filter.key, value)}
          />
        ))}
      </div>
    ),
  };
}
