/*
 * Shows the charts for time and shares with invented data, one exported component a sample. A sine
 * wave supplies the numbers for all but the treemap, so the samples look the same on every render.
 * Where something can be chosen, the sample keeps the index in its own state and hands it back to
 * the chart, as a real screen would. Texts and colours come from the language and theme hooks, so
 * the samples follow both settings.
 */
import { useState } from 'react';
import { formatCompactAmount, localizedDigits } from '#core/model/format.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { Icon } from '../icons/icon.tsx';
import { useColors } from '../theme/accent-tone.tsx';
import { colorOf } from '../theme/palette.ts';
import { ColorStrip } from './color-strip.tsx';
import { DashedConnector } from './dashed-line.tsx';
import { MonthFlowChart } from './month-flow-chart.tsx';
import { MonthHeatCalendar } from './month-heat-calendar.tsx';
import { SparklineArea } from './sparkline.tsx';
import { StepSlider } from './step-slider.tsx';
import { Treemap, type TreemapItem } from './treemap.tsx';

/**
 * Stays between 0.2 and 2.2, so it is positive throughout, and repeats after about 12.6 entries.
 * The first is 1.2.
 */
const waves = (count: number) => Array.from({ length: count }, (_, index) => 1.2 + Math.sin(index / 2));

export const MonthFlow = () => {
  const [selected, setSelected] = useState(6);
  // The slow rise in `lower` makes the two series cross: month 1 has 1.2 and 0.6, month 12 about
  // 0.49 and 0.80.
  const points = waves(12).map((upper, index) => ({ month: index + 1, upper, lower: upper / 2 + index / 20 }));
  return (
    <MonthFlowChart
      onSelect={setSelected}
      points={points}
      selectedIndex={selected}
      valueFormatter={(value) => formatCompactAmount(value * 1e7)}
    />
  );
};

/**
 * Opens on step 14, titled as day 15, since steps count from 0. The reset goes to 19, the last of
 * the 20 steps; change both numbers together, along with the count of values.
 */
export const Steps = () => {
  const t = useTexts();
  const [selected, setSelected] = useState(14);
  return (
    <StepSlider
      endLabel={t('امروز', 'Today', 'اليوم')}
      onChanged={setSelected}
      onReset={() => setSelected(19)}
      resetLabel={t('اکنون', 'Now', 'الآن')}
      selectedIndex={selected}
      startLabel={t('فروردین', 'Farvardin', 'فروردین')}
      stepCount={20}
      title={`${t('روز', 'Day', 'اليوم')} ${selected + 1}`}
      values={waves(20)}
    />
  );
};

/**
 * Days at or below 1 on the wave become null, which shows the calendar with gaps. The first day
 * has 1.2 and so an intensity of about 0.1.
 */
export const Heat = () => {
  const language = useLanguage();
  const { danger } = useColors();
  const [day, setDay] = useState(9);
  return (
    <MonthHeatCalendar
      color={danger}
      dayCount={31}
      dayLabel={(number) => localizedDigits(`${number}`, language)}
      intensities={waves(31).map((value) => (value > 1 ? value - 1.1 : null))}
      leadingBlanks={3}
      onSelect={setDay}
      scrubbable
      selectedDay={day}
    />
  );
};

export const Strip = () => {
  const [selected, setSelected] = useState(3);
  // Two thresholds bring out all three cases: above 1.5, above 0.5, and null for the rest. The
  // first entry, 1.2, falls in the middle one.
  const colors = waves(40).map((value) => (value > 1.5 ? colorOf('success') : value > 0.5 ? colorOf('danger') : null));
  return <ColorStrip colors={colors} label="40" onSelect={setSelected} selectedIndex={selected} />;
};

export const Mix = () => {
  const t = useTexts();
  const { info, warning, success, danger, gold, primary, secondary } = useColors();
  const names = [
    t('طلا', 'Gold', 'ذهب'),
    t('دلار', 'Dollar', 'دولار'),
    t('خانه', 'House', 'منزل'),
    t('سهام', 'Shares', 'أسهم'),
    t('خودرو', 'Car', 'سيارة'),
    t('نقد', 'Cash', 'نقد'),
    t('دیگر', 'Other', 'أخرى'),
  ];
  // Weights, colours and names are matched by place, so a new weight needs an entry in both other
  // lists. The weights add up to 175; the treemap goes by the share of the sum, so 60 fills about
  // 34% of the area.
  const items: readonly TreemapItem[] = [60, 50, 30, 20, 10, 4, 1].map((weight, index) => ({
    id: `${index}`,
    weight,
    color: [gold, info, success, primary, danger, warning, secondary][index]!,
    label: names[index]!,
    valueText: `${weight}٪`,
    detailText: '▲ ۲٪',
    icon: <Icon name="savings" size={20} />,
    accentColor: index === 2 ? '#ffffff' : null,
    onPress: () => {},
  }));
  return <Treemap height={220} items={items} />;
};

/**
 * Neither drawing here offers a choice, so this sample holds no state.
 */
export const Details = () => {
  const { info, textMuted } = useColors();
  return (
    <div className="flex h-120 gap-16 overflow-hidden rounded-16 bg-surface">
      <DashedConnector color={textMuted} />
      <div className="w-120 self-center">
        <SparklineArea color={info} height={32} values={waves(20)} />
      </div>
    </div>
  );
};
