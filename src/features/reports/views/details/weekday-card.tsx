// On which days of the week the money of a month moved.
import { useAtomValue } from 'jotai';
import type { ReportMetric } from '#core/model/enums.ts';
import { formatPercent } from '#core/model/format.ts';
import { weekdayInitials, type YearMonth } from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import { useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { BarChart } from '#core/ui/charts/bar-chart.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { monthKey, monthReport } from '../../store/month.ts';
import { daysOfMonth, openTransactionsBehind } from '../open-transactions.ts';
import { metricColors, noTransactionsText } from '../texts.ts';
import { useChoiceIn } from './choice-in.ts';
import { FigureLine } from './figure-line.tsx';

/**
 * Draws a month's sums by day of the week as bars, with a line about one of them. The report gives
 * the sums, and the bar shown is the one tapped or else the busiest; the line, its share and the
 * button all follow that same bar. Without any sum a short text takes the place of the chart.
 */
export function WeekdayCard({ metric, month }: { metric: ReportMetric; month: YearMonth }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const color = useColors()[metricColors[metric]];
  const { weekdays } = useAtomValue(monthReport(metric, month));
  // The metric is part of the owner too, so switching it forgets the tapped bar and goes back to
  // the busiest one of the new metric.
  const [chosen, setChosen] = useChoiceIn<number>(`${metric} ${monthKey(month)}`);
  const total = weekdays.reduce((sum, rials) => sum + rials, 0);
  // The busiest until the person looks at another.
  const shown = chosen ?? weekdays.indexOf(Math.max(...weekdays));
  // With 300 of 1200 this is 25 percent. For a total of 0 the division gives NaN, but the text is
  // used only in the branch where the total is above 0. If two days tie for busiest, indexOf takes
  // the earlier one.
  const share = formatPercent((weekdays[shown]! / total) * 100, language);
  // Bars and initials count the days from 0, while the weekday filter of the transactions counts
  // from 1: the first bar opens weekday 1. Tapping the chosen bar clears the choice, and the
  // busiest is shown again.
  return (
    <TitledCard
      accentIcon
      icon="calendar_view_week"
      title={t('الگوی روزهای هفته', 'Weekday pattern', 'نمط أيام الأسبوع')}
    >
      {total > 0 ? (
        <div className="flex flex-col gap-14">
          <BarChart
            color={color}
            height={140}
            onSelect={(day) => setChosen(day === chosen ? null : day)}
            points={weekdays.map((value, day) => ({ value, label: weekdayInitials[language][day]! }))}
            selectedIndex={shown}
            valueFormatter={(rials) => money.ofRials(rials)}
          />
          <FigureLine
            amount={money.ofRials(weekdays[shown]!)}
            badge={weekdayInitials[language][shown]!}
            metric={metric}
            text={t(`${share} از کلِ ماه`, `${share} of the month`, `${share} من الشهر`)}
            trailing={
              <AppButton
                label={t(...words.all)}
                onPress={() => openTransactionsBehind({ days: daysOfMonth(month), metric, weekday: shown + 1 })}
                size="sm"
                variant="ghost"
              />
            }
          />
        </div>
      ) : (
        <p className="py-18 text-center text-caption text-text-secondary">{noTransactionsText(t)}</p>
      )}
    </TitledCard>
  );
}
