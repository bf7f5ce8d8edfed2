import { expect, test } from 'vitest';
import { hear } from './hear.ts';
import { goesOnWith, recall } from './index.ts';
import { inPersian } from './latin.ts';
import { Networks } from './network.ts';
import { allSentences, examplesOf, fingerprint } from './sentences.ts';
import { train } from './training.ts';

test('of sentences that it never heard it knows what most mean, and where it is sure it hardly errs', () => {
  const some = examplesOf.form(allSentences().filter((_, at) => at % 5 === 0));
  const isNew = (_: object, at: number) => at % 10 === 0;
  const known = some.filter((one, at) => !isNew(one, at));
  const course = { size: 32, rounds: 4, leastTimes: 3, missing: 0.3 };
  const ear = Networks.of([train(known, course)]);
  const heard = some.filter(isNew).map(({ features, kind }) => {
    const shares = ear.hear(features);
    const share = Math.max(...shares);
    return { isRight: ear.kinds[shares.indexOf(share)] === kind, isSure: share > 0.8 };
  });
  const rightOf = (all: typeof heard) => all.filter(({ isRight }) => isRight).length / all.length;
  expect(rightOf(heard)).toBeGreaterThan(0.6);
  expect(rightOf(heard.filter(({ isSure }) => isSure))).toBeGreaterThan(0.9);
});

test.each([
  ['مهمون داریم ببین گوشت این ماه چقد دادیم', 'spent.sum', ['what گوشت', 'when این ماه']],
  ['رضا کی قراره پولو بیاره', 'owed.when', ['who رضا']],
  ['پیتزا یک و دویست از کارت خونه', 't.expense', ['what پیتزا', 'amount یک و دویست', 'account کارت خونه']],
])('"%s" is %s', (text, form, marks) => {
  const heard = hear(text);
  expect(heard.forms[0]!.form).toBe(form);
  expect(heard.marksFor(form).map(({ slot, said }) => `${slot} ${said}`)).toEqual(marks);
});

test.each([
  ['أمس اشتريت أرزا بخمسة وتسعين ألف تومان', 'بخمسة وتسعين ألف تومان'],
  ['۵۰$ بازی خریدم', '۵۰$'],
])('of "%s" the whole sum is marked', (text, said) => {
  expect(hear(text).marksFor('t.expense')).toContainEqual({ slot: 'amount', said });
});

test.each([
  ['و پارسال؟', 'spent.sum', true],
  ['and to whom?', 'owing.all', true],
  ['چند قسط؟', 'loan.left', true],
  ['یادم بنداز فردا قبض برق رو بدم', 'spent.sum', false],
  ['how much money do we have', 'owing.all', false],
])('"%s" after %s goes on with it: %s', (text, before, isSo) => {
  expect(goesOnWith(text, before) > 0.5).toBe(isSo);
});

test('it learnt from the sentences that stand there (npm run learn)', () => {
  expect(recall().fingerprint).toEqual(fingerprint());
});

test.each([
  ['دهم تا بیستم آذر چی خریدم', 'when', 'دهم تا بیستم آذر'],
  ['از سر برج تا حالا چقد پول بنزین دادم', 'when', 'از سر برج تا حالا'],
  ['خرج نون از پارسال بیشتر شده؟', 'when2', 'پارسال'],
  ['remind me next tuesday at 6pm to call the plumber', 'due', 'next tuesday at 6pm'],
])('of "%s" the whole time is heard', (text, slot, said) => {
  const { forms, marksFor } = hear(text);
  const marks = marksFor(forms[0]!.form);
  expect(marks.find((mark) => mark.slot === slot)?.said).toBe(said);
});

test.each([
  ['in mah cheghad kharj kardim', 'این ماه چقد خرج کردیم'],
  ['ghest mashin key tamum mishe?', 'قسط ماشین کی تموم میشه?'],
  ['emrooz be reza 200 toman dadam', 'امروز به رضا 200 تومن دادم'],
  ['+ mah e pish chi', '+ ماه پیش چی'],
  ['Kish trip?', 'Kish trip?'],
  ['how much did we spend on noon', 'how much did we spend on noon'],
  ['bread 50k', 'bread 50k'],
])('Persian in Latin letters is read as Persian, English as it is: %s', (typed, read) => {
  expect(inPersian(typed)).toBe(read);
});
