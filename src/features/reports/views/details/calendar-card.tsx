// The days of a month, shaded by how much money moved on each; a day opens with its transactions.
import { useAtomValue } from 'jotai';
import type { ReportMetric } from '#core/model/enums.ts';
import { localizedDigits } from '#core/model/format.ts';
import {
  firstWeekdayOfJalaliMonth,
  formatJalaliMonthYear,
  jalaliMonthLength,
  type YearMonth,
} from '#core/model/jalali.ts';
import { words } from '#core/model/words.ts';
import { useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { HeatLegend, MonthHeatCalendar } from '#core/ui/charts/month-heat-calendar.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import { amountInRialsProvider, isOfMetric, transactionsOfDays } from '#features/transactions/index.ts';
import { largestFirst } from '../../logic/month-report.ts';
import { monthKey, monthReport } from '../../store/month.ts';
import { recentlyToldProvider } from '../../store/transactions.ts';
import { openTransactionsBehind } from '../open-transactions.ts';
import { metricColors } from '../texts.ts';
import { useChoiceIn } from './choice-in.ts';
import { FigureLine } from './figure-line.tsx';
import { TransactionList } from './transaction-list.tsx';

/**
 * Shades a month's days by the sum of the chosen metric and opens the tapped day beneath the grid.
 * The card reads the day sums from the month's report and remembers one chosen day; that day goes
 * down to the detail, which reads the same report for its sum and the transactions themselves for
 * its rows. Days are counted from 1 throughout, as keys of the sums and as the choice.
 */
interface CalendarCardProps {
  month: YearMonth;
  metric: ReportMetric;
}

export function CalendarCard({ month, metric }: CalendarCardProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const { days } = useAtomValue(monthReport(metric, month));
  // Tied to the month alone: switching between income and expense keeps the day open, while
  // another month drops it. Tapping the open day again sets null and closes the detail.
  const [chosen, setChosen] = useChoiceIn<number>(monthKey(month));
  const dayCount = jalaliMonthLength(month.year, month.month);
  // The extra 0 matters for a month without sums, where Math.max of nothing would be -Infinity.
  // Each day is later divided by this: with 200 on the busiest day, a day of 50 gets 0.25. If it
  // is 0, the division uses 1 instead, so no day becomes NaN.
  const most = Math.max(...days.values(), 0);
  return (
    <TitledCard
      accentIcon
      icon="calendar_month"
      subtitle={t('شدتِ روزانه؛ ', 'Daily intensity; ', 'الشدة اليومية؛ ') + formatJalaliMonthYear(month, language)}
      title={t('نقشه‌ی حرارتی', 'Heatmap', 'خريطة حرارية')}
    >
      <div className="flex flex-col gap-14">
        <MonthHeatCalendar
          color={colorOf(metricColors[metric])}
          dayCount={dayCount}
          dayLabel={(day) => localizedDigits(String(day), language)}
          describe={(day) => money.ofRials(days.get(day) ?? 0)}
          intensities={Array.from({ length: dayCount }, (_, index) => (days.get(index + 1) ?? 0) / (most || 1))}
          leadingBlanks={firstWeekdayOfJalaliMonth(month.year, month.month) - 1}
          onSelect={(day) => setChosen(day === chosen ? null : day)}
          scrubbable
          selectedDay={chosen}
        />
        <HeatLegend color={colorOf(metricColors[metric])} />
        {chosen !== null && <DayDetail day={chosen} metric={metric} month={month} />}
      </div>
    </TitledCard>
  );
}

const mostRows = 4;

/**
 * Mounted only while a day is chosen, so the transactions are not read before that.
 */
function DayDetail({ day, month, metric }: CalendarCardProps & { day: number }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const amountOf = useAtomValue(amountInRialsProvider);
  const { days } = useAtomValue(monthReport(metric, month));
  const date = { ...month, day };
  // Start and end are the same date, which narrows the list to one day; then the metric is
  // applied, and the rest is ordered by its amount in rials, so that cutting the list below keeps
  // the largest.
  const transactions = largestFirst(
    transactionsOfDays(useAtomValue(recentlyToldProvider) ?? [], { start: date, end: date }).filter((transaction) =>
      isOfMetric(transaction, metric),
    ),
    amountOf,
  );
  // Counted before the list is cut: with 9 transactions the text says 9, four rows are drawn, and
  // the button leads to all of them.
  const count = transactions.length;
  return (
    <div className="flex flex-col gap-10">
      <FigureLine
        amount={money.ofRials(days.get(day) ?? 0)}
        badge={localizedDigits(String(day), language)}
        metric={metric}
        text={
          count === 0
            ? t('در این روز تراکنشی ثبت نشده است.', 'No transactions on this day.', 'لا توجد معاملات في هذا اليوم.')
            : t(`${count} تراکنش`, count === 1 ? '1 transaction' : `${count} transactions`, `${count} معاملة`)
        }
        trailing={
          count > 0 && (
            <AppButton
              label={t(...words.all)}
              onPress={() => openTransactionsBehind({ days: { start: date, end: date }, metric })}
              size="sm"
              variant="ghost"
            />
          )
        }
      />
      {count > 0 && <TransactionList transactions={transactions.slice(0, mostRows)} />}
    </div>
  );
}
