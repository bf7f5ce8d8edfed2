// How the price of one type of asset came to be what it is, over a range that the person chooses.
import { useAtom, useAtomValue } from 'jotai';
import { type ReactNode, useState } from 'react';
import {
  coveredAmount,
  formatNumber,
  formatPercent,
  formatPrice,
  formatRoughPercent,
  localizedDigits,
} from '#core/model/format.ts';
import {
  formatJalaliDateLong,
  formatJalaliDateTime,
  formatJalaliDayMonth,
  formatJalaliMonthYear,
  yearMonthOf,
} from '#core/model/jalali.ts';
import { type AppLanguage, type TextTriple, textsIn } from '#core/model/language.ts';
import { rialCurrencyId } from '#core/model/money.ts';
import type { AssetType } from '#core/model/records/asset-type.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { DeltaBadge, StatusChip } from '#core/ui/cards/status-chip.tsx';
import { decimalsForStep } from '#core/ui/charts/axis-scale.ts';
import { PriceLineChart, type ScaleFormatter } from '#core/ui/charts/price-line-chart.tsx';
import { SegmentedFilter } from '#core/ui/fields/segmented-filter.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { EmptyNotice } from '#core/ui/messages/state-panels.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { Amount } from './amount.tsx';
import { currencyFormatterProvider } from './currency-formatter.ts';
import { hideBalanceProvider } from './hidden-amounts.ts';
import { type PricePoint, priceHistoryOf } from './price-history.ts';
import { type PriceRange, priceRangeProvider, priceRanges, weeklyPrices } from './price-ranges.ts';
import { type PriceUnit, priceUnitOf } from './price-unit.ts';
import { currencyRatesProvider } from './rates.ts';

/**
 * Shows the price of one asset type over a chosen range. The outer component owns the loading: it
 * reads the shared choice of range, asks for its points and remembers the last ones seen. With two
 * points or more it hands over to the inner view, otherwise it shows a failure, an empty notice or
 * a spinner. The inner view calculates in the currency of the type's price and applies the unit's
 * factor only when an amount is written.
 */
export interface PriceHistoryChartProps {
  type: AssetType;
  /** What one of it cost the person, in rials. */
  averageCost?: number | null;
  /** Without it the currency in which the person counts. */
  unit?: PriceUnit;
  /** "#rrggbb", for a price that did not move. */
  color: string;
  /** The server knows its prices hour by hour. */
  byHour?: boolean;
}

export function PriceHistoryChart(props: PriceHistoryChartProps) {
  const { type, byHour = false } = props;
  const t = useTexts();
  const [range, choose] = useAtom(priceRangeProvider(byHour));
  const { value: points, error } = useAtomValue(priceHistoryOf(type.id, range.unit, range.count));
  // The range is kept beside its points, so that old points keep their own label and thinning
  // while another range loads. A change of type replaces the entry at once, even with undefined
  // points, so one asset does not show the prices of another.
  const [known, setKnown] = useState({ typeId: type.id, points, range });
  // What was seen last stays in sight, faintly, while another range is being read.
  if (known.typeId !== type.id || (points && known.points !== points)) setKnown({ typeId: type.id, points, range });
  // An error drops even the points seen last. Without one, fresh points go with the chosen range,
  // and until they arrive the remembered pair stands in.
  const shown = error ? undefined : points ? { points, range } : known;

  // Chip keys are indexes into this list. The selected one is found by identity, which works
  // because the chosen range is one of the same objects, not a copy.
  const ranges = priceRanges(byHour);
  const chips = (
    <SegmentedFilter
      expand={false}
      label={t('بازه', 'Range', 'الفترة')}
      onChanged={(key) => choose(ranges[Number(key)]!)}
      segments={ranges.map(({ label }, index) => ({ key: String(index), label: t(...label) }))}
      selectedKey={String(ranges.indexOf(range))}
    />
  );
  // A line needs two points, so a history of a single price ends in the empty notice below, like
  // one with none.
  if (shown?.points && shown.points.length > 1) {
    return <History {...props} chips={chips} isOld={!points} points={shown.points} range={shown.range} />;
  }
  return (
    <>
      {chips}
      {error ? (
        <EmptyNotice
          message={t(
            'اتصال را بررسی کنید و دوباره تلاش کنید.',
            'Check your connection and try again.',
            'تحقق من اتصالك وحاول مرة أخرى.',
          )}
          title={t('بارگیریِ تاریخچه ناموفق بود', 'Failed to load history', 'فشل تحميل السجل')}
        />
      ) : points ? (
        <EmptyNotice
          message={t(
            'پس از واکشیِ قیمت، نمودار اینجا نمایش داده می‌شود.',
            'After prices are fetched, the chart will appear here.',
            'بعد جلب الأسعار، سيظهر الرسم البياني هنا.',
          )}
          title={t('تاریخچه‌ی قیمت موجود نیست', 'No price history available', 'لا يتوفر سجل أسعار')}
        />
      ) : (
        <div className="grid h-232 place-items-center">
          <BusySpinner size={28} />
        </div>
      )}
    </>
  );
}

interface HistoryProps extends PriceHistoryChartProps {
  points: readonly PricePoint[];
  /**
   * Belongs to the points handed over, so while they are old it can differ from the selected chip.
   */
  range: PriceRange;
  chips: ReactNode;
  isOld: boolean;
}

function History({ type, averageCost, unit: ownUnit, color, points, range, chips, isOld }: HistoryProps) {
  const t = useTexts();
  const language = useLanguage();
  const colors = useColors();
  const [touched, setTouched] = useState<number | null>(null);
  const formatter = useAtomValue(currencyFormatterProvider);
  const unit = ownUnit ?? priceUnitOf(type, formatter);
  const isHidden = useAtomValue(hideBalanceProvider);
  const rates = useAtomValue(currencyRatesProvider);
  const currencyId = type.currentPriceCurrencyId ?? rialCurrencyId;
  // Null when the cost is missing or zero; the third figure is then the average of the range.
  const ownPrice = averageCost ? rates.convert(averageCost, rialCurrencyId, currencyId) : null;

  // Thinning affects the line and what can be touched on it. Low, high and average are still taken
  // from all points.
  const drawn = range.unit === 'days' ? weeklyPrices(points) : points;
  const [first, last] = [points[0]!, points.at(-1)!];
  // The touched index counts in the drawn points. One beyond the end, left from a longer series,
  // finds nothing and gives the newest point.
  const at = (touched !== null && drawn[touched]) || last;
  const prices = points.map(({ price }) => price);
  // What gold costs is no secret; what the person's own car is worth may be one.
  const isCovered = isHidden && !type.isPublic;
  const write = (price: number) =>
    isCovered ? coveredAmount : formatPrice(price * unit.factor, { suffix: unit.symbol, language });
  // Follows the touched point, measured from the start of the range: from 200 to 230 it is 30,
  // shown as 15 percent. The colour of the line compares the newest price instead, so touching
  // does not change it.
  const change = at.price - first.price;
  const dateOf = (date: Date) =>
    range.unit === 'hours' ? formatJalaliDateTime(date, language) : formatJalaliDateLong(date, language);
  // While old points are shown the whole block is inert, chips included, so another range can be
  // chosen only once the load has ended.
  return (
    <div className={`flex flex-col gap-14 ${isOld ? 'opacity-40' : ''}`} data-public={type.isPublic} inert={isOld}>
      <div className="flex flex-wrap items-baseline gap-x-10 gap-y-2">
        <Amount className="text-title font-black" text={write(at.price)} wraps />
        {first.price > 0 &&
          (change === 0 ? (
            <StatusChip label={formatRoughPercent(0, language)} />
          ) : (
            <DeltaBadge compact percent={(change / first.price) * 100} />
          ))}
        <span className="text-caption text-text-muted">{touched === null ? t(...range.label) : dateOf(at.date)}</span>
      </div>
      {chips}
      <PriceLineChart
        axisDateLabel={(date) => axisDate(date, +last.date - +first.date, language)}
        lineColor={last.price > first.price ? colors.success : last.price < first.price ? colors.danger : color}
        onSelect={setTouched}
        points={drawn.map(({ date, price }) => ({ date, value: price }))}
        scaleFormatter={isCovered ? () => [() => coveredAmount] : scaleIn(unit, language)}
        target={isHidden ? null : ownPrice}
        targetCaption={t('خرید تو', 'Your buy', 'شراؤك')}
        tooltipDateLabel={dateOf}
      />
      {drawn.length < points.length && (
        <p className="text-center text-caption text-text-muted">{t('نمای هفتگی', 'Weekly view', 'عرض أسبوعي')}</p>
      )}
      <dl className="grid grid-cols-[repeat(auto-fit,minmax(min(100%,5.5rem),1fr))] gap-8">
        <Figure label={t('کمترین', 'Low', 'الأدنى')} text={write(Math.min(...prices))} />
        <Figure label={t('بیشترین', 'High', 'الأعلى')} text={write(Math.max(...prices))} />
        {ownPrice ? (
          <Figure
            label={t('میانگین خرید تو', 'Your avg. buy', 'متوسط شرائك')}
            text={isHidden ? coveredAmount : write(ownPrice)}
          >
            <Difference percent={(last.price / ownPrice - 1) * 100} />
          </Figure>
        ) : (
          <Figure
            label={t('میانگین بازه', 'Range average', 'متوسط الفترة')}
            text={write(prices.reduce((sum, price) => sum + price, 0) / prices.length)}
          />
        )}
      </dl>
    </div>
  );
}

interface FigureProps {
  label: string;
  text: string;
  children?: ReactNode;
}

const Figure = ({ label, text, children }: FigureProps) => (
  <div className="flex min-w-0 flex-col gap-2">
    <dt className="text-label-small text-text-muted">{label}</dt>
    <dd className="text-caption font-bold">
      <bdi>{text}</bdi>
      {children}
    </dd>
  </div>
);

/** How far today's price is from what the person paid. */
function Difference({ percent }: { percent: number }) {
  const t = useTexts();
  // The words for above and below carry the sign, so the size is absolute. The language is read
  // before the early return because hooks must run in the same order on every render.
  const size = formatPercent(Math.abs(percent), useLanguage(), 1);
  if (Math.abs(percent) < 0.05) return null;
  return percent > 0 ? (
    <span className="block text-label-small text-success">
      {t(`${size} بالاتر`, `${size} above`, `أعلى بـ ${size}`)}
    </span>
  ) : (
    <span className="block text-label-small text-danger">
      {t(`${size} پایین‌تر`, `${size} below`, `أدنى بـ ${size}`)}
    </span>
  );
}

const hourMs = 3_600_000;

/**
 * The span is the time between the first and last points, not the length of the range: twenty days
 * of history under the widest range still get day and month. Up to 36 hours the local clock time
 * is written, beyond 150 days month and year.
 */
function axisDate(date: Date, span: number, language: AppLanguage): string {
  if (span <= 36 * hourMs) {
    const time = [date.getHours(), date.getMinutes()].map((part) => String(part).padStart(2, '0'));
    return localizedDigits(time.join(':'), language);
  }
  return span > 150 * 24 * hourMs
    ? formatJalaliMonthYear(yearMonthOf(date), language)
    : formatJalaliDayMonth(date, language);
}

/**
 * Ordered from the largest down, since the first row that the amount reaches wins. The row of 0
 * must stay last, as it catches whatever is smaller.
 */
const scales: readonly (readonly [least: number, words: TextTriple])[] = [
  [1e12, ['هزار میلیارد', 'T', 'ألف مليار']],
  [1e9, ['میلیارد', 'B', 'مليار']],
  [1e6, ['میلیون', 'M', 'مليون']],
  [0, ['', '', '']],
];

const scaleIn =
  ({ factor }: PriceUnit, language: AppLanguage): ScaleFormatter =>
  (largest, step) => {
    // Chosen once from the largest value, so that all ticks share one scale. With a factor of 0.1
    // a largest price of 45,000,000 becomes 4,500,000 and takes the row of 1e6.
    const [least, words] = scales.find(([least]) => Math.abs(largest * factor) >= least)!;
    // Joins unit and scale in one multiplier: 0.1 / 1e6 turns that price into 4.5. The bottom row
    // divides by 1 instead of 0.
    const perTick = factor / (least || 1);
    const decimals = Math.min(decimalsForStep(step * perTick), 4);
    return [(value) => formatNumber(value * perTick, { decimals, language }), textsIn[language](...words) || null];
  };
