// The buildings that the person manages or lives in, and what they owe in all of them.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { words } from '#core/model/words.ts';
import { pushRoute } from '#core/navigation/index.ts';
import { errorMessageOf } from '#core/network/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyStateView, ErrorStateView } from '#core/ui/messages/state-panels.tsx';
import { guideToolbarAction, type ToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { AppPinnedHeaderPage } from '#core/ui/pages/pinned-header-page.tsx';
import { TourTarget, tellTour } from '#core/ui/pages/tour-target.tsx';
import { newBuildingText, ownPaymentsText } from '../../logic/texts.ts';
import { buildingsProvider, renewBuildings } from '../../store/buildings.ts';
import { openBuildingForm } from '../open.tsx';
import { BuildingRow } from './building-row.tsx';
import { exportBuildings } from './export-buildings.ts';
import { UnpaidBanner } from './unpaid-banner.tsx';

/**
 * Shared by the page's add button and the empty list, so both report the same tour step. Called
 * without a building, the form starts a new one.
 */
function addBuilding() {
  tellTour('building.cta.create');
  void openBuildingForm();
}

/**
 * The right to create is read once here and handed on: it decides the page action and, through
 * onAdd, what the empty list offers. The two cannot disagree.
 */
export function BuildingsScreen() {
  const t = useTexts();
  // Undefined until a list is there and 0 for an empty one. Both count as false below, so the
  // export is offered only when there is at least one building to put in it.
  const hasBuildings = useAtomValue(buildingsProvider).value?.length;
  const mayCreate = useAtomValue(permissionSetProvider).allows('building_create');
  // The hook runs on every render, as React requires, so the condition sits in its argument:
  // without the right to create it receives undefined instead of an action.
  usePageAction(
    mayCreate
      ? { primary: { icon: 'add', label: newBuildingText(t), tourKey: 'building.fab', onPress: addBuilding } }
      : undefined,
  );
  // An action that does not apply leaves false in its place, and the filter below removes it
  // before the page gets the list.
  const actions: readonly (ToolbarAction | false)[] = [
    {
      icon: 'account_balance_wallet',
      label: ownPaymentsText(t),
      // The same page as the unpaid banner opens. This way to it stays when nothing is owed and
      // the banner is gone.
      onPress: () => void pushRoute('/app/buildings/my-payments'),
    },
    hasBuildings ? { icon: 'download', label: t(...words.export), onPress: () => void exportBuildings() } : false,
    guideToolbarAction(t, 'buildings'),
  ];
  return (
    <AppPinnedHeaderPage
      actions={actions.filter((action) => action !== false)}
      maxVisibleActions={2}
      title={t('ساختمان‌ها', 'Buildings', 'المباني')}
      tourKey={['building.page.headerActions', 'building.page.pendingPayments']}
    >
      <PullToRefresh onRefresh={() => renewBuildings()}>
        <UnpaidBanner />
        <Buildings onAdd={mayCreate ? addBuilding : undefined} />
      </PullToRefresh>
    </AppPinnedHeaderPage>
  );
}

/**
 * The value is looked at before the error, so a list that is already held stays on the screen even
 * if an error stands beside it. The error panel is only for having nothing to show.
 */
function Buildings({ onAdd }: { onAdd: (() => void) | undefined }) {
  const t = useTexts();
  const { value: buildings, error } = useAtomValue(buildingsProvider);
  // No list and no error means that the answer is still awaited. An empty array is truthy and
  // passes on to the check for an empty list.
  if (!buildings) {
    if (!error) return <LoadingSkeleton padding="none" />;
    return (
      <ErrorStateView
        kind={error.kind === 'network' ? 'network' : 'server'}
        message={errorMessageOf(t, error)}
        onRetry={() => void appStore().set(buildingsProvider, 'now')}
        title={t('بارگذاری ساختمان‌ها انجام نشد', 'Could not load buildings', 'تعذّر تحميل المباني')}
      />
    );
  }
  // Without onAdd the button label is undefined as well, and the title changes from an invitation
  // to a plain statement, so nobody is asked to do what they have no right to.
  if (buildings.length === 0) {
    return (
      <TourTarget stepKey="building.cta.create">
        <EmptyStateView
          actionLabel={onAdd && t('آره، بریم', 'Yes, let’s go', 'نعم، هيا')}
          guideLabel={t(...words.howItWorks)}
          icon="apartment"
          message={t(
            'مدیریت شارژ و هزینه‌ی مشترک ساختمان.',
            'Manage shared building charges and expenses.',
            'إدارة رسوم ونفقات المبنى المشتركة.',
          )}
          onAction={onAdd}
          onGuide={() => void pushRoute('/app/guide/buildings')}
          title={
            onAdd
              ? t('می‌خوای اولین ساختمانت رو ثبت کنی؟', 'Want to add your first building?', 'هل تريد إضافة مبناك الأول؟')
              : t('ساختمانی ثبت نشده', 'No buildings yet', 'لا توجد مبانٍ بعد')
          }
        />
      </TourTarget>
    );
  }
  // Only the first row carries the step key, so the tour has a single row to point at, however
  // long the list is.
  return buildings.map((building, index) => (
    <TourTarget key={building.id} stepKey={index === 0 ? 'building.page.row' : undefined}>
      <BuildingRow building={building} />
    </TourTarget>
  ));
}
