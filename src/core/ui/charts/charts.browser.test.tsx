import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { showForTest } from '../testing.tsx';
import { DonutChart } from './donut-chart.tsx';
import { TrendChart, type TrendPoint } from './trend-chart.tsx';

const months: readonly TrendPoint[] = ['Mehr', 'Aban', 'Azar', 'Dey'].map((label, index) => ({
  label,
  value: index * 10,
}));

function Trend({ onSelect }: { onSelect: (index: number) => void }) {
  const [selected, setSelected] = useState(3);
  const select = (index: number) => {
    onSelect(index);
    setSelected(index);
  };
  return (
    <TrendChart onSelect={select} points={months} selectedIndex={selected} valueFormatter={(value) => `${value} T`} />
  );
}

test('a chart says what it shows, and a finger or the arrow keys go through its points', async () => {
  const selected = vi.fn();
  showForTest(<Trend onSelect={selected} />, 'en');
  const chart = page.getByRole('slider');
  await expect.element(chart).toHaveAccessibleName(/from Mehr: 0 T to Dey: 30 T/);
  await userEvent.tab();
  await userEvent.keyboard('{ArrowRight}{ArrowLeft}{Home}');
  await expect.element(chart).toHaveAttribute('aria-valuetext', 'Mehr: 0 T');

  const { left, top, width } = chart.element().getBoundingClientRect();
  const touch = (type: string, share: number) =>
    chart
      .element()
      .dispatchEvent(
        new PointerEvent(type, { bubbles: true, pointerId: 1, clientX: left + width * share, clientY: top + 50 }),
      );
  vi.spyOn(Element.prototype, 'setPointerCapture').mockImplementation(() => {});
  for (const share of [0.3, 0.35, 0.6, 0.7, 2]) touch(share === 0.3 ? 'pointerdown' : 'pointermove', share);
  touch('pointerup', 1);
  await expect.element(chart).toHaveAttribute('aria-valuetext', 'Dey: 30 T');
  expect(selected.mock.calls.flat()).toEqual([2, 0, 1, 2, 3]);
});

test('a tap on a slice chooses it, beside the ring it lets go', async () => {
  const selected = vi.fn();
  const slices = [
    { weight: 3, color: '#ff0000', label: 'Food' },
    { weight: 1, color: '#00ff00', label: 'Home' },
  ];
  showForTest(<DonutChart diameter={120} onSelect={selected} selectedIndex={1} slices={slices} />, 'en');
  const ring = page.getByRole('slider', { name: 'Food 75%, Home 25%' });
  await ring.click({ position: { x: 110, y: 60 } });
  await ring.click({ position: { x: 60, y: 60 } });
  await ring.click({ position: { x: 10, y: 50 } });
  expect(selected.mock.calls.flat()).toEqual([0, null, null]);
});
