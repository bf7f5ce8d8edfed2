/*
 * Runs a real scroller in the browser and judges it by where its rows are measured on the page.
 * Thread hands its state setter to the module variable show, so a test can swap the rows from
 * outside, then wait on settled before it measures. The ref place and the counter asked are shared
 * in the same way, so a test that reads the counter first sets it back.
 */
import { createRef, useState } from 'react';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { showForTest } from '../testing.tsx';
import { type ChatPlace, ChatScroller } from './chat-scroller.tsx';

const rowsFrom = (first: number, end: number) =>
  Array.from({ length: end - first }, (_, index) => ({ id: `m${first + index}` }));
const frame = () => new Promise((resolve) => requestAnimationFrame(resolve));
/**
 * The scroller looks again on a later frame after each change to what it draws, so a single frame
 * could measure a half-drawn list.
 */
const settled = async () => {
  for (let count = 0; count < 12; count++) await frame();
};

let show: (rows: { id: string }[]) => void;
const place = createRef<ChatPlace>();
let asked = 0;
function Thread({ first }: { first: { id: string }[] }) {
  const [rows, setRows] = useState(first);
  show = setRows;
  return (
    <div style={{ height: 500, display: 'flex', flexDirection: 'column' }}>
      <ChatScroller onOlder={() => asked++} ref={place} rows={rows}>
        {({ id }) => <p style={{ height: 40 + (Number(id.slice(1)) % 5) * 20 }}>{id}</p>}
      </ChatScroller>
    </div>
  );
}
const scroller = () => document.querySelector('[data-chat]')!;
const topOf = (id: string) => document.querySelector(`[data-message="${id}"]`)?.getBoundingClientRect().top;

test('it begins at the newest message and keeps its place, whatever comes in above or below', async () => {
  showForTest(<Thread first={rowsFrom(4900, 5000)} />);
  await settled();
  await expect.element(page.getByText('m4999')).toBeVisible();
  asked = 0;
  // The column is reversed: 0 is the newest end and older rows lie at negative offsets.
  scroller().scrollTo({ top: -3000, behavior: 'instant' });
  await settled();
  const seen = [...document.querySelectorAll('[data-message]')].find((row) => row.getBoundingClientRect().top > 100)!;
  const id = seen.getAttribute('data-message')!;
  const before = topOf(id)!;
  show(rowsFrom(4800, 5000));
  await settled();
  // With 0 digits the row may move by less than half a pixel.
  expect(topOf(id)).toBeCloseTo(before, 0);
  show(rowsFrom(4800, 5003));
  await settled();
  expect(topOf(id)).toBeCloseTo(before, 0);
  await page.getByRole('button').click();
  await expect.element(page.getByText('m5002')).toBeVisible();
  scroller().scrollTo({ top: -1e6, behavior: 'instant' });
  await settled();
  expect(asked).toBeGreaterThan(0);
});

test('of thousands of messages only those near the screen exist, and any can be found', async () => {
  showForTest(<Thread first={rowsFrom(0, 5000)} />);
  await settled();
  expect(document.querySelectorAll('[data-message]').length).toBeLessThan(200);
  expect(place.current!.reveal('m17')).toBe(true);
  await expect.element(page.getByText('m17', { exact: true })).toBeInViewport();
  expect(place.current!.reveal('nobody')).toBe(false);
});
