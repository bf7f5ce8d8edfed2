// How the worth of everything moved: by hour, day, week or month, with the best and the worst of them.
import { useAtom, useAtomValue, useSetAtom } from 'jotai';
import { useState } from 'react';
import { Button } from 'react-aria-components/Button';
import type { TrendGranularity } from '#core/model/enums.ts';
import type { TextTriple } from '#core/model/language.ts';
import { portfolioTrendOf } from '#core/money/assets.ts';
import { Amount, currencyRatesProvider, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { booleans, prefAtom } from '#core/state/preferences.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ChoiceChip } from '#core/ui/fields/choice-chip.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { SkeletonBar } from '#core/ui/messages/loading-skeleton.tsx';
import { EmptyNotice, NoAnswer } from '#core/ui/messages/state-panels.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { bestAndWorst, granularities, granularityTexts, periodLabel } from '../../logic/trend.ts';
import { profitText } from '../texts.ts';
import { TrendChart } from './trend-chart.tsx';
import { colorOfSeries, type TrendPoint, type TrendSeries, trendSeries } from './trend-painter.ts';

/**
 * Kept as a preference that starts as false, so the pinch hint is shown until a pinch has changed
 * the granularity once.
 */
const pinchKnownProvider = prefAtom('daraei.trendPinchSeen', booleans, false);

const seriesTexts: Readonly<Record<TrendSeries, TextTriple>> = {
  value: ['ارزش', 'Value', 'القيمة'],
  invested: ['سرمایه', 'Invested', 'المستثمر'],
  profit: ['سود/زیان', 'Profit/Loss', 'الربح/الخسارة'],
};

/**
 * Holds the state that the button, the chips and the chart share. Chart gets it as props and
 * reports back through onSelect and onPinch, while the button and the pinch both change the
 * granularity through choose.
 */
export function ProfitTrend() {
  const t = useTexts();
  const colors = useColors();
  const [granularity, setGranularity] = useState<TrendGranularity>('day');
  // An index into the periods of the present granularity, or null when none is selected.
  const [selected, setSelected] = useState<number | null>(null);
  const [shown, setShown] = useState<ReadonlySet<TrendSeries>>(new Set(trendSeries));
  const [pinchIsKnown, setPinchKnown] = useAtom(pinchKnownProvider);
  // Tells whether the granularity really changed, which the pinch handler relies on. It takes
  // undefined because a step beyond either end of the granularities reads no entry. The selection
  // is dropped with the change, since the same index would mean another period in the new list.
  const choose = (next: TrendGranularity | undefined) => {
    if (!next || next === granularity) return false;
    setGranularity(next);
    setSelected(null);
    return true;
  };
  // The button wraps round and the pinch does not. With four entries and place 3, the button goes
  // to (3 + 1) % 4 = 0, while a pinch by 1 asks for entry 4, gets undefined and changes nothing.
  const place = granularities.indexOf(granularity);
  // Works on a copy, because React would not notice a change inside the set it already holds.
  const toggle = (series: TrendSeries) => {
    const next = new Set(shown);
    // delete returns false when the series was not in the set, and that is the cue to add it, so
    // one line switches both ways.
    if (!next.delete(series)) next.add(series);
    // The last one stays: an empty chart says nothing.
    if (next.size > 0) setShown(next);
  };
  return (
    <TitledCard
      accentIcon
      icon="insights"
      title={profitText(t)}
      trailing={
        <AppButton
          icon="unfold_more"
          label={t(...granularityTexts[granularity])}
          onPress={() => choose(granularities[(place + 1) % granularities.length])}
          size="sm"
          variant="light"
        />
      }
    >
      <div className="flex flex-wrap gap-8 pb-12">
        {trendSeries.map((series) => (
          <ChoiceChip
            color={colorOfSeries(colors, series)}
            key={series}
            label={t(...seriesTexts[series])}
            onPress={() => toggle(series)}
            selected={shown.has(series)}
          />
        ))}
      </div>
      <Chart
        granularity={granularity}
        onPinch={(step) => {
          // A pinch that leads nowhere, at the first or last granularity, does not count as known,
          // and the hint stays.
          if (choose(granularities[place + step])) setPinchKnown(true);
        }}
        onSelect={setSelected}
        pinchIsKnown={pinchIsKnown}
        selected={selected}
        shown={shown}
      />
    </TitledCard>
  );
}

/**
 * The selection and the shown series live in ProfitTrend, so they outlast the moments when Chart
 * shows a skeleton or an error instead.
 */
interface ChartProps {
  granularity: TrendGranularity;
  selected: number | null;
  shown: ReadonlySet<TrendSeries>;
  pinchIsKnown: boolean;
  onSelect: (index: number) => void;
  onPinch: (step: 1 | -1) => void;
}

/**
 * Reads the periods of one granularity, turns them into points in rials and gives them to
 * TrendChart, with the end labels and the two extremes below. All hooks stand above the early
 * returns, so their order holds in each state.
 */
function Chart({ granularity, selected, shown, pinchIsKnown, onSelect, onPinch }: ChartProps) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const colors = useColors();
  const rates = useAtomValue(currencyRatesProvider);
  const { value: periods, error } = useAtomValue(portfolioTrendOf(granularity));
  // Writes to the atom of the granularity that is read above, so a retry asks for the very periods
  // this chart is missing.
  const ask = useSetAtom(portfolioTrendOf(granularity));
  // Checked before the periods, so an error is shown even if some are there.
  if (error) return <NoAnswer error={error} onRetry={() => void ask('now')} />;
  // As high as the chart, 264, so the plot takes the place of the skeleton without a jump.
  if (!periods) return <SkeletonBar height={264} radius={12} />;
  // TrendChart needs two points: the tween behind it spreads them by dividing by the count less
  // one, which is 0 for a single point.
  if (periods.length < 2) {
    return (
      <EmptyNotice
        title={t('هنوز داده‌ی کافی برای روند نیست', 'Not enough trend data yet', 'لا توجد بيانات كافية للاتجاه بعد')}
      />
    );
  }
  // Invested leaves out what is still unpaid: a cost of 1000 with 200 unpaid gives 800. The profit
  // is the change within the period, not the value less the invested sum.
  const points = periods.map(({ time, totalValue, totalCost, unpaidValue, periodChange, currencyId }): TrendPoint => {
    // Each period is converted from its own currency. Where the conversion gives null, the amount
    // is drawn as 0.
    const inRials = (amount: number) => rates.inRials(amount, currencyId) ?? 0;
    return {
      label: periodLabel(new Date(time ?? 0), granularity, language),
      value: inRials(totalValue),
      invested: inRials(totalCost - unpaidValue),
      profit: inRials(periodChange),
    };
  });
  // Passed on to the chart as well, so its figures are compact like those of the extremes.
  const write = (rials: number, signed = false) => money.ofRials(rials, { signed, compact: true });
  // A refresh can bring fewer periods while the old selection stays: index 9 among 8 points
  // becomes 7, the last one.
  const selectedIndex = selected === null ? null : Math.min(selected, points.length - 1);
  // Works on the profit even when its series is switched off. The results are indices into points,
  // so a press on a tile can hand them straight to onSelect.
  const extremes = bestAndWorst(points.map(({ profit }) => profit));
  return (
    <>
      <TrendChart onPinch={onPinch} onSelect={onSelect} trend={{ points, shown, selectedIndex, write, colors }} />
      <div
        className="flex flex-wrap items-center justify-between gap-x-8 pt-4 text-label-small text-text-muted"
        dir="ltr"
      >
        <bdi className="shrink-0">{points[0]!.label}</bdi>
        {!pinchIsKnown && (
          <span className="flex whole-words basis-[7rem] items-center justify-center gap-4" dir="auto">
            <Icon name="pinch" size={14} />
            <span>
              {t('برای تغییر بازه، دو انگشتی بکش', 'Pinch to change granularity', 'استخدم إصبعين لتغيير الفترة')}
            </span>
          </span>
        )}
        <bdi className="shrink-0">{points.at(-1)!.label}</bdi>
      </div>
      {extremes && (
        <div className="grid grid-cols-[repeat(auto-fit,minmax(min(100%,8.5rem),1fr))] gap-10 pt-14">
          <Extreme
            isBest
            onPress={() => onSelect(extremes.best)}
            point={points[extremes.best]!}
            title={t('بهترین بازه', 'Best period', 'أفضل فترة')}
          />
          <Extreme
            onPress={() => onSelect(extremes.worst)}
            point={points[extremes.worst]!}
            title={t('بدترین بازه', 'Worst period', 'أسوأ فترة')}
          />
        </div>
      )}
      <p className="flex gap-6 pt-12 text-caption text-text-muted">
        <Icon name="info_outline" size={15} />
        {t(
          'هر ستون نشان می‌دهد در آن بازه نسبت به پایانِ بازه‌ی قبل چقدر سود یا زیان کرده‌ای (بدون پولی که اضافه یا برداشت کرده‌ای).',
          'Each bar shows how much you gained or lost during that period versus the end of the previous one (net of capital added or withdrawn).',
          'يوضح كل عمود مقدار ما ربحته أو خسرته خلال تلك الفترة مقارنة بنهاية الفترة السابقة (دون رأس المال المضاف أو المسحوب).',
        )}
      </p>
    </>
  );
}

interface ExtremeProps {
  isBest?: boolean;
  title: string;
  point: TrendPoint;
  onPress: () => void;
}

/**
 * The colour and the icon follow isBest and not the sign of the profit, which the signed amount
 * tells.
 */
function Extreme({ isBest = false, title, point, onPress }: ExtremeProps) {
  const money = useMoney();
  return (
    <Button
      className={`flex flex-col gap-4 rounded-12 border px-10 py-9 text-start ${isBest ? 'border-success/20 bg-success/8 text-success' : 'border-danger/20 bg-danger/8 text-danger'}`}
      onPress={() => {
        // Runs on each press, also when this period is already the selected one.
        tick();
        onPress();
      }}
    >
      <span className="flex items-center gap-4 text-caption">
        <Icon name={isBest ? 'trending_up' : 'trending_down'} size={15} />
        {title}
      </span>
      <Amount
        className="text-body font-extrabold"
        text={money.ofRials(point.profit, { signed: true, compact: true })}
        wraps
      />
      <span className="text-label-small text-text-secondary">{point.label}</span>
    </Button>
  );
}
