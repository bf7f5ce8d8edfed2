/*
 * Asks Persian questions of the demo books and checks the facts in the answers, not their wording.
 * Expected sums and days are read from the same books through `basis()`.
 */
import { expect, test } from 'vitest';
import { openWithPeople } from '../books/people.ts';
import { demoTalk } from '../testing.ts';

const { say, basis } = demoTalk();

// With a month named, `rials` is the sum of that month's payments, so it equals the last payment
// only while Azar holds just that one. A month without payments gives `yes: false`, though the
// loan was partly repaid before.
test('who paid in a month is told by the payments of that month, parts of a loan too', () => {
  const azar = say('در آذر مینا پول ما را داد؟').answer.facts;
  const dey = say('مینا این ماه پولمونو داده؟').answer.facts;
  const mina = openWithPeople(basis()).find(({ name, kind }) => name === 'مینا صالحی' && kind === 'plan')!;
  const last = mina.payments.at(-1);
  expect(azar).toMatchObject({ yes: true, rials: last!.rials, day: last!.day });
  expect(dey).toMatchObject({ yes: false });
});

// An unrecorded relative gets the recorded names as options instead of a sum; the short «رضا» is
// then enough to pick the full name.
test('a relative is written down by name: which one it is, is asked', () => {
  const { ask } = say('داداشم چقد بهمون بدهکاره').answer;
  expect(ask?.options?.map(({ said }) => said)).toContain('رضا کاظمی');
  expect(say('داداشم چقد بهمون بدهکاره', 'رضا').answer.facts?.rows?.[0]?.name).toBe('رضا کاظمی');
});

// A shorter name may find a longer one, as "غلام" finds «غلامرضا», but not the reverse: no facts
// means that no sum of رضا is told for somebody else.
test('"رضایی" is another than رضا', () => {
  expect(say('رضایی چقدر به ما بدهکار است؟').answer.facts).toBeUndefined();
});
