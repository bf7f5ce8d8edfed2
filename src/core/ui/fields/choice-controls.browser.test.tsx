/*
 * Tests in a browser how controls for choosing answer to clicks, keys, typing and a drawn finger,
 * and how a page header copes with little room and with scrolling. Where a control reports
 * something, a mock takes the calls and their whole list is compared, so a call too many fails as
 * well as a wrong one. Only the small month component feeds a choice back; the other controls keep
 * the value they were given.
 */
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { MonthHeatCalendar } from '../charts/month-heat-calendar.tsx';
import { HeaderActions } from '../pages/header-actions.tsx';
import { BelowHeader } from '../pages/page-top-bar.tsx';
import { AppPinnedHeaderPage } from '../pages/pinned-header-page.tsx';
import { showForTest } from '../testing.tsx';
import { NumberStepper } from './number-stepper.tsx';
import { SegmentedFilter } from './segmented-filter.tsx';

// A step that would leave the range ends on its bound: 3 - 5 = -2 gives 1, and 8 + 5 = 13 gives 9.
// A value already outside is brought back in: 12 - 1 = 11 gives 8.
test.each([
  { value: 3, min: 1, max: 9, step: 5, press: 'Less', gives: 1 },
  { value: 8, min: 1, max: 9, step: 5, press: 'More', gives: 9 },
  { value: 12, min: 1, max: 8, step: 1, press: 'Less', gives: 8 },
])('$press at $value lands on $gives', async ({ press, gives, ...stepper }) => {
  const changed = vi.fn();
  showForTest(<NumberStepper {...stepper} onChanged={changed} />);
  await page.getByRole('button', { name: press }).click();
  expect(changed.mock.calls).toEqual([[gives]]);
});

test('a number far away is typed, in any digits, and stays within its bounds', async () => {
  const changed = vi.fn();
  showForTest(<NumberStepper max={5000} onChanged={changed} value={7} />);
  const field = page.getByRole('spinbutton');
  // '۵۰' is reported as 50, 9999 is cut to the maximum of 5000, and 'x' is no number, so it makes
  // no third call.
  for (const typed of ['۵۰', '9999', 'x']) await field.fill(typed);
  expect(changed.mock.calls).toEqual([[50], [5000]]);
});

test('Tab leads to the chosen segment, and the arrow keys choose another', async () => {
  const changed = vi.fn();
  const segments = ['Day', 'Month', 'Year'].map((key) => ({ key, label: key }));
  showForTest(<SegmentedFilter onChanged={changed} segments={segments} selectedKey="Month" />);
  await expect.element(page.getByRole('radio', { name: 'Month' })).toBeVisible();
  await userEvent.keyboard('{Tab}');
  await expect.element(page.getByRole('radio', { name: 'Month' })).toHaveFocus();
  await userEvent.keyboard('{ArrowLeft}');
  // The way out leads past the last one.
  await userEvent.keyboard('{Tab}');
  expect(changed.mock.calls).toEqual([['Day']]);
});

test('what has no room in a header is found behind one button', async () => {
  const run = vi.fn();
  const actions = ['Filter', 'Guide', 'Export'].map((label) => ({
    icon: 'tune' as const,
    label,
    onPress: () => run(label),
  }));
  showForTest(<HeaderActions actions={actions} />);
  await page.getByRole('button', { name: 'More' }).click();
  await page.getByRole('dialog').getByText('Export').click();
  await vi.waitFor(() => expect(run.mock.calls).toEqual([['Export']]));
});

test('the header and the tabs below it stay while the page scrolls', async () => {
  showForTest(
    <main className="h-400 overflow-y-auto">
      <AppPinnedHeaderPage showBack title="Payments">
        <BelowHeader>
          <p>Tabs</p>
        </BelowHeader>
        <div className="h-999">Rows</div>
      </AppPinnedHeaderPage>
    </main>,
  );
  const placeOf = (text: string) => page.getByText(text, { exact: true }).element().getBoundingClientRect();
  await expect.element(page.getByText('Rows')).toBeVisible();
  const [title, tabs] = [placeOf('Payments'), placeOf('Tabs')];
  document.querySelector('main')!.scrollTo(0, 300);
  // Proves that the page did scroll; without it the two checks below would pass on a page that
  // stood still.
  expect(placeOf('Rows').top).toBeLessThan(0);
  expect(placeOf('Payments').top).toBe(title.top);
  expect(placeOf('Tabs').top).toBe(tabs.top);
});

/**
 * Feeds the chosen day back, which a bare mock would not, so that the calendar knows the last
 * choice at each further step.
 */
function Month({ onChosen }: { onChosen: (day: number) => void }) {
  const [day, setDay] = useState(10);
  const choose = (next: number) => {
    onChosen(next);
    setDay(next);
  };
  return (
    <MonthHeatCalendar
      color="#f04438"
      dayCount={30}
      dayLabel={String}
      intensities={[]}
      leadingBlanks={2}
      onSelect={choose}
      scrubbable
      selectedDay={day}
    />
  );
}

test('the days of a month are chosen by a tap, by the arrow keys, and by a finger that is drawn over them', async () => {
  const chosen = vi.fn();
  // From right to left, so that the day before stands at the right.
  showForTest(<Month onChosen={chosen} />, 'fa');
  // Without `exact`, 9 would also match 19 and 29.
  const dayButton = (day: number) => page.getByRole('button', { name: `${day}`, exact: true });
  await dayButton(9).click();
  await userEvent.keyboard('{ArrowRight}{ArrowDown}{Enter}');

  // Each event goes to the button of day 9, and only the coordinates tell which day is meant, as
  // with a finger whose events stay with the element it first touched.
  const touch = (type: string, day: number) => {
    const { left, top } = dayButton(day).element().getBoundingClientRect();
    const place = { clientX: left + 5, clientY: top + 5 };
    dayButton(9)
      .element()
      .dispatchEvent(new PointerEvent(type, { bubbles: true, buttons: 1, ...place }));
  };
  touch('pointerdown', 20);
  for (const day of [20, 21, 21, 28, 20]) touch('pointermove', day);
  // Day 9 is the tap. From right to left, ArrowRight goes back to 8, ArrowDown a week on to 15,
  // and Enter chooses it. The finger's moves to 21, 28 and 20 count once each; setting it down on
  // 20, and staying on a day, add nothing.
  expect(chosen.mock.calls.flat()).toEqual([9, 15, 21, 28, 20]);
});
