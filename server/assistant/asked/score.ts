// How many sentences of a table get the figure, name and day that the records of the demo household hold.
import { noteLanguage } from '#server/people/language.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { answerTo, type Given } from '../chat.ts';
import { nowhere } from '../listener.ts';
import { booksOf } from './books.ts';
import { asks, says } from './checked.ts';
import type { Table } from './tables.ts';

/**
 * Questions are asked with no page, story or choice, so what they lean on is the talk of their
 * session.
 */
const alone = { page: nowhere, story: null, choice: null, clarified: null, saved: [] };

/**
 * Count is right plus the lengths of asked and wrong: of 10 sentences with 7 right and 2 asked
 * back, wrong holds 1.
 */
export interface Score {
  readonly count: number;
  readonly right: number;
  /** Not right, but asked back. */
  readonly asked: readonly string[];
  readonly wrong: readonly string[];
}

/** All that a person reads of it. */
function readIn({ answer: { text, action, ask }, readings }: Given): {
  readonly said: string;
  readonly isAsking: boolean;
} {
  const isAsking = readings.length > 0 || ask !== undefined;
  // The payload holds rials and the tables want tomans, so 9,000,000 is read as 900,000.
  const card = action && [action.type, action.summary, Number(action.payload.amount) / 10, action.payload.kind];
  const fields = action?.fields.map(({ value }) => value) ?? [];
  const offers = [...readings.map(({ preview }) => preview), ...(ask?.options ?? []).map(({ label }) => label)];
  // The marker asks is added as text, so that a row can want it like a word or a figure.
  return { said: [text, ...(card ?? []), ...fields, ...offers, isAsking ? asks : ''].join('\n').trim(), isAsking };
}

export function scoreOf(db: Database, person: Person, { language, checkedBy }: Table): Score {
  noteLanguage(db, person.id, language);
  // Set by the latest row without a "+", so rows have to be asked in order. Each such question
  // names its own session, and a "+" row stays in the one above it.
  let sessionId = '';
  const missed = checkedBy(booksOf(db, person.id)).map(([question, ...wanted]) => {
    // A "+" goes on with the one above.
    const isFurther = question.startsWith('+ ');
    if (!isFurther) sessionId = question;
    const given = answerTo(db, person, { ...alone, question: isFurther ? question.slice(2) : question, sessionId });
    const { said, isAsking } = readIn(given);
    // All that is wanted has to be found. A right row leaves undefined, which the flatMap below
    // drops.
    return wanted.every((one) => says(said, one))
      ? undefined
      : { isAsking, told: `${question}: ${JSON.stringify(wanted)} in\n    ${said}` };
  });
  const wrong = missed.flatMap((one) => one ?? []);
  return {
    ...{ count: missed.length, right: missed.length - wrong.length },
    asked: wrong.flatMap(({ isAsking, told }) => (isAsking ? told : [])),
    wrong: wrong.flatMap(({ isAsking, told }) => (isAsking ? [] : told)),
  };
}
