// A bad network and a stubborn server on request, so that tests can see how the app gets through.
import { Readable } from 'node:stream';
import type { FastifyReply, FastifyRequest } from 'fastify';
import { Refusal } from './refusal.ts';

export interface Fault {
  /** The calls that it hits: all whose path begins so, without /api/v1. */
  readonly path: string;
  /** How many calls it hits; all until the faults are cleared when left out. */
  readonly times?: number;
  readonly delayMs?: number;
  /** "request": it never arrives. "answer": it is carried out, but nobody learns of it. */
  readonly lose?: 'request' | 'answer';
  /** Carried out, but the answer breaks off after so many bytes. */
  readonly breakAfter?: number;
  /** Refused with this status and not carried out. */
  readonly status?: number;
  /** Answered with this instead of being carried out. */
  readonly answer?: unknown;
}

export class Faults {
  #planned: (Fault & { left: number })[] = [];
  readonly #losing = new WeakSet<FastifyRequest>();
  readonly #breaking = new WeakMap<FastifyRequest, number>();
  /** Permissions that everybody lacks for now: "transaction_create" refuses new transactions. */
  readonly withheld = new Set<string>();

  plan(fault: Fault) {
    this.#planned.push({ ...fault, left: fault.times ?? Number.POSITIVE_INFINITY });
  }

  clear() {
    this.#planned = [];
    this.withheld.clear();
  }

  /** Before a call is carried out. */
  async meet(request: FastifyRequest, reply: FastifyReply) {
    const path = request.url.replace('/api/v1', '');
    const fault = this.#planned.find(({ path: hit, left }) => left > 0 && path.startsWith(hit));
    if (!fault) return;
    fault.left--;
    if (fault.delayMs) await new Promise((resolve) => setTimeout(resolve, fault.delayMs));
    if (fault.lose === 'request') breakLine(request, reply);
    if (fault.lose === 'answer') this.#losing.add(request);
    if (fault.breakAfter !== undefined) this.#breaking.set(request, fault.breakAfter);
    if ('answer' in fault) return reply.send(fault.answer);
    if (fault.status) throw new Refusal(fault.status, (t) => t('خطای آزمایشی', 'Test fault', 'خطأ تجريبي'));
  }

  /** Before its answer goes out. */
  async part(request: FastifyRequest, reply: FastifyReply, answer: unknown) {
    if (this.#losing.has(request)) breakLine(request, reply);
    const bytes = this.#breaking.get(request);
    return bytes === undefined ? answer : Readable.from(beginningOf(answer as Answer, bytes, request));
  }
}

type Answer = string | Buffer | AsyncIterable<string | Buffer>;

async function* beginningOf(answer: Answer, bytes: number, { raw }: FastifyRequest) {
  let left = bytes;
  for await (const piece of typeof answer === 'string' || Buffer.isBuffer(answer) ? [answer] : answer) {
    const sent = Buffer.from(piece as string).subarray(0, left);
    left -= sent.length;
    yield sent;
    if (left > 0) continue;
    // What was given out is on its way before the line breaks.
    await new Promise((resolve) => setTimeout(resolve, 20));
    raw.socket.destroy();
    return;
  }
}

function breakLine(request: FastifyRequest, reply: FastifyReply) {
  reply.hijack();
  request.raw.socket.destroy();
}
