/*
 * Checks in a real browser how toasts replace each other, pause, queue up and find their place
 * above a footer or a sheet. The message shown and those waiting live in module variables of
 * toast.tsx, so they outlast a single call and are cleared when the toast region unmounts. Whether
 * a countdown rests is read from the animations of the document.
 */
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AppButton } from '../buttons/app-button.tsx';
import { showForTest } from '../testing.tsx';
import { showActionSheet } from './action-sheet.tsx';
import { keepClear } from './keep-clear.ts';
import { showToast, showToastInTurn } from './toast.tsx';

test('the newest message replaces the one shown and stays while somebody is at it', async () => {
  showForTest(null);
  // A duration of 1 does not make it flash by: the five letters of the title alone keep it for
  // 2000 + 60 × 5 = 2300 ms.
  showToast({ kind: 'success', title: 'First', duration: 1 });
  await expect.element(page.getByText('First')).toBeVisible();
  const onPress = vi.fn();
  showToast({ kind: 'danger', title: 'Second', actionLabel: 'Again', onPress });
  await expect.element(page.getByText('First')).not.toBeInTheDocument();
  // Only the danger kind has the role alert; the others are a status.
  const alert = page.getByRole('alert');
  await expect.element(alert).toHaveTextContent('Second');

  await alert.hover();
  await vi.waitFor(() => expect(document.getAnimations().some(({ playState }) => playState === 'paused')).toBe(true));

  await page.getByRole('button', { name: 'Again' }).click();
  await expect.element(alert).not.toBeInTheDocument();
  // The button and a tap on the card lead to the same handler, so one press must not count twice.
  expect(onPress).toHaveBeenCalledOnce();
});

test('a message goes although the finger left its button before it was lifted', async () => {
  showForTest(null);
  // Stays 2480 ms and not 300, as the eight characters of the title ask for more.
  showToast({ kind: 'danger', title: 'Not sent', actionLabel: 'Again', onPress: vi.fn(), duration: 300 });
  const again = page.getByRole('button', { name: 'Again' });
  // Bubbles, so that listeners further up hear it too, wherever the finger is lifted.
  const touch = (target: Element, type: string) =>
    target.dispatchEvent(new PointerEvent(type, { bubbles: true, pointerType: 'touch' }));
  await expect.element(again).toBeVisible();
  touch(again.element(), 'pointerdown');
  await vi.waitFor(() => expect(document.getAnimations().some(({ playState }) => playState === 'paused')).toBe(true));
  // Lifted outside the card. If the pause ended only with a lift on the button, the message would
  // stay for good.
  touch(document.body, 'pointerup');
  await expect.element(page.getByRole('alert')).not.toBeInTheDocument();
});

test('notices that come in the same moment are shown one after the other', async () => {
  showForTest(null);
  showToastInTurn({ kind: 'info', title: 'Rent is due today' });
  // The first is already shown by now, so this one waits until that is removed.
  showToastInTurn({ kind: 'info', title: 'Reza paid you back' });
  await expect.element(page.getByRole('status')).toHaveTextContent('Rent is due today');
  await page.getByRole('button', { name: 'Close' }).click();
  await expect.element(page.getByRole('status')).toHaveTextContent('Reza paid you back');
});

test('a message lies above the buttons at the foot, and a tap as it comes goes to what lay there', async () => {
  showForTest(
    <>
      <div className="fixed inset-x-24 bottom-80">
        <AppButton label="Row" onPress={() => {}} />
      </div>
      <footer className="fixed inset-x-0 bottom-0 h-60" ref={keepClear} />
    </>,
  );
  await expect.element(page.getByRole('button', { name: 'Row' })).toBeVisible();
  const row = page.getByRole('button', { name: 'Row' }).element();
  const { x, y } = row.getBoundingClientRect();
  // Looks again at each call. A card that does not take pointer events yet is passed over, and the
  // row beneath is found.
  const atRow = () => document.elementFromPoint(x + 20, y + 20)!;
  showToast({ kind: 'info', title: 'A budget is used up' });
  const message = page.getByRole('status');
  await expect.element(message).toBeVisible();
  // Must come right after the message turns visible, before it begins to take taps.
  expect(row.contains(atRow())).toBe(true);
  await vi.waitFor(() => expect(message.element().contains(atRow())).toBe(true));
  expect(innerHeight - message.element().getBoundingClientRect().bottom).toBeGreaterThanOrEqual(60);
});

test('a notice leaves the choices of an open sheet in reach, and comes down with it', async () => {
  showForTest(null);
  void showActionSheet({ options: ['Split', 'Edit', 'Delete'].map((label) => ({ key: label, label })) });
  const choice = page.getByRole('button', { name: 'Split' });
  await expect.element(choice).toBeVisible();
  // The cap of 12 seconds holds only for time earned by long text, so this lasts a full minute and
  // cannot run out during the test.
  showToast({ kind: 'info', title: 'Your payment was confirmed', duration: 60_000 });
  const message = page.getByRole('status');
  await expect.element(message).toBeVisible();
  // Measured anew each time, because the message moves with the sheet.
  const bottom = () => message.element().getBoundingClientRect().bottom;
  await expect.poll(() => bottom() <= choice.element().getBoundingClientRect().top).toBe(true);
  await choice.click();
  await expect.poll(() => innerHeight - bottom()).toBeLessThan(60);
});
