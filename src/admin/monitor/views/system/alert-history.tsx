/*
 * Shows the alerts of the past days in two lists, open and resolved, followed by the versions
 * released in that time. One report brings all three lists. Each list has its own section, which
 * is left out when empty, and a single notice stands in when all are. Whether an alert counts as
 * open is decided by the list it came in and handed down to its row, where it sets the colour and
 * the wording of the time.
 */
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { ReportView } from '../../../common/index.ts';
import { alertKind } from '../../logic/alert-kinds.ts';
import { isCritical } from '../../logic/live.ts';
import type { Episode } from '../../logic/reports.ts';
import { agoText, durationText } from '../../logic/texts.ts';
import { alertHistoryOf } from '../../store/reports.ts';
import { Nothing, Row, Rows } from '../pieces.tsx';
import { useWriting } from '../writing.ts';

/**
 * The card's subtitle spells out 7 in three languages instead of reading this value, so both must
 * be changed together.
 */
const days = 7;
/**
 * Cuts the resolved alerts, and the next constant the releases, from the front of their lists, so
 * the order in the report decides which are seen. Open alerts are not cut.
 */
const mostResolved = 15;
const mostDeploys = 8;

/** The alerts of the week beside the versions that came out: one may have brought the other. */
export function AlertHistoryCard() {
  const writing = useWriting();
  const { t } = writing;
  const title = t('تاریخچه‌ی هشدارها', 'Past alerts', 'التنبيهات السابقة');
  return (
    <TitledCard accentIcon icon="history" subtitle={t('۷ روز اخیر', 'Last 7 days', 'آخر 7 أيام')} title={title}>
      <ReportView report={alertHistoryOf(days)} title={title}>
        {({ open, recent, deploys }) =>
          open.length + recent.length + deploys.length === 0 ? (
            <Nothing />
          ) : (
            <div className="flex flex-col gap-14">
              {open.length > 0 && (
                <Episodes episodes={open} isOpen title={t('هنوز فعال', 'Still active', 'ما زالت نشطة')} />
              )}
              {recent.length > 0 && (
                <Episodes episodes={recent.slice(0, mostResolved)} title={t('رفع‌شده', 'Resolved', 'انتهت')} />
              )}
              {deploys.length > 0 && (
                <section>
                  <PartHeading>{t('انتشارها', 'Releases', 'الإصدارات')}</PartHeading>
                  <Rows>
                    {deploys.slice(0, mostDeploys).map(({ version, at }) => (
                      <Row
                        key={version}
                        title={t(`نسخه‌ی ${version}`, `Version ${version}`, `الإصدار ${version}`)}
                        trailing={at && <span className="text-caption text-text-muted">{agoText(at, writing)}</span>}
                      />
                    ))}
                  </Rows>
                </section>
              )}
            </div>
          )
        }
      </ReportView>
    </TitledCard>
  );
}

function Episodes({
  title,
  episodes,
  isOpen = false,
}: {
  title: string;
  episodes: readonly Episode[];
  isOpen?: boolean;
}) {
  // The key joins the alert's own key with its opening time, since the same alert can open more
  // than once in the period and its episodes must stay distinct for React.
  return (
    <section>
      <PartHeading>{title}</PartHeading>
      <Rows>
        {episodes.map((episode) => (
          <EpisodeRow episode={episode} isOpen={isOpen} key={`${episode.key} ${episode.openedAt}`} />
        ))}
      </Rows>
    </section>
  );
}

function EpisodeRow({ episode, isOpen }: { episode: Episode; isOpen: boolean }) {
  const writing = useWriting();
  const { t } = writing;
  const { kind, message, openedAt, closedByRestart, durationSeconds, peakValue } = episode;
  // The kind supplies both the icon and the function that writes the peak, so the row needn't know
  // the unit of the value.
  const { icon, write } = alertKind(kind);
  // Severity colours only alerts that are still open; resolved ones are muted however grave they
  // were.
  const tone = isOpen ? (isCritical(episode) ? 'danger' : 'warning') : 'textMuted';
  // A missing duration is taken as 0 so that durationText gets a number. The result is used only
  // for an alert that ended without a restart.
  const [since, lasted] = [agoText(openedAt, writing), durationText(durationSeconds ?? 0, writing)];
  // A missing or zero peak gives an empty text, which the filter below removes from the detail.
  const worst = peakValue ? write(peakValue, writing) : '';
  // The order of the checks matters: an open alert tells only since when, and one closed by a
  // restart has no known end, so no duration may be claimed for it. Just the remaining ones tell
  // both when they opened and how long they lasted.
  const time = isOpen
    ? t(`از ${since}`, `since ${since}`, `منذ ${since}`)
    : closedByRestart
      ? t(
          'پایانش نامعلوم: سرور از نو شروع کرد',
          'end unknown: the server restarted',
          'نهايتها غير معروفة: أُعيد تشغيل الخادم',
        )
      : `${since} • ${t(`${lasted} طول کشید`, `lasted ${lasted}`, `دام ${lasted}`)}`;
  // Empty parts are dropped before joining, so without a worst value no loose bullet trails the
  // time.
  return (
    <Row
      detail={[time, worst && t(`بدترین مقدار ${worst}`, `at worst ${worst}`, `أسوأ قيمة ${worst}`)]
        .filter(Boolean)
        .join(' • ')}
      leading={<Icon color={readableColorOf(tone)} name={icon} size={16} />}
      title={message}
    />
  );
}
