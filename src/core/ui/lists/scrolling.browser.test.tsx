import { useState } from 'react';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { useArrivedAtTop, useHiddenWhileReading } from '../pages/scrolled.ts';
import { showForTest } from '../testing.tsx';
import { TabStrip } from './sideways-strip.tsx';

const months = Array.from({ length: 12 }, (_, index) => `${index + 1}`);

const Months = () => {
  const [selected, setSelected] = useState(5);
  return (
    <div data-testid="room" className="w-300">
      <TabStrip selectedIndex={selected}>
        {months.map((month, index) => (
          <button className="w-full" key={month} onClick={() => setSelected(index)} type="button">
            {month}
          </button>
        ))}
      </TabStrip>
    </div>
  );
};

const middleOf = (element: Element) => {
  const { left, width } = element.getBoundingClientRect();
  return left + width / 2;
};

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
  await expect.poll(() => Math.round(offset('12'))).toBe(123);
});

const Story = ({ isActive }: { isActive: boolean }) => {
  const [watchPage, isHidden] = useHiddenWhileReading(isActive);
  const [watchHeading, hasArrived] = useArrivedAtTop();
  return (
    <div data-testid="page" className="h-400 overflow-y-auto">
      <div className="h-2000 pt-100" ref={watchPage}>
        <h2 ref={watchHeading}>Chapter</h2>
      </div>
      <output>{`${isHidden ? 'hidden' : 'shown'} ${hasArrived ? 'arrived' : 'below'}`}</output>
    </div>
  );
};

test('a bar goes after reading on for a while and comes back after turning back for as long', async () => {
  showForTest(<Story isActive />);
  const state = page.getByRole('status');
  await expect.element(state).toHaveTextContent('shown below');
  const scroller = page.getByTestId('page').element();
  for (const [step, says] of [
    [6, 'shown below'],
    [6, 'shown below'],
    [6, 'hidden below'],
    [30, 'hidden arrived'],
    // A heading that came up to the header stays arrived until it is well below it again.
    [-10, 'hidden arrived'],
    [-3, 'shown arrived'],
    [8, 'shown arrived'],
    [-40, 'shown below'],
  ] as const) {
    scroller.scrollTop += step;
    await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn, 30)));
    expect(state.element().textContent, `after ${step}`).toBe(says);
  }
});
