// The mark of Varnu: a tick that grows upwards, and the coin it leads to.
import { useId } from 'react';
import { scaled } from '../theme/scaled.ts';

/**
 * The view box is 114 units wide for a disc of 100, which leaves a rim of 7 on each side where the
 * surface colour shows: about 5 px at a size of 84 before scaling.
 */
export function BrandLogo({ size }: { size: number }) {
  // Several logos can stand on one page, and a shared id would make them all refer to the first
  // gradient.
  const gradient = useId();
  const length = scaled(size);
  return (
    <span
      aria-hidden="true"
      className="inline-block shrink-0 rounded-full bg-surface shadow-raised"
      style={{ width: length, height: length }}
    >
      <svg aria-hidden="true" viewBox="-7 -7 114 114" className="block size-full">
        <linearGradient id={gradient} x1="0.15" y1="0" x2="0.85" y2="1">
          <stop offset="0" stopColor="#12b76a" />
          <stop offset="1" stopColor="#067a4f" />
        </linearGradient>
        <circle cx="50" cy="50" r="50" fill={`url(#${gradient})`} />
        <path
          d="M25 47 L43 68 L66 39"
          fill="none"
          stroke="#fff"
          strokeWidth="13"
          strokeLinecap="round"
          strokeLinejoin="round"
        />
        <circle cx="75" cy="26" r="8" fill="#f0b429" />
      </svg>
    </span>
  );
}
