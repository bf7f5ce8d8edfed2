// What a language model and the office may read of a question: nothing by which somebody could be told from others.
import { buildingIdsOf, findBuilding } from '#server/features/buildings/buildings.ts';
import { findGroup, groupIdsOf, membersOf } from '#server/features/dong/groups.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { formsOf } from '../words/endings.ts';
import { wordsOf } from '../words/spelling.ts';

const spelledWords = (text: string): readonly string[] => wordsOf(text).map(({ word }) => word);
/** A short word such as "مه" means too much else. */
const shortestName = 3;

/**
 * Whoever asks about a sister has not always recorded her: what several people here are called is taken for a name. One
 * alone may call themselves "bank".
 */
function namesOfPeople(db: Database, { id, mobile, firstName, lastName }: Person): ReadonlySet<string> {
  const recorded = db.sql.all`
    SELECT firstName AS name FROM person GROUP BY 1 HAVING count(*) > 1
    UNION SELECT lastName FROM person GROUP BY 1 HAVING count(*) > 1
    UNION SELECT doc ->> 'firstName' FROM record WHERE owner = ${id} AND kind = 'contract'
    UNION SELECT doc ->> 'lastName' FROM record WHERE owner = ${id} AND kind = 'contract'
    UNION SELECT doc ->> 'tarafHesabName' FROM record WHERE owner = ${id} AND kind = 'chek'`;
  const inGroups = groupIdsOf(db, mobile).flatMap((group) => membersOf(db, group));
  const names = [
    firstName,
    lastName ?? '',
    ...recorded.map(({ name }) => String(name ?? '')),
    ...inGroups.map(({ displayName }) => displayName),
  ];
  return new Set(names.flatMap((name) => spelledWords(name)).filter((word) => word.length >= shortestName));
}

/** They tell something as a whole; one word of them, such as "journey", does not. */
function titlesOf(db: Database, { id, mobile }: Person): readonly (readonly string[])[] {
  // "Car" is the goal of many, "a trip to Kish" tells more.
  const told = db.sql.all`
    SELECT doc ->> 'employerName' AS name FROM record WHERE owner = ${id} AND kind = 'employment'
    UNION SELECT doc ->> 'onvan' FROM record WHERE owner = ${id} AND kind = 'hadaf' AND instr(trim(doc ->> 'onvan'), ' ')`;
  return [
    ...told.map(({ name }) => String(name ?? '')),
    ...groupIdsOf(db, mobile).map((group) => findGroup(db, group)?.title ?? ''),
    ...buildingIdsOf(db, id).map((building) => findBuilding(db, building)?.name ?? ''),
  ].map(spelledWords);
}

const numbers = /[A-Za-z]*\p{Nd}+(?:[\s.,٫٬/:-]*\p{Nd}+)*/gu;
const addresses = /\S+@\S+/g;

export const anonymous = (db: Database, person: Person, text: string): string => namelessFor(db, person)(text);

/** For several questions of one person. */
export function namelessFor(db: Database, person: Person): (text: string) => string {
  const names = namesOfPeople(db, person);
  const titles = titlesOf(db, person);
  return (text) => nameless(text, names, titles);
}

function nameless(text: string, names: ReadonlySet<string>, titles: readonly (readonly string[])[]): string {
  const words = wordsOf(text);
  /** How many words are a title from there on, also with an ending. */
  const titledAt = (at: number) =>
    Math.max(
      0,
      ...titles.map((own) =>
        own.every((word, next) => formsOf(words[at + next]?.word ?? '').includes(word)) ? own.length : 0,
      ),
    );
  const isTelling = words.map(({ word }) => formsOf(word).some((form) => names.has(form)));
  for (const at of words.keys()) isTelling.fill(true, at, at + titledAt(at));
  return words
    .filter((_, at) => isTelling[at])
    .reduceRight((rest, { from, to }) => `${rest.slice(0, from)}…${rest.slice(to)}`, text)
    .replace(addresses, '…')
    .replace(numbers, '…');
}
