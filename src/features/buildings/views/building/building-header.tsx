// The head of a building's page: its name and place, and for its manager how many units there are.
import { useAtomValue } from 'jotai';
import { formatNumber } from '#core/model/format.ts';
import type { Building } from '#core/model/records/building.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon } from '#core/ui/icons/icon.tsx';
import { HeroHeader, LiftedPanel } from '#core/ui/pages/hero-header.tsx';
import { nameOf, occupancies, unitsText, withOwnerText } from '../../logic/texts.ts';
import { unitsOf } from '../../store/buildings.ts';

interface BuildingHeaderProps {
  building: Building;
  /**
   * Comes from the screen, which picks the body of the page by the same value, so the counts and
   * the manager's tabs appear together.
   */
  isManager: boolean;
}

/**
 * UnitCounts is a component of its own so that unitsOf is read only when a manager looks; for
 * anybody else it is not mounted. An address that is missing or empty takes its whole line away,
 * icon included.
 */
export function BuildingHeader({ building, isManager }: BuildingHeaderProps) {
  const t = useTexts();
  return (
    <HeroHeader fallbackRoute="/app/buildings" title={t('ساختمان', 'Building', 'مبنى')}>
      <div className="flex items-center gap-14 pt-8">
        <span className="grid size-46 shrink-0 place-items-center rounded-12 bg-current/16">
          <Icon name="apartment" size={24} />
        </span>
        <div className="flex min-w-0 flex-col gap-4">
          <p className="line-clamp-2 text-title font-black">{nameOf(t, building)}</p>
          {building.address && (
            <p className="flex items-start gap-4 text-body">
              <Icon className="mt-3 shrink-0" name="place" size={16} />
              <span className="line-clamp-2">
                <bdi>{building.address}</bdi>
              </span>
            </p>
          )}
        </div>
      </div>
      {isManager && (
        <div className="pt-16">
          <LiftedPanel>
            <UnitCounts building={building} />
          </LiftedPanel>
        </div>
      )}
    </HeroHeader>
  );
}

function UnitCounts({ building: { id, unitCount } }: { building: Building }) {
  const t = useTexts();
  const language = useLanguage();
  // No answer yet and an answer without units both become an empty list here.
  const units = useAtomValue(unitsOf(id)).value ?? [];
  // Until units are there, the total falls back to the building's own unitCount. With unitCount 12
  // and nothing loaded the row reads 12, 0, 0; with 10 units loaded, 7 of them with an owner and 2
  // 'khali', it reads 10, 7, 2. The last two are counted separately, so a unit can be in both or
  // in neither, and they need not add up to the total.
  const counts = [
    { label: unitsText(t), count: units.length || unitCount, dot: 'bg-primary' },
    { label: withOwnerText(t), count: units.filter(({ ownerUserId }) => ownerUserId).length, dot: 'bg-success' },
    {
      label: t(...occupancies.khali.label),
      count: units.filter(({ status }) => status === 'khali').length,
      dot: 'bg-icon-muted',
    },
  ];
  // The column is reversed: the term comes first in the markup, as a definition list wants it,
  // while the number is seen above it. The label is also the key, so no two labels may be the
  // same.
  return (
    <dl className="capped-growth flex flex-wrap justify-center gap-y-8">
      {counts.map(({ label, count, dot }) => (
        <div className="flex min-w-fit flex-1 flex-col-reverse items-center px-4 text-center" key={label}>
          <dt className="flex items-center gap-4 text-caption text-text-muted">
            <span className={`size-6 shrink-0 rounded-full ${dot}`} />
            {label}
          </dt>
          <dd className="text-title-medium font-black text-text">{formatNumber(count, { language })}</dd>
        </div>
      ))}
    </dl>
  );
}
