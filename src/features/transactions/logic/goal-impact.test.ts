/*
 * Runs `largestGoalDelay` over server answers as loosely typed as they may arrive, and compares
 * the title of the goal it picks, or undefined where it should stay silent.
 */
import { expect, test } from 'vitest';
import { largestGoalDelay } from './goal-impact.ts';

const trip = { hadafId: 'trip', onvan: 'Trip', delayDays: 12, text: '' };
/**
 * The delay comes as text here: 30 must beat the 12 of `trip` as a number, although `trip` stands
 * first in the list.
 */
const house = { hadafId: 'house', onvan: 'House', delayDays: '30' };

test.each([
  ['the goal that waits longest', { large: true, discretionary: 'true', items: [trip, house] }, 'House'],
  ['the same in an envelope', { data: { large: true, discretionary: true, items: [trip] } }, 'Trip'],
  ['nothing after a need', { large: true, discretionary: false, items: [trip] }, undefined],
  ['nothing after a small purchase', { discretionary: true, items: [trip] }, undefined],
  ['nothing without a whole day', { large: true, discretionary: true, items: [{ ...trip, delayDays: 0 }] }, undefined],
  [
    'nothing from nonsense',
    { large: true, discretionary: true, items: ['x', { onvan: 'No id', delayDays: 5 }] },
    undefined,
  ],
])('%s', (_name, answer, title) => {
  expect(largestGoalDelay(answer)?.title).toBe(title);
});
