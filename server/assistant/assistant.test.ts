import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { textOf } from '#core/model/json.ts';
import { provideFamily } from '#server/demo/households.ts';
import { adviceFor, booksFor } from '#server/features/advice/advice.ts';
import { basisOf } from '#server/features/plan/basis.ts';
import { factsName } from '#server/people/facts.ts';
import { householdOf } from '#server/people/household.ts';
import { noteLanguage } from '#server/people/language.ts';
import { findPersonByMobile, type Person } from '#server/people/people.ts';
import { changeRecords } from '#server/store/changes.ts';
import { listRecords } from '#server/store/records.ts';
import { writeSetting } from '#server/store/settings.ts';
import { startServer } from '#server/testing.ts';
import { type Asked, answerQuestion } from './ask.ts';
import { exampleNames, examples } from './examples.ts';
import { likeness } from './likeness.ts';
import { offered } from './offered.ts';
import { renewSuggestions, suggestionsBefore } from './suggestions.ts';
import { findTurn } from './turns.ts';
import { listenTo, understand } from './understand.ts';
import { wordsOf } from './words/spelling.ts';
import { timesIn } from './words/times.ts';

let world: Awaited<ReturnType<typeof startServer>>;
let person: Person;
let mobile: string;
/** What the household has, and so what is told of it, depends on the day. */
const today = new Date('2027-01-01T12:00:00+03:30');
beforeAll(async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: today });
  world = await startServer();
  mobile = provideFamily(world.server.db);
  person = findPersonByMobile(world.server.db, mobile)!;
});
afterAll(async () => {
  vi.useRealTimers();
  await world.app.close();
});

const nothing = { scope: '', entityId: '', label: '' };
function ask(question: string, more: Partial<Asked> = {}) {
  const { db } = world.server;
  const asked = { question, sessionId: 's', subject: nothing, story: null, choice: null, clarified: null, ...more };
  const given = answerQuestion(db, person, asked);
  const turn = findTurn(db, person.id, given.turnId)!;
  return { ...given, turn, isAnswered: given.readings.length === 0 && !given.answer.choose };
}

test('how alike two questions are', () => {
  const pairs = [
    ['سهام عدالت کی آزاد میشه', 'سهام عدالتم آزاد شده؟', 0.67],
    ['سهام عدالت کی آزاد میشه', 'بیمه ماشینم کی تموم میشه', 0.31],
    ['چقدر', 'چقدر پول دارم', 0.6],
  ] as const;
  for (const [one, other, expected] of pairs) expect(likeness(one, other), one).toBeCloseTo(expected, 1);
});

/** These go on from what was found before. */
const aboutTheLast = new Set(['delete', 'similar', 'more']);

test('whatever the app itself offers to ask is understood, in three languages', () => {
  for (const [index, language] of (['fa', 'en', 'ar'] as const).entries()) {
    noteLanguage(world.server.db, person.id, language);
    for (const { intent, text, scope = '' } of offered) {
      const { turn, readings } = ask(text[index]!, { subject: { ...nothing, scope }, sessionId: language });
      expect(turn.intent, text[index]).toBe(intent);
      if (!aboutTheLast.has(intent)) expect(readings, text[index]).toEqual([]);
    }
  }
  noteLanguage(world.server.db, person.id, 'fa');
});

test('the sentences that it gives as examples are understood, and name what the household has', () => {
  const { db } = world.server;
  for (const language of ['fa', 'en', 'ar'] as const) {
    noteLanguage(db, person.id, language);
    const basis = basisOf(db, person);
    for (const [intent, example] of Object.entries(examples)) {
      const sentence = example(basis.t, exampleNames(basis))!;
      const { turn, answer } = ask(sentence, { sessionId: language });
      expect([turn.intent, !!answer.action], sentence).toEqual([intent, true]);
    }
  }
  noteLanguage(db, person.id, 'fa');
  expect(examples.transfer!(basisOf(db, person).t, { accounts: ['a'], goals: [] })).toBeUndefined();
});

test('several questions at once are all answered', () => {
  const { answer } = ask('چقدر خرج کردم و قسط بعدیم کیه؟');
  expect(answer.text).toMatch(/خرج کردی[\s\S]*قسط بعدی/);
});

test('figures are those that the pages show', () => {
  const { db } = world.server;
  const { money, advice } = basisOf(db, person);
  // The wages that come before that are there by then.
  const left = advice.monthEnd + advice.comingThisMonth;
  const same = adviceFor(householdOf(db, person), Date.now());
  const figures = [
    ['تا آخر ماه کم می‌آورم؟', Math.abs(left)],
    ['خالص دارایی من چقدره؟', same.netWorth],
    ['ماهی چقدر می‌تونم پس‌انداز کنم؟', Math.abs(same.capacity!)],
    // The account in dollars counts at what it is worth today.
    [
      'موجودی حساب‌هام',
      [...booksFor(householdOf(db, person), Date.now()).balances.values()].reduce((sum, rials) => sum + rials, 0),
    ],
  ] as const;
  for (const [question, rials] of figures) expect(ask(question).answer.text, question).toContain(money.ofRials(rials));
});

test('what is proposed carries the amount in rials, whatever it was said in', () => {
  const amounts = [
    ['۲۵۰ هزار تومن ناهار خرج کردم', 2_500_000],
    ['۳۰۰ تومن نون خریدم', 3_000_000],
    ['۴۵۰۰۰۰ ریال آب میوه خریدم', 450_000],
    ['یه میلیون و نیم دادم لباس', 15_000_000],
    ['۲ میلیون و ۵۰۰ هزار تومان اجاره دادم', 25_000_000],
    ['۱٫۵ میلیون تومان کفش خریدم', 15_000_000],
    ['۱ میلیون و ۲۰۰ گوشت خریدم', 12_000_000],
    ['یک میلیون و دویست گوشت خریدم', 12_000_000],
    ['۵۰۰ هزارتومان اینترنت خریدم', 5_000_000],
    ['هدف سفر کیش رو ۱۰۰ میلیون کن', 1_000_000_000],
    ['برای رستوران ماهی ۲ میلیون بودجه بذار', 20_000_000],
    ['ناهار سیصد و ۸۰ هزار تومن شد', 3_800_000],
  ] as const;
  for (const [question, amount] of amounts) expect(ask(question).answer.action?.payload.amount, question).toBe(amount);
  expect(ask('۲۰ دلار خرج کردم').answer.action).toBeUndefined();

  // Shoes for two thousand toman there are none. Medicine costs more than fifteen thousand and less than as many millions.
  expect(ask('۲ تومن کفش خریدم').answer.action?.payload.amount).toBe(20_000_000);
  const unclear = ask('۱۵ تومن دارو خریدم');
  const [thousands] = unclear.answer.choose!.options;
  const clarified = { turnId: unclear.turnId, key: thousands!.id };
  const medicine = { amount: 150_000, description: 'دارو' };
  expect(ask('منظورم ۱۵ هزار تومان است', { clarified }).answer.action?.payload).toMatchObject(medicine);
  const written = { turnId: unclear.turnId, key: '', text: '۱۵ هزار' };
  expect(ask('۱۵ هزار', { clarified: written }).answer.action?.payload).toMatchObject(medicine);
  const between = (question: string) => ask(question).answer.action!.payload;
  const one = between('۵ میلیون از خرج خانه به پس‌انداز انتقال بده');
  const same = between('به پس‌انداز ۵ میلیون از خرج خانه انتقال بده');
  expect(same).toMatchObject({ accountId: one.accountId, toAccountId: one.toAccountId });
});

test('it is told which way the money went', () => {
  const told = [
    ['به شاگردم ۳ میلیون حقوق دادم', 'hazine'],
    ['داروی فشار گرفتم ۲۰۰ هزار تومن', 'hazine'],
    ['از مامانم ۵۰۰ هزار تومن گرفتم', 'daramad'],
    ['حقوقم رو ریختن ۴۶ میلیون', 'daramad'],
    ['sold my old phone for 9 million toman', 'daramad'],
    ['حصلت على هدية مليون تومان', 'daramad'],
  ] as const;
  for (const [question, kind] of told) expect(ask(question).answer.action?.payload.kind, question).toBe(kind);
});

test('a reminder comes on the day that was said, and never in the past', () => {
  // A Thursday evening, 10 Dey 1405.
  vi.setSystemTime(new Date(2026, 11, 31, 21));
  onTestFinished(() => void vi.setSystemTime(today));
  const said = [
    ['یادم بنداز ساعت ۸ قرص بخورم', 'قرص بخورم', new Date(2027, 0, 1, 8)],
    ['لطفا یادم بنداز شنبه ساعت ده نوبت دکتر دارم', 'نوبت دکتر دارم', new Date(2027, 0, 2, 10)],
    ['فردا بعد از ظهر یادم بنداز زنگ بزنم', 'زنگ بزنم', new Date(2027, 0, 1, 17)],
    ['remind me to call mom', 'call mom', new Date(2027, 0, 1, 9)],
    ['remind me in 3 days to pay the internet', 'pay the internet', new Date(2027, 0, 3, 9)],
    ['یادم بنداز دو هفته دیگه لباس بگیرم', 'لباس بگیرم', new Date(2027, 0, 14, 9)],
    ['یادم بنداز اول ماه اجاره رو بدم', 'اجاره رو بدم', new Date(2027, 0, 21, 9)],
    ['remind me to pay rent on the 15th', 'pay rent', new Date(2027, 0, 5, 9)],
  ] as const;
  for (const [question, title, at] of said) {
    expect(ask(question).answer.action?.payload, question).toMatchObject({ title, at: at.toISOString() });
  }
  for (const open of ['یادم بنداز هر روز ساعت ۸ قرص بخورم', 'یادم بنداز ۲ روز قبل از چک']) {
    expect(ask(open).answer.action, open).toBeUndefined();
  }
});

test('the Arabic "I have" is no month', () => {
  const now = +new Date(2026, 5, 1);
  const timeOf = (text: string) => timesIn(wordsOf(text), now, 'ar')[0]?.period;
  expect(timeOf('كم لدي من المال')).toBeUndefined();
  expect(timeOf('كم صرفت في دي')?.kind).toBe('month');
});

test('dollars lie on accounts', () => {
  expect(ask('چقدر دلار دارم').answer.text).toContain('دلارهای سفر');
});

test('"that one" is what was found before; of several the right one is asked for', () => {
  const found = ask('تراکنش اسنپ رو پیدا کن', { sessionId: 'delete' });
  const that = ask('همون رو حذف کن', { sessionId: 'delete' });
  expect(that.answer.action).toMatchObject({ type: 'delete_transaction', payload: { id: found.answer.about![0] } });
  expect(ask('همون رو حذف کن', { sessionId: 'another' }).answer.action).toBeUndefined();

  const which = ask('خرید اسنپ رو ۳۰۰ تومن کن', { sessionId: 'edit' });
  const { id } = which.answer.choose!.options[1]!;
  const clarified = { turnId: which.turnId, key: id };
  const chosen = ask('منظورم آن است', { sessionId: 'edit', clarified });
  expect(chosen.answer.action).toMatchObject({ type: 'edit_transaction', payload: { id, amount: 3_000_000 } });
  expect(ask('همه‌ی تراکنش‌هام رو پاک کن').answer.action).toBeUndefined();
});

test('a reading that was offered and chosen answers the question, or says what is missing', () => {
  const later = ask('موجودی دیروز');
  const now = ask('موجودی حساب‌هایم چقدر است؟', { choice: { turnId: later.turnId, code: 'balances' } });
  expect(now.answer.text).toContain('روی هم');
  const bare = ask('۳۰۰ هزار تومن');
  const how = ask('مبلغ یک تراکنش را عوض کن', { choice: { turnId: bare.turnId, code: 'budget' } });
  expect(how.answer).toMatchObject({ text: expect.stringContaining('مثلاً') });

  const { readings, turnId } = ask('چرا قسط دارم');
  expect(readings.map(({ code }) => code)).toContain('next_installment');
  const { answer } = ask('قسط بعدی‌ام کی است؟', { choice: { turnId, code: 'next_installment' } });
  expect(answer.text).toContain('قسط بعدی');
  expect(findTurn(world.server.db, person.id, turnId)).toMatchObject({ choice: 'next_installment' });
});

test('the calls that carry it: events, quota, notes, and feedback that hands over only what was meant to be', async () => {
  const device = await world.device(mobile, 'fa');
  const { payload } = await world.app.inject({
    method: 'POST',
    url: '/api/v1/assistant/chat/stream',
    headers: device.headers,
    payload: { question: 'موجودی حساب‌هام', sessionId: 'a' },
  });
  expect(payload.split('\n\n').map((event) => /^event: (\w+)/.exec(event)?.[1] ?? 'delta')).toEqual(
    expect.arrayContaining(['meta', 'tool', 'delta', 'done']),
  );
  const answer = (await device.send('/assistant/chat', { question: 'یادت باشه من گیاهخوارم' })).data;
  expect(answer).toMatchObject({ state: 'ok', noModel: true });
  const [note] = (await device.send('/assistant/memory/facts')).data;
  expect(note).toMatchObject({ content: 'من گیاهخوارم' });
  await device.send(`/assistant/memory/facts/delete/${note.id}`, {});
  expect((await device.send('/assistant/memory/facts')).data).toEqual([]);

  const { sql } = world.server.db;
  const rate = (more: object) =>
    device.send('/assistant/feedback', { turnId: answer.turnId, rating: -1, question: 'q', answer: 'a', ...more });
  const kept = () => sql.get`SELECT question, answer, reasons FROM assistantFeedback WHERE turnId = ${answer.turnId}`;
  await rate({ reasons: [] });
  expect(kept()).toMatchObject({ question: '', answer: '' });
  await rate({ reasons: ['numbers'] });
  expect(kept()).toMatchObject({ question: 'q', answer: 'a', reasons: '["numbers"]' });
});

test('a suggestion stands while the books say so, and then tells what became of it', async () => {
  const { db } = world.server;
  const entries = () => suggestionsBefore(db, person.id, Number.MAX_SAFE_INTEGER, 100).items;
  const statusOf = (kind: string) => entries().flatMap(({ action, status }) => (action.id === kind ? [status] : []));
  renewSuggestions(db, person);
  renewSuggestions(db, person);
  expect(statusOf('month.story')).toEqual(['open']);
  const behind = statusOf('goal.off_track');
  expect(behind).toContain('open');
  // What the app offers to ask about it is understood.
  const questions = entries().flatMap(({ action }) => textOf(action.ask) || []);
  expect(questions.length).toBeGreaterThan(3);
  const unclear = questions.filter((question) => !understand(db, listenTo(db, person), question).answer);
  expect(unclear).toEqual([]);

  const goals = listRecords(db, person.id, 'hadaf').map(({ id }) => ({ kind: 'hadaf', id, doc: null }));
  db.transaction(() => changeRecords(db, person.id, goals));
  renewSuggestions(db, person, Date.now() + 31 * 86_400_000);
  expect(new Set(statusOf('goal.off_track'))).toEqual(new Set(['done']));
  expect(statusOf('month.story')).toContain('expired');

  const first = suggestionsBefore(db, person.id, Number.MAX_SAFE_INTEGER, 1);
  const next = suggestionsBefore(db, person.id, Number(first.nextCursor), 100);
  expect([...first.items, ...next.items]).toEqual(entries());
});

test('an average says what it is for each of the family, and advice names what it rests on', () => {
  const { db } = world.server;
  const average = () => ask('میانگین خرج ماهانه‌ام چقدر است؟').answer.text;
  expect(average()).not.toContain('نفرتان');
  writeSetting(db, person.id, factsName, { household_size: { value: 4 } });
  expect(average()).toMatch(/یعنی برای هر یک از ۴ نفرتان [۰-۹٬]+ تومان/);
  const { count, refs } = ask('چطوری کمتر خرج کنم').answer.advice!.evidence!;
  expect(count).toBeGreaterThanOrEqual(refs.length);
  expect(listRecords(db, person.id, 'transaction').some(({ id }) => id === refs[0])).toBe(true);
});
