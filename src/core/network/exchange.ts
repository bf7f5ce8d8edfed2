// One request over the wire and its answer, without any rule about tokens or repeating.
import { type ApiResponse, HttpClientException } from '#core/model/api-error.ts';
import type { ServerEvent } from './server-events.ts';

export interface WireRequest {
  readonly method: 'GET' | 'POST' | 'PUT' | 'DELETE';
  readonly url: string;
  readonly headers: Headers;
  readonly body?: unknown;
  /** JSON when left out. A Blob is for pictures, files, sound; events come one by one while the server still works. */
  readonly answerAs?: 'blob' | 'events' | undefined;
  /** Arrives also when the page is closed meanwhile. */
  readonly keepalive?: boolean | undefined;
  readonly signal?: AbortSignal | undefined;
  readonly timeoutMs: number;
}

export async function exchange(request: WireRequest): Promise<ApiResponse> {
  const { method, url, headers, body, answerAs, keepalive = false, signal, timeoutMs } = request;
  headers.set('accept', answerAs === 'events' ? eventStream : 'application/json');
  const isReady = body === undefined || body instanceof FormData || body instanceof Blob;
  if (!isReady && !headers.has('content-type')) headers.set('content-type', 'application/json');
  if (body instanceof Blob) headers.set('content-type', body.type || 'application/octet-stream');

  const patience = new Patience(timeoutMs + sendingTime(body));
  const failureOf = (error: unknown) => {
    if (error instanceof HttpClientException) return error;
    if (signal?.aborted) return new HttpClientException('cancelled', 'nobody waits for the answer any more');
    if (patience.signal.aborted) return new HttpClientException('timeout', `no answer within ${timeoutMs} ms`);
    return new HttpClientException('connectionError', 'the server could not be reached');
  };
  let goesOn = false;
  try {
    const asked = fetch(url, {
      method,
      headers,
      body: isReady ? (body ?? null) : JSON.stringify(body),
      keepalive,
      signal: signal ? AbortSignal.any([signal, patience.signal]) : patience.signal,
    });
    // Their reader comes while the server still thinks.
    if (answerAs === 'events') import('./server-events.ts').catch(() => {});
    const answer = await asked;
    const arriving = new Response(answer.body?.pipeThrough(patience.renewedByEachPiece()), { headers: answer.headers });
    const respond = (content: unknown) => ({ status: answer.status, headers: answer.headers, body: content });
    if (answer.ok && answerAs === 'events') {
      const events = await eventsIn(arriving);
      goesOn = true;
      return respond(whileItArrives(events, failureOf, patience));
    }
    const content = answer.ok && answerAs === 'blob' ? await arriving.blob() : readJson(await arriving.text(), answer);
    if (answer.ok) return respond(content);
    throw new HttpClientException(
      'badResponse',
      `${method} was answered with status ${answer.status}`,
      respond(content),
    );
  } catch (error) {
    throw failureOf(error);
  } finally {
    if (!goesOn) patience.end();
  }
}

const eventStream = 'text/event-stream';

async function eventsIn({ body, headers }: Response): Promise<ReadableStream<ServerEvent>> {
  if (!body || !headers.get('content-type')?.startsWith(eventStream)) {
    throw new HttpClientException('badResponse', 'events were asked for, and something else came');
  }
  return (await import('./server-events.ts')).readEvents(body);
}

/** Whoever stops listening ends the request. */
async function* whileItArrives(
  events: ReadableStream<ServerEvent>,
  failureOf: (error: unknown) => HttpClientException,
  patience: Patience,
): AsyncGenerator<ServerEvent, void> {
  const reader = events.getReader();
  try {
    for (let next = await reader.read(); !next.done; next = await reader.read()) yield next.value;
  } catch (error) {
    throw failureOf(error);
  } finally {
    patience.end();
    await reader.cancel().catch(() => {});
  }
}

/** In bytes per millisecond: what a weak line still carries. */
const slowLine = 10;

/** Nobody hears from the server while a photo is on its way there. */
function sendingTime(body: unknown): number {
  const parts = body instanceof FormData ? [...body.values()] : [body];
  return parts.reduce<number>((time, part) => time + (part instanceof Blob ? part.size / slowLine : 0), 0);
}

/** A success must be readable: a page that some network puts in place of our server's answer is a failure. */
function readJson(text: string, { ok, status, headers }: Response): unknown {
  if (!text) return null;
  try {
    return JSON.parse(text);
  } catch {
    if (!ok) return null;
    throw new HttpClientException('unknown', 'the answer is not JSON', { status, headers, body: null });
  }
}

/** Ends a request that stays silent. A long answer may take its time as long as it goes on arriving. */
class Patience {
  readonly #controller = new AbortController();
  readonly #limitMs: number;
  #timer: ReturnType<typeof setTimeout> | undefined;

  constructor(limitMs: number) {
    this.#limitMs = limitMs;
    this.#renew();
  }

  get signal() {
    return this.#controller.signal;
  }

  renewedByEachPiece() {
    return new TransformStream<Uint8Array<ArrayBuffer>, Uint8Array<ArrayBuffer>>({
      transform: (piece, rest) => {
        this.#renew();
        rest.enqueue(piece);
      },
    });
  }

  #renew() {
    this.end();
    this.#timer = setTimeout(() => this.#controller.abort(), this.#limitMs);
  }

  end() {
    clearTimeout(this.#timer);
  }
}
