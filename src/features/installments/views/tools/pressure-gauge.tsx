// Where the share of the income that installments take stands between calm and heavy.
import { formatPercent } from '#core/model/format.ts';
import { useLanguage } from '#core/state/language.ts';

/**
 * Borders in percent of income, used for the band widths and for the labels beneath. They colour
 * only this bar: the level that picks a card's colour comes from pressureLevelOf and does not
 * follow a change made here.
 */
const [watch, heavy] = [30, 45];
/**
 * Each band starts where the previous one ends, giving widths of 30, 15 and 55, which fill the
 * bar. The look doubles as the React key, so it must differ between bands.
 */
const bands = [
  { from: 0, to: watch, look: 'bg-success' },
  { from: watch, to: heavy, look: 'bg-warning' },
  { from: heavy, to: 100, look: 'bg-danger' },
];

export function PressureGauge({ share }: { share: number }) {
  const language = useLanguage();
  // Limits only the marker. A share of 130 puts it at the right-hand limit of 100, while the
  // accessible label still says 130 percent.
  const place = Math.min(Math.max(share, 0), 100);
  return (
    <div aria-label={formatPercent(share, language)} className="relative h-40" role="img">
      <div className="absolute inset-x-0 top-3 flex h-10 overflow-clip rounded-full">
        {bands.map(({ from, to, look }) => (
          <span className={look} key={look} style={{ width: `${to - from}%` }} />
        ))}
      </div>
      <span
        className="absolute top-0 -ms-8 size-16 rounded-full border-3 border-text-strong bg-surface transition-[inset-inline-start]"
        style={{ insetInlineStart: `clamp(8px, ${place}%, 100% - 8px)` }}
      />
      {[watch, heavy].map((border) => (
        <span
          className="absolute top-22 -ms-18 w-36 text-center text-label-small text-text-secondary"
          key={border}
          style={{ insetInlineStart: `${border}%` }}
        >
          {formatPercent(border, language)}
        </span>
      ))}
    </div>
  );
}
