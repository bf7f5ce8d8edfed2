// What every route of the server can use.
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { Database } from './database.ts';
import { Guesses, OneTimeCodes } from './one-time-codes.ts';
import { findPerson, type Person } from './people.ts';
import { PhoneNetwork } from './phone-network.ts';
import { Refusal } from './refusal.ts';
import { Sessions } from './sessions.ts';

export interface Server {
  readonly db: Database;
  readonly network: PhoneNetwork;
  readonly guesses: Guesses;
  readonly codes: OneTimeCodes;
  readonly sessions: Sessions;
}

export type Routes = (app: FastifyInstance, server: Server) => void;

export function createServer(db: Database): Server {
  const guesses = new Guesses();
  return { db, network: new PhoneNetwork(), guesses, codes: new OneTimeCodes(guesses), sessions: new Sessions(db) };
}

declare module 'fastify' {
  interface FastifyRequest {
    /** Who asks; set on every route that needs a session. */
    person: Person;
    sessionId: string;
  }
}

/** Lets only a signed-in person through. */
export function requireSession(request: FastifyRequest, { db, sessions }: Server) {
  const token = /^Bearer (.+)$/.exec(request.headers.authorization ?? '')?.[1];
  const session = token && sessions.find(token);
  const person = session && findPerson(db, session.personId);
  if (!person) {
    throw new Refusal(401, (t) =>
      t('نیاز به ورود دوباره است.', 'You need to sign in again.', 'يجب تسجيل الدخول مرة أخرى.'),
    );
  }
  request.person = person;
  request.sessionId = session.id;
}
