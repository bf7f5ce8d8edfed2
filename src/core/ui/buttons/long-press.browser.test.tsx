/*
 * Checks in a real browser that a long touch runs its action and is not taken for a tap as well,
 * and that a flick is no long touch. Row changes what lies under the finger, while Frame puts the
 * handlers around a card that is itself a button. The tests send pointer events by hand, and as
 * those bring no click of their own, the first two call `click` where a browser would.
 */
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { AppCard } from '../cards/app-card.tsx';
import { showForTest } from '../testing.tsx';
import { useLongPress, useLongPressAround } from './long-press.ts';

/** As in a list: the long touch begins choosing, and the row is drawn anew as one to be ticked. */
function Row({ onTicked }: { onTicked: () => void }) {
  const [isChoosing, setChoosing] = useState(false);
  const longPress = useLongPress(() => setChoosing(true));
  return isChoosing ? (
    <button onClick={onTicked} type="button">
      Tick
    </button>
  ) : (
    <p {...longPress}>Bread</p>
  );
}

test('letting go after a long touch is no tap on what appeared below the finger; the next tap is one', async () => {
  const ticked = vi.fn();
  showForTest(<Row onTicked={ticked} />);
  const touch = (element: Element, type: string) =>
    element.dispatchEvent(new PointerEvent(type, { bubbles: true, pointerType: 'touch' }));
  const bread = page.getByText('Bread');
  await expect.element(bread).toBeVisible();
  touch(bread.element(), 'pointerdown');
  const tick = page.getByRole('button', { name: 'Tick' });
  // The button appears once the 500 ms timer has run, so waiting for it stands for the resting
  // finger.
  await expect.element(tick).toBeVisible();
  touch(tick.element(), 'pointerup');
  (tick.element() as HTMLElement).click();
  expect(ticked).not.toHaveBeenCalled();

  // The listener that swallowed the first click was good for one click, so this full tap gets
  // through.
  touch(tick.element(), 'pointerdown');
  touch(tick.element(), 'pointerup');
  (tick.element() as HTMLElement).click();
  expect(ticked).toHaveBeenCalledOnce();
});

function Frame({ onHeld, onPressed }: { onHeld: () => void; onPressed: () => void }) {
  return (
    <div {...useLongPressAround(onHeld)}>
      <AppCard onPress={onPressed}>Balance</AppCard>
    </div>
  );
}

test('a long touch on a button reaches the frame around it, and does not press the button', async () => {
  const [held, pressed] = [vi.fn(), vi.fn()];
  showForTest(<Frame onHeld={held} onPressed={pressed} />);
  const card = page.getByRole('button', { name: 'Balance' });
  await expect.element(card).toBeVisible();
  const touch = (type: string) =>
    card.element().dispatchEvent(new PointerEvent(type, { bubbles: true, pointerType: 'touch' }));
  touch('pointerdown');
  await vi.waitFor(() => expect(held).toHaveBeenCalledOnce());
  touch('pointerup');
  (card.element() as HTMLElement).click();
  expect(pressed).not.toHaveBeenCalled();
});

test('a quick flick that began on an element is no long touch, although its end is told to the next one', async () => {
  const held = vi.fn();
  showForTest(
    <>
      <Frame onHeld={held} onPressed={vi.fn()} />
      <AppCard>Below</AppCard>
    </>,
  );
  const [card, below] = [page.getByRole('button', { name: 'Balance' }), page.getByText('Below')];
  await expect.element(below).toBeVisible();
  const touch = (element: Element, type: string, clientY: number) =>
    element.dispatchEvent(new PointerEvent(type, { bubbles: true, pointerType: 'touch', clientY }));
  // The clock must be faked before the touch, or the 500 ms timer would run on the real one and
  // advancing the fake one would prove nothing.
  vi.useFakeTimers();
  touch(card.element(), 'pointerdown', 0);
  // The move goes to the other card, so Frame does not hear it, but the listener on the window
  // does. From 0 to 80 is more than the slack of 10, which ends the waiting.
  touch(below.element(), 'pointermove', 80);
  touch(below.element(), 'pointercancel', 80);
  vi.advanceTimersByTime(2000);
  vi.useRealTimers();
  expect(held).not.toHaveBeenCalled();
});
