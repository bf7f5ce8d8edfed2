// The stories of home: what is due leads to its page, what was waved away stays away, and what is paid is gone at once.
import { expect } from 'vitest';
import { test, world } from './road.ts';

const mobile = '09123000071';
const chequeId = '7a000000-0000-4000-8000-000000000001';

test('a story leads where it says; waved away it stays away, and paid it is gone', async ({ phone, hands }) => {
  const { page } = phone;
  // The label reads group, colon, headline, and a word for "unseen" may stand before the group's
  // name. The pattern takes both forms, so a story is found before and after it was looked at.
  const group = (name: string) => hands.button(new RegExp(`^استوری (?:دیده‌نشده‌ی )?${name}: `));
  const today = new Date().toISOString();
  const cheque = { tarikhSarRasid: today, mablagh: '12000000', tarafHesabName: 'دبستان نور' };
  const bought = { transactionType: 'hazine', mablagh: '90000', tarikh: today, includeInReport: true };
  world.register(mobile);
  world.write(
    mobile,
    { kind: 'chek', id: chequeId, doc: cheque },
    { kind: 'transaction', id: '7a000000-0000-4000-8000-000000000100', doc: bought },
  );

  await phone.signIn(mobile);
  await group('سررسیدها').click();
  await hands.shows('دبستان نور');
  await hands.press('برو به چک');
  await page.waitForURL(`**/app/chek/${chequeId}`);

  await page.goBack();
  // Takes the headline, the part after the first ': ', so that this very story can be recognised
  // later.
  const told = (await group('امروز').getAttribute('aria-label'))!.split(': ')[1]!;
  await group('امروز').click();
  await hands.shows(told);
  await hands.press('دیگر نشان نده');
  await page.keyboard.press('Escape');
  await page.waitForURL('**/app/home');
  await group('سررسیدها').waitFor();
  await page.reload();
  // The group may well be there with another story; only the one waved away must be missing.
  expect(await group('امروز').getAttribute('aria-label')).not.toContain(told);

  world.write(mobile, { kind: 'chek', id: chequeId, doc: { ...cheque, vaziat: 'vosul_shode' } });
  await page.reload();
  // Waiting for this group first makes sure that the stories are drawn. On a page still loading,
  // the other group would be missing anyway.
  await group('امروز').waitFor();
  await group('سررسیدها').waitFor({ state: 'detached' });
});
