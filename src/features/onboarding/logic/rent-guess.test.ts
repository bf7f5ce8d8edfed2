/*
 * Runs guessRent on small lists, one case for each way it can settle.
 */
import { expect, test } from 'vitest';
import { guessRent, type RentCandidate } from './rent-guess.ts';

const paid = (label: string, rials: number): RentCandidate => ({ label, rials });

// Lower median: 10 and 30 give index (2 - 1) >> 1 = 0, hence 10. Zero rials never count.
test.each<[string, RentCandidate[], RentCandidate[], number | null]>([
  ['of two payments the lower', [], [paid('اجاره', 30), paid('کرایه\u200cخانه خرداد', 10), paid('نان', 5)], 10],
  ['a recurring one is certain', [paid('قبض', 1), paid('خانه اجاره', 40)], [paid('اجاره', 10)], 40],
  ['no rent', [paid('اجاره', 0)], [paid('کرایه تاکسی', 10)], null],
])('%s', (_, recurring, payments, guess) => {
  expect(guessRent(recurring, payments)).toBe(guess);
});
