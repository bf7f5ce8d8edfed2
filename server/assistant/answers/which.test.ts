/*
 * Runs whole conversations through the demo talk and checks which record the last question singles
 * out as largest, smallest, first or last. Follow-up sentences lean on what the earlier ones were
 * told, so their order within a case matters.
 */
import { expect, test } from 'vitest';
import { demoTalk } from '../testing.ts';

const { say } = demoTalk();

test.each([
  [['کدوم وامم از همه سنگین‌تره'], 'وام خودرو'],
  [['کدوم وامم از همه سنگین‌تره', 'کوچیک‌ترینش چی'], 'وام قرض‌الحسنه'],
  [['کدوم وام زودتر تموم میشه'], 'وام قرض‌الحسنه'],
  // Loans are debts, though they are owed to nobody whom one knows.
  [['What are our debts?', 'Which is the biggest?'], 'وام خودرو'],
  [['What are our debts?', 'Who do we owe the most?'], 'مینا صالحی'],
  [['شو الشيكات اللي لي عند الناس', 'متى ينصرف أقربها؟'], 'رضا کاظمی'],
  [['کدوم چکم نزدیک‌تره'], 'دبستان نور'],
  // One that was given or one that comes in, unless it is said which.
  [['هل لدينا شيكات مستحقة هذا الشهر؟', 'لمن الشيك الأكبر؟'], 'دبستان نور'],
  [['کدوم چک دریافتی از همه بزرگتره'], 'مینا صالحی'],
  [['کی از همه بیشتر به ما بدهکاره'], 'مینا صالحی'],
  [['کدوم بودجه از همه کمتر مونده'], 'آموزش'],
  [['کدوم دارایی‌ام بیشتر سود داده'], 'زمین دماوند'],
  [['أي هدف سنبلغه أولاً؟'], 'سفر کیش'],
])('%j: %s', (sentences, name) => {
  const { answer, readings } = say(...sentences);
  expect(readings).toEqual([]);
  // The winner is expected at the head of the rows, with the others behind it in order.
  expect(answer.facts?.rows?.[0]?.name).toBe(name);
});

test('what nobody has priced is not the cheapest thing', () => {
  const rows = say('کم‌ارزش‌ترین داراییمون چیه').answer.facts?.rows ?? [];
  // Without this the next check would pass on an empty list, since every() is true of nothing.
  expect(rows.length).toBeGreaterThan(1);
  expect(rows.every(({ rials }) => rials! > 0)).toBe(true);
});

test('what is left of the one that was found is told next', () => {
  const { facts } = say('کدوم وام زودتر تموم میشه', 'چقد ازش مونده').answer;
  // The whole list is compared, so a second loan told beside the found one would fail.
  expect(facts?.rows?.map(({ name }) => name)).toEqual(['وام قرض‌الحسنه']);
});
