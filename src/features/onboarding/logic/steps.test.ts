/*
 * Checks which steps a situation leaves due, where a run that was left goes on, and what passes as
 * a name.
 */
import { expect, test } from 'vitest';
import { dueSteps, isRealName, resumeIndex } from './steps.ts';

const everything = {
  needsName: true,
  needsPassword: true,
  offersFingerprint: true,
  startsEmpty: true,
  factsAsked: false,
  currencyConfirmed: false,
  needsAsked: false,
};
const steps = dueSteps(everything);

test('whoever is known is asked only what is missing', () => {
  // Only welcome is due unconditionally.
  const nothing = { factsAsked: true, currencyConfirmed: true, needsAsked: true, startsEmpty: false };
  expect(dueSteps({ ...nothing, needsName: false, needsPassword: false, offersFingerprint: false })).toEqual([
    'welcome',
  ]);
  expect(steps).toHaveLength(10);
});

test.each([
  ['password', 'password'],
  ['facts', 'accounts'],
  ['unheard of', 'name'],
])('left at %s, it goes on at %s', (left, next) => {
  // Once facts is no longer due, the next step in the fixed order takes its place.
  const later = dueSteps({ ...everything, factsAsked: left === 'facts' });
  // An unknown step has place -1, which the first due step already meets.
  expect(later[resumeIndex(later, left)]).toBe(next);
});

// Spaces are dropped before letters are counted.
test.each([
  [' علی ', true],
  ['م ', false],
  ['Sara2', false],
  ['سارا۲', false],
  ['سارا٢', false],
])('%j as a name: %s', (name, real) => {
  expect(isRealName(name)).toBe(real);
});
