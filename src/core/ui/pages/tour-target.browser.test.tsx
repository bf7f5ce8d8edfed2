/*
 * Draws marked buttons in a real browser, because being visible depends on layout, and asks which
 * one each key finds.
 */
import { expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { showForTest } from '../testing.tsx';
import { findTourTarget, TourTarget } from './tour-target.tsx';

test('the tour finds what is in sight: the newest of one name, and nothing on a page that is covered', async () => {
  showForTest(
    <>
      <TourTarget stepKey="budget.form.save">
        <button type="button">Old</button>
      </TourTarget>
      <TourTarget stepKey={['budget.form.save', 'budget.fab']}>
        <button type="button">New</button>
      </TourTarget>
      <div hidden>
        <TourTarget stepKey={['budget.form.save', 'budget.list']}>
          <button type="button">Covered</button>
        </TourTarget>
      </div>
    </>,
  );
  // The search looks once and does not wait, so the buttons must be drawn first.
  await expect.element(page.getByText('New')).toBeVisible();
  // The first key is on three marks: the hidden one is passed over, and "New" comes after "Old".
  // The third is only on the hidden mark, the fourth on none.
  const keys = ['budget.form.save', 'budget.fab', 'budget.list', 'budget.hero'] as const;
  const found = keys.map((key) => findTourTarget(key)?.textContent);
  expect(found).toEqual(['New', 'New', undefined, undefined]);
});
