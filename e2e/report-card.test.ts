/*
 * Follows one household's monthly report card from its lowest rank to a higher one, then opens it
 * without a network. The records are written straight to the server, and the page is reloaded to
 * show what they earn. The home page then tells of the rise in a story that can be shared.
 */
import { expect } from 'vitest';
import { tomanCurrencyId } from '#core/model/money.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { writeSetting } from '#server/store/settings.ts';
import { test, world } from './road.ts';

const day = 86_400_000;

test('a household begins as a pawn, rises with good habits and is told so; without a network nobody says that nothing happened', async ({
  phone,
  hands,
}) => {
  const mobile = '09121110962';
  const { page, context } = phone;
  const { press, shows } = hands;
  world.register(mobile);
  // The home page is given the stories alone, before the first sign-in.
  const widgets = [{ id: 'stories', key: 'varnu_stories', size: 'medium' }];
  writeSetting(world.server.db, findPersonByMobile(world.server.db, mobile)!.id, '/home-layout', {
    version: 2,
    widgets,
  });

  await phone.signIn(mobile, '/app/eshterak/karnameh');
  await shows('سرباز');
  await shows('این ماه هنوز چیزی برای گفتن نیست');

  // One expense a day for 70 days back from now, each with its own id. They are marked as coming
  // from bank messages, which the card then counts.
  const logged = Array.from({ length: 70 }, (_, ago) => ({
    kind: 'transaction',
    id: `bread ${ago}`,
    doc: {
      transactionType: 'hazine',
      mablagh: '50000',
      currencyId: tomanCurrencyId,
      includeInReport: true,
      tarikh: new Date(Date.now() - ago * day).toISOString(),
      description: 'نان',
      source: 'sms',
    },
  }));
  world.write(mobile, ...logged);
  await page.reload();
  await shows('اسب');
  await shows(/^[۰-۹]+ تراکنش از پیامکِ بانک ثبت شد$/);

  await page.goto('/app/home');
  await press(/^استوری.*کارنامه/);
  await shows('رسیدی به درجه‌ی اسب!');
  await press('اشتراک‌گذاری');
  await hands
    .sheet('اشتراک‌گذاری')
    .getByRole('img', { name: /به درجه‌ی اسب رسیدم/ })
    .waitFor();

  await page.goto('/app/home');
  await phone.goOffline();
  await page.goto('/app/eshterak/karnameh');
  await shows('اسب');
  await shows('اطلاعاتی در حافظه محلی یافت نشد');
  // Missing data must not be told as an empty month. Since count does not wait, it comes after the
  // texts that show the page is ready.
  expect(await page.getByText('هنوز چیزی برای گفتن نیست').count()).toBe(0);
  await context.setOffline(false);
});
