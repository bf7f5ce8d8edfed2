/*
 * Puts useAttempt behind a field and a Save button that notes the id it holds at each press, so
 * that ids can be compared between presses and between texts.
 */
import { useState } from 'react';
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { showForTest } from '../testing.tsx';
import { useAttempt } from './use-attempt.ts';

const tried: string[] = [];

function Form() {
  const [text, setText] = useState('');
  const attempt = useAttempt(text);
  return (
    <>
      <input aria-label="Text" onChange={({ target }) => setText(target.value)} value={text} />
      <button onClick={() => tried.push(attempt)} type="button">
        Save
      </button>
    </>
  );
}

test('the same text is the same attempt, and every other text is one of its own', async () => {
  showForTest(<Form />);
  for (const text of ['a', 'ab', 'abc']) {
    await page.getByLabelText('Text').fill(text);
    await page.getByRole('button', { name: 'Save' }).click();
    await page.getByRole('button', { name: 'Save' }).click();
  }
  // Three texts pressed twice give six entries; the set drops repeated ids and keeps three.
  expect(tried).toHaveLength(6);
  expect(new Set(tried).size).toBe(3);
});
