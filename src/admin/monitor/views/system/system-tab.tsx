// The machine on which the server runs, and what it keeps.
import { useAtomValue } from 'jotai';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { colorOf, readableColorOf } from '#core/ui/theme/palette.ts';
import { FigureTile, TileGrid } from '../../../common/index.ts';
import { bytesText, countText, msText, percentText, toneOf, uptimeText } from '../../logic/texts.ts';
import { liveProvider } from '../../store/live.ts';
import { gauges, useNoHostFigures } from '../overview/figures.tsx';
import { Meter, Nothing } from '../pieces.tsx';
import { useWriting } from '../writing.ts';
import { AlertHistoryCard } from './alert-history.tsx';
import { DailyCard } from './daily.tsx';
import { LogsCard } from './logs-card.tsx';
import { SettingsCard } from './settings-card.tsx';
import { StorageCard } from './storage.tsx';
import { TrendCard } from './trend.tsx';

/**
 * Cores, Machine and Process assert that the live status is there and would throw while it is
 * null, so this tab must be drawn only once a first status has come. The cards below them bring
 * their own data.
 */
export const SystemTab = () => (
  <>
    <Cores />
    <Machine />
    <Process />
    <StorageCard />
    <AlertHistoryCard />
    <TrendCard />
    <DailyCard />
    <SettingsCard />
    <LogsCard />
  </>
);

/**
 * Left to right even in Persian and Arabic, so that the cores keep their counting order. Their
 * numbers start at 0, as they are the places in the list.
 */
function Cores() {
  const writing = useWriting();
  const { t } = writing;
  const { cpuPerCore } = useAtomValue(liveProvider).status!.host;
  // Without figures per core the whole card is left out, heading included.
  if (cpuPerCore.length === 0) return null;
  return (
    <TitledCard accentIcon icon="developer_board" title={t('هسته‌های پردازنده', 'Processor cores', 'أنوية المعالج')}>
      <div className="grid grid-cols-4 gap-10" dir="ltr">
        {cpuPerCore.map((percent, core) => {
          // The tone comes from the percentage with the limits 70 and 90, while the track takes a
          // fraction: 85 percent is drawn as 0.85.
          const tone = toneOf(percent, 70, 90);
          return (
            // biome-ignore lint/suspicious/noArrayIndexKey: a core is its place
            <div key={core}>
              <p className="text-caption font-black" style={{ color: readableColorOf(tone) }}>
                {percentText(percent, writing)}
              </p>
              <ProgressTrack color={colorOf(tone)} height={6} value={percent / 100} />
              <p className="pt-2 text-label-small text-text-muted">#{countText(core, writing)}</p>
            </div>
          );
        })}
      </div>
    </TitledCard>
  );
}

/**
 * Goes through the shared list of gauges, each of which brings its own label, limits and detail,
 * so a gauge added there appears here without a change.
 */
function Machine() {
  const writing = useWriting();
  const { t } = writing;
  const { host } = useAtomValue(liveProvider).status!;
  const noFigures = useNoHostFigures();
  // Filters and pairs in one step: a gauge without a value gives an empty list and vanishes, and
  // the others keep their value, so it is not read twice. A value of 0 stays.
  const known = gauges.flatMap((gauge) => {
    const value = gauge.value(host);
    return value === null ? [] : [{ gauge, value }];
  });
  // When the server says that it has no host metrics, the message is shown even if some gauge
  // gives a value. The same message stands in when all gauges are null.
  return (
    <TitledCard accentIcon icon="dns" title={t('سلامت سرور', 'Health of the machine', 'صحة الجهاز')}>
      {!host.hostMetricsAvailable || known.length === 0 ? (
        <Nothing>{noFigures}</Nothing>
      ) : (
        <div className="flex flex-col gap-12">
          {known.map(({ gauge, value }) => (
            <Meter
              fraction={value / 100}
              key={gauge.kind}
              label={t(...gauge.label)}
              tone={toneOf(value, ...gauge.limits)}
              value={[percentText(value, writing), gauge.detail(host, writing)].filter(Boolean).join(' • ')}
            />
          ))}
        </div>
      )}
    </TitledCard>
  );
}

/** What the server does not measure has no tile. */
function Process() {
  // Every figure is turned into text first, and an empty text means that it was not measured. The
  // list is therefore fixed, and leaving out tiles is decided in one place at the end.
  const writing = useWriting();
  const { t } = writing;
  const { host, uptimeSeconds, version } = useAtomValue(liveProvider).status!;
  // Only null becomes empty; 0 is turned into text like any other count, so a server with no
  // waiting locks still shows that tile.
  const count = (value: number | null) => (value === null ? '' : countText(value, writing));
  // Comes in seconds while msText takes milliseconds, hence the factor below: 1.5 becomes 1500.
  const seconds = host.dbLongestQuerySeconds;
  // Each entry is icon, title, value and, if wanted, whether the figure is a cause for concern.
  // Only the waiting locks set the last one: null and 0 give false, 2 gives true. The version is
  // the same in all three languages.
  const tiles: readonly (readonly [IconName, string, string, boolean?])[] = [
    ['memory', t('حافظه‌ی heap', 'Heap memory', 'ذاكرة heap'), bytesText(host.heapAllocBytes, writing)],
    ['lan', t('منابع باز', 'Open resources', 'الموارد المفتوحة'), count(host.goroutines)],
    ['pause', t('مکث GC', 'GC pause', 'توقف GC'), msText(host.gcPauseMs, writing)],
    [
      'lock_outline',
      t('قفل‌های منتظر', 'Waiting locks', 'أقفال منتظرة'),
      count(host.dbWaitingLocks),
      !!host.dbWaitingLocks,
    ],
    [
      'hourglass_bottom',
      t('طولانی‌ترین پرس‌وجو', 'Longest query', 'أطول استعلام'),
      seconds === null ? '' : msText(seconds * 1000, writing),
    ],
    ['storage', t('پرس‌وجوهای فعال', 'Active queries', 'الاستعلامات النشطة'), count(host.dbActiveQueries)],
    ['schedule', t('روشن', 'Up', 'يعمل'), uptimeText(uptimeSeconds, writing)],
    ['sell', t('نسخه', 'Version', 'الإصدار'), t(version, version, version)],
  ];
  // An empty value ends the expression as an empty string, for which React draws nothing. The
  // title is the key, so two tiles must not share one. Entries without the fourth place count as
  // not busy and get no tone.
  return (
    <TitledCard accentIcon icon="terminal" title={t('برنامه‌ی سرور', 'The server’s process', 'برنامج الخادم')}>
      <TileGrid>
        {tiles.map(
          ([icon, title, value, isBusy = false]) =>
            value && (
              <FigureTile
                icon={icon}
                judged={isBusy}
                key={title}
                title={title}
                tone={isBusy ? 'warning' : undefined}
                value={value}
              />
            ),
        )}
      </TileGrid>
    </TitledCard>
  );
}
