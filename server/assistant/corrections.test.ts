/*
 * Plays short conversations in which something is told and the next sentence corrects it, adds to
 * it, drops it or starts something new. The result is read from the last answer: the action is the
 * card that waits for a yes, and `replaces` is set where that turn takes the place of an earlier
 * one. Where no card shows what was understood, the stored turn is looked up by its id and its
 * form compared. Sums on a card are shown in Toman, while payloads hold rials, ten times as many.
 */
import { expect, test } from 'vitest';
import { toLatinDigits } from '#core/model/format.ts';
import { demoTalk } from './testing.ts';
import { findTurn } from './turns.ts';

/**
 * `world` and `person` are functions and are called only inside the tests, not while the rows are
 * put together.
 */
const { say, world, person } = demoTalk();

// On Friday, 11 Dey
test.each([
  [
    ['دیروز نون بربری ۴۵', 'نه ۵۵', 'با کارت ملی'],
    ['۵۵٬۰۰۰ تومان', 'نون بربری', 'خرج خانه', '۱۰ دی ۱۴۰۵'],
  ],
  [
    ['taxi 90', 'cash', 'it was yesterday'],
    ['90,000 Toman', 'taxi', 'Cash', '10 Dey 1405'],
  ],
  [
    ['کتاب ۷۵۰ هزار با کارت', 'تاریخ پرداخت نهم دی‌ماه بوده است.'],
    ['۷۵۰٬۰۰۰ تومان', 'کتاب', '۹ دی ۱۴۰۵'],
  ],
  [
    ['تاكسي ٨٠', '٩٠ مو ٨٠'],
    ['٩٠٬٠٠٠ تومان', 'تاكسي'],
  ],
  [
    ['put 5 million from savings on the house account', 'The amount should read 5,500,000.'],
    ['5,500,000 Toman', 'پس‌انداز', 'خرج خانه'],
  ],
  [
    ['Issued a cheque for 15 million to the carpet shop, due 20 Bahman.', 'Correction: it is due 25 Bahman.'],
    ['15,000,000 Toman', 'carpet shop', '25 Bahman 1405'],
  ],
  [
    ['I bought 100 dollars, price was 15 million', 'no, 200 dollars, 30 million'],
    ['30,000,000 Toman', '200 units'],
  ],
  [
    ['اشتريت ١٠٠ دولار بـ ١٥ مليون', 'لا، ٢٠٠ دولار بثلاثين مليون'],
    ['٣٠٬٠٠٠٬٠٠٠ تومان', '٢٠٠ وحدة'],
  ],
  // What nobody said stays as it was shown.
  [
    ['got paid 46.2m', 'no, 42.6'],
    ['42,600,000 Toman', 'حقوق امیر', 'Salary'],
  ],
  [
    ['۱۰ میلیون از پس‌انداز زدم به خرج خونه', 'نه ۱۲ تا بود'],
    ['۱۲٬۰۰۰٬۰۰۰ تومان', 'پس‌انداز', 'خرج خانه'],
  ],
  [
    ['یه النگو ۸ گرمی خریدم ۹۶ میلیون', 'نه ۸ و نیم گرم بود'],
    ['۹۶٬۰۰۰٬۰۰۰ تومان', '۸٫۵ گرم'],
  ],
  [['۶ تا قسط ۵ تومنی برای گوشی از ۱ اسفند', 'نه ۴ تومن'], ['۱ اسفند ۱۴۰۵']],
  // Filed elsewhere it is still the same.
  [
    ['خوراک گرفتم ۴۰۰ تومن', 'بذار زیر مهمونی، نه خوراک', '۴۵۰'],
    ['۴۵۰٬۰۰۰ تومان', 'خوراک', 'هدیه و مهمانی'],
  ],
  [
    ['dinner last night was 780, Amir paid', 'actually I paid'],
    ['780,000 Toman', 'dinner', 'حقوق نرگس', '10 Dey 1405'],
  ],
  [
    ['taxi 250 yesterday', 'day before yesterday it was, come to think of it'],
    ['250,000 Toman', 'taxi', '9 Dey 1405'],
  ],
  // However it is said that it was otherwise
  [
    ['دیروز ۲۵۰ هزار تومن بنزین زدم', '۲۸۰ بود و چهارشنبه بود فکر کنم'],
    ['۲۸۰٬۰۰۰ تومان', 'بنزین', '۹ دی ۱۴۰۵'],
  ],
  [
    ['دفعت ٣٤٠ ألف خبز مبارح', 'لا والله أول مبارح', 'بالأصح ٤٣٠'],
    ['٤٣٠٬٠٠٠ تومان', 'خبز', '٩ دي ١٤٠٥'],
  ],
  [
    ['lunch 300k', 'put it under travel', 'hang on, closer to 350'],
    ['350,000 Toman', 'lunch', 'Travel'],
  ],
  // What was added is in the new sum, and why it was more names nothing that was bought.
  [
    ['two coffees and a muffin 310k', '330 with the tip'],
    ['330,000 Toman', 'coffees and a muffin'],
  ],
  [
    ['اشتريت خضرة بـ ٦٥٠ ألف', 'لا لا، ٧٠٠ ألف، نسيت الطماطة'],
    ['٧٠٠٬٠٠٠ تومان', 'خضرة'],
  ],
  [
    ['شام ۸۰۰', '۸۵۰ با کارت امیر'],
    ['۸۵۰٬۰۰۰ تومان', 'شام', 'حقوق امیر'],
  ],
  [
    ['دندون یک میلیون و دویست شد دیروز', 'هفته پیش بود، سه شنبه'],
    ['۱٬۲۰۰٬۰۰۰ تومان', '۱ دی ۱۴۰۵'],
  ],
  [
    ['تعویض روغن ۸۹۰ تومن', '۹۰ تومن تخفیف داد'],
    ['۸۰۰٬۰۰۰ تومان', 'تعویض روغن'],
  ],
  [
    ['قهوه ۱۸۵', 'با کیک شد ۲۶۰', 'من ندادم، امیر داد'],
    ['۲۶۰٬۰۰۰ تومان', 'قهوه', 'حقوق امیر'],
  ],
  [
    ['2 tickets 900k', 'each'],
    ['1,800,000 Toman', 'tickets'],
  ],
  // Nothing but an account, and that money moved
  [
    ['I bought rice and oil for 4.8 million', 'I’m sorry, I paid for it with my Mellat card.'],
    ['4,800,000 Toman', 'rice and oil', 'حقوق نرگس'],
  ],
  [
    ['رجعت الفستان وردولي مليون و١٠٠', 'أخدتن كاش'],
    ['١٬١٠٠٬٠٠٠ تومان', 'استرداد ثمن الفستان', 'نقد'],
  ],
  [
    ['کیک تولد سفارش دادم ۷۵۰ هزار', 'کارت کشیدم'],
    ['۷۵۰٬۰۰۰ تومان', 'کیک تولد', 'هدیه و مهمانی'],
  ],
  // Whichever of the two is right
  [
    ['دیشب شام ۱۲۰۰', 'کافه بود نه رستوران', 'با کارت خودم نه، با مال امیر'],
    ['۱٬۲۰۰٬۰۰۰ تومان', 'کافه', 'حقوق امیر', '۱۰ دی ۱۴۰۵'],
  ],
  // What is denied need not be understood, nor what only speaks.
  [
    ['dropped 700k on a gaming mouse', 'my card btw not the house one'],
    ['700,000 Toman', 'gaming mouse', 'حقوق نرگس'],
  ],
  [
    ['عطينا الشغيلة ٦٠٠ عالتنضيف مبارح', 'لا مو مبارح اول مبارح'],
    ['۶۰۰٬۰۰۰ تومان', '۹ دی ۱۴۰۵'],
  ],
  [
    ['paid the plumber 900k', 'no, the electrician'],
    ['900,000 Toman', 'electrician'],
  ],
  // A day alone is one of the month that was said.
  [
    ['یه چک ۳۰ تومنی دادم به آقای رستمی واسه ۱۰ اسفند', '۲۰ ام'],
    ['۳۰٬۰۰۰٬۰۰۰ تومان', 'آقای رستمی', '۲۰ اسفند ۱۴۰۵'],
  ],
  [
    ['کباب ۲ و ۲۰۰', 'پولشو امیر داد'],
    ['۲٬۲۰۰٬۰۰۰ تومان', 'کباب', 'حقوق امیر'],
  ],
  [
    ['a blouse for me 1.8 million', 'it was from my own card'],
    ['1,800,000 Toman', 'blouse', 'حقوق نرگس'],
  ],
  [
    ['فردا ساعت ۴ یادم بنداز زنگ بزنم', 'پس فردا'],
    ['زنگ بزنم', '۱۳ دی ۱۴۰۵، 16:00'],
  ],
  [
    ['یادم بنداز پنجشنبه زنگ بزنم', 'بندازش شنبه بعدش، ساعت ۱۰', 'ده نه، یازده'],
    ['زنگ بزنم', '۱۹ دی ۱۴۰۵، 11:00'],
  ],
])('%j is one card', (sentences, shown) => {
  // The last card must hold what was told first and what was put right after. "2 tickets 900k" and
  // then "each" makes 2 × 900,000 = 1,800,000; a discount of 90 on 890 leaves 800 thousand; "no,
  // 42.6" after 46.2m takes over the millions.
  const { answer, replaces } = say(...sentences);
  const { summary, fields } = answer.action!;
  // Set, so the new card stands instead of the old one and not beside it.
  expect(replaces).toBeDefined();
  // A listed text must equal a whole value, but order and further values do not matter. Digits are
  // made Latin on both sides, because a card may be written in Persian or Arabic ones.
  expect([summary, ...fields.map(({ value }) => value)].map(toLatinDigits)).toEqual(
    expect.arrayContaining(shown.map(toLatinDigits)),
  );
});

// These look much like corrections, being short and holding a sum or an account, but they name
// another thing, ask a question or tell of other money. The third item is the form they must be
// heard as.
test.each([
  ['نون گرفتم ۶۰', '۵ میلیون ریختم پس‌انداز', 't.transfer'],
  // No "تومنش"
  ['دیجی‌کالا ۹۰۰ تومن شد', 'کفش ۲۰۰ تومن', 't.expense'],
  ['نون گرفتم ۶۰', 'پس‌انداز چقدر داره', 'balance.one'],
  ['دفعت ٣٠٠ للبنزين', 'استلمت راتبي', 't.income'],
])('%s, then %s: whoever tells or asks something new corrects nothing', (told, next, form) => {
  const { replaces, turnId } = say(told, next);
  expect(replaces).toBeUndefined();
  // That nothing was replaced would also hold for a sentence that was not understood, so the form
  // is checked as well.
  expect(findTurn(world().server.db, person().id, turnId)!.meant.meant!.form).toBe(form);
});

test('what is said of the payment behind the card changes that one', () => {
  // One sentence tells two payments: the doctor's is on the card, the pharmacy's waits in `next`.
  // "The pharmacy cash" must change only the waiting one, so the card keeps the household account
  // and the word for cash turns up in the text of the next.
  const { action, next } = say('دفعت للطبيب ٨٠٠ ألف وللصيدلية ٤٥٠', 'الصيدلية كاش').answer;
  expect(action?.fields.map(({ value }) => value)).toContain('خرج خانه');
  expect(next?.text).toContain('كاش');
});

// The rest of a payment must not overwrite the part already paid. Promised for a day and without a
// sum, it becomes a reminder; with the sum that is left of a debt, it leads to that debt.
test.each([
  ['به خیاط یک میلیون دادم', 'بقیه‌اش را پنج‌شنبه می‌دهم', 'd.remind'],
  ['سددت لمينا مليون من اللي علي', 'باقي خمسة ملايين ونص', 'owing.one'],
])('%s, then %s: what is still to be paid was not', (told, next, form) => {
  const { replaces, turnId } = say(told, next);
  expect(replaces).toBeUndefined();
  expect(findTurn(world().server.db, person().id, turnId)!.meant.meant!.form).toBe(form);
});

test('a card that the household does not know is asked about', () => {
  // No account is called so. The payment is held back and the account asked for, instead of being
  // booked on one that was not meant.
  const { action, ask } = say('کتاب تست خریدم ۳۹۰ هزار تومن', 'کارت مامان بود').answer;
  expect(action).toBeUndefined();
  expect(ask?.slot).toBe('account');
});

// Withdrawing is a turn of its own that replaces the card, so `replaces` is set although no action
// is left.
test.each(['نه', 'پاکش کن'])('%s: the card is written down no more', (no) => {
  const { answer, replaces } = say('نون گرفتم ۶۰', no);
  expect(replaces).toBeDefined();
  expect(answer.action).toBeUndefined();
});

test('what is told in one go was paid on the same day and from the same account', () => {
  // The second sentence names neither day nor account. Both come from the lunch before it, while
  // the thing is its own.
  const { fields } = say('yesterday 300 for lunch from cash', 'and 90 for coffee').answer.action!;
  expect(fields.map(({ value }) => value)).toEqual(expect.arrayContaining(['coffee', 'Cash', '10 Dey 1405']));
});

test('where it may be several things, what follows is put right in each, or says which one it was', () => {
  // Money from a relative may be a gift or a loan, so two readings stay open. A new sum changes
  // both, and the exact list also makes sure that none is lost or added.
  expect(say('مامانم ۵ تومن داد بهم', 'نه ۶ تومن').readings.map(({ preview }) => preview)).toEqual([
    expect.stringContaining('۶٬۰۰۰٬۰۰۰'),
    expect.stringContaining('۶٬۰۰۰٬۰۰۰'),
  ]);
  // Here the second sentence is the name of one of the readings, and that one is chosen.
  expect(say('مامانم ۵ تومن داد بهم', 'قرضه').answer.text).toContain('قرض گرفته‌ای');
});

// The ✓ rows are about a card that was saved before the second sentence. It can no longer be
// replaced while it waits, so the change goes to the record with id "saved". Of 900 thousand
// Toman, 300 were for clothes, which leaves 600 thousand, or 6,000,000 rials. Lunch paid out of
// withdrawn cash is a new transaction and leaves the withdrawal alone.
test.each([
  ['نون بربری ۴۵', '✓ نه ۵۵', 'edit_transaction', { id: 'saved', amount: 550_000 }],
  ['دیجی‌کالا ۹۰۰ تومن شد', '✓ ۳۰۰ تومنش لباس بود', 'edit_transaction', { id: 'saved', amount: 6_000_000 }],
  ['۲ تومن از کارت ملی نقد گرفتم', '✓ ۱۲۰ تومنش رو ناهار دادم', 'create_transaction', { amount: 1_200_000 }],
  ['wrote a cheque for 20 million to Mr Karimi due 15 Esfand', '✓ 25 million', 'edit_cheque', { id: 'saved' }],
  ['فردا ساعت ۴ یادم بنداز زنگ بزنم', '✓ ساعت ۵', 'create_reminder', { id: 'saved', title: 'زنگ بزنم' }],
  // The goal itself gets no other sum.
  ['برای لپ‌تاپ هستی ۲ میلیون کنار گذاشتم', '✓ نه ۳ میلیون', undefined, undefined],
])('%s: once it is saved, %s changes it', (told, correction, type, payload) => {
  // Optional, because the row about the goal expects no action; its undefined payload then has to
  // match undefined.
  const { action } = say(told, correction).answer;
  expect(action?.type).toBe(type);
  expect(action?.payload).toEqual(payload && expect.objectContaining(payload));
});

test.each([
  ['آرایشگاه یک و دویست شد نصفشو مامانم داد', [6_000_000, 12_000_000]],
  ['Paid 3 million for the plumber, half in cash', [15_000_000, 30_000_000]],
  ['مبل خریدیم ۴۰ میلیون، ۱۵ تومنشو دادم بقیه وقتی آوردن', [400_000_000, 150_000_000]],
])('%s: how much was paid is asked', (sentence, sums) => {
  // Reads the number at the start of what an option would say and stops at the first character
  // that is no digit.
  expect(say(sentence).answer.ask?.options?.map(({ said }) => Number.parseInt(said, 10))).toEqual(sums);
});

test('a payment that was still asked about is prepared after the one told in between', () => {
  // The trousers are told before the jacket's question is answered. The account named last must
  // not make the jacket get lost.
  const { text } = say('bought Amir a jacket 3.2m yesterday', 'and trousers 1.8m', 'from the household account').answer;
  expect(text).toContain('jacket');
});

test('another bill is another card', () => {
  // Both are called a bill, so that shared word alone must not make the second a correction of the
  // first. 200 thousand Toman are 2,000,000 rials.
  const { answer, replaces } = say('دفعت فاتورة الغاز ٣٨٠ ألف تومان', 'وفاتورة الهاتف مئتي ألف');
  expect(replaces).toBeUndefined();
  expect(answer.action?.payload).toMatchObject({ amount: 2_000_000, description: 'فاتورة الهاتف' });
});

test('what came back of a loan that waits for a yes is no income', () => {
  // The loan has not been saved yet when a part of it comes back. The part must not be proposed as
  // income; the answer still leads to the page where the loan is entered.
  const { action, links } = say('أقرضتُ زميلي كريم ثلاثة ملايين تومان', 'أعاد إليّ مليوناً منها').answer;
  expect(action).toBeUndefined();
  expect(links?.[0]?.route).toContain('new=talab');
});

// Loans get no card but a link to a form: `new=talab` where the person lent, `new=bedehi` where
// they borrowed, and `due=` once a day of return is told. Debts already in the books must not turn
// the direction round.
test.each([
  [['lent Reza 4 million', 'for new tyres'], 'new=talab'],
  [['تسلفت من رضا ٤ مليون', 'أردها له عقب شهر'], 'due='],
  [['به سارا ۲ تومن قرض دادم', 'قراره ۱ اسفند پس بده'], 'due='],
  [['دادم به فتحی ۳ میلیون قرض'], 'new=talab'],
  [['دادم به فتحی ۳ میلیون قرض', 'یک تومنش برگشت'], 'new=talab'],
  [['اقترضت من زميلي خالد ثلاثة ملايين', 'أعدت إليه مليونًا'], 'new=bedehi'],
])('%s: who has lent is not told by what was owed before', (sentences, route) => {
  const { action, links } = say(...sentences).answer;
  expect(action).toBeUndefined();
  expect(links?.[0]?.route).toContain(route);
});

// The first card stays as it was.
test.each([
  ['اشتريت سمچ بـ 700 الف', 'وتمن بمليون ومية', 'hazine', 11_000_000, 'تمن'],
  ['شريت فستان حق هستي مليونين و٣٠٠', 'رجعته للمحل وردوا لي فلوسي', 'daramad', 23_000_000, 'فستان'],
  ['میز ۵ میلیون خریدم دیروز', 'امروز پسش دادم، ۴.۵ برگردوندن', 'daramad', 45_000_000, 'میز'],
])('%s, then %s: a card of its own', (told, next, kind, amount, thing) => {
  // A second purchase or a refund stands beside the first card, so nothing is replaced. The
  // returned dress takes its 2.3 million from the purchase, while the table has its own sum: 4.5
  // million Toman came back, which is 45,000,000 rials.
  const { answer, replaces } = say(told, next);
  expect(replaces).toBeUndefined();
  expect(answer.action?.payload).toMatchObject({ kind, amount, description: expect.stringContaining(thing) });
});

test('what a member of the household gives to another only moves', () => {
  // The money leaves one account of the household and reaches another, so it is a transfer and no
  // income. "Cash" tells only where it arrived.
  const { type, fields } = say('زوجي عطاني ٥ مليون مصروف', 'نقد').answer.action!;
  expect(type).toBe('create_transfer');
  expect(fields.map(({ value }) => value)).toEqual(expect.arrayContaining(['حقوق امیر', 'کیف پول نقدی']));
});
