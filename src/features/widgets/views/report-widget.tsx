// What a month was spent on, or where its money came from, on the phone's first screen. Its own buttons leaf through a year.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { CurrencyFormatter } from '#core/model/currency-format.ts';
import type { HomeWidgetStyle, ReportMetric } from '#core/model/enums.ts';
import { coveredAmount } from '#core/model/format.ts';
import { rialCurrencyId, tomanCurrencyId } from '#core/model/money.ts';
import { words } from '#core/model/words.ts';
import { Amount, currencyListProvider } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { PeriodNavigator } from '#core/ui/pages/period-navigator.tsx';
import { categoryColorOnDark } from '#features/categories/index.ts';
import type { ToldReport } from '../store/report.ts';
import { reportText } from './texts.ts';
import { useIsDarkWidget, WidgetHead, WidgetNote } from './widget-frame.tsx';

/**
 * Shows one side, expense or income, of one month out of a report that already holds all its
 * months. Two pieces of local state choose what is seen: how many months back, and which side.
 * Both only pick from the report in hand, so leafing fetches nothing, and both start afresh when
 * the widget is mounted again. From the chosen side come the total and its first four slices; the
 * total is the side's own, so it can be more than the slices below add up to.
 */
const mostRows = 4;

interface ReportWidgetProps {
  report: ToldReport;
  style: HomeWidgetStyle;
}

/**
 * The report decides the currency and whether amounts are covered; the style matters here only for
 * the colours of the slices.
 */
export function ReportWidget({ report: { months, currencyDisplay, hidden }, style }: ReportWidgetProps) {
  const t = useTexts();
  const isDark = useIsDarkWidget(style);
  // Counts backwards from the last month of the list: 0 is that last one, and "next" lowers the
  // number.
  const [monthsAgo, setMonthsAgo] = useState(0);
  const [metric, setMetric] = useState<ReportMetric>('expense');
  // The two hooks stand among the arguments and so run on each render in the same order; they must
  // not move behind a condition.
  const formatter = new CurrencyFormatter(
    currencyDisplay === 'toman' ? tomanCurrencyId : rialCurrencyId,
    useAtomValue(currencyListProvider),
    useLanguage(),
  );
  // Amounts come in rials whatever the display currency is, and the formatter turns them into it.
  // The total and each slice go through here, so hiding covers them alike.
  const write = (rials: number) => (hidden ? coveredAmount : formatter.formatCompact(rials, rialCurrencyId));
  // With 12 months and monthsAgo 2 this reads at(-3), the entry at index 9. The two buttons stop
  // at 0 and at the first month, which keeps the index inside the list. The list must hold at
  // least one month, or there is nothing to take apart. The metric doubles as the name of the
  // field to read.
  const { label, [metric]: side } = months.at(-1 - monthsAgo)!;
  // Cut first, so that at most four slices are recoloured. On a dark widget each is copied with
  // its new colour, which leaves the report itself untouched; dot and bar then share that colour.
  const slices = side.slices
    .slice(0, mostRows)
    .map((slice) => (isDark ? { ...slice, color: categoryColorOnDark(slice.color) } : slice));
  return (
    <>
      <WidgetHead title={reportText(t)} />
      <PeriodNavigator
        canGoNext={monthsAgo > 0}
        canGoPrevious={monthsAgo < months.length - 1}
        compact
        label={label}
        onNext={() => setMonthsAgo(monthsAgo - 1)}
        onPrevious={() => setMonthsAgo(monthsAgo + 1)}
      />
      <div className="flex flex-wrap items-center justify-between gap-8">
        <SegmentedFilter
          expand={false}
          onChanged={setMetric}
          segments={[
            { key: 'expense', label: t(...words.expense) },
            { key: 'income', label: t(...words.income) },
          ]}
          selectedKey={metric}
        />
        <Amount className="font-bold" text={write(side.total)} wraps />
      </div>
      {slices.map(({ name, color, total, share }, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a category may be called "Other", too
        <div className="flex flex-col gap-3" key={place}>
          <p className="flex flex-wrap items-center gap-x-6 text-caption font-bold">
            <span className="size-10 rounded-full" style={{ background: color }} />
            <span className="line-clamp-2 min-w-0 flex-1 basis-[5rem]">{name}</span>
            <Amount text={write(total)} wraps />
          </p>
          <ProgressTrack color={color} height={3} value={share} />
        </div>
      ))}
      {slices.length === 0 && (
        <WidgetNote text={t('در این ماه چیزی ثبت نشده', 'Nothing recorded this month', 'لم يُسجَّل شيء في هذا الشهر')} />
      )}
    </>
  );
}
