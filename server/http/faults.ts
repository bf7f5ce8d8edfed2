// A bad network and a stubborn server on request, so that tests can see how the app gets through.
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
  /** Refused with this status and not carried out. */
  readonly status?: number;
  /** Answered with this instead of being carried out. */
  readonly answer?: unknown;
}

export class Faults {
  #planned: (Fault & { left: number })[] = [];
  readonly #losing = new WeakSet<FastifyRequest>();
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
    if ('answer' in fault) return reply.send(fault.answer);
    if (fault.status) throw new Refusal(fault.status, (t) => t('خطای آزمایشی', 'Test fault', 'خطأ تجريبي'));
  }

  /** Before its answer goes out. */
  async part(request: FastifyRequest, reply: FastifyReply) {
    if (this.#losing.has(request)) breakLine(request, reply);
  }
}

function breakLine(request: FastifyRequest, reply: FastifyReply) {
  reply.hijack();
  request.raw.socket.destroy();
}
