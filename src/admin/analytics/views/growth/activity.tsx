/*
 * Draws how active the users are in a period: three visitor counts, a ring with a verdict on the
 * daily habit, and four small trend lines. The engagement report for the period goes through
 * Block, whose child function hands the data to the card. The card reads its series from their
 * last points, so they must run from oldest to newest. Only the daily average comes with a
 * comparison to the earlier period, and that is held back while the window is insufficient.
 */
import { formatRoughPercent, inSentence } from '#core/model/format.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { ProgressRing } from '#core/ui/charts/progress-ring.tsx';
import { Sparkline } from '#core/ui/charts/sparkline.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { type FigureKind, figureText } from '../../logic/figure-text.ts';
import type { Period } from '../../logic/period.ts';
import type { Engagement, Metric, Point } from '../../logic/reports.ts';
import { reportOf } from '../../store/reports.ts';
import { Block, useNoData } from '../block.tsx';
import { Figure, useWriting } from '../figures.tsx';

/**
 * Asks for the engagement report of the given period and leaves its state to Block; Activity is
 * drawn only from the data Block passes to the child function.
 */
export function ActivityBlock({ period }: { period: Period }) {
  const t = useTexts();
  return (
    <Block
      detail={t(
        'کاربران روزانه، هفتگی و ماهانه؛ و چند نفر از کاربران ماه هر روز می‌آیند',
        'Daily, weekly and monthly users — and how many monthly users come every day',
        'المستخدمون يوميًا وأسبوعيًا وشهريًا، وكم من مستخدمي الشهر يأتي كل يوم',
      )}
      report={reportOf('engagement', period)}
      title={t('چقدر فعال‌اند؟', 'How active are they?', 'ما مدى نشاطهم؟')}
    >
      {(engagement) => <Activity engagement={engagement} />}
    </Block>
  );
}

/**
 * The newest value of a series that runs in time order: points of 4, 7 and 9 give 9. An empty
 * series gives 0, so a missing weekly, monthly or stickiness series still draws.
 */
const lastOf = (series: readonly Point[]) => series.at(-1)?.value ?? 0;

/**
 * The hooks all run before the early return, as React needs the same hooks in the same order on
 * each render. The daily tile shows the average over the period, while the daily trend row ends
 * with the last day's count, so those two numbers normally differ. The weekly and monthly tiles do
 * match the ends of their rows.
 */
function Activity({ engagement }: { engagement: Engagement }) {
  const writing = useWriting();
  const { t } = writing;
  const colors = useColors();
  const noData = useNoData();
  const { dau, wau, mau, stickiness, avgDau, window } = engagement;
  // The daily series stands for the whole report: without it the card would show zeros and a
  // verdict that rest on no data.
  if (dau.length === 0) return <EmptyNotice title={noData} />;
  // A percentage from 0 to 100, hence the division by 100 for the ring. The verdict compares it
  // before rounding: from 20 up a habit has formed, from 10 to just under 20 people drop by, and
  // below 10 there is no habit yet. So 12.4 gives the middle wording.
  const habit = lastOf(stickiness);
  // Rounded because the sentence counts people out of 100: 23.4 becomes 23.
  const often = inSentence(Math.round(habit));
  // One entry for each row, in the order drawn. The kind travels with the series because
  // stickiness is a percentage while the others are counts, and figureText must write the end
  // value accordingly. The name is also the React key, so the names must differ in each language.
  const trends: readonly (readonly [name: string, series: readonly Point[], color: string, kind: FigureKind])[] = [
    [t('روزانه', 'Daily', 'يومي'), dau, colors.info, 'count'],
    [t('هفتگی', 'Weekly', 'أسبوعي'), wau, colors.success, 'count'],
    [t('ماهانه', 'Monthly', 'شهري'), mau, colors.textMuted, 'count'],
    [t('چسبندگی', 'Stickiness', 'الالتصاق'), stickiness, colors.info, 'percent'],
  ];
  return (
    <AppCard>
      <div className="grid grid-cols-[repeat(auto-fit,minmax(6.5rem,1fr))] gap-12">
        <Visitors
          caption={t('میانگین روزانه‌ی همین بازه', 'Daily average in this period', 'المتوسط اليومي في هذه الفترة')}
          change={window.sufficient ? avgDau : undefined}
          title={t('هر روز سر زدند', 'Came daily', 'زاروا يوميًا')}
          value={Math.round(avgDau.value)}
        />
        <Visitors
          caption={t('۷ روز آخر بازه', 'Last 7 days of the period', 'آخر ٧ أيام من الفترة')}
          title={t('این هفته سر زدند', 'Came this week', 'زاروا هذا الأسبوع')}
          value={lastOf(wau)}
        />
        <Visitors
          caption={t('۳۰ روز آخر بازه', 'Last 30 days of the period', 'آخر ٣٠ يومًا من الفترة')}
          title={t('این ماه سر زدند', 'Came this month', 'زاروا هذا الشهر')}
          value={lastOf(mau)}
        />
      </div>
      <div className="flex items-center gap-12 py-14">
        <ProgressRing color={colors.info} progress={habit / 100} size={56} strokeWidth={7}>
          <span className="text-label-small font-bold">{formatRoughPercent(habit, writing.language)}</span>
        </ProgressRing>
        <div className="min-w-0">
          {habit >= 20 ? (
            <p className="text-body font-bold text-success">
              {t('عادت روزانه شکل گرفته', 'A daily habit has formed', 'تشكّلت عادة يومية')}
            </p>
          ) : habit >= 10 ? (
            <p className="text-body font-bold text-text-secondary">
              {t('گاه‌به‌گاه سر می‌زنند', 'They drop by now and then', 'يزورون من حين لآخر')}
            </p>
          ) : (
            <p className="text-body font-bold text-warning">
              {t('هنوز عادت نشده', 'Not a habit yet', 'لم تصبح عادة بعد')}
            </p>
          )}
          <p className="text-caption text-text-secondary">
            {t(
              `از هر ۱۰۰ نفری که در ۳۰ روز آخر سر زدند، ${often} نفر روز آخر هم آمدند.`,
              `Of every 100 people active in the last 30 days, ${often} also came on the last day.`,
              `من كل ١٠٠ شخص نشطوا في آخر ٣٠ يومًا، جاء ${often} في اليوم الأخير أيضًا.`,
            )}
          </p>
        </div>
      </div>
      <div className="border-t border-divider pt-8">
        {trends.map(([name, series, color, kind]) => (
          <div className="flex items-center gap-10 py-6" key={name}>
            <span className="w-76 shrink-0 text-caption text-text-secondary">{name}</span>
            <div className="min-w-0 flex-1">
              <Sparkline height={30} lineColor={color} values={series.map(({ value }) => value)} />
            </div>
            <Figure className="min-w-34 text-end text-caption">{figureText(kind, lastOf(series), writing)}</Figure>
          </div>
        ))}
      </div>
    </AppCard>
  );
}

/**
 * An absent change means that no comparison is offered, and the badge is left out. The weekly and
 * monthly tiles use it so, as does the daily one while the window is insufficient.
 */
interface VisitorsProps {
  title: string;
  value: number;
  caption: string;
  change?: Metric | undefined;
}

/**
 * Writes value as a count, so the caller rounds an average first. The badge works from the metric
 * itself, with its unrounded value and a percentage that may be null.
 */
function Visitors({ title, value, caption, change }: VisitorsProps) {
  const writing = useWriting();
  return (
    <div>
      <p className="text-caption text-text-secondary">{title}</p>
      <p className="flex flex-wrap items-center gap-x-6">
        <Figure className="text-title">{figureText('count', value, writing)}</Figure>
        {change && <DeltaBadge compact percent={change.deltaPct} value={change.value} />}
      </p>
      <p className="text-label-small text-text-muted">{caption}</p>
    </div>
  );
}
