// Choosing several rows of a list, for one action on all of them. The way back ends it first, and it ends with the page:
// who returns later has forgotten what was chosen.
import { useEffect, useState } from 'react';
import { onBack } from '#core/navigation/index.ts';

export function useSelection() {
  const [isActive, setActive] = useState(false);
  const [selectedIds, setSelectedIds] = useState<readonly string[]>([]);
  useEffect(() => {
    if (!isActive) return;
    const forget = onBack(() => {
      setActive(false);
      return true;
    });
    return () => {
      forget();
      setActive(false);
      setSelectedIds([]);
    };
  }, [isActive]);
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
    clear: () => setActive(false),
  };
}
