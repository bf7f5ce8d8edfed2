/*
 * Checks how often `inSlices` pauses, on a fake clock that only the work itself moves.
 */
import { expect, test, vi } from 'vitest';
import { inSlices } from './in-slices.ts';

test('a few long pieces of work leave room between them, and many short ones share a turn', async () => {
  let time = 0;
  vi.spyOn(performance, 'now').mockImplementation(() => time);
  const pauses = vi.spyOn(globalThis, 'setTimeout');
  const pausesOf = async (count: number, duration: number) => {
    pauses.mockClear();
    const work = () => {
      time += duration;
    };
    await inSlices(Array(count).fill(0), work, () => true);
    return pauses.mock.calls.length;
  };
  expect(await pausesOf(20, 15)).toBe(20);
  // 25 ms of work in slices of 6 ms pauses before items 1, 25, 49, 73 and 97.
  expect(await pausesOf(100, 0.25)).toBeLessThan(6);
});
