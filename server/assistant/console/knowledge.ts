// Questions and answers of the office: written one by one or pasted as a table, and tried before anybody asks.
import { equal } from '#core/model/equal.ts';
import { newId } from '#core/model/ids.ts';
import { docOf, textOf } from '#core/model/json.ts';
import type { AppLanguage, Texts } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { Knowledge } from '#core/model/records/assistant-knowledge.ts';
import { askFirst } from '#server/api/questions.ts';
import { addResource, missing } from '#server/api/resources.ts';
import type { Routes } from '#server/api/server.ts';
import { languageOf, Refusal, textsFor, unreadable } from '#server/http/refusal.ts';
import { changeRecords } from '#server/store/changes.ts';
import type { Database } from '#server/store/database.ts';
import { pageIn } from '#server/store/lists.ts';
import { everybody } from '#server/store/records.ts';
import { isFor, isOfGuide } from '../guide.ts';
import { alwaysKnown, knowledgeItems, knowledgeKind, searchKnowledge, soughtWords } from '../knowledge.ts';
import { followAppAgain } from '../office.ts';
import { layers, longestQuestion } from '../turns.ts';
import { mayRead, mayWrite, path, permission } from './rights.ts';
import { readTable, type TableRow, typedFields, writeCsv } from './tables.ts';
import { takenByMany, takenByOne } from './taken-questions.ts';

/** By what questions are compared that share no whole word. */
export const piecesName = 'pieces-3';
/** What comes nearer is shown in a test; an answer needs more. */
const worthShowing = 0.3;
const mostHits = 10;
/** Whatever was exported can be imported again. */
const largestImport = 8 * 1024 ** 2;

/**
 * The id is handed to the store beside the document, so it is taken out of the document itself.
 */
const docOfItem = (item: Knowledge): Doc => {
  const { id: _, ...doc } = Knowledge.toJson(item);
  return doc;
};

/**
 * All items are written or none. followAppAgain runs after the records have changed, but inside
 * the same transaction, so a failure there undoes the writing too.
 */
function write(db: Database, items: readonly Knowledge[]) {
  db.transaction(() => {
    changeRecords(
      db,
      everybody,
      items.map((item) => ({ kind: knowledgeKind, id: item.id, doc: docOfItem(item) })),
    );
    for (const { id } of items) followAppAgain(db, knowledgeKind, id);
  });
}

/** Counted from the answers: a record that changed with each of them would be told to every open phone. */
const hitsOf = ({ sql }: Database): ReadonlyMap<string, number> =>
  new Map(
    sql.all`SELECT intent, count(*) AS count FROM assistantTurn WHERE layer = ${layers.knowledge} GROUP BY intent`.map(
      ({ intent, count }) => [String(intent), Number(count)],
    ),
  );

/**
 * Settles the order once and writes it into place. The route sorts by that number unless the query
 * says otherwise, and the export takes the rows as they come.
 */
const list = (db: Database, language: AppLanguage): readonly Doc[] => {
  const hits = hitsOf(db);
  const times = db.sql.all`SELECT id, madeAt FROM record WHERE owner = ${everybody} AND kind = ${knowledgeKind}`;
  // A time that cannot be parsed gives NaN, which would upset the sorting; it becomes 0 and so
  // counts as the oldest.
  const madeAt = new Map(times.map(({ id, madeAt: at }) => [id, Date.parse(String(at)) || 0]));
  const timeOf = ({ id }: Knowledge) => madeAt.get(id) ?? 0;
  // What staff wrote comes before the guide, which has hundreds in three languages, and the newest of it first.
  const groupOf = ({ tags }: Knowledge) => (isOfGuide(tags) ? (isFor(tags, language) ? 1 : 2) : 0);
  // Groups come first, then the higher priority, then the newer time, which counts for group 0
  // alone. Entries of the guide that tie keep the order of knowledgeItems, because sorting is
  // stable.
  return knowledgeItems(db)
    .toSorted((a, b) => groupOf(a) - groupOf(b) || b.priority - a.priority || (groupOf(a) ? 0 : timeOf(b) - timeOf(a)))
    .map((item, place) => ({ ...Knowledge.toJson(item), hits: hits.get(item.id) ?? 0, place }));
};

const texts = ['question', 'answer', 'keywords', 'tags', 'featureKey'];
/**
 * Only fields that were sent come out again. The check for 'question' in complete relies on that
 * to tell a changed question from one left alone.
 */
const trimmed = (sent: Doc): Doc =>
  Object.fromEntries(
    Object.entries(sent).map(([name, value]) => [
      name,
      texts.includes(name) && typeof value === 'string' ? value.trim() : value,
    ]),
  );

const noRows = new Refusal(422, (t) =>
  t(
    'در این متن پرسش و پاسخی پیدا نشد. قالب را درست انتخاب کرده‌ای؟ سطر اول CSV باید question و answer داشته باشد.',
    'No question with its answer was found in this text. Is the format right? The first line of a CSV has to name question and answer.',
    'لم يُعثر في هذا النص على سؤال وجواب. هل الصيغة صحيحة؟ يجب أن يذكر السطر الأول من CSV العمودين question وanswer.',
  ),
);

/**
 * Only rows that are to be written carry an item. A skipped row with an error lacks something; a
 * skipped row with an empty error would change nothing.
 */
interface Imported {
  readonly line: number;
  readonly question: string;
  readonly action: 'created' | 'updated' | 'skipped';
  readonly error: string;
  readonly item?: Knowledge;
}

/** What would become of each row. */
function importedInto(db: Database, rows: readonly TableRow[], tag: string, t: Texts): readonly Imported[] {
  /** Nothing keeps people from writing down the same question twice. */
  const known = Map.groupBy(knowledgeItems(db), ({ question }) => question.trim());
  // The rows are taken in order and each one updates known, so a later row sees what the earlier
  // ones would have made.
  return rows.map(({ line, fields }): Imported => {
    const sent = typedFields(fields);
    const question = textOf(sent.question);
    // What was sent is laid over the held item, so fields absent from the row keep their value.
    // Without a held item a new id is made.
    const made = (held?: Knowledge) => {
      const tags = textOf(sent.tags ?? held?.tags);
      // The tag of the import is added once: “a, b” with the tag “c” becomes “a, b, c”, while the
      // tag “b” leaves it alone. Both the Latin and the Arabic comma separate tags.
      const isTagged = tag === '' || tags.split(/\s*[,،]\s*/).includes(tag);
      return Knowledge.read({
        ...(held ?? { id: newId() }),
        ...sent,
        tags: isTagged ? tags : [tags, tag].filter(Boolean).join(', '),
      });
    };
    const same = known.get(question) ?? [];
    // When several items have the same question, the first is the one that gets updated.
    const [held] = same;
    const item = made(held);
    if (!question || !item.answer) {
      const error = t('سؤال و پاسخ هر دو لازم‌اند.', 'It needs a question and an answer.', 'يلزم سؤال وجواب.');
      return { line, question, action: 'skipped', error };
    }
    // It is enough that one of the items with this question already says all that the row says.
    // Each is compared with its own merged version, since the fields that the row leaves out
    // differ between them.
    if (same.some((one) => equal(one, made(one)))) return { line, question, action: 'skipped', error: '' };
    // A second row with the same question builds on this item and keeps its id. If row 2 creates
    // it and row 5 has another answer, row 5 counts as updated.
    known.set(question, [item, ...same.slice(1)]);
    return { line, question, action: held ? 'updated' : 'created', error: '', item };
  });
}

export const knowledgeRoutes: Routes = (app, { db }) => {
  addResource(app, db, {
    path: `${path}/knowledge`,
    kind: knowledgeKind,
    record: Knowledge,
    permission,
    owner: everybody,
    problem: missing('question', 'answer'),
    // A new item has no question before, so an empty list stands for its earlier state.
    question: (id, before, after) =>
      takenByOne(db, before.question ? [Knowledge.read({ ...before, id })] : [], Knowledge.read({ ...after, id })),
    complete(sent, { question }) {
      const typed = trimmed(sent);
      // The pieces were those of the question as it was.
      return 'question' in typed && typed.question !== question ? { ...typed, model: '' } : typed;
    },
    list: (request) => pageIn(list(db, languageOf(request)), { sort: 'place', ...docOf(request.query) }),
    changed: (id) => followAppAgain(db, knowledgeKind, id),
  });

  app.get(`${path}/knowledge/export`, (request, reply) => {
    mayRead(request);
    reply.type('text/csv; charset=utf-8');
    return reply.send(writeCsv(list(db, languageOf(request))));
  });

  app.post(`${path}/knowledge/import`, { bodyLimit: largestImport }, async (request) => {
    mayWrite(request);
    const { format, content, tags, dryRun } = docOf(request.body);
    const t = textsFor(request);
    const rows = readTable(textOf(format), textOf(content));
    if (!rows) throw unreadable(422);
    if (rows.length === 0) throw noRows;
    // Any value but false counts as a trial, even null; the import writes only if dryRun is absent
    // or false.
    const isTrial = dryRun !== undefined && dryRun !== false;
    let imported = importedInto(db, rows, textOf(tags), t);
    if (!isTrial) {
      const changed = imported.flatMap(({ item }) => item ?? []);
      const ids = new Set(changed.map(({ id }) => id));
      // Only items that exist already are found here; those that the table would create have no
      // earlier state to compare.
      const before = knowledgeItems(db).filter(({ id }) => ids.has(id));
      askFirst(request, await takenByMany(db, before, changed));
      // Colleagues may have written meanwhile.
      imported = importedInto(db, rows, textOf(tags), t);
      // Two rows can yield the same item, and the Map keeps the last version for each id. The ids
      // of created items come from this second pass, not from the one that was asked about.
      write(db, [...new Map(imported.flatMap(({ item }) => (item ? [[item.id, item]] : []))).values()]);
    }
    const count = (wanted: Imported['action']) => imported.filter(({ action }) => action === wanted).length;
    return {
      data: {
        created: count('created'),
        updated: count('updated'),
        skipped: count('skipped'),
        rows: imported.map(({ item: _, ...row }) => row),
      },
    };
  });

  app.post(`${path}/knowledge/embed`, (request) => {
    mayWrite(request);
    const items = knowledgeItems(db);
    // An empty model marks an item that still has to be taken in, such as one whose question was
    // just changed. Items with the scope 'always' are left out.
    const without = items.filter(({ model, scope }) => model === '' && scope !== 'always');
    const made = without.map((item) => ({
      kind: knowledgeKind,
      id: item.id,
      doc: { ...docOfItem(item), model: piecesName },
    }));
    db.transaction(() =>
      changeRecords(
        db,
        everybody,
        made.map((change) => ({ ...change, derived: true as const })),
      ),
    );
    // Skipped means all the others, including those with the scope 'always': of 100 items with 12
    // to do, 12 are embedded and 88 skipped.
    return { data: { embedded: made.length, skipped: items.length - made.length } };
  });

  app.post(`${path}/knowledge/test`, (request) => {
    mayRead(request);
    const question = textOf(docOf(request.body).question).slice(0, longestQuestion);
    const language = languageOf(request);
    // Filtering comes before cutting, so hits that are too weak or meant for another language do
    // not use up the ten places.
    const hits = searchKnowledge(db, question)
      .filter(({ score, item: { tags } }) => score >= worthShowing && isFor(tags, language))
      .slice(0, mostHits);
    return {
      data: {
        terms: soughtWords(question),
        hits: hits.map(({ item, ...hit }) => ({ ...item, ...hit })),
        always: alwaysKnown(db),
      },
    };
  });
};
