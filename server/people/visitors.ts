// Who is trying to get in. A browser is known by a mark that it got with its first question, anybody else by the network
// address. So whoever guesses wrong has to wait alone, also behind an address that a whole family shares.
import { randomBytes } from 'node:crypto';
import type { FastifyReply, FastifyRequest } from 'fastify';
import type { Limit } from './limit.ts';

const cookie = 'varnu-visitor';

export class Visitors {
  readonly #marks = new Set<string>();
  /** On new marks: with a fresh one for each guess nobody would ever have to wait. */
  readonly #limit: Limit;

  constructor(limit: Limit) {
    this.#limit = limit;
  }

  /** Gives a new browser its mark. */
  welcome(request: FastifyRequest, reply: FastifyReply) {
    if (this.#markOf(request) || !this.#limit.allows(request.ip)) return;
    this.#limit.count(request.ip);
    const mark = randomBytes(18).toString('base64url');
    this.#marks.add(mark);
    reply.header('set-cookie', `${cookie}=${mark}; Path=/api/v1; HttpOnly; SameSite=Strict`);
  }

  /** Names who tries to get in with this number or by this way. */
  nameOf = (request: FastifyRequest, way: string) => `${way} ${this.#markOf(request) ?? request.ip}`;

  #markOf({ headers }: FastifyRequest) {
    const mark = new RegExp(`(?:^|; )${cookie}=([\\w-]+)`).exec(headers.cookie ?? '')?.[1];
    return mark && this.#marks.has(mark) ? mark : undefined;
  }
}
