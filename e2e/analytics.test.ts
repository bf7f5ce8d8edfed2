// Ten people live their lives; the office reads in its reports how the product did by them.
import readSheets from 'read-excel-file/node';
import { expect } from 'vitest';
import { settleTen } from '#server/features/analytics/testing.ts';
import { editPerson, findPersonByMobile } from '#server/people/people.ts';
import { presetPreference } from '../scripts/browser.ts';
import { test, world } from './road.ts';

const { db, faults } = world.server;
const root = '09121234821';

// The data is in place before the phone signs in. The root person has to be registered before
// editPerson can look up the id and give the role.
settleTen(db);
world.register(root);
editPerson(db, findPersonByMobile(db, root)!.id, { role: 'root' });

test('the office reads how seven days went, also while one report is missing', async ({ phone, hands }) => {
  const { press, shows, sheet, button } = hands;
  const { page } = phone;
  // Set before signing in, because every label looked for from here on is English.
  await presetPreference(page, 'pref.language', 'en');
  // Planned before the page is first opened, so the referral report is already missing on the
  // first load while the other reports answer.
  faults.plan({ path: '/analytics/referral', status: 500 });
  await phone.signIn(root, '/app/admin/analytics');
  await press('Report period');
  const period = sheet('Report period');
  await period.getByText('7 days', { exact: true }).click();
  await press('Apply range');

  await shows('A good period: 3 new users joined and the trend is up.');
  await shows('15 unused areas');
  await button(/^Signed up\s*3/).waitFor();
  await button(/^Were active\s*5/).waitFor();
  // A report that failed shows a dash and not a zero. Once the fault is cleared and the page
  // refreshed, the same button reads a real 0.
  await button(/^Invites qualified\s*—/).waitFor();
  faults.clear();
  await page.getByRole('button', { name: 'Refresh' }).press('Enter');
  await button(/^Invites qualified\s*0/).waitFor();

  await press('Export management reports');
  // The wait for the download starts together with the click, so a quick download is not missed.
  const [download] = await Promise.all([page.waitForEvent('download'), page.getByText('xlsx spreadsheet').click()]);
  const [table] = await readSheets(await download.path());
  // Five active people after four in the period before: (5 − 4) / 4 is +25%. The counts are
  // numbers in the sheet, the change is text.
  expect(table!.data).toContainEqual(['Pulse', 'Active users', 5, 4, '+25%']);

  const part = (name: string) => page.getByText(name, { exact: true }).first().click();
  await part('Growth');
  // Three after one in the period before: (3 − 1) / 1 is 200% more.
  await shows('3 people signed up, 200% more than the previous period; arrivals outpace churn — the growth is real.');
  await shows('50% dropped · biggest drop');
  await shows('Small sample (3 people) — read the percentages with care.');
  await shows('1.50');

  await press('Report period');
  await period.getByText('Custom', { exact: true }).click();
  const yearBefore = async (field: string) => {
    await period.getByRole('button', { name: new RegExp(`^${field}`) }).click();
    await sheet('Select date').getByRole('listbox', { name: 'Year' }).press('ArrowUp');
    await press('OK');
  };
  // Moving only the end back by a year puts it before the start, which must bring the message and
  // lock the button. Moving the start back as well makes the range valid again.
  await yearBefore('To');
  await period.getByText('“From” must come before “To”.').waitFor();
  expect(await button('Apply range').isDisabled()).toBe(true);
  await yearBefore('From');
  await press('Apply range');
  await shows('Nobody signed up in this period');
  await part('Overview');
  // These figures know no other end than today.
  await shows(/^Last 7 days/);
});
