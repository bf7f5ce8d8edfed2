// The one caller of language models: asks one after the other until one answers.
import { docOf, wholeOrZero } from '#core/model/json.ts';
import type { Doc } from '#core/model/record.ts';
import type { Database } from '#server/store/database.ts';
import { addressOf } from './address.ts';
import { callService, type ErrorClass, type Outcome, type Service, type Watched, within } from './request.ts';

export interface Model extends Service {
  readonly model: string;
  /** Left to the service when absent or 0. */
  readonly maxTokens?: number | undefined;
  readonly temperature?: number | undefined;
  readonly timeoutMs?: number | undefined;
  /** Without thinking long, where the model can. */
  readonly isFast?: boolean | undefined;
  /** Goes out with the question, over everything else. */
  readonly extraBody?: Doc | undefined;
}

export interface Message {
  readonly role: 'system' | 'user' | 'assistant';
  readonly content: string;
}

export interface Question {
  readonly messages: readonly Message[];
  /** Ends the call when whoever asked has gone. */
  readonly signal?: AbortSignal | undefined;
  /** For all models together; without one each has its own time. */
  readonly budgetMs?: number | undefined;
  /** Hears what the call cost, where the service tells. */
  readonly noteTokens?: (prompt: number, completion: number) => void;
}

export interface Answer {
  /** Undefined when none of them answered. */
  readonly text?: string;
  /** Who gave it. */
  readonly model: string;
  readonly failed: readonly { readonly model: string; readonly error: ErrorClass }[];
}

/** While somebody waits: the phone gives up a little later. */
export const whileSomebodyWaits = 110_000;
const defaultTimeout = 60_000;
const maxTextBytes = 1_000_000;
/** In letters. A model that lost its way goes on writing, and that is no answer. */
const longestAnswer = 200_000;
/** Who sends nothing for longer is cut off below us, so that a slower model has to send what it has. */
const longestSilence = 280_000;

/** When each model that failed may be asked again. */
const resting = new WeakMap<Database, Map<string, number>>();
const restMs = 60_000;
const tiring: readonly ErrorClass[] = ['timeout', 'rate_limited', 'upstream_error'];

const nameOf = ({ baseUrl, model }: Pick<Model, 'baseUrl' | 'model'>) => `${addressOf(baseUrl, '')} ${model}`;
export const isResting = (db: Database, model: Pick<Model, 'baseUrl' | 'model'>): boolean =>
  (resting.get(db)?.get(nameOf(model)) ?? 0) > Date.now();

function noteRest(db: Database, model: Model, error: ErrorClass | undefined) {
  const held = resting.get(db) ?? new Map<string, number>();
  if (error === undefined) held.delete(nameOf(model));
  else if (tiring.includes(error)) held.set(nameOf(model), Date.now() + restMs);
  resting.set(db, held);
}

/** Asks this one model, also while it rests: somebody tries it out, and reads themselves what goes wrong. */
export const askModel = (server: Watched, model: Model, question: Question): Promise<Outcome> =>
  send(server, model, question, true);

async function send(server: Watched, model: Model, question: Question, isTrial = false): Promise<Outcome> {
  const timeoutMs = model.timeoutMs || defaultTimeout;
  const call = (isFast: boolean) =>
    callService(server, model, {
      path: '/chat/completions',
      body: {
        model: model.model,
        messages: question.messages,
        ...(model.temperature && { temperature: model.temperature }),
        ...(model.maxTokens && { max_tokens: model.maxTokens }),
        ...(isFast && { reasoning_effort: 'none' }),
        ...(timeoutMs > longestSilence && { stream: true }),
        ...model.extraBody,
      },
      timeoutMs,
      maxBytes: maxTextBytes,
      isTrial,
      signal: question.signal,
      read: (answer) => {
        const text = within(answer, 'choices', 0, 'message', 'content');
        const { prompt_tokens: asked, completion_tokens: told } = docOf(answer.usage);
        question.noteTokens?.(wholeOrZero(asked), wholeOrZero(told));
        return typeof text === 'string' && text.length <= longestAnswer ? text.trim() : undefined;
      },
    });
  let outcome = await call(model.isFast === true);
  // Not every service knows that wish.
  if (model.isFast && outcome.error === 'bad_request') outcome = await call(false);
  noteRest(server.db, model, outcome.error);
  return outcome;
}

/** Asks them in their order. Who failed a moment ago is passed over, unless nobody else is left. */
export async function askModels(server: Watched, models: readonly Model[], question: Question): Promise<Answer> {
  const awake = models.filter((model) => !isResting(server.db, model));
  const failed: { model: string; error: ErrorClass }[] = [];
  const until = Date.now() + (question.budgetMs ?? Number.POSITIVE_INFINITY);
  for (const candidate of awake.length > 0 ? awake : models) {
    const { model } = candidate;
    const left = until - Date.now();
    if (left <= 0) failed.push({ model, error: 'budget_exhausted' });
    if (left <= 0 || question.signal?.aborted) break;
    const own = candidate.timeoutMs || defaultTimeout;
    const { found, error } = await send(server, { ...candidate, timeoutMs: Math.min(own, left) }, question);
    if (found !== undefined) return { text: found, model, failed };
    failed.push({ model, error: error === 'timeout' && left < own ? 'budget_exhausted' : error });
  }
  return { model: '', failed };
}
