/*
 * Sentences in Persian, English and Arabic are told to a demo conversation, and the answer to the
 * last of them is checked. An answer either proposes a card (`action`), asks for a missing slot
 * (`ask`), or does the first part and leaves the rest in `next`; the tests follow these three
 * outcomes. Expected categories, accounts, days and sums come from the demo books and their clock,
 * so a change there moves many rows at once. Nothing is confirmed here: the tests look only at
 * what is proposed.
 */
import { expect, test } from 'vitest';
import { toLatinDigits } from '#core/model/format.ts';
import { demoTalk } from '../testing.ts';

/**
 * One demo talk serves the whole file. Several sentences given to `say` are one conversation in
 * order, so a later one can correct, continue or add to an earlier one.
 */
const { say, sayWith, savedBy } = demoTalk();

/** The kind, the toman, and what the fields say. */
function cardFor(...sentences: readonly string[]) {
  // A question carries no action, so the result is then undefined and the comparison fails instead
  // of throwing here. Payloads hold rials, hence the division: 4,800,000 becomes 480,000 toman.
  // The field values follow in the order in which the card shows them, for a payment the title,
  // category, account and day.
  const { action } = say(...sentences).answer;
  if (!action) return;
  const { type, payload, fields } = action;
  const kind = type === 'create_transfer' ? 'moved' : { hazine: 'paid', daramad: 'got' }[`${payload.kind}`];
  return [kind, Number(payload.amount) / 10, ...fields.map(({ value }) => toLatinDigits(value))];
}

/**
 * The demo clock stands on Friday, 11 Dey, which is why a bare Saturday is 5 Dey and Thursday of
 * last week is 3 Dey. These two are spelled as a Persian answer shows them, after its digits are
 * made Latin; rows in other languages write out their own month name.
 */
const [today, yesterday] = ['11 دی 1405', '10 دی 1405'];

// Sums follow the rules of `amountOf`: 300 grams at 1,200,000 a kilo count as 0.3 pieces and cost
// 360,000, and four tyres at 3,200,000 cost 12,800,000. Where one sentence tells two payments, the
// card is for the first, so "نه ۵۵ بود" corrects the bread and leaves the fruit alone.
test.each([
  [['داروهام ۴۸۰ هزار تومن شد'], ['paid', 480_000, 'دارو', 'دارو', 'خرج خانه', today]],
  // So much chicken costs, and bread is paid in cash.
  [['دیروز مرغ گرفتم ۴۲۰'], ['paid', 420_000, 'مرغ', 'گوشت و مرغ', 'خرج خانه', yesterday]],
  [['نون لواش ۶۰ تومن'], ['paid', 60_000, 'نون لواش', 'نان', 'کیف پول نقدی', today]],
  [['۲ تومن مرغ خریدم'], ['paid', 2_000_000, 'مرغ', 'گوشت و مرغ', 'خرج خانه', today]],
  [['شنبه ۲۵۰ تومن کافه رفتیم'], ['paid', 250_000, 'کافه', 'کافه', 'حقوق نرگس', '5 دی 1405']],
  [['با کارت امیر ۶۰۰ تومن بنزین زدم'], ['paid', 600_000, 'بنزین', 'بنزین', 'حقوق امیر', today]],
  [['حقوق نرگس ۳۵ میلیون و ۶۰۰ واریز شد'], ['got', 35_600_000, 'حقوق نرگس', 'حقوق', 'حقوق نرگس', today]],
  [['أمس دفعت 300 ألف تومان للتكسي'], ['paid', 300_000]],
  [
    ['نون ۴۵ و میوه ۳۰۰ با کارت ملی', 'میوه ۳۰۰ کارت ملی'],
    ['paid', 300_000, 'میوه', 'میوه و سبزی', 'خرج خانه', today],
  ],
  [
    ['نون ۴۵ و میوه ۳۰۰ با کارت ملی', 'نه ۵۵ بود'],
    ['paid', 55_000, 'نون', 'نان', 'خرج خانه', today],
  ],
  [
    ['دیروز تاکسی ۳۵۰ دادم', 'نه ببخشید ۵۳۰ نه ۳۵۰'],
    ['paid', 530_000, 'تاکسی', 'تاکسی', 'حقوق نرگس', yesterday],
  ],
  [['۱۰ میلیون از پس‌انداز زدم به خرج خونه'], ['moved', 10_000_000]],
  [['put 5 million from savings into the household account on 6 Dey'], ['moved', 5_000_000]],
  [['آرایشگاه ۶۵۰ بیست و نهم آذر'], ['paid', 650_000, 'آرایشگاه', 'آرایش و بهداشت', 'حقوق نرگس', '29 آذر 1405']],
  [['هفته پیش سه شنبه بنزین زدم ۳۰۰'], ['paid', 300_000, 'بنزین', 'بنزین', 'حقوق امیر', '1 دی 1405']],
  // "My wages" are those of whom they come to every month.
  [['حقوقم اومد ۴۶ و ۲۰۰'], ['got', 46_200_000, 'حقوق امیر', 'حقوق', 'حقوق امیر', today]],
  // The same once more
  [
    ['بنزین ۶۰', 'یکی هم دیروز زدم ۴۵'],
    ['paid', 45_000, 'بنزین', 'بنزین', 'حقوق امیر', yesterday],
  ],
  // What one costs is paid for each, in the unit in which it is sold.
  [['لاستیک چهار حلقه هر حلقه سه میلیون و دویست'], ['paid', 12_800_000]],
  [['bought tickets to Mashhad: 4 x 1.2 million'], ['paid', 4_800_000]],
  [['کلاس پیانو جلسه‌ای ۳۵۰، چهار جلسه'], ['paid', 1_400_000]],
  [['milk 48 eggs 190 bread 60'], ['paid', 48_000, 'milk']],
  [['پارکینگ ۳۵'], ['paid', 35_000, 'پارکینگ']],
  [['یه دفتر و دو تا خودکار ۱۴۰ تومن'], ['paid', 140_000, 'دفتر و دو تا خودکار']],
  [['compost and bark for the beds, 890 thousand'], ['paid', 890_000, 'compost and bark']],
  // What opens a sentence is when it was.
  [['last month I paid 400k for petrol'], ['paid', 400_000, 'petrol', 'Petrol', 'حقوق امیر', '11 Azar 1405 (about)']],
  [
    ['هفته پیش میوه خریدم ۲۰۰', 'پنجشنبه بود'],
    ['paid', 200_000, 'میوه', 'میوه و سبزی', 'خرج خانه', '3 دی 1405'],
  ],
  [
    ['oil change 1.8m from my card', 'plus 400k for the filter'],
    ['paid', 400_000, 'filter'],
  ],
  [
    ['کفش خریدم ۲ میلیون', 'از کارت خودم، حقوق نرگس'],
    ['paid', 2_000_000, 'کفش', 'پوشاک', 'حقوق نرگس', today],
  ],
  [['۳۰۰ گرم پسته کیلویی یک و دویست'], ['paid', 360_000, 'پسته']],
  [['اشتريت كيلوين لحم، الكيلو بـ ٩٥٠ ألف'], ['paid', 1_900_000, 'لحم']],
  // The day holds where the ear marked none, and for what is told right after.
  [
    ['Dentist last Thursday, 2.4 mil, from savings'],
    ['paid', 2_400_000, 'Dentist', 'Doctor', 'پس‌انداز', '10 Dey 1405'],
  ],
  [['عشاء البارحة مليون ومئة'], ['paid', 1_100_000, 'عشاء', 'مطعم', 'خرج خانه', '10 دي 1405']],
  [
    ['Took the kids to the cinema the day before yesterday, 3 tickets at 180k each', 'and popcorn 150k'],
    ['paid', 150_000, 'popcorn', 'Supermarket', 'خرج خانه', '9 Dey 1405'],
  ],
  [['cancelled the gym, 4.2 million came back to my savings'], ['got', 4_200_000]],
  [['اعطاني عمي مليون هدية العيد'], ['got', 1_000_000, 'هدية العيد من عمي']],
  // It came from somebody, though the rent is mostly paid.
  [['استلمت إيجار شقة فرديس ١٥ مليون'], ['got', 15_000_000]],
  // What is given for good is no loan.
  [['عطيت أبوي ٣ ملايين وما أبيها ترجع'], ['paid', 3_000_000]],
  // Whoever gives money back is not what was bought.
  [['The insurance refunded 1.4 million for the dentist'], ['got', 1_400_000, 'Refund for dentist']],
  // Who paid says from which account, for whom it was does not.
  [
    ['دیشب بچه ها رو بردیم پیتزا ۹۸۰ تومن شد امیر حساب کرد'],
    ['paid', 980_000, 'پیتزا', 'رستوران', 'حقوق امیر', yesterday],
  ],
  [
    ['gym 4.8 million', 'that was for amir'],
    ['paid', 4_800_000, 'gym for amir', 'Cinema and fun', 'خرج خانه'],
  ],
  [['یه مانتو گرفتم ۳ میلیون و نیم'], ['paid', 3_500_000, 'مانتو']],
  [['tutor for hasti 600 x 4 sessions'], ['paid', 2_400_000]],
  [['یه کیلو سیب و سه تا بسته ماکارونی گرفتم ۲۸۰'], ['paid', 280_000, 'سیب و ماکارونی']],
  [['fixed the washing machine a week ago 700k'], ['paid', 700_000, 'washing machine repair', 'Repairs', 'خرج خانه']],
  [
    ['دکتر اطفال ۵۰۰، آزمایش ۸۲۰، دارو ۳۴۰', 'آزمایش ۸۲۰ دارو ۳۴۰'],
    ['paid', 820_000, 'آزمایش'],
  ],
  // A part of what was told just before
  [
    ['Took 2 million out of the ATM', 'spent 120k of it on lunch'],
    ['paid', 120_000, 'lunch', 'Restaurant', 'Cash'],
  ],
  [
    ['رستوران ۹۰۰ تومن شد', 'نصفشو مامانم داد'],
    ['paid', 450_000, 'رستوران'],
  ],
])('%s is proposed as %j', (sentences, card) => {
  // Only as many values as the row lists are compared, so a row may stop after the sum. To check
  // the day, a row has to list everything before it as well.
  expect(cardFor(...sentences)?.slice(0, card.length)).toEqual(card);
});

// The tip shows where the options come from: `inParts` takes 10% of 2,000,000 and offers the sum
// as told, 2,200,000 and 1,800,000.
test.each([
  ['۴ حلقه لاستیک ۲۲ تومن', 'amount'],
  ['bought amir a watch for his birthday 12 million', 'account'],
  ['۵ تومن ریختم به پس‌انداز', 'account'],
  // Neither so cheap nor so dear was any coffee.
  ['قهوه ۴', 'amount'],
  ['dinner was 2 million plus 10% tip', 'amount'],
  ['Withdrew 500k, spent 200k of it on fruit', 'amount'],
])('%s: the %s is asked for', (sentence, slot) => {
  // A question has to offer a real choice, so a single option is not enough, and no card may stand
  // beside it that could be confirmed before the answer.
  const { answer } = say(sentence);
  expect(answer.ask?.slot).toBe(slot);
  expect(answer.ask?.options?.length).toBeGreaterThan(1);
  expect(answer.action).toBeUndefined();
});

test('what cost dollars is asked for in tomans, with the rate of today', () => {
  const { ask, action } = say('Bought a t-shirt for $12.50').answer;
  expect(action).toBeUndefined();
  // `parseInt` reads the leading digits and drops whatever follows, so `said` has to begin with
  // Latin digits and no separators. The sum depends on the demo rate: for 12.50 it comes to
  // 1,493,600 for one dollar.
  expect(Number.parseInt(ask!.options![0]!.said, 10)).toBe(18_670_000);
});

test.each([
  [['نون ۴ و میوه ۳۰۰', '۴۰ هزار'], 'میوه ۳۰۰'],
  [['دفعت للتكسي ٣٥٠ ألف وأقرضت رضا مليونين'], 'أقرضت رضا مليونين'],
  // Whichever of them the ear passed over
  [['اشتريت كتاب ب٣٠٠ وقلم ب٤٠ ودفتر ب٧٠'], 'وقلم ٤٠ ودفتر ٧٠'],
  [['دیجی‌کالا ۹۰۰ تومن شد', '۳۰۰ تومنش لباس بود'], 'لباس ۳۰۰٬۰۰۰ تومان'],
  [['نصف پول دندونپزشکی رو نقد دادم ۲ میلیون، بقیه‌شو ۳ تومن با کارت ملی'], 'دندونپزشکی کارت ملی ۳ تومن'],
])('%j: the rest waits for the card', (sentences, rest) => {
  // `next.text` is told as a sentence of its own later, so it has to repeat what it shares with
  // the first payment. In the last row it names the dentist again, where "the rest" alone would no
  // longer say what was paid.
  const { action, next } = say(...sentences).answer;
  expect(action?.type).toBe('create_transaction');
  expect(next?.text).toBe(rest);
});

// The loan of 800 thousand toman goes into a link as 8,000,000 rials, while the 250 thousand for
// the top-up becomes the card of the same answer.
test('where a form has to be opened, the rest is prepared at once', () => {
  const { action, links } = say('به داداشم ۸۰۰ قرض دادم، ۲۵۰ هم شارژ گرفتم').answer;
  expect(links?.[0]?.route).toContain('amount=8000000');
  expect(action?.payload).toMatchObject({ kind: 'hazine', amount: 2_500_000 });
});

// Both directions have to be among the readings; their order and any further readings are left
// open.
test('a direction that the books do not speak for is asked', () => {
  const codes = say('خیاطی ۲ میلیون').readings.map(({ code }) => code);
  expect(codes).toEqual(expect.arrayContaining(['t.expense', 't.income']));
});

// `refunded` looks for a purchase of the same sum first, then for a larger one less than 60 days
// old. Only when one is found does the payload get `refundOfId`, so this row needs a matching
// purchase in the demo books.
test('what came back lowers the expense that it gives back', () => {
  const { action } = say('پول لباس گرم رو پس گرفتم ۷ میلیون و ۸۸۰').answer;
  expect(action?.payload).toMatchObject({ kind: 'daramad', amount: 78_800_000, refundOfId: expect.any(String) });
});

test.each(['دیروز مرغ گرفتم ۴۲۰', '۱۰ میلیون از پس‌انداز زدم به خرج خونه', 'کفش هستی رو پس دادم ۷۲۰ برگشت به کارت ملی'])(
  'the card shows what is saved: %s',
  (sentence) => {
    // The summary has to be included because a payment card shows its sum there and in no field.
    // The check goes one way: the card may show more than `savedBy` returns, but never less.
    const { action } = say(sentence).answer;
    const shown = [action!.summary, ...action!.fields.map(({ value }) => value)];
    expect(shown).toEqual(expect.arrayContaining([...savedBy(action!)]));
  },
);

test.each([
  ['قسط مبل ۲ میلیون دادم', 'وام خودرو', 'create_installment_payment', 2_000_000],
  ['قسط مبل ۲ میلیون از خرج خونه دادم', 'چیز دیگری: قسط مبل', 'create_transaction', 2_000_000],
  ['بعت خاتم دهب ب 44 مليون', 'شيء آخر: خاتم دهب', 'create_transaction', 44_000_000],
])('%s: nearly the name of something in the books is asked about, and may be "%s"', (sentence, label, type, toman) => {
  // The choice is sent back as the option's `said` with the turn that asked, so it is bound to
  // that question. The label serves to find the option and as the text of the reply.
  const { answer, turnId } = say(sentence);
  expect(answer.action).toBeUndefined();
  const { said } = answer.ask!.options!.find((option) => option.label === label)!;
  const { action } = sayWith({ clarified: { turnId, key: said } }, label).answer;
  expect(action?.type).toBe(type);
  expect(Number(action?.payload.amount ?? action?.payload.totalPrice) / 10).toBe(toman);
  expect(action?.payload.description ?? '').not.toContain('#');
});

test.each([
  ['پاداش گرفتم ۱۰ میلیون', 'حقوق نرگس'],
  ['عیدی شرکت امیر ۲۰ میلیون اومد', 'حقوق امیر'],
  ['مانتومو پس دادم ۲ میلیون و ۳۰۰ هزار تومن به کارتم برگشت', 'حقوق نرگس'],
])('%s comes to whom it belongs', (sentence, account) => {
  // The account is looked for anywhere on the card, since a refund may show the purchase before it
  // and so shift its place.
  expect(cardFor(sentence)).toContain(account);
});

test.each(['Reza sold his car for 800 million', 'سحبت مليونين من هدف اللابتوب', 'امیر ۴ میلیون جابه‌جا کرد'])(
  '%s: nothing is written down unasked',
  (sentence) => {
    // Whether a question or something else comes instead is left open; only a card ready to
    // confirm is ruled out.
    expect(say(sentence).answer.action).toBeUndefined();
  },
);
