// Every answer about the app is found by the matters that its page names, and these are words that somebody can say.
import { expect, test } from 'vitest';
import { mattersOfPages } from './find.ts';
import { talkMatters } from './talk-words.ts';
import { appMatters } from './words.ts';

test('every matter that a page waits for has words', () => {
  const said = new Set(`${appMatters}${talkMatters}`.split('\n').map((line) => line.split('|')[0]!.trim()));
  // Known by the names of the household.
  said.add('person');
  expect([...mattersOfPages].filter((matter) => !said.has(matter))).toEqual([]);
});
