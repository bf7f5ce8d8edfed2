import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { showForTest } from '../testing.tsx';
import { AppButton } from './app-button.tsx';

test('a double tap saves once, and a busy button does not save at all', async () => {
  const save = vi.fn();
  const type = vi.fn();
  showForTest(
    <>
      <AppButton label="Save" onPress={save} />
      <AppButton label="Key" debounce={0} onPress={type} />
      <AppButton label="Busy" loading onPress={save} />
    </>,
  );
  const tap = (name: RegExp) => page.getByRole('button', { name }).element() as HTMLElement;
  await expect.element(page.getByRole('button', { name: 'Save' })).toBeVisible();
  for (const name of [/Save/, /Key/, /Busy/]) {
    tap(name).click();
    tap(name).click();
  }
  expect(save).toHaveBeenCalledTimes(1);
  expect(type).toHaveBeenCalledTimes(2);
});
