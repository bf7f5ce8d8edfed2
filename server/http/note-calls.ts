// Notes every call after its answer has gone out. What came within a second is written at once.
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { docOf, textOf } from '#core/model/json.ts';
import type { Database } from '#server/store/database.ts';
import { Notes } from '#server/store/unwritable.ts';
import { type Call, keepCall } from './calls.ts';
import type { Happenings } from './happenings.ts';

export function noteCalls(app: FastifyInstance, db: Database, happenings: Happenings) {
  const notes = new Notes<Call>('What was asked of the server', (calls) => {
    db.transaction(() => {
      for (const call of calls) keepCall(db, call);
    });
    happenings.tell('noted', {});
  });

  /** The sentence of a refusal; the rest of an answer may say more than a note should. */
  const answers = new WeakMap<FastifyRequest, string>();
  app.addHook('onRoute', (offered) => {
    for (const method of [offered.method].flat()) {
      // Fastify adds these to what is read.
      if (method !== 'HEAD') happenings.routes.push({ method, route: routeOf(offered) });
    }
  });
  app.addHook('onRequest', async (_request, reply) => happenings.tell('asked', { reply }));
  app.addHook('onSend', async (request, reply, answer) => {
    if (reply.statusCode >= 400 && typeof answer === 'string') answers.set(request, messageIn(answer));
  });
  app.addHook('onResponse', async (request, reply) => {
    const call = { ...callOf(request, reply.statusCode, reply.elapsedTime), answer: answers.get(request) ?? '' };
    notes.add(call);
    happenings.tell('answered', { call, request });
  });
  app.addHook('onClose', async () => notes.end());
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

/** The app calls itself the same wherever it runs. Within an installed one the browser says that it is a view ("wv"). */
const isBrowser = /^(?!.*\bwv\b).*(?:Chrome|Firefox|Safari)\//;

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
    platform: isBrowser.test(told('user-agent')) ? 'web' : told('x-app-platform'),
    version: told('x-app-version'),
  };
}
