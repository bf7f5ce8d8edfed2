// Two people write to each other: a household that needs help, and the support team.
import { expect } from 'vitest';
import { newId } from '#core/model/ids.ts';
import { slip } from '#server/demo/receipts.ts';
import { hireHelper } from '#server/demo/staff.ts';
import { addMessage } from '#server/features/support/messages.ts';
import { addThread, changeThread, findThread, join, markRead } from '#server/features/support/threads.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { test, world } from './road.ts';
import { handsOf, type Phone } from './world.ts';

const { db, faults } = world.server;
/**
 * One helper serves the whole file, as author of the answers in `conversation` and as the person
 * at the desk.
 */
const helper = db.transaction(() => hireHelper(db));

/** A conversation in which the support team has answered; each text by turns, the household's first. */
function conversation(mobile: string, subject: string, said: readonly string[]): string {
  // Must come first, or no person might be found for the number below.
  world.register(mobile);
  const owner = findPersonByMobile(db, mobile)!.id;
  const id = newId();
  db.transaction(() => {
    const createdAt = new Date().toISOString();
    addThread(db, {
      id,
      type: 'support',
      ownerId: owner,
      category: 'question',
      subject,
      priority: 'normal',
      createdAt,
    });
    join(db, id, helper.id, 'agent');
    // Starts 100,000,000 ms back, about 28 hours, and moves on by a second per message. The
    // longest conversation here has 5,000 of them and needs about 5,000,000 ms, so it ends in the
    // past too.
    let lastAt = Date.now() - 100_000_000;
    for (const [place, content] of said.entries()) {
      const senderId = place % 2 ? helper.id : owner;
      const message = {
        id: newId(),
        threadId: id,
        senderId,
        type: 'text',
        content,
        replyToId: null,
        fileKeys: [],
      } as const;
      lastAt = addMessage(db, { ...message, at: lastAt + 1000 });
    }
    // Set to answered however the talk ended, also after a single text of the household. The
    // thread is read again here, and its other fields are kept as they are.
    changeThread(db, { ...findThread(db, id)!, lastAt, status: 'answered', agentId: helper.id });
    // Both have read up to the last message, so a test begins without unread ones.
    markRead(db, id, owner, lastAt);
    markRead(db, id, helper.id, lastAt);
  });
  return id;
}

/**
 * Matches either wording of the field's name, and takes only the one in sight.
 */
const field = ({ page }: Phone) => page.getByRole('textbox', { name: /^(پیام|پاسخ)/ }).filter({ visible: true });
const send = (phone: Phone) => handsOf(phone).press('فرستادن');
/**
 * A string matches as part of a bubble's text, so it should be long enough to meet the one that is
 * meant.
 */
const bubble = ({ page }: Phone, text: string | RegExp) => page.locator('[data-message]').filter({ hasText: text });

test('a ticket is written, taken and answered, and each side sees what the other has read', async ({
  phone,
  hands,
}) => {
  await phone.signIn('09125000101', '/app/support');
  await hands.press('تیکت جدید');
  await phone.page.getByLabel('موضوع تیکت').fill('رسید دو بار آمده');
  await phone.page.getByRole('textbox', { name: /^چه شده/ }).click();
  await phone.page.keyboard.type('یک خرید دو بار ثبت شده');
  // Stepping back at once loses nothing.
  await hands.press('بازگشت');
  await hands.press('تیکت جدید');
  await hands.shows('یک خرید دو بار ثبت شده');
  await hands.press('ثبت تیکت');
  await hands.shows('تیکتت رسید');

  const desk = await world.phoneOf(helper.mobile, '/app/admin/support-inbox');
  const atDesk = handsOf(desk);
  await atDesk.press(/رسید دو بار آمده/);
  await atDesk.press('برداشتن تیکت');
  await bubble(desk, 'یک خرید دو بار ثبت شده').waitFor();
  // The mark changes on the household's phone because the desk has opened the ticket, without a
  // reload.
  await bubble(phone, 'یک خرید').getByRole('img', { name: 'دیده شد' }).waitFor();

  // Nobody looks at the household's phone any more.
  await hands.press('بازگشت');
  await field(desk).fill('یکی را پاک کن');
  await send(desk);
  // Sent but not seen, since the household has left the conversation. It turns to seen below, once
  // the card is opened.
  await bubble(desk, 'یکی را پاک کن').getByRole('img', { name: 'ارسال شد' }).waitFor();
  // The ۱ after the subject is the count of unread messages.
  const card = hands.button(/رسید دو بار آمده ۱/);
  await card.click();
  await bubble(phone, 'یکی را پاک کن').waitFor();
  await bubble(desk, 'یکی را پاک کن').getByRole('img', { name: 'دیده شد' }).waitFor();
  await hands.press('بازگشت');
  // The lookahead refuses a name with ۱ anywhere in it: the card must be back without its count.
  await hands.button(/^(?!.*۱.*).*رسید دو بار آمده/).waitFor();
});

test('no typed sentence is lost, and one whose answer got lost stands once', async ({ phone, hands }) => {
  const id = conversation('09125000102', 'وام', ['سلام', 'سلام، بفرمایید']);
  const address = `/app/conversation/${id}`;
  await phone.signIn('09125000102', address);
  // What is typed must outlive a reload without being sent. The field is asked repeatedly, because
  // the text may come back only some time after the page has loaded.
  const writes = async (text: string) => {
    await field(phone).fill(text);
    await phone.page.reload();
    await expect.poll(() => field(phone).inputValue()).toBe(text);
  };
  await writes('جمله‌ی اول');

  // From the small field to the whole page and back.
  await hands.press('پاسخ کامل');
  const page = phone.page.getByRole('textbox', { name: 'پیام…' }).filter({ visible: true });
  await page.click();
  // The click may put the caret anywhere in the text, and the new words belong at its end.
  await phone.page.keyboard.press('Control+End');
  await phone.page.keyboard.type(' و دوم');
  await hands.press('بازگشت');
  await expect.poll(() => field(phone).inputValue()).toBe('جمله‌ی اول و دوم');

  // The server refuses.
  faults.plan({ path: '/chat/message', status: 422 });
  await send(phone);
  await hands.shows('خطای آزمایشی');
  faults.clear();
  await expect.poll(() => field(phone).inputValue()).toBe('جمله‌ی اول و دوم');

  // It arrives, but nobody learns of it, and the person sends it again.
  faults.plan({ path: '/chat/message', lose: 'answer' });
  await send(phone);
  await bubble(phone, 'جمله‌ی اول و دوم').waitFor();
  await phone.page.reload();
  faults.clear();
  await bubble(phone, 'جمله‌ی اول و دوم').getByRole('img', { name: 'ارسال شد' }).waitFor();
  // The server had the message from the first try, so sending it again must not make a second one.
  expect(await bubble(phone, 'جمله‌ی اول و دوم').count()).toBe(1);
  await expect.poll(() => field(phone).inputValue()).toBe('');

  // The answer is lost while the line stays up: what stands in the conversation does not come back into the field.
  faults.plan({ path: '/chat/message', lose: 'answer' });
  await field(phone).fill('یک بار بس است');
  await send(phone);
  // The fault still holds here, so the mark cannot come from an answer to the sending. The phone
  // has to learn of it another way, which may take a while.
  await bubble(phone, 'یک بار بس است').getByRole('img', { name: 'ارسال شد' }).waitFor({ timeout: 30_000 });
  faults.clear();
  expect(await field(phone).inputValue()).toBe('');

  // Without a network it comes back into the field, and what was said can be read, also after a restart.
  await phone.goOffline();
  await phone.page.reload();
  await bubble(phone, 'سلام، بفرمایید').waitFor();
  await field(phone).fill('بدون اینترنت');
  await send(phone);
  await expect.poll(() => field(phone).inputValue(), { timeout: 30_000 }).toBe('بدون اینترنت');
  await phone.context.setOffline(false);
  await send(phone);
  await bubble(phone, 'بدون اینترنت').getByRole('img', { name: 'ارسال شد' }).waitFor();
  expect(await bubble(phone, 'بدون اینترنت').count()).toBe(1);
});

test('photos, a ready answer, a correction and a rating reach the other side', async ({ phone, hands }) => {
  const id = conversation('09125000105', 'رسید', ['سلام']);
  const address = `/app/conversation/${id}`;
  const { db: kept } = world.server;
  kept.sql.run`INSERT INTO savedReply (id, title, content) VALUES (${newId()}, 'سلام', 'سلام {نام}، موضوع: {موضوع}')`;
  await phone.signIn('09125000105', address);
  const desk = await world.phoneOf(helper.mobile, address);
  const atDesk = handsOf(desk);

  // Listening begins before the presses that open the chooser, or the event could pass unheard.
  const chooser = phone.page.waitForEvent('filechooser');
  await hands.press('انتخاب فایل');
  await hands.press('انتخاب از گالری');
  await (await chooser).setFiles({ name: 'رسید.png', mimeType: 'image/png', buffer: Buffer.from(slip(1)) });
  await hands.sheet('فرستادن عکس').getByRole('button', { name: 'فرستادن' }).click();
  await desk.page.getByRole('button', { name: 'رسید.png' }).waitFor();

  // It goes to where the caret stands.
  await field(desk).fill('آخر');
  await desk.page.keyboard.press('Home');
  await atDesk.press('متن‌های آماده');
  await atDesk.press(/^سلام/);
  // The placeholders are filled, so {موضوع} becomes رسید, and آخر follows without a blank because
  // the caret stood right before it.
  await expect.poll(() => field(desk).inputValue()).toMatch(/^سلام.*، موضوع: رسیدآخر$/);
  await send(desk);
  await bubble(phone, 'موضوع: رسید').waitFor();

  await bubble(desk, 'موضوع: رسید').getByRole('button', { name: 'کارهای پیام' }).click();
  await atDesk.press('ویرایش');
  await desk.page.getByRole('textbox', { name: 'پیام…' }).filter({ visible: true }).click();
  await desk.page.keyboard.press('Control+a');
  await desk.page.keyboard.type('درست شد');
  await atDesk.press('ذخیره');
  await bubble(phone, 'درست شد').getByText('ویرایش‌شده').waitFor();

  await phone.page.locator('label:has(input[value="4"])').filter({ visible: true }).click();
  await hands.press('ثبت امتیاز');
  await hands.shows('ممنون از نظرت');
  // The rating has reached the server, and the ticket still counts as answered.
  expect(findThread(kept, id)).toMatchObject({ rating: 4, status: 'answered' });
});

test('hostile texts and links do nothing', async ({ phone, hands }) => {
  // `conversation` gives these out by turns, so the first and third come from the household and
  // the others from the support team. The last is 3,000 brackets that are never closed and 3,000
  // asterisks, which the page must get through as well.
  const hostile = [
    '<img src=x onerror="window.harmed=1"><script>window.harmed=1</script>',
    '[بزن](javascript:window.harmed=1) ![عکس](/api/v1/harm)',
    '![عکس](https://evil.example/track.png)',
    `${'['.repeat(3000)}${'*'.repeat(3000)}`,
  ];
  const id = conversation('09125000103', 'بدخواه', hostile);
  const asked: string[] = [];
  // Recorded from before the sign-in on, so that requests made while the page is drawn are caught
  // too.
  phone.page.on('request', (request) => asked.push(request.url()));
  await phone.signIn('09125000103', `/app/conversation/${id}`);
  await phone.page.getByText('بزن', { exact: true }).click();
  await hands.shows('این لینک معتبر نیست');
  expect(await phone.page.evaluate(() => 'harmed' in window)).toBe(false);
  expect(asked.filter((url) => /harm|evil/.test(url))).toEqual([]);
});

test('a conversation of thousands of messages is scrolled through, and keeps its place over a break of the line', async ({
  phone,
}) => {
  // The word at the end is repeated 0 to 29 times, so the rows differ in height and a place cannot
  // be worked out by counting them.
  const said = Array.from({ length: 5000 }, (_, number) => `پیام شماره‌ی ${number}، ${'متن '.repeat(number % 30)}`);
  const id = conversation('09125000104', 'بلند', said);
  await phone.signIn('09125000104', `/app/conversation/${id}`);
  await bubble(phone, 'شماره‌ی 4999').waitFor();
  const scroller = phone.page.locator('[data-chat]');
  const up = (px: number) => scroller.evaluate((element, by) => element.scrollBy(0, -by), px);
  for (let page = 0; page < 3; page++) {
    // Scrolling stops at the top of what is there, however large the step. Three rounds with a
    // pause give older messages time to be added above.
    await up(1e6);
    await phone.page.waitForTimeout(600);
  }
  await scroller.evaluate((element) => element.scrollBy({ top: 1500, behavior: 'instant' }));
  await phone.page.waitForTimeout(500);
  // Finds the first message that begins lower than 200 px, with its rounded distance from the top.
  // The same message at the same pixel means the same place.
  const inSight = () =>
    phone.page.evaluate(() => {
      const row = [...document.querySelectorAll('[data-message]')].find(
        (one) => one.getBoundingClientRect().top > 200,
      )!;
      return [row.getAttribute('data-message'), Math.round(row.getBoundingClientRect().top)];
    });
  const before = await inSight();
  // The server ends each line from its side, and the pause below leaves the phone time to connect
  // again.
  for (const line of world.server.realtime.lines) world.server.realtime.hangUp(line.sessionId);
  await phone.page.waitForTimeout(3500);
  expect(await inSight()).toEqual(before);
});
