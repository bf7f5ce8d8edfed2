/*
 * Checks `useFreeCorner` in a real browser, because the hook measures where words are drawn. A
 * small page lays two amounts, an inert text and the button's row over one another; the test then
 * moves the amount to the other side and waits for the button to cross over.
 */
import { useRef, useState } from 'react';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { showForTest } from '#core/ui/testing.tsx';
import { useFreeCorner } from './free-corner.ts';

/**
 * Set at each render, so that the test can change the row from outside the component.
 */
let write: (row: { left: string; right: string }) => void;

function Page() {
  const [{ left, right }, setRow] = useState({ left: '179,568,000', right: '' });
  write = setRow;
  const foot = useRef<HTMLDivElement>(null);
  const justifyContent = useFreeCorner(foot, false);
  return (
    <div>
      <div style={{ display: 'flex', justifyContent: 'space-between', height: 30 }}>
        <span>{left}</span>
        <span>{right}</span>
      </div>
      <p inert style={{ textAlign: 'right', marginTop: -30 }}>
        Behind
      </p>
      <div ref={foot} style={{ display: 'flex', justifyContent, marginTop: -30 }}>
        <button type="button">Help</button>
      </div>
    </div>
  );
}

test('a floating button goes where no amount lies below it', async () => {
  showForTest(<Page />);
  const isAtLeft = () => page.getByRole('button', { name: 'Help' }).element().getBoundingClientRect().left < 100;
  await vi.waitFor(() => expect(isAtLeft()).toBe(false));
  write({ left: '', right: '−60,000' });
  await vi.waitFor(() => expect(isAtLeft()).toBe(true));
});
