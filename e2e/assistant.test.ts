/*
 * Types sentences into the assistant's chat and checks both what the page answers and which
 * records reach the server. A proposal becomes a record only when its button is pressed, and the
 * write arrives some time after the click, so the tests poll the server's records instead of
 * reading them once. The tests of this file share one server, and records are therefore looked up
 * by mobile number. Failures and delays are planned on that server before the question that is to
 * meet them.
 */
import type { Page } from 'playwright-core';
import { expect } from 'vitest';
import { newId } from '#core/model/ids.ts';
import { test, world } from './road.ts';

const { faults } = world.server;
const newChat = '/app/assistant/chat?new=1';

/**
 * Returns as soon as the question is sent; callers wait for the card or the answer.
 */
async function ask(page: Page, question: string) {
  await page.getByRole('textbox', { name: 'از دستیار بپرس…' }).fill(question);
  await page.getByRole('button', { name: 'فرستادن' }).click();
}

test('what the assistant proposes is written down with a yes, and once, also after a reload', async ({ phone }) => {
  const { page } = phone;
  const mobile = '09121110335';
  await phone.signIn(mobile);
  const chat = page.locator('[data-chat]');
  const kept = () => world.recordsOf(mobile, 'transaction').map(({ mablagh }) => mablagh);

  await page.goto(newChat);
  await ask(page, '۲۵۰ هزار تومن ناهار خرج کردم');
  await chat.getByText('۲۵۰٬۰۰۰ تومان').waitFor();
  // The card is on the page, but without a yes nothing may be stored.
  expect(kept()).toEqual([]);
  await page.reload();
  // The card has to come back after the reload, and the double click must still make a single
  // record.
  await chat.getByRole('button', { name: 'ثبت کن' }).dblclick();
  await chat.getByText('ثبت شد').waitFor();
  await expect.poll(kept).toEqual(['250000']);

  // A correction changes what was saved, instead of adding a second one.
  await ask(page, 'نه ۳۰۰ هزار تومن بود');
  await chat.getByRole('button', { name: 'ویرایش کن' }).click();
  // The list still has one entry, so the amount was replaced: 250000 became 300000.
  await expect.poll(kept).toEqual(['300000']);

  await ask(page, 'یه چک ۱۰ میلیونی به احمدی دادم برای ۲۰ اسفند');
  await chat.getByRole('button', { name: 'ثبت کن' }).click();
  const cheques = () => world.recordsOf(mobile, 'chek').map(({ mablagh, tarafHesabName }) => [mablagh, tarafHesabName]);
  await expect.poll(cheques).toEqual([['10000000', 'احمدی']]);
});

test('each kind of card is written down as its own record', async ({ phone }) => {
  const { page } = phone;
  const mobile = '09121110341';
  await phone.signIn(mobile);
  const chat = page.locator('[data-chat]');
  // Each row holds a sentence, the kind of record it makes and the fields to check; an empty
  // object only asks that the record exists. The order counts: the money put aside needs the goal
  // for the car, and one gram can be sold because two were bought. The loan's total is what is
  // paid back, not the 300 million that were lent: 120 installments of 3,200,000 tomans are
  // 384,000,000 tomans, held as 3840000000 in rials.
  const told = [
    ['وام گرفتم ۳۰۰ میلیون، ۱۲۰ ماهه، قسطش ۳ و ۲۰۰', 'aghsat', { mablaghKol: '3840000000' }],
    ['یه هدف ۱۵۰ میلیونی برای ماشین بساز', 'hadaf', { onvan: 'ماشین', meghdar: '150000000' }],
    ['۵ میلیون گذاشتم کنار برای ماشین', 'hadaf-variz', {}],
    ['۲ گرم طلا خریدم ۲۴ میلیون', 'daraei', { meghdar: '2' }],
    ['۱ گرم طلا فروختم ۱۲ میلیون', 'daraei-foroush', { meghdar: '1' }],
    ['برای کافه ماهی ۸۰۰ بودجه بذار', 'transaction-budget', {}],
    ['فردا ساعت ۵ یادم بنداز زنگ بزنم', 'reminder', { title: 'زنگ بزنم' }],
  ] as const;
  await page.goto(newChat);
  for (const [sentence, kind, record] of told) {
    await ask(page, sentence);
    await chat.getByRole('button', { name: 'ثبت کن' }).click();
    // Matching against a list of one also fails when a second record of that kind turns up. The
    // message names the sentence that went wrong, since the loop shares this line.
    await expect.poll(() => world.recordsOf(mobile, kind), { message: sentence }).toMatchObject([record]);
  }

  // What is put right afterwards is no second reminder.
  const [before] = world.recordsOf(mobile, 'reminder');
  await ask(page, 'نه ساعت ۶');
  await chat.getByRole('button', { name: 'ثبت کن' }).click();
  const hour = () => world.recordsOf(mobile, 'reminder').map(({ at }) => Date.parse(`${at}`));
  // From five to six o'clock is 3,600,000 milliseconds. The list must still have one entry, so the
  // reminder was moved and not doubled.
  await expect.poll(hour).toEqual([Date.parse(`${before!.at}`) + 3_600_000]);
});

test('of two things told at once the second comes when the first is decided', async ({ phone }) => {
  const { page } = phone;
  const mobile = '09121110339';
  await phone.signIn(mobile);
  const chat = page.locator('[data-chat]');
  await page.goto(newChat);
  // One sentence, two expenses: the card for the second appears only after the first is confirmed.
  await ask(page, 'میوه ۶۵۰ هزار تومن، سبزی ۹۰ هزار تومن');
  await chat.getByText('۶۵۰٬۰۰۰ تومان').waitFor();
  // A correction of the first does not lose the second.
  await ask(page, 'نه ۶۸۰ هزار تومن بود');
  await chat.getByText('۶۸۰٬۰۰۰ تومان').waitFor();
  await chat.getByRole('button', { name: 'ثبت کن' }).click();
  await chat.getByText('۹۰٬۰۰۰ تومان').waitFor();
  await chat.getByRole('button', { name: 'ثبت کن' }).click();
  const kept = () => world.recordsOf(mobile, 'transaction').map(({ mablagh }) => mablagh);
  // The amounts are text and sort as text, which puts 680000 before 90000.
  await expect.poll(() => kept().toSorted()).toEqual(['680000', '90000']);
});

test('a loan between people opens the form of debts, filled in with what was told', async ({ phone }) => {
  const { page } = phone;
  await phone.signIn('09121110338');
  await page.goto(newChat);
  await ask(page, 'از خواهرم ۵ میلیون قرض گرفتم تا ۲۰ اسفند');
  await page.locator('[data-chat]').getByRole('button', { name: 'ثبت در بدهی و طلب' }).click();
  const form = page.getByRole('dialog');
  // The form fills in after it opens, so the first field is polled; the note can then be read at
  // once.
  await expect.poll(() => form.getByRole('textbox', { name: 'مبلغ' }).inputValue()).toBe('۵٬۰۰۰٬۰۰۰');
  expect(await form.getByRole('textbox', { name: 'یادداشت' }).inputValue()).toBe('خواهرم');
  await form.getByText('۲۰ اسفند').waitFor();
});

test('a question without an answer waits for another try, and nothing is kept of why', async ({ phone }) => {
  const { page } = phone;
  await phone.signIn('09121110336');
  const chat = page.locator('[data-chat]');
  await page.goto(newChat);
  faults.plan({ path: '/assistant/chat', status: 503 });
  await ask(page, 'قسط بعدی کیه؟');
  await chat.getByText('نتوانستم به دستیار وصل شوم').waitFor();
  await page.reload();
  // After the reload only this neutral sentence remains, without the reason that was shown before.
  await chat.getByText('این سؤال هنوز جوابی ندارد.').waitFor();
  // The planned failure has to go before the retry, or the second try would meet it too.
  faults.clear();
  await chat.getByRole('button', { name: 'تلاش مجدد' }).click();
  await chat.getByText('هیچ وام یا قسطی باز نیست.').waitFor();
  await expect.poll(() => chat.getByRole('button', { name: 'تلاش مجدد' }).count()).toBe(0);

  // The line breaks before the first word: the answer then comes in one piece.
  faults.plan({ path: '/assistant/chat/stream', times: 1, breakAfter: 60 });
  await ask(page, 'کدوم چکم زودتر سررسید می‌شه؟');
  await chat.getByText('هیچ چکی ثبت نشده است.').waitFor();
});

test('a second question leaves the first its own answer', async ({ phone }) => {
  const { page } = phone;
  await phone.signIn('09121110337');
  const chat = page.locator('[data-chat]');
  // Only the first stream is held back, for six seconds, so the second question can be answered
  // while the first is still under way.
  faults.plan({ path: '/assistant/chat/stream', times: 1, delayMs: 6000 });
  // As a link in a message does.
  await page.goto('/app/assistant?ask=قسط بعدی کیه؟');
  await chat.getByText('دارم سؤالت را می‌خوانم…').waitFor();
  await page.getByRole('button', { name: 'گفتگوها' }).click();
  await page.getByRole('button', { name: 'گفتگوی جدید' }).click();
  await ask(page, 'کدوم چکم زودتر سررسید می‌شه؟');
  await chat.getByText('هیچ چکی ثبت نشده است.').waitFor();
  // Long after the first answer would have come.
  await page.waitForTimeout(6000);
  // Both the first question and its answer contain this word, so its absence shows that neither
  // slipped into the new conversation.
  expect(await chat.textContent()).not.toContain('قسط');
  await page.getByRole('button', { name: 'گفتگوها' }).click();
  await page.getByRole('button', { name: 'قسط بعدی کیه؟' }).click();
  // The question that was left behind stands in its own conversation without an answer, and gets
  // one by trying again there.
  await chat.getByRole('button', { name: 'تلاش مجدد' }).click();
  await chat.getByText('هیچ وام یا قسطی باز نیست.').waitFor();
  expect(await chat.textContent()).not.toContain('چک');
});

test('what the bank told of already is recorded from its message', async ({ phone }) => {
  const { page } = phone;
  const mobile = '09121110338';
  world.register(mobile);
  const [account] = world.recordsOf(mobile, 'hesab-banki');
  const sender = { name: '', sender: 'BANKX', isActive: true, hesabBankiId: account!.id };
  world.write(mobile, { kind: 'sms-sender', id: newId(), doc: sender });
  // Runs before the page's own scripts at each load, so it has to be added before signing in opens
  // the first page.
  await page.addInitScript(() => localStorage.setItem('varnu.phone.smsAccess', 'granted'));
  await phone.signIn(mobile, newChat);
  await ask(page, '۲۵۰ هزار تومن ناهار خرج کردم');
  // The proposal has to stand there before the bank's message comes, because it is this card that
  // then offers to record from the message.
  await page.getByRole('button', { name: 'ثبت کن', exact: true }).waitFor();
  // The message's 2,500,000 rials are the 250,000 tomans of the sentence. The sender is registered
  // as BANKX and writes as BankX, so letter case must not matter.
  await phone.receive('BankX', 'خرید از رستوران\nمبلغ 2,500,000 ریال\nمانده 9,000,000 ریال\nساعت 10:15');
  await page.getByRole('button', { name: /از پیامک ثبت کن/ }).click();
  await page.getByRole('dialog', { name: 'تراکنش جدید' }).getByRole('button', { name: 'ذخیره' }).click();
  // A single transaction, described by the word from the chat and not by the restaurant in the
  // message.
  await expect.poll(() => world.recordsOf(mobile, 'transaction')).toMatchObject([{ description: 'ناهار' }]);
});
