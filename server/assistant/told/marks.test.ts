/*
 * Checks how marks heard in a sentence are corrected and completed before a card is made of them,
 * who owes whom in loan sentences, and what a finished card still has to ask or name. Sentences
 * and their marks are written as short strings, turned into marks, run through the code under test
 * and written back as one string, so that a failure reads like the table row it came from. The
 * tables share one demo household and one sample card, and no test changes either.
 */
import { expect, test } from 'vitest';
import type { Answer, Mark, Meant, SlotName } from '../form.ts';
import { listenFor } from '../listener.ts';
import { Slots } from '../slots/slots.ts';
import { demoTalk } from '../testing.ts';
import { withAllSaid } from './all-said.ts';
import { directionIn } from './direction.ts';
import { heldAgainst } from './marks.ts';

const { basis, person } = demoTalk();

/** "what:نون amount:۵۰" as marks. */
const marksIn = (written: string): readonly Mark[] =>
  written.split('; ').map((one) => {
    // Pairs are parted by "; " and a slot from its words by ": ", both with the space. Without
    // that space "said" would be undefined, which the cast hides from the type checker.
    const [slot, said] = one.split(': ') as [SlotName, string];
    return { slot, said };
  });
const writtenOf = (marks: readonly Mark[]) => marks.map(({ slot, said }) => `${slot}: ${said}`).join('; ');
const slotsOf = (marks: readonly Mark[] = []) => new Slots(listenFor(basis(), person()), marks);

test.each([
  // A time that was cut in two, one that says what was paid for, and one that was passed over
  [
    't.expense',
    'The water bill for Azar was 143k, paid it today',
    'what: water bill; when: Azar; amount: 143k; when: today',
    'what: water bill; amount: 143k; when: today',
  ],
  [
    't.borrowed',
    'از دایی ۳ تومن گرفتم تا حقوق بیاد',
    'who: دایی; amount: ۳ تومن',
    'who: دایی; amount: ۳ تومن; due: تا حقوق بیاد',
  ],
  [
    't.lent',
    'I give Reza 1 million, he will return next month',
    'who: Reza; amount: 1 million',
    'who: Reza; amount: 1 million; due: next month',
  ],
  [
    't.lent',
    'به مینا ۲ تومن قرض دادم برای اجاره‌ی ماه بعد',
    'who: مینا; amount: ۲ تومن; what: اجاره‌ی; due: ماه بعد',
    'who: مینا; amount: ۲ تومن; what: اجاره‌ی ماه بعد',
  ],
  ['t.instalment', 'سحبوا قسط السيارة والثلاجة', 'what: السيارة', 'what: السيارة; what: والثلاجة'],
  ['t.instalment', 'قسط ماشین و یخچالو دادم', 'what: ماشین', 'what: ماشین; what: یخچالو'],
  // A day that was taken for a sum, and one for the day by which something has to be paid
  ['t.lent', 'به رضا ۲ تومن تا پنجم بهمن', 'who: رضا; due: پنجم بهمن', 'who: رضا; due: پنجم بهمن'],
  // A month for which it is owed is none by which it is due.
  [
    't.lent',
    'The tenant still owes 3 million for Dey',
    'who: tenant; amount: 3 million; due: Dey',
    'who: tenant; amount: 3 million; what: Dey',
  ],
  // The sides of a transfer, and who pays
  [
    't.transfer',
    'Took 2m from the machine with the card of Narges',
    'amount: 2m; to: Narges',
    'amount: 2m; account: Narges',
  ],
  ['t.expense', 'Pizza 890k, Amir paid', 'what: Pizza; amount: 890k', 'what: Pizza; amount: 890k; who: Amir'],
  // What is the price of one, and what stands behind another
  [
    't.expense',
    'سه تا بلیط ۱۵۰ تومنی و پاپ‌کورن ۹۰',
    'what: بلیط; amount: ۱۵۰ تومنی و پاپ‌کورن ۹۰',
    'count: سه; what: بلیط; each: ۱۵۰ تومنی; what: پاپ‌کورن; amount: ۹۰',
  ],
  ['t.expense', 'واسه امیر پالتو خریدم ۲ تومن', 'what: پالتو; amount: ۲ تومن', 'what: پالتو; amount: ۲ تومن'],
])('%s, "%s": %s is %s', (form, text, heard, held) => {
  // With nothing meant before, no day, purse or person can be carried over, so whatever is added
  // comes from the sentence itself.
  const told = { text, form, slots: slotsOf(), last: undefined };
  expect(writtenOf(heldAgainst(told, marksIn(heard)))).toBe(held);
});

test('what is told right after was on the same day, and paid from the same purse', () => {
  const last: Meant = { form: 't.expense', marks: marksIn('what: مصروفه; account: نقدًا; when: أمس') };
  const after = (text: string) =>
    writtenOf(heldAgainst({ text, form: 't.expense', slots: slotsOf(), last }, marksIn('amount: وخمسين ألفًا')));
  // The leading "و" before a sum makes this a further payment, so purse and day carry over.
  // "للحافلة" says what it was for, so "مصروفه" does not. In the next sentence the verb comes
  // first, and nothing is carried.
  expect(after('وخمسين ألفًا للحافلة')).toBe('amount: وخمسين ألفًا; account: نقدًا; when: أمس');
  expect(after('دفعت وخمسين ألفًا للحافلة')).toBe('amount: وخمسين ألفًا');
});

// The form that was heard decides only where a debt is spoken of as past, as in "بدهکار بودم".
// Undefined means that the words settle no direction.
test.each([
  ['آقای فتحی ۲ میلیون از بنده قرض گرفتند', 't.borrowed', 't.lent'],
  ['رضا ۱ میلیون بهم قرض داد', 't.lent', 't.borrowed'],
  ['علی یه میلیون از من طلب داره', 't.lent', 't.borrowed'],
  ['علی یک تومن بدهکارمه', 't.borrowed', 't.lent'],
  ['أحمد مديون لي بمليون', 't.borrowed', 't.lent'],
  ['آرش ۷۰۰ بهم بدهکار بود داد', 't.borrowed', 't.got_back'],
  ['به داداشم ۴ تومن دادم که بهش بدهکار بودم', 't.lent', 't.paid_back'],
  ['۲ تومن به مینا دادم', 't.lent', undefined],
])('%s, heard as %s, is %s', (text, heard, direction) => {
  expect(directionIn(text, heard)).toBe(direction);
});

/**
 * 750 thousand tomans are 7,500,000 rials, which is the sum that the sentences below speak of.
 */
const card: Answer = {
  text: 'card',
  facts: { rials: 7_500_000 },
  action: { type: 'create_transaction', summary: '', payload: { accountId: 'one' }, fields: [] },
};

// Only the listed properties are compared. A second sum or a shared bill makes the amount a
// question, a tip of "۵۰" is named while the action stays, and the "پنجم" of a date is no sum left
// out.
test.each([
  ['آرایشگر ۷۵۰ با ۵۰ هزار تومن انعام', 'what: آرایشگر; amount: ۷۵۰', { ask: { slot: 'amount' } }],
  ['اشترينا خروف بـ ٧٥٠ مناصفة مع أخي', 'amount: ٧٥٠', { ask: { slot: 'amount' } }],
  [
    'آرایشگر ۷۵۰ با انعام ۵۰',
    'what: آرایشگر; amount: ۷۵۰',
    { text: expect.stringContaining('۵۰'), action: card.action },
  ],
  ['تاکسی ۷۵۰ پنجم دی', 'what: تاکسی; amount: ۷۵۰; when: پنجم دی', card],
])('what a card leaves out of "%s" is asked or named', (text, marks, expected) => {
  const said = { basis: basis(), form: 't.expense', slots: slotsOf(marksIn(marks)), text };
  expect(withAllSaid(said, card)).toMatchObject(expected);
});

test('an account that the household has not is asked for, and so is the day of a month that is over', () => {
  const said = (marks: string) => ({
    basis: basis(),
    form: 't.instalment',
    slots: slotsOf(marksIn(marks)),
    text: marks,
  });
  // The sample card already has an account, so its payload is emptied here to leave the account
  // open.
  const action = { ...card.action!, payload: {} };
  expect(withAllSaid(said('account: کارت سامان'), { ...card, action }).ask).toMatchObject({ slot: 'account' });
  // This is 30 Azar, the last day of that month, while "آذر" names no day in it. Noon in Tehran
  // falls on the same date in UTC.
  const day = new Date('2026-12-21T12:00:00+03:30');
  expect(withAllSaid(said('when: آذر'), { ...card, facts: { day } }).ask).toMatchObject({ slot: 'when' });
});
