// The app's own small drawings of assets, on a field of 40 by 40 that a circle cuts out.
import type { ReactNode } from 'react';

/**
 * The rect fills the whole 40 by 40 field and comes first, since SVG paints later elements over
 * earlier ones; put after the drawing, it would hide it.
 */
const field = (color: string, drawing: ReactNode) => (
  <>
    <rect fill={color} height="40" width="40" />
    {drawing}
  </>
);

/**
 * The pale colour serves as the field, the other three go from light to dark. Top and front share
 * the edge from 13 to 27 at height 18, so a change to one path must be made in the other or a gap
 * opens.
 */
const ingot = ([pale, top, front, edge]: readonly [string, string, string, string]) =>
  field(
    pale,
    <>
      <path d="M13 18 15.5 13h9l2.5 5z" fill={top} />
      <path d="M13 18h14l4 10H9z" fill={front} />
      <path d="M15.5 21.5h9l1.2 3H14.3z" fill="none" stroke={edge} strokeLinejoin="round" />
    </>,
  );

/**
 * Has no background yet; the map below puts it on its field.
 */
const coin = (
  <>
    <circle cx="20" cy="20" fill="#f0b429" r="12.5" />
    <circle cx="20" cy="20" fill="none" r="10" stroke="#b9811a" strokeDasharray="1.2 1.4" strokeWidth="1.4" />
    <path
      d="m20 12.8 1.9 4.6 4.6-1.9-1.9 4.6 4.6 1.9h-4.6l-1.9 4.6-2.7-3.7-2.7 3.7-1.9-4.6h-4.6l4.6-1.9-1.9-4.6 4.6 1.9z"
      fill="#b9811a"
    />
  </>
);

/**
 * AssetIcon looks here before it tries a sign or a code, so "gold" gets its ingot and not the
 * letters GOLD. Adding a key therefore replaces the badge that this key had.
 */
export const assetDrawings: Readonly<Record<string, ReactNode>> = {
  gold: ingot(['#fff3d1', '#ffd978', '#f0b429', '#b9811a']),
  silver: ingot(['#eef0f2', '#d9dcdf', '#a7a9ac', '#74777b']),
  coin: field('#fff3d1', coin),
  gold_fund: field(
    '#9b51e0',
    <>
      <circle cx="20" cy="20" fill="#ffffff" fillOpacity="0.35" r="11.5" />
      <path d="M20 20V8.5A11.5 11.5 0 1 1 8.5 20z" fill="#f0b429" />
    </>,
  ),
  index: field(
    '#9b51e0',
    <path
      d="M9.5 27.5 16 20l5 4 9.5-11.5M24 12.5h6.5V19"
      fill="none"
      stroke="#ffffff"
      strokeLinecap="round"
      strokeLinejoin="round"
      strokeWidth="2.8"
    />,
  ),
  bank_deposit: field(
    '#3e5c76',
    <path
      d="M20 9.5 31 15.5V18H9v-2.5zM11.5 20h3v7h-3zM18.5 20h3v7h-3zM25.5 20h3v7h-3zM9 28.5h22V31H9z"
      fill="#ffffff"
    />,
  ),
};

/** What currencies write before or behind an amount. */
export const currencySigns: Readonly<Record<string, string>> = { usd: '$', eur: '€', gbp: '£', try: '₺', jpy: '¥' };
