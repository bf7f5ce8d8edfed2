import { useState } from 'react';
import { formatCompactAmount, formatNumber } from '#core/model/format.ts';
import { formatJalaliDayMonth, jalaliMonthNames } from '#core/model/jalali.ts';
import { useTexts } from '#core/state/language.ts';
import { CountBadge } from '../cards/count-badge.tsx';
import { SegmentedFilter } from '../fields/segmented-filter.tsx';
import { useColors } from '../theme/accent-tone.tsx';
import { colorOf } from '../theme/palette.ts';
import { BarChart } from './bar-chart.tsx';
import { CompactLineChart } from './compact-line-chart.tsx';
import { DonutChart } from './donut-chart.tsx';
import { MiniBarChart } from './mini-bar-chart.tsx';
import { PriceLineChart } from './price-line-chart.tsx';
import { ProgressRing } from './progress-ring.tsx';
import { ProgressTrack } from './progress-track.tsx';
import { RankedBarRow } from './ranked-bar-row.tsx';
import { Sparkline } from './sparkline.tsx';
import { StackedBarChart } from './stacked-bar-chart.tsx';
import { TrendChart } from './trend-chart.tsx';

const millions = (value: number) => formatCompactAmount(value * 1e6, { suffix: 'تومان' });
const waves = (count: number) =>
  Array.from({ length: count }, (_, index) => 60 + 30 * Math.sin(index / 5) + 12 * Math.sin(index * 1.7) + index / 20);
const months = waves(8).map((value, index) => ({ value, label: jalaliMonthNames.fa[index]! }));

export const Trend = () => {
  const t = useTexts();
  const [selected, setSelected] = useState(5);
  const points = months.map((month, index) => ({ ...month, yearLabel: index === 0 ? '۱۴۰۴' : null }));
  return (
    <TrendChart
      averageCaption={t('میانگین', 'Average', 'المتوسط')}
      onSelect={setSelected}
      points={points}
      selectedIndex={selected}
      valueFormatter={millions}
    />
  );
};

export const Price = () => {
  const t = useTexts();
  const { success } = useColors();
  const points = waves(120).map((value, day) => ({ value, date: new Date(2025, 2, 21 + day) }));
  return (
    <PriceLineChart
      axisDateLabel={(day) => formatJalaliDayMonth(day, 'fa')}
      lineColor={success}
      points={points}
      scaleFormatter={(_largest, step) => [(value) => formatNumber(value, { decimals: step < 1 ? 2 : 0 }), 'میلیون']}
      target={70}
      targetCaption={t('خرید شما', 'Your buy', 'شراؤك')}
      tooltipDateLabel={(day) => formatJalaliDayMonth(day, 'fa')}
    />
  );
};

export const Donut = () => {
  const t = useTexts();
  const { primary, danger, info, warning } = useColors();
  const [selected, setSelected] = useState<number | null>(null);
  const slices = [
    { weight: 42, color: primary, label: t('خوراک', 'Food', 'طعام') },
    { weight: 25, color: danger, label: t('خانه', 'Home', 'منزل') },
    { weight: 20, color: info, label: t('رفت‌وآمد', 'Transport', 'نقل') },
    { weight: 13, color: warning, label: t('سفر', 'Travel', 'سفر') },
  ];
  return (
    <div className="flex flex-wrap items-center justify-around gap-8">
      <DonutChart
        center={<b className="text-title">{selected === null ? '۱۰۰' : slices[selected]!.label}</b>}
        onSelect={setSelected}
        selectedIndex={selected}
        slices={slices}
      />
      <DonutChart diameter={96} selectedIndex={1} slices={slices} thickness={14} />
      <DonutChart diameter={56} slices={[]} thickness={10} />
    </div>
  );
};

export const Small = () => {
  const { success, danger, primary } = useColors();
  const [progress, setProgress] = useState(0.4);
  return (
    <div className="grid grid-cols-2 items-center gap-16">
      <Sparkline animate height={60} lineColor={success} reference={60} values={waves(30)} />
      <Sparkline lineColor={danger} values={waves(12).reverse()} />
      <button onClick={() => setProgress(1.1 - progress)} type="button">
        <ProgressRing gradient progress={progress}>
          <b>{Math.round(progress * 100)}</b>
        </ProgressRing>
      </button>
      <ProgressRing color={primary} progress={0.7} size={52} strokeWidth={5} />
    </div>
  );
};

export const CompactLine = () => {
  const { info } = useColors();
  return <CompactLineChart lineColor={info} points={months} valueFormatter={millions} />;
};

export const Bars = () => {
  const [selected, setSelected] = useState(3);
  return (
    <BarChart
      comparison={waves(8).map((value) => value * 0.8)}
      onSelect={setSelected}
      points={months}
      selectedIndex={selected}
      tooltipBuilder={(index) => <b className="text-label-small">{formatNumber(months[index]!.value)}</b>}
      valueFormatter={millions}
    />
  );
};

export const SignedBars = () => {
  const [selected, setSelected] = useState(6);
  const bars = months.map((month) => ({ ...month, value: month.value - 60 }));
  return <MiniBarChart barWidth={14} bars={bars} height={120} onSelect={setSelected} selectedIndex={selected} />;
};

/** A month of days on a narrow card, without a choice. */
export const DailyBars = () => {
  const bars = waves(31).map((value, index) => ({ value: index % 6 === 0 ? 0 : value - 60, label: `${index + 1}` }));
  return (
    <div className="w-full max-w-200">
      <MiniBarChart bars={bars} minSlotWidth={8} />
    </div>
  );
};

export const StackedBars = () => {
  const { primary, info, warning } = useColors();
  const [selected, setSelected] = useState<number | null>(null);
  const items = waves(14).map((value, index) => ({
    label: `${index + 1}`,
    segments: index === 4 ? [] : [value, value / 2, 10],
  }));
  return (
    <StackedBarChart
      items={items}
      onSelect={setSelected}
      palette={[primary, info, warning]}
      selectedIndex={selected}
      tooltipBuilder={(item) => <b className="text-label-small">{item.label}</b>}
    />
  );
};

export const Ranked = () => (
  <div className="flex flex-col gap-10">
    <RankedBarRow
      barColor="#f0b429"
      fraction={1.7}
      leading={<ProgressRing progress={0.4} size={32} strokeWidth={4} />}
      title=""
      trailing={<CountBadge count={3} />}
      valueColor="#f04438"
      valueText={millions(-2.5)}
    />
    {[1, 0.6, 0.25].map((fraction) => (
      <RankedBarRow
        fraction={fraction}
        key={fraction}
        onPress={() => {}}
        subtitle="۱۲ تراکنش"
        title="خوراک"
        valueText={millions(fraction * 9)}
      />
    ))}
  </div>
);

export const Track = () => (
  <div className="flex flex-col gap-16">
    <ProgressTrack value={0.6} />
    <ProgressTrack color={colorOf('warning')} height={10} marker={0.4} value={0.83} />
    <ProgressTrack color={colorOf('danger')} height={10} marker={0.9} value={1.2} />
  </div>
);

/** Nothing to show yet, always the same, and amounts below zero. */
export const Extremes = () => {
  const t = useTexts();
  const { danger, info } = useColors();
  const [selected, setSelected] = useState(0);
  const empty = months.map(({ label }) => ({ label, value: 0 }));
  const losses = months.map(({ label, value }) => ({ label, value: 20 - value }));
  return (
    <div className="flex flex-col gap-16">
      <TrendChart
        averageCaption={t('میانگین', 'Average', 'المتوسط')}
        height={128}
        onSelect={setSelected}
        points={empty}
        selectedIndex={selected}
        valueFormatter={millions}
      />
      <BarChart height={60} points={empty} valueFormatter={millions} />
      <CompactLineChart lineColor={info} points={empty} valueFormatter={millions} />
      <CompactLineChart lineColor={danger} points={losses} valueFormatter={(value) => formatNumber(value)} />
    </div>
  );
};

const thousandPoints = {
  price: (values: readonly number[], color: string) => (
    <PriceLineChart
      axisDateLabel={(day) => formatJalaliDayMonth(day, 'fa')}
      lineColor={color}
      points={values.map((value, day) => ({ value, date: new Date(2022, 2, 21 + day) }))}
      scaleFormatter={() => [(value) => formatNumber(value)]}
      tooltipDateLabel={(day) => formatJalaliDayMonth(day, 'fa')}
    />
  ),
  compact: (values: readonly number[], color: string) => (
    <CompactLineChart
      lineColor={color}
      points={values.map((value, index) => ({ value, label: `${index}` }))}
      valueFormatter={(value) => formatNumber(value)}
    />
  ),
  sparkline: (values: readonly number[], color: string) => (
    <Sparkline animate height={60} key={values.length} lineColor={color} values={values} />
  ),
};

/** Drawn in anew at each tap: no step of it may keep the page from answering. */
export const ThousandPoints = () => {
  const { info } = useColors();
  const [kind, setKind] = useState<keyof typeof thousandPoints>('price');
  const [count, setCount] = useState(1000);
  return (
    <div className="flex flex-col gap-8">
      <SegmentedFilter
        onChanged={(chosen) => {
          setKind(chosen);
          setCount(count + 1);
        }}
        segments={(['price', 'compact', 'sparkline'] as const).map((key) => ({ key, label: key }))}
        selectedKey={kind}
      />
      {thousandPoints[kind](waves(count), info)}
    </div>
  );
};
