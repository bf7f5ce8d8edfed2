// The phone and the server conclude the same from the same books, on days all over a year, and the pages that only the phone
// has agree with them.
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { Advice } from '#core/model/advice/figures.ts';
import { adviceProvider } from '#core/money/advice.ts';
import { appStore } from '#core/state/app-store.ts';
import { adviceFor } from '#server/features/advice/advice.ts';
import { householdOf } from '#server/people/household.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { startFamilyPhone } from './testing.ts';

const begin = Date.parse('2026-03-25T12:00:00+03:30');
const days = Array.from({ length: 12 }, (_, index) => begin + index * 31 * 86_400_000);

let family: Awaited<ReturnType<typeof startFamilyPhone>>;
beforeAll(async () => {
  family = await startFamilyPhone(begin);
  appStore().sub(adviceProvider, () => {});
});
afterAll(() => family.stop());

/** Everything that pages and sentences take from it, in whole rials. */
const figuresOf = ({ movements, diary: _, ...figures }: Advice) =>
  JSON.parse(
    JSON.stringify({ ...figures, movements: movements.length }, (_key, value) =>
      typeof value === 'number' ? Math.round(value) : value,
    ),
  );

test('phone and server come to the same figures', { timeout: 300_000 }, async () => {
  const store = appStore();
  for (const time of days) {
    await family.wakeUpOn(time);
    const person = findPersonByMobile(family.db, family.mobile)!;
    const there = figuresOf(adviceFor(householdOf(family.db, person), time));
    await vi.waitFor(
      () => expect(figuresOf(store.get(adviceProvider)!), new Date(time).toDateString()).toEqual(there),
      5000,
    );
  }
});
