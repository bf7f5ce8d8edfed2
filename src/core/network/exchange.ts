// One request over the wire and its answer, without any rule about tokens or repeating.
import { type ApiResponse, HttpClientException } from '#core/model/api-error.ts';

export interface WireRequest {
  readonly method: 'GET' | 'POST' | 'PUT' | 'DELETE';
  readonly url: string;
  readonly headers: Headers;
  readonly body?: unknown;
  /** The answer as a Blob instead of JSON: pictures, files, sound. */
  readonly asBlob?: boolean | undefined;
  readonly signal?: AbortSignal | undefined;
  readonly timeoutMs: number;
}

export async function exchange({
  method,
  url,
  headers,
  body,
  asBlob,
  signal,
  timeoutMs,
}: WireRequest): Promise<ApiResponse> {
  headers.set('accept', 'application/json');
  const isForm = body instanceof FormData;
  if (body !== undefined && !isForm && !headers.has('content-type')) headers.set('content-type', 'application/json');

  const patience = new Patience(timeoutMs + sendingTime(body));
  try {
    const answer = await fetch(url, {
      method,
      headers,
      body: body === undefined || isForm ? (body ?? null) : JSON.stringify(body),
      signal: signal ? AbortSignal.any([signal, patience.signal]) : patience.signal,
    });
    const arriving = new Response(answer.body?.pipeThrough(patience.renewedByEachPiece()), { headers: answer.headers });
    const content = asBlob && answer.ok ? await arriving.blob() : readJson(await arriving.text(), answer);
    const response = { status: answer.status, headers: answer.headers, body: content };
    if (answer.ok) return response;
    throw new HttpClientException('badResponse', `${method} was answered with status ${answer.status}`, response);
  } catch (error) {
    if (error instanceof HttpClientException) throw error;
    if (signal?.aborted) throw new HttpClientException('cancelled', 'nobody waits for the answer any more');
    if (patience.signal.aborted) throw new HttpClientException('timeout', `no answer within ${timeoutMs} ms`);
    throw new HttpClientException('connectionError', 'the server could not be reached');
  } finally {
    patience.end();
  }
}

/** In bytes per millisecond: what a weak line still carries. */
const slowLine = 10;

/** Nobody hears from the server while a photo is on its way there. */
function sendingTime(body: unknown): number {
  if (!(body instanceof FormData)) return 0;
  const files = [...body.values()].filter((value) => value instanceof File);
  return files.reduce((time, { size }) => time + size / slowLine, 0);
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
