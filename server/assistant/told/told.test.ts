/*
 * Holds the assistant to what it makes of sentences that tell it something, in Persian, Arabic and
 * English. All tests talk to one demo household, to which a grocer with two open debts is added
 * before they run, because the payment rows need them. Depending on the sentence, the answer must
 * link to a form filled in through its address, propose an action with a payload and a card, or
 * ask for a missing slot. Sentences speak in tomans while the expected amounts are in rials, ten
 * to a toman, and dates are compared as Jalali month and day.
 */
import { beforeAll, expect, test } from 'vitest';
import { toJalali } from '#core/model/jalali.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import type { Doc, RecordType } from '#core/model/record.ts';
import { Contract } from '#core/model/records/contract.ts';
import { Talab } from '#core/model/records/talab.ts';
import { changeRecords } from '#server/store/changes.ts';
import { demoTalk } from '../testing.ts';

const { basis, say, savedBy } = demoTalk();

const recordOf = <T extends { readonly id: string }>(kind: string, type: RecordType<T>, held: Doc) => {
  // Reading the literal through its type and writing it out again stores the shape that the type
  // itself writes. The id is split off because it travels beside the document.
  const { id, ...doc } = type.toJson(type.read(held));
  return { kind, id: String(id), doc };
};

/** The grocer is owed for cheese, and later for oil. */
beforeAll(() => {
  const { db, owner } = basis();
  const grocer = { id: 'grocer', firstName: 'بقالی' };
  // These debts count in tomans: 120000 for cheese is 1,200,000 rials. The rows below therefore
  // split 200 thousand tomans into 1,200,000 for cheese and 800,000 for oil.
  const owed = { no: 'bedehi', currencyId: tomanCurrencyId, mokhatabId: 'grocer', mokhatab: grocer };
  db.transaction(() =>
    changeRecords(db, owner, [
      recordOf('contract', Contract, grocer),
      recordOf('talab', Talab, { ...owed, id: 'cheese', mablagh: '120000', tozihat: 'پنیر' }),
      recordOf('talab', Talab, { ...owed, id: 'oil', mablagh: '350000', tozihat: 'روغن' }),
    ]),
  );
});

/** "11/10" */
const dayOf = (at: unknown): string => {
  // Month and day are not padded, so the rows must say "7/30" and not "07/30".
  const { month, day } = toJalali(`${at}`);
  return `${month}/${day}`;
};

/** What the forms are filled in with, each with the page where it opens. */
const formsFor = (...sentences: readonly string[]) =>
  (say(...sentences).answer.links ?? []).map(({ route }) => {
    // The route has no host, and URL refuses a relative address without a base. The host given
    // here is never looked at.
    const { pathname, searchParams } = new URL(route, 'http://app');
    // suggestNext is dropped from what the rows compare. The due date is taken out to be turned
    // into a Jalali day, and appears only where the form has one.
    const { due, suggestNext, ...order } = Object.fromEntries(searchParams);
    return { page: pathname.split('/').at(-1), ...order, ...(due && { due: dayOf(due) }) };
  });

// The same word can stand for different sizes: "هفت تومن" lent is 7 million tomans, 70,000,000
// rials, while the dollar at "۱۷۰" is 170 thousand tomans, 1,700,000 rials.
test.each([
  [
    'به پسرخالم هفت تومن دستی دادم تا ۲۰ بهمن',
    [{ page: 'talab', new: 'talab', amount: '70000000', name: 'پسرخالم', due: '11/20' }],
  ],
  ['داداشم پنج میلیون بهم قرض داد، نقد', [{ new: 'bedehi', amount: '50000000', name: 'داداشم', moved: '1' }]],
  ['سلفت جارتي أم علي مليونين', [{ new: 'talab', amount: '20000000', name: 'جارتي أم علي' }]],
  // What is owed for several things is paid in the order in which it came.
  [
    '۲۰۰ به بقالی دادم بابت بدهیمون',
    [
      { page: 'cheese', ask: 'paid', amount: '1200000' },
      { page: 'oil', amount: '800000' },
    ],
  ],
  ['بدهی بقالی رو دادم ۳۵۰', [{ page: 'oil', amount: '3500000' }]],
  ['رضا ۲ تومن از قرضشو پس داد', [{ ask: 'paid', amount: '20000000' }]],
  ['رضا ۵ تومن پس داد، بقیه رو هم هفته بعد می‌ده', [{ ask: 'paid', amount: '50000000' }]],
  ['اگه دلار رفت بالای ۱۷۰ خبرم کن', [{ new: 'daraei_gheymat', when: 'bishtar', at: '1700000' }]],
  ['موجودی پس‌انداز اومد زیر صد تومن هشدار بده', [{ new: 'hesab_mojodi', when: 'kamtar', at: '1000000000' }]],
  [
    'کلاس شنای پارسا ماهی یک و دویست، خودکار ثبت کن',
    [{ page: 'recurring', suggestTitle: 'کلاس شنای پارسا', suggestAmount: '12000000', suggestInterval: 'mahane' }],
  ],
  [
    'every friday 200 for the cleaner',
    [{ page: 'recurring', suggestTitle: 'cleaner', suggestAmount: '2000000', suggestInterval: 'haftegi' }],
  ],
])('%s fills in a form', (sentence, forms) => {
  // Fields that a row leaves out are not compared, but the number of forms must agree.
  expect(formsFor(sentence)).toMatchObject(forms);
});

// The third column lists values in the order in which the test collects them: kind, quantity,
// amount, total, price, day. Dollars sold, 200 at 148 thousand tomans, make 296,000,000 rials.
test.each([
  [['یه چک ۴۵ تومنی نوشتم برای کابینت‌ساز، ۱۰ اسفند'], 'create_cheque', ['pardakhti', 450_000_000, '12/10']],
  [['استلمت شيك ٩ مليون من المستأجر ل ٥ اسفند'], 'create_cheque', ['daryafti', 90_000_000, '12/5']],
  [['یه چک دادم به کابینت ساز ۳۰ تومن', '۱۵ اسفند'], 'create_cheque', ['pardakhti', 300_000_000, '12/15']],
  [['قسط یخچالو امیر داد دیروز'], 'create_installment_payment', [45_000_000, '10/10']],
  [['مینا قسط دی رو زد به حساب ملی'], 'create_installment_payment', [30_000_000, '10/11']],
  [['وام گرفتم ۳۰۰ میلیون، ۱۲۰ ماهه، قسطش ۳ و ۲۰۰'], 'create_installment', [120 * 32_000_000]],
  [['از حقوق امیر پنج تومن انداختم تو سفر کیش'], 'create_goal_contribution', [50_000_000, '10/11']],
  [['۲ گرم طلا خریدم', '۲۴ میلیون'], 'create_asset', [2, 240_000_000, '10/11']],
  [['۲۰۰ دلار فروختم دونه‌ای ۱۴۸'], 'create_asset_sale', [200, 296_000_000, '10/11']],
  // Jewellery is gold by its weight; what nobody owns on the market is sold as any other thing.
  [['حلقه قدیمیمو فروختم سه گرم بود ۳۵ تومن گرفتم'], 'create_asset_sale', [3, 350_000_000]],
  [['نیم سکه فروختم ۸۰ میلیون رفت ملی'], 'create_transaction', ['daramad', 800_000_000]],
  [['بودجه رستوران رو بکن ۶ میلیون'], 'create_budget', [60_000_000]],
  [['هدف سفر کیش رو ۱۰۰ میلیون کن'], 'edit_savings_goal', [1_000_000_000]],
  [['میخوام تا مهر ۸۰ میلیون واسه تعمیر حمام جمع کنم'], 'create_savings_goal', [800_000_000, '7/30']],
])('%s is proposed as %s of %j, and the card shows it', (sentences, type, told) => {
  const { action } = say(...sentences).answer;
  expect(action?.type).toBe(type);
  const { payload, summary, fields } = action!;
  const { kind, quantity, amount, total, totalPrice, dateIso } = payload;
  // Each type of action fills only some of these, and the absent ones fall out. A value that goes
  // missing moves the later ones forward, so the comparison fails.
  const held = [kind, quantity, amount, total, totalPrice, dateIso && dayOf(dateIso)].filter(Boolean);
  // A row may stop early: the loan tells only its total of 120 instalments, and whatever follows
  // is not compared.
  expect(held.slice(0, told.length)).toEqual(told);
  // Whatever savedBy returns must stand in the summary or in a field of the card, which may show
  // more besides.
  expect([summary, ...fields.map(({ value }) => value)]).toEqual(expect.arrayContaining([...savedBy(action!)]));
});

test.each([
  ['قسطمو دادم', 'what'],
  ['قسط ماشینو دادم با ۵۰ جریمه', 'amount'],
  ['بودجه رستوران رو ۵۰۰ زیاد کن', 'amount'],
  ['یادم بنداز زنگ بزنم', 'due'],
])('%s: the %s is asked for', (sentence, slot) => {
  expect(say(sentence).answer).toMatchObject({ ask: { slot } });
});

// On Friday, 11 Dey, at noon
test.each([
  [['یادم بنداز ساعت ۸ قرص بخورم'], 'قرص بخورم', new Date(2027, 0, 1, 20)],
  [['لطفا یادم بنداز شنبه ساعت ده نوبت دکتر دارم'], 'نوبت دکتر دارم', new Date(2027, 0, 2, 10)],
  [['یادم بنداز اول ماه اجاره رو بدم'], 'اجاره رو بدم', new Date(2027, 0, 21, 9)],
  [['remind me in 3 days to pay the internet'], 'pay the internet', new Date(2027, 0, 4, 9)],
  [['ذكرني يوم الاثنين اتصل بالمدرسة'], 'اتصل بالمدرسة', new Date(2027, 0, 4, 9)],
  [['دو روز مونده به چک مدرسه خبرم کن پول جور کنم'], 'پول جور کنم', new Date(2027, 0, 16, 9)],
  [['یه هفته جلوتر از ۱۵ بهمن یادم بنداز پاسپورت هستی'], 'پاسپورت هستی', new Date(2027, 0, 28, 9)],
  [['یادم بنداز زنگ بزنم', 'فردا', 'نه ساعت ۱۰'], 'زنگ بزنم', new Date(2027, 0, 2, 10)],
])('%s comes on time', (sentences, title, at) => {
  // The expected times are built in the local zone and compared as UTC text. Where no hour is
  // said, nine in the morning is expected; "ساعت ۸" said at noon means 20:00 the same day.
  expect(say(...sentences).answer.action?.payload).toMatchObject({ title, at: at.toISOString() });
});
