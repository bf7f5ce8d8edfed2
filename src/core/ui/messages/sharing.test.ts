/*
 * Runs shareText against a made-up navigator and counts what reaches the clipboard and the toasts.
 * Each case swaps the global navigator, which must be restored before the next.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { shareText } from './sharing.ts';

// Vitest lifts this above the imports, so sharing.ts already gets the fakes, and the import below
// yields the same ones.
vi.mock('./toast.tsx', () => ({ showToast: vi.fn(), showFailureToast: vi.fn() }));
const { showFailureToast, showToast } = await import('./toast.tsx');

afterEach(() => {
  vi.unstubAllGlobals();
  vi.clearAllMocks();
});

/**
 * Rejects as navigator.share does; offer looks only at the name.
 */
const refusal = (name: string) => async () => {
  throw new DOMException('no', name);
};

// The number counts both copies and success toasts.
test.each([
  ['is shared', { canShare: () => true, share: async () => {} }, 0],
  ['is kept when the person turns back', { canShare: () => true, share: refusal('AbortError') }, 0],
  ['is copied when the tap lies too far back', { canShare: () => true, share: refusal('NotAllowedError') }, 1],
  ['is copied where nothing can be shared', {}, 1],
])('a text %s', async (_case, browser, copies) => {
  const writeText = vi.fn(async () => {});
  vi.stubGlobal('navigator', { ...browser, clipboard: { writeText } });
  await shareText('k7');
  expect([writeText.mock.calls.length, vi.mocked(showToast).mock.calls.length]).toEqual([copies, copies]);
});

test('a clipboard that is closed to the app is no success', async () => {
  // Without a clipboard, reading writeText throws inside copyText's try.
  vi.stubGlobal('navigator', {});
  await shareText('k7');
  expect(showToast).not.toHaveBeenCalled();
  expect(showFailureToast).toHaveBeenCalled();
});
