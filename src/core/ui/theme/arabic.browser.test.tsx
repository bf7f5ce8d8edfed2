// What Arabic letters and digits ask of the look of every text.
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { showForTest } from '../testing.tsx';

// Both looks clip at the paragraph's box, so the box must reach as low as the ink of the letters.
// That depth is the baseline plus the descent a canvas measures for the same word in the same
// font.
test.each(['truncate text-[0.75rem] leading-[1rem]', 'line-clamp-2 text-title'])(
  'a text that may be cut off keeps the dots below its letters: %s',
  async (look) => {
    // An empty inline-block stands on the baseline, so the bottom of the `<i>` tells where the
    // baseline runs.
    showForTest(
      <p className={look}>
        اختياري
        <i className="inline-block" data-testid="baseline" />
      </p>,
      'ar',
    );
    const text = page.getByText('اختياري');
    await expect.element(text).toBeVisible();
    // Before the fonts are loaded, the box and the canvas could be measured with a fallback font.
    await document.fonts.ready;
    const brush = document.createElement('canvas').getContext('2d')!;
    brush.font = getComputedStyle(text.element()).font;
    const lowest =
      page.getByTestId('baseline').element().getBoundingClientRect().bottom +
      brush.measureText('اختياري').actualBoundingBoxDescent;
    expect(text.element().getBoundingClientRect().bottom).toBeGreaterThanOrEqual(lowest);
  },
);

test('a number that is hidden in part reads from its beginning', async () => {
  showForTest(<bdi dir="ltr">٠٩١٢•••٤٨٠١</bdi>, 'ar');
  const number = page.getByText('٠٩١٢•••٤٨٠١');
  await expect.element(number).toBeVisible();
  // Measures one character by its place in the text node: 0 is the first digit and 10 the last of
  // eleven.
  const leftOf = (index: number) => {
    const range = document.createRange();
    range.setStart(number.element().firstChild!, index);
    range.setEnd(number.element().firstChild!, index + 1);
    return range.getBoundingClientRect().left;
  };
  expect(leftOf(0)).toBeLessThan(leftOf(10));
});
