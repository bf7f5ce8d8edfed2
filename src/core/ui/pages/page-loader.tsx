// Loading that fills a page: the app's mark breathes while an arc turns around it.
import { useTexts } from '#core/state/language.ts';
import { BrandLogo } from '../cards/brand-logo.tsx';
import { scaled } from '../theme/scaled.ts';

/**
 * Cuts a disc down to its rim. At a size of 84 the radius is 42, so the mask turns opaque between
 * about 37.2 and 37.6 and leaves a band some 4.5 wide; the arc's head, 5.5% of 84, is about 4.6
 * across and fits it.
 */
const ring = 'rounded-full mask-[radial-gradient(closest-side,transparent_88.5%,black_89.5%)]';

/**
 * The arc and its head turn together, while the logo stays upright outside the turning layer. The
 * gradient starts at 90 degrees and is strongest 75% further on, at 360, which is the top, where
 * the head sits.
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
      <span className={`absolute inset-0 bg-current/10 ${ring}`} />
      <span className="absolute inset-0 animate-[spin_1.5s_linear_infinite]">
        <span
          className={`absolute inset-0 bg-[conic-gradient(from_90deg,transparent,currentColor_75%,transparent_0)] ${ring}`}
        />
        {/* The round head of the arc. */}
        <span className="absolute top-0 left-1/2 size-[5.5%] -translate-x-1/2 rounded-full bg-current" />
      </span>
      <span className="flex animate-breathe">
        <BrandLogo size={size * 0.72} />
      </span>
    </span>
  );
}

export const PageLoader = () => (
  <div className="grid min-h-full place-items-center p-32">
    <PulsingMark size={84} />
  </div>
);
