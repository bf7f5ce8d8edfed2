// The last resort for a question that resembles nothing: a language model, where the office wants that. It never sees records,
// names or numbers of the household, and the answer says who wrote it.
import { performance } from 'node:perf_hooks';
import { textsIn } from '#core/model/language.ts';
import { AssistantModel } from '#core/model/records/assistant-model.ts';
import { askModels, type Model } from '#server/ai/models.ts';
import type { Watched } from '#server/ai/request.ts';
import { officeService } from '#server/ai/service.ts';
import { languageOfPerson } from '#server/people/language.ts';
import type { Person } from '#server/people/people.ts';
import type { Database } from '#server/store/database.ts';
import { entityOf, everybody, listRecords } from '#server/store/records.ts';
import type { Given } from '../chat.ts';
import { alwaysKnown } from '../knowledge.ts';
import { switchOf } from '../switches.ts';
import { noteModelAnswer } from '../turns.ts';
import { anonymous } from './anonymous.ts';
import { addendumOf, basePrompt } from './prompt.ts';

export const modelKind = 'assistant-model';
const longestWait = 15_000;
/** In letters: nobody reads more of it in a conversation. */
const longestAnswer = 6000;

/** It may be laid out, but leads nowhere. */
const withoutLinks = (text: string): string =>
  text
    .slice(0, longestAnswer)
    .replace(/!?\[([^\]\n]*)\]\([^)\n]*\)/g, '$1')
    .replaceAll('](', '] (')
    .replace(/https?:\/\/\S+/gi, '…');

/** In the order in which they are asked. */
export const candidates = (db: Database): readonly AssistantModel[] =>
  listRecords(db, everybody, modelKind)
    .map((found) => AssistantModel.read(entityOf(found)))
    .sort((a, b) => a.sortOrder - b.sortOrder);

/** Undefined while no service is set up. */
export function callable(db: Database, candidate: AssistantModel): Model | undefined {
  const service = officeService(db);
  const { model, maxTokens, temperature, extraBody } = candidate;
  return service && { ...service, model, maxTokens, temperature, extraBody };
}

/** Those who talk to people. */
export const agents = (db: Database): readonly Model[] =>
  candidates(db)
    .filter(({ role, enabled }) => role === 'agent' && enabled)
    .flatMap((candidate) => callable(db, candidate) ?? []);

export async function withModel(server: Watched, person: Person, given: Given, signal: AbortSignal): Promise<Given> {
  const { db } = server;
  const { strange, turnId } = given;
  if (strange === undefined || !switchOf(db, 'assistant.llm.blindFallback')) return given;
  const models = agents(db);
  if (models.length === 0) return given;
  const began = performance.now();
  let tokens = { prompt: 0, completion: 0 };
  const told = [
    basePrompt(),
    addendumOf(db),
    ...alwaysKnown(db).map(({ question, answer }) => `${question}\n${answer}`),
  ];
  const { text } = await askModels(server, models, {
    messages: [
      { role: 'system', content: told.filter(Boolean).join('\n\n') },
      { role: 'user', content: anonymous(db, person, strange) },
    ],
    signal,
    budgetMs: longestWait,
    noteTokens: (prompt, completion) => {
      tokens = { prompt, completion };
    },
  });
  const t = textsIn[languageOfPerson(db, person.id)];
  if (text === undefined) {
    if (switchOf(db, 'assistant.degraded.answer')) return given;
    const cannot = t('الان نمی‌توانم جواب این را بدهم.', 'I can’t answer that now.', 'لا أستطيع الإجابة عن هذا الآن.');
    return { ...given, readings: [], answer: { text: cannot } };
  }
  noteModelAnswer(db, turnId, performance.now() - began, tokens);
  const by = t(
    'این را یک مدل زبانی نوشته که حساب‌هایت را نمی‌بیند.',
    'A language model wrote this. It doesn’t see your accounts.',
    'كتب هذا نموذج لغوي لا يرى حساباتك.',
  );
  return { ...given, readings: [], sources: [], byModel: true, answer: { text: `${withoutLinks(text)}\n\n${by}` } };
}
