// What the feature of a topic needs, as small pills.
import type { GuideNeed } from '#core/model/guide/topic.ts';
import { useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { needLooks } from './looks.ts';

/**
 * Draws one pill per need and accepts a topic without any. Only `online` stands out as a warning;
 * the others stay neutral.
 */
export function Needs({ needs = [] }: { needs?: readonly GuideNeed[] | undefined }) {
  const t = useTexts();
  // An empty wrapper would still add its top margin under the summary.
  if (needs.length === 0) return null;
  return (
    <div className="mt-6 flex flex-wrap gap-x-6 gap-y-4">
      {needs.map((need) => (
        <StatusChip
          icon={needLooks[need].icon}
          key={need}
          label={t(...needLooks[need].label)}
          variant={need === 'online' ? 'warning' : 'neutral'}
        />
      ))}
    </div>
  );
}
