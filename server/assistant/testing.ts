// For tests: conversations about the demo household, held on Friday, 11 Dey 1405.
import { afterAll, beforeAll, vi } from 'vitest';
import type { SentDraft } from '#core/model/assistant-cards.ts';
import { formatJalaliDateLong } from '#core/model/jalali.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { moneyWriter } from '#core/model/money-writer.ts';
import { provideFamily } from '#server/demo/households.ts';
import { type Basis, basisOf } from '#server/features/plan/basis.ts';
import { noteLanguage } from '#server/people/language.ts';
import { findPersonByMobile, type Person } from '#server/people/people.ts';
import { findRecord } from '#server/store/records.ts';
import { startServer } from '#server/testing.ts';
import { answerTo, type Given, type Typed } from './chat.ts';
import { nowhere } from './listener.ts';

/** In which language a sentence was written. */
export function languageOf(text: string): AppLanguage {
  if (!/[\u0600-\u06ff]/.test(text)) return 'en';
  return /[يكىةأإ]|(?:^|\s)(?:شكد|شگد|هال\p{L}+|ال\p{L}{3,})/u.test(text) && !/[پچژگ]|می\u200c|\sرو?\s/u.test(text)
    ? 'ar'
    : 'fa';
}

/** Names of records, by the member of a payload that holds their id. */
const kinds = { categoryId: 'transaction-category', accountId: 'hesab-banki', toAccountId: 'hesab-banki' } as const;

export function demoTalk() {
  let world: Awaited<ReturnType<typeof startServer>>;
  let person: Person;
  let sessions = 0;
  beforeAll(async () => {
    vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-01-01T12:00:00+03:30') });
    world = await startServer();
    person = findPersonByMobile(world.server.db, provideFamily(world.server.db))!;
  });
  afterAll(async () => {
    vi.useRealTimers();
    await world.app.close();
  });
  const alone = { page: nowhere, story: null, choice: null, clarified: null };
  /** The answer to the last of several sentences. A "✓" before one says that the card above was saved. */
  function sayWith(more: Partial<Typed>, ...sentences: readonly string[]): Given {
    const { db } = world.server;
    const sessionId = `${++sessions}`;
    let last: Given | undefined;
    for (const sentence of sentences) {
      const question = sentence.replace(/^✓ /, '');
      const saved = question === sentence ? [] : [{ turnId: last!.turnId, id: 'saved' }];
      noteLanguage(db, person.id, languageOf(question));
      last = answerTo(db, person, { ...alone, sessionId, question, saved, ...more });
    }
    return last!;
  }
  return {
    world: () => world,
    person: () => person,
    basis: (): Basis => basisOf(world.server.db, person),
    say: (...sentences: readonly string[]): Given => sayWith({}, ...sentences),
    /** From a page, with what was chosen, … */
    sayWith,
    /** All that a payload would save, as people read it. */
    savedBy({ payload }: SentDraft): readonly string[] {
      const { db } = world.server;
      const { language, currency, rates } = basisOf(db, person);
      return Object.entries(payload).flatMap(([member, value]) => {
        if (value === undefined) return [];
        if (member in kinds) {
          const { name } = findRecord(db, person.id, kinds[member as keyof typeof kinds], `${value}`)!.doc;
          return `${name}`;
        }
        if (member === 'dateIso') return formatJalaliDateLong(`${value}`, language);
        if (member === 'amount') return moneyWriter(currency, rates).ofRials(Number(value));
        return member === 'description' ? `${value}` : [];
      });
    },
  };
}
