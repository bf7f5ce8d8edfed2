// Loading that fills a page: the app's mark breathes while an arc turns around it.
import { useTexts } from '#core/state/language.ts';
import { BrandLogo } from './brand-logo.tsx';
import { scaled } from './theme/scaled.ts';

/**
 * The box goes through scaled, while the logo gets 72 percent of the plain size, 60.48 for 84.
 * With pathLength 100 the dashes read as percentages: 28 drawn and 72 empty make one full turn,
 * hence a single arc. Radius 47 plus half the stroke, 2.75, stays within the viewBox.
 */
export function PulsingMark({ size }: { size: number }) {
  const t = useTexts();
  return (
    <span
      role="progressbar"
      aria-label={t('در حال بارگذاری', 'Loading', 'جارٍ التحميل')}
      className="relative grid shrink-0 place-items-center text-primary"
      style={{ width: scaled(size), height: scaled(size) }}
    >
      <svg
        aria-hidden="true"
        viewBox="0 0 100 100"
        fill="none"
        className="absolute inset-0 animate-[spin_1.5s_linear_infinite]"
      >
        <circle cx="50" cy="50" r="47" stroke="currentColor" strokeOpacity="0.1" strokeWidth="5.5" />
        <circle
          cx="50"
          cy="50"
          r="47"
          stroke="currentColor"
          strokeWidth="5.5"
          strokeLinecap="round"
          pathLength="100"
          strokeDasharray="28 72"
        />
      </svg>
      <span className="flex animate-breathe">
        <BrandLogo size={size * 0.72} />
      </span>
    </span>
  );
}

/**
 * The minimum height centres the mark only where the parent has a definite height to fill.
 */
export const PageLoader = () => (
  <div className="grid min-h-full place-items-center p-32">
    <PulsingMark size={84} />
  </div>
);
