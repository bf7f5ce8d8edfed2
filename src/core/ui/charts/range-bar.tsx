// Between which amounts an estimate lies, and where in between it most likely is.
import type { InsightRange } from '#core/model/story.ts';
import { useTexts } from '#core/state/language.ts';
import { useAccentTone } from '#core/ui/theme/accent-tone.tsx';
import { colorOf, tintOf } from '#core/ui/theme/palette.ts';

export function RangeBar({ range }: { range: InsightRange }) {
  const t = useTexts();
  const tone = useAccentTone();
  const { low, mid, high, lowText, midText, highText } = range;
  // The place of mid as a share of the way from low to high: 15 between 10 and 30 gives 0.25. A
  // mid outside the range stops at its end, and a range without width puts the mark in the middle
  // instead of dividing by 0.
  const place = high > low ? Math.min(Math.max((mid - low) / (high - low), 0), 1) : 0.5;
  const color = tone?.backdrop ?? colorOf('primary');
  const name = t('بازه‌ی محتمل', 'Likely range', 'النطاق المرجّح');
  // The mark is set from the inline start and pulled back by half its width, so it is centred on
  // its place and changes sides with the writing direction, as the two amounts do. The padding at
  // the sides is half a mark wide, which keeps it within the band at either end.
  return (
    <div aria-label={`${name}: ${lowText} – ${highText}`} className="w-4/5 pt-12 text-caption" role="img">
      <p className="truncate text-center font-bold">
        {t(`محتمل‌ترین ${midText}`, `Most likely ${midText}`, `الأرجح ${midText}`)}
      </p>
      <div className="relative my-4 flex h-18 items-center px-6">
        <span
          className="absolute inset-x-0 h-10 rounded-full border"
          style={{
            background: `linear-gradient(to right, ${tintOf(color, 25)}, ${tintOf(color, 70)}, ${tintOf(color, 25)})`,
            borderColor: tintOf(color, 80),
          }}
        />
        <span className="relative w-full">
          <span
            className="absolute -top-9 -ms-6 h-18 w-12 rounded-full border-2 bg-current"
            style={{ insetInlineStart: `${place * 100}%`, borderColor: color }}
          />
        </span>
      </div>
      <p className="flex justify-between gap-8 text-text-muted">
        <bdi className="truncate">{lowText}</bdi>
        <span>{name}</span>
        <bdi className="truncate">{highText}</bdi>
      </p>
    </div>
  );
}
