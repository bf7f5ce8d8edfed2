// One building of the list.
import { useAtomValue } from 'jotai';
import type { Building } from '#core/model/records/building.ts';
import { words } from '#core/model/words.ts';
import { RecordRow } from '#core/money/index.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { tellTour } from '#core/ui/pages/tour-target.tsx';
import { nameOf, typeText } from '../../logic/texts.ts';
import { isManagerOf, mayIn } from '../../store/buildings.ts';
import { buildingDeletion } from '../../store/changes.ts';
import { openBuildingForm } from '../open.tsx';

/**
 * The chip and the actions follow two separate atoms: isManager decides only the chip, while may
 * is asked for each right by its name. A person can therefore be offered editing without deletion,
 * or neither, whatever the chip says.
 */
export function BuildingRow({ building }: { building: Building }) {
  const { id, unitCount, floorCount, plaque } = building;
  const t = useTexts();
  const isManager = useAtomValue(isManagerOf(id));
  const may = useAtomValue(mayIn(id));
  // An entry can be false or empty, and filter(Boolean) drops those before the join, so no stray
  // separator remains. One unit, 3 floors and a blank plaque give "1 unit • 3 floors" and then the
  // type text, if there is one. Floors are tested against null, so 0 would still be shown. The
  // trim only tests the plaque; it is printed as it was stored.
  const facts = [
    t(`${unitCount} واحد`, unitCount === 1 ? '1 unit' : `${unitCount} units`, `${unitCount} وحدة`),
    floorCount !== null &&
      t(`${floorCount} طبقه`, floorCount === 1 ? '1 floor' : `${floorCount} floors`, `${floorCount} طوابق`),
    typeText(t, building),
    plaque.trim() && t(`پلاک ${plaque}`, `No. ${plaque}`, `رقم ${plaque}`),
  ];
  return (
    <RecordRow
      actions={may('building_update') ? [{ key: 'edit', label: t(...words.edit), icon: 'edit', color: 'primary' }] : []}
      canDelete={may('building_delete')}
      chip={isManager && <StatusChip icon="workspace_premium" label={t('مدیر', 'Manager', 'المدير')} variant="gold" />}
      confirmMessage={t(
        'واحدها، تراکنش‌ها و شارژهای پرداخت‌نشده هم برای همه پاک می‌شوند.',
        'Its units, transactions and unpaid charges disappear for everyone, too.',
        'تختفي أيضًا وحداته ومعاملاته ورسومه غير المدفوعة لدى الجميع.',
      )}
      deletedMessage={t('ساختمان حذف شد', 'Building deleted', 'تم حذف المبنى')}
      detail={facts.filter(Boolean).join(' • ')}
      icon={<IconTile icon="apartment" />}
      id={id}
      name={nameOf(t, building)}
      onAction={() => void openBuildingForm(building)}
      onDelete={buildingDeletion(building)}
      onPress={() => {
        // The tour hears of the tap before the page changes.
        tellTour('building.page.rowTapped');
        // The id is encoded so that a slash or question mark in it cannot change the route.
        void pushRoute(`/app/buildings/${encodeURIComponent(id)}`);
      }}
    />
  );
}
