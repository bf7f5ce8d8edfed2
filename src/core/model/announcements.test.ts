/*
 * Checks which text excerptOf picks for an announcement, how it is cleaned and where it is cut.
 */
import { expect, test } from 'vitest';
import { excerptOf } from './announcements.ts';
import { Announcement } from './records/announcement.ts';

/**
 * 49 × 4 characters, three pictures and a comma make exactly 200 code points, but 203 UTF-16
 * units, so counting by length would cut it.
 */
const long = `${'نان '.repeat(49)}🙂🙂🙂،`;

test.each([
  ['a summary stands for the text', { message: 'Long', summary: 'Short' }, 'Short'],
  ['an emptied one does not', { message: 'Long', summary: ' ' }, 'Long'],
  [
    'marks, pictures and addresses are left out',
    { contentFormat: 'markdown', message: '![a](/b.png) **Hello** [site](https://varnu.ir)' },
    'Hello site',
  ],
  ['200 characters are not cut, however they are stored', { message: long }, long],
  ['more are cut between two words', { message: `${long.slice(0, -1)} شیر` }, `${long.slice(0, -1)}…`],
])('%s', (_, written, excerpt) => {
  expect(excerptOf({ ...Announcement.read({}), ...written } as Announcement)).toBe(excerpt);
});
