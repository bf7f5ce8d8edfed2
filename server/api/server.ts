// What every route of the server can use.
import type { FastifyInstance, FastifyRequest } from 'fastify';
import type { Texts } from '#core/model/language.ts';
import { Faults } from '#server/http/faults.ts';
import { Happenings } from '#server/http/happenings.ts';
import { Refusal } from '#server/http/refusal.ts';
import { Fingerprints } from '#server/people/fingerprints.ts';
import { Limit } from '#server/people/limit.ts';
import { OneTimeCodes } from '#server/people/one-time-codes.ts';
import { findPerson, type Person } from '#server/people/people.ts';
import { PhoneNetwork } from '#server/people/phone-network.ts';
import { SentCodes } from '#server/people/sent-codes.ts';
import { Sessions } from '#server/people/sessions.ts';
import { noteSms } from '#server/people/text-messages.ts';
import { Visitors } from '#server/people/visitors.ts';
import type { Database } from '#server/store/database.ts';
import type { Feature } from './feature.ts';
import { Realtime } from './realtime.ts';

/**
 * Gathers what the routes share into one object and settles who is asking. `createServer` wires
 * the limits, codes, sessions and realtime around a single database. `signedInWith` turns an
 * access token into a person and a session id, or into nothing. `requireSession` does the same for
 * a request with a bearer header, then writes the result onto that request, so it has to run
 * before a handler reads `request.person`.
 */
export interface Server {
  readonly features: readonly Feature[];
  readonly db: Database;
  readonly network: PhoneNetwork;
  readonly limits: Limits;
  readonly visitors: Visitors;
  readonly codes: OneTimeCodes;
  readonly sentCodes: SentCodes;
  readonly fingerprints: Fingerprints;
  readonly sessions: Sessions;
  readonly realtime: Realtime;
  readonly faults: Faults;
  readonly happenings: Happenings;
}

interface Limits {
  /** Wrong codes and passwords, by who tries with which number. */
  readonly wrongGuesses: Limit;
  readonly codesToNumber: Limit;
  readonly codesFromAddress: Limit;
  /** Messages to numbers that somebody names, by who sends them. */
  readonly invitations: Limit;
  /** Codes of invitations that nobody has, by who tries. */
  readonly unknownInvitations: Limit;
}

export type Routes = (app: FastifyInstance, server: Server) => void;

/** The request for one thing, whose id stands in the path. */
export interface ById {
  Params: { id: string };
}

/**
 * `codes` gets the same `wrongGuesses` and `sentCodes` objects that the routes find on the server,
 * so both sides count on one tally. Build these once and pass them on; a second instance would
 * split the state.
 */
export function createServer(db: Database, features: readonly Feature[]): Server {
  const limits: Limits = {
    wrongGuesses: new Limit(10, tooManyGuesses),
    codesToNumber: new Limit(10, tooManyCodes),
    codesFromAddress: new Limit(50, tooManyCodes),
    invitations: new Limit(30, (t) =>
      t(
        'دعوت‌های زیادی فرستاده شد. چند دقیقه‌ی دیگر دوباره تلاش کن.',
        'Too many invitations were sent. Please try again in a few minutes.',
        'أُرسلت دعوات كثيرة. حاول مرة أخرى بعد بضع دقائق.',
      ),
    ),
    unknownInvitations: new Limit(20, tooManyGuesses),
  };
  const sentCodes = new SentCodes(db);
  // Made before the returned object because the callback given to `Sessions` hangs up connections
  // through it.
  const realtime = new Realtime((personId) => findPerson(db, personId));
  return {
    features,
    db,
    network: new PhoneNetwork((...sms) => noteSms(db, ...sms)),
    limits,
    visitors: new Visitors(new Limit(20, tooManyCodes)),
    codes: new OneTimeCodes(limits.wrongGuesses, sentCodes),
    sentCodes,
    fingerprints: new Fingerprints(db),
    sessions: new Sessions(db, (sessionId) => realtime.hangUp(sessionId)),
    realtime,
    faults: new Faults(),
    happenings: new Happenings(),
  };
}

/**
 * A `const` below its user works here because `createServer` is called only after this module has
 * been evaluated.
 */
const tooManyGuesses = (t: Texts) =>
  t(
    'چند بار اشتباه وارد شد. چند دقیقه‌ی دیگر دوباره تلاش کن.',
    'Too many wrong attempts. Please try again in a few minutes.',
    'محاولات خاطئة كثيرة. حاول مرة أخرى بعد بضع دقائق.',
  );

const tooManyCodes = (t: Texts) =>
  t(
    'کد زیادی فرستاده شد. چند دقیقه‌ی دیگر دوباره تلاش کن.',
    'Too many codes were sent. Please try again in a few minutes.',
    'أُرسلت رموز كثيرة. حاول مرة أخرى بعد بضع دقائق.',
  );

/**
 * This only tells the compiler about the fields. Their values come from `requireSession`, so on a
 * route without it they are undefined at run time despite the type.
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
 * The person is looked up anew on each call, so somebody who is disabled is turned away at the
 * next request even while the session can still be found.
 */
export function signedInWith({ db, sessions }: Server, accessToken: string): SignedIn | undefined {
  const session = sessions.find(accessToken);
  const person = session && findPerson(db, session.personId);
  return session && person?.enabled ? { person, sessionId: session.id } : undefined;
}

/**
 * "Bearer abc" yields "abc". A missing header, or one of another form, is looked up as an empty
 * token instead of throwing here.
 */
export const whoAsks = (server: Server, { headers }: FastifyRequest) =>
  signedInWith(server, /^Bearer (.+)$/.exec(headers.authorization ?? '')?.[1] ?? '');

/** Lets only a signed-in person through. */
export function requireSession(server: Server, request: FastifyRequest) {
  const known = whoAsks(server, request);
  if (!known) {
    throw new Refusal(401, (t) =>
      t('نیاز به ورود مجدد است.', 'You need to sign in again.', 'يجب تسجيل الدخول مرة أخرى.'),
    );
  }
  // Copies `person` and `sessionId` onto the request, where later hooks and handlers read them.
  Object.assign(request, known);
}
