// Help where the question arises: the guide finds a topic by the words people use, and its tour leads through the page.
import { expect } from 'vitest';
import { newId } from '#core/model/ids.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { writeSetting } from '#server/store/settings.ts';
import { test, world } from './road.ts';

/**
 * An offered tour comes up once for a person, so the tests that count on a first time each have
 * somebody of their own. The saver serves two tests that start their tours from the guide.
 */
const newcomer = '09121234971';
const saver = '09121234972';
const beginner = '09121234973';
const listener = '09121234974';
world.register(newcomer);
world.register(saver);
world.register(beginner);
world.register(listener);
world.write(saver, {
  kind: 'hadaf',
  id: newId(),
  doc: { onvan: 'سفر کیش', meghdar: '90000000', vahedType: 'toman', vaziat: 'faal' },
});

const day = 86_400_000;
/**
 * Due tomorrow, so that home has something to tell once the phone's clock is moved one day on.
 */
const tarikhAvalinSarresid = new Date(Date.now() + day).toISOString();
/**
 * Twelve instalments of 100,000 make up the total of 1,200,000 below.
 */
const aghsatBanki = { teadadAghsat: 12, mablahgEachAghsat: '100000', tarikhAvalinSarresid };
const loan = { title: 'وام', aghsatType: 'banki', mablaghKol: '1200000', currencyId: tomanCurrencyId, aghsatBanki };
world.write(beginner, { kind: 'aghsat', id: newId(), doc: loan });

test('whoever makes the first of a kind is led through its form, once', async ({ phone, hands }) => {
  const { page } = phone;
  const card = page.locator('[data-tour-card]');
  const { id } = findPersonByMobile(world.server.db, beginner)!;
  // The tour of the app is marked as seen, so that it does not come up before the one tested here.
  writeSetting(world.server.db, id, '/onboarding', { version: 1, cardDismissed: false, seenHints: ['tour.app-tour'] });
  await phone.signIn(beginner);
  // What home tells stays open there, also when a link leads away.
  await page.evaluate((tomorrow) => varnuPhone.setNow(tomorrow), Date.now() + day);
  await hands.sheet('سررسیدهای نزدیک').waitFor();
  await hands.open('/app/chek');
  await hands.shows('می‌خوای با هم شروع کنیم به ثبت چک‌هات؟');
  await hands.press('چک جدید');
  const step = (name: string) => card.getByRole('heading', { name, exact: true }).waitFor();
  // The form holds the focus, and yet the keyboard gets to the card.
  const goOn = async () => {
    // One Tab leads from the field in the form to the card, and Enter then presses its button.
    await page.keyboard.press('Tab');
    await page.keyboard.press('Enter');
  };
  // What the form has guessed is asked for, and chosen by keyboard, too.
  await step('پرداختی یا دریافتی');
  // The arrow changes the choice in the form, which shows that the focus is on the field the card
  // speaks of.
  await page.keyboard.press('ArrowLeft');
  await hands.sheet('چک جدید').getByRole('radio', { name: 'دریافتی', checked: true }).waitFor();
  await goOn();
  await card.getByText('این را حتماً پر کن').waitFor();
  // Nothing is clicked before typing: the tour itself must have put the focus into the field.
  await page.keyboard.type('50000');
  await goOn();
  for (const guessed of ['تاریخ سررسید', 'بانک']) {
    await step(guessed);
    await goOn();
  }
  await step('ذخیره کن');
  // Escape ends the tour and leaves the form open, which is why the form is cancelled separately.
  await page.keyboard.press('Escape');
  await card.waitFor({ state: 'detached' });
  await hands.sheet('چک جدید').getByRole('button', { name: 'انصراف' }).click();
  await hands.press('چک جدید');
  await hands.sheet('چک جدید').waitFor();
  // A card that stays away cannot be awaited, so it gets a second to appear before the count looks
  // once.
  await page.waitForTimeout(1000);
  expect(await card.count()).toBe(0);
});

test('who only has the keyboard saves the first expense and the first loan as they mean them', async ({
  phone,
  hands,
}) => {
  const { page } = phone;
  const { id } = findPersonByMobile(world.server.db, listener)!;
  writeSetting(world.server.db, id, '/onboarding', { version: 1, cardDismissed: false, seenHints: ['tour.app-tour'] });
  const card = page.locator('[data-tour-card]');
  const step = (name: string) => card.getByRole('heading', { name, exact: true }).waitFor();
  // Waits for the text to be in the document, not to be visible, since spoken text need not be
  // seen.
  const isSaid = (text: RegExp) => page.locator('[data-spoken]').getByText(text).first().waitFor({ state: 'attached' });
  const focused = page.locator(':focus');
  const keys = async (...pressed: readonly string[]) => {
    for (const key of pressed) await page.keyboard.press(key);
  };
  /** With Tab, or back with Shift+Tab. */
  const goTo = async (name: RegExp, key = 'Tab') => {
    // The focus is checked before a key is pressed, so a button that already has it needs none.
    // The limit turns an unreachable button into an error with its name instead of an endless
    // round.
    for (let halts = 0; halts < 30; halts++) {
      if ((await focused.and(page.getByRole('button', { name })).count()) > 0) return;
      await page.keyboard.press(key);
    }
    throw new Error(`The keyboard does not get to ${name}.`);
  };

  await phone.signIn(listener, '/app/aghsat');
  await hands.shows(/^می‌خوای با هم شروع کنیم/);
  await hands.button('وام').press('Enter');
  await step('قسط به کی؟');
  // The first Enter answers in the form; Tab and Enter then go on by way of the card.
  await keys('Enter', 'Tab', 'Enter');
  await step('عنوان');
  await page.keyboard.type('وام ماشین');
  // In a text field Enter alone leads on, without the way over the card.
  await keys('Enter');
  await step('مبلغ کل');
  await page.keyboard.type('120000000');
  await keys('Enter');
  await step('حساب بانکی');
  // Here Enter opens the list of accounts. After the choice the tour is back at the same step, and
  // it takes Tab and Enter to leave it.
  await keys('Enter');
  await hands.sheet('حساب بانکی').waitFor();
  await goTo(/^کیف پول نقدی/);
  await keys('Enter');
  await step('حساب بانکی');
  await keys('Tab', 'Enter');
  await step('صفحه‌ی بعد');
  await keys('Tab', 'Enter');
  await step('تعداد اقساط');
  // It takes the place of the guess.
  await page.keyboard.type('24');
  await keys('Enter');
  for (const guessed of ['تاریخ اولین سررسید', 'قسط‌های پرداخت‌شده', 'صفحه‌ی بعد', 'ذخیره کن']) {
    // Keys pressed before the next heading is there would land on the step before it.
    await step(guessed);
    await keys('Tab', 'Enter');
  }
  await isSaid(/^ذخیره شد$/);
  // Exactly 24 shows that the typing replaced the guessed number and was not added to it.
  await expect
    .poll(() => world.recordsOf(listener, 'aghsat'))
    .toMatchObject([{ title: 'وام ماشین', mablaghKol: '120000000', aghsatBanki: { teadadAghsat: 24 } }]);

  await hands.open('/app/transactions');
  await hands.button('تراکنش').press('Enter');
  await step('عنوان');
  await page.keyboard.type('ناهار');
  await keys('Enter');
  await step('مبلغ');
  await page.keyboard.type('85000');
  await keys('Enter');
  await step('ذخیره کن');
  await keys('Tab', 'Enter');
  // The category was not asked for by a step, so saving is refused and the missing field is named
  // aloud.
  await isSaid(/^برای ذخیره لازم است: دسته/);
  // What is missing is in reach, and what was guessed is heard on "Save".
  await goTo(/^رستوران/, 'Shift+Tab');
  await keys('Enter');
  await goTo(/^ذخیره$/);
  // The description of the button sums up what would be saved: type, category, account and day,
  // two of which were not chosen by hand.
  expect(
    await focused.evaluate((save) => document.getElementById(save.getAttribute('aria-describedby')!)?.textContent),
  ).toBe('هزینه، رستوران، کیف پول نقدی، امروز');
  await keys('Enter');
  await hands.shows('اولین تراکنشت را ثبت کردی!');
});

test('a first transaction that is saved before its tour gets there is still told as saved', async ({
  phone,
  hands,
}) => {
  const { page } = phone;
  const card = page.locator('[data-tour-card]');
  await phone.signIn(newcomer, '/app/guide');
  await hands.press('جست‌وجو در راهنما…');
  // The words typed differ from the title of the topic that is pressed next, so the search must
  // match more than titles.
  await page.keyboard.type('کارت به کارت');
  await hands.press('تراکنش‌ها');
  await hands.press('شروع تور');

  await card.getByRole('heading', { name: 'شروع کنیم' }).waitFor();
  await hands.press('تراکنش');
  await card.getByRole('heading', { name: 'نوع تراکنش' }).waitFor();
  const form = hands.sheet('تراکنش جدید');
  // The form is filled in while the card still stands at the type of the transaction, so the
  // saving overtakes the steps between.
  await form.getByLabel('مبلغ').fill('50000');
  await form.getByRole('button', { name: /^دسته / }).click();
  await hands.sheet('دسته').getByRole('button', { name: 'نان', exact: true }).first().click();
  await form.getByRole('button', { name: /^حساب بانکی/ }).click();
  await hands
    .sheet('حساب بانکی')
    .getByRole('button', { name: /^کیف پول نقدی/ })
    .click();
  await form.getByRole('button', { name: 'ذخیره' }).click();
  // The tour must jump to this step, and go on from there as if each field had been visited.
  await card.getByRole('heading', { name: 'ثبت شد' }).waitFor();
  await card.getByRole('button', { name: 'بعدی' }).click();
  await card.getByRole('heading', { name: 'جست‌وجو و فیلتر' }).waitFor();
  await page.keyboard.press('Escape');
  await card.waitFor({ state: 'detached' });
});

test('the keyboard alone walks a tour into a page and back to the list', async ({ phone }) => {
  const { page } = phone;
  const card = page.locator('[data-tour-card]');
  await page.setViewportSize({ width: 360, height: 740 });
  await phone.signIn(saver, '/app/guide/hadaf');
  // A card that went away once more would take a key with it.
  const shown = await page.evaluateHandle(() => {
    // The handle refers to this array in the page, so reading it at the end gives the cards noted
    // until then.
    const seen: string[] = [];
    let last: Element | null = null;
    const look = () => {
      const now = document.querySelector('[data-tour-card]');
      // When the card is gone the last one becomes null, so even the same element counts again on
      // its return. Changes within a card that stays are not noted.
      if (now && now !== last) {
        const focus = now.contains(document.activeElement) ? '' : ', without the focus';
        seen.push(now.querySelector('h2')!.textContent + focus);
      }
      last = now;
    };
    // The observer is called after the running script has finished, so a focus set right after the
    // card was inserted is already in place.
    new MutationObserver(look).observe(document.body, { childList: true, subtree: true });
    return seen;
  });
  await page.getByRole('button', { name: 'شروع تور' }).press('Enter');

  const onTheList = ['راهنما', 'در جریان و بسته‌شده', 'هر هدف', 'بعدی را اضافه کن'];
  for (const heading of onTheList) {
    await card.getByRole('heading', { name: heading, exact: true }).waitFor();
    await card.getByRole('button', { name: 'بعدی' }).press('Enter');
  }
  // This step is not left with the button of the card: opening the goal itself takes the tour on
  // to the next page.
  await card.getByRole('heading', { name: 'برو داخل' }).waitFor();
  await page
    .getByRole('button', { name: /سفر کیش/ })
    .first()
    .press('Enter');
  const onThePage = ['راه تا هدف', 'واریزها', 'واریز', 'کارهای دیگر'];
  for (const heading of onThePage) {
    await card.getByRole('heading', { name: heading, exact: true }).waitFor();
    await card.getByRole('button', { name: 'بعدی' }).press('Enter');
  }
  await card.getByRole('heading', { name: 'تمام شد' }).waitFor();
  // The equality covers order, repetition and focus at once, since a card without the focus has a
  // suffix to its heading.
  expect(await shown.jsonValue()).toEqual([...onTheList, 'برو داخل', ...onThePage, 'تمام شد']);
  await card.getByRole('button', { name: 'پایان' }).press('Enter');
  await card.waitFor({ state: 'detached' });
  await page.waitForURL('**/app/hadaf');
});

test('the way back ends a tour and leaves its page open', async ({ phone, hands }) => {
  const { page } = phone;
  await phone.signIn(saver, '/app/guide/budgets');
  await hands.press('شروع تور');
  const card = page.locator('[data-tour-card]');
  await card.getByRole('heading', { name: 'شروع کنیم' }).waitFor();
  await page.goBack();
  await card.waitFor({ state: 'detached' });
  // The way back took away the tour alone: the path is that of the page it had led to, not that of
  // the guide.
  expect(new URL(page.url()).pathname).toBe('/app/budgets');
});
