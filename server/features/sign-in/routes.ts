// Signing in and out: by a one-time code, a password or a fingerprint, and the renewal of an expired token.
import type { FastifyRequest } from 'fastify';
import { docOf, textOf } from '#core/model/json.ts';
import { type Routes, whoAsks } from '#server/api/server.ts';
import { numbersToCall } from '#server/features/reference/routes.ts';
import { Refusal, textsFor } from '#server/http/refusal.ts';
import type { CodePurpose } from '#server/people/one-time-codes.ts';
import { hashPassword, requirePassword, wrongPassword } from '#server/people/passwords.ts';
import {
  addPerson,
  editPerson,
  findPerson,
  findPersonByMobile,
  isMobile,
  type Person,
  settleIn,
  unusableNumber,
} from '#server/people/people.ts';
import type { Tokens } from '#server/people/sessions.ts';
import type { Database } from '#server/store/database.ts';
import { exactTexts } from '#server/store/exact-texts.ts';
import { listRecords } from '#server/store/records.ts';
import { noteDevice } from './new-device.ts';

/**
 * Goes ahead of the lookups, limits and codes in the handlers below, so a number that isMobile
 * turns down ends the request before anything is counted or sent.
 */
function readMobile(body: unknown): string {
  const mobile = textOf(docOf(body).mobile);
  if (isMobile(mobile)) return mobile;
  throw unusableNumber;
}

/**
 * Makes the answer that a client gets both after signing in and after renewing a token. What is
 * null in the person becomes undefined and so drops out of the JSON. Somebody with cash accounts
 * alone, or with none, gets hasHesabBanki false; one transaction that is not deleted is enough for
 * hasData.
 */
function sessionOf(db: Database, person: Person, tokens: Tokens) {
  const accounts = listRecords(db, person.id, 'hesab-banki');
  return {
    userId: person.id,
    firstName: person.firstName,
    lastName: person.lastName ?? undefined,
    mobile: person.mobile,
    token: tokens.access,
    refreshToken: tokens.refresh,
    expration: tokens.expiresAt,
    hasPassword: person.password !== null,
    manbaAshnaei: person.source ?? undefined,
    hasData:
      db.sql
        .get`SELECT 1 FROM record WHERE owner = ${person.id} AND kind = 'transaction' AND deletedAt IS NULL LIMIT 1` !==
      undefined,
    hasHesabBanki: accounts.some(({ doc }) => doc.noe !== 'cash'),
  };
}

export const authRoutes: Routes = (app, server) => {
  const { db, codes, fingerprints, limits, network, sessions, visitors } = server;

  // Serves the purposes 'register', 'login' and 'password' alike. The caller learns only how long
  // the code lasts; the code itself goes out through the network.
  const sendCode = (mobile: string, purpose: CodePurpose, request: FastifyRequest) => {
    const { ip } = request;
    // Both limits are checked before either is counted, so a request refused because of its
    // address does not use up one of the number's codes.
    limits.codesToNumber.check(mobile);
    limits.codesFromAddress.check(ip);
    limits.codesToNumber.count(mobile);
    limits.codesFromAddress.count(ip);
    const { code, expiresIn } = codes.issue(mobile, purpose);
    network.sendCode(mobile, code, textsFor(request));
    return { expiresIn };
  };
  // Last step of signing in by code, password or fingerprint. The account is checked here because
  // the password and fingerprint routes do not come through knownPerson. settleIn runs before
  // sessionOf, so what it writes is already there when the answer is read.
  const signIn = (person: Person, { ip, headers }: FastifyRequest) => {
    if (!person.enabled) throw closedAccount(db);
    db.transaction(() => settleIn(db, person.id));
    const userAgent = headers['user-agent'] ?? '';
    const tokens = sessions.start(person.id, { ip, userAgent });
    noteDevice(server, person.id, userAgent);
    return { data: sessionOf(db, person, tokens) };
  };
  // For routes that need an existing account: an unknown number gets a 422 and a disabled account
  // a 403, before any code is sent or looked at.
  const knownPerson = (mobile: string) => {
    const person = findPersonByMobile(db, mobile);
    if (!person) throw unknownNumber;
    if (!person.enabled) throw closedAccount(db);
    return person;
  };

  app.post('/auth/mobile/check', (request, reply) => {
    const mobile = readMobile(request.body);
    // Needs the reply before it is sent: the visitor gets a cookie with it, by which nameOf can
    // later tell them from somebody guessing at the same number.
    visitors.welcome(request, reply);
    const person = findPersonByMobile(db, mobile);
    // No code is sent to a number that has an account; the client goes on with the password or
    // asks for a login code. A new number gets its registration code at once.
    if (person) return { data: { exists: true, hasPassword: person.password !== null } };
    return { data: { exists: false, hasPassword: false, ...sendCode(mobile, 'register', request) } };
  });

  app.post('/auth/register/mobile/verify', (request) => {
    const mobile = readMobile(request.body);
    // The callback runs for an accepted code, and its result is the answer. If the number has got
    // an account since the code was sent, that person is signed in and no second one is added.
    return codes.redeem(
      visitors.nameOf(request, mobile),
      mobile,
      'register',
      exactTexts(request.body, 'code').code,
      () => signIn(findPersonByMobile(db, mobile) ?? db.transaction(() => addPerson(db, mobile)), request),
    );
  });

  app.post('/auth/login/mobile/request', (request) => ({
    data: sendCode(knownPerson(readMobile(request.body)).mobile, 'login', request),
  }));

  app.post('/auth/login/mobile/verify', (request) => {
    const { mobile } = knownPerson(readMobile(request.body));
    // The person is looked up again inside the callback, so signIn gets them as they are when the
    // code is accepted.
    return codes.redeem(visitors.nameOf(request, mobile), mobile, 'login', exactTexts(request.body, 'code').code, () =>
      signIn(knownPerson(mobile), request),
    );
  });

  app.post('/auth/login', async (request) => {
    const person = findPersonByMobile(db, readMobile(request.body));
    // The same refusal as for a wrong password, so this answer does not tell the two cases apart.
    if (!person) throw wrongPassword;
    const { password } = exactTexts(request.body, 'password');
    // Throws unless the password is right, with wrong guesses counted by visitor. signIn looks at
    // whether the account is enabled only after that.
    await requirePassword(limits.wrongGuesses, visitors.nameOf(request, person.mobile), person, password);
    return signIn(person, request);
  });

  app.post('/auth/forgot-password/mobile/request', (request) => ({
    data: sendCode(knownPerson(readMobile(request.body)).mobile, 'password', request),
  }));

  app.post('/auth/forgot-password/mobile/verify', (request) => {
    const mobile = readMobile(request.body);
    // Only checks the code: redeeming would use it up, and the finishing request has to bring the
    // same one again.
    codes.check(visitors.nameOf(request, mobile), mobile, 'password', exactTexts(request.body, 'code').code);
    return { data: {} };
  });

  /** By number: the code that brought its latest password. */
  const renewedBy = new Map<string, string>();
  // Whoever forgot the password may have lost it to somebody: the other devices have to sign in again.
  app.post('/auth/forgot-password/mobile/finish', async (request) => {
    const person = knownPerson(readMobile(request.body));
    const { id, mobile } = person;
    const { code, password } = exactTexts(request.body, 'code', 'password');
    const visitor = visitors.nameOf(request, mobile);
    // A code that has done its work would fail the check below, so a repeat is judged by its
    // password instead: the one just set gets the same answer again, another is refused. The map
    // lives in memory, so after a restart a repeat is treated like any other request.
    if (renewedBy.get(mobile) === code) {
      // Sent again because the answer was lost: it is done already.
      await requirePassword(limits.wrongGuesses, visitor, person, password);
      return { data: {} };
    }
    // Checked before the slow hashing, but not yet used up: if hashPassword refuses a weak
    // password, the same code can be sent again with a better one.
    codes.check(visitor, mobile, 'password', code);
    const hashed = await hashPassword(password);
    // Used up only now that the hash is ready. If another request redeemed the code during the
    // wait, this one fails here and leaves the password alone.
    codes.redeem(visitor, mobile, 'password', code, () => editPerson(db, id, { password: hashed }));
    renewedBy.set(mobile, code);
    // A request that comes with a session keeps that one; without a session there is none to
    // spare.
    sessions.endAll(id, whoAsks(server, request)?.sessionId);
    fingerprints.removeAll(id);
    return { data: {} };
  });

  app.post('/auth/biometric/challenge', ({ body }) => ({
    data: fingerprints.challenge(exactTexts(body, 'credentialId').credentialId),
  }));

  app.post('/auth/biometric/verify', (request) => {
    const { credentialId, signature } = exactTexts(request.body, 'credentialId', 'signature');
    // verify answers with the id of the person to whom the credential belongs; that person still
    // has to be found.
    const person = findPerson(db, fingerprints.verify(credentialId, signature));
    if (!person) throw unknownNumber;
    return signIn(person, request);
  });

  app.post('/auth/oauth2/token/refresh', ({ body }) => {
    const renewed = sessions.renew(exactTexts(body, 'refreshToken').refreshToken);
    // A refused refresh token and a person who is gone both leave this empty and end in the same
    // 401.
    const person = renewed && findPerson(db, renewed.personId);
    if (!person) {
      throw new Refusal(401, (t) => t('دوباره وارد شو.', 'Please sign in again.', 'سجّل الدخول مرة أخرى.'));
    }
    // The same shape as after signing in, but nothing is settled in and no device is noted.
    return { data: sessionOf(db, person, renewed.tokens) };
  });
};

const unknownNumber = new Refusal(422, (t) =>
  t('با این شماره حسابی نداریم.', 'There is no account with this number.', 'لا يوجد حساب بهذا الرقم.'),
);
/** Who is shut out cannot write to the support team, but may call. */
function closedAccount(db: Database) {
  // The defaults cover an empty list as well as an entry without a number; the text then leaves
  // out whom to call.
  const [{ shomare = '' } = {}] = numbersToCall(db);
  return new Refusal(403, (t) =>
    shomare
      ? t(
          `این حساب غیرفعال شده است. برای فعال شدنش با ${shomare} تماس بگیر.`,
          `This account is disabled. Call ${shomare} to have it enabled again.`,
          `هذا الحساب معطّل. اتصل بالرقم ${shomare} لإعادة تفعيله.`,
        )
      : t('این حساب غیرفعال شده است.', 'This account is disabled.', 'هذا الحساب معطّل.'),
  );
}
