// Spending, income and single payments: each figure against the records.
import { expect, test } from 'vitest';
import { dayNumber } from '#core/model/day-number.ts';
import { recordedName } from '#core/model/given-names.ts';
import { jalaliMonthStart, toJalali } from '#core/model/jalali.ts';
import { rialsOf } from '#core/model/money.ts';
import type { Transaction } from '#core/model/records/transaction.ts';
import { transactionsBetween } from '#server/features/transactions/transactions.ts';
import type { Facts } from '../form.ts';
import { demoTalk } from '../testing.ts';

const { basis, say } = demoTalk();

/**
 * Decides from the record and its category names whether an entry belongs to the expected sum, so
 * the expectation doesn't pass through the assistant's own search.
 */
type Fits = (one: Transaction, names: readonly string[]) => boolean;

/** Those of two years that fit, the newest first, with the names of their category and of the one above. */
function entries(fits: Fits, flow = 'hazine'): readonly Transaction[] {
  // Read afresh on each call, from the same household that the questions are put to.
  const { db, owner, now, categories } = basis();
  // The name above is there so that a wide word, such as the one for health, also takes in entries
  // filed one level below it. A category that is missing gives an empty name.
  const namesOf = ({ categoryId }: Transaction) => {
    const own = categories.get(categoryId ?? '');
    return [own, categories.get(own?.parentId ?? '')].map((one) =>
      recordedName('transaction-category', one?.name ?? ''),
    );
  };
  // Starts with the first day of 1404, so that both years the tests ask about are covered. Entries
  // kept out of reports are left out here and must not be in the answers either.
  return transactionsBetween(db, owner, jalaliMonthStart({ year: 1404, month: 1 }), now + 1).filter(
    (one) => one.transactionType === flow && one.includeInReport && fits(one, namesOf(one)),
  );
}

/**
 * Month 0 stands for the whole year. In the questions below "this month" is month 10 of 1405 and
 * "last month" is month 9.
 */
const inMonth = (one: Transaction, month: number, year = 1405) => {
  const date = toJalali(one.tarikh!);
  return date.year === year && (month === 0 || date.month === month);
};
/**
 * An entry without a description gives undefined, which the comparison turns into false.
 */
const titled = (one: Transaction, title: string) => one.description?.includes(title) === true;
/**
 * An entry whose worth in rials can't be told adds 0. Only the total is rounded, not each entry,
 * and the test rounds the answer in the same way before comparing.
 */
const sum = (all: readonly Transaction[]) =>
  Math.round(all.reduce((total, one) => total + (rialsOf(one, basis().rates) ?? 0), 0));

// The third item is the flow and may be left out, which means spending. A condition often joins a
// category name with a title, since the same thing may be filed under another category; an entry
// that fits both ways is still summed once.
test.each<[question: string, fits: Fits, flow?: string]>([
  ['ماه پیش چقدر خرج نون شد', (one, names) => inMonth(one, 9) && (names.includes('نان') || titled(one, 'نان سنگک'))],
  // «لباس بچه» is filed with the children, and counted once.
  ['امسال چقدر لباس خریدیم', (one, names) => inMonth(one, 0) && (names.includes('پوشاک') || titled(one, 'لباس بچه'))],
  ['آذر چقدر درآمد داشتیم', (one) => inMonth(one, 9), 'daramad'],
  ['how much did we spend on restaurants last month', (one, names) => inMonth(one, 9) && names.includes('رستوران')],
  // What people call by one word, and the household files under several.
  [
    'خرج ماشین امسال چقدر شد',
    (one, names) =>
      inMonth(one, 0) && (names.includes('بنزین') || names.includes('سرویس و تعمیر خودرو') || titled(one, 'شخص ثالث')),
  ],
  ['این ماه چقدر پول اسنپ دادیم', (one) => inMonth(one, 10) && (titled(one, 'اسنپ') || titled(one, 'تاکسی اینترنتی'))],
  ['بدون اجاره این ماه چقدر خرج کردیم', (one) => inMonth(one, 10) && !titled(one, 'اجاره')],
  ['بدون اجاره، آبان چقدر خرج کردیم', (one) => inMonth(one, 8) && !titled(one, 'اجاره')],
  [
    'آذر بدون اجاره، رستوران و بنزین چقدر خرج کردیم',
    (one, names) => inMonth(one, 9) && !['اجاره', 'رستوران', 'بنزین'].some((name) => names.includes(name)),
  ],
  // What stands together on one bill is one thing, and no other repair.
  ['ماشین لباسشویی امسال چقدر خرج تعمیر داشت', (one) => inMonth(one, 0) && titled(one, 'ماشین لباسشویی')],
  ['لباس بچه‌ها امسال چقدر شد', (one) => inMonth(one, 0) && (titled(one, 'لباس بچه') || titled(one, 'لباس عید بچه'))],
  ['سفر شمال چقدر شد', (one) => inMonth(one, 5) && (titled(one, 'ویلای شمال') || titled(one, 'لب ساحل'))],
  // The phone is no building, and a wider word is all of it.
  ['امسال چقدر شارژ گوشی دادیم', (one) => inMonth(one, 0) && titled(one, 'شارژ سیم‌کارت')],
  ['هزینه‌های پزشکی امسال چقدر شد', (one, names) => inMonth(one, 0) && names.includes('سلامت')],
  // Both of the times that were said
  ['تابستون، مرداد رو میگم، چقدر خرج شد', (one) => inMonth(one, 5)],
  // Nobody wrote down sneakers: they lie among the clothes.
  ['امسال چقدر پول کتونی دادیم', (one, names) => inMonth(one, 0) && names.includes('پوشاک')],
  [
    'از مهر تا آذر چقدر پول دارو و دکتر دادیم',
    (one, names) =>
      [7, 8, 9].some((month) => inMonth(one, month)) && (names.includes('دارو') || names.includes('پزشک')),
  ],
])('%s: the sum of its entries', (question, fits, flow) => {
  const { facts } = say(question).answer;
  const own = entries(fits, flow);
  // Without this a condition that fits nothing would expect 0, and an answer of 0 would pass
  // without proving anything.
  expect(own.length).toBeGreaterThan(0);
  expect(Math.round(facts!.rials!)).toBe(sum(own));
});

/**
 * Takes the first entry, which is the newest. If no title fits, the result is undefined and the
 * row that uses it fails.
 */
const lastOf = (title: string, flow = 'hazine') => entries((one) => titled(one, title), flow)[0]!;

// The expectations are functions, so the records are read when a test runs and not while the table
// is built. Where a question asks for yes or no, the figure is checked too: a salary that has not
// come yet is answered with no, along with the sum of the last one. In the last row 797 thousand
// tomans are 7,970,000 rials.
test.each<[question: string, expected: () => Partial<Facts>]>([
  ['قبض برق آخری چقد بود', () => ({ rials: sum([lastOf('قبض برق')]), day: lastOf('قبض برق').tarikh! })],
  ['شارژ ساختمون این ماهو دادیم؟', () => ({ yes: true, rials: sum([lastOf('شارژ ساختمان')]) })],
  ['حقوق امیر اومد؟', () => ({ yes: false, rials: sum([lastOf('حقوق امیر', 'daramad')]) })],
  ['کلاس زبان هستی گرون شده؟', () => ({ yes: true, rials: sum([lastOf('کلاس زبان هستی')]) })],
  ['بزرگ‌ترین خرج این ماه چی بود', () => ({ rials: sum([lastOf('اجاره')]) })],
  ['ارزون ترین خرید این هفته چی بود', () => ({ rials: sum([lastOf('نان بربری')]) })],
  ['پرخرج‌ترین روز این ماه کی بود', () => ({ rials: sum([lastOf('اجاره')]), day: lastOf('اجاره').tarikh! })],
  ['خرج این ماه از میانگین بیشتره؟', () => ({ rials: sum(entries((one) => inMonth(one, 10))), yes: true })],
  ['این ماه پول کجا رفت', () => ({ rials: sum([lastOf('اجاره')]) })],
  ['خرج آذر از آبان بیشتر بود؟', () => ({ rials: sum(entries((one) => inMonth(one, 9))), yes: false })],
  ['۷۹۷ هزار تومن برای چی رفته', () => ({ rials: 7_970_000, yes: true })],
])('%s', (question, expected) => {
  // Compares just the facts that a row names; an answer may hold others besides.
  expect(say(question).answer.facts).toMatchObject(expected());
});

test('who asks about themselves after somebody else gets their own', () => {
  // Both sentences belong to one talk, and the answer looked at is the one to the second, which
  // has no month or subject of its own.
  const { facts } = say('امیر این ماه چقدر خرج کرده', 'من چی').answer;
  // The rows are checked from both sides: something that must be among one's own spending, and
  // something that must not.
  expect(facts!.rows!.map(({ name }) => name)).toContain('بستنی');
  expect(facts!.rows!.map(({ name }) => name)).not.toContain('بنزین');
});

test('a year that began before the last months is told whole', () => {
  // The year is added up from the single entries, once for each flow, so a figure built from the
  // last few months alone would not match.
  const [spent, earned] = ['hazine', 'daramad'].map((flow) => sum(entries((one) => inMonth(one, 0, 1404), flow)));
  // What was saved is income less spending.
  expect(say('پارسال چقدر پس‌انداز کردیم').answer.facts!.rials).toBe(earned! - spent!);
});

test('a name that nobody wrote down is never passed over', () => {
  // The unknown word has to come back in the text; a total for the whole year that leaves the word
  // out would fail here.
  expect(say('امسال چقدر خرج قنطورس شد').answer.text).toContain('قنطورس');
});

test('what goes on changes only what was said', () => {
  const { facts } = say('ماه پیش چقدر خرج رستوران شد', 'کافه چی؟').answer;
  // The second question names only the café, so the month must be carried over from the first
  // while the category is replaced.
  expect(facts!.rials).toBe(sum(entries((one, names) => inMonth(one, 9) && names.includes('کافه'))));
  // The day in the facts must lie before month 10 begins, which shows that the talk did not slip
  // back to the present month. Day numbers are compared, so the time of day has no say.
  expect(dayNumber(facts!.day!)).toBeLessThan(dayNumber(jalaliMonthStart({ year: 1405, month: 10 })));
});
