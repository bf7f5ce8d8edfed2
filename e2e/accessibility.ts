// Every page and every sheet as axe sees it, in both themes, and each page as it is heard. A new page joins by itself, a new sheet with a line below.
import { createRequire } from 'node:module';
import type { AxeResults } from 'axe-core';
import { provideFamily } from '#server/demo/households.ts';
import { placeEveryCard } from './every-card.ts';
import { type Part, pagesOf, walkPages } from './pages.ts';
import { newSession } from './session.ts';
import type { Phone, World } from './world.ts';

/** By the address of a page: buttons that lead from sheet to sheet, by the beginning of their names. */
const sheets: Readonly<Record<string, readonly (readonly string[])[]>> = {
  '/app/home': [
    ['بیشتر', 'ویرایش'],
    ['تراکنش جدید', 'گزینه‌های پیشرفته'],
    ['تراکنش جدید', 'دسته', 'دسته‌ی جدید'],
    ['تراکنش جدید', 'حساب بانکی', 'حساب جدید'],
    ['تراکنش جدید', 'تاریخ'],
  ],
  '/app/home/customize': [['چیدمان‌های آماده'], ['افزودن ویجت'], ['گزینه‌های موجودی', 'اندازه']],
  '/app/home/quick-access/1': [['افزودن آیتم']],
  '/app/transactions': [['فیلترها'], ['بیشتر', 'خروجی']],
  '/app/transactions/tidy': [['شروع'], ['ببین و جابه‌جا کن']],
  '/app/categories': [
    ['بیشتر', 'پیشنهاد مرتب‌سازی'],
    ['بیشتر', 'جابه‌جایی تراکنش‌های یک دسته'],
    ['ویرایش نان', 'آیکن'],
    ['ویرایش نان', 'رنگ'],
    ['ویرایش دسته‌ها', 'کارهای دیگر', 'حذف'],
  ],
  '/app/budgets': [['بودجه‌ی جدید']],
  '/app/aghsat': [['ثبت پرداخت']],
  '/app/aghsat/:id': [['ویرایش'], ['افزودن تصویر مدرک']],
  '/app/daraei': [['خرید یا افزودن'], ['سطح ریسک']],
  '/app/daraei/holding/:id': [['خرید'], ['فروش']],
  '/app/price-board': [['ترتیب'], ['بیت‌کوین', 'ارزش بازار یعنی'], ['بیشتر', 'واحد نمایش قیمت']],
  '/app/chek': [['چک جدید']],
  '/app/chek/:id': [['تغییر وضعیت']],
  '/app/talab': [['ثبت طلب']],
  '/app/talab/:id': [['(?:پرداخت|دریافت)']],
  '/app/recurring': [['پرداخت شد'], ['ترجمه برای مجله'], ['اینترنت خانه'], ['تراکنشِ تکرارشونده']],
  '/app/hadaf/new': [['ماشین'], ['دلخواه']],
  '/app/hadaf/:id': [['واریز', 'واحد'], ['ویرایش'], ['کارهای بیشتر'], ['دعوت هم‌پس‌انداز']],
  '/app/shared-goals': [['واریز سهمم'], ['ترک']],
  '/app/dong': [['گروه دنگ جدید'], ['پیوستن با کد']],
  '/app/dong/:id': [['دعوت اعضا'], ['افزودن عضو'], ['هزینه'], ['بنزین و ناهار راه'], ['مینا', 'تغییر نام عضو']],
  '/app/buildings': [['ساختمان جدید']],
  '/app/buildings/:id': [['ویرایش'], ['تغییر مدیرِ ساختمان']],
  '/app/buildings/my-payments': [['اعلام پرداخت']],
  '/app/property': [['ملک جدید'], ['پیدا کردن ملک']],
  '/app/property/:id': [['ویرایش ملک'], ['حذف ملک']],
  '/app/property/pick-location': [['ورود دستی مختصات']],
  '/app/padash': [['انجام دادم']],
  '/app/accounts/:id': [['ویرایش حساب'], ['اصلاح موجودی'], ['حذف']],
  '/app/bank-sms': [['بازه‌ی تشخیص']],
  '/app/sms-settings': [['MELLAT'], ['افزودن سرشماره']],
  '/app/device-permissions': [['چرا وارنو می‌خواهد پیامک']],
  '/app/eshterak/karnameh': [['اشتراک‌گذاری']],
  '/app/financial-hub': [['پروفایل مالی من']],
  '/app/profile': [
    ['ویرایش'],
    ['عکس پروفایل', 'آواتارهای آماده'],
    ['ارز پیش‌فرض'],
    ['زبان'],
    ['امتیاز به وارنو'],
    ['خروج از حساب'],
  ],
  '/app/security': [['تغییر رمز'], ['فراموشی رمز'], ['ورود بیومتریک'], ['فعال‌سازیِ قفل']],
  '/app/hoshdar': [['هشدار جدید'], ['دلار گران شد'], ['هشدار پیشنهادی']],
  '/app/reminders': [['افزودن یادآوری روزانه']],
  '/app/sync-center': [['بازنشانی']],
  '/app/suggestions': [['ضروری یا دلخواه'], ['برنامه‌ی ماهانه'], ['چک‌های']],
};

const sheetsOn = (address: string) => sheets[address.replace(/[\da-f]{8}-[\da-f-]{27}/, ':id')] ?? [];

async function giveAxe(phone: Phone, mobile: string) {
  const { page } = phone;
  // Nothing is judged half faded in.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await phone.signIn(mobile);
  // News may come while a sheet is being opened, and stands over its button.
  const still = '*, ::before, ::after { transition: none !important } .shadow-message * { pointer-events: none }';
  await page.addStyleTag({ content: `${still} .shadow-message { pointer-events: none !important }` });
  await page.addScriptTag({ path: createRequire(import.meta.url).resolve('axe-core/axe.min.js') });
}

/** What is wrong with the topmost sheet, or else with the page: a text for each element. */
const faultsOn = ({ page }: Phone, place: string) =>
  page.evaluate(async (where) => {
    const { axe } = window as unknown as { axe: { run(context: object, options: object): Promise<AxeResults> } };
    const ground = [...document.querySelectorAll('[role=dialog], [role=alertdialog]')].at(-1) ?? document.body;
    // What was just said aloud may name something that is gone by now.
    const announcer = document.querySelector('[data-live-announcer]');
    const context = { include: [ground], exclude: announcer ? [announcer] : [] };
    const faultsIn = async (theme: string, runOnly?: readonly string[]) => {
      document.documentElement.dataset.theme = theme;
      const { violations } = await axe.run(context, { resultTypes: ['violations'], preload: false, runOnly });
      return violations.flatMap(({ id, nodes }) =>
        nodes.map(({ html, any, failureSummary }) => [where, theme, id, any[0]?.message ?? failureSummary, html]),
      );
    };
    // Pages that are open and out of sight would make it ten times slower.
    const hidden = [...document.querySelectorAll('main')].filter((main) => !main.checkVisibility());
    const gaps = hidden.map(() => document.createComment(''));
    for (const [index, main] of hidden.entries()) main.replaceWith(gaps[index]!);
    // The themes differ in nothing but colours.
    const faults = [...(await faultsIn('dark', ['color-contrast'])), ...(await faultsIn('light'))];
    for (const [index, gap] of gaps.entries()) gap.replaceWith(hidden[index]!);
    // A card that is a button as a whole must leave those within it to the finger.
    for (const button of ground.querySelectorAll('button')) {
      const { left, top, width, height } = button.getBoundingClientRect();
      const middle = left + width / 2;
      // Where a row scrolls, its next button waits behind what stands beside the row.
      const row = button.closest('.overflow-x-auto')?.getBoundingClientRect();
      if (row && (middle < row.left || middle > row.right)) continue;
      const touched = document.elementFromPoint(middle, top + height / 2)?.closest('button');
      if (!touched || touched === button || width < 2) continue;
      // One beside it may cover a part, where they scroll sideways.
      if (touched.offsetWidth > width + 1 && touched.parentElement!.contains(button))
        faults.push([where, 'lies under another button', button.outerHTML]);
    }
    return faults.map((fault) => fault.join('\n  '));
  }, place);

/** They do the same, wherever they stand on a page. */
const sameTwice: readonly string[] = ['نمای بازار', 'راهنما', 'درجه‌ی من', 'افزودن یادآوری روزانه'];

/** Who only hears a page knows it by its title, and its buttons by their names and by what describes them. */
const unheardOn = ({ page }: Phone, place: string) =>
  page.evaluate(
    ([where, same]) => {
      const main = [...document.querySelectorAll('main')].find((each) => each.checkVisibility())!;
      const isNamed = document.title.includes('·');
      const said = (button: Element, by: string) =>
        (button.getAttribute(by) ?? '').split(' ').map((id) => document.getElementById(id)?.textContent?.trim() ?? '');
      const heard = [...main.querySelectorAll('button')]
        .filter(
          (button) =>
            button.checkVisibility() && !button.closest('[inert], [role=group], [role=radiogroup], [role=grid], table'),
        )
        .map((button) => {
          const name =
            said(button, 'aria-labelledby').join(' ').trim() || button.ariaLabel || button.textContent!.trim();
          return same.includes(name) ? '' : [name, ...said(button, 'aria-describedby')].join(' ').trim();
        });
      // Nor does a figure alone say what a press does, unless it is a number that somebody is called by.
      const unclear = heard.filter(
        (text, index) => text && (heard.indexOf(text) !== index || text === 'همه' || !/\p{L}{2}|\d{7}/u.test(text)),
      );
      return [
        ...(isNamed ? [] : [`${where}: has no name`]),
        ...[...new Set(unclear)].map((text) => `${where}: which “${text}”?`),
      ];
    },
    [place, sameTwice] as const,
  );

/** Buttons that change the page and open nothing. */
const inPlace = ['ویرایش دسته‌ها'];

async function openSheets({ page }: Phone, buttons: readonly string[], visit: (name: string) => unknown) {
  const open = page.locator('[role=dialog], [role=alertdialog]');
  // The button of a page hides while one reads further down.
  await page.locator('main:visible').evaluate((main) => main.scrollTo(0, 0));
  for (const [step, name] of buttons.entries()) {
    const ground = (await open.count()) === 0 ? page.locator('body') : open.last();
    const button = ground.getByRole('button', { name: new RegExp(`^${name}`) });
    await button.locator('visible=true').first().click();
    if (inPlace.includes(name)) continue;
    await open.last().waitFor({ state: 'attached' });
    await page.waitForFunction(() => !document.querySelector('[data-exiting] [role*=dialog]'));
    await visit(buttons.slice(0, step + 1).join(', '));
  }
  for (const end = Date.now() + 30_000; (await open.count()) > 0; ) {
    if (Date.now() > end) throw new Error(`Does not close: ${buttons}`);
    await page.keyboard.press('Escape');
    await page.waitForTimeout(100);
  }
}

/** What axe finds on the pages and sheets of a part of the app. */
export async function faultsInPart(world: World, phone: Phone, part: Part) {
  const mobile = provideFamily(world.server.db);
  placeEveryCard(world.server.db, mobile);
  // On another device, which can be signed out from here.
  await newSession(world.home, mobile);
  await giveAxe(phone, mobile);
  const faults: string[] = [];
  const look = async (place: string) => faults.push(...(await faultsOn(phone, place)));
  await walkPages(phone, pagesOf(world, mobile, part), async (address) => {
    await look(address);
    faults.push(...(await unheardOn(phone, address)));
    for (const buttons of sheetsOn(address)) {
      await openSheets(phone, buttons, (names) => look(`${address}, ${names}`)).catch((cause) => {
        throw new Error(`${address}, ${buttons}`, { cause });
      });
    }
  });
  return faults;
}
