// What people may be after: the office writes phrases and rules, and tries them before it trusts them.
import { docOf, textOf } from '#core/model/json.ts';
import type { TextTriple } from '#core/model/language.ts';
import type { Doc } from '#core/model/record.ts';
import { AssistantIntent, argsIn } from '#core/model/records/assistant-intent.ts';
import { addResource, missing } from '#server/api/resources.ts';
import type { Routes } from '#server/api/server.ts';
import { unreadable } from '#server/http/refusal.ts';
import type { Database } from '#server/store/database.ts';
import { pageIn } from '#server/store/lists.ts';
import { everybody } from '#server/store/records.ts';
import { type Heard, strangeWords } from '../ear/hear.ts';
import { forms } from '../forms.ts';
import { knowledgeItems } from '../knowledge.ts';
import { learntWords, wordsByIntent } from '../learnt.ts';
import { listenTo } from '../listener.ts';
import { followAppAgain, intentKind, intentsOf, storedIntents } from '../office.ts';
import { respond } from '../respond.ts';
import { layers, longestQuestion } from '../turns.ts';
import { wordsOf } from '../words/spelling.ts';
import { addEnabling } from './enabling.ts';
import { evaluate } from './evaluation.ts';
import { mayRead, path, permission } from './rights.ts';

/** What is wrong with it, in words. */
function problemOf(db: Database, id: string, after: Doc): TextTriple | undefined {
  // The given id is laid over the document, so an id inside it cannot win. The checks run in order
  // and the first problem is the one told; undefined means that there is none.
  const { key, tool, args, phrases, require, forbid } = AssistantIntent.read({ ...after, id });
  // This comes before the look-up of the tool, or an empty tool would be reported as an unknown
  // one without a name.
  const incomplete = missing('key', 'tool')(id, after);
  if (incomplete) return incomplete;
  if (!forms.has(tool)) {
    return [`ابزاری به نام «${tool}» نیست.`, `There is no tool called “${tool}”.`, `لا توجد أداة باسم «${tool}».`];
  }
  // An intent may keep its own key when it is saved again, hence the comparison of ids.
  if (storedIntents(db).some((other) => other.key === key && other.id !== id)) {
    return [
      `نیت دیگری با کلید «${key}» هست.`,
      `Another intent has the key “${key}”.`,
      `هناك نيّة أخرى بالمفتاح «${key}».`,
    ];
  }
  if (!argsIn(args)) {
    return [
      'آرگومان‌ها باید یک شیء JSON باشند، مثل {"shape":"list"}.',
      'The arguments have to be a JSON object, such as {"shape":"list"}.',
      'يجب أن تكون المعاملات كائن JSON، مثل {"shape":"list"}.',
    ];
  }
  // A list without any phrases is caught here too, since every is true of an empty list. One
  // phrase with a word in it is enough to pass.
  if (phrases.every(isWordless)) {
    return [
      'دست‌کم یک نمونه‌عبارت لازم است.',
      'It needs at least one sample phrasing.',
      'يلزم مثال عبارة واحد على الأقل.',
    ];
  }
  // Empty groups have to be caught before the next check, because flat() makes them vanish without
  // a trace.
  if (require.some((group) => group.length === 0)) {
    return [
      'یکی از گروه‌های الزامی واژه‌ای ندارد.',
      'A required group has no words.',
      'إحدى المجموعات الإلزامية بلا كلمات.',
    ];
  }
  // An empty text is wordless as well, and find would return it as ''. So the result is compared
  // with undefined; a plain truth test would let it through.
  const wordless = [...require.flat(), ...forbid].find(isWordless);
  if (wordless !== undefined) {
    return [
      `«${wordless}» در قانون واژگانی واژه نیست.`,
      `“${wordless}” in the lexical rule is no word.`,
      `«${wordless}» في القاعدة المعجمية ليست كلمة.`,
    ];
  }
}

/** A sign would be found in every sentence, and so keep the intent out of all of them. */
const isWordless = (text: string) => wordsOf(text).length === 0;

const mostScores = 8;

/** How surely the ear hears what each intent is after, the surest first. */
function scoresOf(heard: Heard | undefined): readonly { readonly key: string; readonly score: number }[] {
  // Several forms can lead to the same key, and their shares add up: 0.5 and 0.2 give that intent
  // 0.7. A form without a key counts for nothing.
  const shares = new Map<string, number>();
  for (const { form, share } of heard?.forms ?? []) {
    const key = forms.get(form)?.key;
    if (key) shares.set(key, (shares.get(key) ?? 0) + share);
  }
  return [...shares].map(([key, score]) => ({ key, score })).sort((a, b) => b.score - a.score);
}

export const intentRoutes: Routes = (app, server) => {
  const { db } = server;
  const shown = (entity: Doc) => ({
    ...entity,
    learnt: (wordsByIntent(learntWords(db)).get(textOf(entity.key)) ?? []).map(({ word }) => word),
  });
  // Given to the resource and to the enabling routes alike, so that an intent goes through the
  // same step whichever way it was changed.
  const changed = (id: string) => followAppAgain(db, intentKind, id);

  addResource(app, db, {
    path: `${path}/intents`,
    kind: intentKind,
    record: AssistantIntent,
    permission,
    owner: everybody,
    problem: (id, after) => problemOf(db, id, after),
    shown,
    changed,
    // The query is spread last, so a sort that the client asks for replaces sortOrder.
    list: ({ query }) =>
      pageIn(
        storedIntents(db).map((intent) => shown(AssistantIntent.toJson(intent))),
        { sort: 'sortOrder', ...docOf(query) },
      ),
  });
  addEnabling(app, db, { name: 'intents', kind: intentKind, record: AssistantIntent, changed });

  app.post(`${path}/intents/test`, (request) => {
    mayRead(request);
    const question = textOf(docOf(request.body).question).slice(0, longestQuestion);
    if (!question) throw unreadable(422);
    const { person } = request;
    // The question is heard as the person who is testing would be heard, with a listener made for
    // them.
    const { answer, readings, intent, layer, excluded, heard } = respond(
      { db, person, listener: listenTo(db, person) },
      question,
    );
    const toolOf = (key: string) => intentsOf(db).intents.get(key)?.tool ?? '';
    const scores = scoresOf(heard);
    // An answer from the knowledge layer names an item by its id. The office is shown the question
    // of that item as the key instead, and no tool.
    const item = layer === layers.knowledge ? knowledgeItems(db).find(({ id }) => id === intent) : undefined;
    const key = item?.question ?? intent;
    // What was matched without being among the heard forms has no share of its own and counts as
    // 1.
    const score = scores.find((one) => one.key === key)?.score ?? 1;
    // An answer that asks something back is a match, but not a confident one: it counts as
    // ambiguous, as do several readings. Strange words are listed only when there was no answer.
    return {
      data: {
        matched: answer && key ? { key, tool: item ? '' : toolOf(key), score } : null,
        confident: answer !== undefined && !answer.ask,
        ambiguous: readings.length > 0 || answer?.ask !== undefined,
        scores: scores.slice(0, mostScores).map((one) => ({ ...one, tool: toolOf(one.key) })),
        lexical: { excluded },
        left: answer ? [] : strangeWords(question),
        answer: answer?.text ?? readings[0]?.answer.text ?? '',
      },
    };
  });

  // Without a second argument evaluate judges the assistant as it stands; the approval of a learnt
  // word passes the candidate as well.
  app.get(`${path}/intents/eval`, async (request) => {
    mayRead(request);
    return { data: await evaluate(db) };
  });
};
