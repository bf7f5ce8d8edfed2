/*
 * Lets filters be chosen in a sheet as a draft, which reaches the caller only when it is applied.
 * `showFilterSheet` passes the sheet's `close` as `onApply`, so applying both closes the sheet and
 * completes the promise with the draft.
 */
import { useState } from 'react';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { FilterSheetFrame } from '#core/ui/pages/filter-sheet-frame.tsx';
import { FilterField } from './filter-field.tsx';
import { type Chosen, type ListFilter, without } from './list-filters.ts';

/** Nothing changes until the filters are applied; completes without any when the sheet is left. */
export const showFilterSheet = (filters: readonly ListFilter[], chosen: Chosen) =>
  showAppSheet<Chosen>((close) => <FilterSheet filters={filters} onApply={close} start={chosen} />);

interface FilterSheetProps {
  filters: readonly ListFilter[];
  start: Chosen;
  onApply: (chosen: Chosen) => void;
}

function FilterSheet({ filters, start, onApply }: FilterSheetProps) {
  // `start` is read on the first render only; from then on the draft is on its own.
  const [chosen, setChosen] = useState(start);
  // Clearing sets the keys of these filters to undefined instead of dropping them, and keeps those
  // of others. The caller spreads the result over what it holds, so a key that was merely absent
  // would leave the old choice in force.
  return (
    <FilterSheetFrame onApply={() => onApply(chosen)} onClear={() => setChosen({ ...chosen, ...without(filters) })}>
      {filters.map((filter) => (
        <FilterField
          chosen={chosen[filter.key]}
          filter={filter}
          key={filter.key}
          onChosen={(value) => setChosen((held) => ({ ...held, [filter.key]: value }))}
        />
      ))}
    </FilterSheetFrame>
  );
}
