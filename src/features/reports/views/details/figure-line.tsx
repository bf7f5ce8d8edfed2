// What was chosen in a chart: its sum, and what that means.
import type { ReactNode } from 'react';
import type { ReportMetric } from '#core/model/enums.ts';
import { Amount } from '#core/money/index.ts';
import { colorOf, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';
import { metricColors } from '../texts.ts';

/**
 * Draws one tinted line for a chosen part of a chart: a badge, a sum with its explanation, and
 * whatever the caller puts at the end. The metric decides only the colours; the sum and the texts
 * arrive already formatted, so nothing is calculated here.
 */
interface FigureLineProps {
  metric: ReportMetric;
  badge: string;
  /** As the money writer gave it. */
  amount: string;
  text: string;
  trailing?: ReactNode;
}

export function FigureLine({ metric, badge, amount, text, trailing }: FigureLineProps) {
  // One tone for both tints, 8 behind the line and 16 behind the badge, which keeps the badge
  // visible on it.
  const tone = metricColors[metric];
  return (
    <div
      className="flex flex-wrap items-center gap-10 rounded-12 px-12 py-10"
      style={{ background: tintOf(colorOf(tone), 8) }}
    >
      <span
        className="grid size-30 shrink-0 place-items-center rounded-8 font-black"
        style={{ background: tintOf(colorOf(tone), 16), color: readableColorOf(tone) }}
      >
        {badge}
      </span>
      <p className="min-w-0 flex-1 basis-[6rem]">
        <Amount className="block text-body font-bold" text={amount} />
        <span className="block text-caption text-text-secondary">{text}</span>
      </p>
      {trailing}
    </div>
  );
}
