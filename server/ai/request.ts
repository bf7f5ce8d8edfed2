// One call to an outside service of models, and what became of it. Of a foreign answer only its class goes further: whoever
// types an address must not read with our eyes what stands there.
import type { AiError } from '#core/model/ai-errors.ts';
import { docOf } from '#core/model/json.ts';
import { type Doc, isDoc } from '#core/model/record.ts';
import type { Server } from '#server/api/server.ts';
import { addressOf, hostOf } from './address.ts';

/** "cancelled": whoever asked has gone. */
export type ErrorClass = AiError | 'cancelled';

export type Watched = Pick<Server, 'db' | 'happenings'>;

export interface Service {
  readonly baseUrl: string;
  readonly apiKey?: string | undefined;
}

interface Call {
  readonly path: string;
  readonly body: Doc;
  readonly timeoutMs: number;
  readonly maxBytes: number;
  readonly signal?: AbortSignal | undefined;
  /** Of an address that was perhaps mistyped, only that it answers is news for whoever watches over the server. */
  readonly isTrial?: boolean;
  /** What is wanted of the answer; undefined where it does not stand in it. */
  readonly read: (answer: Doc) => string | undefined;
}

export type Outcome = { readonly ms: number } & (
  | { readonly found: string; readonly error?: undefined }
  | { readonly found?: undefined; readonly error: ErrorClass }
);

const classes: Readonly<Record<number, ErrorClass>> = {
  401: 'unauthorized',
  403: 'unauthorized',
  404: 'not_found',
  408: 'timeout',
  429: 'rate_limited',
};
const classOf = (status: number): ErrorClass =>
  classes[status] ?? (status < 400 ? 'unreachable' : status < 500 ? 'bad_request' : 'upstream_error');

export async function callService({ happenings }: Watched, service: Service, call: Call): Promise<Outcome> {
  const at = new Date();
  const began = performance.now();
  const limit = AbortSignal.timeout(call.timeoutMs);
  let status: number | null = null;
  let result: { found: string } | { error: ErrorClass };
  try {
    const response = await send(service, call, AbortSignal.any([limit, ...(call.signal ? [call.signal] : [])]));
    status = response.status;
    if (response.ok) {
      const found = call.read(await answerOf(response, call.maxBytes));
      result = found ? { found } : { error: 'empty_answer' };
    } else {
      await response.body?.cancel();
      result = { error: classOf(status) };
    }
  } catch {
    result = { error: call.signal?.aborted ? 'cancelled' : limit.aborted ? 'timeout' : 'unreachable' };
  }
  const ms = Math.round(performance.now() - began);
  const error = 'error' in result ? result.error : undefined;
  if (error !== 'cancelled' && !(call.isTrial && error)) {
    const refused = status !== null && status >= 400 && status < 500;
    const outcome = error === undefined ? 'done' : refused ? 'refused' : 'failed';
    const name = `llm:${hostOf(service.baseUrl)}`;
    happenings.tell('calledOut', { name, kind: 'llm', at, ms, status, outcome, ...(error && { error }) });
  }
  return { ms, ...result } as Outcome;
}

function send({ baseUrl, apiKey }: Service, { path, body }: Call, signal: AbortSignal): Promise<Response> {
  const address = addressOf(baseUrl, path);
  if (!address) throw new TypeError('no address of a service');
  return fetch(address, {
    method: 'POST',
    headers: { 'content-type': 'application/json', ...(apiKey && { authorization: `Bearer ${apiKey}` }) },
    body: JSON.stringify(body),
    // Elsewhere the key would be in the wrong hands.
    redirect: 'manual',
    signal,
  });
}

/** What came is read as far as allowed; a web page and other nonsense is an empty answer. */
async function answerOf(response: Response, maxBytes: number): Promise<Doc> {
  const parts: Uint8Array[] = [];
  let size = 0;
  for await (const part of response.body ?? []) {
    size += part.length;
    if (size > maxBytes) return {};
    parts.push(part);
  }
  const text = Buffer.concat(parts).toString('utf8');
  return response.headers.get('content-type')?.includes('event-stream') ? joined(text) : objectIn(text);
}

function objectIn(text: string): Doc {
  try {
    return docOf(JSON.parse(text));
  } catch {
    return {};
  }
}

/** An answer that came piece by piece, put together to the form of one that comes whole. */
function joined(events: string): Doc {
  let content = '';
  for (const [, data] of events.matchAll(/^data: ?(\{.*\})\s*$/gm)) {
    const [choice] = [objectIn(data!).choices].flat();
    const piece = docOf(docOf(choice).delta).content;
    if (typeof piece === 'string') content += piece;
  }
  return { choices: [{ message: { content } }] };
}

/** The text or object at the end of the path, such as "choices", 0, "message". */
export const within = (answer: unknown, ...path: readonly (string | number)[]): unknown =>
  path.reduce<unknown>(
    (held, step) => (Array.isArray(held) ? held[Number(step)] : isDoc(held) ? held[step] : undefined),
    answer,
  );
