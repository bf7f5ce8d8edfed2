/*
 * Mounts the search box under a parent that hands every search back as its value, and checks when
 * the search callback runs.
 */
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { showForTest } from '../testing.tsx';
import { SearchBox } from './search-box.tsx';

const searched = vi.fn();

function List() {
  const [text, setText] = useState('');
  const search = (next: string) => {
    searched(next);
    setText(next);
  };
  return <SearchBox hint="Find" onChanged={search} value={text} />;
}

test('what is typed stands at once, the search follows when the fingers rest, and an empty field shows all again', async () => {
  showForTest(<List />);
  const field = page.getByPlaceholder('Find');
  await expect.element(field).toBeVisible();
  // From here the 150 ms rest ends only when runAllTimers is called, so a slow run cannot start
  // the search early.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  // Filling "bread" clears the timer that "br" started, which leaves one call.
  for (const text of ['br', 'bread']) await field.fill(text);
  await expect.element(field).toHaveValue('bread');
  expect(searched).not.toHaveBeenCalled();
  vi.runAllTimers();
  expect(searched.mock.calls).toEqual([['bread']]);
  await expect.element(field).toHaveValue('bread');
  // An empty text skips the timer, so none is run before the check.
  await field.fill('');
  expect(searched).toHaveBeenLastCalledWith('');
  vi.useRealTimers();
});
