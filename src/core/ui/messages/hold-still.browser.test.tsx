/*
 * Checks in a real browser that a sheet does not slip away from under a finger. The first test
 * lets the footer grow during a press and expects the move after the release. The second touches a
 * sheet while it slides in and compares the row first touched with the one chosen. The third taps
 * the ground before and after it has darkened. Each waits for a certain moment of the movement
 * before it acts.
 */
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import { cdp, page, userEvent } from 'vitest/browser';
import { AppButton } from '../buttons/app-button.tsx';
import { showForTest } from '../testing.tsx';
import { AppSheetFrame } from './sheet-frame.tsx';
import { showAppSheet } from './sheets.ts';

/**
 * Lets the test change the footer from outside React; set once `Note` has rendered. The footer
 * then grows from 40 to 120, which lifts the button by about 80, hence the 70 below.
 */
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
  // The slide must be over, or `before` would be a place on the way.
  await vi.waitFor(() => expect(sheet.getBoundingClientRect().bottom).toBe(innerHeight));

  const before = top();
  button.element().dispatchEvent(new PointerEvent('pointerdown', { bubbles: true }));
  give('Is it not the same as yesterday?');
  await expect.element(page.getByText('yesterday')).toBeVisible();
  expect(top()).toBe(before);
  // Sent to the window, where `holdStill` listens for the end of a press. It lets go in a timeout,
  // so the new place has to be waited for.
  dispatchEvent(new PointerEvent('pointerup'));
  await vi.waitFor(() => expect(top()).toBeLessThan(before - 70));
});

const accounts = Array.from({ length: 9 }, (_, index) => `Account ${index}`);
const chooseAccount = () =>
  showAppSheet<string>((close) => (
    <AppSheetFrame title="Accounts">
      {accounts.map((name) => (
        <AppButton key={name} label={name} onPress={() => close(name)} />
      ))}
    </AppSheetFrame>
  ));

const frames = async (count: number) => {
  for (let index = 0; index < count; index++) await new Promise(requestAnimationFrame);
};

/** A real finger, at a point of this page as the browser’s window shows it. */
async function touch(x: number, y: number, meanwhile: () => Promise<void>) {
  // The test page lies in a frame that may be drawn smaller, while the command takes points of the
  // outer window. With left 100 and a width of 400 for 800 inner pixels, x = 60 becomes 100 + 0.5
  // × 60 = 130.
  const { left, top, width } = frameElement!.getBoundingClientRect();
  const scale = width / innerWidth;
  const send = (type: string, touchPoints: object[]) =>
    (cdp() as CdpSession).send('Input.dispatchTouchEvent', { type, touchPoints });
  await send('touchStart', [{ x: left + scale * x, y: top + scale * y }]);
  await meanwhile();
  await send('touchEnd', []);
}

interface CdpSession {
  send(command: string, options: object): Promise<unknown>;
}

test('a tap on a sheet that still slides in counts for what was under the finger', async () => {
  showForTest(<p>Page</p>);
  const chosen = chooseAccount();
  const button = page.getByRole('button', { name: 'Account 0' });
  await expect.element(button).toBeInTheDocument();
  const place = () => button.element().getBoundingClientRect();
  // Looks every millisecond to catch the sheet early, when the first row has just come into view
  // and the others would still pass under the finger.
  await vi.waitFor(() => expect(place().bottom).toBeLessThan(innerHeight), { interval: 1 });
  let touched: string | null = null;
  const note = ({ target }: Event) => {
    touched = (target as Element).textContent;
  };
  addEventListener('pointerdown', note, { once: true, capture: true });
  await touch(place().left + 60, place().top + 20, () => frames(8));
  expect(await chosen).toBe(touched);
});

test('a tap on the ground closes nothing before the sheet has come', async () => {
  showForTest(<p>Page</p>);
  let isClosed = false;
  void chooseAccount().then(() => {
    isClosed = true;
  });
  const ground = () => document.querySelector('.bg-scrim')!;
  // Waits for the fade of the ground to begin. Pausing it holds the sheet in its arrival for as
  // long as the first tap needs.
  await vi.waitFor(() => expect(ground().getAnimations()).toHaveLength(1), { interval: 1 });
  const [darkening] = ground().getAnimations();
  darkening!.pause();
  await userEvent.click(ground(), { position: { x: 5, y: 5 } });
  expect(isClosed).toBe(false);
  darkening!.finish();
  await userEvent.click(ground(), { position: { x: 5, y: 5 } });
  await expect.poll(() => isClosed).toBe(true);
});
