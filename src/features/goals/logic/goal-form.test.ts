/*
 * Checks what a goal's form writes back over the goal it was opened with, and in which unit a new
 * form starts.
 */
import { expect, test } from 'vitest';
import { Hadaf } from '#core/model/records/hadaf.ts';
import { formOfGoal, goalOfForm, newGoalForm } from './goal-form.ts';

// Each row gives the plan that was held, the text left in the form, and the plan to be saved.
test.each([
  ['nothing where nothing was', null, '', null],
  ['nothing once a plan was taken away: another phone may set a new one meanwhile', '0', '', '0'],
  ['that the plan is taken away', '5000000', '', '0'],
  ['the plan as it was typed', '0', '7000000', '7000000'],
])('a saved form says of the monthly plan %s', (_, held, monthlyText, saved) => {
  const goal = Hadaf.read({ id: 'trip', vahedType: 'toman', meghdar: '90000000', mahaneBarname: held });
  // Comparing the whole goal also shows that the other fields survive the way into the form and
  // back.
  expect(goalOfForm({ ...formOfGoal(goal), monthlyText }, goal)).toEqual({ ...goal, mahaneBarname: saved });
});

test('who counts in rials is asked for rials, also where a draft speaks in tomans', () => {
  const draft = { vahedType: 'toman', meghdar: '90000000', mahaneBarname: '5000000' };
  expect(newGoalForm({}, true)).toMatchObject({ unit: { vahedType: 'rial' }, amountText: '' });
  // 90,000,000 tomans become 900,000,000 rials, and the monthly plan is multiplied by ten along
  // with it.
  expect(newGoalForm(draft, true)).toMatchObject({
    unit: { vahedType: 'rial' },
    amountText: '900000000',
    monthlyText: '50000000',
  });
  expect(newGoalForm(draft)).toMatchObject({ unit: { vahedType: 'toman' }, amountText: '90000000' });
});
