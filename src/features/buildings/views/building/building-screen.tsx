// The page of one building: its manager sees all of it, who lives there sees what concerns them.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { useAsked } from '#core/live/use-asked.ts';
import type { Building } from '#core/model/records/building.ts';
import { useOrder, usePage } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { NotFoundPage, PageTopBar } from '#core/ui/pages/page-top-bar.tsx';
import { TourTarget, tellTour } from '#core/ui/pages/tour-target.tsx';
import { unitsText } from '../../logic/texts.ts';
import {
  buildingById,
  buildingsProvider,
  isManagerOf,
  mayIn,
  renewBuildings,
  transactionsOf,
  unitsOf,
} from '../../store/buildings.ts';
import { Finance } from '../finance/finance.tsx';
import { openShares, openUnitForm } from '../open.tsx';
import { OwnDebtCard } from '../payments/own-charge-cards.tsx';
import { UnitsTab } from '../units/units-tab.tsx';
import { BuildingHeader } from './building-header.tsx';
import { MemberView } from './member-view.tsx';
import { Overview } from './overview.tsx';

/**
 * Settles what can be shown in a fixed order: a failure without any list, then a building that is
 * not in the list, then the building. Were the second check first, a failed load would look like a
 * building that does not exist. An error beside a list from before does not hide the building.
 */
export function BuildingScreen() {
  const { id = '' } = usePage().params;
  const building = useAtomValue(buildingById(id));
  const isManager = useAtomValue(isManagerOf(id));
  const { value: buildings, error } = useAtomValue(buildingsProvider);
  // Until this is true, a building that is not in the list shows as loading and not as missing.
  const isAsked = useAsked(buildingsProvider);
  if (!buildings && error) {
    return (
      <div className="flex min-h-full flex-col">
        <PageTopBar padded showBack />
        <NoAnswer error={error} onRetry={() => void renewBuildings()} />
      </div>
    );
  }
  // A building that is not among those of the last answer may be a new one.
  if (!building) return <NotFoundPage loading={!isAsked} />;
  // The retry above renews without an id, since there is no list at all; pulling down names this
  // building. When isManager changes, one view replaces the other and the chosen tab is forgotten.
  return (
    <>
      <BuildingHeader building={building} isManager={isManager} />
      <PullToRefresh onRefresh={() => renewBuildings(id)}>
        <div className="flex flex-col gap-16 px-16 pt-16">
          {isManager ? <ManagerView building={building} /> : <MemberView buildingId={id} />}
        </div>
      </PullToRefresh>
    </>
  );
}

type Tab = 'overview' | 'units' | 'finance';

function ManagerView({ building }: { building: Building }) {
  const { id, unitCount } = building;
  const t = useTexts();
  const [tab, setTab] = useState<Tab>('overview');
  const may = useAtomValue(mayIn(id));
  const units = useAtomValue(unitsOf(id)).value ?? [];
  // Left undefined while there is no answer, unlike the units above, because the order below has
  // to tell that from an empty list.
  const transactions = useAtomValue(transactionsOf(id)).value;
  // The order is held back until the transactions are there, since its id is looked up among them.
  // That is also what makes the `!` hold.
  useOrder(['shares'], transactions !== undefined, (order) => {
    setTab('finance');
    const transaction = transactions!.find((one) => one.id === order.get('shares'));
    // An id that is not among the transactions still opens the finance tab, just without the
    // sheet.
    if (transaction) void openShares(id, transaction);
  });
  // Called in every render, with undefined when there is nothing to offer, because a hook must not
  // sit behind a condition. The button needs both the units tab and the permission.
  usePageAction(
    tab === 'units' && may('building_unit_create')
      ? {
          primary: {
            icon: 'add',
            label: t('واحد', 'Unit', 'وحدة'),
            tourKey: 'building.detail.units.add',
            onPress: () => void openUnitForm(id),
          },
        }
      : undefined,
  );
  // Only the chosen tab is mounted, so what a tab keeps in its own state is lost on leaving it.
  return (
    <>
      <OwnDebtCard buildingId={id} />
      <TourTarget stepKey="building.detail.tabs">
        <div>
          <SegmentedFilter<Tab>
            label={t('بخش‌های ساختمان', 'Parts of the building', 'أقسام المبنى')}
            onChanged={(next) => {
              // The tour has no step for opening the overview. The two keys built here must equal
              // those in tourKeys. A tab opened by an order does not pass through here and tells
              // the tour nothing.
              if (next !== 'overview') tellTour(`building.detail.tab.${next}`);
              setTab(next);
            }}
            segments={[
              { key: 'overview', label: t('نمای کلی', 'Overview', 'نظرة عامة'), icon: 'donut_large' },
              { key: 'units', label: unitsText(t), icon: 'meeting_room', count: units.length || unitCount },
              { key: 'finance', label: t('مالی', 'Finance', 'المالية'), icon: 'receipt_long' },
            ]}
            selectedKey={tab}
            tourKeys={{ units: 'building.detail.tab.units', finance: 'building.detail.tab.finance' }}
          />
        </div>
      </TourTarget>
      {tab === 'overview' && <Overview building={building} />}
      {tab === 'units' && <UnitsTab buildingId={id} />}
      {tab === 'finance' && <Finance buildingId={id} />}
    </>
  );
}
