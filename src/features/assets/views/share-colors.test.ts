/*
 * Checks that eight holdings of two categories all get different colours, and that forty of one
 * category still get an entry each.
 */
import { expect, test } from 'vitest';
import type { Holding } from '#core/model/assets/holdings.ts';
import { AssetType } from '#core/model/records/asset-type.ts';
import { colorsOfHoldings } from './share-colors.ts';

/**
 * Carries only what colorsOfHoldings reads, hence the cast. The index keeps the keys apart where
 * icons repeat.
 */
const held = (icon: string, category: string, index: number) =>
  ({ key: `${icon} ${index}`, type: AssetType.read({ icon, category }) }) as Holding;

test('assets side by side can be told apart, also two of one metal and those of a grey kind', () => {
  const icons = ['gold', 'coin', 'gold', 'coin', 'btc'];
  const colors = colorsOfHoldings([
    ...icons.map((icon, index) => held(icon, 'tala', index)),
    ...['', '', ''].map((icon, index) => held(icon, 'digar', index)),
  ]);
  expect(new Set(colors.values()).size).toBe(8);
  // The first gold keeps its own colour; only the second has to give way.
  expect(colors.get('gold 0')).toBe('#f0b429');
  // A household may own more of one kind than there are shades.
  expect(colorsOfHoldings(Array.from({ length: 40 }, (_, index) => held('', 'digar', index))).size).toBe(40);
});
