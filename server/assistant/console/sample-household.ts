// The household by which an evaluation asks: always the same one, so that its result says something about the assistant and
// nothing about whoever looks. It lives in memory only.
import { dayMs } from '#core/model/day-number.ts';
import type { AppLanguage } from '#core/model/language.ts';
import { tomanCurrencyId } from '#core/model/money.ts';
import type { Doc, RecordType } from '#core/model/record.ts';
import { Aghsat } from '#core/model/records/aghsat.ts';
import { Hadaf } from '#core/model/records/hadaf.ts';
import { HesabBanki } from '#core/model/records/hesab-banki.ts';
import type { Server } from '#server/api/server.ts';
import { seedEverybody } from '#server/given/household.ts';
import { noteLanguage } from '#server/people/language.ts';
import { addPerson, type Person } from '#server/people/people.ts';
import { type Change, changeRecords } from '#server/store/changes.ts';
import { type Database, openDatabase } from '#server/store/database.ts';
import { type Listener, listenTo } from '../listener.ts';

interface SampleHousehold {
  readonly db: Database;
  readonly person: Person;
  listenIn(language: AppLanguage): Listener;
}

/**
 * A negative number gives a past moment. The car loan's first due date, at -20, is thus 20 days
 * ago whenever the household is opened, and the questions about it meet the same situation each
 * time.
 */
const daysAhead = (days: number) => new Date(Date.now() + days * dayMs).toISOString();

/**
 * Reading the held fields and writing them back through the record type gives the document the
 * form in which that type writes itself. The id goes beside the document, not into it.
 */
const recordOf = <T extends { readonly id: string }>(kind: string, type: RecordType<T>, held: Doc): Change => {
  const { id, ...doc } = type.toJson(type.read(held));
  return { kind, id: String(id), doc };
};

/** What the questions that the app offers call by name. */
const belongings = (): readonly Change[] => [
  recordOf('hesab-banki', HesabBanki, { id: 'card', name: 'کارت', bank: 'melli', mojodiAvaliye: '90000000' }),
  recordOf('aghsat', Aghsat, {
    id: 'car',
    title: 'وام خودرو',
    currencyId: tomanCurrencyId,
    mablaghKol: '24000000',
    aghsatBanki: { teadadAghsat: 24, mablahgEachAghsat: '1000000', tarikhAvalinSarresid: daysAhead(-20) },
  }),
  recordOf('hadaf', Hadaf, { id: 'trip', onvan: 'سفر کیش', vahedType: 'toman', meghdar: '50000000' }),
];

/**
 * Each call opens a database of its own, with the record kinds of the given features, so what one
 * household is changed to does not reach another.
 */
export function openSampleHousehold(features: Server['features']): SampleHousehold {
  const db = openDatabase(
    undefined,
    features.map(({ records = {} }) => records),
  );
  // The order counts: what everybody shares is seeded first, and the person has to exist before
  // the belongings, which are stored under the new id.
  const person = db.transaction(() => {
    seedEverybody(db);
    const somebody = addPerson(db, '-');
    changeRecords(db, somebody.id, belongings());
    return somebody;
  });
  return {
    db,
    person,
    // The language is noted for the person in the database and not held by the listener, so it has
    // to be set before listening. All listeners of one household share that person.
    listenIn(language) {
      noteLanguage(db, person.id, language);
      return listenTo(db, person);
    },
  };
}
