// Choosing several rows of a list, for one action on all of them.
import { useState } from 'react';

export function useSelection() {
  const [isActive, setActive] = useState(false);
  const [selectedIds, setSelectedIds] = useState<readonly string[]>([]);
  return {
    isActive,
    /** In the order in which they were chosen. */
    selectedIds,
    isSelected: (id: string) => selectedIds.includes(id),
    begin(...ids: readonly string[]) {
      setActive(true);
      setSelectedIds([...selectedIds.filter((id) => !ids.includes(id)), ...ids]);
    },
    /** True when the row is chosen now. Letting go of the last one ends the choosing. */
    toggle(id: string) {
      const rest = selectedIds.filter((other) => other !== id);
      const next = rest.length < selectedIds.length ? rest : [...rest, id];
      setSelectedIds(next);
      setActive(next.length > 0);
      return next !== rest;
    },
    clear() {
      setActive(false);
      setSelectedIds([]);
    },
  };
}
