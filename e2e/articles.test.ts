// An article on its way from an idea to its readers: written by the server, given a cover, published, and reworked while people
// read it.
import { expect } from 'vitest';
import { provideArticles } from '#server/demo/articles.ts';
import { provideStaff } from '#server/demo/staff.ts';
import { buildSite } from '#server/features/articles/site/build.ts';
import { test, world } from './road.ts';
import { handsOf } from './world.ts';

const { db } = world.server;
/**
 * The second mobile that provideStaff returns; both writers in the last test sign in with it, too.
 */
const [, root] = provideStaff(db);
db.transaction(() => provideArticles(db));

const question = 'چگونه بودجه‌ی خانواده بنویسیم؟';
/**
 * The slug is the title with hyphens for its spaces and its half-space, and without the question
 * mark.
 */
const slug = 'چگونه-بودجه-ی-خانواده-بنویسیم';

test('the server writes an article, and readers see exactly what was published', async ({ phone, hands }) => {
  const { page } = phone;
  const { press, shows } = hands;
  const tab = (name: string) => page.getByRole('radio', { name, exact: true }).click();
  await phone.signIn(root!, '/app/admin/article-writer');
  await press('پیشنهاد موضوع بده');
  // The step up to the parent of the heading keeps the button to this one idea, as other ideas may
  // offer the same button.
  const idea = page.getByRole('heading', { name: question }).locator('..');
  await idea.getByRole('button', { name: 'استفاده' }).click();
  // A look at another part loses nothing.
  await tab('مهارت‌ها');
  await shows('مقاله‌ی راهنما');
  await tab('نوشتن');
  // The topic came from the idea and has outlived the change of tab.
  expect(await page.getByLabel('موضوع مقاله').inputValue()).toBe(question);
  await press('نوشتن مقاله');
  await shows('آماده');
  await press('گزارش کیفیت');
  await shows('بدون مدل زبانی، از راهنمای برنامه نوشته شد.');

  await press('باز کردن مقاله');
  await page.getByLabel('عنوان مقاله').waitFor();
  await press('انتشار');
  // The score before the article has pictures; after they are made it is expected to be 87%.
  await shows('۷۷٪');
  // A message may have a button of that name, too.
  const close = (name: string) => hands.sheet(name).getByRole('button', { name: 'بستن' }).click();
  await close('انتشار مقاله');
  const openPictures = async () => {
    await press('بیشتر');
    await page.getByRole('dialog').getByRole('button', { name: 'تصویرهای مقاله' }).click();
  };
  await openPictures();
  await press('ساختن هوشمند');
  await press('چیدن دوباره‌ی جلد');
  await shows('چیدن دوباره‌ی جلد');
  await close('تصویرهای مقاله');
  await press('انتشار');
  await shows('۸۷٪');
  await press('همین حالا منتشر کن');
  await shows('مقاله منتشر شد');
  // The test builds the site itself, so what was just published can be read at once instead of at
  // some later time.
  buildSite(db);

  // Readable with scripts switched off.
  const read = async () => (await fetch(`${world.home}/blog/${encodeURIComponent(slug)}`)).text();
  // A plain fetch runs no scripts, so the heading must already stand in the HTML that the server
  // sends.
  expect(await read()).toContain(`<h1 dir="auto">${question}</h1>`);

  // While half a sentence stands in the editor, the cover changes; readers see only that.
  const text = page.getByRole('textbox', { name: 'از اینجا بنویس…' });
  await text.click();
  await page.keyboard.press('Control+End');
  await page.keyboard.type('نیمه‌ی جمله');
  // Gives the address of the first cover in the page up to the closing quote, or undefined if
  // there is none.
  const covers = async () => /article\/cover\/[^"]+/.exec(await read())?.[0];
  const before = await covers();
  await openPictures();
  await press('چیدن دوباره‌ی جلد');
  // Each try builds the site anew before reading, since a build made before the new cover was
  // stored would go on showing the old one.
  await expect
    .poll(async () => {
      buildSite(db);
      return covers();
    })
    .not.toBe(before);
  await close('تصویرهای مقاله');
  expect(await text.innerText()).toContain('نیمه‌ی جمله');
  // The last build ran after these words were typed, so it is not an old page that keeps them from
  // the readers.
  expect(await read()).not.toContain('نیمه‌ی جمله');
  await press('انتشار تغییرات');
  // The sheet has a button of the same name as the one that opened it, so the search is limited to
  // the sheet.
  await hands.sheet('انتشار مقاله').getByRole('button', { name: 'انتشار تغییرات' }).click();
  await shows('تغییرات منتشر شد');
  buildSite(db);
  expect(await read()).toContain('نیمه‌ی جمله');
});

test('what somebody types is shown as letters, and a skill that cannot be read is not overwritten', async ({
  phone,
  hands,
}) => {
  const { page } = phone;
  await phone.signIn(root!, '/app/admin/articles/new');
  // If the title were taken for markup, the list would not show these characters, and the wait for
  // them below would run out.
  await page.getByLabel('عنوان مقاله').fill('<script>alert(1)</script>');
  await page.keyboard.press('Enter');
  await page.keyboard.type('متن');
  // Leaving for the list before this would risk looking for an article that is not stored yet.
  await hands.shows('ذخیره شد');
  await hands.open('/app/admin/articles');
  await hands.shows('<script>alert(1)</script>');

  // Only one request fails, so the page opens with an error and the retry further down succeeds.
  world.server.faults.plan({ path: '/admin/article/ai/skill/', status: 500, times: 1 });
  const [skill] = db.sql.all`SELECT id FROM record WHERE kind = 'article-skill'` as { id: string }[];
  await hands.open(`/app/admin/article-writer/skills/${skill!.id}`);
  await hands.shows('این مهارت باز نشد');
  // Without a save button, the empty form of a failed load cannot be stored over the skill.
  expect(await hands.button('ذخیره').count()).toBe(0);
  await hands.press('تلاش دوباره');
  await expect.poll(() => page.getByLabel('عنوان مهارت').inputValue()).not.toBe('');
});

test('two people write without a network, one leaves the page and one the app: once it is back, each word of both is there', async ({
  phone: ada,
  hands,
}) => {
  await ada.signIn(root!, '/app/admin/articles');
  await hands.press('مقاله‌ی تازه');
  const title = (desk: typeof ada) => desk.page.getByLabel('عنوان مقاله');
  // The key puts the cursor at the start or the end of the text before the words are typed.
  const write = async (desk: typeof ada, key: string, words: string) => {
    await desk.page.getByRole('textbox', { name: 'از اینجا بنویس…' }).click();
    await desk.page.keyboard.press(key);
    await desk.page.keyboard.type(words);
  };
  await title(ada).fill('پس‌انداز');
  await write(ada, 'Control+End', 'بند یک\n\nبند دو');
  await hands.shows('ذخیره شد');
  // After a reload it is still this article.
  await ada.page.waitForURL(({ pathname }) => !pathname.endsWith('/new'));
  // Opens the address that the article got once it was stored; the one ending in "new" would start
  // another article.
  const ben = await world.phoneOf(root!, new URL(ada.page.url()).pathname);
  const atBens = handsOf(ben);
  // Both must hold the same text before they go offline, so that their changes part from a common
  // state.
  await atBens.shows('بند دو');

  await Promise.all([ada.goOffline(), ben.goOffline()]);
  await write(ada, 'Control+Home', 'آدا اول، ');
  await write(ada, 'Control+End', ' و آدا آخر');
  await write(ben, 'Control+End', ' و بن آخر');
  await hands.shows('ذخیره نشد');
  await atBens.shows('ذخیره نشد');
  // Ada stays in the app and only leaves the editor, while Ben's whole page is unloaded. Neither
  // has been able to send the last words.
  await ada.page.goBack();
  await ben.page.goto('about:blank');
  // Two new articles that have never reached the server wait side by side, and must neither
  // replace each other nor get lost.
  for (const name of ['مقاله‌ی آفلاین', 'یکی دیگر']) {
    await hands.press('مقاله‌ی تازه');
    await title(ada).fill(name);
    await write(ada, 'Control+End', 'متن');
    await hands.shows('ذخیره نشد');
    await ada.page.goBack();
  }
  await Promise.all([ada, ben].map(({ context }) => context.setOffline(false)));
  // He opens the app again, and not the console.
  await ben.page.goto('/app/home');

  // Reads what the server has stored and not what a phone shows, so words that exist only on a
  // device do not count.
  const articles = () =>
    (db.sql.all`SELECT doc FROM record WHERE kind = 'article'` as { doc: string }[]).map(({ doc }) => JSON.parse(doc));
  // An article that has not arrived gives an empty text, so the polls below go on trying.
  const textOf = (name: string): string => articles().find((article) => article.title === name)?.content ?? '';
  // Both wrote at the end of the same paragraph, and each ending is expected directly after its
  // old words. A text that strung the two endings one after the other would fail for the second of
  // them.
  for (const words of ['آدا اول، بند یک', 'بند دو و آدا آخر', 'بند دو و بن آخر']) {
    await expect.poll(() => textOf('پس‌انداز'), { timeout: 15_000 }).toContain(words);
  }
  // The whole text is compared here, so words that strayed in from another article would show.
  for (const name of ['مقاله‌ی آفلاین', 'یکی دیگر']) await expect.poll(() => textOf(name)).toBe('متن');
});
