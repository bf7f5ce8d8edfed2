/*
 * Opens the shortfall sheet in a browser from a partly unreadable notification and compares the
 * values of its four rows, in order.
 */
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { signInForTest } from '#features/transactions/testing.ts';
import { showCashShortfall } from './shortfall-sheet.tsx';

test('the forecast shows what is missing; a figure that cannot be read is nothing', async () => {
  await signInForTest();
  // duesRial is absent and balanceRial is no number, so both must show as 0 Rial. shortfallRial
  // has to be readable, or no sheet would open.
  const payload = { shortfallRial: '5000000', balanceRial: 'unknown', monthEnd: '2026-04-20' };
  void showCashShortfall({ message: 'Your accounts will not cover your dues.', payload });
  const sheet = page.getByRole('dialog', { name: 'Cash shortfall forecast' });
  await expect.element(sheet).toHaveTextContent('Your accounts will not cover your dues.');
  const figures = await sheet.getByRole('definition').all();
  expect(figures.map((figure) => figure.element().textContent)).toEqual([
    '5,000,000 Rial',
    '0 Rial',
    '0 Rial',
    '31 Farvardin 1405',
  ]);
});
