// What the office keeps for the assistant: its intents and its knowledge. What comes with the app is provided once; what
// somebody changed or deleted since stays so.
import { equal } from '#core/model/equal.ts';
import { docOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import { AssistantIntent, argsIn } from '#core/model/records/assistant-intent.ts';
import { Knowledge } from '#core/model/records/assistant-knowledge.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { everybody, findRecord, findStored, listRecords, writeRecord } from '#server/store/records.ts';
import { formerTools } from './former-tools.ts';
import { forms } from './forms.ts';
import { guideAnswers } from './guide.ts';
import { intents } from './intents.ts';
import { knowledgeKind } from './knowledge.ts';
import { learntWords, wordKind, wordsByIntent } from './learnt.ts';
import { plainWords } from './likeness.ts';
import { offered } from './offered.ts';
import { type Intent, Taught } from './taught.ts';

/**
 * Writes the app's intents and guide answers into the records owned by everybody, and serves the
 * intents back in a form that is ready for matching. provideAssistant compares each provided
 * document with the stored one and replaces only what nobody has edited or deleted. followAppAgain
 * resets the edit mark of a record that equals the app's version, so that later runs replace it
 * again. intentsOf reads the stored intents and learnt words through a cache held per database,
 * which stays valid while the highest seq of those two kinds is unchanged.
 */
export const intentKind = 'assistant-intent';

interface Provided {
  readonly kind: string;
  readonly id: string;
  readonly doc: Doc;
}

/** What the app itself offers to ask, as examples for the office. */
const examplesOf = (key: string, question: readonly string[]): readonly string[] => [
  ...new Set([...question, ...offered.filter(({ intent }) => intent === key).flatMap(({ text }) => text)]),
];

function* providedByApp(): Generator<Provided> {
  // A Map keeps the last entry for a key, so the reversal lets the first form in forms win: with A
  // and B both under key k, B is set first and A then replaces it.
  const toolOf = new Map([...forms].toReversed().map(([form, { key }]) => [key as string, form]));
  for (const [sortOrder, [key, question]] of Object.entries(intents).entries()) {
    const intent = { key, tool: toolOf.get(key), phrases: examplesOf(key, question), enabled: true, sortOrder };
    // Reading and writing back gives the document the shape that stored ones have, which the
    // equality tests below rely on. The dash only satisfies read; the real id is kept beside the
    // document.
    const { id: _, ...doc } = AssistantIntent.toJson(AssistantIntent.read({ id: '-', ...intent }));
    yield { kind: intentKind, id: idOf('assistant intent', key), doc };
  }
  for (const { key, ...known } of guideAnswers()) {
    const { id: _, ...doc } = Knowledge.toJson(Knowledge.read({ id: '-', ...known }));
    yield { kind: knowledgeKind, id: idOf('assistant knowledge', key), doc };
  }
}

/** What was worked out for the same question still holds. */
const withPieces = (doc: Doc, { model, question }: Doc): Doc =>
  'model' in doc && question === doc.question ? { ...doc, model } : doc;

/** Runs inside a transaction. */
export function provideAssistant(db: Database) {
  for (const { kind, id, doc } of providedByApp()) {
    const found = findStored(db, everybody, kind, id);
    // Equal times stand for "nobody edited it". A deleted record does not count as untouched, so
    // it is not brought back.
    const isUntouched = found && !found.deletedAt && found.editedAt === found.madeAt;
    // The model worked out for a stored question is carried over before comparing. Without that,
    // an unchanged answer would look different and lose its model.
    const present = found ? withPieces(doc, found.doc) : doc;
    if (!found || (isUntouched && !equal(found.doc, present))) {
      writeRecord(db, everybody, kind, id, { doc: present, ...(found && { derived: true }) });
    }
  }
}

/**
 * Built on the first lookup and kept for the life of the process. It depends on the app's own
 * lists and on no database, so one map serves them all.
 */
let provided: ReadonlyMap<string, Doc> | undefined;
const providedDoc = (id: string) => {
  provided ??= new Map([...providedByApp()].map((one) => [one.id, one.doc]));
  return provided.get(id);
};

/** Whoever puts something back as the app brings it wants it to follow the app again. */
export function followAppAgain(db: Database, kind: string, id: string) {
  const doc = providedDoc(id);
  const found = doc && findRecord(db, everybody, kind, id);
  // Ids that the app does not provide end here too, since found is then undefined.
  if (!found || !equal(found.doc, withPieces(doc, found.doc))) return;
  // This restores the very equality that provideAssistant tests.
  db.sql.run`UPDATE record SET editedAt = madeAt WHERE owner = ${everybody} AND kind = ${kind} AND id = ${id}`;
}

/** In their order. */
export const storedIntents = (db: Database): readonly AssistantIntent[] =>
  listRecords(db, everybody, intentKind)
    .map(({ id, doc }) => AssistantIntent.read({ ...docOf(doc), id }))
    .map((intent) => ({ ...intent, tool: formerTools[intent.tool] ?? intent.tool }))
    .sort((a, b) => a.sortOrder - b.sortOrder);

interface Kept {
  readonly version: number;
  /** By their keys, those that are switched on. */
  readonly intents: ReadonlyMap<string, Intent>;
  readonly taught: Taught;
}

const known = new WeakMap<Database, Kept>();

function read(db: Database, version: number): Kept {
  const byIntent = wordsByIntent(learntWords(db));
  // storedIntents has already replaced former tool names, so an intent is dropped here only if it
  // is switched off or its present tool has no form.
  const all = storedIntents(db)
    .filter(({ enabled, tool }) => enabled && forms.has(tool))
    .map((intent): Intent => {
      const learnt = byIntent.get(intent.key) ?? [];
      return {
        ...intent,
        args: argsIn(intent.args) ?? {},
        learnt: learnt.flatMap(({ word }) => plainWords(word)),
      };
    });
  // The app's own examples are known to the ear.
  const ofStaff = all.map((intent) => {
    // If the app brings a, b and the office added c, Taught gets only c, while the intents map
    // keeps all three. An intent unknown to the app keeps all its phrases.
    const own = new Set<unknown>((providedDoc(idOf('assistant intent', intent.key))?.phrases as unknown[]) ?? []);
    return { ...intent, phrases: intent.phrases.filter((phrase) => !own.has(phrase)) };
  });
  return { version, intents: new Map(all.map((intent) => [intent.key, intent])), taught: new Taught(ofStaff) };
}

/** Made anew when an intent was changed. */
export function intentsOf(db: Database): Kept {
  const held = known.get(db);
  // Learnt words count as well, because read merges them into the intents. With no records at all
  // the version is 0.
  const { version } = db.sql.get`
    SELECT coalesce(max(seq), 0) AS version FROM (
      SELECT max(seq) AS seq FROM record WHERE owner = ${everybody} AND kind = ${intentKind}
      UNION ALL SELECT max(seq) FROM record WHERE owner = ${everybody} AND kind = ${wordKind})` as { version: number };
  if (held?.version === version) return held;
  const made = read(db, version);
  known.set(db, made);
  return made;
}
