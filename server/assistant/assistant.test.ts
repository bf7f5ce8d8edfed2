/*
 * Talks to the assistant about a demo household and checks what comes back, from single forms up
 * to the calls over HTTP. Most tests hold a short conversation and look at its last answer, while
 * some call respond or answerTo themselves to set the page, the person or the session. What is
 * expected is often not written out but taken from the advice, the books or the same question
 * asked in full, so it moves with the demo records. Lists of failures are compared with an empty
 * list, which shows all the failing sentences at once.
 */
import { expect, test, vi } from 'vitest';
import { textOf } from '#core/model/json.ts';
import { provideFamily } from '#server/demo/households.ts';
import { booksFor } from '#server/features/advice/advice.ts';
import { householdOf } from '#server/people/household.ts';
import { noteLanguage } from '#server/people/language.ts';
import { addPerson, findPersonByMobile } from '#server/people/people.ts';
import { changeRecords } from '#server/store/changes.ts';
import { listRecords } from '#server/store/records.ts';
import { says } from './asked/checked.ts';
import { answerTo } from './chat.ts';
import type { Asked } from './form.ts';
import { forms } from './forms.ts';
import { likeness } from './likeness.ts';
import { listenTo, nowhere } from './listener.ts';
import { offered } from './offered.ts';
import { tellAs } from './reply.ts';
import { respond } from './respond.ts';
import { Slots, Unclear } from './slots/slots.ts';
import { renewSuggestions, suggestionsBefore } from './suggestions.ts';
import { demoTalk } from './testing.ts';
import { findTurn } from './turns.ts';

const { say, sayWith, basis, world, person } = demoTalk();

test('forms that leave it to each other in a circle have no answer', () => {
  const row = forms.get('spent.sum')!;
  const other: Readonly<Record<string, string>> = { 'x.one': 'x.two', 'x.two': 'x.one' };
  const circle = Object.keys(other).map((form) => [
    form,
    { ...row, tell: ({ answerAs }: Asked) => answerAs(other[form]!) },
  ]);
  // The cast is needed because forms is not typed as a map that can be written to.
  for (const [form, one] of circle as [string, typeof row][]) (forms as Map<string, typeof row>).set(form, one);
  const listener = listenTo(world().server.db, person());
  expect(() => tellAs(listener, 'x.one', new Slots(listener, []))).toThrow(Unclear);
  // The map is shared by the whole module, so the two made-up forms are taken out again for the
  // tests that follow.
  for (const form in other) (forms as Map<string, typeof row>).delete(form);
});
/**
 * The page is left out here, and each call that spreads this adds its own.
 */
const alone = { story: null, choice: null, clarified: null, saved: [] };

test('how alike two questions are', () => {
  const pairs = [
    ['سهام عدالت کی آزاد میشه', 'سهام عدالتم آزاد شده؟', 0.67],
    ['سهام عدالت کی آزاد میشه', 'بیمه ماشینم کی تموم میشه', 0.31],
    ['چقدر', 'چقدر پول دارم', 0.6],
  ] as const;
  // One digit of closeness allows a difference below 0.05, so 0.67 stands for anything from about
  // 0.62 to 0.72.
  for (const [one, other, expected] of pairs) expect(likeness(one, other), one).toBeCloseTo(expected, 1);
});

test('whatever the app itself offers to ask is understood, in three languages', () => {
  const { db } = world().server;
  // The order of the languages has to be that of the texts in each offer, since the index picks
  // the sentence: 0 is Persian, 1 English, 2 Arabic.
  const wrong = (['fa', 'en', 'ar'] as const).flatMap((language, index) => {
    noteLanguage(db, person().id, language);
    return offered.flatMap(({ intent, text, scope = '' }) => {
      // An offer made for one page is asked from that page, as its sentence may not name the
      // subject. Without a scope it is asked from nowhere.
      const page = { ...nowhere, scope };
      const outcome = respond({ db, person: person(), listener: listenTo(db, person(), { page }) }, text[index]!);
      // Only the intent is compared, so the wording and the figures of an answer may change
      // without failing this.
      return outcome.intent === intent ? [] : `${text[index]}: ${outcome.intent} instead of ${intent}`;
    });
  });
  expect(wrong).toEqual([]);
});

test('several questions at once are all answered', () => {
  // The pattern also fixes the order: the spending is told before the installment, with line
  // breaks allowed between them.
  expect(say('چقدر خرج کردم و قسط بعدیم کیه؟').answer.text).toMatch(/خرج[\s\S]*قسط بعدی/);
});

test('figures are those that the pages show', () => {
  // The wanted figures come from the advice and the books themselves, so a change to the demo
  // records needs no change here.
  const { advice } = basis();
  const books = booksFor(householdOf(world().server.db, person()), Date.now());
  const figures = [
    // The wages that come before that are there by then.
    ['تا آخر ماه کم می‌آورم؟', Math.abs(advice.monthEnd + advice.comingThisMonth)],
    ['خالص دارایی من چقدره؟', advice.netWorth],
    ['ماهی چقدر می‌تونم پس‌انداز کنم؟', Math.abs(advice.capacity!)],
    // The account in dollars counts at what it is worth today.
    ['موجودی حساب‌هام', [...books.balances.values()].reduce((sum, rials) => sum + rials, 0)],
  ] as const;
  // The answer's figure loses its sign, so a wanted figure that can be negative needs Math.abs in
  // its row, too. Both are in rials and have to agree exactly.
  for (const [question, rials] of figures) expect(Math.abs(say(question).answer.facts!.rials!), question).toBe(rials);
});

// Each row holds a conversation and the one full question it amounts to. In some the last sentence
// is only a fragment that needs the one before, and in others a single sentence carries excuses or
// stretched letters that must not matter.
test.each([
  [['این ماه چقدر خرج کردم؟', 'هفته پیش چی؟'], 'هفته پیش چقدر خرج کردم؟'],
  [['این ماه چقدر خرج کردم؟', 'رستوران؟'], 'این ماه چقدر خرج رستوران کردم؟'],
  [['ماه پیش چقدر خرج رستوران کردم', 'و کافه؟'], 'ماه پیش چقدر خرج کافه کردم'],
  [['قسط بعدی کیه', 'یخچال چی'], 'قسط بعدی یخچال کیه'],
  [['دلار چنده', 'یورو؟'], 'یورو چنده'],
  [['طلا دارم؟', 'چند می‌ارزه'], 'طلام چند می‌ارزه'],
  [['فردا یادم بنداز برم بانک', 'ساعت ۱۰'], 'فردا ساعت ۱۰ یادم بنداز برم بانک'],
  [['فروردین پارسال چقدر خرج کردیم؟', 'امسال چی؟'], 'فروردین امسال چقدر خرج کردیم؟'],
  [['موجودی حساب حقوق نرگس چقدره؟', 'مال امیر؟'], 'موجودی حساب حقوق امیر چقدره؟'],
  [['how much did I spend last week', 'and on restaurants?'], 'how much did I spend on restaurants last week'],
  [['كم صرفت هذا الشهر', 'والشهر الماضي؟'], 'كم صرفت الشهر الماضي'],
  [['راستش یهو دیدم نمیفهمم، شاید اشتباه کنم ولی این ماه چقدرررر خرج کردیم'], 'این ماه چقدر خرج کردیم'],
  [['متاسفانه یادم نمیاد قسط بعدی یخچال کیه، میترسم دیر بشه'], 'قسط بعدی یخچال کیه'],
  [['sorry to bother you but how much is left in the food budget'], 'how much is left in the food budget'],
])('%s is asked like «%s»', (sentences, whole) => {
  const { answer, readings } = say(...sentences);
  // Being offered several readings does not count as understanding, even if the right one is among
  // them.
  expect(readings).toEqual([]);
  const same = say(whole).answer;
  // Payloads are compared as well, which matters for the reminder: «ساعت ۱۰» has to end up in the
  // proposal and not only in its text. For plain questions both are undefined.
  expect([answer.text, answer.action?.payload]).toEqual([same.text, same.action?.payload]);
});

test('a correction changes the proposal that stands, and nothing else of it', () => {
  const first = 'برای تولد سارا ۸۰۰ هزار تومن کادو خریدم';
  // The amount is taken out, as it is the one member that the correction may change.
  const { amount: _, ...before } = say(first).answer.action!.payload;
  const after = say(first, 'نه ۹۰۰ هزار تومن بود');
  // Without this the second card would stand beside the first, and the purchase could be recorded
  // twice.
  expect(after.replaces).toBeTruthy();
  const { description, categoryId, kind, accountId } = before;
  // Payloads are in rials, so 900 thousand tomans are 9,000,000.
  expect(after.answer.action!.payload).toMatchObject({ amount: 9_000_000, description, categoryId, kind, accountId });
});

test('"that one" is what was found before, and "all" is too much to delete at once', () => {
  // One payment was found before, so "that one" is clear and the deletion can be proposed at once.
  expect(say('آخرین پیتزایی که خوردیم کی بود', 'همون رو حذف کن').answer.action?.type).toBe('delete_transaction');
  // The search found several, so it is asked which of them is meant.
  expect(say('تراکنش اسنپ رو پیدا کن', 'همون رو حذف کن').answer.ask?.options?.length).toBeGreaterThan(1);
  // With no sentence before it, "that one" points at nothing, and nothing is proposed.
  expect(say('همون رو حذف کن').answer.action).toBeUndefined();
  expect(say('همه‌ی تراکنش‌هام رو پاک کن').answer.action).toBeUndefined();
});

test('a reading that was offered and chosen is answered, and the office learns which it was', () => {
  // A thing and a sum without a verb leave open what is to be recorded, so more than one reading
  // is offered.
  const question = 'خیاطی ۲ میلیون';
  const { readings, turnId } = say(question);
  expect(readings.length).toBeGreaterThan(1);
  const { code, preview } = readings.find((one) => one.code === 't.expense')!;
  // The choice names the turn that offered the readings, and the question is sent again along with
  // it.
  const { answer } = sayWith({ choice: { turnId, code } }, question);
  // What was shown in the preview has to be what the card then proposes.
  expect(preview).toContain(answer.action?.summary);
  // The reading is offered under the code t.expense but kept with the turn as record_expense.
  expect(findTurn(world().server.db, person().id, turnId)?.choice).toBe('record_expense');
});

test('on the page of a record it speaks of that record', () => {
  const { db } = world().server;
  // Each pair is a kind of record and the member that holds its name, used as the label of the
  // page.
  for (const [kind, member] of [
    ['chek', 'tarafHesabName'],
    ['aghsat', 'title'],
  ] as const) {
    const texts = listRecords(db, person().id, kind).map(({ id, doc }) => {
      const page = { scope: kind, entityId: id, label: textOf(doc[member]) };
      return sayWith({ page }, 'این را برایم تحلیل کن').answer.text;
    });
    // The same sentence is asked on every record of the kind, so at least three different texts
    // show that the page was heeded.
    expect(new Set(texts).size, texts.join('\n')).toBeGreaterThan(2);
  }
});

test('who has written nothing down yet is neither praised nor warned, and nothing fails', () => {
  const { db } = world().server;
  // A person just added has no records, so every offered question meets empty books. An error
  // thrown by any of them fails the test, too.
  const newcomer = addPerson(db, '09123334455');
  const answers = offered.map(({ text: [question], scope = '' }) => {
    const page = { ...nowhere, scope };
    // The question doubles as the session, which keeps one from being taken as a follow-up to
    // another.
    return answerTo(db, newcomer, { ...alone, page, sessionId: question, question }).answer.text;
  });
  // The pattern holds phrases of comfort and of warning, such as "everything is fine", that empty
  // books give no ground for.
  expect(answers.filter((text) => /کم نمی‌آوری|همه‌چیز خوب|تمام شده/.test(text))).toEqual([]);
});

test('the calls that carry it: events, notes, and feedback that hands over only what was meant to be', async () => {
  const device = await world().device(person().mobile, 'fa');
  // Injected directly, because the stream comes back as raw text.
  const { payload } = await world().app.inject({
    method: 'POST',
    url: '/api/v1/assistant/chat/stream',
    headers: device.headers,
    payload: { question: 'موجودی حساب‌هام', sessionId: 'a' },
  });
  // Events are parted by a blank line, and a piece that names no event is counted as delta. Others
  // may occur as well, in whatever order.
  expect(payload.split('\n\n').map((event) => /^event: (\w+)/.exec(event)?.[1] ?? 'delta')).toEqual(
    expect.arrayContaining(['meta', 'tool', 'delta', 'done']),
  );
  const answer = (await device.send('/assistant/chat', { question: 'یادت باشه من گیاهخوارم' })).data;
  expect(answer).toMatchObject({ state: 'ok', noModel: true });
  // The note keeps what is to be remembered, without the "یادت باشه" that asked for it.
  const [note] = (await device.send('/assistant/memory/facts')).data;
  expect(note).toMatchObject({ content: 'من گیاهخوارم' });
  await device.send(`/assistant/memory/facts/delete/${note.id}`, {});
  expect((await device.send('/assistant/memory/facts')).data).toEqual([]);

  const { sql } = world().server.db;
  // The question and the answer are sent with each rating, so whether they are kept is decided by
  // the server.
  const rate = (more: object) =>
    device.send('/assistant/feedback', { turnId: answer.turnId, rating: -1, question: 'q', answer: 'a', ...more });
  const kept = () => sql.get`SELECT question, answer, reasons FROM assistantFeedback WHERE turnId = ${answer.turnId}`;
  // Without a reason the rating is stored, but the texts are left empty. With one, as below, both
  // are kept.
  await rate({ reasons: [] });
  expect(kept()).toMatchObject({ question: '', answer: '' });
  await rate({ reasons: ['numbers'] });
  expect(kept()).toMatchObject({ question: 'q', answer: 'a', reasons: '["numbers"]' });
});

test('whoever writes instead of choosing answers the card, changes the subject or lets it be', async () => {
  const device = await world().device(person().mobile, 'fa');
  // The sentence goes in as the written reply to the card, and typed as the question of the same
  // call. They differ only where a third party's wording is needed.
  const after = async (sentence: string, typed = sentence) => {
    // A new session for each case keeps the open card of one from reaching the next.
    const asked = { sessionId: crypto.randomUUID(), question: '۵۰۰ هزار تومن ریختم به پس‌انداز' };
    const { clarify } = (await device.send('/assistant/chat', asked)).data;
    // Chosen stays empty, because the person wrote something instead of picking an option.
    const answers = [{ word: clarify.questions[0].word, chosen: [], text: sentence }];
    const clarifyReply = { id: clarify.id, answers };
    return (await device.send('/assistant/chat', { ...asked, question: typed, clarifyReply })).data;
  };
  expect((await after('خرج خانه', 'منظورم خرج خانه است')).action).toMatchObject({ type: 'create_transfer' });
  // A question of its own is answered as such, and the transfer is not pursued.
  expect((await after('این ماه چقدر خرج کردم؟')).answer).toMatch(/تومان خرج شد/);
  expect((await after('بی‌خیال')).answer).toMatch(/^باشد/);
});

test('a suggestion stands while the books say so, and then tells what became of it', () => {
  const { db } = world().server;
  // The cursor lies above every real one, so the list starts at its beginning.
  const entries = () => suggestionsBefore(db, person().id, Number.MAX_SAFE_INTEGER, 100).items;
  const statusOf = (kind: string) => entries().flatMap(({ action, status }) => (action.id === kind ? [status] : []));
  noteLanguage(db, person().id, 'fa');
  renewSuggestions(db, person());
  // Renewed twice on purpose: the month's story still has to be there once, as the next line
  // checks.
  renewSuggestions(db, person());
  expect(statusOf('month.story')).toEqual(['open']);
  expect(statusOf('goal.off_track')).toContain('open');
  // What the app offers to ask about it is understood.
  const questions = entries().flatMap(({ action }) => textOf(action.ask) || []);
  // Guards the check below, which would pass on an empty list.
  expect(questions.length).toBeGreaterThan(3);
  const listener = listenTo(db, person());
  const unclear = questions.filter((question) => !respond({ db, person: person(), listener }, question).answer);
  expect(unclear).toEqual([]);

  // A null doc removes the record, so no goal is left that could be off track.
  const goals = listRecords(db, person().id, 'hadaf').map(({ id }) => ({ kind: 'hadaf', id, doc: null }));
  db.transaction(() => changeRecords(db, person().id, goals));
  // Looks at the books 31 days later, when last month's story is out of date. Suggestions about
  // goals are done, since their cause is gone, while the story has merely expired.
  renewSuggestions(db, person(), Date.now() + 31 * 86_400_000);
  expect(new Set(statusOf('goal.off_track'))).toEqual(new Set(['done']));
  expect(statusOf('month.story')).toContain('expired');

  // A page of one and the page after its cursor have to add up to the whole list, with no entry
  // lost or told twice at the seam.
  const first = suggestionsBefore(db, person().id, Number.MAX_SAFE_INTEGER, 1);
  const next = suggestionsBefore(db, person().id, Number(first.nextCursor), 100);
  expect([...first.items, ...next.items]).toEqual(entries());
});

/** Days on which a week, a month, a season or the year begins or ends. On each of them the household has lived on until then. */
test.each([
  [
    '2027-01-21T10:00',
    [
      ['آخر هفته چقدر خرج کردیم؟', '1 بهمن تا 2 بهمن'],
      ['۳۱ام یادم بنداز اجاره بدم', '30 بهمن 1405'],
      ['امروز یادم بنداز به مامان زنگ بزنم', '1 بهمن 1405، 11:00'],
    ],
  ],
  ['2027-03-20T11:30', [['آخر ماه یادم بنداز اجاره بدم', '29 اسفند 1405، 12:00']]],
  [
    '2027-03-21T10:00',
    [
      ['این فصل چقدر خرج کردیم؟', 'بهار'],
      ['فصل پیش چقدر خرج کردیم؟', 'زمستان پارسال'],
      ['از ۲۰ اسفند تا ۵ فروردین چقدر خرج کردیم؟', '20 اسفند 1405 تا 5 فروردین'],
      ['بودجه‌ی ماه پیش رو رعایت کردیم؟', 'ماه گذشته'],
    ],
  ],
] as const)('times are right on %s', (at, asked) => {
  // The clock has to move before the household is provided, so that its records reach up to that
  // day.
  vi.setSystemTime(new Date(`${at}:00+03:30`));
  const { db } = world().server;
  const household = findPersonByMobile(db, provideFamily(db))!;
  const wrong = asked.flatMap(([question, wanted]) => {
    const typed = { ...alone, page: nowhere, sessionId: question, question };
    const { answer } = answerTo(db, household, typed);
    // The fields of the card are read along with the text, as the day of a reminder may stand only
    // there. On the 1st of Bahman "the 31st" has to become the 30th, the last day of that month.
    const told = [answer.text, ...(answer.action?.fields ?? []).map(({ value }) => value)].join('\n');
    return says(told, wanted) ? [] : `${question}: ${told}`;
  });
  expect(wrong).toEqual([]);
});
