import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AppButton } from '../buttons/app-button.tsx';
import { showForTest } from '../testing.tsx';
import { AppSheetFrame } from './sheet-frame.tsx';
import { showAppSheet } from './sheets.ts';

let give: (hint: string) => void;

function Note() {
  const [hint, setHint] = useState('');
  give = setHint;
  return (
    <AppSheetFrame footer={<p style={{ height: hint ? 120 : 40 }}>{hint}</p>} title="Note">
      <AppButton label="Pick" onPress={() => {}} />
      <p style={{ height: 200 }} />
    </AppSheetFrame>
  );
}

test('what comes into a sheet moves nothing away from under a finger', async () => {
  showForTest(<AppButton label="Write" onPress={() => void showAppSheet(() => <Note />)} />);
  await page.getByRole('button', { name: 'Write' }).click();
  const button = page.getByRole('button', { name: 'Pick' });
  await expect.element(button).toBeVisible();
  const top = () => Math.round(button.element().getBoundingClientRect().top);
  const sheet = button.element().closest('[role=dialog]')!;
  await vi.waitFor(() => expect(sheet.getBoundingClientRect().bottom).toBe(innerHeight));

  const before = top();
  button.element().dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  give('Is it not the same as yesterday?');
  await expect.element(page.getByText('yesterday')).toBeVisible();
  expect(top()).toBe(before);
  dispatchEvent(new PointerEvent('pointerup'));
  await vi.waitFor(() => expect(top()).toBeLessThan(before - 70));
});
