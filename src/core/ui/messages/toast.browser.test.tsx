import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { showForTest } from '../testing.tsx';
import { showToast, showToastInTurn } from './toast.tsx';

test('the newest message replaces the one shown and stays while somebody is at it', async () => {
  showForTest(null);
  showToast({ kind: 'success', title: 'First', duration: 1 });
  await expect.element(page.getByText('First')).toBeVisible();
  const onPress = vi.fn();
  showToast({ kind: 'danger', title: 'Second', actionLabel: 'Again', onPress });
  await expect.element(page.getByText('First')).not.toBeInTheDocument();
  const alert = page.getByRole('alert');
  await expect.element(alert).toHaveTextContent('Second');

  await alert.hover();
  await vi.waitFor(() => expect(document.getAnimations().some(({ playState }) => playState === 'paused')).toBe(true));

  await page.getByRole('button', { name: 'Again' }).click();
  await expect.element(alert).not.toBeInTheDocument();
  expect(onPress).toHaveBeenCalledOnce();
});

test('notices that come in the same moment are shown one after the other', async () => {
  showForTest(null);
  showToastInTurn({ kind: 'info', title: 'Rent is due today' });
  showToastInTurn({ kind: 'info', title: 'Reza paid you back' });
  await expect.element(page.getByRole('status')).toHaveTextContent('Rent is due today');
  await page.getByRole('button', { name: 'Close' }).click();
  await expect.element(page.getByRole('status')).toHaveTextContent('Reza paid you back');
});
