/*
 * Runs splits through the functions that change them, each step starting from an earlier result,
 * so the order of the lines in the first test matters. The second test goes the other way, from a
 * recorded expense back to a split.
 */
import { expect, test } from 'vitest';
import { sumOfShares } from '#core/model/dong/shares.ts';
import { DongExpense } from '#core/model/records/dong.ts';
import {
  sharesOf,
  splitAmongAll,
  splitByHand,
  splitOfExpense,
  withMemberToggled,
  withPayer,
  withTotal,
} from './split.ts';

const members = ['a', 'b', 'c'].map((id) => ({ id }));
/**
 * Does not divide by three: 333,333 each leaves 1 over, which the last share takes.
 */
const total = 1_000_000;

test('a split by hand begins with shares that make up the whole, also after somebody joined or left', () => {
  const byHand = splitByHand(splitAmongAll(members, 'a'), total);
  expect(byHand.texts).toEqual({ a: '333333', b: '333333', c: '333334' });
  const two = withMemberToggled(byHand, 'b', members, total);
  expect(sharesOf(two, total)).toEqual(new Map(Object.entries({ a: 500_000, c: 500_000 })));
  // The total may come last; a share that somebody typed stays.
  expect(withTotal(splitByHand(two, 0), 0, 900).texts).toEqual({ a: '450', c: '450' });
  // Makes up the total but differs from the equal 500,000 each, so a new total of 900 leaves it
  // alone.
  const typed = { ...two, texts: { a: '700000', c: '300000' } };
  expect(withTotal(typed, total, 900)).toEqual(typed);
  // Who pays takes part.
  expect(withMemberToggled(two, 'a', members, total)).toEqual(two);
  // Paying brings b back in, placed by the order of the group and not at the end, and the shares
  // are filled anew.
  const three = withPayer(two, 'b', members, total);
  expect(three.memberIds).toEqual(['a', 'b', 'c']);
  expect(sumOfShares(sharesOf(three, total))).toBe(total);
});

test('an expense opens as it was entered, with the part of who paid', () => {
  const owed = { fromDongMemberId: 'a', mablagh: 333_333 };
  const items = [
    { ...owed, toDongMemberId: 'b' },
    { ...owed, toDongMemberId: 'c', mablagh: 333_334 },
  ];
  // The others owe 333,333 + 333,334 = 666,667, which leaves 333,333 for the payer.
  const split = splitOfExpense(DongExpense.read({ mablagh: total, items }), members);
  expect(split).toEqual({ payerId: 'a', memberIds: ['a', 'b', 'c'], texts: { a: '333333', b: '333333', c: '333334' } });
});
