/*
 * Checks from which moment movements are added to an opening or a stated balance. Each movement
 * fills its own decimal digits, so a wrong sum shows which one was miscounted.
 */
import { expect, test } from 'vitest';
import { balanceOf } from './account-balance.ts';
import { HesabBanki } from './records/hesab-banki.ts';

const at = (day: number, time = '12:00') => `2026-03-0${day}T${time}:00.000Z`;
const movements = [
  { date: '', rials: 5 },
  { date: at(1), rials: 10 },
  { date: at(2, '08:00'), rials: 200 },
  { date: at(2), rials: 3000 },
  { date: at(3), rials: 40_000 },
];
/**
 * Dates compare as text: an empty start lets in even the movement without a date.
 */
const movedFrom = (date: string) =>
  movements.filter((movement) => movement.date >= date).reduce((sum, { rials }) => sum + rials, 0);

test.each([
  [
    'an opening balance of its day’s start',
    { mojodiAvaliye: '1000000', mojodiAvaliyeTarikh: at(2, '00:00') },
    1_043_200,
  ],
  ['one of noon: what came before it is in it', { mojodiAvaliye: '1000000', mojodiAvaliyeTarikh: at(2) }, 1_043_000],
  ['one without a date leaves nothing out', { mojodiAvaliye: '1000000' }, 1_043_215],
  ['0 says nothing about what was before', { mojodiAvaliye: '0', mojodiAvaliyeTarikh: at(3) }, 43_215],
  [
    'a balance that was stated holds its own moment and outdoes the opening balance',
    { mojodiAvaliye: '1', mojodiAvaliyeTarikh: at(3), mojodiEslahTarikh: at(2) },
    740_000,
  ],
])('%s', (_what, account, balance) => {
  // Only the 40_000 of day 3 joins these 700_000, since the 3000 of the stated moment itself sorts
  // before the start.
  const stated = 'mojodiEslahTarikh' in account ? 700_000 : undefined;
  expect(balanceOf(HesabBanki.read({ id: 'a', ...account }), stated, movedFrom)).toBe(balance);
});
