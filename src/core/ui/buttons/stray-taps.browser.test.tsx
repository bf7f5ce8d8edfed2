/*
 * Runs the stray tap listeners in a real browser, against double clicks from the mouse and touch
 * events made by hand. The listeners are installed once for the file, while the log of presses is
 * emptied and a fresh `Steps` is shown before each test. What the listeners remember of the last
 * tap lives in their module and outlasts a test, so each test begins with clicks of its own.
 */
import { useState } from 'react';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { AppTextField } from '../fields/app-text-field.tsx';
import { NumberStepper } from '../fields/number-stepper.tsx';
import { showForTest } from '../testing.tsx';
import { AppButton } from './app-button.tsx';
import { holdPlace, ignoreStrayTaps } from './stray-taps.ts';

/**
 * Emptied in place through its length, since the components below write to this same array.
 */
const pressed: string[] = [];
const button = (name: string) => page.getByRole('button', { name });

/** "Next" becomes "Save" under the finger. */
function Steps() {
  const [isLast, setLast] = useState(false);
  const [count, setCount] = useState(1);
  const label = isLast ? 'Save' : 'Next';
  // Logs the label of the render that was pressed, so the first press records "Next" although it
  // turns the button into "Save".
  const press = () => {
    pressed.push(label);
    setLast(true);
  };
  return (
    <>
      <AppButton label={label} onPress={press} />
      <NumberStepper label="Count" max={9} min={1} onChanged={setCount} value={count} />
    </>
  );
}

// Once is enough: every further call would add another set of listeners to the window.
beforeAll(ignoreStrayTaps);
beforeEach(() => {
  pressed.length = 0;
  showForTest(<Steps />);
});

test('the second half of a double click presses nothing that has come under the mouse since', async () => {
  await userEvent.dblClick(button('Next'));
  await expect.element(button('Save')).toBeVisible();
  expect(pressed).toEqual(['Next']);
});

test('two clicks are two, however quickly the second follows, and what counts takes both halves', async () => {
  await button('Next').click();
  await button('Save').click();
  expect(pressed).toEqual(['Next', 'Save']);
  // The count starts at 1, and both halves of the double click add one: 1, 2, 3.
  await userEvent.dblClick(button('More'));
  await expect.element(page.getByRole('spinbutton')).toHaveTextContent('3');
});

function Sender() {
  const [text, setText] = useState('');
  return (
    <>
      <AppTextField label="Text" onChanged={setText} value={text} />
      <AppButton
        disabled={!text}
        label="Send"
        onPress={() => {
          pressed.push(text);
          setText('');
        }}
      />
    </>
  );
}

// Sending empties the text, which disables the button between the two halves. The rounds after the
// first show that no unfinished press is left behind to swallow the next click.
test('a button that the first half of a double click has switched off takes the next click', async () => {
  showForTest(<Sender />);
  for (const text of ['one', 'two', 'three']) {
    await page.getByLabelText('Text').fill(text);
    await userEvent.dblClick(button('Send'));
  }
  expect(pressed).toEqual(['one', 'two', 'three']);
});

test('a second touch on what has closed late presses nothing in its place, one beside it does', async () => {
  await button('Next').click();
  const below = button('Save').element();
  const { x, y, width, height } = below.getBoundingClientRect();
  const reached = vi.fn();
  below.addEventListener('pointerdown', reached);
  // The event goes to the same button whatever `dx` is, so only the coordinates decide: 0 lies
  // within the 24 px of the last tap, 40 lies outside.
  const touch = (dx: number) => {
    const at = { clientX: x + width / 2 + dx, clientY: y + height / 2 };
    below.dispatchEvent(new PointerEvent('pointerdown', { ...at, pointerType: 'touch', bubbles: true }));
  };
  // Outlasts the 300 ms that follow any click, so that only `holdPlace` can be what stops the
  // touch.
  await new Promise((done) => setTimeout(done, 400));
  holdPlace(10_000);
  touch(0);
  expect(reached).not.toHaveBeenCalled();
  touch(40);
  expect(reached).toHaveBeenCalledOnce();
});
