import { expect, test } from 'vitest';
import { paletteCss } from './palette.ts';

test('the style sheet carries the same colours as the table', async () => {
  await expect(paletteCss()).toMatchFileSnapshot('palette.css');
});
