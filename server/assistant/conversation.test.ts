// What goes on from the last answer, from a page, or from nothing at all.
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { toLatinDigits } from '#core/model/format.ts';
import { provideFamily } from '#server/demo/households.ts';
import { addPerson, findPersonByMobile, type Person } from '#server/people/people.ts';
import { listRecords } from '#server/store/records.ts';
import { startServer } from '#server/testing.ts';
import { type Asked, answerQuestion } from './ask.ts';
import { offered } from './offered.ts';

/**
 * Set once in beforeAll and shared by the tests below; none of them confirms a proposal, so what
 * one test proposes is not written down for the next.
 */
let world: Awaited<ReturnType<typeof startServer>>;
let person: Person;
beforeAll(async () => {
  // What the household has, and so what is told of it, depends on the day.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-01-01T12:00:00+03:30') });
  // The clock has to stand still before the server starts and the family is provided, or their
  // records would be dated by the real day. Only Date is faked, so timers that start-up may wait
  // for still run.
  world = await startServer();
  person = findPersonByMobile(world.server.db, provideFamily(world.server.db))!;
});
afterAll(async () => {
  // The real clock comes back before the server closes.
  vi.useRealTimers();
  await world.app.close();
});

/**
 * No page is open: the subject of a question asked from nowhere in particular.
 */
const nowhere = { scope: '', entityId: '', label: '' };
let conversations = 0;

/** The answer to the last of several sentences in one conversation. */
function say(sentences: readonly string[], more: Partial<Asked> = {}) {
  // The counter goes up once per call, not once per sentence. So the sentences of one call share a
  // session and can go on from each other, while two calls in one test never hear each other.
  const asked = { sessionId: String(++conversations), subject: nowhere, story: null, choice: null, clarified: null };
  // The sentences are answered in order, since a later one is understood from the turn before it.
  // The question is spread in last, so what a test passes in `more` can change the subject but not
  // the sentence.
  const given = sentences.map((question) => answerQuestion(world.server.db, person, { ...asked, ...more, question }));
  return given.at(-1)!;
}

// A row holds a conversation and the one full sentence that its end amounts to. Both go through
// the same code and their texts are compared, so no figure of the demo family is fixed here.
test.each([
  [['این ماه چقدر خرج کردم؟', 'هفته پیش چی؟'], 'هفته پیش چقدر خرج کردم؟'],
  [['این ماه چقدر خرج کردم؟', 'رستوران؟'], 'این ماه چقدر خرج رستوران کردم؟'],
  [['ماه پیش چقدر خرج رستوران کردم', 'و کافه؟'], 'ماه پیش چقدر خرج کافه کردم'],
  [['ماه پیش چقدر خرج رستوران کردم', 'چند بار؟'], 'ماه پیش چند بار رستوران رفتم'],
  [['قسط بعدی کیه', 'یخچال چی'], 'قسط بعدی یخچال کیه'],
  [['دلار چنده', 'یورو؟'], 'یورو چنده'],
  [['طلا دارم؟', 'چند می‌ارزه'], 'طلام چند می‌ارزه'],
  [['فردا یادم بنداز برم بانک', 'ساعت ۱۰'], 'فردا ساعت ۱۰ یادم بنداز برم بانک'],
  [['شنبه یادم بنداز برم بانک', 'نه یکشنبه'], 'یکشنبه یادم بنداز برم بانک'],
  [['فروردین پارسال چقدر خرج کردیم؟', 'امسال چی؟'], 'فروردین امسال چقدر خرج کردیم؟'],
  [['چند قسط از یخچال مونده؟', 'روی هم چقدر میشه؟'], 'چقدر از یخچال مونده؟'],
  [['موجودی حساب حقوق نرگس چقدره؟', 'مال امیر؟'], 'موجودی حساب حقوق امیر چقدره؟'],
  [['دلار چنده', 'دلارهای خودمون چقدر میشه؟'], 'دلارهای ما چقدر می‌ارزه؟'],
  [['how much did I spend last week', 'and on restaurants?'], 'how much did I spend on restaurants last week'],
  [['كم صرفت هذا الشهر', 'والشهر الماضي؟'], 'كم صرفت الشهر الماضي'],
])('%s is asked like «%s»', (sentences, whole) => {
  const { answer, readings } = say(sentences);
  // Readings are the meanings a person may choose among; an empty list says that the short
  // sentence was understood in one way only.
  expect(readings).toEqual([]);
  expect(answer.text).toBe(say([whole]).answer.text);
});

// Small talk, slips of the pen and formal phrases around a question must not change its answer.
// The plain question on the right is asked in a conversation of its own.
test.each([
  ['راستش یهو دیدم نمیفهمم، شاید اشتباه کنم ولی این ماه چقدرررر خرج کردیم', 'این ماه چقدر خرج کردیم'],
  ['دیشب خوابم نمیبرد همش فکر میکردم این ماه چقدر خرج کردیم', 'این ماه چقدر خرج کردیم'],
  ['متاسفانه یادم نمیاد قسط بعدی یخچال کیه، میترسم دیر بشه', 'قسط بعدی یخچال کیه'],
  ['اینجانب مایلم مطلع شوم موجودی حساب ملت چقدر است', 'موجودی حساب ملت چقدر است'],
  ['بنزین امسال چقدر پیاده شدیم، دود شد رفت', 'بنزین امسال چقدر خرج کردیم'],
  ['how mcuh did we spend on groceires last moth', 'how much did we spend on groceries last month'],
  ['sorry to bother you but how much is left in the food budget', 'how much is left in the food budget'],
  ['honestly I have no idea, how much did we spend on bread this month', 'how much did we spend on bread this month'],
  ['صراحة ما أدري كم صرفنا على الخبز هذا الشهر', 'كم صرفنا على الخبز هذا الشهر'],
])('%s asks no more than «%s»', (told, plain) => {
  const { answer, readings } = say([told]);
  expect(readings).toEqual([]);
  expect(answer.text).toBe(say([plain]).answer.text);
});

test('a correction changes the proposal that stands, and nothing else of it', () => {
  const first = 'برای تولد سارا ۸۰۰ هزار تومن کادو خریدم';
  // Taken from a conversation with the first sentence alone, so that description and category can
  // be compared with what they were before the correction.
  const before = say([first]).answer.action!.payload;
  const after = say([first, 'نه ۹۰۰ هزار تومن بود']);
  // The payload is in rials, ten to the Toman: 900 thousand Toman become 9,000,000. The second
  // turn also has to name the one whose card it replaces.
  expect(after.replaces).toBeTruthy();
  expect(after.answer.action!.payload).toMatchObject({
    amount: 9_000_000,
    description: before.description,
    categoryId: before.categoryId,
  });
});

test('what was proposed and given up is not deleted elsewhere', () => {
  // The cinema expense is only a proposal here, so "delete it" gives it up. After a question about
  // the last cinema visit, the same words mean a recorded payment and propose to delete that.
  expect(say(['سینما ۶۰۰ تومن', 'حذفش کن']).answer.action).toBeUndefined();
  expect(say(['سینما آخرین بار چند بود', 'حذفش کن']).answer.action?.type).toBe('delete_transaction');
});

test('"300 less" puts the balance right by that much, and a cheque that came is marked as cashed', () => {
  // Takes the digits and separators right before the word for Toman; the lookahead leaves the word
  // itself out.
  const [now = ''] = /[\d۰-۹٬]+(?= تومان)/u.exec(say(['موجودی حساب خرج خانه چقدره']).answer.text) ?? [];
  const less = say(['موجودی حساب خرج خانه چقدره', '۱۰۰ تومن کمه، درستش کن']).answer.text;
  // Drops whatever is no digit, a minus sign as well, so the text handed in may hold one number
  // only. With 40,000 in the account, 100,000 less is shown as 60,000 below nothing, which is why
  // the absolute value is compared.
  const rialsOf = (text: string) => Number(toLatinDigits(text).replace(/\D/g, ''));
  // A purse that holds less falls below nothing.
  expect(rialsOf(less.split('بزن').at(-1)!)).toBe(Math.abs(rialsOf(now) - 100_000));
  expect(say(['چک مینا کیه؟', 'آره پاس شد، ثبتش کن']).answer.links?.[0]?.route).toMatch(/^\/app\/chek\/.+pay=1/);
});

test.each(['این ماه چقدر خرج کردم؟', 'قسط بعدی کیه', 'وضع مالیم چطوره', 'موجودیم چقدره'])(
  '"more detail" after «%s» tells more than that',
  (question) => {
    // The same question is asked twice, once with the follow-up and once alone, and the two
    // answers must differ.
    const more = say([question, 'جزئیات بیشتر']);
    expect(more.readings).toEqual([]);
    expect(more.answer.text).not.toBe(say([question]).answer.text);
  },
);

test('on the page of a record it speaks of that record', () => {
  const { db } = world.server;
  for (const [kind, scope] of [
    ['chek', 'chek'],
    ['aghsat', 'aghsat'],
  ] as const) {
    // The label and the sentence are the same for all records of a kind, so only the entity id can
    // make the answers differ.
    const texts = listRecords(db, person.id, kind).map(({ id }) => {
      const subject = { scope, entityId: id, label: 'این' };
      return say(['«این» را برایم تحلیل کن'], { subject }).answer.text;
    });
    // With fewer than three records the next line could not hold. The texts are passed along there
    // to be shown if too many are alike.
    expect(texts.length).toBeGreaterThan(2);
    expect(new Set(texts).size, texts.join('\n')).toBeGreaterThan(2);
  }
  // A question about all cheques is not narrowed to the one whose page is open: it gets the same
  // answer as from nowhere.
  const [last] = listRecords(db, person.id, 'chek');
  const subject = { scope: 'chek', entityId: last!.id, label: 'این' };
  const first = 'کدوم چکم زودتر سررسید می‌شه؟';
  expect(say([first], { subject }).answer.text).toBe(say([first]).answer.text);
});

test('who has written nothing down yet is neither praised nor warned, and nothing fails', () => {
  const { db } = world.server;
  const newcomer = addPerson(db, '09123334455');
  const asked = { sessionId: 'new', story: null, choice: null, clarified: null };
  // Takes the first wording of what the app offers and the page it belongs to. One session serves
  // them all, so a question also has to bear the turns before it.
  const answers = offered.map(({ text: [question], scope = '' }) => {
    const subject = { ...nowhere, scope };
    return answerQuestion(db, newcomer, { ...asked, question, subject }).answer.text;
  });
  // These phrases say that money will suffice, that all is well or that something is used up,
  // which nobody can know without records. Filtering instead of counting shows the offending texts
  // when it fails.
  expect(answers.filter((text) => /کم نمی‌آوری|همه‌چیز خوب|تمام شده/.test(text))).toEqual([]);
});
