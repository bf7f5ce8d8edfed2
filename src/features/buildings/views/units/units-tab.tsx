// The units of a building, for its manager.
import { useAtomValue } from 'jotai';
import type { BuildingUnit, UnitRole } from '#core/model/records/building.ts';
import { words } from '#core/model/words.ts';
import { RecordRow } from '#core/money/index.ts';
import { useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { TourTarget } from '#core/ui/pages/tour-target.tsx';
import { occupancies, parkingText, roles, unitsText, unitText } from '../../logic/texts.ts';
import { mayIn, unitsOf } from '../../store/buildings.ts';
import { partDeletion } from '../../store/changes.ts';
import { openUnitForm } from '../open.tsx';
import { Section } from '../section.tsx';

/**
 * Hands the answer for the building's units to Section as it is, together with the texts for an
 * empty and a failed list and a function that draws one unit.
 */
export function UnitsTab({ buildingId }: { buildingId: string }) {
  const t = useTexts();
  return (
    <TourTarget stepKey="building.detail.units.list">
      <Section
        answer={useAtomValue(unitsOf(buildingId))}
        empty={{ title: t('واحدی ثبت نشده است.', 'No units registered.', 'لا توجد وحدات مسجلة.') }}
        failed={t(
          'دریافت واحدها ناموفق بود (نیازمند اتصال).',
          'Failed to load units (connection required).',
          'فشل تحميل الوحدات (يتطلب اتصالًا).',
        )}
        icon="meeting_room"
        row={(unit) => <UnitRow buildingId={buildingId} key={unit.id} unit={unit} />}
        title={unitsText(t)}
      />
    </TourTarget>
  );
}

/**
 * One unit as a row. Its name is the title, or the unit number if it has none; the badge shows the
 * number either way.
 */
function UnitRow({ buildingId, unit }: { buildingId: string; unit: BuildingUnit }) {
  const { id, unitNumber, title, floor, status, occupantCount, hasParking } = unit;
  const t = useTexts();
  // Editing and deleting are asked for separately, so a manager may be offered one without the
  // other.
  const may = useAtomValue(mayIn(buildingId));
  const look = occupancies[status];
  // Parts that do not apply become falsy and are filtered out. The number is listed when there is
  // a title, since the row's name does not show it then. Floor is compared with null so that floor
  // 0 stays, while an occupant count of 0 drops out. A titled unit on floor 0 with 0 occupants and
  // parking thus gives three facts: number, floor and parking.
  const facts = [
    title && unitText(t, unitNumber),
    floor !== null && t(`طبقه ${floor}`, `Floor ${floor}`, `الطابق ${floor}`),
    occupantCount &&
      t(`${occupantCount} نفر`, occupantCount === 1 ? '1 person' : `${occupantCount} people`, `${occupantCount} أشخاص`),
    hasParking && parkingText(t),
  ].filter(Boolean);
  // There is at most one action, so onAction opens the form without looking at the key. A second
  // action would need a check there.
  return (
    <RecordRow
      actions={
        may('building_unit_update') ? [{ key: 'edit', label: t(...words.edit), icon: 'edit', color: 'primary' }] : []
      }
      canDelete={may('building_unit_delete')}
      chip={<StatusChip label={t(...look.label)} variant={look.variant} />}
      deletedMessage={t('واحد حذف شد', 'Unit deleted', 'تم حذف الوحدة')}
      detail={
        <>
          {facts.length > 0 && <span>{facts.join(' • ')}</span>}
          <Person id={unit.ownerUserId} name={unit.ownerUser?.fullName} unitRole="owner" />
          <Person id={unit.residentUserId} name={unit.residentUser?.fullName} unitRole="resident" />
        </>
      }
      icon={
        <span className="grid size-44 shrink-0 place-items-center rounded-12 bg-primary/12 text-title-medium font-black text-primary">
          {t(`${unitNumber}`, `${unitNumber}`, `${unitNumber}`)}
        </span>
      }
      id={id}
      name={title ?? unitText(t, unitNumber)}
      onAction={() => void openUnitForm(buildingId, unit)}
      onDelete={partDeletion('unit', buildingId, id)}
    />
  );
}

interface PersonProps {
  id: string | null;
  /**
   * Null and undefined both occur, as the user's record itself may be absent.
   */
  name: string | null | undefined;
  unitRole: UnitRole;
}

/**
 * Draws nothing if nobody has the role. If there is an id but no name, the label stands alone, so
 * the row still shows that the place is taken.
 */
function Person({ id, name, unitRole }: PersonProps) {
  const t = useTexts();
  const { label, icon } = roles[unitRole];
  if (!id) return null;
  return (
    <span className="flex items-center gap-4">
      <Icon className={unitRole === 'owner' ? 'text-primary' : 'text-gold'} name={icon} size={14} />
      {name ? `${label(t)}: ${name}` : label(t)}
    </span>
  );
}
