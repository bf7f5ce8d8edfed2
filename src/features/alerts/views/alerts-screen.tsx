// The alerts of a person: how many are met now, and each with what it waits for.
import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { permissionSetProvider } from '#core/auth/index.ts';
import { FirstFetch } from '#core/live/first-fetch-view.tsx';
import { isTriggered } from '#core/model/alerts/condition.ts';
import { formatNumber } from '#core/model/format.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Hoshdar } from '#core/model/records/hoshdar.ts';
import { words } from '#core/model/words.ts';
import { pushRoute, useOrder } from '#core/navigation/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { usePageAction } from '#core/ui/buttons/page-action-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { guideToolbarAction } from '#core/ui/pages/header-actions.tsx';
import { AppPinnedHeaderPage, type PageSearch } from '#core/ui/pages/pinned-header-page.tsx';
import { SyncedContent } from '#features/sync-centre/index.ts';
import { draftIn } from '../logic/alert-form.ts';
import { type AlertFilter, alertFilters, alertsIn, findAlerts, searchedFrom } from '../logic/alert-list.ts';
import { alertsProvider } from '../store/alerts.ts';
import { celebrateGoodNews } from '../store/celebration.ts';
import { moneyScale } from '../store/changes.ts';
import { watchedNameProvider } from '../store/references.tsx';
import { AlertRow } from './alert-row.tsx';
import { metText, waitingText } from './looks.ts';
import { openAlertForm } from './open.tsx';
import { suggestAlerts } from './suggest.tsx';
import { alertsText, newAlertText, noMatchText } from './texts.ts';

/**
 * Typed as a full record, so a new filter without its text fails the type check. The same texts
 * name the segments and the filter shown in the header.
 */
const filterTexts: Readonly<Record<AlertFilter, TextTriple>> = {
  all: words.all,
  triggered: metText,
  waiting: waitingText,
  off: ['خاموش', 'Off', 'متوقف'],
};

/**
 * Takes no arguments on purpose of its callers: whatever a press handler is given is not passed on
 * to openAlertForm as options.
 */
const addAlert = () => void openAlertForm();

/**
 * Holds the filter and the search text for the whole page, because the header changes one and the
 * list changes the other, while the list below needs both.
 */
export function AlertsScreen() {
  const t = useTexts();
  const header = useRef<PageSearch>(null);
  const alerts = useAtomValue(alertsProvider);
  const mayCreate = useAtomValue(permissionSetProvider).allows('hoshdar_create');
  const [filter, setFilter] = useState<AlertFilter>('all');
  const [search, setSearch] = useState('');
  usePageAction(mayCreate ? { primary: { icon: 'add', label: newAlertText(t), onPress: addAlert } } : undefined);
  // Two kinds of order can reach this page, and both depend on the right to create. The value '1'
  // of 'watch' opens the suggestions, and other values do nothing. The second kind opens the form
  // with a draft read from its four keys.
  useOrder(['watch'], mayCreate, (order) => (order.get('watch') === '1' ? void suggestAlerts() : undefined));
  useOrder(['new', 'of', 'when', 'at'], mayCreate, (order) => void openAlertForm({ draft: draftIn(order) }));
  // Runs after the first render and whenever the list is replaced, also while it is still
  // undefined. The arrow hands back what celebrateGoodNews returns, and React would take a
  // returned function as the cleanup, so its result matters here.
  useEffect(() => celebrateGoodNews(alerts), [alerts]);
  // Resets the filter directly, but the search text just through the header: search changes solely
  // by onSearchChanged, so the header stays the one owner of what is typed. It serves both the
  // header's clearing of filters and the empty result in the list.
  const startOver = () => {
    header.current?.closeSearch();
    setFilter('all');
  };
  const suggestions = {
    icon: 'auto_awesome',
    label: t('هشدار پیشنهادی', 'Suggested alerts', 'تنبيهات مقترحة'),
    onPress: () => void suggestAlerts(),
  } as const;
  // An undefined list and an empty one both lead to FirstFetch, but just the undefined one is
  // passed as loading; an empty list has been read and can show the invitation to add an alert.
  // The search hint is given from searchedFrom alerts on, counting an unread list as 0. The filter
  // label is left out for 'all', which narrows nothing.
  return (
    <AppPinnedHeaderPage
      actions={[...(mayCreate ? [suggestions] : []), guideToolbarAction(t, 'hoshdar')]}
      filterLabels={filter === 'all' ? [] : [t(...filterTexts[filter])]}
      maxVisibleActions={2}
      onClearFilters={startOver}
      onSearchChanged={setSearch}
      ref={header}
      searchHint={
        (alerts?.length ?? 0) >= searchedFrom
          ? t('جست‌وجو در هشدارها', 'Search alerts', 'البحث في التنبيهات')
          : undefined
      }
      title={alertsText(t)}
    >
      <SyncedContent>
        {alerts?.length ? (
          <Alerts alerts={alerts} filter={filter} onFilter={setFilter} onStartOver={startOver} search={search} />
        ) : (
          <FirstFetch loading={!alerts}>
            <EmptyStateView
              actionLabel={mayCreate ? newAlertText(t) : undefined}
              guideLabel={t(...words.howItWorks)}
              icon="notifications_active"
              message={t(
                'بگو کِی خبرت کنیم: وقتی دلار به عددت رسید یا موجودی‌ات کم شد.',
                'Tell us when to ping you: when the dollar hits your number, or your balance runs low.',
                'أخبرنا متى ننبّهك: عندما يبلغ الدولار رقمك أو ينخفض رصيدك.',
              )}
              onAction={addAlert}
              onGuide={() => void pushRoute('/app/guide/hoshdar')}
              title={t('هنوز هشداری نداری', 'No alerts yet', 'لا توجد تنبيهات بعد')}
            />
          </FirstFetch>
        )}
      </SyncedContent>
    </AppPinnedHeaderPage>
  );
}

interface AlertsProps {
  alerts: readonly Hoshdar[];
  filter: AlertFilter;
  search: string;
  onFilter: (filter: AlertFilter) => void;
  onStartOver: () => void;
}

/**
 * Gets the full list and narrows it here, because the summary and the counts on the segments need
 * the alerts that the filter hides.
 */
function Alerts({ alerts, filter, search, onFilter, onStartOver }: AlertsProps) {
  const t = useTexts();
  const language = useLanguage();
  const nameOf = useAtomValue(watchedNameProvider);
  // The filter is applied first and the search runs within its result. The counts on the segments
  // are taken from the full list instead, so they don't move while typing. With 8 alerts of which
  // 3 are off, a search that finds 1 under 'off' shows one row, and the segment still says 3.
  const found = findAlerts(alertsIn(alerts, filter), search, { t, nameOf, scale: moneyScale() });
  return (
    <div className="flex flex-col gap-14">
      <Summary alerts={alerts} />
      <SegmentedFilter
        expand={false}
        onChanged={onFilter}
        segments={alertFilters.map((key) => ({
          key,
          label: t(...filterTexts[key]),
          count: formatNumber(alertsIn(alerts, key).length, { language }),
        }))}
        selectedKey={filter}
      />
      {found.length > 0 ? (
        <div>
          {found.map((alert) => (
            <AlertRow alert={alert} key={alert.id} onPress={() => void openAlertForm({ alert })} />
          ))}
        </div>
      ) : (
        <EmptyStateView
          actionLabel={t(...words.clearFilters)}
          icon="search_off"
          message={t(
            'جست‌وجو یا فیلترها را تغییر دهید.',
            'Try changing the search or filters.',
            'جرّب تغيير البحث أو عوامل التصفية.',
          )}
          onAction={onStartOver}
          title={noMatchText(t)}
        />
      )}
    </div>
  );
}

/**
 * The two numbers are counted separately, both over the full list: active goes by faal, met by
 * isTriggered. With 5 alerts, 3 switched on and 1 triggered, the card shows 3 and "1 currently
 * met". When met is 0 the quiet text and the check mark appear, whatever the active count is.
 */
function Summary({ alerts }: { alerts: readonly Hoshdar[] }) {
  const t = useTexts();
  const language = useLanguage();
  const active = alerts.filter(({ faal }) => faal).length;
  const met = alerts.filter(isTriggered).length;
  return (
    <AppCard>
      <p className="text-caption text-text-muted">{t('هشدارهای فعال', 'Active alerts', 'التنبيهات النشطة')}</p>
      <p className="text-headline font-black">{formatNumber(active, { language })}</p>
      <p className="flex items-center gap-6 pt-4 text-caption text-text-secondary">
        <Icon
          className={met > 0 ? 'text-warning' : 'text-success'}
          name={met > 0 ? 'notifications_active' : 'check_circle'}
          size={16}
        />
        {met > 0
          ? t(`${met} مورد همین حالا برقرار است`, `${met} currently met`, `${met} متحقق الآن`)
          : t('همه‌چیز آرام است', 'All quiet', 'كل شيء هادئ')}
      </p>
    </AppCard>
  );
}
