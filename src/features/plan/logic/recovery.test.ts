/*
 * Checks how an answer's way back becomes a step, and which parts of a patch reach a goal. The
 * table goes through readRecovery, so the reading of the options is covered together with the
 * choice of the step.
 */
import { expect, test } from 'vitest';
import { goalPartOf, readRecovery } from './recovery.ts';

const patch = { mahaneBarname: '12000000' };

test.each([
  ['as it is named', { kind: 'goal_patch', hadafId: 'a', patch }, { kind: 'goalPatch', goalId: 'a', patch }],
  ['the goal in the path', { patch, path: '/hadaf/edit/b' }, { kind: 'goalPatch', goalId: 'b', patch }],
  ['another path', { patch, path: '/hadaf/b' }, { kind: 'goalPatch', goalId: null, patch }],
  ['a draft alone', { draft: { categoryId: 'c' } }, { kind: 'budgetDraft', draft: { categoryId: 'c' } }],
  ['nothing to do', { kind: 'else' }, { kind: 'ack' }],
])('what taking a way does: %s', (_, confirm, step) => {
  expect(readRecovery({ options: [{ title: 'More', kind: 'add_monthly', confirm }] })?.options[0]).toMatchObject({
    kind: 'add_monthly',
    step,
  });
});

// A blank amount and an unreadable date must leave no key at all, since toEqual({}) expects an
// empty change.
test('what cannot be read changes nothing on the goal', () => {
  expect(goalPartOf({ tarikhHadaf: 'soon', mahaneBarname: ' ' })).toEqual({});
  expect(goalPartOf({ tarikhHadaf: '2027-05-01T00:00:00.000Z' })).toEqual({ tarikhHadaf: '2027-05-01T00:00:00.000Z' });
});
