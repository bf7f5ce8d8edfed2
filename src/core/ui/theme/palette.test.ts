/*
 * Keeps the written style sheet equal to the palette table, and measures the contrast of small
 * texts, control borders and the focus ring in both themes.
 */
import { expect, test } from 'vitest';
import { layered, luminanceOf, withAlpha } from './color.ts';
import { type AppColors, darkColors, lightColors, paletteCss, readable } from './palette.ts';

// A colour changed in the table fails here until the snapshot file is written anew with `-u`.
test('the style sheet carries the same colours as the table', async () => {
  await expect(paletteCss()).toMatchFileSnapshot('palette.css');
});

/**
 * The text is laid over its ground first, since `luminanceOf` ignores alpha. Sorting puts the
 * lighter one on top, so the ratio is at least 1 whichever is the text.
 */
function contrast(text: string, ground: string) {
  const [light, dark] = [luminanceOf(layered(text, ground)), luminanceOf(ground)].sort((a, b) => b - a);
  return (light! + 0.05) / (dark! + 0.05);
}

const grounds = (colors: AppColors) => [colors.background, colors.surface, colors.surfaceMuted];

test.each([
  ['light', lightColors, 0],
  ['dark', darkColors, 1],
] as const)('in the %s theme small texts are read on every ground, and controls are seen', (_, colors, theme) => {
  // Weak pairs are gathered and compared once at the end, so a single run names them all with
  // their ratios.
  const faint: string[] = [];
  const expectContrast = (name: string, color: string, ground: string, least: number) => {
    const reached = contrast(color, ground);
    if (reached < least) faint.push(`${name} on ${ground}: ${reached.toFixed(2)}`);
  };
  // `theme` picks the shade: 'danger' is measured as `dangerStrong` in the light theme and as
  // `danger` in the dark.
  for (const [name, shades] of Object.entries(readable)) {
    const color = colors[shades[theme]];
    for (const ground of grounds(colors)) expectContrast(name, color, ground, 4.5);
    expectContrast(`${name} on its own tint`, color, layered(withAlpha(color, 0.14), colors.surface), 4.5);
    expectContrast(`text in ${name}`, colors.onPrimary, color, 4.5);
  }
  for (const ground of grounds(colors)) {
    expectContrast('border of a control', colors.fieldLine, ground, 3);
    expectContrast('focus', colors.focusRing, ground, 3);
  }
  expect(faint).toEqual([]);
});
