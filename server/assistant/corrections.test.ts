import { expect, test } from 'vitest';
import { toLatinDigits } from '#core/model/format.ts';
import { demoTalk } from './testing.ts';

const { say } = demoTalk();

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
    ['تاكسي ٨٠', '٩٠ مو ٨٠'],
    ['٩٠٬٠٠٠ تومان', 'تاكسي'],
  ],
  // A day alone is one of the month that was said.
  [
    ['یه چک ۳۰ تومنی دادم به آقای رستمی واسه ۱۰ اسفند', '۲۰ ام'],
    ['۳۰٬۰۰۰٬۰۰۰ تومان', 'آقای رستمی', '۲۰ اسفند ۱۴۰۵'],
  ],
  [
    ['فردا ساعت ۴ یادم بنداز زنگ بزنم', 'پس فردا'],
    ['زنگ بزنم', '۱۳ دی ۱۴۰۵، 16:00'],
  ],
])('%j is one card', (sentences, shown) => {
  const { answer, replaces } = say(...sentences);
  const { summary, fields } = answer.action!;
  expect(replaces).toBeDefined();
  expect([summary, ...fields.map(({ value }) => value)].map(toLatinDigits)).toEqual(
    expect.arrayContaining(shown.map(toLatinDigits)),
  );
});

test.each([
  ['نون بربری ۴۵', '✓ نه ۵۵', 'edit_transaction', { id: 'saved', amount: 550_000 }],
  ['wrote a cheque for 20 million to Mr Karimi due 15 Esfand', '✓ 25 million', 'edit_cheque', { id: 'saved' }],
  ['فردا ساعت ۴ یادم بنداز زنگ بزنم', '✓ ساعت ۵', 'create_reminder', { id: 'saved', title: 'زنگ بزنم' }],
  // The goal itself gets no other sum.
  ['برای لپ‌تاپ هستی ۲ میلیون کنار گذاشتم', '✓ نه ۳ میلیون', undefined, undefined],
])('%s: once it is saved, %s changes it', (told, correction, type, payload) => {
  const { action } = say(told, correction).answer;
  expect(action?.type).toBe(type);
  expect(action?.payload).toEqual(payload && expect.objectContaining(payload));
});

test.each([
  ['پول آرایشگاه نصفشو مامانم داد کلش ۱/۲ شد', [6_000_000, 12_000_000]],
  ['مبل خریدیم ۴۰ میلیون، ۱۵ تومنشو دادم بقیه وقتی آوردن', [400_000_000, 150_000_000]],
])('%s: how much was paid is asked', (sentence, sums) => {
  expect(say(sentence).answer.ask?.options?.map(({ said }) => Number.parseInt(said, 10))).toEqual(sums);
});
