// What a month left or lacked, against the month before and the year before.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import type { ReportMetric } from '#core/model/enums.ts';
import { formatPercent } from '#core/model/format.ts';
import {
  addMonths,
  formatJalaliDayMonth,
  formatJalaliMonthYear,
  jalaliMonthLabels,
  jalaliMonthName,
  jalaliToDate,
} from '#core/model/jalali.ts';
import { Amount, KeyFigure, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { DeltaBadge } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { MiniBarChart } from '#core/ui/charts/mini-bar-chart.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';
import type { Totals } from '#features/transactions/index.ts';
import { biggestDayOf, type MonthReport } from '../../logic/month-report.ts';
import { areOthersKnown, monthBeside, monthReport } from '../../store/month.ts';
import { HighlightLine } from '../highlight-line.tsx';
import { daysOfMonth, openTransactionsBehind } from '../open-transactions.ts';
import { metricColors, metricName } from '../texts.ts';
import type { MonthViewProps } from './month-controls.tsx';

/**
 * Draws the card with a month's balance, its differences from other months, the income and expense
 * tiles, the savings rate, a six-month chart and one highlight. The report gives the month's own
 * figures at once, while the comparisons and the other months may arrive later; until then their
 * places are held by invisible content so the layout does not jump. The card keeps no state: taps
 * on a bar or a tile go up through onMonth and onMetric, and other taps open the transactions
 * behind a figure.
 */
const balanceOf = ({ income, expense }: Totals) => income - expense;

/**
 * The metric decides which tile is marked and what the highlight tells; the balance at the top is
 * taken from both totals. The order of the blocks matters for the notes with a negative top
 * margin, which belong to the tiles right above them.
 */
export function BalanceCard({ month, metric, onMonth, onMetric }: MonthViewProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const report = useAtomValue(monthReport(metric, month));
  // The last of these months is the one shown, as the chart selects the last bar, and the one
  // before it is read with at(-2). The list must therefore hold at least two months.
  const { totals, months } = report;
  // Matched to months by position, so both must keep the same order and length.
  const monthLabels = jalaliMonthLabels(months, language);
  // While this is false the chart and the highlight are invisible but still laid out, so nothing
  // below them moves once the other months are known.
  const hasOthers = useAtomValue(areOthersKnown(month.year, month.month));
  // Falsy until the comparison is worked out; the lines below tell that apart from a comparison
  // that has nothing to show.
  const beside = useAtomValue(monthBeside(month.year, month.month));
  // What is still being worked out has its place already: it will be about as long as what was spent.
  const isAwaited = !beside && months.at(-2)!.income + months.at(-2)!.expense > 0;
  const awaited = isAwaited ? totals.expense : null;
  // Defaults replace undefined only. A null that comes with beside stays null and leaves out its
  // line, while a missing beside gives both lines the awaited value.
  const { left = awaited, leftOfLastYear = awaited, changes } = beside ?? {};
  // One known change is enough: income null and expense 12 count as compared, two nulls do not. It
  // decides whether a running month gets the note about "the same day".
  const isCompared = Object.values(changes ?? {}).some((change) => change !== null);
  // Income 50 and expense 80 give -30, a deficit in the danger colour; exactly 0 counts as a
  // surplus. A running month shows neither word, only "So far".
  const balance = balanceOf(totals);
  // By name: beside a month that is over, "last month" would be that one itself.
  const against = (name: string) => t(`نسبت به ${name}`, `Against ${name}`, `مقارنة بـ${name}`);
  const text = money.ofRials(balance);
  return (
    <TitledCard accentIcon icon="swap_vert" title={t('تراز ماه', 'Net of the month', 'صافي الشهر')}>
      <div className="flex flex-col gap-14">
        <Button
          className="w-full text-center data-pressed:opacity-70"
          onPress={() => openTransactionsBehind({ days: daysOfMonth(month) })}
        >
          <KeyFigure
            // A month that runs is neither good nor bad yet.
            className={report.isRunning ? '' : balance < 0 ? 'text-danger' : 'text-primary'}
            isCentered
            text={text}
          />
          <span className="block text-caption text-text-secondary">
            {report.isRunning
              ? t('تا اینجا', 'So far', 'حتى الآن')
              : balance < 0
                ? t('کسری', 'Deficit', 'عجز')
                : t('مازاد', 'Surplus', 'فائض')}
          </span>
        </Button>
        {(left !== null || leftOfLastYear !== null) && (
          <div className={`flex flex-wrap gap-8 ${isAwaited ? 'invisible' : ''}`}>
            {left !== null && (
              <Difference label={against(jalaliMonthName(addMonths(month, -1).month, language))} rials={left} />
            )}
            {leftOfLastYear !== null && (
              <Difference
                label={against(formatJalaliMonthYear(addMonths(month, -12), language))}
                rials={leftOfLastYear}
              />
            )}
          </div>
        )}
        <div className="grid grid-cols-[repeat(auto-fit,minmax(min(100%,8.5rem),1fr))] gap-12">
          {(['income', 'expense'] as const).map((key) => (
            <MetricTile
              change={changes?.[key] ?? null}
              isChosen={key === metric}
              key={key}
              metric={key}
              // What is shown below already leads to what it counts.
              onPress={() =>
                key === metric ? openTransactionsBehind({ days: daysOfMonth(month), metric }) : onMetric(key)
              }
              rials={totals[key]}
            />
          ))}
        </div>
        {report.isRunning && (isAwaited || isCompared) && (
          <p className={`-mt-6 text-center text-caption text-text-muted ${isAwaited ? 'invisible' : ''}`}>
            {t(
              'در برابر ماه قبل، تا همین روز',
              'Against last month, up to the same day',
              'مقارنة بالشهر الماضي حتى اليوم نفسه',
            )}
          </p>
        )}
        {beside?.leavesOut && (
          <p className="-mt-6 text-center text-caption text-text-muted">
            {t(
              'مقایسه‌ها بدون پس‌انداز، دارایی، قرض و پولِ برگشتی است.',
              'Comparisons leave out savings, assets, loans and refunds.',
              'المقارنات لا تشمل الادخار والأصول والقروض والمبالغ المستردة.',
            )}
          </p>
        )}
        {totals.income > 0 && !report.isRunning && <SavingsRate share={balance / totals.income} />}
        <div className={`flex flex-col gap-14 ${hasOthers ? '' : 'invisible'}`}>
          <div>
            <p className="flex flex-wrap justify-between gap-x-8 pb-8 text-caption text-text-secondary">
              {t('روند ۶ ماه', 'Over 6 months', 'خلال 6 أشهر')}
              <span className="flex items-center gap-4 text-text-muted">
                <Icon name="touch_app" size={14} />
                {t('روی ماه بزن', 'Tap a month', 'اضغط على شهر')}
              </span>
            </p>
            <MiniBarChart
              barWidth={14}
              bars={months.map((point, place) => ({ label: monthLabels[place]!, value: balanceOf(point) }))}
              height={120}
              onSelect={(index) => onMonth(months[index]!)}
              runningIndex={report.isRunning ? months.length - 1 : null}
              selectedIndex={months.length - 1}
              valueFormatter={(rials) => money.ofRials(rials, { compact: true })}
            />
          </div>
          <Highlight metric={metric} report={report} />
        </div>
      </div>
    </TitledCard>
  );
}

/**
 * Shows how far the balance lies above or below that of another month. The amount is written
 * without its sign, because the arrow and the colour already tell the direction.
 */
function Difference({ label, rials }: { label: string; rials: number }) {
  const money = useMoney();
  // Less than 10 rials either way counts as no difference: 9 gives a dash, 10 a green arrow up,
  // -10 a red arrow down.
  const [tone, icon] =
    Math.abs(rials) < 10
      ? (['neutral', 'trending_flat'] as const)
      : rials > 0
        ? (['success', 'arrow_drop_up'] as const)
        : (['danger', 'arrow_drop_down'] as const);
  // Text and icon take the readable shade, while the background is a light tint of the plain
  // colour of the same tone.
  const color = readableColorOf(tone);
  return (
    <p
      className="flex flex-1 flex-wrap items-center justify-center gap-x-4 rounded-16 px-10 py-6 text-caption"
      style={{ background: tintOf(colorOf(tone), 10) }}
    >
      <Icon color={color} name={icon} size={18} />
      <span>{label}</span>
      <span className="font-bold" style={{ color }}>
        {tone === 'neutral' ? '—' : <Amount text={money.ofRials(Math.abs(rials), { compact: true })} />}
      </span>
    </p>
  );
}

interface MetricTileProps {
  metric: ReportMetric;
  rials: number;
  /** Against the month before, in percent. */
  change: number | null;
  /**
   * Marks the tile whose metric the page tells of. Its chevron hints that the next press leads on
   * to the transactions.
   */
  isChosen: boolean;
  /**
   * Means two things, decided by BalanceCard: on the chosen tile it opens the month's transactions
   * of that metric, on the other it switches the metric.
   */
  onPress: () => void;
}

/**
 * One half of the balance, shown as a toggle button; aria-pressed tells screen readers which
 * metric is chosen. A null change leaves out the badge altogether, unlike a change of about zero,
 * which shows a dash.
 */
function MetricTile({ metric, rials, change, isChosen, onPress }: MetricTileProps) {
  const t = useTexts();
  const money = useMoney();
  // The same colour serves the arrow and, when chosen, the border and the tint behind the tile.
  const color = colorOf(metricColors[metric]);
  const text = money.ofRials(rials);
  return (
    <Button
      aria-pressed={isChosen}
      className="flex min-w-0 flex-col gap-8 rounded-16 border-[1.4px] p-12 text-start transition-colors"
      onPress={() => {
        tick();
        onPress();
      }}
      style={isChosen ? { background: tintOf(color, 10), borderColor: color } : { borderColor: colorOf('border') }}
    >
      <span className="flex w-full flex-wrap items-center gap-4 text-caption font-semibold">
        <Icon color={color} name={metric === 'income' ? 'arrow_upward' : 'arrow_downward'} size={16} />
        <span className="grow">{metricName(t, metric)}</span>
        <span className="-me-4 flex items-center">
          {change !== null && <Change lowerIsBetter={metric === 'expense'} percent={change} />}
          {isChosen && <Icon className="text-icon-muted" name="chevron_right" size={16} />}
        </span>
      </span>
      <KeyFigure className={metric === 'income' ? 'text-success' : 'text-danger'} of="record" text={text} />
    </Button>
  );
}

/**
 * Rounds before comparing, so 0.4 or -0.4 percent shows a dash instead of a badge that would read
 * 0. For expense a fall is the good news, hence lowerIsBetter.
 */
const Change = ({ percent, lowerIsBetter }: { percent: number; lowerIsBetter: boolean }) =>
  Math.round(percent) === 0 ? (
    <span className="text-text-muted">—</span>
  ) : (
    <DeltaBadge compact lowerIsBetter={lowerIsBetter} percent={percent} />
  );

/**
 * The share is balance by income: income 200 and expense 150 give 50 / 200 = 0.25, written as 25%.
 * BalanceCard draws it only with income above 0, which rules out a division by zero, and only for
 * a month that is over.
 */
function SavingsRate({ share }: { share: number }) {
  const t = useTexts();
  const language = useLanguage();
  // Spending exactly what came in, a share of 0, still counts as success.
  const tone = share >= 0 ? 'success' : 'danger';
  return (
    <div>
      <p className="flex justify-between pb-6 text-caption">
        <span>{t('نرخ پس‌انداز', 'Savings rate', 'معدل الادخار')}</span>
        <span className="font-bold" style={{ color: readableColorOf(tone) }}>
          {formatPercent(share * 100, language)}
        </span>
      </p>
      <ProgressTrack color={colorOf(tone)} height={6} value={share} />
    </div>
  );
}

/** The one thing about the month that is worth a line. */
function Highlight({ report, metric }: { report: MonthReport; metric: ReportMetric }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const isExpense = metric === 'expense';
  // Worked out from the days of the chosen metric's report, and used only when the month is no
  // record: a record takes the line first.
  const biggest = biggestDayOf(report.days);
  if (report.isRecord) {
    return (
      <HighlightLine
        onPress={() => openTransactionsBehind({ days: daysOfMonth(report.month), metric })}
        tone={metricColors[metric]}
        title={t('رکوردِ سال!', 'Record of the year!', 'رقم العام القياسي!')}
        icon="emoji_events"
        text={
          isExpense
            ? t('بیشترین هزینه‌ی سال', 'Highest spend of the year', 'أعلى إنفاق في العام')
            : t('بیشترین درآمدِ سال', 'Highest income of the year', 'أعلى دخل في العام')
        }
      />
    );
  }
  // Without a biggest day there is nothing to tell, and the line is left out.
  if (!biggest) return null;
  const [day, amount] = biggest;
  const date = formatJalaliDayMonth(jalaliToDate(report.month.year, report.month.month, day), language);
  // Used as both start and end, so the press opens the transactions of this single day.
  const place = { ...report.month, day };
  return (
    <HighlightLine
      onPress={() => openTransactionsBehind({ days: { start: place, end: place }, metric })}
      tone="warning"
      title={money.ofRials(amount)}
      icon="local_fire_department"
      text={
        isExpense
          ? t(`${date} • پرخرج‌ترین روز`, `${date} • Biggest spending day`, `${date} • أكثر يوم إنفاقًا`)
          : t(`${date} • پردرآمدترین روز`, `${date} • Biggest income day`, `${date} • أكثر يوم دخلًا`)
      }
    />
  );
}
