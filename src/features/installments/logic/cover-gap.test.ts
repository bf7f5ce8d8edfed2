/*
 * Checks which steps waysToCover offers for one fixed gap, and in which order, while the spare
 * money and the assets vary. Each step is boiled down to its kind and its sum in millions, so a
 * row of the table reads as a short list.
 */
import { expect, test } from 'vitest';
import { waysToCover } from './cover-gap.ts';

/**
 * Keeps the sums readable; the code under test gets full rials.
 */
const million = 1_000_000;
/**
 * Six million in ten days is 0.6 a day, which makes 1.8 over three days. That is just above the
 * least share of 1.6, a fifth of eight.
 */
const restaurants = { categoryId: 'out', thisMonth: 6 * million, usual: 5 * million, isWant: true };
/**
 * Stands first in the costs but is no want, so it must be passed over for the trim.
 */
const rent = { categoryId: 'rent', thisMonth: 20 * million, usual: 20 * million, isWant: false };

/**
 * Both numbers are in millions. With assets of 20 the asset step takes the third place, and 'ask'
 * falls off because three steps are the most.
 */
const ways = (spare: number, assets = 0) =>
  waysToCover({
    missing: 8 * million,
    daysLeft: 3,
    dayOfMonth: 10,
    assets: assets * million,
    costs: [rent, restaurants],
    spare: [{ id: 'b', name: 'B', rials: spare * million }],
    // Names don't show up in the results, so the id will do.
    nameOf: (id) => id ?? '',
  }).map((step) => `${step.kind} ${step.rials / million}`);

// Eight million are missing in three days; by the tenth, six went to restaurants.
test.each([
  ['what the other account needs itself is not there to move', ways(0), ['trim 1.8', 'ask 8']],
  ['three million to spare cover a part', ways(3), ['trim 1.8', 'move 3', 'ask 8']],
  ['one million is no help', ways(1), ['trim 1.8', 'ask 8']],
  ['enough to spare comes first', ways(9), ['move 8', 'trim 1.8', 'ask 8']],
  ['assets stand behind them', ways(3, 20), ['trim 1.8', 'move 3', 'asset 20']],
])('%s', (_name, found, expected) => expect(found).toEqual(expected));
