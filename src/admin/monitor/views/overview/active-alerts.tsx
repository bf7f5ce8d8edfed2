/*
 * Draws the alerts held in the live state, or one calm card when there are none. ActiveAlerts
 * reads the list from liveProvider, puts the critical ones first and gives each to an AlertRow.
 * The row looks up its kind with alertKind, which supplies the icon, the explanation and the way
 * to write figures, and a press hands the same texts to explain. Nothing is stored here, so the
 * card changes whenever the live state does.
 */
import { useAtomValue } from 'jotai';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { alertKind } from '../../logic/alert-kinds.ts';
import { isCritical } from '../../logic/live.ts';
import type { Alert } from '../../logic/reports.ts';
import { clockText } from '../../logic/texts.ts';
import { liveProvider } from '../../store/live.ts';
import { explain } from '../explain.tsx';
import { useWriting } from '../writing.ts';

/** What is out of order now, the gravest first. */
export function ActiveAlerts() {
  const { t } = useWriting();
  const { alerts } = useAtomValue(liveProvider);
  // This return stands after the hooks, so their number stays the same when the list goes from
  // empty to filled.
  if (alerts.length === 0) {
    return (
      <AppCard raised={false}>
        <div className="flex items-center gap-12">
          <IconTile icon="health_and_safety" size={36} tone="success" />
          <div className="whole-words">
            <p className="text-body font-bold text-success">{t('هشداری نیست', 'No alerts', 'لا تنبيهات')}</p>
            <p className="text-caption text-text-muted">
              {t(
                'نرخ خطا، تأخیر، پردازنده، حافظه، دیسک و کارهای پس‌زمینه پایش می‌شوند و همه زیر آستانه‌اند.',
                'Error rate, latency, processor, memory, disk and background jobs are watched, and all are below their thresholds.',
                'نسبة الخطأ والتأخير والمعالج والذاكرة والقرص ومهام الخلفية تحت المراقبة، وكلها دون حدودها.',
              )}
            </p>
          </div>
        </div>
      </AppCard>
    );
  }
  // toSorted copies; sorting in place would alter the array that the shared state holds. The
  // booleans count as 1 and 0, and the sort is stable, so alerts of equal gravity keep their
  // incoming order: warning A, critical B, warning C become B, A, C.
  const sorted = alerts.toSorted((a, b) => Number(isCritical(b)) - Number(isCritical(a)));
  return (
    <TitledCard accentIcon icon="warning_amber" title={t('هشدارهای فعال', 'Active alerts', 'التنبيهات النشطة')}>
      <div className="flex flex-col gap-8">
        {sorted.map((alert) => (
          <AlertRow alert={alert} key={alert.key} />
        ))}
      </div>
    </TitledCard>
  );
}

function AlertRow({ alert }: { alert: Alert }) {
  const writing = useWriting();
  const { t } = writing;
  const kind = alertKind(alert.kind);
  const tone = isCritical(alert) ? 'danger' : 'warning';
  const value = kind.write(alert.value, writing);
  // A threshold of 0 or less counts as none. The empty text then drops out of the facts line and
  // becomes undefined for explain.
  const threshold = alert.threshold > 0 ? kind.write(alert.threshold, writing) : '';
  const since = clockText(alert.since, writing);
  // Each entry is either a sentence or an empty text, and the filter before the join removes the
  // empty ones. With no start time and a threshold given, the line holds the threshold alone, with
  // no stray bullet.
  const facts = [
    since && t(`از ${since}`, `since ${since}`, `منذ ${since}`),
    threshold && t(`آستانه ${threshold}`, `alert from ${threshold}`, `الحد ${threshold}`),
  ];
  return (
    <AppCard
      onPress={() =>
        explain({
          icon: kind.icon,
          title: alert.message,
          value,
          tone,
          meaning: t(...kind.meaning),
          hint: kind.hint && t(...kind.hint),
          threshold: threshold || undefined,
        })
      }
      padding="px-12 py-11"
      raised={false}
      variant={tone}
    >
      <div className="flex items-center gap-10">
        <Icon color={readableColorOf(tone)} name={kind.icon} size={18} />
        <div className="whole-words">
          <p className="text-body font-bold" style={{ color: readableColorOf(tone) }}>
            {alert.message}
          </p>
          <p className="text-caption text-text-secondary">{facts.filter(Boolean).join(' • ')}</p>
        </div>
        <bdi className="font-black" style={{ color: readableColorOf(tone) }}>
          {value}
        </bdi>
      </div>
    </AppCard>
  );
}
