// Notes every call after its answer has gone out. What came within a second is written at once.
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { docOf, textOf } from '#core/model/json.ts';
import type { Database } from '#server/store/database.ts';
import { type Call, forgetOldCalls, keepCall } from './calls.ts';

const second = 1000;
const day = 86_400_000;

export function noteCalls(app: FastifyInstance, db: Database) {
  let waiting: Call[] = [];
  let timer: ReturnType<typeof setTimeout> | undefined;
  let forgotAt = 0;

  function write() {
    clearTimeout(timer);
    timer = undefined;
    const [calls, now] = [waiting, Date.now()];
    waiting = [];
    try {
      db.transaction(() => {
        for (const call of calls) keepCall(db, call);
        if (now - forgotAt > day) forgetOldCalls(db, now);
      });
      forgotAt = now - forgotAt > day ? now : forgotAt;
    } catch (error) {
      // Nobody's records are lost with them.
      console.error('Calls could not be noted:', error);
    }
  }

  /** The sentence of a refusal; the rest of an answer may say more than a note should. */
  const answers = new WeakMap<FastifyRequest, string>();
  app.addHook('onSend', async (request, reply, answer) => {
    if (reply.statusCode >= 400 && typeof answer === 'string') answers.set(request, messageIn(answer));
  });
  app.addHook('onResponse', async (request, reply) => {
    waiting.push({ ...callOf(request, reply.statusCode, reply.elapsedTime), answer: answers.get(request) ?? '' });
    timer ??= setTimeout(write, second);
  });
  app.addHook('onClose', async () => {
    if (timer) write();
  });
}

/** The pattern of a route, without what its ids say. */
export const routeOf = ({ url = '' }: { readonly url?: string | undefined }) => url.replace('/api/v1', '');

function messageIn(answer: string): string {
  try {
    return textOf(docOf(JSON.parse(answer)).message).slice(0, 200);
  } catch {
    return '';
  }
}

function callOf({ headers, ip, method, person, routeOptions }: FastifyRequest, status: number, ms: number): Call {
  const told = (name: string) => String(headers[name] ?? '').slice(0, 200);
  return {
    at: new Date(),
    // Open routes know nobody.
    personId: (person as typeof person | undefined)?.id ?? null,
    method,
    route: routeOf(routeOptions),
    status,
    ms,
    // A phone that has hung up has none any more.
    ip: (ip as string | undefined) ?? '',
    device: told('user-agent'),
    platform: told('x-app-platform'),
    version: told('x-app-version'),
  };
}
