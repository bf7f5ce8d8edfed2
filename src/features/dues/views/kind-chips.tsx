// Which kinds of dues the calendar shows.
import { CalendarEventKind } from '#core/model/enums.ts';
import { useTexts } from '#core/state/language.ts';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { dueKinds } from '../logic/kinds.ts';

export interface KindChipsProps {
  kinds: readonly CalendarEventKind[];
  onToggled: (kind: CalendarEventKind) => void;
}

/**
 * Holds no choice of its own: a press only reports the kind through onToggled, and a chip looks
 * selected once the owner hands down a new kinds array. The chips stand in the order of
 * CalendarEventKind, whatever the order in kinds.
 */
export function KindChips({ kinds, onToggled }: KindChipsProps) {
  const t = useTexts();
  return (
    <div className="flex flex-wrap gap-8">
      {CalendarEventKind.map((kind) => (
        <ChoiceChip
          color={dueKinds[kind].color}
          icon={dueKinds[kind].icon}
          key={kind}
          label={t(...dueKinds[kind].label)}
          onPress={() => onToggled(kind)}
          selected={kinds.includes(kind)}
        />
      ))}
    </div>
  );
}
