/*
 * Shows the calls of each hour of a day as a strip of colour, so that busy times stand out. The
 * card keeps the number of days, which selects the report, and the grid shades each cell by its
 * share of the report's maximum. One maximum serves all days, so shades can be compared between
 * rows.
 */
import { useState } from 'react';
import { TitledCard } from '#core/ui/cards/titled-card.tsx';
import { ColorStrip } from '#core/ui/charts/color-strip.tsx';
import { ShowMoreList } from '#core/ui/lists/show-more.tsx';
import { colorOf, tintOf } from '#core/ui/theme/palette.ts';
import { ReportView } from '../../../common/index.ts';
import type { Heatmap } from '../../logic/reports.ts';
import { barText, countText } from '../../logic/texts.ts';
import { heatmapOf } from '../../store/reports.ts';
import { DaysFilter, Nothing } from '../pieces.tsx';
import { useWriting } from '../writing.ts';

export function HeatmapCard() {
  const { t } = useWriting();
  const [days, setDays] = useState(7);
  const title = t('ساعت‌های شلوغ', 'Busy hours', 'الساعات المزدحمة');
  return (
    <TitledCard
      accentIcon
      icon="grid_view"
      subtitle={t('کدام ساعت‌ها شلوغ‌ترند', 'Which hours of the day are busiest', 'أي ساعات اليوم أكثر ازدحامًا')}
      title={title}
    >
      <DaysFilter days={days} onChanged={setDays} options={[7, 14, 30]} />
      <ReportView report={heatmapOf(days)} title={title}>
        {(heatmap) => <Grid heatmap={heatmap} />}
      </ReportView>
    </TitledCard>
  );
}

/** The palest that still shows. */
const palest = 18;

/**
 * Row `index` of `grid` belongs to day `index`, so the two are paired before the order is turned
 * round; reversing the days first would give them the hours of others. The last day of the report
 * comes out on top.
 */
function Grid({ heatmap: { days, grid, max } }: { heatmap: Heatmap }) {
  const writing = useWriting();
  const { t } = writing;
  // With a maximum of 0 there is nothing to shade, and leaving here keeps it out of the division
  // below.
  if (days.length === 0 || max === 0) return <Nothing />;
  // Runs from near 18 for the fewest calls to 100 for the maximum: with a maximum of 200, 50 calls
  // give 18 + 82 × 0.25 = 38.5. Without calls the cell gets null instead of a tint, and anything
  // above the maximum stays at 100.
  const shade = (calls: number) =>
    calls > 0 ? tintOf(colorOf('primary'), palest + (100 - palest) * Math.min(calls / max, 1)) : null;
  // Four labels of equal width share the day, six hours each. Their padding of 44 equals the 40 of
  // the day's name plus the gap of 4, so the hours start where the strips do; change them
  // together.
  return (
    <div className="pt-12">
      <div aria-hidden="true" className="flex ps-44 pb-4 text-label-small text-text-muted" dir="ltr">
        {[0, 6, 12, 18].map((hour) => (
          <span className="flex-1" key={hour}>
            {countText(hour, writing)}
          </span>
        ))}
      </div>
      <ShowMoreList collapsedCount={14}>
        {days
          .map((day, index) => ({ day, calls: grid[index] ?? [] }))
          .toReversed()
          .map(({ day, calls }) => {
            // On a tie the earliest hour wins, as indexOf stops at the first match.
            const busiest = calls.indexOf(Math.max(...calls));
            const name = barText(day, writing);
            return (
              <div className="flex items-center gap-4 pb-3" dir="ltr" key={day}>
                <span className="w-40 shrink-0 text-label-small text-text-muted">{name}</span>
                <div className="flex-1">
                  <ColorStrip
                    colors={calls.map(shade)}
                    height={14}
                    label={t(
                      `${name}: اوج ساعت ${busiest}`,
                      `${name}: peak at ${busiest}`,
                      `${name}: الذروة الساعة ${busiest}`,
                    )}
                  />
                </div>
              </div>
            );
          })}
      </ShowMoreList>
    </div>
  );
}
