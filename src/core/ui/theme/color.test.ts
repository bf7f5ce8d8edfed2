/*
 * Checks how stored colours are read, whether hero gradients and accent surfaces stay dark enough
 * for their texts, and that colours survive the way through HSL and HSV unchanged.
 */
import { expect, test } from 'vitest';
import { heroGradient, makeAccentTone } from './accent-tone.tsx';
import { colorFromHex, colorFromHsl, colorFromHsv, hslOf, hsvOf, luminanceOf } from './color.ts';
import { darkColors, lightColors } from './palette.ts';

// Eight digits lose the leading alpha, so '#800BA66B' keeps its last six; empty or non-hex text
// gives the fallback.
test.each([
  ['#0BA66B', '#0ba66b'],
  ['0BA66B', '#0ba66b'],
  ['#800BA66B', '#0ba66b'],
  ['', '#12b76a'],
  ['12zz56', '#12b76a'],
])('the stored colour "%s" is read as %s', (stored, color) => expect(colorFromHex(stored)).toBe(color));

test.each(['#fff3b0', '#f0b429', '#7c3aed', '#111111'])('texts read well on a surface made from %s', (seed) => {
  for (const colors of [lightColors, darkColors]) {
    const { from, to } = heroGradient(colors, seed);
    const text = luminanceOf(colors.onHero) + 0.05;
    for (const ground of [from, to]) expect(text / (luminanceOf(ground) + 0.05)).toBeGreaterThan(4.5);
  }
  // The shade aims at 0.3; the margin leaves room for rounding to whole channel steps.
  expect(luminanceOf(makeAccentTone(lightColors, seed).backdrop)).toBeLessThanOrEqual(0.31);
  expect(colorFromHsl(hslOf(seed))).toBe(seed);
  expect(colorFromHsv(hsvOf(seed))).toBe(seed);
});
