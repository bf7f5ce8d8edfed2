import { expect, test } from 'vitest';
import { toLatinDigits } from '#core/model/format.ts';
import { demoTalk } from '../testing.ts';

const { say, savedBy } = demoTalk();

/** The kind, the toman, and what the fields say. */
function cardFor(...sentences: readonly string[]) {
  const { action } = say(...sentences).answer;
  if (!action) return;
  const { type, payload, fields } = action;
  const kind = type === 'create_transfer' ? 'moved' : { hazine: 'paid', daramad: 'got' }[`${payload.kind}`];
  return [kind, Number(payload.amount) / 10, ...fields.map(({ value }) => toLatinDigits(value))];
}

const [today, yesterday] = ['11 دی 1405', '10 دی 1405'];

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
])('%s is proposed as %j', (sentences, card) => {
  expect(cardFor(...sentences)?.slice(0, card.length)).toEqual(card);
});

test.each([
  ['۴ تا لاستیک خریدم ۲۲ تومن', 'amount'],
  ['دیشب بچه ها رو بردیم پیتزا ۹۸۰ تومن شد امیر حساب کرد', 'account'],
  ['۵ تومن ریختم به پس‌انداز', 'account'],
])('%s: the %s is asked for', (sentence, slot) => {
  const { answer } = say(sentence);
  expect(answer.ask?.slot).toBe(slot);
  expect(answer.ask?.options?.length).toBeGreaterThan(1);
  expect(answer.action).toBeUndefined();
});

test('a direction that the books do not speak for is asked', () => {
  expect(
    say('کلاس خصوصی ریاضی ۲ میلیون')
      .readings.map(({ code }) => code)
      .sort(),
  ).toEqual(['t.expense', 't.income']);
});

test('what came back lowers the expense that it gives back', () => {
  const { action } = say('پول لباس گرم رو پس گرفتم ۷ میلیون و ۸۸۰').answer;
  expect(action?.payload).toMatchObject({ kind: 'daramad', amount: 78_800_000, refundOfId: expect.any(String) });
});

test.each(['دیروز مرغ گرفتم ۴۲۰', '۱۰ میلیون از پس‌انداز زدم به خرج خونه', 'کفش هستی رو پس دادم ۷۲۰ برگشت به کارت ملی'])(
  'the card shows what is saved: %s',
  (sentence) => {
    const { action } = say(sentence).answer;
    const shown = [action!.summary, ...action!.fields.map(({ value }) => value)];
    expect(shown).toEqual(expect.arrayContaining([...savedBy(action!)]));
  },
);
