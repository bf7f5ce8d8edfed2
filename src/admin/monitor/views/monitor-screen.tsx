// How the server fares right now, and what to look at when it doesn’t.
import { useAtomValue } from 'jotai';
import { type ComponentType, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PullToRefresh } from '#core/ui/lists/pull-to-refresh.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import { NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { guideToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { BelowHeader } from '#core/ui/pages/page-top-bar.tsx';
import { StaffPage } from '../../common/index.ts';
import { isCritical } from '../logic/live.ts';
import { liveErrorProvider, liveProvider, refreshLive } from '../store/live.ts';
import { pulledProvider } from '../store/reports.ts';
import { ApiTab } from './api/api-tab.tsx';
import { BackgroundTab } from './background/background-tab.tsx';
import { useBackgroundProblems, useOpenProblems } from './badges.ts';
import { ErrorsTab } from './errors/errors-tab.tsx';
import { showExportMenu } from './export-menu.tsx';
import { LiveTab } from './live/live-tab.tsx';
import { OverviewTab } from './overview/overview-tab.tsx';
import { TonePill } from './pieces.tsx';
import { ServicesTab } from './services/services-tab.tsx';
import { SystemTab } from './system/system-tab.tsx';
import { OpenTab, type TabKey, tabKeys, tabs } from './tabs.ts';
import { liveNews, useFollowedServer, useVerdict } from './use-live.ts';
import { UsersTab } from './users/users-tab.tsx';

/**
 * Typed as a full Record, so a new TabKey doesn't compile until it has a view here. The order of
 * entries carries no meaning: the bar takes its order from tabKeys. Views get no props and read
 * what they need themselves.
 */
const views: Readonly<Record<TabKey, ComponentType>> = {
  overview: OverviewTab,
  errors: ErrorsTab,
  background: BackgroundTab,
  services: ServicesTab,
  live: LiveTab,
  api: ApiTab,
  users: UsersTab,
  system: SystemTab,
};

/**
 * Renews both sources behind the tabs: the counter for what hangs on pulledProvider, refreshLive
 * for the live state. The promise settles with refreshLive alone, so nothing here waits for work
 * the counter sets off. The pull gesture and the retry button share this path.
 */
async function refresh() {
  // Counts up instead of setting a flag because an atom tells its readers only of a changed value:
  // 0, 1, 2 are each news, a second true would not be.
  appStore().set(pulledProvider, (times) => times + 1);
  await refreshLive(liveNews);
}

/**
 * Status is tested before error, so once a status is there a later error leaves the open tab
 * standing; the error panel shows only while there is no status, and the skeleton while there is
 * neither. The overview's parts read `status!` and rely on this test: drawn outside it, they would
 * throw on a missing status.
 */
export function MonitorScreen() {
  // Called for its effect alone, and here instead of in a tab, so that changing tabs doesn't end
  // it.
  useFollowedServer();
  const t = useTexts();
  // Changed from two places: the tab bar, and any view that asks through OpenTab. Each new mount
  // of the screen begins at the overview.
  const [tab, setTab] = useState<TabKey>('overview');
  const { status } = useAtomValue(liveProvider);
  const error = useAtomValue(liveErrorProvider);
  // The capital matters: JSX takes a lower-case name for an HTML tag, not for a component held in
  // a variable.
  const View = views[tab];
  return (
    <StaffPage
      actions={[
        {
          icon: 'ios_share',
          label: t('خروجی گزارش', 'Export a report', 'تصدير تقرير'),
          onPress: () => void showExportMenu(),
        },
        guideToolbarAction(t, 'monitoring'),
      ]}
      maxVisibleActions={2}
    >
      <StateOfLine />
      <BelowHeader>
        <TabBar onChanged={setTab} selected={tab} />
      </BelowHeader>
      <PullToRefresh onRefresh={refresh}>
        <div className="flex flex-col gap-14 pt-12">
          {status ? (
            <OpenTab value={setTab}>
              <View key={tab} />
            </OpenTab>
          ) : error ? (
            <NoAnswer error={error} onRetry={() => void refresh()} />
          ) : (
            <LoadingSkeleton padding="none" />
          )}
        </div>
      </PullToRefresh>
    </StaffPage>
  );
}

function TabBar({ selected, onChanged }: { selected: TabKey; onChanged: (key: TabKey) => void }) {
  const t = useTexts();
  const { alerts } = useAtomValue(liveProvider);
  // Two hooks run inside this literal, so it has to be built on every render and can't move into
  // the map below or behind a condition. An unknown count becomes 0 and so shows no badge. Two
  // alerts of which one is critical give a count of 2 in the danger tone.
  const counts: Readonly<Partial<Record<TabKey, { count: number; countTone: 'danger' | 'warning' }>>> = {
    overview: { count: alerts.length, countTone: alerts.some(isCritical) ? 'danger' : 'warning' },
    errors: { count: useOpenProblems() ?? 0, countTone: 'danger' },
    background: { count: useBackgroundProblems() ?? 0, countTone: 'warning' },
  };
  return (
    <SegmentedFilter
      expand={false}
      label={t('بخش پایش', 'Part of the monitor', 'قسم المراقبة')}
      onChanged={onChanged}
      segments={tabKeys.map((key) => {
        const { icon, label } = tabs[key];
        const badge = counts[key];
        // A count of 0 adds no badge fields at all, so a quiet tab looks the same as one that
        // never counts.
        return { key, icon, label: t(...label), ...(badge && badge.count > 0 ? badge : {}) };
      })}
      selectedKey={selected}
    />
  );
}

/** Whether the figures are those of this moment, and what this person is not shown. */
function StateOfLine() {
  const t = useTexts();
  // Decides only whether the pill about hidden addresses is drawn; nothing is masked here.
  const seesAddresses = useAtomValue(permissionSetProvider).allows('monitor_view_pii');
  const { line, level } = useVerdict();
  // The first match wins, and the line is asked before the level: with the line disconnected and
  // the level stale, the pill says disconnected. "Live" is what remains when the line is neither
  // down nor connecting and the level isn't stale, so it can stand beside critical alerts.
  const [tone, text] =
    line === 'disconnected'
      ? (['danger', t('قطع', 'Disconnected', 'غير متصل')] as const)
      : line === 'connecting'
        ? (['warning', t('در حال اتصال…', 'Connecting…', 'جارٍ الاتصال…')] as const)
        : level === 'stale'
          ? (['warning', t('سرور ساکت است', 'The server is silent', 'الخادم صامت')] as const)
          : (['success', t('زنده', 'Live', 'مباشر')] as const);
  return (
    <div className="flex flex-wrap items-center gap-8 pb-8" role="status">
      {!seesAddresses && (
        <span className="flex items-center gap-4 rounded-full bg-neutral-soft px-8 py-3 text-label-small font-bold text-text-secondary">
          <Icon name="lock_outline" size={12} />
          {t('IP پنهان', 'IP hidden', 'IP مخفي')}
        </span>
      )}
      <TonePill tone={tone}>{text}</TonePill>
    </div>
  );
}
