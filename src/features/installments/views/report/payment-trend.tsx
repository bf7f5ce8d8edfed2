// How much was paid towards all debts in each of the last months.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { formatPercent } from '#core/model/format.ts';
import { monthNumber } from '#core/model/installments/due-months.ts';
import { latestPaymentMonths } from '#core/model/installments/report.ts';
import { formatJalaliMonthYear } from '#core/model/jalali.ts';
import { percentChange } from '#core/model/percent-change.ts';
import { Amount, useMoney } from '#core/money/index.ts';
import { MonthSumsChart } from '#core/money/month-sums-chart.tsx';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { figuresOfMonths } from '../../logic/month-figures.ts';
import { noPaymentsText, paymentCountText } from '../../logic/texts.ts';
import { paidMonthsProvider } from '../../store/paid-months.ts';
import { Figures } from '../figures.tsx';

/** @param coversAll says so, where the rest of the page shows one kind of debts */
export function PaymentTrend({ coversAll }: { coversAll: boolean }) {
  const t = useTexts();
  const money = useMoney();
  // Holds the number that monthNumber gives for the tapped month, not its place in the list, so
  // the choice stays on the same month when the list shifts. It is undefined until the first tap.
  const [picked, setPicked] = useState<number>();
  // Renames the fields to the year, month, total and count that monthNumber, the chart and
  // ChosenMonth read. The code below takes the list as running from the oldest month to the
  // newest.
  const months = latestPaymentMonths(useAtomValue(paidMonthsProvider)).map(
    ({ shamsiYear: year, shamsiMonth: month, totalAmount: total, itemCount: count }) => ({ year, month, total, count }),
  );
  const { total, average } = figuresOfMonths(months);
  const found = months.findIndex((month) => monthNumber(month) === picked);
  // Without a tap, or when the tapped month has dropped out of the list, the last month is
  // selected: with 6 months that is index 5. An empty list gives -1, which is not used, because
  // the branch for a count of 0 shows only a text. At index 0 the month before is looked up at -1
  // and comes out undefined, which ChosenMonth accepts.
  const index = found >= 0 ? found : months.length - 1;
  const count = months.length;
  return (
    <TitledCard
      icon="show_chart"
      title={t('روندِ پرداختِ ماهانه', 'Monthly payment trend', 'اتجاه الدفع الشهري')}
      trailing={coversAll && <StatusChip label={t('همه‌ی وام‌ها', 'All loans', 'كل القروض')} />}
    >
      {count === 0 ? (
        <p className="py-12 text-center text-body text-text-secondary">{noPaymentsText(t)}</p>
      ) : (
        <div className="flex flex-col gap-16">
          <Figures
            figures={[
              {
                caption: t(`مجموعِ ${count} ماه`, `Total of ${count} months`, `إجمالي ${count} شهر`),
                value: money.ofRials(total, { compact: true }),
              },
              {
                caption: t('میانگین ماهانه', 'Monthly average', 'المتوسط الشهري'),
                value: money.ofRials(average, { compact: true }),
              },
            ]}
          />
          <MonthSumsChart
            months={months}
            onSelect={(place) => setPicked(monthNumber(months[place]!))}
            selectedIndex={index}
          />
          <ChosenMonth month={months[index]!} previous={months[index - 1]} />
        </div>
      )}
    </TitledCard>
  );
}

/**
 * One month as the chart and the line below it need it; total is in rials, and count is the number
 * of payments.
 */
interface PaidMonth {
  readonly year: number;
  readonly month: number;
  readonly total: number;
  readonly count: number;
}

/**
 * Describes the selected month under the chart: its name, its number of payments, its sum and how
 * it compares with the entry before it. The sum is left out when it is zero.
 */
function ChosenMonth({ month, previous }: { month: PaidMonth; previous: PaidMonth | undefined }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  // A comparison needs money in both months. A previous total of zero has no percentage to grow
  // from, and a month without payments would only read as a full drop, so both give null, as does
  // the first month of the list.
  const change = month.total > 0 && previous && previous.total > 0 ? percentChange(previous.total, month.total) : null;
  // The sign is dropped because the words for more or less carry it: a change of 20 reads as 20%
  // more, and -20 as 20% less. A change of 0.4 is too small and shows nothing. The fallback of 0
  // only satisfies the type, as null shows no line.
  const size = formatPercent(Math.abs(change ?? 0), language);
  return (
    <div className="flex flex-wrap items-center gap-x-12 gap-y-4 rounded-12 bg-primary/8 px-12 py-10">
      <div className="grow">
        <p className="text-body font-bold">{formatJalaliMonthYear(month, language)}</p>
        <p className="text-caption text-text-secondary">
          {month.count > 0 ? paymentCountText(t, month.count) : noPaymentsText(t)}
        </p>
      </div>
      {month.total > 0 && <Amount className="text-body font-black" text={money.ofRials(month.total)} wraps />}
      {change !== null && Math.abs(change) >= 0.5 && (
        <p className="w-full text-caption text-text-secondary">
          {change > 0
            ? t(`${size} بیشتر از ماه قبل`, `${size} more than last month`, `أكثر بـ ${size} من الشهر السابق`)
            : t(`${size} کمتر از ماه قبل`, `${size} less than last month`, `أقل بـ ${size} من الشهر السابق`)}
        </p>
      )}
    </div>
  );
}
