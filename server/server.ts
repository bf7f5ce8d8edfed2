// What every route of the server can use.
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { Database } from './database.ts';
import { Faults } from './faults.ts';
import { Fingerprints } from './fingerprints.ts';
import { Guesses } from './guesses.ts';
import { OneTimeCodes } from './one-time-codes.ts';
import { findPerson, type Person } from './people.ts';
import { PhoneNetwork } from './phone-network.ts';
import { Realtime } from './realtime.ts';
import { Refusal } from './refusal.ts';
import { Sessions } from './sessions.ts';

/**
 * One set of these is made for each server and handed to all its routes, so what one route changes
 * in them the others see.
 */
export interface Server {
  readonly db: Database;
  readonly network: PhoneNetwork;
  readonly guesses: Guesses;
  readonly codes: OneTimeCodes;
  readonly fingerprints: Fingerprints;
  readonly sessions: Sessions;
  readonly realtime: Realtime;
  readonly faults: Faults;
}

export type Routes = (app: FastifyInstance, server: Server) => void;

/**
 * `guesses` goes both into the codes and out to the routes, so they share one instance. The
 * sessions get a callback into `realtime`, through which they can cut the line of a session by its
 * id.
 */
export function createServer(db: Database): Server {
  const guesses = new Guesses();
  const realtime = new Realtime();
  return {
    db,
    network: new PhoneNetwork(),
    guesses,
    codes: new OneTimeCodes(guesses),
    fingerprints: new Fingerprints(db),
    sessions: new Sessions(db, (sessionId) => realtime.hangUp(sessionId)),
    realtime,
    faults: new Faults(),
  };
}

/**
 * This adds to the types only; the values are put there by `requireSession`. In a handler that
 * runs without it, both fields are undefined despite their types.
 */
declare module 'fastify' {
  interface FastifyRequest {
    /** Who asks; set on every route that needs a session. */
    person: Person;
    sessionId: string;
  }
}

export interface SignedIn {
  readonly person: Person;
  readonly sessionId: string;
}

/**
 * The person is looked up at each call, so a changed role counts from the next request. A session
 * whose person is not found gives undefined, just like an unknown token.
 */
export function signedInWith({ db, sessions }: Server, accessToken: string): SignedIn | undefined {
  const session = sessions.find(accessToken);
  const person = session && findPerson(db, session.personId);
  return person && { person, sessionId: session.id };
}

export const whoAsks = (server: Server, { headers }: FastifyRequest) =>
  signedInWith(server, /^Bearer (.+)$/.exec(headers.authorization ?? '')?.[1] ?? '');

/** Lets only a signed-in person through. */
export function requireSession(server: Server, request: FastifyRequest) {
  // `whoAsks` only answers the question; turning nobody into a 401 happens here.
  const known = whoAsks(server, request);
  if (!known) {
    throw new Refusal(401, (t) =>
      t('نیاز به ورود دوباره است.', 'You need to sign in again.', 'يجب تسجيل الدخول مرة أخرى.'),
    );
  }
  // The names in `SignedIn` have to match the fields declared on the request: `Object.assign`
  // copies them as they are, and a renamed one would go missing without a type error.
  Object.assign(request, known);
}
