// What happens in the server, for whoever watches over it. Who tells of something neither waits nor fails with a listener.
import type { FastifyReply, FastifyRequest } from 'fastify';
import type { Call } from './calls.ts';

export interface OutsideCall {
  /** Kind and provider, such as "llm:api.example". */
  readonly name: string;
  readonly kind: 'sms' | 'llm';
  readonly at: Date;
  readonly ms: number;
  /** The status with which it answered; null for none. */
  readonly status: number | null;
  /** "refused": it answered, but did not do what it was asked. */
  readonly outcome: 'done' | 'refused' | 'failed';
  readonly error?: string;
}

export interface Happening {
  /** A call came in. */
  readonly asked: { readonly reply: FastifyReply };
  readonly answered: { readonly call: Call; readonly request: FastifyRequest };
  /** The calls of the last second lie in the database. */
  readonly noted: Record<never, never>;
  /** The server did something by itself. */
  readonly ran: { readonly job: string; readonly at: Date; readonly ms: number; readonly error?: unknown };
  /** The server called a service beyond this machine. */
  readonly calledOut: OutsideCall;
  /** A phone handed over a change that it had made by itself. */
  readonly handedOver: { readonly entity: string; readonly outcome: string; readonly reason: string };
  /** A phone reported an error of the app. */
  readonly reported: {
    readonly kind: string;
    readonly message: string;
    readonly stack: string;
    readonly route: string;
    readonly at: Date;
    readonly personId: string | null;
    readonly platform: string;
    readonly version: string;
  };
}

type Listener = (what: never) => void;

export class Happenings {
  /** All that can be asked of the API. */
  readonly routes: { readonly method: string; readonly route: string }[] = [];
  readonly #listeners = new Map<keyof Happening, Listener[]>();

  listen<K extends keyof Happening>(name: K, listener: (what: Happening[K]) => void) {
    this.#listeners.set(name, [...(this.#listeners.get(name) ?? []), listener]);
  }

  tell<K extends keyof Happening>(name: K, what: Happening[K]) {
    for (const listener of this.#listeners.get(name) ?? []) {
      try {
        listener(what as never);
      } catch (error) {
        console.error(`Who listens for "${name}" failed:`, error);
      }
    }
  }
}

/** Runs the job, and tells how that went. What it fails with goes no further. */
export async function runJob(happenings: Happenings, job: string, work: () => unknown): Promise<void> {
  const at = new Date();
  const start = performance.now();
  let error: unknown;
  try {
    await work();
  } catch (thrown) {
    error = thrown;
    console.error(`The job ${job} failed:`, thrown);
  }
  happenings.tell('ran', { job, at, ms: performance.now() - start, error });
}
