/*
 * Checks that a loading AppButton ignores a press: the click goes straight to the element in the
 * page, and the spy must stay uncalled.
 */
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { showForTest } from '../testing.tsx';
import { AppButton } from './app-button.tsx';

test('a busy button does not save', async () => {
  const save = vi.fn();
  showForTest(<AppButton label="Busy" loading onPress={save} />);
  const button = page.getByRole('button', { name: /Busy/ });
  await expect.element(button).toBeVisible();
  (button.element() as HTMLElement).click();
  expect(save).not.toHaveBeenCalled();
});
