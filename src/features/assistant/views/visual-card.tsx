// A chart of an answer.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import type { Visual, VisualPoint } from '#core/model/assistant-cards.ts';
import { coveredAmount, formatCompactAmount, formatNumber, formatPercent, withSign } from '#core/model/format.ts';
import { hideBalanceProvider, useServerText } from '#core/money/index.ts';
import { goToRoute } from '#core/navigation/index.ts';
import { appStore } from '#core/state/app-store.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { BarChart } from '#core/ui/charts/bar-chart.tsx';
import { DonutChart } from '#core/ui/charts/donut-chart.tsx';
import { ProgressRing } from '#core/ui/charts/progress-ring.tsx';
import { ProgressTrack } from '#core/ui/charts/progress-track.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import { tick } from '#core/ui/theme/motion.ts';
import { colorOf } from '#core/ui/theme/palette.ts';
import { categoriesProvider, childCategoriesOf } from '#features/categories/index.ts';
import { everyTransaction } from '#features/transactions/index.ts';

/**
 * Draws one visual of an answer as a card. `VisualCard` picks a body by `visual.kind` and hands it
 * the whole visual, from which the body takes the fields it needs. The bodies that show amounts
 * share `useAmounts`, so hiding balances covers them alike. Only the donut can be pressed: when
 * the visual is open, choosing a slice brings up a button that leads to its transactions through
 * `openSlice`. The order of this palette decides the colour of each slice.
 */
const palette = ['primary', 'info', 'gold', 'neutral', 'warning', 'danger'] as const;
/** As plain colours: the ring is drawn by hand. */
function useSliceColors() {
  const colors = useColors();
  // The colours repeat after the last one: with six in the palette, index 6 takes `primary` again.
  // The remainder stays inside the list, which the `!` relies on. Ring and legend ask with the
  // same index, and so agree on the colour.
  return (index: number) => colors[palette[index % palette.length]!];
}

function useAmounts() {
  const language = useLanguage();
  const isHidden = useAtomValue(hideBalanceProvider);
  // While balances are hidden, the covered text replaces the amount whatever its size, so its
  // length gives nothing away. Percentages do not pass through here and stay readable.
  return (amount: number) => (isHidden ? coveredAmount : formatCompactAmount(amount, { language }));
}

/**
 * The keys are the values of `kind` that can be drawn, so a new kind needs an entry here. The
 * components are function declarations, which are hoisted, and can therefore be named before their
 * place in the module.
 */
const bodies = { donut: Donut, bars: Bars, delta: Delta, progress: Progress, score: Score };

export function VisualCard({ visual }: { visual: Visual }) {
  const read = useServerText();
  // Only own keys count. A plain lookup would also find inherited members, so a kind such as
  // `toString` would give a function that is no component. An unknown kind draws no card at all.
  const Body = Object.hasOwn(bodies, visual.kind) ? bodies[visual.kind as keyof typeof bodies] : undefined;
  if (!Body) return null;
  // Missing parts are dropped before joining, so a lone subtitle or unit stands without a stray
  // dot.
  const about = [visual.subtitle, visual.unit].filter(Boolean).join(' · ');
  return (
    <AppCard padding="p-14">
      <div className="flex flex-col gap-12">
        <div className="flex items-baseline gap-8">
          <h3 className="grow text-body font-bold">{read(visual.title)}</h3>
          {about && <span className="text-caption text-text-muted">{read(about)}</span>}
        </div>
        <Body visual={visual} />
      </div>
    </AppCard>
  );
}

function Donut({ visual }: { visual: Visual }) {
  const t = useTexts();
  const language = useLanguage();
  const amount = useAmounts();
  const read = useServerText();
  const sliceColor = useSliceColors();
  const [chosen, setChosen] = useState<number | null>(null);
  const { points, total, isOpen } = visual;
  // One rule for the ring, the legend and `choose`, so that a slice that cannot be opened from one
  // cannot be opened from another. Null stands for no selection.
  const mayOpen = (index: number | null) => isOpen && index !== null && points[index]?.key !== '';
  // A slice that may not open still gives the tick, but clears the selection: if slice 2 is chosen
  // and such a slice is tapped, `chosen` becomes null. A call with null clears it without a tick.
  const choose = (index: number | null) => {
    if (index !== null) tick();
    setChosen(mayOpen(index) ? index : null);
  };
  // The state holds an index, not a point. If the points change and the index falls outside them,
  // this is undefined and the hint takes the place of the button.
  const point = chosen === null ? undefined : points[chosen];
  return (
    <>
      <div className="flex flex-wrap items-center justify-center gap-14">
        <DonutChart
          center={
            total > 0 && (
              <span className="flex flex-col items-center leading-tight">
                <b className="text-body">{amount(total)}</b>
                <span className="text-caption text-text-muted">{t('مجموع', 'Total', 'الإجمالي')}</span>
              </span>
            )
          }
          diameter={132}
          label={visual.title}
          selectedIndex={chosen}
          slices={points.map(({ value, label }, index) => ({ weight: value, color: sliceColor(index), label }))}
          thickness={20}
          {...(isOpen && { onSelect: choose })}
        />
        <ul className="flex min-w-[min(100%,10rem)] grow flex-col gap-2">
          {points.map(({ label, value, percent }, index) => (
            <li key={`${label} ${value}`}>
              <LegendRow
                color={sliceColor(index)}
                isChosen={index === chosen}
                label={read(label)}
                value={percent > 0 ? formatPercent(percent, language) : amount(value)}
                {...(mayOpen(index) && { onPress: () => choose(index === chosen ? null : index) })}
              />
            </li>
          ))}
        </ul>
      </div>
      {isOpen &&
        (point ? (
          <AppButton
            fullWidth
            icon="receipt_long"
            label={t(`تراکنش‌های ${point.label}`, `Transactions: ${point.label}`, `معاملات ${point.label}`)}
            onPress={() => openSlice(visual, point)}
            size="sm"
            variant="light"
          />
        ) : (
          <p className="text-center text-caption text-text-muted">
            {t(
              'روی هر بخش بزن تا تراکنش‌هایش را ببینی',
              'Tap a slice to see its transactions',
              'اضغط على أي جزء لعرض معاملاته',
            )}
          </p>
        ))}
    </>
  );
}

interface LegendRowProps {
  color: string;
  label: string;
  value: string;
  isChosen: boolean;
  /**
   * Without it the row cannot be pressed.
   */
  onPress?: () => void;
}

function LegendRow({ color, label, value, isChosen, onPress }: LegendRowProps) {
  const content = (
    <>
      <span className="size-9 shrink-0 rounded-full" style={{ backgroundColor: color }} />
      <span className={`line-clamp-2 whole-words text-start ${isChosen ? 'font-bold' : ''}`}>{label}</span>
      <b className="shrink-0 text-text-secondary">{value}</b>
    </>
  );
  const look = 'flex w-full items-center gap-8 rounded-8 px-6 py-4 text-body-small';
  // Only a row that can do something becomes a button, so keyboard and screen reader do not stop
  // at a control without effect. `aria-pressed` tells them what the bold text and the background
  // show to the eye.
  return onPress ? (
    <button
      aria-pressed={isChosen}
      className={`${look} ${isChosen ? 'bg-primary-soft' : ''}`}
      onClick={onPress}
      type="button"
    >
      {content}
    </button>
  ) : (
    <div className={look}>{content}</div>
  );
}

/** To the transactions of the slice, and to no others. */
function openSlice({ from, to, isIncome }: Visual, { key }: VisualPoint) {
  // Transactions may be filed under a child category, so the children are added to the chosen one:
  // a key with two children gives a set of three ids. The store is read directly because this runs
  // on a press, where hooks cannot be used.
  const below = childCategoriesOf(appStore().get(categoriesProvider), key).map(({ id }) => id);
  // `everyTransaction` is spread first so that the fields after it win; spread last, it would undo
  // the narrowing. One millisecond is taken off `to`, so an end at midnight becomes 23:59:59.999
  // of the day before, and the following day stays out of the list.
  goToRoute('/app/transactions', {
    ...everyTransaction,
    type: isIncome ? 'income' : 'expense',
    report: 'included',
    categoryIds: new Set([key, ...below]),
    from,
    // The last moment belongs to the filter.
    to: new Date(+to! - 1),
  });
}

/**
 * The list below the chart repeats the bars as text with the same formatter. Its rows are keyed by
 * label, so labels must differ within one visual.
 */
function Bars({ visual: { points, title } }: { visual: Visual }) {
  const amount = useAmounts();
  const read = useServerText();
  return (
    <>
      <BarChart
        barWidth={16}
        height={120}
        label={title}
        points={points.map(({ value, label }) => ({ value, label: read(label) }))}
        valueFormatter={amount}
      />
      <ul className="flex flex-col gap-2 text-body-small">
        {points.map(({ label, value }) => (
          <li className="flex justify-between gap-8" key={label}>
            <span className="text-text-secondary">{read(label)}</span>
            <b>{amount(value)}</b>
          </li>
        ))}
      </ul>
    </>
  );
}

function Delta({ visual: { points } }: { visual: Visual }) {
  const amount = useAmounts();
  const read = useServerText();
  // The scale of all rows is the largest change in either direction: for 300 and -150 it is 300,
  // and the bars fill to 1 and 0.5. The final 0 covers an empty list, for which `Math.max` would
  // give -Infinity. When it stays 0, the check below avoids dividing by it.
  const largest = Math.max(...points.map(({ value }) => Math.abs(value)), 0);
  return points.map(({ label, value }) => {
    // A rise is coloured as the bad direction and a fall as the good one; zero goes with the fall.
    // The bar shows size only, so colour and the sign put before the absolute amount carry the
    // direction.
    const color = colorOf(value > 0 ? 'danger' : 'success');
    return (
      // Large texts send the bar to a line of its own.
      <div className="flex flex-wrap items-center gap-x-8 text-body-small" key={label}>
        <span className="line-clamp-2 whole-words w-[6rem]">{read(label)}</span>
        <div className="grow basis-[5rem]">
          <ProgressTrack color={color} value={largest > 0 ? Math.abs(value) / largest : 0} />
        </div>
        <b className="whitespace-nowrap" style={{ color }}>
          {withSign(`${value > 0 ? '+' : '-'}${amount(Math.abs(value))}`)}
        </b>
      </div>
    );
  });
}

/**
 * Both limits belong to the milder side: 80 is still success, 81 is a warning, 100 is still a
 * warning and 101 is danger.
 */
const toneOfUse = (percent: number) => (percent > 100 ? 'danger' : percent > 80 ? 'warning' : 'success');

function Progress({ visual: { points } }: { visual: Visual }) {
  const amount = useAmounts();
  const language = useLanguage();
  const read = useServerText();
  // `percent` comes with the point and is not worked out from `value` and `cap`. The bar stops at
  // full while the text keeps the real figure: 130 gives a bar of 1 beside 130 percent, in the
  // danger colour.
  return points.map(({ label, value, cap, percent }) => (
    <div className="flex flex-col gap-5 text-body-small" key={label}>
      <div className="flex flex-wrap items-baseline gap-x-8">
        <span className="line-clamp-2 grow whole-words">{read(label)}</span>
        <span className="text-text-muted">{`${amount(value)} / ${amount(cap)}`}</span>
        <b className={percent > 100 ? 'text-danger' : 'text-text-secondary'}>{formatPercent(percent, language)}</b>
      </div>
      <ProgressTrack color={colorOf(toneOfUse(percent))} value={Math.min(percent / 100, 1)} />
    </div>
  ));
}

/**
 * Here high is good, the reverse of `toneOfUse`, and the limits belong to the better side: 70 is
 * success, 69 and 45 are warnings, 44 is danger.
 */
const toneOfScore = (score: number) => colorOf(score >= 70 ? 'success' : score >= 45 ? 'warning' : 'danger');

/**
 * `total` and each point's `percent` are read on a scale of 0 to 100 and judged by the same
 * limits: a total of 72 fills 0.72 of the ring in the success colour. Nothing is clamped here, so
 * values are expected within that scale.
 */
function Score({ visual: { points, total } }: { visual: Visual }) {
  const language = useLanguage();
  const read = useServerText();
  return (
    <div className="flex items-center gap-16">
      <ProgressRing color={toneOfScore(total)} progress={total / 100} size={78} strokeWidth={7}>
        <b>{formatNumber(total, { language })}</b>
      </ProgressRing>
      <div className="flex grow flex-col gap-7 text-body-small">
        {points.map(({ label, percent }) => (
          <div className="flex items-center gap-8" key={label}>
            <span className="w-72 shrink-0">{read(label)}</span>
            <div className="grow">
              <ProgressTrack color={toneOfScore(percent)} height={6} value={percent / 100} />
            </div>
            <b className="text-text-muted">{formatNumber(percent, { language })}</b>
          </div>
        ))}
      </div>
    </div>
  );
}
