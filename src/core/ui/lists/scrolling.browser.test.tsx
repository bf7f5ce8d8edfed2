/*
 * Checks in a real browser, where elements have sizes and can scroll, two things that depend on
 * layout. A strip of twelve tabs must bring the chosen one into its middle, measured as the
 * distance between two centres. A heading in a scrolling page must report when it has come up to
 * the top and when it has gone back down, which the test reads from an output element.
 */
import { useState } from 'react';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { useArrivedAtTop } from '../pages/scrolled.ts';
import { showForTest } from '../testing.tsx';
import { inMiddle } from './sideways-strip.tsx';

const months = Array.from({ length: 12 }, (_, index) => `${index + 1}`);

const Months = () => {
  // Counts from 0 while the labels count from 1, so the tab named 6 is chosen at first.
  const [selected, setSelected] = useState(5);
  return (
    <div data-testid="room" className="flex w-300 overflow-x-auto">
      {months.map((month, index) => (
        <button
          className="w-54 shrink-0"
          key={month}
          onClick={() => setSelected(index)}
          ref={index === selected ? inMiddle : undefined}
          type="button"
        >
          {month}
        </button>
      ))}
    </div>
  );
};

const middleOf = (element: Element) => {
  const { left, width } = element.getBoundingClientRect();
  return left + width / 2;
};

// One language runs from right to left and the other from left to right, and the strip must centre
// in both.
test.each(['fa', 'en'] as const)('the chosen tab comes into the middle (%s)', async (language) => {
  showForTest(<Months />, language);
  const room = page.getByTestId('room');
  const tab = (name: string) => page.getByRole('button', { name, exact: true });
  const offset = (name: string) => Math.abs(middleOf(tab(name).element()) - middleOf(room.element()));
  await expect.element(room).toBeVisible();
  await expect.poll(() => offset('6')).toBeLessThan(2);
  await tab('8').click();
  await expect.poll(() => offset('8')).toBeLessThan(2);
  // The last one has nothing beyond it that could be scrolled in.
  (tab('12').element() as HTMLElement).click();
  // The strip is at its end, so the tab's centre lies half of 54 px from the edge and the room's
  // lies 150 px from it: 150 - 27 = 123.
  await expect.poll(() => Math.round(offset('12'))).toBe(123);
});

const Story = () => {
  const [watch, hasArrived] = useArrivedAtTop();
  return (
    <div data-testid="page" className="h-400 overflow-y-auto">
      <div className="h-2000 pt-100">
        <h2 ref={watch}>Chapter</h2>
      </div>
      <output>{hasArrived ? 'arrived' : 'below'}</output>
    </div>
  );
};

test('a heading that came up to the header stays arrived until it is well below it again', async () => {
  showForTest(<Story />);
  const state = page.getByRole('status');
  await expect.element(state).toHaveTextContent('below');
  const scroller = page.getByTestId('page').element();
  // Steps add up: the page stands at 18, 48, 35 and then 3 px.
  for (const [step, says] of [
    [18, 'below'],
    [30, 'arrived'],
    [-13, 'arrived'],
    [-32, 'below'],
  ] as const) {
    scroller.scrollTop += step;
    // Leaves time for a frame and the render after it, as the text is read once below and not
    // polled.
    await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn, 30)));
    expect(state.element().textContent, `after ${step}`).toBe(says);
  }
});
