// The alerts on home: what is met now first.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { isTriggered } from '#core/model/alerts/condition.ts';
import { watchedText } from '#core/model/alerts/wording.ts';
import type { Hoshdar } from '#core/model/records/hoshdar.ts';
import { type HomeCardProps, pushRoute } from '#core/navigation/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { EmptyCardRow } from '#core/ui/cards/empty-card-row.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { PagedRows } from '#core/ui/motion/switchers.tsx';
import { alertTitle } from '../logic/alert-list.ts';
import { activeAlertsProvider } from '../store/alerts.ts';
import { watchedNameProvider } from '../store/references.tsx';
import { lookOf, stateOf } from './looks.ts';
import { openAlertForm } from './open.tsx';
import { SourceTile } from './source-tile.tsx';
import { newAlertText } from './texts.ts';

const openPage = () => void pushRoute('/app/hoshdar');

/**
 * Chooses between four faces: a placeholder, an invitation to make an alert, the single line of a
 * small card, or the rows of a larger one. The two components at the end count on getting at least
 * one alert.
 */
export function AlertsHomeCard({ card }: HomeCardProps) {
  const t = useTexts();
  const alerts = useAtomValue(activeAlertsProvider);
  // A list that has not arrived is kept apart from an empty one. Without this step somebody who
  // has alerts could be told for a moment that there are none. The height follows the size of the
  // card.
  if (!alerts) return <SkeletonBar height={card.size === 'small' ? 82 : 150} radius={16} />;
  if (alerts.length === 0) {
    return (
      <EmptyCardRow
        action={newAlertText(t)}
        icon="add_alert"
        onPress={() => void openAlertForm()}
        text={t('هشدار فعالی نداری', 'You have no active alerts', 'لا توجد تنبيهات نشطة')}
      />
    );
  }
  return card.size === 'small' ? <MostTelling alerts={alerts} /> : <AlertList alerts={alerts} />;
}

/**
 * Sums the alerts up in one headline and shows the first of them below it. Nothing is sorted here,
 * so which alert is shown depends on the order in which `activeAlertsProvider` gives them.
 */
function MostTelling({ alerts }: { alerts: readonly Hoshdar[] }) {
  const t = useTexts();
  const nameOf = useAtomValue(watchedNameProvider);
  // The `!` holds because AlertsHomeCard returns before this for an empty list. Another caller
  // would have to check that too.
  const first = alerts[0]!;
  // Alerts that are met take over the headline. Of five alerts with two met it reads "2 alerts
  // triggered"; with none met it reads "5 active alerts". The tile and the caption describe
  // `first` in both cases.
  const met = alerts.filter(isTriggered).length;
  const count = alerts.length;
  return (
    <AppCard onPress={openPage}>
      <div className="flex items-center gap-12">
        <SourceTile source={first.manba} />
        <div className="flex whole-words flex-col gap-2">
          <span className="text-body font-bold">
            {met > 0
              ? t(
                  `${met} هشدار برقرار است`,
                  `${met} ${met === 1 ? 'alert' : 'alerts'} triggered`,
                  `التنبيهات المتحققة: ${met}`,
                )
              : t(
                  `${count} هشدار فعال`,
                  `${count} active ${count === 1 ? 'alert' : 'alerts'}`,
                  `التنبيهات النشطة: ${count}`,
                )}
          </span>
          <span className="line-clamp-2 text-caption text-text-muted">
            <bdi>{alertTitle(t, first)}</bdi> · <bdi>{watchedText(t, first.manba, nameOf(first))}</bdi>
          </span>
        </div>
      </div>
    </AppCard>
  );
}

/**
 * A longer list is cut, not summed up: of six alerts the first four are shown, and a press on a
 * row leads to the page with the alerts.
 */
const mostRows = 4;

/**
 * This card has no press of its own, unlike the small one, since each row is a button already.
 */
function AlertList({ alerts }: { alerts: readonly Hoshdar[] }) {
  return (
    <AppCard>
      <PagedRows>
        {alerts.slice(0, mostRows).map((alert) => (
          <Row alert={alert} key={alert.id} />
        ))}
      </PagedRows>
    </AppCard>
  );
}

function Row({ alert }: { alert: Hoshdar }) {
  const t = useTexts();
  // The provider holds a function that finds the name for an alert. Reading it through the hook
  // draws the row again when that function is replaced, such as when names arrive later.
  const name = useAtomValue(watchedNameProvider)(alert);
  const { icon, color } = lookOf(alert.manba);
  const state = stateOf(alert);
  return (
    <Button className="flex w-full flex-wrap items-center gap-x-8 gap-y-4 text-start" onPress={openPage}>
      <Icon color={color} name={icon} size={16} />
      <span className="whole-words basis-[7rem]">
        <span className="line-clamp-2 text-body font-bold">{alertTitle(t, alert)}</span>
        <span className="line-clamp-2 text-caption text-text-muted">{watchedText(t, alert.manba, name)}</span>
      </span>
      <StatusChip icon={state.icon} label={t(...state.label)} variant={state.variant} />
    </Button>
  );
}
