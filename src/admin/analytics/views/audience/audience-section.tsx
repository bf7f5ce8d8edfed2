// Who the users are: how they heard of the app, what they use it on, and when. Each block waits to be opened.
import { useAtomValue } from 'jotai';
import { localizedDigits } from '#core/model/format.ts';
import { textsProvider, useLanguage, useTexts } from '#core/state/language.ts';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { DonutChart } from '#core/ui/charts/donut-chart.tsx';
import { RankedBarRow } from '#core/ui/charts/ranked-bar-row.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { acquisitionSources } from '#features/onboarding/index.ts';
import { figureText } from '../../logic/figure-text.ts';
import type { Metric, Span } from '../../logic/reports.ts';
import { reportOf } from '../../store/reports.ts';
import type { SectionProps } from '../analytics-screen.tsx';
import { ClosedBlock, useNoData } from '../block.tsx';
import { Figure, showFigure, useWriting } from '../figures.tsx';
import { signedUp } from '../overview/pulse.tsx';
import { ActivityHeatmap } from './heatmap.tsx';

/**
 * Stacks four closed blocks, each with a report of the period and a function that draws the part
 * it needs. Platforms and versions name the same report and take different fields of its answer.
 * The drawing parts below get plain data and load no reports; each first deals with having nothing
 * to show and then scales its rows. The sources are measured against the largest source, the
 * versions against their sum, so the bars of the two blocks don't mean the same.
 */
export function AudienceSection({ period }: SectionProps) {
  const t = useTexts();
  return (
    <>
      <ClosedBlock
        report={reportOf('acquisition', period)}
        title={t('کاربران از کجا آمده‌اند', 'Where users come from', 'من أين يأتي المستخدمون')}
      >
        {(acquisition) => <Sources acquisition={acquisition} />}
      </ClosedBlock>
      <ClosedBlock report={reportOf('platforms', period)} title={t('پلتفرم', 'Platform', 'المنصة')}>
        {({ platforms }) => <Platforms platforms={platforms} />}
      </ClosedBlock>
      <ClosedBlock report={reportOf('platforms', period)} title={t('نسخه‌ی برنامه', 'App version', 'إصدار التطبيق')}>
        {({ versions }) => <Versions versions={versions} />}
      </ClosedBlock>
      <ClosedBlock
        report={reportOf('activity', period)}
        title={t('کِی فعال‌اند؟', 'When are they active?', 'متى ينشطون؟')}
      >
        {({ heatmap }) => <ActivityHeatmap rows={heatmap} />}
      </ClosedBlock>
    </>
  );
}

/**
 * The fields of the acquisition report that are used here. The window belongs to all of its
 * metrics and decides whether their changes are shown.
 */
interface SourcesProps {
  acquisition: {
    readonly window: Span;
    readonly sources: readonly { readonly source: string; readonly users: Metric }[];
    readonly unanswered: Metric;
    readonly total: Metric;
  };
}

/**
 * Draws one row for each answer, and a last, muted row for those who gave none if there are any.
 * The total stands above them as the server sent it; it isn't added up from the rows.
 */
function Sources({ acquisition: { window, sources, unanswered, total } }: SourcesProps) {
  const writing = useWriting();
  const { t } = writing;
  // The options of the first-run question, with labels in the current language. It is read before
  // the early return below because hooks must run in the same order on each render.
  const known = acquisitionSources(useAtomValue(textsProvider));
  // The 0 is for an empty list, for which Math.max would give minus infinity. With sources of 40
  // and 10 this is 40, and their bars get the fractions 1 and 0.25.
  const most = Math.max(...sources.map(({ users }) => users.value), 0);
  // Asks for the total and not for the sources, so a window in which people signed up without
  // answering still gets its rows.
  if (total.value === 0) {
    return (
      <EmptyNotice
        title={t(
          'در این بازه کاربر تازه‌ای ثبت‌نام نکرده است.',
          'No new users signed up in this window.',
          'لم يسجّل أي مستخدم جديد في هذه الفترة.',
        )}
      />
    );
  }
  // Shared by answers and the unanswered, which differ in colour only. The name is already in the
  // current language and therefore fills all three places of the title. It is also the React key,
  // so two rows must not have the same name. The badge is left out when the window isn't
  // sufficient, while the count stays.
  const row = (name: string, metric: Metric, icon: Parameters<typeof IconTile>[0]['icon'], isAnswer = true) => (
    <RankedBarRow
      barColor={colorOf(isAnswer ? 'primary' : 'neutral')}
      fraction={most > 0 ? metric.value / most : 0}
      key={name}
      leading={<IconTile icon={icon} size={36} tone={isAnswer ? 'primary' : 'textMuted'} />}
      onPress={() => showFigure({ title: [name, name, name], explanation: signedUp, metric, kind: 'count' }, window)}
      title={name}
      trailing={window.sufficient && <DeltaBadge compact percent={metric.deltaPct} value={metric.value} />}
      valueText={figureText('count', metric.value, writing)}
    />
  );
  return (
    <div className="flex flex-col gap-10">
      <p className="text-caption text-text-muted">
        {t(
          'جواب «چطور با وارنو آشنا شدی؟» در اولین آشنایی، از کاربران تازه‌ی همین بازه.',
          'The answer to “How did you hear about Varnu?” from the first run, for users who signed up in this window.',
          'الإجابة عن «كيف تعرّفت على وارنو؟» في أول استخدام، لمن سجّلوا في هذه الفترة.',
        )}
      </p>
      <p className="flex flex-wrap items-center gap-8 text-body font-bold">
        <span className="flex-1">{t('کاربران تازه', 'New users', 'مستخدمون جدد')}</span>
        <Figure>{figureText('count', total.value, writing)}</Figure>
        {window.sufficient && <DeltaBadge compact percent={total.deltaPct} value={total.value} />}
      </p>
      {sources.map(({ source, users }) => {
        // A source that isn't among the options keeps its row, under its raw key and with the
        // question mark icon, so its users don't vanish from the list.
        const option = known.find(({ key }) => key === source);
        return row(option?.label ?? source, users, option?.icon ?? 'help_outline');
      })}
      {unanswered.value > 0 &&
        row(
          t('بی‌جواب (پیش از این پرسش)', 'Unanswered (before this question existed)', 'بلا إجابة (قبل وجود السؤال)'),
          unanswered,
          'help_outline',
          false,
        )}
    </div>
  );
}

/**
 * Used for versions too: there the field called platform holds the version.
 */
type Named = readonly { readonly platform: string; readonly users: Metric }[];

/**
 * Versions relies on the entry 'unknown' without checking for it, so that one must stay. Other
 * platforms may be missing and are then shown by their key.
 */
const platformNames: Readonly<Record<string, readonly [string, string, string]>> = {
  android: ['اندروید', 'Android', 'أندرويد'],
  web: ['مرورگر', 'Browser', 'المتصفح'],
  unknown: ['نامشخص', 'Unknown', 'غير معروف'],
};

/**
 * Shows the same platforms twice, as slices and as a legend with counts. The legend has to use the
 * same list and the same colour rule as the chart, or its dots would point to the wrong slices.
 */
function Platforms({ platforms }: { platforms: Named }) {
  const writing = useWriting();
  const { t } = writing;
  const colors = useColors();
  const noData = useNoData();
  // Colours go by place and start over after five: the sixth platform, at place 5, gets 5 % 5 = 0
  // and so the first colour again.
  const palette = [colors.primary, colors.info, colors.warning, colors.gold, colors.textMuted];
  // Platforms without users are dropped before places are given, so they use up no colour and
  // leave no empty slice. If none remain, the notice takes the place of the chart.
  const shown = platforms.filter(({ users }) => users.value > 0);
  if (shown.length === 0) return <EmptyNotice title={noData} />;
  // Asks for an own key, since the platform comes from the server and a name such as “toString”
  // would otherwise find something inherited.
  const nameOf = (key: string) => (Object.hasOwn(platformNames, key) ? t(...platformNames[key]!) : key);
  return (
    <div className="flex flex-wrap items-center gap-16">
      <DonutChart
        diameter={104}
        slices={shown.map(({ platform, users }, place) => ({
          weight: users.value,
          color: palette[place % palette.length]!,
          label: nameOf(platform),
        }))}
        thickness={16}
      />
      <ul className="min-w-0 flex-1 basis-[8rem]">
        {shown.map(({ platform, users }, place) => (
          <li className="flex items-center gap-7 py-3 text-caption" key={platform}>
            <span className="size-9 rounded-full" style={{ background: palette[place % palette.length] }} />
            <span className="min-w-0 flex-1">{nameOf(platform)}</span>
            <Figure>{figureText('count', users.value, writing)}</Figure>
          </li>
        ))}
      </ul>
    </div>
  );
}

/**
 * Draws a bar for each version in the order in which the server sent them; nothing is sorted here.
 */
function Versions({ versions }: { versions: Named }) {
  const writing = useWriting();
  const { t } = writing;
  const language = useLanguage();
  // Added up from the rows themselves, so the shares come to 100 percent before rounding.
  const total = versions.reduce((sum, { users }) => sum + users.value, 0);
  // Covers both an empty list and versions that all have 0 users, and keeps the divisions below
  // from dividing by zero.
  if (total === 0) {
    return (
      <EmptyNotice
        message={t(
          'نسخه از خود درخواست‌های برنامه خوانده می‌شود.',
          'The version is read from the app’s own requests.',
          'يُقرأ الإصدار من طلبات التطبيق نفسه.',
        )}
        title={t('نسخه‌ای گزارش نشده', 'No versions reported', 'لم يُبلَّغ عن أي إصدار')}
      />
    );
  }
  return (
    <div className="flex flex-col gap-12">
      {versions.map(({ platform: version, users }) => {
        // People whose version isn't known stay in the list and in the total, but in a neutral
        // colour and with a translated name instead of a version number.
        const isUnknown = version === 'unknown';
        // 30 users of 120 give 25 here, whereas the bar takes the bare fraction, 0.25.
        const share = figureText('percent', (users.value / total) * 100, writing);
        return (
          <RankedBarRow
            barColor={colorOf(isUnknown ? 'neutral' : 'warning')}
            fraction={users.value / total}
            key={version}
            title={isUnknown ? t(...platformNames.unknown!) : localizedDigits(version, language)}
            trailing={<DeltaBadge compact percent={users.deltaPct} value={users.value} />}
            valueText={`${figureText('count', users.value, writing)} (${share})`}
          />
        );
      })}
    </div>
  );
}
