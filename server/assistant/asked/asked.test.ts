// Several hundred sentences of people who never saw the code, held against the records of the demo household.

import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import type { AppLanguage } from '#core/model/language.ts';
import { provideFamily } from '#server/demo/households.ts';
import { noteLanguage } from '#server/people/language.ts';
import { findPersonByMobile } from '#server/people/people.ts';
import { startServer } from '#server/testing.ts';
import { answerQuestion } from '../ask.ts';
import { type Books, booksOf } from './books.ts';
import { asks, type Checked, says } from './checked.ts';
import { tables } from './tables.ts';

let world: Awaited<ReturnType<typeof startServer>>;
let family: string;
beforeAll(async () => {
  // They speak of Azar and of yesterday: it is Friday, the 11th of Dey.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-01-01T12:00:00+03:30') });
  world = await startServer();
  family = provideFamily(world.server.db);
});
afterAll(async () => {
  vi.useRealTimers();
  await world.app.close();
});

/** A learner may lose one sentence where it wins ten; more than a few are a fault. */
const mostWrong = 0.04;

/** All that the answers lack, where it is more than a few. */
function tooManyWrong(checkedBy: (books: Books) => readonly Checked[], language: AppLanguage): readonly string[] {
  const { db } = world.server;
  const person = findPersonByMobile(db, family)!;
  noteLanguage(db, person.id, language);
  let session = '';

  function answerTo(question: string): string {
    const isFurther = question.startsWith('+ ');
    if (!isFurther) session = question;
    const subject = { scope: '', entityId: '', label: '' };
    const said = { question: isFurther ? question.slice(2) : question, sessionId: session };
    const { answer, readings } = answerQuestion(db, person, {
      ...{ ...said, subject, story: null, choice: null, clarified: null },
    });
    const { text, action, choose, isAsking } = answer;
    return [
      text,
      ...(action
        ? [action.type, String(action.payload.kind), action.summary, String(Number(action.payload.amount) / 10)]
        : []),
      ...(action?.fields ?? []).map(({ value }) => value),
      ...(choose?.options ?? []).map(({ label }) => label),
      readings.length > 0 || choose || isAsking ? asks : '',
    ].join('\n');
  }

  const all = checkedBy(booksOf(db, person.id));
  const wrong = all.flatMap(([question, ...wanted]) => {
    const answer = answerTo(question);
    const missing = wanted.filter((one) => !says(answer, one));
    return missing.length > 0 ? [`${question}: ${JSON.stringify(missing)} missing in «${answer.trim()}»`] : [];
  });
  return wrong.length > all.length * mostWrong ? wrong : [];
}

test.each(Object.entries(tables))(
  'nearly all get the figure, name and day that their records hold: %s',
  (_, { checkedBy, language }) => {
    expect(tooManyWrong(checkedBy, language)).toEqual([]);
  },
);
