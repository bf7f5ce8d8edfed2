// The figures of the moment.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import type { TextTriple } from '#core/model/language.ts';
import { percentChange } from '#core/model/percent-change.ts';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ProgressRing } from '#core/ui/charts/progress-ring.tsx';
import { Sparkline } from '#core/ui/charts/sparkline.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import type { ReadableColor } from '#core/ui/theme/palette.ts';
import { FigureTile, TileGrid } from '../../../common/index.ts';
import { alertKind } from '../../logic/alert-kinds.ts';
import type { App, Host, Presence, Vitals } from '../../logic/reports.ts';
import { bytesText, countText, msText, percentText, toneOf, unknownFigure, type Writing } from '../../logic/texts.ts';
import { liveProvider } from '../../store/live.ts';
import { vitalsOf } from '../../store/reports.ts';
import { explain } from '../explain.tsx';
import { Nothing } from '../pieces.tsx';
import { useWriting } from '../writing.ts';

/**
 * Rates may be fractions, while these tiles show whole numbers: 12.6 is written as 13.
 */
const rounded = (value: number, writing: Writing) => countText(Math.round(value), writing);

/**
 * One tile of the pulse, as data. The same figure is read from two shapes, the live status and a
 * recorded sample, and both readers must return the same unit, because one write function serves
 * the tile and the trend.
 */
interface PulseFigure {
  readonly icon: IconName;
  readonly label: TextTriple;
  readonly meaning: TextTriple;
  readonly now: (app: App, presence: Presence) => number;
  readonly past: (vitals: Vitals) => number;
  readonly tone: (value: number) => ReadableColor;
  readonly write: (value: number, writing: Writing) => string;
  readonly lowerIsBetter?: true;
}

/**
 * The order here is the order on screen. The English label also serves as the React key in Pulse,
 * so no two entries may share it.
 */
const pulse: readonly PulseFigure[] = [
  {
    icon: 'error_outline',
    label: ['نرخ خطا', 'Error rate', 'نسبة الخطأ'],
    meaning: alertKind('error_rate').meaning,
    // The rate comes as a fraction and is turned into percent: 0.034 gives 3.4, which lies between
    // the limits of 2 and 5 below. The reader for past samples scales in the same way; if only one
    // of them did, tile and trend would differ a hundredfold.
    now: ({ errorRate }) => errorRate * 100,
    past: ({ errorRate }) => errorRate * 100,
    tone: (value) => toneOf(value, 2, 5),
    write: percentText,
    lowerIsBetter: true,
  },
  {
    icon: 'timelapse',
    label: ['تأخیر p95', 'Latency p95', 'التأخير p95'],
    meaning: alertKind('latency').meaning,
    now: ({ p95Ms }) => p95Ms,
    past: ({ p95Ms }) => p95Ms,
    // These limits are in milliseconds, as both readers return them.
    tone: (value) => toneOf(value, 800, 2000),
    write: msText,
    lowerIsBetter: true,
  },
  {
    icon: 'speed',
    label: ['درخواست در دقیقه', 'Requests a minute', 'الطلبات في الدقيقة'],
    meaning: [
      'هر دقیقه چند درخواست به سرور می‌رسد. افت ناگهانی‌اش هم به‌اندازه‌ی جهشش مهم است.',
      'How many requests reach the server each minute. A sudden drop matters as much as a jump.',
      'كم طلبًا يصل إلى الخادم كل دقيقة. الهبوط المفاجئ مهم كالقفزة.',
    ],
    now: ({ reqPerMin }) => reqPerMin,
    past: ({ reqPerMin }) => reqPerMin,
    // No limits apply to traffic, so the tone is fixed and says nothing of good or bad.
    tone: () => 'info',
    write: rounded,
  },
  {
    icon: 'groups',
    label: ['کاربران آنلاین', 'Users online', 'المستخدمون المتصلون'],
    meaning: [
      'کسانی که همین لحظه اتصال زنده به سرور دارند. هر کس ممکن است با چند دستگاه آنجا باشد.',
      'Who has a live connection to the server right now. Everybody may be there with several devices.',
      'من لديهم اتصال مباشر بالخادم الآن. قد يكون لكل منهم أكثر من جهاز.',
    ],
    // The live count comes from presence, hence the unused first parameter; in a recorded sample
    // it lies beside the other figures.
    now: (_app, { onlineUsers }) => onlineUsers,
    past: ({ onlineUsers }) => onlineUsers,
    tone: () => 'primary',
    write: rounded,
  },
];

/** Of fewer samples no change can be told. */
const leastForChange = 4;
/** A change below that is none. */
const flatPercent = 5;

/**
 * Compares the two ends of the series and ignores what lies between, so the samples must run from
 * oldest to newest. Null means that no change can be told and hides the badge; 0 means that it was
 * told and found flat. From 100 to 103 over four samples is 3 percent, under flatPercent, so the
 * result is 0.
 */
function changeIn(values: readonly number[]): number | null {
  const [first, last] = [values[0], values.at(-1)];
  // The falsy test catches an empty series and also a start of 0, from which no percentage can be
  // reckoned: 0, 5, 6, 7 gives null.
  if (!first || last === undefined || values.length < leastForChange) return null;
  const change = percentChange(first, last) ?? 0;
  // The limit looks at the size and the result keeps its sign: -20 stays -20, 4.9 becomes 0, and
  // exactly 5 is kept.
  return Math.abs(change) < flatPercent ? 0 : change;
}

/**
 * Number and tone of a tile come from the live status, its badge and line from the recorded
 * samples. The live value isn't joined to the series, so the badge compares the first and last
 * sample, not the number shown above it.
 */
export function Pulse() {
  const writing = useWriting();
  const { t } = writing;
  const colors = useColors();
  const { app, presence } = useAtomValue(liveProvider).status!;
  // Until the samples arrive the list is empty: the tiles then show their live number without
  // badge or line, and the card needn't wait.
  const day = useAtomValue(vitalsOf(24)).value ?? [];
  return (
    <TitledCard
      accentIcon
      icon="monitor_heart"
      subtitle={t(
        'هر عدد را بزن تا معنی و روندش را ببینی',
        'Tap a figure to see what it means',
        'اضغط على رقم لترى معناه',
      )}
      title={t('نبض زنده', 'Live pulse', 'النبض المباشر')}
    >
      <TileGrid>
        {pulse.map(({ icon, label, meaning, now, past, tone: toneFor, write, lowerIsBetter = false }) => {
          const value = now(app, presence);
          const tone = toneFor(value);
          const values = day.map(past);
          const change = changeIn(values);
          return (
            <FigureTile
              icon={icon}
              judged
              key={label[1]}
              onPress={() =>
                explain({
                  icon,
                  title: t(...label),
                  value: write(value, writing),
                  tone,
                  meaning: t(...meaning),
                  trend: {
                    values,
                    times: day.map(({ createdAt }) => createdAt),
                    // Binds the present language, so that explain can write a point of the trend
                    // from its number alone. Inside this arrow, past is that number and hides the
                    // reader of the same name.
                    write: (past) => write(past, writing),
                  },
                })
              }
              title={t(...label)}
              tone={tone}
              value={write(value, writing)}
            >
              {change !== null && <DeltaBadge compact lowerIsBetter={lowerIsBetter} percent={change} value={value} />}
              {values.length > 1 && <Sparkline height={26} lineColor={colors[tone]} values={values} />}
            </FigureTile>
          );
        })}
      </TileGrid>
    </TitledCard>
  );
}

/**
 * One ring of the resources card, as data. The kind is also the key under which alertKind finds
 * the icon and the explanation.
 */
interface Gauge {
  readonly kind: 'cpu' | 'mem' | 'disk';
  readonly label: TextTriple;
  readonly value: (host: Host) => number | null;
  /**
   * Both in percent, in the order toneOf takes them. The second is also the threshold named in the
   * explanation, so changing it changes colour and text together.
   */
  readonly limits: readonly [warnAt: number, badAt: number];
  readonly detail: (host: Host, writing: Writing) => string | undefined;
}

export const gauges: readonly Gauge[] = [
  {
    kind: 'cpu',
    label: ['پردازنده', 'Processor', 'المعالج'],
    value: ({ cpuPercent }) => cpuPercent,
    limits: [70, 85],
    // Undefined leaves the line under the ring out. The test is for null, so a load of 0 is still
    // written. One decimal is kept: 1.26 becomes 12.6, then 13, then 1.3.
    detail: ({ load1 }, writing) => {
      if (load1 === null) return;
      const load = countText(Math.round(load1 * 10) / 10, writing);
      return writing.t(`بار سیستم ${load}`, `Load ${load}`, `الحمل ${load}`);
    },
  },
  {
    kind: 'mem',
    label: ['حافظه', 'Memory', 'الذاكرة'],
    value: ({ memPercent }) => memPercent,
    limits: [80, 90],
    // Used and total only make sense as a pair, so one missing number drops the whole line.
    detail: ({ memUsedBytes, memTotalBytes }, writing) =>
      memUsedBytes === null || memTotalBytes === null
        ? undefined
        : writing.t(
            `${bytesText(memUsedBytes, writing)} از ${bytesText(memTotalBytes, writing)}`,
            `${bytesText(memUsedBytes, writing)} of ${bytesText(memTotalBytes, writing)}`,
            `${bytesText(memUsedBytes, writing)} من ${bytesText(memTotalBytes, writing)}`,
          ),
  },
  {
    kind: 'disk',
    label: ['دیسک', 'Disk', 'القرص'],
    value: ({ diskPercent }) => diskPercent,
    limits: [85, 95],
    detail({ diskFreeBytes }, writing) {
      if (diskFreeBytes === null) return;
      const free = bytesText(diskFreeBytes, writing);
      return writing.t(`${free} آزاد`, `${free} free`, `${free} متاحة`);
    },
  },
];

/**
 * A hook, since it reads the language through useWriting: it must be called at the top of a
 * component, not inside the branch that shows the text.
 */
export const useNoHostFigures = () =>
  useWriting().t(
    'این سرور درباره‌ی خود دستگاه چیزی نمی‌گوید.',
    'This server tells nothing of its machine.',
    'لا يخبر هذا الخادم بشيء عن جهازه.',
  );

/**
 * Figures can be missing at two levels. Without host metrics one sentence replaces all the rings;
 * with them, a single ring may still have no value, which GaugeButton handles.
 */
export function Resources() {
  const writing = useWriting();
  const { t } = writing;
  const { host } = useAtomValue(liveProvider).status!;
  const noFigures = useNoHostFigures();
  return (
    <TitledCard accentIcon icon="memory" title={t('منابع سرور', 'Server resources', 'موارد الخادم')}>
      {host.hostMetricsAvailable ? (
        <div className="grid grid-cols-[repeat(auto-fit,minmax(5.5rem,1fr))] gap-8">
          {gauges.map((gauge) => (
            <GaugeButton gauge={gauge} host={host} key={gauge.kind} />
          ))}
        </div>
      ) : (
        <Nothing>{noFigures}</Nothing>
      )}
    </TitledCard>
  );
}

/**
 * A missing value gives a muted, empty ring that can't be pressed, while a true 0 is a reading
 * like any other and stays pressable. A processor at 78 with limits 70 and 85 has passed the first
 * but not the second, and fills the ring to 0.78.
 */
function GaugeButton({ gauge, host }: { gauge: Gauge; host: Host }) {
  const writing = useWriting();
  const { t } = writing;
  const colors = useColors();
  const value = gauge.value(host);
  const { icon, meaning } = alertKind(gauge.kind);
  const tone = value === null ? 'textMuted' : toneOf(value, ...gauge.limits);
  const text = value === null ? unknownFigure : percentText(value, writing);
  const detail = gauge.detail(host, writing);
  return (
    <Button
      className="flex flex-col items-center gap-6 rounded-12 p-6 text-center data-pressed:bg-surface-muted"
      isDisabled={value === null}
      onPress={() =>
        explain({
          icon,
          title: t(...gauge.label),
          value: text,
          tone,
          meaning: t(...meaning),
          detail,
          threshold: percentText(gauge.limits[1], writing),
        })
      }
    >
      <ProgressRing color={colors[tone]} progress={(value ?? 0) / 100} size={74} strokeWidth={7}>
        <bdi className="text-label font-black">{text}</bdi>
      </ProgressRing>
      <span className="text-caption font-bold">{t(...gauge.label)}</span>
      {detail && <bdi className="text-label-small text-text-muted">{detail}</bdi>}
    </Button>
  );
}

/**
 * Builds the tiles as tuples of icon, title, text and an optional tone, then draws them alike.
 * Titles serve as React keys, so they must differ from each other in every language. A missing
 * count of refused requests is written as unknown, not as 0.
 */
export function AppHealth() {
  const writing = useWriting();
  const { t } = writing;
  const { app } = useAtomValue(liveProvider).status!;
  const count = (value: number) => countText(value, writing);
  // Gives a tone only to a count above 0: 3 is danger and marks the tile as judged, 0 returns
  // undefined and leaves it unjudged. Refused requests don't pass through here, so no number of
  // them colours their tile.
  const bad = (value: number) => (value > 0 ? ('danger' as const) : undefined);
  const tiles: readonly (readonly [IconName, string, string, ('danger' | undefined)?])[] = [
    ['timer', t('میانه', 'Median', 'الوسيط'), msText(app.p50Ms, writing)],
    ['hourglass_bottom', 'p99', msText(app.p99Ms, writing)],
    ['sync', t('در حال پردازش', 'In progress', 'قيد المعالجة'), count(app.inFlight)],
    ['download_done', t('کل درخواست‌ها', 'All requests', 'كل الطلبات'), count(app.totalRequests)],
    ['error_outline', t('خطای سرور', 'Server errors', 'أخطاء الخادم'), count(app.totalErrors), bad(app.totalErrors)],
    [
      'block',
      t('رد شده (۴xx)', 'Refused (4xx)', 'مرفوضة (4xx)'),
      app.totalClientErrors === null ? unknownFigure : count(app.totalClientErrors),
    ],
    [
      'local_fire_department',
      t('خطای پیش‌بینی‌نشده', 'Unforeseen errors', 'أخطاء غير متوقعة'),
      count(app.panics),
      bad(app.panics),
    ],
  ];
  return (
    <TitledCard
      accentIcon
      icon="insights"
      subtitle={t('از وقتی سرور روشن شده', 'Since the server started', 'منذ بدء الخادم')}
      title={t('سلامت اپلیکیشن', 'Health of the app', 'صحة التطبيق')}
    >
      <TileGrid>
        {tiles.map(([icon, title, value, tone]) => (
          <FigureTile icon={icon} judged={tone !== undefined} key={title} title={title} tone={tone} value={value} />
        ))}
      </TileGrid>
    </TitledCard>
  );
}
