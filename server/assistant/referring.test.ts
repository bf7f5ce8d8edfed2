/*
 * Holds whole conversations with a demo household in Persian, English and Arabic, and checks what
 * is answered to sentences that make sense only after an earlier one, such as "half of that" or
 * "and the fridge?". A conversation goes into `say` in one call, and what comes back is judged at
 * its last sentence. Most are rows of one table, with the amounts, names or dates that the answer
 * must tell. The tests after it keep to the limits: what a mere reckoning leaves untouched, what a
 * card does before and after it is saved, and when a sentence no longer leans on the one before.
 */
import { expect, test } from 'vitest';
import { says, type Wanted } from './asked/checked.ts';
import { demoTalk } from './testing.ts';

/**
 * One household serves all the tests below. A follow-up finds what it points to in the sentences
 * passed along with it, so the question it leans on has to stand in the same call.
 */
const { say } = demoTalk();

// A row is the sentences, then what the last answer must tell: amounts as plain numbers, and
// names, dates, decimals and yes or no as strings. The figures hang together through the demo
// records, so a change there moves several rows at once. Half of the car loan is 23,400,000, so
// 46,800,000 is left of it; with the fridge it makes 73,800,000, so the fridge is 27,000,000; and
// the 269,726,000 in savings less the loan gives the 222,926,000 of "would the savings do?". Since
// "%j" prints the sentences, a failing row is found by its own words.
test.each<[readonly string[], ...(readonly Wanted[])]>([
  // Reckoned with the sum that was told.
  [['این ماه چقدر خرج کردیم؟', 'نصفش چقدر میشه؟'], 24_634_750],
  [['این ماه چقدر خرج کردیم؟', 'چند درصد حقوقمونه؟'], 49_269_500, 81_800_000],
  [['کم أنفقنا على الملابس السنة؟', 'كم بالمئة من مصاريفنا؟'], 19_787_000],
  [['how much do i have in savings', 'in dollars?'], 1806],
  // What went out beside what came in, and the same season a year before.
  [['درآمد آذر چقدر بود؟', 'هزینه‌ها چطور؟'], 75_334_375],
  [['how much did we earn in azar', 'and the spending?', 'what is left in the end?'], 24_756_025],
  [['what did we pay for electricity last summer', 'was it less the year before?'], 2_410_000, 1_800_000],
  [['مانده حساب پس‌اندازم؟', 'اگه قسطا رو کم کنم چی میمونه'], 259_155_861],
  [['میانگین خرج ماهانه‌مون چقدره؟', 'بین ۴ نفر نفری چقدر میشه؟'], 20_132_432],
  [['چند بار رفتیم رستوران این ماه؟', 'هر بار چقدر؟'], 1_039_000],
  [['هفته‌ی پیش چقدر خرج شد', 'یعنی در روز چقدر'], 2_051_000],
  [['إجمالي ثروتنا كم؟', 'وكم منها عقار؟'], 5_071_200_000],
  [['چک مدرسه کیه', 'پاسش کنیم چقدر میمونه'], 24_000_000, 501_360_200],
  [['What’s due this month?', 'and altogether?', 'without the cheque?'], 19_366_139],
  [['What’s left of the car loan?', 'and half of that in dollars?'], 23_400_000, 157],
  [['Can we afford a fridge for 60 million?', 'and if we pay it in 12 instalments?'], 5_000_000, 'Yes'],
  [['قديش صرفت عالأكل برا هالشهر؟', 'وبالمعدل كل شهر؟'], 5_302_000],
  [['نكدر نشتري تلفزيون بأربعين مليون؟', 'وإذا بالتقسيط على عشر أشهر؟'], 4_000_000],
  [['سعر اليورو كم', 'و١٠٠ منه؟'], 17_087_000],
  [['متى ينتهي قرض الثلاجة', 'كم القسط؟'], 4_500_000],
  [['موجودی حساب خرج خانه برای چک‌های دی کافیه؟', 'بعدش چقدر می‌مونه؟'], 'خرج خانه', 7_413_000],
  [['What is our net worth at present?', 'How much of that is property?'], 5_071_200_000, '73.7%'],
  [['هفته دیگه چی باید پرداخت کنیم', 'از کدوم حساب کم میشه؟'], 'خرج خانه', 'حقوق امیر'],
  [['What payments are due before the end of this month?', 'Does the household account cover them?'], 'No', 'خرج خانه'],
  // What lay there then, and what more would bring.
  [['What’s in savings?', 'is it more than last month?'], 3_070_000],
  [['کیش رفتنمون کی جور میشه', 'اگه ماهی ۱۵ بذاریم چی'], 15_000_000, 'اسفند 1405'],
  [['كم المبلغ الذي يجب أن ندفعه لمينا؟', 'ومتى؟'], '17 دي'],
  // What was asked back is answered by a name, and by no other question.
  [['برای ماشین چقدر جمع شده؟', 'لپ‌تاپ چقدر دیگه مونده'], 53_000_000],
  // Added to it, held against it, and taken off it.
  [['هفته‌ی پیش چقدر خرج کردیم؟', 'سوپر و میوه رو نگیری چی؟'], 11_405_500],
  [['خرج دارو از اول سال چقدر شده', 'دکترم روش بذار'], 11_617_000],
  [['نرگس امسال چقدر حقوق گرفته', 'امیر بیشتر گرفته؟'], 95_400_000],
  [['کل هزینه سفر شمال چه مبلغی شده است؟', 'نسبت به سفر اصفهان بیشتر بوده است؟'], 2_780_000],
  [['شكد راتب نرجس؟', 'كم يبقى منه بعد الإيجار؟'], 13_800_000],
  [['قبض برق آخری چقدر اومد؟', 'از دفعه قبل بیشتره؟'], 'نه', 1_150_000],
  [['چه چک‌هایی باید بدیم؟', 'پول همشون هست؟'], 'بله', 56_000_000],
  // Of what was written down.
  [['قسط وام قرض‌الحسنه رو امروز پرداخت کردم', 'چند قسط دیگه‌اش باقی مونده؟'], 4_340_275],
  [['۹ میلیون ریختم برای سفر کیش', 'چقدر دیگه مونده؟'], 36_000_000],
  // Who is named now takes the place of who was spoken of.
  [['مين لازم يدفع لنا؟', 'إمتى رضا؟', 'ومينا كم باقي عليها؟'], 'مینا صالحی', 12_000_000],
  [['how much has Amir put into the house account since the start of autumn?', 'and me?'], 84_000_000],
  [['كم راتب أمير؟', 'وراتبي؟', 'الفرق جم؟'], 10_600_000],
  // Of months.
  [['Which month this year was most expensive?', 'And which was cheapest?'], 'Ordibehesht', 61_878_250],
  [['which month did we spend the most', 'what did we buy that month'], 'Shahrivar', 90_257_125],
  [['Which month this year was most expensive?', 'What pushed it up so?'], 'Shahrivar', 17_200_000],
  // With an account: what is there, what would be left, and which of them were paid from it.
  [['چک مدرسه چنده؟', 'اینقدر تو کارت خونه هست؟', 'چقدر کم داریم؟'], 7_413_000],
  [['how much is left on the car loan?', 'would the savings do?'], 'Yes', 222_926_000],
  [['الان تو کارت خودم چقد پول هست', 'با مال امیر رو هم چند میشه'], 111_288_200],
  [['حساب البيت قديش فيه', 'وحسابي أنا؟'], 91_781_200],
  [['خریدای بالای دو میلیون آذر رو لیست کن', 'کدومش با کارت امیر بود؟'], 3_900_000],
  [['الصك مال مينا شوكت يستحق', 'واذا دخل بحساب البيت شكد يصير الرصيد'], 30_587_000],
  [
    ['what do we still have to pay this month', 'will the house account cover it', 'and the savings?'],
    'Yes',
    231_530_000,
  ],
  // What it would buy, what more of it cost, and what it comes to in a year.
  [['how much is in savings', 'how many grams of gold would that buy'], '23.19'],
  [['یه ربع سکه بفروشم چقد دستمو می‌گیره؟', 'هر سه‌تاش؟'], 132_546_000],
  [['what are our fixed costs', 'how much a year is that'], 462_606_168],
  // Against the time before, the same part of last year, and me.
  [
    ['how much did the washing machine repair cost yesterday', 'was that dearer than the time before'],
    'Yes',
    1_170_000,
  ],
  [['بنزین ماشین از اول سال تا حالا چقدر شده؟', 'پارسال تا همین موقع چقدر بود؟'], 6_107_000],
  [['حقوق من چقدره', 'امیر چقدر بیشتر از من می‌گیره'], 10_600_000],
  // What is left of the wage, and which share of it goes.
  [['what’s the rent', 'how much of my salary is left after that?'], 13_800_000],
  [['حقوق من و امیر رو هم ماهی چنده؟', 'چند درصدش میره پای اجاره'], 21_800_000, '۲۶٫۷'],
  [['Our total debts, please: loans, cheques, people, the lot.', 'Now without the car loan.'], 41_266_942],
  // Each of them, and the one that is meant.
  [['ناهارای اداره‌ی امیر پاییز سرجمع چند شد؟', 'دونه‌ای میانگین چند'], 327_667],
  [['امروز چقد خرج کردم تا الان؟', 'دیروز چی', 'گرون‌ترینش چی بود؟ با کدوم کارت'], 5_340_000],
  [['what did we buy yesterday?', 'the most expensive?', 'how much without that?'], 9_585_000],
  [['How much did we spend this autumn?', 'And last autumn?'], 'last year'],
  [['غرام الدهب بقديش اليوم؟', 'يعني بعشرين مليون كم غرام بيطلعلي'], '١٫٧٢'],
  [['when does Amir get paid?', 'what’s due until then?'], 'Until 29 Dey'],
  // With several answers.
  [['How much is left on the car loan?', 'and the fridge?', 'both together?'], 73_800_000],
  [['What did the car cost us this year?', 'just petrol', 'and repairs', 'the two together?'], 18_188_000],
  [['كم راتب أمير؟', 'ونرگس؟', 'معًا كم؟'], 81_800_000],
  [['How much did we spend on groceries this month?', 'and last month?', 'what’s the difference?'], 9_974_500],
  [['پول نقد چقدر داریم', 'کارت ملی چی', 'کدوم کمتره'], 'کیف پول نقدی', 803_000],
  [['How much did we spend in Mehr?', 'and the month after?', 'and the month after that?', 'add them up'], 236_237_000],
  [['امیر چند تومن حقوق میگیره', 'خانمش چی', 'جمعا چقدر میشه'], 81_800_000],
  [['What did we earn last month?', 'and spend?', 'what’s the difference?'], 24_756_025],
  // One of a list.
  [['چک‌هایی که باید پاس کنم رو بگو', 'دومی مال کیه؟'], 'مبل فروشی', '29 بهمن'],
  [['List my cheques', 'the biggest?', 'and the other one?'], 'دبستان نور', 24_000_000],
  [['ما هي الشيكات التي علينا؟', 'متى الأول؟', 'من أي حساب؟'], 'خرج خانه'],
  [['بزرگترین خرج این ماه چی بود؟', 'دومیش از کدوم کارت رفت؟'], 5_340_000, 'خرج خانه'],
  [['کی به ما بدهکاره؟', 'کدومشون زودتر باید بده؟'], 'مینا صالحی', '25 دی'],
  [['who do we owe', 'when is the Mina one due'], '17 Dey'],
  [['وام‌هام رو بگو', 'وام دوم کی تموم میشه'], 'یخچال', '10 تیر'],
  [['حقوق امیرو ریختن؟', 'مال من کی میاد'], 'حقوق نرگس'],
  [['چکی داریم که این ماه سررسیدش باشه؟', 'کدومش زودتره'], 'رضا کاظمی', '8 دی'],
  [['Which account holds the most money?', 'how much is there?'], 269_726_000],
  [['what is our biggest debt', 'and the second biggest?', 'both together?'], 73_800_000],
  // Before and behind it.
  [['بیشترین پولمون امسال سر چی رفته', 'دومیش چیه', 'بعدش چی'], 42_970_000],
  [['when’s the next cheque due', 'and the one after?'], 32_000_000, '29 Bahman'],
  [['قبض آب آخرین بار چقدر بود', 'قبلیش چی؟'], 342_000, '22 شهریور'],
  [['جمعه پیش چقدر خرج کردیم', 'جمعه قبلش چی'], '27 آذر', 854_000],
  [['how much did we spend last summer?', 'and the summer before?'], 'last year', 173_520_000],
  [['از اول سال چه مبلغی صرف رستوران و کافه شده است؟', 'این رقم در مدت مشابه سال گذشته چقدر بود؟'], 36_493_000],
  [['How much petrol money went out in Tir?', 'the next month?', 'and the one after?'], 1_124_000],
])('%j', (sentences, ...wanted) => {
  // The answers in between are not looked at. If one of them goes wrong, it shows only where the
  // last answer builds on it, so a failing row of three sentences may have its cause in the
  // second.
  const { answer, readings } = say(...sentences);
  // Readings are the questions offered where a sentence was not understood. A row must be answered
  // outright: it fails if anything is offered, even when the right figure stands in the text.
  // Checked first, so that a misunderstanding shows as the list of offers and not as a missing
  // number.
  expect(readings).toEqual([]);
  // The text stands on both sides of the comparison only so that a failure prints the whole answer
  // instead of a bare "false". Each wanted value is looked for by itself, so their order in the
  // row does not matter, and the answer may say more than is asked for here.
  for (const one of wanted) expect([answer.text, says(answer.text, one)]).toEqual([answer.text, true]);
});

// The third sentence brings nothing but a month, so the taxi money has to come from the first,
// across the half that was reckoned in between. Were the half kept as the new subject, "and Dey?"
// would no longer be about taxis.
test('what is only reckoned changes nothing of what is spoken of', () => {
  const { text } = say('آذر چقد پول تاکسی دادیم', 'نصفش؟', 'دی چی؟').answer;
  expect(says(text, 906_000)).toBe(true);
});

// The "✓" at the head of a sentence saves the card that the sentence before it opened. The bread
// for 200,000 can then be halved to 100,000, and "how much was it this month?" is asked of bread
// and not of all spending. It is typed as "نون" but expected as "نان", the written form.
test('a card that was saved is spoken of, and one that waits is not reckoned with', () => {
  expect(says(say('۲۰۰ هزار تومن نون خریدم', '✓ نصفش چقدره؟').answer.text, 100_000)).toBe(true);
  expect(says(say('۲۰۰ هزار تومن نون خریدم', '✓ این ماه چقدر شد؟').answer.text, 'نان')).toBe(true);
});

// No "✓" stands before the second sentence, so the card for the 9 million is still open when the
// new total is asked for. The answer has to say so in words, as the person might otherwise take
// the amount for counted.
test('what waits on its card is said to be in no sum', () => {
  expect(say('put 9 million in the kish fund', 'what does that bring it to').answer.text).toContain('not saved yet');
});

// "Half" alone would be reckoned from the sum just told, but here the sentence says half of what:
// Amir's wage. What is named in the sentence goes before what was told.
test('whoever names something else asks anew', () => {
  const { facts } = say('این ماه چقدر خرج کردیم؟', 'نصف حقوق امیر رو پس‌انداز کنیم خوبه؟').answer;
  // This is the figure of the wrong reading, in rials: the month's 49,269,500 tomans are
  // 492,695,000 rials, and half of that is 246,347,500. Only this mix-up is ruled out; the test
  // does not fix the right figure, and it also passes when the answer carries no facts.
  expect(facts?.rials).not.toBe(246_347_500);
});
