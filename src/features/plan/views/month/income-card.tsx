// The income of the cycle and how it is divided, on one bar.
import { formatJalaliDayMonth } from '#core/model/jalali.ts';
import { KeyFigure, useMoney } from '#core/money/index.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { HeroCard } from '#core/ui/cards/accent-surfaces.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { ShareBar } from '#core/ui/charts/share-bar.tsx';
import { useColors } from '#core/ui/theme/accent-tone.tsx';
import type { MonthPlan } from '../../logic/month-plan.ts';
import { incomeBasisText, planTitle } from '../texts.ts';

/**
 * One part of the bar and its entry in the legend. The value is in rials, as it is measured
 * against incomeRial, and the key has to be unique among the segments, since React tells the
 * legend entries apart by it.
 */
export interface Segment {
  readonly key: string;
  readonly title: string;
  readonly value: number;
  readonly color: string;
}

/** Lighter, so that it can be told from the ground. */
const onHero = (color: string) => `color-mix(in srgb, ${color} 72%, white)`;

/**
 * The bar and the legend are both drawn from the filtered list and lighten the colours in the same
 * way, so each dot matches its part. Callers pass the plain colours.
 */
export function IncomeCard({ plan, segments }: { plan: MonthPlan; segments: readonly Segment[] }) {
  const t = useTexts();
  const language = useLanguage();
  const money = useMoney();
  const { from, to, basis } = plan.cycle;
  // A missing date passes through as it is instead of being formatted. The heading names the span
  // only when both ends are there, and otherwise falls back to the title of the plan.
  const [start, end] = [from, to].map((date) => date && formatJalaliDayMonth(date, language));
  // What rounding leaves over is no part that could be seen.
  const shown = segments.filter(({ value }) => value > plan.incomeRial / 200);
  // A segment has to exceed half a percent of the income to be shown: with 40,000,000 that means
  // more than 200,000. With an income of 0 the limit is 0 too, so any positive segment stays. If
  // none is left, a single pale part of value 1 fills the bar, so that it is still seen as a bar,
  // and the legend is empty.
  return (
    <HeroCard seedColor={useColors().primary}>
      <div className="flex flex-col gap-10">
        <div className="flex flex-wrap items-center justify-between gap-8">
          <h2 className="text-title-medium font-bold">
            {start && end ? t(`${start} تا ${end}`, `${start} to ${end}`, `من ${start} إلى ${end}`) : planTitle(t)}
          </h2>
          <StatusChip
            label={
              basis === 'payday'
                ? t('از حقوق تا حقوق', 'Payday to payday', 'من راتب إلى راتب')
                : t('ماهِ جلالی', 'Calendar month', 'الشهر الشمسي')
            }
          />
        </div>
        <div className="flex flex-col gap-2">
          <span className="text-caption opacity-80">{t('درآمدِ این دوره', 'Income this cycle', 'دخل هذه الدورة')}</span>
          {/* Zero stands for an income that is not known: something may have come in. */}
          {plan.incomeRial > 0 && <KeyFigure text={money.ofRials(plan.incomeRial)} />}
          <span className="text-caption opacity-80">{incomeBasisText(t, plan.incomeBasis)}</span>
        </div>
        <ShareBar
          height={14}
          parts={
            shown.length > 0
              ? shown.map(({ color, ...part }) => ({ ...part, color: onHero(color) }))
              : [{ key: 'none', value: 1, color: 'rgb(255 255 255 / 25%)' }]
          }
        />
        <ul className="flex flex-wrap gap-x-12 gap-y-4 text-caption">
          {shown.map(({ key, title, color }) => (
            <li className="flex items-center gap-6" key={key}>
              <span className="size-8 shrink-0 rounded-full" style={{ background: onHero(color) }} />
              {title}
            </li>
          ))}
        </ul>
      </div>
    </HeroCard>
  );
}
