// What the office keeps for the assistant: its intents and its knowledge. What comes with the app is provided once; what
// somebody changed or deleted since stays so.
import { equal } from '#core/model/equal.ts';
import { docOf, textListOf, textOf } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from '#server/store/database.ts';
import { idOf } from '#server/store/named-ids.ts';
import { everybody, findStored, listRecords, writeRecord } from '#server/store/records.ts';
import { guideAnswers } from './guide.ts';
import { intentOf, seeds } from './intents.ts';
import { Knowledge, knowledgeKind } from './knowledge.ts';
import { type Intent, Taught } from './taught.ts';
import { tools } from './tools.ts';

const intentKind = 'assistant-intent';

/** Runs inside a transaction. */
export function provideAssistant(db: Database) {
  const provide = (kind: string, id: string, doc: Doc) => {
    const found = findStored(db, everybody, kind, id);
    const isUntouched = found && !found.deletedAt && found.editedAt === found.madeAt;
    const present = { ...doc, ...(found && 'hits' in found.doc && { hits: found.doc.hits }) };
    if (!found || (isUntouched && !equal(found.doc, present))) {
      writeRecord(db, everybody, kind, id, { doc: present, ...(found && { derived: true }) });
    }
  };
  for (const [sortOrder, seed] of seeds.entries()) {
    provide(intentKind, idOf('assistant intent', seed.key), { ...intentOf(seed), enabled: true, sortOrder });
  }
  for (const { key, ...known } of guideAnswers()) {
    const { id: _, ...doc } = Knowledge.toJson(Knowledge.read({ id: '-', ...known }));
    provide(knowledgeKind, idOf('assistant knowledge', key), doc);
  }
}

function readIntent(stored: unknown): Intent & { readonly enabled: boolean; readonly sortOrder: number } {
  const doc = docOf(stored);
  return {
    key: textOf(doc.key),
    tool: textOf(doc.tool),
    args: docOf(doc.args),
    phrases: textListOf(doc.phrases),
    require: Array.isArray(doc.require) ? doc.require.map(textListOf) : [],
    forbid: textListOf(doc.forbid),
    needsName: doc.needsName === true,
    needsAmount: doc.needsAmount === true,
    enabled: doc.enabled !== false,
    sortOrder: Number(doc.sortOrder ?? 0),
  };
}

interface Kept {
  readonly version: number;
  readonly taught: Taught;
  readonly intents: ReadonlyMap<string, Intent>;
}

const known = new WeakMap<Database, Kept>();

/** Made anew when an intent was changed. */
export function intentsOf(db: Database): Kept {
  const { version } = db.sql.get`
    SELECT coalesce(max(seq), 0) AS version FROM record WHERE owner = ${everybody} AND kind = ${intentKind}` as {
    version: number;
  };
  const held = known.get(db);
  if (held?.version === version) return held;
  const intents = listRecords(db, everybody, intentKind)
    .map(({ doc }) => readIntent(doc))
    .filter(({ enabled, tool }) => enabled && Object.hasOwn(tools, tool))
    .sort((a, b) => a.sortOrder - b.sortOrder);
  const made = {
    version,
    taught: new Taught(intents),
    intents: new Map(intents.map((intent) => [intent.key, intent])),
  };
  known.set(db, made);
  return made;
}
