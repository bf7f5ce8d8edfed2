/*
 * Differently worded questions in Persian, Arabic and English go through one demo talk, and what
 * is checked is the facts of the answer, not its wording. The first test compares two wordings of
 * a question with each other, so no expected sums are written down. The other two check how sums
 * relate and which names are listed.
 */
import { expect, test } from 'vitest';
import { demoTalk } from './testing.ts';

const { say } = demoTalk();

// A new row needs a second question that the demo data answers with a sum above zero.
test.each([
  ['كم مرة أكلنا برا الشهر الماضي؟', 'ماه پیش چند بار برای بیرون‌بر و رستوران خرج شد'],
  ['چقدر پول نقد تو خونه داریم', 'موجودی کیف پول نقدی چقدره'],
  ['ماشین امسال چقدر خرج تعمیر داشته', 'امسال چقدر خرج تعمیر ماشین شد'],
  ['این دو سه ماه رستوران چقدر شده', '۳ ماه گذشته چقدر خرج رستوران شد'],
  ['حقوق آذر واریز شده', 'آذر حقوق واریز شد؟'],
  ['كم دفعنا للإيجار هذه السنة وكم للكهرباء', 'امسال چقدر برای اجاره و برق دادیم'],
  ['how much went out of the house account for groceries in Azar', 'آذر از کارت خرج خانه چقدر خرج خوراک خانه شد'],
  ['what have I spent in cafes since summer finished', 'از اول مهر چقدر خرج کافه شد'],
  ['كم مرة رحت عالقهوة مع رفقاتي من أول الخريف؟', 'از اول مهر چند بار خرج کافه با دوستان شد'],
  ['قديش كلفنا مشوار الشمال بالصيف', 'تابستون سفر شمال چقدر شد'],
  ['purchases between 1 and 2 million in Azar', 'خرجای بین یک تا دو میلیون آذر'],
  // What is said beside the question belongs to nothing.
  ['از اول سال چند بار رفتم آرایشگاه؟ به امیر نگیا', 'امسال چند بار خرج آرایشگاه شد'],
  ['my sister asked how much we owe Mina', 'how much do we owe Mina?'],
  ['مصاري الفريلانس قديش طلعوا هالسنة؟', 'امسال از کار آزاد چقدر درآمد داشتیم'],
  ['كم صرفنا بالأسبوع على الأكل بالخريف', 'پاییز هفته‌ای چقدر خرج خوراک خانه شد'],
  ['how much a month did we spend on cafés this year', 'امسال ماهی چقدر خرج کافه شد'],
  ['از نونوایی برگشتم. امسال چقدر پول گوشت دادیم؟', 'امسال چقدر پول گوشت دادیم'],
  ['درهم امروز چنده', 'قیمت درهم امارات'],
])('"%s" gets what "%s" gets', (said, plainly) => {
  const { facts } = say(said).answer;
  // Without this, two questions that both got no facts would count as equal.
  expect(facts?.rials).toBeGreaterThan(0);
  expect(facts).toEqual(say(plainly).answer.facts);
});

test('the bank holds neither cash nor the money of other questions', () => {
  // An answer without a sum counts as 0, which the check on the bank then refuses.
  const held = (said: string) => say(said).answer.facts?.rials ?? 0;
  const [all, inBank, cash] = ['کلا چقدر پول داریم', 'تو بانک چقدر پول داریم', 'چقدر پول نقد داریم'].map(held);
  expect(inBank).toBeGreaterThan(0);
  // Had the bank question told the whole, any cash on top would exceed it.
  expect(inBank! + cash!).toBeLessThanOrEqual(all!);
});

test('of installments, nothing else that is due is told', () => {
  const names = say('تا عید روی هم چقدر قسط باید بدیم').answer.facts?.rows?.map(({ name }) => name) ?? [];
  // This also proves the list is not empty, as an empty one would pass the next check.
  expect(names).toContain('وام خودرو');
  expect(names).not.toContain('دبستان نور');
});
